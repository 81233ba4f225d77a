// A league match from its opponent to its settlement, as phones report it: also twice, and over a restart.
#include <gtest/gtest.h>

#include <thread>

#include "engine/core/json.h"
#include "game/models/left_match.h"
#include "proto/league.grpc.pb.h"
#include "proto/mission.grpc.pb.h"
#include "proto/team.grpc.pb.h"
#include "server/database.h"
#include "tests/server/phone.h"

namespace game::server {
namespace {

using Service = league::LeagueService::Stub;

struct Leagues : testing::Test {
  engine::TemporaryFolder folder;
  std::optional<LocalServer> server{std::in_place, Options{.data = folder.path() + "/server"}};
  std::optional<Phone> phone{std::in_place, *server};
  league::GetLeagueMatchOpponentResponse opponent;
  int scorer = 0, gain = 40;

  void SetUp() override {
    user::SignUpResponse founded;
    ASSERT_EQ(phone->Found(founded), ResultCode::Success);
    scorer = founded.user_footballers(0).id();
    Draw();
  }
  void Draw() { ASSERT_EQ(phone->Ask(&Service::GetLeagueMatchOpponent, {}, opponent), ResultCode::Success); }
  void Restart() {
    server.reset();
    server.emplace(Options{.data = folder.path() + "/server"});
    phone.emplace(*server);
    ASSERT_EQ(phone->LogIn(), ResultCode::Success);
  }

