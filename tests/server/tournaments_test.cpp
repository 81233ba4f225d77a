// Tournaments from their entry to their prizes, as phones play them. The tables' dates stay: the server's clock moves.
#include <gtest/gtest.h>

#include <map>
#include <set>

#include "engine/core/json.h"
#include "game/data/date_text.h"
#include "game/models/left_match.h"
#include "game/net/legacy/status_code.h"
#include "proto/big_pvp.grpc.pb.h"
#include "proto/notice.grpc.pb.h"
#include "proto/pvp.grpc.pb.h"
#include "server/tables.h"
#include "tests/server/phone.h"

namespace game::server {
namespace {

using Service = pvp::PvPService::Stub;
using Day = big_pvp::BigPvPService::Stub;
using Network::StatusCode;

struct Schedule {
  int id = 0, entry_token_cost = 0, regulation_id = 0;
  std::string entry_start_at, entry_end_at, start_at, end_at;
  FIELDS(id, entry_token_cost, regulation_id, entry_start_at, entry_end_at, start_at, end_at)
};

struct Tournaments : testing::Test {
  engine::TemporaryFolder folder;
  LocalServer server{Options{.data = folder.path() + "/server"}};
  Phone phone{server};
  user::SignUpResponse founded, theirs;
  int64_t ahead = 0;
  Schedule schedule;

  // The next that costs so much, and has this regulation.
  void Choose(const char* table, int cost = 0, int regulation = 0) {
    for (const Schedule& row : Tables("content").All<Schedule>(table))
      if (*ParseDateTime(row.entry_start_at) > time(nullptr) + ahead && row.regulation_id == regulation && row.entry_token_cost == cost) {
        schedule = row;
        return;
      }
    FAIL() << "no such tournament";
  }
  void GoTo(const std::string& time, int seconds = 60) {
    const int64_t wanted = *ParseDateTime(time) + seconds - ::time(nullptr);
    server.MoveClock(wanted - ahead);
    ahead = wanted;
    for (Phone* each : {&phone, other ? &*other : &phone}) ASSERT_EQ(each->LogIn(), ResultCode::Success);
  }
  void SetUp() override {
    ASSERT_EQ(phone.Found(founded), ResultCode::Success);
    server.RaiseClubs(5);
  }
  std::optional<Phone> other;

  // ---- of a week
  template <class Reply, class Request> ResultCode AskAbout(grpc::Status (Service::*method)(grpc::ClientContext*, const Request&, Reply*), Reply& reply) {
    Request ask;
    ask.set_target_schedule_value(schedule.id);
    return phone.Ask(method, ask, reply);
  }
  ResultCode Enter(Phone& who, const team::UserTeam& deck) {
    pvp::SavePvpEntryRequest ask;
    ask.set_target_schedule_value(schedule.id);
    *ask.add_user_teams() = deck;
    return who.Ask(&Service::SavePvpEntry, ask);
  }
  void BeginWithAnother() {   // who has entered it, too
    other.emplace(server, "0a1b2c3d-0000-4000-8000-000000000002");
    ASSERT_EQ(other->Found(theirs), ResultCode::Success);
    server.RaiseClubs(5);
    Choose("pvp_schedules");
    GoTo(schedule.entry_start_at);
    ASSERT_EQ(Enter(phone, founded.user_teams(0)), ResultCode::Success);
    ASSERT_EQ(Enter(*other, theirs.user_teams(0)), ResultCode::Success);
    GoTo(schedule.start_at);
  }
  pvp::GetPvpInfoResponse Info() {
    pvp::GetPvpInfoResponse info;
    EXPECT_EQ(phone.Ask(&Service::GetPvpInfo, {}, info), ResultCode::Success);
    return info;
  }

