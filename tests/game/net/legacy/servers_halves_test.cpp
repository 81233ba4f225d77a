// Where the tables leave halves to the server, nobody else tells of any: it plays them with the side that the phone names.
#include "engine/core/json.h"
#include "game/net/league_requesters.h"
#include "game/net/legacy/requests/career_matches.h"
#include "game/net/legacy/requests/cup_matches.h"
#include "game/net/legacy/requests/guild.h"
#include "tests/game/net/legacy/local_club.h"
#include "tests/support/changed_content.h"

namespace game {

using Network::StatusCode;
using testing_support::ChangedContent;

// Runs the same checks over four contests against a local server. Who plays the halves is decided
// by a table, so the tests change the content and start the server anew, even in the middle of a
// match; the club and its open matches have to outlive that.
struct ServersHalves : testing_net::LocalClub {
  static constexpr int kLeague = 3000001;
  // The cup's count asks for 5 and 1 as plain numbers, so they must change together with this key.
  static inline const CupKey kDaily{5, 1};

  void SetUp() override {
    LocalClub::SetUp();
    // A Monday. The guild's count reads the points of day 1 and nothing else, so a test that moves
    // on to another day would have to count differently.
    GoTo("2027-01-11 08:00:00");
    ASSERT_TRUE(Wait<MessageGuildSignUp>(MessageGuildSignUp::Founding{.guild_name = "The Long Table", .nationality_id = 3, .language_id = 2,
                                                                      .emblem_guild_item_id = 51000, .guild_stance_id = 1})->mIsSuccess);
    // Written straight into the database, to spare the test the way there. The league in the
    // record is kLeague spelled out as text, so the two must be changed together.
    Change([&](server::Database& db) {
      db.Run("INSERT INTO items(user_id, item_id, cnt) VALUES(?, 104, 900)", club()->user_id);
      db.Run("INSERT INTO progress(user_id, kind, id, record) VALUES(?, 3, 1, ?)", club()->user_id,
             R"({"level":1,"league_id":3000001,"stays_until":9999999999})");
    });
    Wait<MessageSaveEntryLeague>(kLeague);
  }
  // The first text of the pair is what the table holds, the second what takes its place. The
  // server must be gone before the folder is written, and it reads the new tables when it starts.
  void RestartWith(const std::string& table, const std::pair<std::string, std::string>& change) {
    server.reset();   // it reads there until then
    content = ChangedContent(folder.path() + "/content", table, change);
    StartServer();
  }
  void LeaveHalvesToServer() { RestartWith("game_constants.csv", {"_ON_SERVER,0", "_ON_SERVER,1"}); }
  // Back to the unchanged folder. Nothing is written here, so the old server needn't be stopped
  // beforehand.
  void LeaveHalvesToPhones() {
    content = "content";
    StartServer();
  }

