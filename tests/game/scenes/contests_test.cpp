// All contests at all hours. One table says which of them can be played when; then somebody opens each of them at every time
// of the day for a month, and whatever the game offers has to be granted.
#include "engine/core/json.h"
#include "game/match/half_report.h"
#include "game/models/pvp_tables.h"
#include "game/net/league_requesters.h"
#include "game/net/legacy/requests/career_matches.h"
#include "game/net/legacy/requests/cup_matches.h"
#include "game/net/legacy/requests/footballers.h"
#include "game/net/legacy/requests/guild.h"
#include "game/net/one_day_requesters.h"
#include "game/net/pvp_match_requesters.h"
#include "game/net/pvp_requesters.h"
#include "game/scenes/cup/cup_offer.h"
#include "tests/game/net/legacy/local_club.h"
#include "tests/support/real_tables.h"

namespace game {

struct Contests : testing_net::LocalClub {
  void SetUp() override {
    LocalClub::SetUp();
    testing_support::SetUpTables();
    At("2027-01-01 12:00:00");
    ASSERT_TRUE(Wait<MessageGuildSignUp>(MessageGuildSignUp::Founding{.guild_name = "The Long Table", .nationality_id = 3, .language_id = 2,
                                                                      .emblem_guild_item_id = 51000, .guild_stance_id = 1})->mIsSuccess);
    Change([&](server::Database& db) {
      db.Run("INSERT INTO items(user_id, item_id, cnt) VALUES(?, 104, 9000)", club()->user_id);   // guild points
      db.Run("INSERT INTO progress(user_id, kind, id, record) VALUES(?, 3, 1, ?)", club()->user_id,   // a raid that stays for a week
             R"({"level":1,"league_id":3000001,"stays_until":)" + std::to_string(*ParseDateTime("2027-01-08 12:00:00")) + "}");
      db.Run("UPDATE users SET level = 5, goal_token = 500, content_status = 6");
    });
    SaveDataManager::Data().region_id = 3;   // the club's own clock
    deck = Wait<MessageGetUserTeam>(std::nullopt, 1)->mUserTeams->at(0);
  }
  void At(int64_t time) {
    server->MoveClock(time - ::time(nullptr) - std::exchange(ahead, time - ::time(nullptr)));
    GameTime::UpdateServerTime(server::TimeText(time));
  }
  void At(const std::string& time) { At(*ParseDateTime(time)); }

  // ---- matches: 3-0 at the pause, and 6-0 in the end

  HalfReport Half(const std::string& key, int number) const {
    HalfReport report;
    report.transaction_key = key;
    report.user_score = report.user_possession = 3 * number, report.opponent_possession = 2 * number;
    for (int i = 0; i < 5; ++i) report.scene_results.push_back({.user_score = i < 3, .user_possession = i < 3, .opponent_possession = i >= 3});
    report.user_formation = deck.formation_id;
    report.request = MatchRequestData{
        deck.formation_id, deck.user_footballer_id_keeper, deck.user_footballer_id1, deck.user_footballer_id2, deck.user_footballer_id3,
        deck.user_footballer_id4, deck.user_footballer_id5, deck.user_footballer_id6, deck.user_footballer_id7, deck.user_footballer_id8,
        deck.user_footballer_id9, deck.user_footballer_id10};
    return report;
  }
  TeamData deck;

  // What a refusal has to be: one with a reason.
  static std::string KeyOf(const Network::Message& call, const std::string& key) {
    EXPECT_NE(call.mStatusCode, Network::StatusCode::UNKNOWN_ERROR);
    return call.mIsSuccess ? key : "";
  }
  template <class Call> std::shared_ptr<Call> Asked(std::shared_ptr<Call> call) {
    RunFrames(AskQuietly(call));
    EXPECT_EQ(call->mStatusCode, 0);
    EXPECT_NE(call->mResultCode, ResultCode::UnknownError);
    return call;
  }

