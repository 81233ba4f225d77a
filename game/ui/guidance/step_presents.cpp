#include "game/ui/guidance/step_presents.h"

#include <algorithm>

#include "engine/core/json.h"
#include "engine/device/device.h"
#include "game/data/tables/tutorial_tables.h"
#include "game/net/tutorial_event_data.h"
#include "game/session/game_state_manager.h"
#include "game/ui/dialogs/closed.h"
#include "game/ui/guidance/assistant_words.h"
#include "game/ui/guidance/secretary_window.h"

namespace game {

using Flag = TutorialData::Define::EventFlag;

namespace {

constexpr const char* kKey = "presents_of_steps";
struct Handed {   // to which club, up to which step
  int club = 0, step = 0;
  FIELDS(club, step)
  static Handed Read() {
    Handed handed;
    engine::FromJson(engine::Preferences::GetText(kKey), handed);
    return handed.club == GameStateManager::mUserId() ? handed : Handed{};
  }
};

}  // namespace

// Whatever each club has from its first minute on is no present, and who sends things by post tells of them there. A club that
// has scouted has had its first ones, here or on another phone.
static SecretaryWindow::Awards PresentsUpTo(int reached) {
  const Flag before = HasReached(Flag::V260_TUTORIAL_STATUS_PLAY_GACHA) ? Flag::V260_TUTORIAL_STATUS_PLAY_GACHA
                                                                        : Flag::V260_TUTORIAL_STATUS_CREATE_DUMMY_USER;
  const int told = std::max(EventFlagExtensions::ToID(before), Handed::Read().step);
  SecretaryWindow::Awards presents;
  for (const TutorialsData& step : TutorialsDataManager::AllData()) {
    if (step.id <= told || step.id > reached) continue;
    for (auto& award : step.GetAwardList())
      if (!award.send_to) presents.push_back({award.target_type, award.target_value, award.cnt});
  }
  return presents;
}

engine::Task<> HandOverStepPresents() {
  const int reached = GameStateManager::TutorialStatus();
  const auto presents = PresentsUpTo(reached);
  if (presents.empty()) co_return;
  const char* words = HasReached(Flag::V260_TUTORIAL_STATUS_MATCH_END) ? "MSG_TUTORIAL_S_MATCH_PRESENTS" : "MSG_TUTORIAL_S_CLUB_PRESENTS";
  co_await Closed(DialogCallType::SecretaryWindow);
  SecretaryWindow::Open(AssistantName(), GameStateManager::GetAssistantMessage(words), SecretaryWindow::ButtonType::OK, presents,
                        {engine::kAlways, [reached](Dialog&, int) {
                           engine::Preferences::SetText(kKey, engine::ToJson(Handed{GameStateManager::mUserId(), reached}));
                         }});
  co_await Closed(DialogCallType::SecretaryWindow);
}

}  // namespace game
