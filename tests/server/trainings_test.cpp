// A training costs match points once and teaches once, however often a phone asks.
#include <gtest/gtest.h>

#include "engine/core/json.h"
#include "game/models/training_records.h"
#include "proto/mission.grpc.pb.h"
#include "proto/training.grpc.pb.h"
#include "tests/server/phone.h"
#include "tests/server/web_calls.h"

namespace game::server {
namespace {

using Service = training::TrainingService::Stub;

struct Points {   // of a day, and the most that a single game has brought
  int daily_total_point = -1, daily_max_point = -1;
  FIELDS(daily_total_point, daily_max_point)
};
struct Trainings : testing::Test {
  engine::TemporaryFolder folder;
  LocalServer server{Options{.data = folder.path() + "/server"}};
  Phone phone{server};
  training::SaveDailyTrainingResponse saved;
  int footballer = 0;

  void SetUp() override {
    user::SignUpResponse founded;
    ASSERT_EQ(phone.Found(founded), ResultCode::Success);
    footballer = founded.user_footballers(3).id();
    user::SaveUserRequest guided;   // only the first steps cost nothing
    guided.set_v260_tutorial_status(72);
    ASSERT_EQ(phone.Ask(&user::UserService::Stub::SaveUser, guided), ResultCode::Success);
  }
  std::string Start(int training_id) {   // the key; none when it was refused
    training::StartDailyTrainingRequest ask;
    ask.set_training_id(training_id);
    training::StartDailyTrainingResponse reply;
    phone.Ask(&Service::StartDailyTraining, ask, reply);
    return reply.transaction_key();
  }
  ResultCode Save(const std::string& key, std::vector<int> points, int training_id = 1, std::vector<int> proven = {}) {
    std::vector<DailyTrainingAction> tries;
    training::SaveDailyTrainingRequest ask;
    ask.set_transaction_key(key);
    ask.set_training_id(training_id);
    ask.set_training_exp_id(training_id);
    ask.mutable_user_footballer()->set_id(footballer);
    ask.set_score(100000);
    for (int earned : points) ask.add_training_results()->set_earn_point(earned);
    for (int earned : proven) tries.push_back({.EarnPoint = earned});
    for (auto& proof : DailyTrainingStatus::Prove(key, 0, tries).ActionResults) ask.mutable_training_status()->add_action_results(proof);
    return phone.Ask(&Service::SaveDailyTraining, ask, saved);
  }
  std::pair<int, int> Today() {
    Points today;
    const std::string token = std::to_string(++asked), user = std::to_string(phone.user);
    const std::string ask = R"({"common":{"client_version":3,"token":")" + token + R"(","user_id":)" + user + "}}";
    engine::FromJson(SendCommand(server, "get_daily_training", ask, phone.session).body, today);
    return {today.daily_total_point, today.daily_max_point};
  }
  int asked = 0;
};

TEST_F(Trainings, TeachOncePerKey) {
  const int points = phone.club.match_point();
  const std::string key = Start(1);
  ASSERT_FALSE(key.empty());
  EXPECT_EQ(phone.club.match_point(), points - 1);
  ASSERT_EQ(Save(key, {10, 0, 15}), ResultCode::Success);
  EXPECT_EQ(saved.user_footballer().id(), footballer);
  EXPECT_GT(saved.user_footballer().level(), 1);
  EXPECT_EQ(saved.get_exp(), 60) << "25 points, twice as many for a new club; not what the phone says";

  const auto first = saved.SerializeAsString();
  Start(1);
  ASSERT_EQ(Save(key, {100, 100}), ResultCode::Success) << "the first answer was lost";
  saved.mutable_common()->Clear();
  training::SaveDailyTrainingResponse before;
  before.ParseFromString(first);
  before.mutable_common()->Clear();
  EXPECT_EQ(saved.SerializeAsString(), before.SerializeAsString());

  mission::GetUserMissionsResponse missions;
  ASSERT_EQ(phone.Ask(&mission::MissionService::Stub::GetUserMissions, {}, missions), ResultCode::Success);
  EXPECT_EQ(missions.user_missions(5).clear_count(), 1) << "of three";
}

TEST_F(Trainings, CountForTheDayOnWhichTheyHaveBegun) {
  server.MoveClock(43200 - std::time(nullptr) % 86400);   // no day ends soon
  ASSERT_EQ(phone.LogIn(), ResultCode::Success);
  const std::string late = Start(1);
  ASSERT_EQ(Save(Start(1), {10}), ResultCode::Success);
  EXPECT_EQ(Today(), std::pair(20, 20)) << "a new club's points, as it sees them";
  server.MoveClock(86400);
  ASSERT_EQ(phone.LogIn(), ResultCode::Success);
  EXPECT_EQ(Today(), std::pair(0, 0));
  for (auto& points : {std::vector{10, 5}, {5}}) ASSERT_EQ(Save(Start(1), points), ResultCode::Success);
  ASSERT_EQ(Save(late, {40}), ResultCode::Success);
  EXPECT_EQ(Today(), std::pair(40, 30)) << "without yesterday's, which came late";
}

TEST_F(Trainings, RefuseWhatCannotBe) {
  const std::string key = Start(2);
  EXPECT_EQ(Save("made up", {10}), ResultCode::InvalidTrainingResults);
  EXPECT_EQ(Save(key, {10}, 1), ResultCode::InvalidTrainingResults) << "the dear training's key";
  EXPECT_EQ(Save(key, {10, 100000}, 2), ResultCode::InvalidTrainingResults);
  EXPECT_EQ(Save(key, {10, -5}, 2), ResultCode::InvalidTrainingResults);
  EXPECT_EQ(Save(key, {10, 9}, 2, {10, 5}), ResultCode::InvalidTrainingResults) << "points that came on the way";
  Phone stranger(server, "0a1b2c3d-0000-4000-8000-000000000002");
  stranger.Found();
  std::swap(stranger.session, phone.session), std::swap(stranger.user, phone.user);
  EXPECT_EQ(Save(key, {10}, 2), ResultCode::InvalidTrainingResults) << "somebody else's key";
  std::swap(stranger.session, phone.session), std::swap(stranger.user, phone.user);
  EXPECT_EQ(Save(key, {10}, 2, {10}), ResultCode::Success) << "it still counts";
  EXPECT_EQ(Start(7), "");
  for (int left = phone.club.match_point(); left >= 3; left -= 3) EXPECT_NE(Start(2), "");
  EXPECT_EQ(Start(2), "") << "too few match points";
}

}  // namespace
}  // namespace game::server