  // ---- matches: three chances for the club and two for the others
  template <class Report> Report Half(const std::string& key, int ours, int theirs) const {
    Report report;
    report.set_transaction_key(key);
    report.set_target_schedule_value(schedule.id);
    for (int i = 0; i < 5; ++i) {
      auto& chance = *report.add_scene_results();
      (i < 3 ? chance.set_user_possession(1) : chance.set_opponent_possession(1));
      chance.set_user_score(i < ours);
      chance.set_opponent_score(i >= 3 && i < 3 + theirs);
    }
    const team::UserTeam& deck = founded.user_teams(0);
    report.set_user_formation(deck.formation_id());
    report.set_user_score(ours), report.set_opponent_score(theirs);
    *report.mutable_user_footballer_id1() = deck.user_footballer_id1();
    *report.mutable_user_footballer_id2() = deck.user_footballer_id2();
    *report.mutable_user_footballer_id3() = deck.user_footballer_id3();
    *report.mutable_user_footballer_id4() = deck.user_footballer_id4();
    *report.mutable_user_footballer_id5() = deck.user_footballer_id5();
    *report.mutable_user_footballer_id6() = deck.user_footballer_id6();
    *report.mutable_user_footballer_id7() = deck.user_footballer_id7();
    *report.mutable_user_footballer_id8() = deck.user_footballer_id8();
    *report.mutable_user_footballer_id9() = deck.user_footballer_id9();
    *report.mutable_user_footballer_id10() = deck.user_footballer_id10();
    *report.mutable_user_footballer_id_keeper() = deck.user_footballer_id_keeper();
    return report;
  }
  pvp::SavePvpMatchRequest Whole(const std::string& key, int experience = 200) const {   // 3-0 at the pause, and 6-0: nobody comes near that
    auto report = Half<pvp::SavePvpMatchRequest>(key, 3, 0);
    report.set_user_score(6);
    auto& gained = *report.add_experiences();
    *gained.mutable_user_footballer_info() = founded.user_teams(0).user_footballer_id1();
    gained.set_experience(experience);
    return report;
  }
};

int Played(const pvp::UserPvpResult& result) { return result.win() + result.draw() + result.lose(); }

TEST_F(Tournaments, PlayAGroupToItsPrizes) {
  Choose("pvp_schedules");
  GoTo(schedule.entry_start_at);
  ASSERT_EQ(Enter(phone, founded.user_teams(0)), ResultCode::Success);
  EXPECT_EQ(Info().next_pvp_schedule_ids(0), schedule.id);
  pvp::GetPvpMatchOpponentResponse opponent;
  EXPECT_EQ(AskAbout(&Service::GetPvpMatchOpponent, opponent), ResultCode::PvpMatchOutOfPeriod);

  GoTo(schedule.start_at);
  EXPECT_EQ(Played(Info().current_user_pvp_results(0)), 0);
  pvp::SavePvpMatchResponse saved;
  std::set<int> met;
  for (int match = 1; match <= 7; ++match) {
    ASSERT_EQ(AskAbout(&Service::GetPvpMatchOpponent, opponent), ResultCode::Success) << match;
    const team::UserTeamDummy& deck = opponent.pvp_opponent().user_team_dummy();
    EXPECT_GT(deck.user_footballer_id_keeper().footballer_id(), 0);
    EXPECT_TRUE(deck.has_user_footballer_id_bench7());
    EXPECT_TRUE(met.insert(opponent.pvp_opponent().other_user().user_id()).second) << "somebody new each time";
    ASSERT_EQ(phone.Ask(&Service::StartPvpMatch, Half<pvp::StartPvpMatchRequest>(opponent.transaction_key(), 3, 0)), ResultCode::Success);
    for (int time = 0; time < 2; ++time) {
      ASSERT_EQ(phone.Ask(&Service::SavePvpMatch, Whole(opponent.transaction_key()), saved), ResultCode::Success);
      EXPECT_EQ(saved.current_pvp_result().win(), match) << "however often it is told";
    }
  }
  EXPECT_EQ(saved.user_footballers_size(), 1);
  ASSERT_EQ(AskAbout(&Service::GetPvpMatchOpponent, opponent), ResultCode::Success);
  EXPECT_FALSE(opponent.has_pvp_opponent()) << "all matches are over";

  GoTo(schedule.end_at, -3600);
  pvp::GetPvpRankingResponse table;
  ASSERT_EQ(AskAbout(&Service::GetPvpRanking, table), ResultCode::Success);
  ASSERT_EQ(table.current_pvp_ranking_size(), 8);
  EXPECT_EQ(table.current_user_pvp_result().point(), 21);
  EXPECT_EQ(table.current_user_pvp_result().ranking(), 1);
  for (auto& row : table.current_pvp_ranking()) EXPECT_GE(Played(row.pvp_result()), 6) << row.other_user().club_name();

  GoTo(schedule.end_at);
  EXPECT_EQ(AskAbout(&Service::GetPvpRanking, table), ResultCode::PvpMatchOutOfPeriod);
  const pvp::GetPvpInfoResponse info = Info();
  EXPECT_EQ(info.current_user_pvp_results_size(), 0);
  ASSERT_EQ(info.finished_user_pvp_results_size(), 1);
  EXPECT_EQ(info.finished_user_pvp_results(0).ranking(), 1);
  EXPECT_EQ(info.finished_user_pvp_results(0).award_token(), 60);
  notice::GetUserNoticesRequest all;
  all.set_limit(20);
  notice::GetUserNoticesResponse mail;
  ASSERT_EQ(phone.Ask(&notice::NoticeService::Stub::GetUserNotices, all, mail), ResultCode::Success);
  const int prizes = std::ranges::count(mail.user_notices(), schedule.id, &notice::UserNotice::notice_value1);
  EXPECT_EQ(prizes, 2) << "once, although it was asked for more often";

  pvp::GetPvpRankingHistoriesRequest page;
  page.set_page(1);
  pvp::GetPvpRankingHistoriesResponse past;
  for (int number : {INT_MIN, -1, INT_MAX, 1}) {   // the nearest that there is
    page.set_page(number);
    ASSERT_EQ(phone.Ask(&Service::GetPvpRankingHistories, page, past), ResultCode::Success);
    EXPECT_EQ(past.target_schedule_values_size(), 1) << number;
  }
  EXPECT_EQ(past.max_pages(), 1);
  ASSERT_EQ(past.target_schedule_values_size(), 1);
  pvp::GetTotalRankingResponse board;
  ASSERT_EQ(phone.Ask(&Service::GetTotalRanking, {}, board), ResultCode::Success);
  EXPECT_EQ(board.total_ranking_size(), 8);
  EXPECT_EQ(board.user_total_ranking().num_rank1(), 1);
  EXPECT_EQ(board.user_total_ranking().earned_token(), 60u);
}

// What a tournament brings is on the board from the Monday after its end to that week's last hour. The club itself hasn't
// played, and isn't there.
TEST_F(Tournaments, FillTheLeaderBoardForAWholeWeek) {
  Choose("pvp_schedules");
  GoTo(schedule.entry_start_at);
  ASSERT_EQ(Enter(phone, founded.user_teams(0)), ResultCode::Success);
  GoTo(schedule.end_at);
  Info();   // the prizes are given
  const auto date_of = [](int64_t time) {   // the Sunday of its week, as phones ask for it
    constexpr int64_t kDay = 86400;
    const int64_t day = time / kDay, sunday = day + 6 - (day + 3) % 7;
    return std::stoi(FormatDate(sunday * kDay, "yyyyMMdd"));
  };
  const int64_t end = *ParseDateTime(schedule.end_at), monday = end + 3 * 3600;
  for (int64_t hour = end; hour <= monday + 7 * 86400; hour += 3600) {
    GoTo(FormatDate(hour, "yyyy-MM-dd HH:mm:ss"));
    pvp::GetWeeklyRankingRequest ask;
    ask.set_ranking_date(date_of(hour + 60));
    pvp::GetWeeklyRankingResponse board;
    ASSERT_EQ(phone.Ask(&Service::GetWeeklyRanking, ask, board), ResultCode::Success);
    const bool is_its_week = monday <= hour && hour < monday + 7 * 86400;
    EXPECT_EQ(board.weekly_ranking_latest_size(), is_its_week ? 7 : 0) << FormatDate(hour, "ddd HH:mm");
  }
  pvp::GetBeforeWeeklyRankingRequest before;
  before.set_ranking_date(date_of(monday));
  pvp::GetBeforeWeeklyRankingResponse page;
  ASSERT_EQ(phone.Ask(&Service::GetBeforeWeeklyRanking, before, page), ResultCode::Success);
  EXPECT_EQ(page.user_weekly_ranking_before_size(), 7) << "and it can be looked up later";
  EXPECT_EQ(page.pages(), 2);
}

TEST_F(Tournaments, TakeAnotherLineUpAlsoFromAClubThatHasOutgrownThem) {
  Choose("pvp_schedules", 0, 21);   // up to level 10
  GoTo(schedule.entry_start_at);
  ASSERT_EQ(Enter(phone, founded.user_teams(0)), ResultCode::Success);
  server.RaiseClubs(20);
  pvp::SaveUserPvpTeamRequest change;
  change.set_target_schedule_value(schedule.id);
  *change.mutable_user_team() = founded.user_teams(0);
  change.set_is_entry(1);
  EXPECT_EQ(phone.Ask(&Service::SaveUserPvpTeam, change), ResultCode::Success);
}

TEST_F(Tournaments, TakeNothingForAnEntryThatIsRefusedOrMadeAgain) {
  const team::UserTeam& deck = founded.user_teams(0);
  Choose("big_pvp_schedules", 20);
  GoTo(schedule.entry_start_at);
  big_pvp::SaveBigPvpEntryRequest day;
  day.set_target_schedule_value(schedule.id);
  *day.mutable_user_team() = deck;
  EXPECT_EQ(phone.Ask(&Day::SaveBigPvpEntry, day), ResultCode::NotEnoughPvpEntryCost);

  Choose("pvp_schedules", 50);
  GoTo(schedule.entry_start_at);
  const uint64_t tokens = phone.club.goal_token();
  EXPECT_EQ(Enter(phone, deck), ResultCode::NotEnoughPvpEntryCost);

  Choose("pvp_schedules", 5, 41);   // three at the back
  GoTo(schedule.entry_start_at);
  EXPECT_EQ(Enter(phone, deck), ResultCode::PvpRegulationViolation);
  pvp::SaveUserPvpTeamRequest change;
  change.set_target_schedule_value(schedule.id);
  *change.mutable_user_team() = deck;
  change.set_is_entry(1);
  EXPECT_NE(phone.Ask(&Service::SaveUserPvpTeam, change), ResultCode::Success) << "the club isn't in it";

  Choose("pvp_schedules");
  GoTo(schedule.entry_start_at, -60);
  EXPECT_EQ(Enter(phone, deck), ResultCode::PvpEntryOutOfPeriod);
  GoTo(schedule.entry_start_at);
  team::UserTeam strange = deck;
  strange.mutable_user_footballer_id1()->set_user_footballer_id(987654);
  EXPECT_NE(Enter(phone, strange), ResultCode::Success);
  EXPECT_EQ(Enter(phone, deck), ResultCode::Success);
  EXPECT_EQ(Enter(phone, deck), ResultCode::PvpEntryAlreadyEntriedMultiple);
  ASSERT_EQ(phone.LogIn(), ResultCode::Success);
  EXPECT_EQ(phone.club.goal_token(), tokens);
}

TEST_F(Tournaments, BringTwoPlayersTogetherAndCountWhatTheyGiveUp) {
  BeginWithAnother();
  pvp::GetPvpMatchOpponentResponse opponent;
  ASSERT_EQ(AskAbout(&Service::GetPvpMatchOpponent, opponent), ResultCode::Success);
  EXPECT_EQ(opponent.pvp_opponent().other_user().user_id(), other->user) << "the nearest in strength";
  const team::UserTeamDummy& deck = opponent.pvp_opponent().user_team_dummy();
  EXPECT_EQ(deck.user_footballer_id1().id(), theirs.user_teams(0).user_footballer_id1().user_footballer_id());

  const std::string key = opponent.transaction_key();
  auto made_up = Half<pvp::StartPvpMatchRequest>(key, 1, 0);
  made_up.set_user_score(4);
  EXPECT_NE(phone.Ask(&Service::StartPvpMatch, made_up), ResultCode::Success);
  EXPECT_NE(other->Ask(&Service::StartPvpMatch, Half<pvp::StartPvpMatchRequest>(key, 1, 0)), ResultCode::Success);
  ASSERT_EQ(phone.Ask(&Service::StartPvpMatch, Half<pvp::StartPvpMatchRequest>(key, 1, 0)), ResultCode::Success);
  pvp::SavePvpMatchRequest end;
  end.set_transaction_key(key);
  end.set_target_schedule_value(schedule.id);
  end.set_user_score(1), end.set_opponent_score(2);
  pvp::SavePvpMatchResponse saved;
  ASSERT_EQ(phone.Ask(&Service::SavePvpMatch, end, saved), ResultCode::Success);
  EXPECT_EQ(saved.current_pvp_result().lose(), 1);

  ASSERT_EQ(AskAbout(&Service::GetPvpMatchOpponent, opponent), ResultCode::Success);
  const std::string left_key = opponent.transaction_key();
  const int left = opponent.pvp_opponent().other_user().user_id();
  ASSERT_EQ(phone.Ask(&Service::StartPvpMatch, Half<pvp::StartPvpMatchRequest>(opponent.transaction_key(), 0, 2)), ResultCode::Success);
  ASSERT_EQ(AskAbout(&Service::GetPvpMatchOpponent, opponent), ResultCode::Success);
  EXPECT_NE(opponent.pvp_opponent().other_user().user_id(), left) << "nobody plays a match until it suits him";
  EXPECT_EQ(Played(Info().current_user_pvp_results(0)), 2) << "his eleven has played on without him";
  EXPECT_NE(phone.Ask(&Service::SavePvpMatch, Whole(left_key)), ResultCode::Success);
}

using Places = std::map<int, int>;   // by club

TEST_F(Tournaments, KeepThePlacesThatTheirPrizesWereForWhenTheWinnerLeavesTheGame) {
  BeginWithAnother();
  for (int match = 0; match < 7; ++match) {
    pvp::GetPvpMatchOpponentResponse opponent;
    ASSERT_EQ(AskAbout(&Service::GetPvpMatchOpponent, opponent), ResultCode::Success);
    ASSERT_EQ(phone.Ask(&Service::StartPvpMatch, Half<pvp::StartPvpMatchRequest>(opponent.transaction_key(), 3, 0)), ResultCode::Success);
    ASSERT_EQ(phone.Ask(&Service::SavePvpMatch, Whole(opponent.transaction_key())), ResultCode::Success);
  }
  GoTo(schedule.end_at);
  const auto read = [&] {
    pvp::GetPvpRankingDetailHistoriesRequest ask;
    ask.set_target_schedule_value(schedule.id);
    pvp::GetPvpRankingDetailHistoriesResponse table;
    EXPECT_EQ(other->Ask(&Service::GetPvpRankingDetailHistories, ask, table), ResultCode::Success);
    Places places;
    for (auto& row : table.pvp_ranking()) places[row.other_user().user_id()] = row.ranking();
    return places;
  };
  Places places = read();
  EXPECT_EQ(places[phone.user], 1);
  ASSERT_EQ(phone.Ask(&user::UserService::Stub::AccountDelete, {}), ResultCode::Success);
  places.erase(phone.user);
  EXPECT_EQ(read(), places);
}

// Whoever looks first, also if he hasn't entered it.
TEST_F(Tournaments, AreDecidedForAllWhenADayIsOver) {
  other.emplace(server, "0a1b2c3d-0000-4000-8000-000000000002");
  ASSERT_EQ(other->Found(theirs), ResultCode::Success);
  Choose("big_pvp_schedules");
  GoTo(schedule.entry_start_at);
  big_pvp::SaveBigPvpEntryRequest entry;
  entry.set_target_schedule_value(schedule.id);
  *entry.mutable_user_team() = founded.user_teams(0);
  ASSERT_EQ(phone.Ask(&Day::SaveBigPvpEntry, entry), ResultCode::Success);
  GoTo(schedule.start_at);
  big_pvp::GetBigPvpMatchOpponentRequest match;
  match.set_target_schedule_value(schedule.id);
  big_pvp::GetBigPvpMatchOpponentResponse opponent;
  ASSERT_EQ(phone.Ask(&Day::GetBigPvpMatchOpponent, match, opponent), ResultCode::Success);
  ASSERT_EQ(phone.Ask(&Day::StartBigPvpMatch, Half<pvp::StartPvpMatchRequest>(opponent.transaction_key(), 3, 0)), ResultCode::Success);
  ASSERT_EQ(phone.Ask(&Day::SaveBigPvpMatch, Whole(opponent.transaction_key(), 0)), ResultCode::Success);
  GoTo(schedule.end_at);
  const auto read = [&] {
    big_pvp::GetBigPvpRankingRequest ask;
    ask.set_target_schedule_value(schedule.id);
    big_pvp::GetBigPvpRankingResponse table;
    EXPECT_EQ(other->Ask(&Day::GetBigPvpRanking, ask, table), ResultCode::Success);
    Places places;
    for (auto& row : table.big_pvp_rankings()) places[row.userid()] = row.ranking();
    return places;
  };
  Places places = read();
  EXPECT_EQ(places.erase(phone.user), 1u);
  ASSERT_EQ(phone.Ask(&user::UserService::Stub::AccountDelete, {}), ResultCode::Success);
  EXPECT_EQ(read(), places) << "nobody comes in for him";
}

struct LeftTournament : Tournaments {
  void LeaveAtHalfTime();   // until all is over
};
void LeftTournament::LeaveAtHalfTime() {
  BeginWithAnother();
  pvp::GetPvpMatchOpponentResponse opponent;
  ASSERT_EQ(AskAbout(&Service::GetPvpMatchOpponent, opponent), ResultCode::Success);
  auto half = Half<pvp::StartPvpMatchRequest>(opponent.transaction_key(), 3, 0);
  for (auto& chance : *half.mutable_scene_results()) chance.clear_opponent_possession(), chance.set_user_possession(1), chance.set_user_score(1);
  half.set_user_score(5);
  ASSERT_EQ(phone.Ask(&Service::StartPvpMatch, half), ResultCode::Success);
  GoTo(schedule.end_at);
}

// His phone fell asleep at half time, and by now all is over: his eleven has played on before the prizes were given, whoever in
// the group came first.
TEST_F(LeftTournament, CountsWhatWasLeftAtHalfTimeBeforeItsPrizes) {
  LeaveAtHalfTime();
  ASSERT_EQ(other->Ask(&Service::GetPvpInfo, {}), ResultCode::Success);
  const pvp::GetPvpInfoResponse info = Info();
  ASSERT_EQ(info.finished_user_pvp_results_size(), 1);
  EXPECT_GT(info.finished_user_pvp_results(0).ranking(), 0) << "it has played";
  ASSERT_EQ(info.common().response_data().left_matches_size(), 1) << "he hears how it has ended, though another has asked for it";
  EXPECT_EQ(Info().common().response_data().left_matches_size(), 1) << "until he has read it";
  LeftMatch left;
  ASSERT_TRUE(engine::FromJson(info.common().response_data().left_matches(0), left));
  pvp::GetPvpRankingDetailHistoriesResponse table;
  ASSERT_EQ(AskAbout(&Service::GetPvpRankingDetailHistories, table), ResultCode::Success);
  const auto own = std::ranges::find(table.pvp_ranking(), phone.user, [](auto& row) { return row.other_user().user_id(); });
  ASSERT_NE(own, table.pvp_ranking().end());
  EXPECT_EQ(Played(own->pvp_result()), 1);
  EXPECT_GE(own->pvp_result().goal_for(), 5);
  EXPECT_EQ(own->pvp_result().goal_diff(), left.difference);
}

TEST_F(LeftTournament, TellsWhoeverAsksFirstThatHisElevenHasPlayedOn) {
  LeaveAtHalfTime();
  EXPECT_EQ(Info().common().response_data().left_matches_size(), 1);
}

TEST_F(LeftTournament, CountsAlsoWhenTheRivalHasLeftTheGameMeanwhile) {
  LeaveAtHalfTime();
  ASSERT_EQ(other->Ask(&user::UserService::Stub::AccountDelete, {}), ResultCode::Success);
  const pvp::GetPvpInfoResponse info = Info();
  ASSERT_EQ(info.finished_user_pvp_results_size(), 1);
  EXPECT_GT(info.finished_user_pvp_results(0).ranking(), 0) << "it has played";
}

TEST_F(LeftTournament, TellsHowItHasEndedAlsoWhenTheRivalHasLeftTheGameSince) {
  LeaveAtHalfTime();
  ASSERT_EQ(other->Ask(&Service::GetPvpInfo, {}), ResultCode::Success);   // plays it to its end
  ASSERT_EQ(other->Ask(&user::UserService::Stub::AccountDelete, {}), ResultCode::Success);
  EXPECT_EQ(Info().common().response_data().left_matches_size(), 1);
}

// The answer got lost in the last minute, or the phone has waited for it until there was no tournament any more.
TEST_F(Tournaments, KnowAMatchAgainAfterTheirEnd) {
  Choose("pvp_schedules");
  GoTo(schedule.entry_start_at);
  ASSERT_EQ(Enter(phone, founded.user_teams(0)), ResultCode::Success);
  GoTo(schedule.end_at, -60);
  std::vector<pvp::SavePvpMatchRequest> ends;
  for (const bool gives_up : {false, true, false}) {
    pvp::GetPvpMatchOpponentResponse opponent;
    ASSERT_EQ(AskAbout(&Service::GetPvpMatchOpponent, opponent), ResultCode::Success);
    ASSERT_EQ(phone.Ask(&Service::StartPvpMatch, Half<pvp::StartPvpMatchRequest>(opponent.transaction_key(), 3, 0)), ResultCode::Success);
    ends.push_back(Whole(opponent.transaction_key()));
    if (gives_up) ends.back().clear_scene_results();
    if (ends.size() < 3) ASSERT_EQ(phone.Ask(&Service::SavePvpMatch, ends.back()), ResultCode::Success);
  }
  GoTo(schedule.end_at);
  for (int told : {0, 1}) EXPECT_EQ(phone.Ask(&Service::SavePvpMatch, ends[told]), ResultCode::Success);
  EXPECT_EQ(phone.Ask(&Service::SavePvpMatch, ends[2]), ResultCode::PvpMatchOutOfPeriod) << "nobody has heard of its end";
}

TEST_F(Tournaments, CountNoMatchOfAnother) {
  Choose("pvp_schedules", 0, 21);
  GoTo(schedule.entry_start_at);
  ASSERT_EQ(Enter(phone, founded.user_teams(0)), ResultCode::Success);
  GoTo(schedule.start_at);
  pvp::GetPvpMatchOpponentResponse opponent;
  ASSERT_EQ(AskAbout(&Service::GetPvpMatchOpponent, opponent), ResultCode::Success);
  const std::string key = opponent.transaction_key();
  ASSERT_EQ(phone.Ask(&Service::StartPvpMatch, Half<pvp::StartPvpMatchRequest>(key, 3, 0)), ResultCode::Success);
  auto told = Whole(key);
  for (const Schedule& other : Tables("content").All<Schedule>("pvp_schedules"))   // at the same time; the club isn't in it
    if (other.start_at <= schedule.start_at && schedule.start_at < other.end_at && other.id != schedule.id) told.set_target_schedule_value(other.id);
  ASSERT_NE(told.target_schedule_value(), schedule.id);
  EXPECT_EQ(phone.Ask(&Service::SavePvpMatch, told), ResultCode(StatusCode::INVALID_TRANSACTION_PARAM));
  ASSERT_EQ(phone.Ask(&Service::SavePvpMatch, Whole(key)), ResultCode::Success);
  EXPECT_EQ(phone.Ask(&Service::SavePvpMatch, told), ResultCode(StatusCode::INVALID_TRANSACTION_PARAM)) << "also once it is settled";
  EXPECT_EQ(Played(Info().current_user_pvp_results(0)), 1);
}

TEST_F(Tournaments, PlayADayToItsFinalRank) {
  Choose("big_pvp_schedules");
  const auto about = [&](auto method, auto ask, auto& reply) {
    ask.set_target_schedule_value(schedule.id);
    return phone.Ask(method, ask, reply);
  };
  GoTo(schedule.entry_start_at);
  big_pvp::SaveBigPvpEntryRequest entry;
  *entry.mutable_user_team() = founded.user_teams(0);
  big_pvp::SaveBigPvpEntryResponse entered;
  EXPECT_EQ(about(&Day::SaveBigPvpEntry, entry, entered), ResultCode::Success);
  EXPECT_EQ(about(&Day::SaveBigPvpEntry, entry, entered), ResultCode::BigPvpEntryAlreadyEntried);
  big_pvp::GetBigPvpEntryResponse flag;
  ASSERT_EQ(about(&Day::GetBigPvpEntry, big_pvp::GetBigPvpEntryRequest(), flag), ResultCode::Success);
  EXPECT_TRUE(flag.entry_flag());

  GoTo(schedule.start_at);
  big_pvp::GetBigPvpMatchOpponentResponse opponent;
  std::set<int> met;
  for (int match = 1; match <= 5; ++match) {
    ASSERT_EQ(about(&Day::GetBigPvpMatchOpponent, big_pvp::GetBigPvpMatchOpponentRequest(), opponent), ResultCode::Success);
    EXPECT_TRUE(met.insert(opponent.pvp_opponent().other_user().user_id()).second);
    const std::string key = opponent.transaction_key();
    ASSERT_EQ(phone.Ask(&Day::StartBigPvpMatch, Half<pvp::StartPvpMatchRequest>(key, 3, 0)), ResultCode::Success);
    ASSERT_EQ(phone.Ask(&Day::SaveBigPvpMatch, Whole(key, 0)), ResultCode::Success);
  }
  EXPECT_EQ(about(&Day::GetBigPvpMatchOpponent, big_pvp::GetBigPvpMatchOpponentRequest(), opponent), ResultCode::BigPvpMatchOutOfPeriod);
  big_pvp::GetUserBigPvpLogsResponse logs;
  ASSERT_EQ(about(&Day::GetUserBigPvpLogs, big_pvp::GetUserBigPvpLogsRequest(), logs), ResultCode::Success);
  ASSERT_EQ(logs.user_big_pvp_logs_size(), 5);
  EXPECT_EQ(logs.user_big_pvp_logs(4).userscorefirsthalf(), 3);
  big_pvp::GetUserBigPvpResultResponse result;
  ASSERT_EQ(about(&Day::GetUserBigPvpResult, big_pvp::GetUserBigPvpResultRequest(), result), ResultCode::Success);
  EXPECT_FALSE(result.ranking_confirmed_flag());

  GoTo(schedule.end_at);
  ASSERT_EQ(about(&Day::GetUserBigPvpResult, big_pvp::GetUserBigPvpResultRequest(), result), ResultCode::Success);
  EXPECT_TRUE(result.ranking_confirmed_flag());
  EXPECT_EQ(result.user_big_pvp_result().ranking(), 1);
  big_pvp::GetBigPvpRankingResponse table;
  ASSERT_EQ(about(&Day::GetBigPvpRanking, big_pvp::GetBigPvpRankingRequest(), table), ResultCode::Success);
  ASSERT_EQ(table.big_pvp_rankings_size(), 24);
  for (auto& row : table.big_pvp_rankings()) EXPECT_EQ(row.win() + row.draw() + row.lose(), 5) << row.clubname();
}

// The phone on which he has played lies in the lake. Any other asks for tournaments when it starts the game.
TEST_F(Tournaments, BringADaysPrizesWithoutThePhoneThatPlayed) {
  constexpr int kItemOfDay = 9;
  Choose("big_pvp_schedules");
  GoTo(schedule.entry_start_at);
  big_pvp::SaveBigPvpEntryRequest entry;
  entry.set_target_schedule_value(schedule.id);
  *entry.mutable_user_team() = founded.user_teams(0);
  ASSERT_EQ(phone.Ask(&Day::SaveBigPvpEntry, entry), ResultCode::Success);
  GoTo(schedule.start_at);
  big_pvp::GetBigPvpMatchOpponentRequest ask;
  ask.set_target_schedule_value(schedule.id);
  big_pvp::GetBigPvpMatchOpponentResponse opponent;
  for (const bool is_left : {false, false, false, false, true}) {   // the last one at half time
    ASSERT_EQ(phone.Ask(&Day::GetBigPvpMatchOpponent, ask, opponent), ResultCode::Success);
    const std::string key = opponent.transaction_key();
    ASSERT_EQ(phone.Ask(&Day::StartBigPvpMatch, Half<pvp::StartPvpMatchRequest>(key, 3, 0)), ResultCode::Success);
    if (!is_left) ASSERT_EQ(phone.Ask(&Day::SaveBigPvpMatch, Whole(key, 0)), ResultCode::Success);
  }
  GoTo(schedule.end_at);
  const auto prizes = [&] {
    notice::GetUserNoticesRequest all;
    all.set_limit(100);
    notice::GetUserNoticesResponse mail;
    EXPECT_EQ(phone.Ask(&notice::NoticeService::Stub::GetUserNotices, all, mail), ResultCode::Success);
    return std::ranges::count_if(mail.user_notices(), [&](auto& each) {
      return each.notice_value1() == schedule.id && each.present_reason_id() == kItemOfDay;
    });
  };
  EXPECT_EQ(prizes(), 0);
  Info();
  const auto given = prizes();
  EXPECT_GT(given, 0);
  Info();
  EXPECT_EQ(prizes(), given) << "once";
  big_pvp::GetUserBigPvpResultRequest own;
  own.set_target_schedule_value(schedule.id);
  big_pvp::GetUserBigPvpResultResponse result;
  ASSERT_EQ(phone.Ask(&Day::GetUserBigPvpResult, own, result), ResultCode::Success);
  EXPECT_EQ(result.user_big_pvp_result().win() + result.user_big_pvp_result().draw() + result.user_big_pvp_result().lose(), 5);
}

}  // namespace
}  // namespace game::server
