#include "game/ui/result/level_up_report.h"

#include "game/session/game_state_manager.h"
#include "game/ui/dialogs/closed.h"
#include "game/ui/guidance/assistant_words.h"
#include "game/ui/guidance/secretary_window.h"
#include "game/ui/menu/club_level.h"
#include "game/ui/result/level_up_dialog.h"
#include "game/ui/result/stadium_level_up.h"

namespace game {

using engine::Task;
using Report = LevelUpReportData;
using Type = Report::ReportType;

// Whoever has left for the title hears no more of it: it would lie over the title.
static auto HasLeft() {
  return [club = GameStateManager::mUserId()] { return GameStateManager::mUserId() != club; };
}
template <class Display> static Task<> Gone(engine::Ref<Display> display) {
  co_await engine::Until([display, has_left = HasLeft()] { return !display || !display->object().active_self() || has_left(); });
  if (display) display->object().Destroy();
}

static Task<> Speak(std::string words) {
  words.erase(0, words.find_first_not_of('\n'));   // some continue what was said before
  co_await Closed(DialogCallType::Secretary);
  AssistantSays(AssistantName(), words, [] {});
  co_await Closed(DialogCallType::Secretary);
}
static Task<> Give(Report report) {
  SecretaryWindow::Awards awards;
  for (auto& param : report.m_ItemParams) awards.push_back(param.mAwardItem);
  co_await Closed(DialogCallType::SecretaryWindow);
  SecretaryWindow::Open(AssistantName(), report.m_Message, SecretaryWindow::ButtonType::OK, awards, {});
  co_await Closed(DialogCallType::SecretaryWindow);
}
static Task<> ShowFootballers(Report report, std::string title) {
  co_await Closed(DialogCallType::Level);
  LevelUpDialog::Open(report.m_Message, title, report.m_ItemParams);
  co_await Closed(DialogCallType::Level);
}
static Task<> ShowStadium(Report report) {
  auto& stadium = *engine::Create<StadiumLevelUp>("LevelUp/Stadium");
  if (stadium.Play(report.m_OldStadiumType, report.m_NewStadiumType)) co_await Gone(engine::Ref(&stadium));
  else stadium.object().Destroy();
}

Task<> LevelUpReport::StartReport(std::vector<Report> reports, std::string title) {
  const auto has_left = HasLeft();
  bool has_emblem_shone = false;
  for (const Report& report : reports) {
    if (report.m_Type == Type::ClubLevelUp && !std::exchange(has_emblem_shone, true))
      co_await Gone(engine::Ref(engine::Create<ClubLevelUp>("Home/ClubLevelUp")));
    if (report.m_Type == Type::GrowStadium) co_await ShowStadium(report);
    if (has_left()) co_return;
    switch (report.m_Type) {
      case Type::FootballerLevelUp: co_await ShowFootballers(report, title); break;
      case Type::AwardItem: case Type::TeacherAwardItem: co_await Give(report); break;
      default: co_await Speak(report.m_Message);
    }
    if (has_left()) co_return;
  }
}

}  // namespace game
