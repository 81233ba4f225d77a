// The server closes for maintenance in the middle of a match, or wants the player to sign in anew.
#include "game/app/career/career_data_manager.h"
#include "game/data/say.h"
#include "game/scenes/match/result/result_window_manager.h"
#include "tests/game/scenes/skipped_match.h"

namespace game {

struct ClosedServer : SkippedMatch {
  void SetUp() override {
    SkippedMatch::SetUp();
    GoToMatch();
    tour.Press("Before/Start");
    ASSERT_TRUE(IsAt(SceneName::FORMATION)) << Told();
  }
  void CloseAndPress(const std::function<void()>& press) {
    server->Behave({.refuse = ResultCode::Maintenance});
    press();
    WaitForText("maintenance");
    testing_support::SavePicture(player, "closed_at_" + std::to_string(int(SceneChanger::Instance().GetNowScene())));
  }
  void OpenAgain() {
    server->Behave({});
    player.Tap("Ok");
    player.RunSeconds(1);
    ASSERT_EQ(Told(), "");
  }
};

TEST_F(ClosedServer, IsToldOnceAtKickOffAndLeadsToTheTitle) {
  CloseAndPress([this] { tour.Press("Start/Button"); });
  player.Tap("Ok");
  ASSERT_TRUE(Comes([this] { return SceneChanger::Instance().GetNowScene() == SceneName::TITLE || !Told().empty(); }));
  EXPECT_EQ(Told(), "");
}

TEST_F(ClosedServer, LeavesAMatchThatHasBegunWhereItIsUntilItOpens) {
  tour.Press("Start/Button");
  SkipHalf(SceneName::FORMATION);
  const auto kick_off = [this] { tour.Press("Start/Button"); };
  CloseAndPress(kick_off);
  OpenAgain();
  kick_off();
  SkipHalf(SceneName::MATCH);
  const auto go_on = [] { engine::FindComponent<ResultWindowManager>()->PushNextButton(); };
  CloseAndPress(go_on);
  OpenAgain();
  go_on();
  tour.PressOn([this] { return player.Sees("Before/Start"); });
  const auto& league = *CareerDataManager::Instance().mUserCareerLeagueResult;
  EXPECT_EQ(league.win.value_or(0) + league.draw.value_or(0) + league.lose.value_or(0), 1);
}

TEST_F(ClosedServer, AsksOnceForANewSignIn) {
  server->Behave({.only = "StartLeagueMatch", .refuse = ResultCode::ZqProfileApiErrFailed});
  tour.Press("Start/Button");
  WaitForText(Say("MSG_ERROR_WAYFARER_03", 8100));
  player.Tap("Ok");
  ASSERT_TRUE(Comes([this] { return SceneChanger::Instance().GetNowScene() == SceneName::TITLE || !Told().empty(); }));
  EXPECT_EQ(Told(), "");
  EXPECT_EQ(LocalLoginDataManager::Data().m_AccessToken, "") << "the title asks him to sign in, and doesn't try the old one";
}

}  // namespace game