  // Three chances for the club and two for the others.
  template <class Report> Report Half(int ours, int theirs) const {
    Report report;
    report.set_transaction_key(opponent.transaction_key());
    report.set_league_id(3000001);
    report.set_opponent_type(1);
    report.set_opponent_id(opponent.next_match_user().other_user().user_id());
    report.mutable_user_footballer_info1()->set_user_footballer_id(scorer);
    for (int i = 0; i < 3; ++i) {
      auto& chance = *report.add_scene_results();
      chance.set_user_possession(1);
      chance.set_user_score(i < ours);
    }
    for (int i = 0; i < 2; ++i) {
      auto& chance = *report.add_scene_results();
      chance.set_opponent_possession(1);
      chance.set_opponent_score(i < theirs);
    }
    return report;
  }
  ResultCode First(int ours, int theirs) {
    auto report = Half<league::StartLeagueMatchRequest>(ours, theirs);
    report.set_user_score(ours);
    report.set_opponent_score(theirs);
    return phone->Ask(&Service::StartLeagueMatch, report);
  }
  league::SaveDummyLeagueMatchResponse changed;
  ResultCode Second(int ours, int theirs, int all_ours, int all_theirs) {
    auto report = Half<league::SaveDummyLeagueMatchRequest>(ours, theirs);
    report.set_user_score(all_ours);
    report.set_opponent_score(all_theirs);
    report.set_user_score_second_half(ours);
    report.set_opponent_score_second_half(theirs);
    auto& gained = *report.add_experiences();
    gained.mutable_user_footballer_info()->set_user_footballer_id(scorer);
    gained.set_experience(gain);
    return phone->Ask(&Service::SaveDummyLeagueMatch, report, changed);
  }
  league::SaveLeagueMatchResponse settled;
  ResultCode Settle(bool gives_up = false) {
    league::SaveLeagueMatchRequest ask;
    ask.set_transaction_key(opponent.transaction_key());
    ask.set_league_id(3000001);
    ask.set_surrender_flag(gives_up);
    return phone->Ask(&Service::SaveLeagueMatch, ask, settled);
  }
};

TEST_F(Leagues, CountAMatchOnceHoweverOftenItIsReported) {
  EXPECT_FALSE(opponent.next_match_user().other_user().club_name().empty());
  ASSERT_EQ(First(0, 2), ResultCode::Success);
  ASSERT_EQ(First(1, 0), ResultCode::Success) << "the first answer was lost, and another half was played";
  ASSERT_EQ(Second(2, 1, 3, 1), ResultCode::Success);
  ASSERT_EQ(changed.user_footballers_size(), 1);
  const int learnt = changed.user_footballers(0).level_experience();

  Restart();
  ASSERT_EQ(Second(2, 1, 3, 1), ResultCode::Success) << "the same again";
  EXPECT_EQ(changed.user_footballers(0).level_experience(), learnt);
  for (int time = 0; time < 2; ++time) {
    ASSERT_EQ(Settle(), ResultCode::Success);
    EXPECT_EQ(settled.user_league_result().point(), 3);
    EXPECT_EQ(settled.user_league_result().win(), 1);
    EXPECT_EQ(settled.user_league_result().goal_diff(), 2);
    EXPECT_GE(settled.formation_ids_size(), 3);
    Restart();
  }
  league::GetLeagueStatsResponse stats;
  ASSERT_EQ(phone->Ask(&Service::GetLeagueStats, {}, stats), ResultCode::Success);
  EXPECT_EQ(stats.league_id(), 3000001);
  EXPECT_EQ(stats.point(), 3);
  mission::GetUserMissionsResponse missions;
  ASSERT_EQ(phone->Ask(&mission::MissionService::Stub::GetUserMissions, {}, missions), ResultCode::Success);
  EXPECT_EQ(missions.user_missions(3).clear_count(), 1) << "of three";
  const std::string before = opponent.transaction_key();
  Draw();
  EXPECT_NE(opponent.transaction_key(), before);
}

TEST_F(Leagues, KeepOnlyTheScoreAtHalfTimeOfWhatIsLongOver) {
  for (int week = 0; week < 2; ++week) {
    ASSERT_EQ(First(1, 0), ResultCode::Success);
    ASSERT_EQ(Second(2, 1, 3, 1), ResultCode::Success);
    ASSERT_EQ(Settle(), ResultCode::Success);
    server->MoveClock(8 * 86400);
    ASSERT_EQ(phone->LogIn(), ResultCode::Success);
    Draw();
  }
  server.reset();
  Database db(folder.path() + "/server/server.db");
  const Transaction reading(db);
  Rows settled = db.Ask("SELECT first_half, whole_match FROM matches WHERE stage = 3 ORDER BY created_at");
  ASSERT_TRUE(settled.Next());
  EXPECT_EQ(settled.Text(0) + settled.Text(1), R"({"user_score":1,"opponent_score":0}{})");
  ASSERT_TRUE(settled.Next());
  EXPECT_GT(settled.Text(0).size(), 500u);
}

TEST_F(Leagues, BelieveNoScoreThatItsChancesDoNotTell) {
  EXPECT_NE(Second(1, 0, 1, 0), ResultCode::Success) << "before the first half";
  auto report = Half<league::StartLeagueMatchRequest>(1, 0);
  report.set_user_score(2);
  EXPECT_NE(phone->Ask(&Service::StartLeagueMatch, report), ResultCode::Success);
  report.set_user_score(1);
  report.mutable_match_status()->set_match_result("of another match");
  EXPECT_NE(phone->Ask(&Service::StartLeagueMatch, report), ResultCode::Success);
  ASSERT_EQ(First(1, 0), ResultCode::Success);
  EXPECT_NE(Second(1, 0, 3, 0), ResultCode::Success);
  EXPECT_NE(Settle(), ResultCode::Success) << "it isn't over";
  Phone stranger(*server, "0a1b2c3d-0000-4000-8000-000000000002");
  stranger.Found();
  EXPECT_NE(stranger.Ask(&Service::StartLeagueMatch, Half<league::StartLeagueMatchRequest>(0, 0)), ResultCode::Success);
}

// Else a season's gifts would cost nothing.
TEST_F(Leagues, LetNobodyGiveUpBeforeKickOff) {
  EXPECT_NE(Settle(true), ResultCode::Success);
  ASSERT_EQ(First(0, 1), ResultCode::Success);
  ASSERT_EQ(Settle(true), ResultCode::Success);
  EXPECT_EQ(settled.user_league_result().lose(), 1);
}

// An impatient phone sends its last report again while the rivals still play: both hear what the match has brought.
TEST_F(Leagues, TellWhatWasWonHoweverManyAskAtOnce) {
  ASSERT_EQ(First(3, 0), ResultCode::Success);
  ASSERT_EQ(Second(3, 0, 6, 0), ResultCode::Success);
  league::SaveLeagueMatchRequest ask;
  ask.set_transaction_key(opponent.transaction_key());
  ask.set_league_id(3000001);
  constexpr int kPhones = 6;
  league::SaveLeagueMatchResponse replies[kPhones];
  ResultCode results[kPhones];
  {
    std::vector<std::jthread> calls;
    for (int i = 0; i < kPhones; ++i)
      calls.emplace_back([&, i] {
        Phone same(*server);
        same.session = phone->session, same.user = phone->user;
        results[i] = same.Ask(&Service::SaveLeagueMatch, ask, replies[i]);
      });
  }
  for (int i = 0; i < kPhones; ++i) {
    EXPECT_EQ(results[i], ResultCode::Success) << i;
    EXPECT_EQ(replies[i].result_drop_items_size(), replies[0].result_drop_items_size());
    EXPECT_GT(replies[i].result_drop_items_size(), 0);
    EXPECT_EQ(replies[i].user_league_result().win(), 1);
  }
}

TEST_F(Leagues, MakeTheLineUpThatPlaysTheMainOne) {
  using Teams = team::TeamService::Stub;
  const auto main_deck = [&] {
    team::GetUserTeamRequest ask;
    ask.set_deck_type(1);
    team::GetUserTeamResponse reply;
    EXPECT_EQ(phone->Ask(&Teams::GetUserTeam, ask, reply), ResultCode::Success);
    EXPECT_EQ(reply.user_teams_size(), 1);
    return reply.user_teams(0);
  };
  team::SaveUserTeamRequest second;
  *second.mutable_user_team() = main_deck();
  second.mutable_user_team()->set_deck_num(2);
  ASSERT_EQ(phone->Ask(&Teams::SaveUserTeam, second), ResultCode::Success);
  second.mutable_user_team()->set_deck_num(3);
  second.mutable_user_team()->clear_user_footballer_id1();
  ASSERT_EQ(phone->Ask(&Teams::SaveUserTeam, second), ResultCode::Success);

  auto play_with = [&](int deck_num) {
    auto report = Half<league::StartLeagueMatchRequest>(0, 0);
    report.set_main_deck_num(deck_num);
    EXPECT_EQ(phone->Ask(&Service::StartLeagueMatch, report), ResultCode::Success);
    return main_deck().deck_num();
  };
  EXPECT_EQ(play_with(2), 2);
  EXPECT_EQ(play_with(0), 2) << "the main one, as it is now";
  EXPECT_EQ(play_with(3), 2) << "it lacks somebody";
  EXPECT_EQ(play_with(4), 2) << "there is none";
}

TEST_F(Leagues, TakeMatchPointsOnceAMatchButNoneForTheFirst) {
  const int full = phone->club.match_point();
  ASSERT_EQ(First(1, 0), ResultCode::Success);
  EXPECT_EQ(phone->club.match_point(), full);
  ASSERT_EQ(Settle(true), ResultCode::Success);

  user::SaveUserRequest guided;
  guided.set_v260_tutorial_status(72);
  ASSERT_EQ(phone->Ask(&user::UserService::Stub::SaveUser, guided), ResultCode::Success);
  Draw();
  for (int time = 0; time < 2; ++time) {
    ASSERT_EQ(First(1, 0), ResultCode::Success);
    EXPECT_EQ(phone->club.match_point(), full - 2);
  }
}

TEST_F(Leagues, GoOnWithoutWhoeverLeavesTheirMatches) {
  ASSERT_EQ(First(0, 2), ResultCode::Success);
  const league::GetLeagueMatchOpponentResponse left = opponent;
  Restart();
  Draw();
  EXPECT_NE(opponent.next_match_user().other_user().user_id(), left.next_match_user().other_user().user_id()) << "nobody replays a half";
  const league::UserLeagueResult& result = opponent.user_league_result();
  EXPECT_EQ(result.win() + result.draw() + result.lose(), 1);
  user::LoginResponse club;
  ASSERT_EQ(phone->LogIn(club), ResultCode::Success);
  EXPECT_EQ(std::ranges::count_if(club.user_footballers(), [](auto& each) { return each.experience() > 0; }), 11) << "they have learnt";
  const auto next = std::exchange(opponent, left);
  EXPECT_NE(Second(3, 0, 3, 2), ResultCode::Success) << "another phone, which knows nothing of that";
  opponent = next;
  EXPECT_EQ(First(1, 0), ResultCode::Success);
}

TEST_F(Leagues, TellOfTheirThanksForALeftMatch) {
  ASSERT_EQ(First(3, 0), ResultCode::Success);
  Draw();
  LeftMatch left;
  ASSERT_TRUE(engine::FromJson(opponent.common().response_data().left_matches(0), left));
  constexpr int kGoalToken = 105;
  const bool is_told = std::ranges::any_of(left.finds, [](auto& find) { return find.award.target_value == kGoalToken; });
  EXPECT_EQ(is_told, left.difference > 0);
}

TEST_F(Leagues, LetClubsRiseAfterASeasonAndCountADefeatForWhoGivesUp) {
  ASSERT_EQ(First(3, 0), ResultCode::Success);
  ASSERT_EQ(Settle(true), ResultCode::Success);
  EXPECT_EQ(settled.user_league_result().lose(), 1);
  for (int match = 2; match <= 7; ++match) {
    Draw();
    ASSERT_EQ(First(1, 0), ResultCode::Success) << match;
    ASSERT_EQ(Second(0, 0, 1, 0), ResultCode::Success);
    ASSERT_EQ(Settle(), ResultCode::Success);
    EXPECT_EQ(settled.ispromoted(), match == 7) << match;
  }
  EXPECT_EQ(settled.user_league_result().point(), 18);
  league::GetLeagueStatsResponse stats;
  ASSERT_EQ(phone->Ask(&Service::GetLeagueStats, {}, stats), ResultCode::Success);
  EXPECT_EQ(stats.league_id(), 3000002);
  EXPECT_EQ(stats.point(), 0);
}

// An earlier build gave the star for a place: its seasons may have the points, and the next league is closed all the same.
TEST_F(Leagues, GoOnWhereTheNextOneIsClosed) {
  server.reset();
  {
    Database db(folder.path() + "/server/server.db");
    Transaction change(db);
    db.Run("UPDATE progress SET record = json_set(record, '$.day', 7, '$.table[0].point', 12) WHERE kind = 1");
    change.Commit();
  }
  Restart();
  league::GetLeagueStatsResponse stats;
  ASSERT_EQ(phone->Ask(&Service::GetLeagueStats, {}, stats), ResultCode::Success);
  EXPECT_EQ(stats.league_id(), 3000001);
  EXPECT_EQ(stats.point(), 0);
}

}  // namespace
}  // namespace game::server
