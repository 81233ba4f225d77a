// What the server keeps for those who come home: the bonus of the day, presents, missions, and what is open.
#include <gtest/gtest.h>

#include "game/net/legacy/status_code.h"
#include "proto/jqx_login_bonus.grpc.pb.h"
#include "proto/mission.grpc.pb.h"
#include "proto/notice.grpc.pb.h"
#include "proto/team.grpc.pb.h"
#include "proto/training.grpc.pb.h"
#include "tests/server/phone.h"

namespace game::server {

constexpr int kComplete = 72;   // the last step of the tutorial

struct Home : testing::Test {
  engine::TemporaryFolder folder;
  LocalServer server{{.data = folder.path()}};
  Phone phone{server};

  void SetUp() override { server.MoveClock(43200 - std::time(nullptr) % 86400); }   // at noon, no day of logins ends soon
  ResultCode Reach(int step) {
    user::SaveUserRequest ask;
    ask.set_v260_tutorial_status(step);
    return phone.Ask(&user::UserService::Stub::SaveUser, ask);
  }
  void ComeAgain(int days = 0) {
    server.MoveClock(days * 86400);
    EXPECT_EQ(phone.LogIn(), ResultCode::Success);
  }
  // "1: now yet yet yet yet yet yet" for each schedule that runs.
  std::map<int, std::string> Stamps() {
    jqx_login_bonus::JqxLoginBonusResponse reply;
    phone.Ask(&jqx_login_bonus::JqxLoginBonusService::Stub::JqxLoginBonus, {}, reply);
    std::map<int, std::string> stamps;
    for (auto& day : reply.login_bonuses()) stamps[day.schedule_id()] += day.status() + " ";
    return stamps;
  }
  notice::GetUserNoticesResponse Presents(notice::NoticeFilterType filter = notice::NOTREAD) {
    notice::GetUserNoticesRequest ask;
    ask.set_limit(100);
    ask.set_filter_type(filter);
    notice::GetUserNoticesResponse reply;
    phone.Ask(&notice::NoticeService::Stub::GetUserNotices, ask, reply);
    return reply;
  }
};

TEST_F(Home, StampsEachDayOnce) {
  phone.Found();
  ComeAgain(1);
  EXPECT_EQ(Stamps()[1], "yet yet yet yet yet yet yet ") << "the first steps come first";
  Reach(kComplete);
  ComeAgain();
  EXPECT_EQ(Stamps()[1], "now yet yet yet yet yet yet ");
  const int presents = Presents().total_count();
  ComeAgain();
  EXPECT_EQ(Presents().total_count(), presents) << "nothing comes twice";
  ComeAgain(1);
  EXPECT_EQ(Stamps()[1], "done now yet yet yet yet yet ");
  for (int day = 0; day < 6; ++day) ComeAgain(1);
  EXPECT_EQ(Stamps()[1], "now yet yet yet yet yet yet ") << "a new card";
  for (int day = 0; day < 60; ++day) ComeAgain(1);
  EXPECT_FALSE(Stamps().contains(2)) << "a club is new only once";
}

TEST_F(Home, OutlivesAClockThatWasWrong) {
  phone.Found();
  Reach(kComplete);
  ComeAgain();
  ComeAgain(3000);
  training::StartDailyTrainingRequest training;
  training.set_training_id(1);
  ASSERT_EQ(phone.Ask(&training::TrainingService::Stub::StartDailyTraining, training), ResultCode::Success);
  const int points = phone.club.match_point();
  ComeAgain(-3000);
  EXPECT_TRUE(Stamps()[1].ends_with(" done yet yet yet yet yet ")) << "this day has come already";
  server.MoveClock(20 * 60 + 1);
  EXPECT_EQ(phone.LogIn(), ResultCode::Success);
  EXPECT_EQ(phone.club.match_point(), points + 1) << "what was spent comes back";
  ComeAgain(1);
  EXPECT_EQ(Stamps()[1], "done done now yet yet yet yet ");
}

TEST_F(Home, GivesEachPresentOnceAndNotForEver) {
  phone.Found();
  Reach(kComplete);
  ComeAgain();
  const auto waiting = Presents();
  ASSERT_GT(waiting.total_count(), 1);
  notice::SaveUserNoticesRequest ask;
  ask.set_id(waiting.user_notices(0).id());
  auto receive = &notice::NoticeService::Stub::SaveUserNotices;
  EXPECT_EQ(phone.Ask(receive, ask), ResultCode::Success);
  EXPECT_EQ(phone.Ask(receive, ask), static_cast<ResultCode>(Network::StatusCode::ALREADY_RECEIVED)) << "the phone reads its list anew";
  EXPECT_EQ(Presents().total_count(), waiting.total_count() - 1);
  EXPECT_EQ(Presents(notice::READ).user_notices(0).read_flag(), 1);
  notice::SaveUserAllNoticeResponse all;
  EXPECT_EQ(phone.Ask(&notice::NoticeService::Stub::SaveUserAllNotice, {}, all), ResultCode::Success);
  EXPECT_EQ(all.item_size(), waiting.total_count() - 1);
  EXPECT_EQ(Presents().total_count(), 0);
  ComeAgain(1);
  EXPECT_GT(Presents().total_count(), 0);
  server.MoveClock(100 * 86400);
  EXPECT_EQ(phone.LogIn(), ResultCode::Success);
  const auto later = Presents();
  for (auto& present : later.user_notices()) EXPECT_GT(present.receive_end_time(), present.created());
}

// They would fill the first pages with nothing that could be had.
TEST_F(Home, LeavesOutWhatHasExpired) {
  constexpr int kTwoWeeks = 15;
  phone.Found();
  Reach(kComplete);
  ComeAgain();
  notice::SaveUserNoticesRequest ask;
  ask.set_id(Presents().user_notices(0).id());
  EXPECT_EQ(phone.Ask(&notice::NoticeService::Stub::SaveUserNotices, ask), ResultCode::Success);
  server.MoveClock(kTwoWeeks * 86400);
  user::LoginResponse login;
  ASSERT_EQ(phone.LogIn(login), ResultCode::Success);
  const auto waiting = Presents(), all = Presents(notice::ALL);
  EXPECT_EQ(login.user_badges().user_box_cnt(), waiting.total_count());
  EXPECT_EQ(all.total_count(), waiting.total_count() + 1) << "and the one that was received";
  for (auto& present : all.user_notices())
    EXPECT_TRUE(present.receive_end_time().empty() || present.receive_end_time() > all.common().response_data().time());
}

TEST_F(Home, ClaimsNoMissionThatIsOpen) {
  phone.Found();
  mission::GetUserMissionsResponse missions;
  phone.Ask(&mission::MissionService::Stub::GetUserMissions, {}, missions);
  ASSERT_GT(missions.user_missions_size(), 20);
  EXPECT_EQ(missions.user_missions(0).status(), 0);
  mission::GetUserMissionPresentsRequest ask;
  ask.set_user_mission_id(1);
  EXPECT_NE(phone.Ask(&mission::MissionService::Stub::GetUserMissionPresents, ask), ResultCode::Success);
}

TEST_F(Home, KnowsWhatIsOpenToTheClubAndTakesItsFirstDeckForAStep) {
  constexpr int kCustomized = 67, kScouted = 68, kSavedDeck = 69;
  phone.Found();
  EXPECT_EQ(phone.club.content_status(), 1);
  team::GetUserTeamResponse decks;
  phone.Ask(&team::TeamService::Stub::GetUserTeam, {}, decks);
  team::SaveUserTeamRequest ask;
  *ask.mutable_user_team() = decks.user_teams(0);
  const std::pair<int, int> steps[] = {{kCustomized, kCustomized}, {kScouted, kSavedDeck}, {kComplete, kComplete}};
  for (auto [before, after] : steps) {
    Reach(before);
    EXPECT_EQ(phone.Ask(&team::TeamService::Stub::SaveUserTeam, ask), ResultCode::Success);
    EXPECT_EQ(phone.club.v260_tutorial_status(), after);
  }
}

}  // namespace game::server