  using Reply = std::shared_ptr<Network::Message>;
  using Send = std::function<Reply(const MatchReport&)>;
  // One contest as a row of calls, so that each test is written once and run for all of them. The
  // key from meet goes into every report that follows.
  struct Contest {
    const char* name;
    std::function<std::string()> meet;   // the match's key
    Send tell_half, tell_match;          // that the phone has played
    Send ask_half, ask_match;            // of the server
    std::function<int()> count;          // of its matches, at the next visit
  };
  std::vector<Contest> All() {
    // Passed on by copy into the lambdas that use it, because they are called long after All has
    // returned. A count that is missing adds 0.
    const auto sum = [](auto... counts) { return (counts.value_or(0) + ...); };
    return {
        {"league", [this] { return Wait<MessageGetCareerMatchOpponent>(kLeague)->mTransactionKey; },
         [this](auto& r) { return Wait<MessageStartCareerMatch>(kLeague, std::nullopt, r); },
         [this](auto& r) { return Wait<MessageSaveDummyCareerMatch>(LeagueMatch{kLeague}, r); },
         [this](auto& r) { return Wait<MessageStartCareerMatchServer>(kLeague, std::nullopt, r); },
         [this](auto& r) { return Wait<MessageSaveDummyCareerMatchServer>(LeagueMatch{kLeague}, r); },
         [=, this] {
           // The star copies the result out of the message, which is gone at the end of this line.
           const auto own = *Wait<MessageGetLeagueStats>(kLeague)->mUserCareerLeagueResult;
           return sum(own.win, own.draw, own.lose);
         }},
        {"raid", [this] { return Wait<MessageGetCareerRaidMatchOpponent>(1)->mTransactionKey; },
         [this](auto& r) { return Wait<MessageStartCareerRaidMatch>(1, std::nullopt, r); },
         [this](auto& r) { return Wait<MessageSaveDummyRaidMatch>(1, r); },
         [this](auto& r) { return Wait<MessageStartCareerRaidMatchServer>(1, std::nullopt, r); },
         [this](auto& r) { return Wait<MessageSaveDummyRaidMatchServer>(1, r); },
         [this] {
           // This request is the visit, and the results are read after it. The cup below does it
           // in the same two steps.
           EXPECT_TRUE(Wait<MessageGetCareerStats>()->mIsSuccess);
           const UserCareerRaidResult own = *Wait<MessageGetUserCareerRaidResults>(std::nullopt, 1, std::nullopt, 10, 0)->mUserCareerRaidResults.at(0);
           return own.win + own.draw + own.lose;
         }},
        {"cup", [this] { return Wait<MessageGetCupMatchOpponent>(kDaily)->mTransactionKey; },
         [this](auto& r) { return Wait<MessageStartCupMatch>(kDaily, r, std::nullopt); },
         [this](auto& r) { return Wait<MessageSaveCupMatch>(kDaily, r, std::nullopt); },
         [this](auto& r) { return Wait<MessageStartCupMatchServer>(kDaily, r, r.request, std::nullopt); },
         [this](auto& r) { return Wait<MessageSaveCupMatchServer>(kDaily, r, std::nullopt, r.request); },
         [this] {
           EXPECT_TRUE(Wait<MessageGetPossibilityCup>()->mIsSuccess);
           return Wait<MessageGetCupInfo>(5, 1)->mCurrentCupResult->GetGames(1);
         }},
        {"guild", [this] { return Wait<MessageGetGuildCupMatchOpponent>(1)->mTransactionKey; },
         [this](auto& r) { return Wait<MessageStartGuildCupMatch>(1, r, std::nullopt, 1); },
         [this](auto& r) { return Wait<MessageSaveGuildCupMatch>(1, r, std::nullopt); },
         [this](auto& r) { return Wait<MessageStartGuildCupMatchServer>(1, r, std::nullopt); },
         [this](auto& r) { return Wait<MessageSaveGuildCupMatchServer>(1, r, std::nullopt); },
         [=, this] {
           const auto own = Wait<MessageGetGuildCupInfo>()->mCurrentUserGuildCupResult;
           // Before the first match there may be no result or no points for the day; empty points
           // then make the count 0.
           const DailyGetPoint today = own && own->day_1_get_points ? *own->day_1_get_points : DailyGetPoint();
           // Counts the entries that are there, not their worth, so a match that brought 0 points
           // counts too. It can't go beyond three.
           return today.get_point_1st.has_value() + today.get_point_2nd.has_value() + today.get_point_3rd.has_value();
         }},
    };
  }
  // Gives the half as text, so that two of them can be compared, or "" when the reply has none.
  // The cast throws for a reply that can't carry a half, so use it on the answers to ask_half and
  // ask_match, not on those to tell_half and tell_match.
  static std::string HalfIn(const Reply& reply) {
    const auto& half = dynamic_cast<const HalfInReply&>(*reply).m_GameResultData;
    return half ? engine::ToJson(*half) : "";
  }
};

TEST_F(ServersHalves, AreToldByNobodyElseAndPlayedOnce) {
  LeaveHalvesToServer();
  for (auto& contest : All()) {
    SCOPED_TRACE(contest.name);
    const std::string key = contest.meet();
    // Refused, but the match stays open: the server can still be asked for its half under the same
    // key.
    EXPECT_EQ(contest.tell_half(FirstHalf(key, 1, 0))->mStatusCode, StatusCode::MATCH_LOGIC_NOT_MATCH);
    const MatchReport side = Eleven(key);
    const std::string half = HalfIn(contest.ask_half(side));
    ASSERT_FALSE(half.empty());
    MatchReport elsewhere = side, other_captain = side;
    // The same eleven with two of them in each other's places. This alone makes it another side.
    std::swap(elsewhere.request->m_FieldPlayerID_1, elsewhere.request->m_FieldPlayerID_9);
    other_captain.request->m_RoleCaptain = 4;
    for (auto& other : {elsewhere, other_captain}) {
      const Reply refused = contest.ask_half(other);
      EXPECT_EQ(refused->mStatusCode, StatusCode::INVALID_TRANSACTION_STATE) << "he may try which side does best";
      EXPECT_EQ(HalfIn(refused), "");
    }
    // The very same text must come back, so the half is kept and not played a second time.
    EXPECT_EQ(HalfIn(contest.ask_half(side)), half) << "who heard no answer asks again";
    // The code differs from the one above: now that the server has played the first half, the
    // match's state stands against it.
    EXPECT_EQ(contest.tell_half(FirstHalf(key, 1, 0))->mStatusCode, StatusCode::INVALID_TRANSACTION_STATE);
    EXPECT_EQ(contest.tell_match(Report(key, 5, 0))->mStatusCode, StatusCode::INVALID_TRANSACTION_STATE);
    EXPECT_NE(HalfIn(contest.ask_match(elsewhere)), "") << "at half time he may change what he likes";
    // All those requests, the refused and the repeated ones, make one match.
    EXPECT_EQ(contest.count(), 1);

    const std::string left = contest.meet();
    EXPECT_TRUE(contest.ask_half(Eleven(left))->mIsSuccess);
    // Meeting the next opponent gives up the match that was left at half time. It can't be
    // finished any more, yet it counts: the finished one and this one make 2, while the one just
    // met doesn't count yet.
    EXPECT_FALSE(contest.meet().empty());   // on another phone
    EXPECT_FALSE(contest.ask_match(Eleven(left))->mIsSuccess);
    EXPECT_EQ(contest.count(), 2);
  }
}

TEST_F(ServersHalves, FeelThePitchInTheFormationThatTheyArePlayedIn) {
  // This has to come first: it makes the folder of its own that the lines below change.
  LeaveHalvesToServer();
  const std::string table = content + "/tables/field_effects.csv", before = "39,21,104,1,3";
  std::string effects = *engine::ReadFile(table);
  // If the table no longer had this row, find would give npos and replace would throw, so the test
  // can't pass by mistake with unchanged effects.
  effects.replace(effects.find(before), before.size(), "39,21,105,1,900");   // five at the back can fly there
  server.reset();
  // Writing through the link would change the table that it points to, so the link goes first and
  // a file of its own takes its place.
  std::filesystem::remove(table);   // a link
  EXPECT_FALSE(engine::WriteFile(table, effects));
  StartServer();
  const std::string key = Wait<MessageGetCareerMatchOpponent>(kLeague)->mTransactionKey;
  MatchReport side = Eleven(key);
  ASSERT_TRUE(Wait<MessageStartCareerMatchServer>(kLeague, std::nullopt, side)->mIsSuccess);
  // The first half was played in the formation that Eleven gives. The change at half time must
  // decide which effects hold in the second.
  side.request->m_FormationID = 32;
  const auto whole = Wait<MessageSaveDummyCareerMatchServer>(LeagueMatch{kLeague}, side);
  ASSERT_TRUE(whole->m_GameResultData);
  // Looks for the highest power on either side in any step of the second half. Beyond 1500 it
  // shows that the row raised to 900 was applied.
  int strongest = 0;
  for (auto& chance : whole->m_GameResultData->SecondhalfResults)
    for (auto& step : chance.success_rate_log) strongest = std::max({strongest, step.m_AttackPower, step.m_DefensePower});
  EXPECT_GT(strongest, 1500);
}

// The newer requests know no halves of the server's.
TEST_F(ServersHalves, AreToldByNoNewerRequestEither) {
  LeaveHalvesToServer();
  HalfReport report;
  report.transaction_key = Wait<MessageGetCareerMatchOpponent>(kLeague)->mTransactionKey;
  report.user_score = report.user_possession = 3, report.opponent_possession = 2;
  // Three scenes with the ball and a goal, then two for the opponent: the sums are 3, 3 and 2, as
  // in the totals above. So the report is consistent in itself, and the refusal must come from who
  // has told it.
  for (int i = 0; i < 5; ++i) report.scene_results.push_back({.user_score = i < 3, .user_possession = i < 3, .opponent_possession = i >= 3});
  const auto start = std::make_shared<StartLeagueMatchApiRequester>(LeagueOpponent{kLeague}, std::nullopt, report);
  RunFrames(AskQuietly(start));
  EXPECT_EQ(start->mResultCode, ResultCode(StatusCode::MATCH_LOGIC_NOT_MATCH));
}

// The table changes between the halves, once in each direction. What counts is who played the
// first half, not what the table says when the second is due.
TEST_F(ServersHalves, BelongToWhoeverHasPlayedTheFirst) {
  for (auto& contest : All()) {
    SCOPED_TRACE(contest.name);
    LeaveHalvesToPhones();
    std::string key = contest.meet();
    EXPECT_TRUE(contest.tell_half(FirstHalf(key, 1, 0))->mIsSuccess);
    LeaveHalvesToServer();
    // The phone has told its half, so the server plays none for this match, although the table now
    // leaves the halves to it.
    EXPECT_EQ(contest.ask_half(Eleven(key))->mStatusCode, StatusCode::INVALID_TRANSACTION_STATE) << "he didn't like the first";
    EXPECT_TRUE(contest.tell_match(Report(key, 2, 0))->mIsSuccess);
    EXPECT_EQ(contest.count(), 1);

    key = contest.meet();
    EXPECT_TRUE(contest.ask_half(Eleven(key))->mIsSuccess);
    LeaveHalvesToPhones();
    // The other way round: the phone's 5:0 is refused even though phones may play again, and the
    // server still finishes what it began.
    EXPECT_FALSE(contest.tell_match(Report(key, 5, 0))->mIsSuccess);
    EXPECT_TRUE(contest.ask_match(Eleven(key))->mIsSuccess);
    EXPECT_EQ(contest.count(), 2);
  }
}

// Then the eleven play on without their player, as always when he leaves.
TEST_F(ServersHalves, EndWithoutThePlayerWhenTheTablesHaveChangedMeanwhile) {
  for (auto& contest : All()) {
    SCOPED_TRACE(contest.name);
    LeaveHalvesToServer();
    const std::string key = contest.meet();
    EXPECT_TRUE(contest.ask_half(Eleven(key))->mIsSuccess);
    // A constant of the match changes between the halves, so the second would be played by other
    // rules than the first.
    RestartWith("match_constants.csv", {"PLAY_RANDOM_FACTOR,2.0", "PLAY_RANDOM_FACTOR,1.0"});
    // Pressing again doesn't help, and the second refusal must not add a second match to the
    // count.
    for (int press = 0; press < 2; ++press) EXPECT_EQ(contest.ask_match(Eleven(key))->mStatusCode, StatusCode::INVALID_TRANSACTION_STATE);
    EXPECT_EQ(contest.count(), 1);
    EXPECT_FALSE(contest.meet().empty());
  }
}

// A league begins anew then.
TEST_F(ServersHalves, EndAsWellWhenTheTablesHaveForgottenTheOthers) {
  for (auto& contest : All()) {
    // name is a bare pointer, so one side has to be a std::string for the texts to be compared and
    // not the addresses.
    if (contest.name == std::string("league")) continue;
    SCOPED_TRACE(contest.name);
    LeaveHalvesToServer();
    const std::string key = contest.meet();
    EXPECT_TRUE(contest.ask_half(Eleven(key))->mIsSuccess);
    std::string rival;
    // Who was drawn as the opponent is known to the database alone, so the id is read from there.
    Change([&](server::Database& db) {
      rival = std::to_string(db.Number("SELECT opponent_id FROM matches WHERE transaction_key = ?", key));
    });
    // The line break in front and the comma behind make sure that the whole first column is meant:
    // 12 must not match within 312 or 125. With 7777 before it, 12 becomes 777712, and the old id
    // leads nowhere.
    RestartWith("npc_clubs.en.csv", {"\n" + rival + ",", "\n7777" + rival + ","});
    EXPECT_EQ(contest.ask_match(Eleven(key))->mStatusCode, StatusCode::INVALID_TRANSACTION_STATE);
    // The match that couldn't be finished still counts as one, and the player is free to meet the
    // next opponent.
    EXPECT_EQ(contest.count(), 1);
    EXPECT_FALSE(contest.meet().empty());
  }
}

}  // namespace game
