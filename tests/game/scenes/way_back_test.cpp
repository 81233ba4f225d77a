// From anywhere back to the title: the session has ended, whatever the player was looking at.
#include "game/scenes/career/ceremony/championship_controller.h"
#include "game/ui/help/help_window_manager.h"
#include "game/ui/profile/profile_window.h"
#include "game/ui/result/level_up_report.h"
#include "game/ui/web/web_contact_manager.h"
#include "tests/game/scenes/grown_club.h"

namespace game {

struct WayBack : GrownClub {};

TEST_F(WayBack, LeavesNoCeremonyOverTheTitle) {
  GoHome();
  for (double seconds : {0.05, 0.6, 3.0}) {   // before the curtain falls, behind it, and with the trophy in sight
    SCOPED_TRACE(seconds);
    ChampionshipController::Open({.place = 1, .stadium_id = 8, .cup_name = "Harbour Cup"}, {});
    player.RunSeconds(seconds);
    GameStateManager::GotoTitle(false);
    tour.GoToTitle();
    EXPECT_FALSE(player.Sees("Controls/Safe/Skip"));
    ASSERT_NO_THROW(tour.PressStart());
    ASSERT_TRUE(IsAt(SceneName::TOP)) << Told();
    EXPECT_FALSE(engine::FindComponent<ChampionshipController>());
  }
}

TEST_F(WayBack, LeavesNoWindowOverTheTitle) {
  using Report = LevelUpReportData::ReportType;
  const std::pair<const char*, std::function<void()>> windows[] = {
      {"a footballer", [] { ProfileWindow::Open(*GameStateManager::mOwnedFootballerData.mValue().begin()->second, ProfileWindow::Type::DEFAULT); }},
      {"a club", [] { ask::club.open_own(); }},
      {"the help", [] { HelpWindowManager::Instance().Open(HelpDefine::HelpID::NONE); }},
      {"what has grown", [] { LevelUpReport::StartReport({{.m_Type = Report::ClubLevelUp, .m_Message = "Up"}, {.m_Type = Report::AwardItem, .m_Message = "For you"}}, ""); }},
      {"the ways to reach us", [] { WebContactManager::Instance().ShowChoiceDialog(false); }}};
  GoHome();
  for (auto& [name, open] : windows) {
    SCOPED_TRACE(name);
    open();
    player.RunSeconds(0.5);
    GameStateManager::GotoTitle(false);
    tour.GoToTitle();
    ASSERT_NO_THROW(tour.PressStart());
    ASSERT_TRUE(IsAt(SceneName::TOP)) << Told();
  }
}

}  // namespace game
