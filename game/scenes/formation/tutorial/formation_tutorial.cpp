#include "game/scenes/formation/tutorial/formation_tutorial.h"

#include <limits>

#include "engine/core/component.h"
#include "engine/core/world.h"
#include "engine/ui/button.h"
#include "game/app/scene_changer.h"
#include "game/net/tutorial_event_data.h"
#include "game/scenes/formation/bench_manager.h"
#include "game/scenes/formation/drag_panel.h"
#include "game/scenes/formation/field_player_manager.h"
#include "game/scenes/formation/formation_edit_menu.h"
#include "game/scenes/formation/reserve_manager.h"
#include "game/scenes/formation/start/game_start_button.h"
#include "game/scenes/formation/start/start_button.h"
#include "game/scenes/formation/tutorial/guiding_finger.h"
#include "game/session/game_state_manager.h"
#include "game/session/team_manager.h"
#include "game/ui/dialogs/dialog_manager.h"
#include "game/ui/footballers/player_panel.h"
#include "game/ui/guidance/assistant_words.h"
#include "game/ui/loading/now_loading_image.h"
#include "game/ui/menu/menu_common.h"
#include "game/ui/widgets/ui_button.h"

namespace game {

COMPONENT(FormationTutorial, engine::Component, finger)

using engine::Ref;
using engine::Step;
using Flag = TutorialData::Define::EventFlag;

bool FormationTutorial::isTutorial() {
  return GameStateManager::mUserData.mValue() && !HasReached(Flag::V260_TUTORIAL_STATUS_MATCH_END);
}

void FormationTutorial::OnCreate() { menu_ = object().GetAbove<FormationEditMenu>(); }
void FormationTutorial::OnEnable() {
  finger->Hide();
  if (menu_ && isTutorial()) Lead();
}

// ---- one thing at a time

// All that could be pressed or dragged. Buttons keep their looks.
void FormationTutorial::Lock() {
  const std::function<void(engine::GameObject&)> lock = [&](engine::GameObject& object) {
    for (engine::Component* part : {static_cast<engine::Component*>(object.Get<engine::Button>()),
                                    static_cast<engine::Component*>(object.Get<DragAndDrop>())}) {
      if (!part || !part->enabled()) continue;
      part->Enable(false);
      locked_.push_back(part);
    }
    for (engine::GameObject* child : object.Children()) lock(*child);
  };
  lock(menu_->object());
  DragAndDrop::mClickable(false);
  auto& bars = MenuCommon::Instance();
  bars.SetBackButtonEnable(false, false);
  bars.SetRayCasterEnable(false);
}
void FormationTutorial::Free() {
  if (locked_.empty()) return;
  for (auto& part : std::exchange(locked_, {})) if (part) part->Enable(true);
  DragAndDrop::mClickable(true);
  menu_->e_drag->may_drop = nullptr;
  menu_->e_start->takes_press = nullptr;
  finger->Hide();
  if (!MenuCommon::IsInstance()) return;
  MenuCommon::Instance().SetBackButtonEnable(true, false);
  MenuCommon::Instance().SetRayCasterEnable(true);
}

static Step<> Speak(engine::Component&, std::string text_key) {
  auto is_read = std::make_shared<bool>(false);
  AssistantSays(text_key, {engine::kAlways, [is_read] { *is_read = true; }});
  co_await engine::Until([is_read] { return *is_read; });
}
Step<> FormationTutorial::Press(Ref<engine::Button> button) {
  auto is_pressed = std::make_shared<bool>(false);
  button->Enable(true);
  button->click.Add(this, [is_pressed] { *is_pressed = true; });
  finger->TapOn(button->object());
  co_await engine::Until([is_pressed] { return *is_pressed; });
  button->Enable(false);
  finger->Hide();
}
// A drop anywhere else changes nothing, and can be tried again.
Step<> FormationTutorial::Exchange(Ref<PlayerPanel> source, Ref<PlayerPanel> target) {
  for (auto& panel : {source, target}) panel->object().Get<DragAndDrop>()->Enable(true);
  menu_->e_drag->may_drop = {engine::kAlways, [source, target](PlayerPanel& dragged, PlayerPanelBase& place) {
    return &dragged == source.Get() && &place == target.Get();
  }};
  auto has_changed = std::make_shared<bool>(false);
  auto& ended = menu_->e_drag->mOnEndDrag;
  ended.Subscribe(this, [has_changed](PlayerPanel*, bool changed) { *has_changed |= changed; });
  finger->Drag(source->object(), target->object());
  co_await engine::Until([has_changed] { return *has_changed; });
  for (auto& panel : {source, target}) if (panel) panel->object().Get<DragAndDrop>()->Enable(false);
  finger->Hide();
}

// ---- who for whom

static bool CanTakeHisPlace(const PlayerPanel* comes, const PlayerPanel& goes) {
  return comes && comes->player() && goes.player() && !comes->player()->IsKeeper() &&
         FindDrop(*comes, goes, false) == Drop::Exchange &&
         !IsSameFootballerCoreId(*TeamManager::GetInstance().mNowShowing, *comes, goes);
}
// How much stronger the place gets with him. The least of all numbers: he can't play there.
static int Gain(const PlayerPanel& comes, const PlayerPanel& goes) {
  const auto now = dynamic_cast<const FieldPlayer*>(goes.player());
  const auto then = std::dynamic_pointer_cast<FieldPlayer>(comes.player()->Clone());
  if (!now || !then) return std::numeric_limits<int>::min();
  then->Positioning(now->mPositionID);
  return then->Aptitude() > 0 ? then->mTotal - now->mTotal : std::numeric_limits<int>::min();
}
// Whoever does most for the side: in one of two places if they suit him, else where he can play. None: there is nobody.
PlayerPanel* FormationTutorial::FindReserve(PlayerPanel*& target) const {
  PlayerPanel* best = nullptr;
  std::pair<bool, int> most;
  const auto is_usual = [](int category, size_t place) {
    return (category == Player::MF && place == SWAP_MIDFIELDER_STARTING_MEMBER_INDEX) ||
           (category == Player::FW && place == SWAP_FORWARD_STARTING_MEMBER_INDEX);
  };
  for (int i = 0; PlayerPanel* panel = menu_->e_reserve->GetPanel(i); ++i) {
    const int category = panel->player() ? panel->player()->mPositionCategory : 0;
    for (size_t place = 0; place < menu_->e_field->ePlayer.size(); ++place) {
      PlayerPanel& there = *menu_->e_field->ePlayer[place];
      if (!CanTakeHisPlace(panel, there)) continue;
      const std::pair worth(is_usual(category, place), Gain(*panel, there));
      if (worth.second == std::numeric_limits<int>::min() || (best && worth <= most)) continue;
      most = worth;
      best = panel;
      target = &there;
    }
  }
  return best;
}
// Of those who play where he does; only where there is none, somebody else.
PlayerPanel* FormationTutorial::FindSubstitute(PlayerPanel& target) const {
  PlayerPanel* best = nullptr;
  const auto worth = [&](const PlayerPanel& panel) {
    return std::pair(panel.player()->mPositionCategory == target.player()->mPositionCategory, Gain(panel, target));
  };
  for (auto& panel : menu_->e_bench->ePlayer)
    if (CanTakeHisPlace(panel.Get(), target) && (!best || worth(*panel) > worth(*best))) best = panel.Get();
  return best;
}

// ---- the way

Step<> FormationTutorial::Lead() {
  co_await engine::Until([this] {
    return !SceneChanger::Instance().IsSceneChanging() && !NowLoadingImage::IsEnable() && menu_->e_field->GetPanel(0).player();
  });
  if (!menu_->game()) co_return;   // there is nothing to kick off
  Lock();
  if (menu_->IsHalf()) co_await LeadAtHalfTime();
  else co_await LeadBeforeMatch();
  co_await KickOff();
  Free();
}
Step<> FormationTutorial::LeadBeforeMatch() {
  PlayerPanel* target = nullptr;
  if (HasReached(Flag::V260_TUTORIAL_STATUS_SAVE_USER_TEAM) || !FindReserve(target)) co_return;
  co_await Speak(*this, "MSG_TUTORIAL_S_SECRETARY00072");
  co_await Press(menu_->e_reserveButton.Get());
  co_await engine::NextFrame();   // the list has grown
  PlayerPanel* source = FindReserve(target);
  if (source) co_await Exchange(source, target);
  co_await Press(menu_->e_reserveButton.Get());
  co_await Speak(*this, "MSG_TUTORIAL_S_SECRETARY00073");
}
void FormationTutorial::ShowStamina(const PlayerPanel& tired) const {
  for (auto& panel : menu_->e_field->ePlayer)
    if (panel->player()) panel->SetForceGauge(panel.Get() == &tired ? FORCE_STAMINA_DISPLAY_VALUE : FORCE_MAX_STAMINA_DISPLAY_VALUE);
}
Step<> FormationTutorial::LeadAtHalfTime() {
  PlayerPanel& tired = menu_->e_field->GetPanel(SWAP_FORWARD_AT_HALF_TIME);
  if (HasReached(Flag::V260_TUTORIAL_STATUS_MATCH_START) || !FindSubstitute(tired)) co_return;
  ShowStamina(tired);
  finger->TapOn(tired.object());
  const double until = engine::Clock::unscaled + HILIGHT_PLAYER_TIME;
  co_await engine::Until([until] { return engine::Clock::unscaled >= until || DialogManager::IsTouchBegan(); });
  finger->Hide();
  co_await Speak(*this, "MSG_TUTORIAL_S_SECRETARY00220");
  PlayerPanel* source = FindSubstitute(tired);
  if (source) co_await Exchange(source, &tired);
  if (source) source->SetForceGauge(FORCE_STAMINA_DISPLAY_VALUE);
  for (auto& panel : menu_->e_field->ePlayer) if (panel->player()) panel->SetForceGauge(FORCE_MAX_STAMINA_DISPLAY_VALUE);
  co_await Speak(*this, "MSG_TUTORIAL_S_SECRETARY00221");
}

// The team is saved with the press; when that fails, or the half doesn't begin, the finger is there again.
Step<> FormationTutorial::KickOff() {
  StartButton& start = *menu_->e_start;
  for (bool has_begun = false; !has_begun;) {
    auto is_pressed = std::make_shared<bool>(false);
    start.takes_press = {engine::kAlways, [is_pressed] { *is_pressed = true; }};
    start.e_button->Enable(true);
    finger->TapOn(start.e_button->object());
    co_await engine::Until([is_pressed] { return *is_pressed; });
    start.takes_press = nullptr;
    start.e_button->Enable(false);
    finger->Hide();
    TeamManager::GetInstance().UpdateTeamData();
    has_begun = co_await start.UpdateDeck() && co_await start.GetGameStart()->StartTheGame();
  }
}

}  // namespace game
