#include "game/scenes/top/one_day_way.h"

#include <grpcpp/grpcpp.h>

#include <mutex>

#include "game/data/date_text.h"
#include "game/data/scene_name.h"
#include "game/save/save_data.h"
#include "proto/big_pvp.grpc.pb.h"
#include "tests/game/net/peer.h"
#include "tests/support/real_tables.h"

namespace game {

struct OneDayTournaments : testing_net::ClientTest {
  struct Tables : big_pvp::BigPvPService::Service {
    std::mutex several;            // ask at once
    std::vector<int> asked;
    bool is_silent = false;
    grpc::Status GetUserBigPvpResult(grpc::ServerContext*, const big_pvp::GetUserBigPvpResultRequest* request,
                                     big_pvp::GetUserBigPvpResultResponse* reply) override {
      const int id = request->target_schedule_value();
      std::lock_guard lock(several);
      asked.push_back(id);
      reply->mutable_common()->mutable_response_data()->set_result_code(is_silent ? 310 : 0);
      reply->set_ranking_confirmed_flag(id == 26001);
      reply->mutable_user_big_pvp_result()->set_ranking(4);
      return grpc::Status::OK;
    }
  } tables;
  testing_net::Peer peer{{&tables}};
  std::vector<int>& played = SaveDataManager::Data().mPlayedPvp1DayIds;
  std::vector<SceneName> entered;
  const std::function<void()> put_back = ask::scenes.enter.Remember();
  const std::function<double()> clock = GameTime::device_clock;

  void SetUp() override {
    ClientTest::SetUp();
    ConnectTo(peer.host());
    SetClub({.level = 10});
    testing_support::SetUpTables({"big_pvp_schedules"});
    GameTime::device_clock = [] { return double(*ParseDateTime("2026-01-17 18:00:00")); };   // the third is on
    ask::scenes.enter = [this](SceneName scene) { entered.push_back(scene); };
  }
  void TearDown() override {
    GameTime::device_clock = clock;
    put_back();
    played.clear();
    SaveDataManager::Data().mSeenPvpPlacings.clear();
    GameStateManager::mCurrentPvpTournamentData = {};
    ClientTest::TearDown();
  }
  void GoThere() {
    const auto way = OneDayWay::Enter();
    RunFrames([&] { return !way.running(); });
  }
};

TEST_F(OneDayTournaments, TellFirstHowEarlierOnesEnded) {
  played = {26001, 26002, 26003, 99};
  GoThere();
  std::ranges::sort(tables.asked);   // all at once
  EXPECT_EQ(tables.asked, (std::vector{26001, 26002})) << "one is still being played, one is unknown";
  EXPECT_EQ(played.size(), 4u) << "all is asked again until he has been told";
  EXPECT_EQ(entered, std::vector{SceneName::PVP_LEAGUE_FIRST_PLACE_RESULT});
  const auto& ended = GameStateManager::mCurrentPvpTournamentData.mFinishedUserPvpResults;
  ASSERT_EQ(ended.size(), 1u);
  EXPECT_EQ(ended[0].pvp_ranking, 4);
  EXPECT_TRUE(ended[0].is_one_day && !ended[0].result_viewed);
  played.clear();   // on another phone, say
  GoThere();
  EXPECT_EQ(entered.back(), SceneName::PVP_LEAGUE_FIRST_PLACE_RESULT);
  SaveDataManager::Data().mSeenPvpPlacings = {-26001};
  GoThere();
  EXPECT_EQ(entered.back(), SceneName::PVP_1DAY) << "nothing new";
}

TEST_F(OneDayTournaments, ForgetNothingWhenTheServerRefuses) {
  played = {26001, 26002};
  tables.is_silent = true;
  GoThere();
  EXPECT_EQ(played.size(), 2u);
  EXPECT_TRUE(entered.empty());
}

}  // namespace game