  struct Contest {
    std::string name;
    std::function<void()> enter;
    std::function<std::string()> meet;   // the match's key; empty: there is none now
    std::function<void(const std::string& key)> play;
  };
  Contest Cup(const std::string& name, const CupKey& cup) {
    return {name, [=, this] { KeyOf(*Wait<MessageSaveEntryCup>(cup), ""); },
            [=, this] {
              auto call = Wait<MessageGetCupMatchOpponent>(cup);
              return KeyOf(*call, call->mTransactionKey);
            },
            [=, this](auto& key) {
              EXPECT_TRUE(Wait<MessageStartCupMatch>(cup, Half(key, 1), std::nullopt)->mIsSuccess) << name;
              EXPECT_TRUE(Wait<MessageSaveCupMatch>(cup, Half(key, 2), std::nullopt)->mIsSuccess) << name;
            }};
  }
  Contest GuildWeek() {
    const auto day = std::make_shared<int>();
    return {"guild", [] {},
            [=, this] {
              for (*day = 1; *day <= 7; ++*day)
                if (auto call = Wait<MessageGetGuildCupMatchOpponent>(*day); !KeyOf(*call, call->mTransactionKey).empty()) return call->mTransactionKey;
              return std::string();
            },
            [=, this](auto& key) {
              EXPECT_TRUE(Wait<MessageStartGuildCupMatch>(*day, Half(key, 1), std::nullopt, 1)->mIsSuccess);
              EXPECT_TRUE(Wait<MessageSaveGuildCupMatch>(*day, Half(key, 2), std::nullopt)->mIsSuccess);
            }};
  }
  Contest League() {
    const auto rival = std::make_shared<LeagueOpponent>();
    return {"league", [] {},
            [=, this] {
              const auto stats = Asked(std::make_shared<GetLeagueStatsApiRequester>());
              const auto call = Asked(std::make_shared<GetLeagueMatchOpponentApiRequester>());
              *rival = {stats->m_leagueId, 1, call->m_nextMatchUser.club.user_id};
              return call->m_TransactionKey;
            },
            [=, this](auto& key) {
              EXPECT_TRUE(Asked(std::make_shared<StartLeagueMatchApiRequester>(*rival, std::nullopt, Half(key, 1)))->mIsSuccess);
              EXPECT_TRUE(Asked(std::make_shared<SaveDummyLeagueMatchApiRequester>(*rival, Half(key, 2)))->mIsSuccess);
              using End = SaveLeagueMatchApiRequester;
              EXPECT_TRUE(Asked(std::make_shared<End>(key, rival->league_id, End::End{6, 0}))->mIsSuccess);
            }};
  }
  Contest Raid() {
    return {"raid", [] {},
            [this] {
              auto call = Wait<MessageGetCareerRaidMatchOpponent>(1);
              return KeyOf(*call, call->mTransactionKey);
            },
            [this](auto& key) {
              EXPECT_TRUE(Wait<MessageStartCareerRaidMatch>(1, std::nullopt, Half(key, 1))->mIsSuccess);
              EXPECT_TRUE(Wait<MessageSaveDummyRaidMatch>(1, Half(key, 2))->mIsSuccess);
              EXPECT_TRUE(Wait<MessageSaveCareerRaidMatch>(key, 1)->mIsSuccess);
            }};
  }
  Contest Week(int id) {
    return {"week", [=, this] { Asked(std::make_shared<SavePvpEntryApiRequester>(id, deck, 5000)); },
            [=, this] { return Asked(std::make_shared<GetPvpMatchOpponentApiRequester>(id))->mTransactionKey; },
            [=, this](auto& key) {
              EXPECT_TRUE(Asked(std::make_shared<StartPvpMatchApiRequester>(id, Half(key, 1)))->mIsSuccess);
              EXPECT_TRUE(Asked(std::make_shared<SavePvpMatchApiRequester>(id, Half(key, 2)))->mIsSuccess);
            }};
  }
  Contest OneDay(int id) {
    return {"day", [=, this] { Asked(std::make_shared<SavePvp1DayEntryApiRequester>(id, 5000, deck)); },
            [=, this] { return Asked(std::make_shared<GetBigPvpMatchOpponentApiRequester>(id))->mTransactionKey; },
            [=, this](auto& key) {
              EXPECT_TRUE(Asked(std::make_shared<StartPvp1DayApiRequester>(id, Half(key, 1)))->mIsSuccess);
              EXPECT_TRUE(Asked(std::make_shared<SavePvp1DayMatchApiRequester>(id, Half(key, 2)))->mIsSuccess);
            }};
  }
};

TEST_F(Contests, AreOpenWhenTheirTablesSaySo) {
  const Contest all[] = {Cup("cup", {1, 272011}), Cup("daily", {5, 1}), Cup("challenge", {3, 2712}), GuildWeek(), League(),
                         Raid(), Week(27001), OneDay(27001)};
  constexpr bool kPlays = true;   // three matches of each, as far as there are so many
  const struct { const char* time; const char* open; bool plays = false; } hours[] = {
      {"2027-01-02 23:45:00", "challenge league raid"},   // nothing has opened, and the day's cup is over
      {"2027-01-03 00:00:00", "challenge league raid"},   // entries have opened
      {"2027-01-04 03:59:30", "challenge league raid"},
      {"2027-01-04 04:00:00", "daily challenge league raid"},
      {"2027-01-04 06:00:00", "daily challenge league raid week"},
      {"2027-01-06 17:59:30", "daily challenge league raid week", kPlays},   // the last minute of the day's first round
      {"2027-01-06 18:00:00", "daily challenge league raid week"},
      {"2027-01-06 23:29:30", "daily challenge league raid week", kPlays},
      {"2027-01-06 23:30:00", "challenge league raid week"},
      {"2027-01-07 00:00:00", "cup challenge league raid week"},   // over midnight into a cup's first round
      {"2027-01-08 11:59:30", "cup daily challenge league raid week"},
      {"2027-01-08 12:00:30", "cup daily challenge league week"},   // the raid has gone
      {"2027-01-08 21:59:30", "cup daily challenge league week", kPlays},
      {"2027-01-08 22:05:00", "challenge league"},   // between two rounds, and all others of today are played
      {"2027-01-09 00:00:00", "cup challenge league"},
      {"2027-01-09 12:00:00", "cup daily challenge league day"},
      {"2027-01-10 11:59:30", "cup daily challenge league day", kPlays},
      {"2027-01-10 12:00:30", "league"},
      {"2027-01-11 00:00:00", "cup guild league"},
      {"2027-01-12 21:59:30", "cup daily guild league", kPlays},
      {"2027-01-13 00:00:00", "cup guild league"},   // the final
      {"2027-01-14 21:59:30", "cup daily guild league", kPlays},
      {"2027-01-14 22:00:30", "guild league"},   // the cup is over
      {"2027-01-17 21:59:30", "daily guild league"},
      {"2027-01-17 22:00:30", "daily league"},
      {"2027-01-31 23:59:30", "league"},   // over a month's end
      {"2027-02-01 00:00:00", "league"},
      {"2027-03-31 23:59:30", "league"},
  };
  for (auto& hour : hours) {
    At(hour.time);
    std::string open;
    for (auto& contest : all) {
      contest.enter();
      std::string key = contest.meet();
      if (!key.empty()) open += (open.empty() ? "" : " ") + contest.name;
      for (int match = 0; hour.plays && !key.empty() && match < 3; ++match) contest.play(key), key = contest.meet();
    }
    EXPECT_EQ(open, hour.open) << hour.time;
  }
}

// A month, each time some hours and minutes later. What the cups' screen and the tournaments' offer is asked of the server;
// what they refuse has its time or its words.
struct EveryHour : Contests {
  void SetUp() override {
    Contests::SetUp();
    Change([](server::Database& db) { db.Run("UPDATE users SET level = 20"); });   // for the large cups
  }
  void LookAtCups() {
    auto possible = Wait<MessageGetPossibilityCup>();
    ASSERT_TRUE(possible->mIsSuccess);
    GameStateManager::SetCurrentCupData(possible->mPossibilityCup);
    for (const CupOffer& cup : CupOffer::FindAll()) {
      SCOPED_TRACE(cup.name);
      LookAt(cup);
    }
  }
  void LookAt(const CupOffer& cup) {
    using enum CupOffer::Step;
    const CupKey key{int(cup.type), cup.id};
    if (cup.HasTable() && !cup.IsGuilds()) EXPECT_TRUE(Wait<MessageGetCupRankUsers>(key, 1, true)->mIsSuccess);
    switch (cup.NextStep()) {
      case Enter: EXPECT_TRUE(!cup.why_not.empty() || Wait<MessageSaveEntryCup>(key)->mIsSuccess); break;
      case Play: Try(cup.IsGuilds() ? GuildWeek() : Cup(cup.name, key)); break;
      case Over: break;
      default: EXPECT_GT(cup.NextTime(), GameTime::GetCurrentTime()) << "what is still to come";
    }
  }
  void Try(const Contest& contest) {
    const std::string key = contest.meet();
    EXPECT_FALSE(key.empty()) << contest.name << " is offered";
    if (!key.empty() && hour % 5 == 0) contest.play(key), played.insert(contest.name);   // often he only looks
  }
  std::set<std::string> played;
  void LookAtTournaments() {
    const auto info = Asked(std::make_shared<GetPvPInfoApiRequester>());
    ASSERT_TRUE(info->mIsSuccess);
    for (auto& result : info->mCurrentUserPvpResult)
      if (result.win + result.lose + result.draw < 7) Try(Week(result.pvp_schedule_id));
    if (const auto open = PvpScheduleDataManager::GetHeldPeriodData()) Week(open->id).enter();
  }
  void LookAtDay() {
    const auto edition = BigPvpScheduleDataManager::GetCurrent();
    if (!edition) return;
    auto entry = Asked(std::make_shared<GetPvp1DayEntryApiRequester>(edition->id));
    ASSERT_TRUE(entry->mIsSuccess);
    const auto status = edition->GetStatus(GameTime::GetCurrentTime());
    if (status == BigPvpScheduleData::EStatus::InEntry && !entry->mEntryFlag) OneDay(edition->id).enter();
    if (status != BigPvpScheduleData::EStatus::InProgress || !entry->mEntryFlag) return;
    const auto own = Asked(std::make_shared<GetUserPvp1DayResultApiRequester>(edition->id));
    ASSERT_TRUE(own->mIsSuccess);
    if (!own->mUserBigPvpResult || own->mUserBigPvpResult->Played() < edition->required_user_count) Try(OneDay(edition->id));
  }
  int hour = 0;
};

TEST_F(EveryHour, WhateverIsOfferedIsGranted) {
  constexpr int kStep = 7;   // so that each hour of the day has its turn; 1 takes some minutes
  const int64_t start = *ParseDateTime("2027-03-08 00:00:00");   // a month with cups of the continent and of the world
  for (hour = 0; hour < 31 * 24 && !HasFailure(); hour += kStep) {
    const int64_t now = start + hour * 3600 + hour % 12 * 300;
    SCOPED_TRACE(server::TimeText(now));
    At(now);
    LookAtCups();
    LookAtTournaments();
    LookAtDay();
    Try(League());
  }
  for (const char* name : {"First Boots Cup", "Second Kettle Cup", "Harbour Cup", "Harbour Cup: the world", "guild", "week", "day"})
    EXPECT_TRUE(played.contains(name)) << name;
}

// The prizes that he reads before he signs up are those that he then plays for.
TEST_F(EveryHour, ShowsThePrizesOfTheGradeInWhichOneWouldBegin) {
  for (const char* moment : {"2027-03-20 13:00:00", "2027-03-23 10:00:00"}) {   // the continent's cup, for all; then the world's, for whom that has led on
    At(moment);
    const auto first_prizes = [this](bool is_entered) {
      GameStateManager::SetCurrentCupData(Wait<MessageGetPossibilityCup>()->mPossibilityCup);
      for (const CupOffer& cup : CupOffer::FindAll()) {
        if (cup.name.find("Harbour Cup: ") != 0 || (!is_entered && cup.NextStep() != CupOffer::Step::Enter) || (is_entered && !cup.entry)) continue;
        if (!is_entered) EXPECT_TRUE(Wait<MessageSaveEntryCup>(CupKey{int(cup.type), cup.id})->mIsSuccess);
        const auto prizes = cup.Prizes();
        EXPECT_FALSE(std::ranges::count(prizes, std::string("10 matches"), &CupOffer::Prize::places)) << "it has eight";
        return engine::ToJson(prizes.front().items);
      }
      return std::string();
    };
    const std::string before = first_prizes(false);
    EXPECT_FALSE(before.empty());
    EXPECT_EQ(first_prizes(true), before) << moment;
  }
}

// Whoever plays in his country may enter the continent's cup some hours before the others, and both have the same time for it.
TEST_F(EveryHour, TellsWhoeverPlaysInHisCountryWhenHeMayGoOn) {
  const auto times = [this] {
    GameStateManager::SetCurrentCupData(Wait<MessageGetPossibilityCup>()->mPossibilityCup);
    for (const CupOffer& cup : CupOffer::FindAll())
      if (cup.Is(CUP_TYPE::PVP_CUP, 272052)) return server::TimeText(int64_t(cup.entry_start)) + " to " + server::TimeText(int64_t(cup.entry_end));
    return std::string();
  };
  At("2027-03-10 12:00:00");
  EXPECT_EQ(times(), "2027-03-20 11:00:00 to 2027-03-21 10:59:59");
  ASSERT_TRUE(Wait<MessageSaveEntryCup>(CupKey{int(CUP_TYPE::PVP_CUP), 272051})->mIsSuccess);
  for (const char* moment : {"2027-03-10 13:00:00", "2027-03-19 22:30:00", "2027-03-19 23:00:00"}) {
    At(moment);
    EXPECT_EQ(times(), "2027-03-19 23:00:00 to 2027-03-21 10:59:59") << moment;
  }
}

}  // namespace game
