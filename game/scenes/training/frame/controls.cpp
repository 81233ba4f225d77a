/*
 * Handles the buttons, the pause and the flick notices of a training's game. Buttons react to the
 * press at once, but their look and their replacement wait until the press animation is over; the
 * waiting steps read the wanted state at their end, so the latest request wins. Pause stops the
 * engine's clock and has to set it going again on every way out.
 */
#include "game/scenes/training/frame/controls.h"

#include "engine/core/world.h"
#include "engine/motion/animator.h"
#include "engine/ui/text.h"
#include "game/app/scene_changer.h"
#include "game/data/say.h"
#include "game/features.h"
#include "game/render/fader.h"
#include "game/session/game_state_manager.h"
#include "game/session/training_choice.h"
#include "game/ui/dialogs/dialog_manager.h"
#include "game/ui/widgets/ui_button.h"

namespace game::MiniGame {

COMPONENT_NAMED("MiniGameButton", ButtonController, engine::Component, button, press)
COMPONENT_NAMED("MiniGameButtons", ButtonManager, engine::Component, buttons, labels)
COMPONENT_NAMED("MiniGamePause", Pause, engine::Component, OnClickPause)
COMPONENT(FlickNotice, engine::Component, eTelopAnimator, eGuideAnimator)

// ---- one button

void ButtonController::OnDown(engine::Touch&) {
  // is_enabled_ is tested as well, because the button itself may still look usable while
  // ShowEnabled waits for the animation.
  if (!is_enabled_ || !button->Usable()) return;
  if (press) press->Play("Press");
  callback_();
}
// Without an animator, or in a state other than Press, there is nothing to wait for.
bool ButtonController::IsAnimFinished() const { return !press || !press->IsIn("Press") || press->finished(); }
void ButtonController::SetEnable(bool on) {
  is_enabled_ = on;
  if (active()) ShowEnabled();
  else button->SetInteractable(on);
}
engine::Step<> ButtonController::ShowEnabled() {
  co_await engine::Until([this] { return IsAnimFinished(); });
  // Takes the member and not the value at the call: if SetEnable(false) and SetEnable(true) come
  // during one press, both steps end with true.
  button->SetInteractable(is_enabled_);
}
// Settles the look without waiting, in case ShowEnabled has not got so far.
void ButtonController::OnDisable() { button->SetInteractable(is_enabled_); }

// ---- all of them

void ButtonManager::SetLabels(MiniGameDefine::GAMES game) {
  using enum MiniGameDefine::GAMES;
  const auto label = [this](Type type, const char* key) {
    // A button without a text is skipped, and labels that a game does not name stay as they are.
    if (auto& text = labels[static_cast<int>(type)]) text->SetText(Say(key));
  };
  if (game == JUST_MEET) label(Type::PASS, "MSG_MINIGAME_B_PASS"), label(Type::SHOOT, "MSG_MINIGAME_B_KICK");
  if (game == HARD_CHASER) label(Type::SHOOT, "MSG_MINIGAME_B_KICK_DEFENSE");
  if (game == FREE_KICK) label(Type::SHOOT, "MSG_MINIGAME_B_KICK_FREEKICK");
  if (game == LONG_FEED) label(Type::SHOOT, "MSG_MINIGAME_B_KICK_LONG");
}
void ButtonManager::SetButtonCallback(Type type, engine::Callback<void()> callback) {
  if (auto* button = Of(type)) button->SetCallback(std::move(callback));
}
void ButtonManager::SetButtonEnable(Type type, bool on) {
  if (auto* button = Of(type)) button->SetEnable(on);
}
void ButtonManager::ShowButton(Type type) {
  SetButtonEnable(type, true);
  pending_ = type;
  // After ALL has been shown Of gives null here, so no further change begins.
  if (Of(shown_)) Change();
}
engine::Step<> ButtonManager::Change() {
  // The null test matters when two changes wait together. If SHOOT and then ALL are asked for
  // during a press, the first step to end already sets shown_ to ALL, and the second must not ask
  // a missing button.
  co_await engine::Until([this] { return !Of(shown_) || Of(shown_)->IsAnimFinished(); });
  shown_ = pending_;
  for (auto& button : buttons)
    if (button) button->object().SetActive(button.Get() == Of(shown_));
}
// shown_ is left alone, so a later ShowButton still starts a change, which it would not after ALL.
void ButtonManager::HideAll() {
  for (auto& button : buttons)
    if (button) button->object().SetActive(false);
}

// ---- the pause

// A phone call ends here, too: who comes back to it reads that the game waits, and the large button lets it go on.
void Pause::OnClickPause(bool with_sound) {
  if (m_is_pause || Fader::Instance().GetState() != Fader::State::FADE_NONE || ask::dialogs.is_open()) return;
  m_is_pause = true;
  engine::Clock::time_scale = 0;
  if (with_sound) Sound::PlayDecideSE();
  DialogManager::Instance().CallAppliDialogChangeButtonBase(
      Say("MSG_MINIGAME_D_PAUSE"), Say("MSG_MINIGAME_B_STOP"), Say("MSG_MINIGAME_B_GO_ON"),
      {this, [this](Dialog&, int button) {
        // Every answer but Left resumes, closing included, so that time does not stay stopped once
        // the dialog has answered.
        if (button == static_cast<int>(BaseDialog::Result::Left)) OnClickRetire();
        else OnClickResume();
      }}, BaseDialog::ButtonType::LeftRightClose);
}
void Pause::OnClickResume() {
  m_is_pause = false;
  engine::Clock::time_scale = 1;
}
void Pause::OnClickRetire() {
  bool leaves = GameStateManager::mDailyTrainingGameId != 0;
  if (leaves) {
    TrainingChoice::sPreviousPlayerInfo = {};
    // If the change is refused, leaves becomes false and the game goes on as after a resume.
    leaves = SceneChanger::Instance().SceneChange(SceneName::DAILY_TRAINING, true);
  }
  OnClickResume();
  // Must follow OnClickResume, which clears the flag. While it is set, OnClickPause does nothing,
  // either.
  m_is_pause = leaves;   // time runs until the picture has gone, but nothing counts any more
}
void Pause::OnDisable() {
  if (m_is_pause) OnClickResume();
}

// ---- words and a hand

static void Play(const FlickNotice::Notice& notice, const char* state) {
  for (auto& part : notice) part->Play(state);
}
void FlickNotice::Show(const Notice& notice, bool& is_shown, bool on) {
  // Plays only when the state changes, so it may be called with the same value again and again
  // without restarting the animation.
  if (std::exchange(is_shown, on) != on) Play(notice, on ? "In" : "Out");
}
void FlickNotice::Reset() {
  is_guide_ = is_telop_ = false;
  Play(eGuideAnimator, "Disable");
  Play(eTelopAnimator, "Disable");
}

}  // namespace game::MiniGame
