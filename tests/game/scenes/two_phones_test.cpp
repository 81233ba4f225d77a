// The same club on two phones at once: what one has done counts, and the other finds its way on.
#include "game/app/career/career_data_manager.h"
#include "game/app/career/career_lists.h"
#include "game/app/career/career_road.h"
#include "proto/league.grpc.pb.h"
#include "tests/game/scenes/skipped_match.h"
#include "tests/server/phone.h"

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

}  // namespace game
