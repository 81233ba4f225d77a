#include "game/ui/pvp/pvp_notification.h"

#include <grpcpp/grpcpp.h>

#include <algorithm>

#include "engine/device/device.h"
#include "game/data/date_text.h"
#include "game/data/game_time.h"
#include "game/session/session_state.h"
#include "proto/common.pb.h"
#include "proto/pvp.grpc.pb.h"
#include "tests/game/net/peer.h"
#include "tests/support/real_tables.h"

namespace game {

struct Invitations : testing_net::ClientTest {
  struct Server : pvp::PvPService::Service {
    int result = 0;
    grpc::Status GetPvpInfo(grpc::ServerContext*, const pvp::GetPvpInfoRequest*, pvp::GetPvpInfoResponse* reply) override {
      reply->add_current_user_pvp_results()->set_pvp_schedule_id(26003);
      for (int id : {26101, 999999}) reply->add_next_pvp_schedule_ids(id);   // the tables lack the last one
      reply->mutable_common()->mutable_response_data()->set_result_code(result);
      return grpc::Status::OK;
    }
  } server;
  testing_net::Peer peer{{&server}};
  PvpNotificationLocalData tournaments;
  const std::function<double()> clock = GameTime::device_clock;

  void SetUp() override {
    ClientTest::SetUp();
    ConnectTo(peer.host());
    testing_support::SetUpTables({"pvp_schedules"});
  }
  void TearDown() override {
    GameTime::device_clock = clock;
    ClientTest::TearDown();
  }
  static void GoTo(std::string_view moment) {
    GameTime::device_clock = [now = double(*ParseDateTime(moment))] { return now; };
  }
};

TEST_F(Invitations, ComeOnceForEachTournamentAsSoonAsItIsOn) {
  GoTo("2026-01-11 05:00:00");
  EXPECT_FALSE(tournaments.IsAvailableSchedule()) << "nobody has asked the server yet";
  RunFrames(tournaments.GetPvpInfoAsync());
  EXPECT_FALSE(tournaments.CheckShowNotification());
  const auto asked = engine::Device::Asked();
  EXPECT_EQ(std::ranges::count(asked, "Schedule 26101"), 1) << "it may have been entered on another phone";
  EXPECT_EQ(std::ranges::count(asked, "Schedule 26003"), 0) << "it has begun";
  for (const char* start : {"2026-01-11 06:00:01", "2026-01-12 06:00:01"}) {   // of the one, and then of the other, too
    GoTo(start);
    EXPECT_TRUE(tournaments.IsAvailableSchedule());
    EXPECT_TRUE(tournaments.CheckShowNotification()) << start;
    EXPECT_FALSE(tournaments.CheckShowNotification()) << start;
  }
  EXPECT_EQ(tournaments.GetOngoingSchedule().size(), 2u);

  server.result = 1;   // a failure leaves all as it was, and bothers nobody
  RunFrames(tournaments.GetPvpInfoAsync());
  const testing_net::Port silent;
  ConnectTo(silent.host());
  const auto asking = tournaments.GetPvpInfoAsync();
  engine::Clock::unscaled += 10;
  RunFrames(asking);
  EXPECT_TRUE(tournaments.IsAvailableSchedule());
  EXPECT_TRUE(errors.empty());

  SessionState::m_userId = 8;   // this one has been deleted, say, and the next one was founded here
  EXPECT_FALSE(tournaments.IsAvailableSchedule());
  EXPECT_FALSE(tournaments.CheckShowNotification());
}

}  // namespace game
