// Clients that tell fairy tales of their matches: each is refused, for a reason, and the truth counts afterwards.
#include "game/match/proofs.h"
#include "game/net/legacy/requests/career_matches.h"
#include "game/net/legacy/requests/cup_matches.h"
#include "game/net/legacy/requests/guild.h"
#include "tests/game/net/legacy/local_club.h"

namespace game {

using Network::Command, Network::StatusCode;

struct Lies : testing_net::LocalClub {
  struct Lie {
    const char* what;
    std::function<void(MatchReport&)> tell;
  };
  static inline const std::vector<Lie> kOfHalves = {
      {"more goals than chances", [](auto& r) { r.user_score += 5; }},
      {"a two and nine zeros", [](auto& r) { r.user_score = 2'000'000'000; }},
      {"as many against", [](auto& r) { r.opponent_score = INT_MAX; }},
      {"goals that are taken back", [](auto& r) { r.user_score = -1; }},
      {"less than nothing against", [](auto& r) { r.opponent_score = INT_MIN; }},
      {"a chance too many", [](auto& r) { ++r.user_possession; }},
      {"chances enough for any score", [](auto& r) { r.user_score = 90, r.user_possession = 100; }},
      {"chances that add up to few", [](auto& r) { r.user_possession = INT_MAX, r.opponent_possession = INT_MIN + 5; }},
  };
  std::vector<Lie> OfLessons() {
    const auto squad = Wait<MessageGetUserTeam>(std::nullopt, 1)->mUserTeams->at(0);
    return {
        {"much learnt", [](auto& r) { r.experiences->at(0).experience = 1'000'000; }},
        {"a bit too much learnt", [](auto& r) { r.experiences->at(0).experience *= 8; }},
        {"something forgotten", [](auto& r) { r.experiences->at(0).experience = -10; }},
        {"learnt twice", [](auto& r) { r.experiences->push_back(r.experiences->at(0)); }},
        {"learnt at home", [=](auto& r) { r.experiences->push_back({*squad.user_footballer_id2, 10}); }},
    };
  }
  // `half` and `match` send a report.
  template <class Half, class Match> void Try(const std::string& key, Half half, Match match) {
    for (auto& lie : kOfHalves) {
      MatchReport report = FirstHalf(key, 1, 0);
      lie.tell(report);
      EXPECT_EQ(half(report)->mStatusCode, StatusCode::INVALID_TRANSACTION_PARAM) << lie.what;
    }
    MatchReport honest = FirstHalf(key, 1, 0);
    honest.match_status.match_result = ProveResult(key, honest);
    MatchReport better = honest;
    better.user_score = 2;
    EXPECT_EQ(half(better)->mStatusCode, StatusCode::INVALID_TRANSACTION_PARAM) << "a goal that came on the way";
    EXPECT_TRUE(half(honest)->mIsSuccess);
    const auto before = Learnt();
    for (auto& lies : {kOfHalves, OfLessons()})
      for (auto& lie : lies) {
        MatchReport report = Report(key, 2, 0);
        lie.tell(report);
        EXPECT_EQ(match(report)->mStatusCode, StatusCode::INVALID_TRANSACTION_PARAM) << lie.what;
      }
    EXPECT_EQ(Learnt(), before);
    EXPECT_TRUE(match(Report(key, 2, 0))->mIsSuccess);
    const auto after = Learnt();
    EXPECT_EQ(std::ranges::count_if(after, [&](auto& each) { return !std::ranges::count(before, each); }), 1);
  }
  std::vector<std::array<int64_t, 3>> Learnt() {   // by each of them
    const auto club = Wait<MessageGetUserTeam>(std::nullopt, 1);
    std::vector<std::array<int64_t, 3>> all;
    for (auto& [id, footballer] : *club->mUserFootballers) all.push_back({footballer->id, footballer->level, footballer->level_experience});
    return all;
  }
};

TEST_F(Lies, OfMatchesAreRefusedInAllContests) {
  constexpr int kLeague = 3000001;
  const CupKey daily{5, 1};
  GoTo("2027-01-11 08:00:00");
  ASSERT_TRUE(Wait<MessageGuildSignUp>(MessageGuildSignUp::Founding{.guild_name = "The Long Table", .nationality_id = 3, .language_id = 2,
                                                                    .emblem_guild_item_id = 51000, .guild_stance_id = 1})->mIsSuccess);
  Change([&](server::Database& db) {
    db.Run("INSERT INTO items(user_id, item_id, cnt) VALUES(?, 104, 30)", club()->user_id);
    db.Run("INSERT INTO progress(user_id, kind, id, record) VALUES(?, 3, 1, ?)", club()->user_id,
           R"({"level":1,"league_id":3000001,"stays_until":9999999999})");
  });

  Wait<MessageSaveEntryLeague>(kLeague);
  std::string key = Wait<MessageGetCareerMatchOpponent>(kLeague)->mTransactionKey;
  Try(key, [&](const MatchReport& report) { return Wait<MessageStartCareerMatch>(kLeague, std::nullopt, report); },
      [&](const MatchReport& report) { return Wait<MessageSaveDummyCareerMatch>(LeagueMatch{kLeague}, report); });
  EXPECT_EQ(Wait<MessageSaveCareerMatch>(key, kLeague, std::nullopt)->mUserCareerLeagueResult->goal_diff, 2);

  key = Wait<MessageGetCareerRaidMatchOpponent>(1)->mTransactionKey;
  Try(key, [&](const MatchReport& report) { return Wait<MessageStartCareerRaidMatch>(1, std::nullopt, report); },
      [&](const MatchReport& report) { return Wait<MessageSaveDummyRaidMatch>(1, report); });
  EXPECT_TRUE(Wait<MessageSaveCareerRaidMatch>(key, 1)->mIsSuccess);

  key = Wait<MessageGetCupMatchOpponent>(daily)->mTransactionKey;
  Try(key, [&](const MatchReport& report) { return Wait<MessageStartCupMatch>(daily, report, std::nullopt); },
      [&](const MatchReport& report) { return Wait<MessageSaveCupMatch>(daily, report, std::nullopt); });
  EXPECT_EQ(Wait<MessageGetCupInfo>(5, 1)->mCurrentCupResult->phase_1_goal_diff, 2);

  key = Wait<MessageGetGuildCupMatchOpponent>(1)->mTransactionKey;
  Try(key, [&](const MatchReport& report) { return Wait<MessageStartGuildCupMatch>(1, report, std::nullopt, 1); },
      [&](const MatchReport& report) { return Wait<MessageSaveGuildCupMatch>(1, report, std::nullopt); });
}

// As phones ask for a cup's half.
struct WithGuest : Network::Message {
  WithGuest(Command command, const MatchReport& side, int lender)
      : Message(command, Network::Body{{"transaction_key", *side.transaction_key}}.Add(DeckOf(side.request, DeckPart::AND_ROLES))
                             .Add({"use_friend_ids", std::vector{lender}})) {}
};
TEST_F(Lies, BringNobodyElsesFootballersIntoALeague) {
  const int own = club()->user_id;
  const std::string session = NetworkManager::Instance().mSessionId;
  Begin("second phone");
  Found();
  const int neighbour = club()->user_id;
  Begin("first phone");
  Enter(session, own);
  Change([&](server::Database& db) {
    db.Run("INSERT INTO progress(user_id, kind, id, record) VALUES(?, 3, 1, ?)", own, R"({"level":1,"league_id":3000001,"stays_until":9999999999})");
  });
  Wait<MessageSaveEntryLeague>(3000001);
  const MatchReport league = Eleven(Wait<MessageGetCareerMatchOpponent>(3000001)->mTransactionKey);
  const MatchReport raid = Eleven(Wait<MessageGetCareerRaidMatchOpponent>(1)->mTransactionKey);
  const auto lent = Wait<MessageGetCupHelpers>(CupKey{5, 1}, 5, std::nullopt)->mHelpers.at(0)->user_footballer->OwnedFootballerInfo();
  for (auto& [command, side] : {std::pair(Command::StartCareerMatchServer, league), {Command::StartCareerRaidMatchServer, raid}}) {
    EXPECT_TRUE(Wait<WithGuest>(command, side, neighbour)->mIsSuccess);
    MatchReport stronger = side;
    stronger.request->m_SubPlayerID_1 = lent;
    EXPECT_FALSE(Wait<WithGuest>(command, stronger, neighbour)->mIsSuccess);
  }
}

TEST_F(Lies, AboutWhatThereIsAreRefusedByName) {
  GoTo("2027-01-11 08:00:00");
  const auto refused = [](StatusCode code) { return code != StatusCode::SUCCESS && code != StatusCode::UNKNOWN_ERROR; };
  for (int type : {INT_MIN, -1, 0, 2, 4, 6, INT_MAX})
    for (int id : {INT_MIN, -1, 0, 1, 99'999'999, INT_MAX}) {
      EXPECT_TRUE(refused(Wait<MessageGetCupInfo>(type, id)->mStatusCode)) << type << " " << id;
      EXPECT_TRUE(refused(Wait<MessageSaveEntryCup>(CupKey{type, id})->mStatusCode)) << type << " " << id;
    }
  for (int id : {INT_MIN, -1, 0, 8, INT_MAX}) {
    EXPECT_TRUE(refused(Wait<MessageGetCupMatchOpponent>(CupKey{5, id})->mStatusCode)) << id;
    EXPECT_TRUE(refused(Wait<MessageGetGuildCupMatchOpponent>(id)->mStatusCode)) << id;
    EXPECT_TRUE(refused(Wait<MessageGetCareerMatchOpponent>(id)->mStatusCode)) << id;
    EXPECT_TRUE(refused(Wait<MessageSaveEntryLeague>(id)->mStatusCode)) << id;
    EXPECT_TRUE(refused(Wait<MessageGetCareerRaidMatchOpponent>(id)->mStatusCode)) << id;
  }
  EXPECT_TRUE(Wait<MessageGetPossibilityCup>()->mIsSuccess);
  Wait<MessageSaveEntryLeague>(3000001);
  MatchReport side = Eleven(Wait<MessageGetCareerMatchOpponent>(3000001)->mTransactionKey);
  side.request->m_RoleCaptain = INT_MAX;
  EXPECT_FALSE(Wait<MessageStartCareerMatchServer>(3000001, std::nullopt, side)->mIsSuccess);
}

}  // namespace game
