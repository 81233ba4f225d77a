#include "game/scenes/top/home_guide.h"

#include "engine/core/component.h"
#include "engine/ui/text.h"
#include "game/app/career/last_match.h"
#include "game/data/say.h"
#include "game/data/string_format.h"
#include "game/features.h"
#include "game/net/legacy/requests/user.h"
#include "game/net/tutorial_event_data.h"
#include "game/save/save_data.h"
#include "game/session/game_state_manager.h"
#include "game/session/unlock_content_stage.h"
#include "game/ui/dialogs/dialog_manager.h"
#include "game/ui/guidance/assistant_words.h"
#include "game/ui/guidance/step_presents.h"
#include "game/ui/guidance/tutorial_description_dialog.h"
#include "game/ui/news/belongings.h"
#include "game/ui/result/untold_growth.h"

namespace game {

COMPONENT(HomeGuide, engine::Component, e_bubble, e_name, e_words)

using Flag = TutorialData::Define::EventFlag;

// ---- the first steps

void HomeGuide::SetUpStep() {
  left_match_ = -1;
  ask::menu.take_touches(true);
  if (e_bubble && !HasReached(Flag::V260_TUTORIAL_STATUS_MATCH_END)) HaveAWord("");
  const int step = step_ = GameStateManager::TutorialStatus();
  const int end = EventFlagExtensions::ToID(Flag::V260_TUTORIAL_STATUS_MATCH_END);
  if (step < EventFlagExtensions::ToID(Flag::V260_TUTORIAL_STATUS_PLAY_GACHA)) {
    LeadToScout();
  } else if (step == end) {
    EndTutorial();
  } else {
    ask::menu.lead_to(step < end ? ask::FooterMenu::GAME : ask::FooterMenu::NUM);
  }
}

void HomeGuide::FollowSteps() {
  if (GameStateManager::TutorialStatus() > step_) SetUpStep();
}

static engine::Task<> Closed(std::function<void(ask::Closed closed)> open) {
  auto is_closed = std::make_shared<bool>(false);
  open({engine::kAlways, [is_closed] { *is_closed = true; }});
  co_await engine::Until([is_closed] { return *is_closed; });
}
static engine::Task<> Speak(const char* text_key) {
  return Closed([=](auto closed) { AssistantSays(text_key, std::move(closed)); });
}

engine::Step<> HomeGuide::LeadToScout() {
  co_await Speak("MSG_TUTORIAL_S_RESTART01");
  co_await HandOverStepPresents();
  ask::menu.lead_to(ask::FooterMenu::SCOUT);
}
// Whatever becomes of the save, the player goes on: the step is asked for again at the next start.
engine::Step<> HomeGuide::EndTutorial() {
  co_await Speak("MSG_TUTORIAL_S_SECRETARY10101");
  co_await Closed([](auto closed) { TutorialDescriptionDialog::Open(std::move(closed)); });
  co_await HandOverStepPresents();
  co_await Speak("MSG_TUTORIAL_S_SECRETARY10100");
  auto& tutorial = SaveDataManager::Data().m_TutorialEventData;
  tutorial.SetEventFlag(Flag::V260_TUTORIAL_STATUS_COMPLETE);
  co_await TutorialData::SendUserSaveData(tutorial);
  ask::menu.lead_to(ask::FooterMenu::NUM);
  on_tutorial_end();
}

// ---- what has opened

void HomeGuide::TellWhatHasGrown() {
  const auto& left = GameStateManager::mLeftMatches;
  const int last = left.empty() ? 0 : left.back().number;
  if (std::exchange(left_match_, last) == last) return;
  if (LastMatch::IsUntold()) RenewAfterLeftMatch();   // career tells of that one, with its result
  else HearOfLeftMatch();
}

void HomeGuide::AnnounceUnlocked() {
  const auto& club = GameStateManager::mUserData.mValue();
  int& known = UnlockContentStageManager::mAnnounced;
  if (!club || club->content_status <= known) return;
  auto names = UnlockContentStageManager::GetUnlockContentNames(known + 1, club->content_status);
  known = club->content_status;
  SaveDataManager::Data().m_ToldStage = {club->user_id, known};
  SaveDataManager::Save();
  auto save = std::make_shared<MessageSaveUserContentStatus>(known);
  save->is_in_passing = true;
  Ask(save);
  ask::menu.refresh();
  if (!names.empty()) TellUnlocked(std::move(names));
}
engine::Step<> HomeGuide::TellUnlocked(std::vector<std::string> names) {
  const std::string title = Say("MSG_TOP_S_ADVICE");
  const std::string words = GameStateManager::GetAssistantMessage("MSG_TUTORIAL_S_OPENFUNCTION");
  for (const std::string& name : names)
    co_await Closed([=](auto closed) {
      AssistantSays(title, Utility::StringFormat(words, Say(name)), std::move(closed));
    });
}

// ---- a word in passing

void HomeGuide::OnCreate() {   // whoever minds the office from now on says it again
  GameStateManager::mUserData.mOnSetup().Subscribe(this, [this](auto&) { if (!word_.empty()) HaveAWord(word_); });
}
void HomeGuide::HaveAWord(std::string text_key) {
  word_ = text_key;
  if (!HasReached(Flag::V260_TUTORIAL_STATUS_PLAY_GACHA)) text_key = "MSG_TOP_S_FIRST_SCOUT";   // as the finger says
  else if (!HasReached(Flag::V260_TUTORIAL_STATUS_MATCH_END)) text_key = "MSG_TOP_S_FIRST_MATCH";
  e_bubble->SetActive(!text_key.empty());
  if (text_key.empty()) return;
  e_name->SetText(AssistantName());
  e_words->SetText(GameStateManager::GetAssistantMessage(text_key));
}

}  // namespace game
