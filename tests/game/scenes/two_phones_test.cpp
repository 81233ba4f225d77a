// The same club on two phones at once: what one has done counts, and the other finds its way on.
#include "game/app/career/career_data_manager.h"
#include "game/app/career/career_lists.h"
#include "game/app/career/career_road.h"
#include "game/scenes/match/result/result_window_manager.h"
#include "game/session/team_manager.h"
#include "proto/league.grpc.pb.h"
#include "tests/game/scenes/skipped_match.h"
#include "tests/server/phone.h"
#include "tests/support/changed_content.h"

namespace game {

struct TwoPhones : SkippedMatch {
  void EnterLeague() {
    GoHome();
    CareerDataManager::Forget();
    const auto entry = CareerRoad::EnterLeague(CareerLists::League(3000001));
    ASSERT_TRUE(Comes([&] { return entry.finished(); }));
  }
  void PlayUntil(SceneName screen) {
    tour.Press("Before/Start");
    tour.Press("Start/Button");
    SkipHalf(SceneName::FORMATION);
    if (screen == SceneName::FORMATION) return;
    tour.Press("Start/Button");
    SkipHalf(screen);
  }
  league::GetLeagueStatsResponse LookAtLeagueWithTheOther() {
    server::Phone other(calls);
    other.session = NetworkManager::Instance().mSessionId;
    other.user = GameStateManager::m_userId;
    league::GetLeagueStatsResponse stats;
    EXPECT_EQ(other.Ask(&league::LeagueService::Stub::GetLeagueStats, {}, stats), ResultCode::Success);
    return stats;
  }
  server::Phone PlayWithTheOther() {
    server::Phone other(calls, "another phone");
    other.account = LocalLoginDataManager::Data().m_WayfarerUiid;
    other.token = LocalLoginDataManager::Data().m_AccessToken;
    EXPECT_EQ(other.LogIn(), ResultCode::Success);
    return other;
  }
  int Played() {
    tour.PressOn([this] { return player.Sees("Before/Start"); });
    const auto& result = *CareerDataManager::Instance().mUserCareerLeagueResult;
    return result.win.value_or(0) + result.draw.value_or(0) + result.lose.value_or(0);
  }
};

TEST_F(TwoPhones, PlayEachMatchOnce) {
  EnterLeague();
  CareerRoad::GetLeagueInfo();
  PlayUntil(SceneName::FORMATION);
  LookAtLeagueWithTheOther();   // there, the match has been left
  tour.Press("Start/Button");
  WaitForText("gone on without you");
  Look("match_gone_on");
  player.Tap("MessageDialog/Frame/Buttons/Ok");
  tour.Press("MessageDialog/Frame/Buttons/Yes");   // on in the same league
  EXPECT_EQ(Played(), 1);

  PlayUntil(SceneName::MATCH);
  LookAtLeagueWithTheOther();   // and settled it
  EXPECT_EQ(Played(), 2);
}

// Otherwise each press would be answered by the same words.
TEST_F(TwoPhones, LeadToTheTitleWhereTheOtherPlaysOn) {
  EnterLeague();
  const auto is_told = [this] { return Told().find("another phone") != std::string::npos; };
  const struct {
    const char* what;
    SceneName moment;
    std::function<void()> press;
  } cases[] = {
      {"the second half", SceneName::FORMATION, [this] { tour.Press("Start/Button"); }},
      {"giving up", SceneName::FORMATION, [this] { player.Back(), tour.Press("MessageDialog/Frame/Buttons/Yes"); }},
      {"the result", SceneName::MATCH, [] { engine::FindComponent<ResultWindowManager>()->PushNextButton(); }},
  };
  for (auto& c : cases) {
    SCOPED_TRACE(c.what);
    CareerRoad::GetLeagueInfo();
    PlayUntil(c.moment);
    PlayWithTheOther();
    c.press();
    ASSERT_TRUE(Comes(is_told));
    player.Tap("Buttons/Ok");
    ASSERT_TRUE(Comes([] { return ask::scenes.is_title() && !SceneChanger::Instance().IsSceneChanging(); }));
    player.RunSeconds(1);
    ASSERT_EQ(Told(), "");
    tour.GoToClub();
    tour.GoHome();
  }
}

TEST_F(TwoPhones, LeadToTheTitleWhereTheOtherHasGivenUpTheGame) {
  EnterLeague();
  CareerRoad::GetLeagueInfo();
  PlayUntil(SceneName::FORMATION);
  server::Phone other = PlayWithTheOther();
  ASSERT_EQ(other.Ask(&user::UserService::Stub::AccountDelete, {}), ResultCode::Success);
  tour.Press("Start/Button");
  WaitForText("isn’t on this phone any more");
  player.Tap("Buttons/Ok");
  EXPECT_TRUE(Comes([] { return ask::scenes.is_title(); }));
}

TEST_F(TwoPhones, LeadToTheTitleAlsoWhenALineUpIsSavedForItsMatch) {
  EnterLeague();
  CareerRoad::GetLeagueInfo();
  tour.Press("Before/Start");
  ASSERT_TRUE(IsAt(SceneName::FORMATION)) << Told();
  TeamManager::GetInstance().mEditTeam.m_isEditing = true;
  PlayWithTheOther();
  tour.Press("Start/Button");
  tour.Press("MessageDialog/Frame/Buttons/Yes");
  WaitForText("another phone");
  player.Tap("Buttons/Ok");
  EXPECT_TRUE(Comes([] { return ask::scenes.is_title(); }));
  player.RunSeconds(1);
  EXPECT_EQ(Told(), "");
}

TEST_F(TwoPhones, SayOnceThatTheOtherPlaysOnAlsoWhereTheServerPlaysTheHalves) {
  server.reset();
  content = testing_support::ChangedContent(folder.path() + "/content", "game_constants.csv", {"_ON_SERVER,0", "_ON_SERVER,1"});
  Serve();
  EnterLeague();
  CareerRoad::GetLeagueInfo();
  PlayUntil(SceneName::FORMATION);
  PlayWithTheOther();
  tour.Press("Start/Button");
  ASSERT_TRUE(Comes([this] { return player.Sees("ErrorDialog/Frame"); }));
  player.RunSeconds(0.5);
  EXPECT_FALSE(player.Sees("MessageDialog/Frame")) << "a second window behind it";
}

}  // namespace game
