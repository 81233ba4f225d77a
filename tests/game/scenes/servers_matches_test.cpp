// Matches whose halves the server plays, because the tables leave them to it: MATCH_TYPE_..._ON_SERVER.
#include <filesystem>

#include "engine/core/json.h"
#include "game/app/career/last_match.h"
#include "game/app/match/league_reports.h"
#include "game/app/match/match_scene_data.h"
#include "game/app/match/the_game.h"
#include "game/match/remembered_side.h"
#include "game/models/cup_info.h"
#include "game/net/legacy/requests/career.h"
#include "game/net/legacy/requests/cups.h"
#include "game/net/legacy/requests/guild.h"
#include "game/net/team_requesters.h"
#include "game/render/avatar/kits.h"
#include "game/render/avatar/shirt_colors.h"
#include "game/scenes/cup/cup_offer.h"
#include "game/scenes/cup/cup_road.h"
#include "game/session/team_manager.h"
#include "server/database.h"
#include "tests/game/scenes/change_club.h"
#include "tests/game/scenes/skipped_match.h"
#include "tests/support/changed_content.h"

namespace game {

struct ServersMatches : SkippedMatch {
  static constexpr int kSettled = 3;   // as server/matches.cpp counts a match's stages
  void TearDown() override {
    CutSceneChain::EndMatch();
    CareerDataManager::Forget();
    GrownClub::TearDown();
  }
  // The phone doesn't know it yet.
  void LeaveHalvesToServer() { ServeOther("game_constants.csv", {"_ON_SERVER,0", "_ON_SERVER,1"}); }
  void ServeOther(const std::string& table, const std::pair<std::string, std::string>& change) {
    server.reset();   // it reads there until then
    content = testing_support::ChangedContent(folder.path() + "/content", table, change);
    Serve();
  }
  // Of the present match, or of the only one, as the server has it.
  int64_t Kept(const std::string& column) { return std::stoll(KeptText(column)); }
  std::string KeptText(const std::string& column) {
    const engine::TemporaryFolder copy;
    for (const char* file : {"/server.db", "/server.db-wal"})
      if (std::filesystem::exists(folder.path() + file)) std::filesystem::copy(folder.path() + file, copy.path() + file);
    server::Database db(copy.path() + "/server.db");
    const server::Transaction reading(db);
    server::Rows rows = db.Ask("SELECT " + column + " FROM matches WHERE ? IN (transaction_key, '')", key_);
    return rows.Next() ? rows.Text() : "0";
  }
  static std::string FiguresOf(const Match& match) { return engine::ToJson(static_cast<const MatchFigures&>(match.MakeReport(""))); }
  // The first half between the sides that the player sees.
  std::string Rehearse() {
    const std::shared_ptr<Team> home = TeamManager::GetInstance().mPlayerTeam, away = TeamManager::GetInstance().mOpposingTeam;
    const RememberedSide before[] = {RememberedSide(*home), RememberedSide(*away)};
    Match match(home, away, GameRandom(static_cast<uint32_t>(Kept("seed"))));
    match.PlayHalf();
    for (auto& side : before) side.PutBack();
    return FiguresOf(match);
  }
  void LineUp() {
    ASSERT_TRUE(IsAt(SceneName::MATCH)) << Told();
    tour.Press("Before/Start");
    ASSERT_TRUE(IsAt(SceneName::FORMATION)) << Told();
    key_ = TheGame::Current()->reports->mTransactionKey();
  }
  void PlayFirstHalf() {
    tour.Press("Start/Button");
    SkipHalf(SceneName::FORMATION);
  }
  void PlayMatch() {
    LineUp();
    const std::string rehearsal = Rehearse();
    PlayFirstHalf();
    EXPECT_EQ(FiguresOf(TheGame::Current()->match), rehearsal) << "others play than are shown";
    Team& side = *TeamManager::GetInstance().mPlayerTeam;
    Player* comes = side.GetSubPlayerData(1);   // the first is a keeper
    ASSERT_TRUE(side.ChangePlayer(side.GetFieldPlayerData(3), comes, true));
    tour.Press("Start/Button");
    SkipHalf(SceneName::MATCH);
    const TheGame& game = *TheGame::Current();
    EXPECT_TRUE(game.IsOver());
    EXPECT_FALSE(game.is_played_here);
    EXPECT_GT(comes->mRatingOnThePlay, 0);
    EXPECT_GT(game.match.mGameResult.SecondHalfResults[4]->mMinute, 45);
    EXPECT_FALSE(game.reports->changed->empty());
    MatchFigures kept;
    ASSERT_TRUE(engine::FromJson(KeptText("whole_match"), kept));
    EXPECT_EQ(FiguresOf(game.match), engine::ToJson(kept)) << "score, scorers, marks and numbers";
    tour.PressOn([] { return !TheGame::Current(); });
  }
  void GoToCup(std::string_view moment, const std::string& name) {
    Enter(SceneName::OTHERS);   // at home, a new day would begin with its card
    GoTo(moment);
    Enter(SceneName::CUP);
    tour.PressOn([] { return GameStateManager::mCurrentCupData.mCurrentResult.has_value(); });
    for (const CupOffer& cup : CupOffer::FindAll())
      if (cup.name == name) return Await(cup.IsGuilds() ? CupRoad::GoToGuildMatch(cup) : CupRoad::GoToMatch(cup));
    FAIL() << "there is no " << name;
  }
  std::string key_;   // of the present match
};

TEST_F(ServersMatches, BeginWithOneThatNewcomersWin) {
  content = testing_support::ChangedContent(folder.path() + "/content", "game_constants.csv", {"_ON_SERVER,0", "_ON_SERVER,1"});
  server.reset();
  Serve();
  OpenGame();
  tour.GoToClub();
  tour.SendFirstScout();
  tour.PlayFirstMatch();
  EXPECT_GT(Kept("length(ours)"), 0) << "the phone has played it";
  EXPECT_GT(Kept("user_score"), 0);
  EXPECT_EQ(Kept("opponent_score"), 0);
}

// A club that may play everywhere.
struct EveryContest : ServersMatches {
  void SetUp() override {
    ServersMatches::SetUp();
    GoHome();
    EnterLeague();
    GoTo("2027-01-04 12:00:00");
    Await(Network::Ask(std::make_shared<MessageSaveEntryCup>(CupKey{int(CUP_TYPE::PVP_CUP), 272011})));
    Await(Network::Ask(std::make_shared<MessageGuildSignUp>(MessageGuildSignUp::Founding{
        .guild_name = "The Long Table", .field_uniform = FieldGuildUniformItems{{51100, 52001, 53001}},
        .keeper_uniform = KeeperGuildUniformItems{{56002, 57002, 58002}}, .nationality_id = 3, .language_id = 2,
        .emblem_guild_item_id = 51000, .guild_stance_id = 1})));
    ChangeClub(*this, [](server::Call& call) {
      call.db.Run("INSERT INTO items(user_id, item_id, cnt) VALUES(?, 104, 30)", call.user);   // guild points
      call.db.Run("UPDATE users SET content_status = 6");
      call.db.Run("INSERT INTO progress(user_id, kind, id, record) VALUES(?, 3, 13, ?)", call.user,   // January's touring club
                  R"({"level":1,"league_id":3000001,"stays_until":9999999999})");
    });
  }
  struct Contest {
    const char* name;
    std::function<void()> go;    // to the screen before its match
    SceneName home;
    std::function<int()> count;  // of its matches, as the phone knows them then
  };
  const std::vector<Contest> all{
      {"raid", [this] {
         engine::Preferences::SetInt("debug_raid", 1);
         Enter(SceneName::CAREER);
         tour.Press("Raid/Ready");
         engine::Preferences::SetInt("debug_raid", 0);
       }, SceneName::CAREER, [this] {
         const auto raids = std::make_shared<MessageGetUserCareerRaidResults>(std::nullopt, 1, std::nullopt, 10, 0);
         Await(Network::Ask(raids));
         const auto& raid = *raids->mUserCareerRaidResults.at(0);
         return raid.win + raid.draw + raid.lose;
       }},
      {"league", [] { CareerRoad::GetLeagueInfo(); }, SceneName::CAREER, [] { return CareerDataManager::Instance().PlayedGames(); }},
      {"cup", [this] { GoToCup("2027-01-07 12:00:00", "First Footprint Cup"); }, SceneName::CUP,
       [] { return GameStateManager::mCurrentCupData.mCurrentResult->GetGames(1); }},
      {"guild", [this] { GoToCup("2027-01-11 12:00:00", "Porridge Week"); }, SceneName::CUP,
       [] { return MatchSceneData::mGuildCupResultGetPoint.match_join; }}};

  static int64_t LearntBy(const OwnedFootballers& squad) {
    int64_t sum = 0;
    for (auto& [key, footballer] : squad) sum += 10000 * footballer->level + footballer->level_experience;
    return sum;
  }
  void HearResult(const Contest& contest) {
    if (contest.home != SceneName::CAREER) return;
    const char* no = "MessageDialog/Frame/Buttons/No";   // whether he goes on in his league
    tour.PressOn([&] { return player.Sees(no) || player.Sees("Head/ChooseOpen"); });
    EXPECT_FALSE(LastMatch::IsUntold());
    if (player.Sees(no)) player.Tap(no);
    player.RunSeconds(1);
  }
  static bool WearsGuildKit() {
    const Kit worn = Kit::OfTeam(*TeamManager::GetInstance().mPlayerTeam, false);
    return worn.image == GameStateManager::GetFeildPlayerBodyTexture(true) && ShirtColors::Of(*worn.image);
  }
  void GiveUpAll() {
    for (auto& contest : all) {
      SCOPED_TRACE(contest.name);
      contest.go();
      LineUp();
      PlayFirstHalf();
      EXPECT_EQ(WearsGuildKit(), contest.name == std::string("guild"));
      player.Back();
      WaitForText("Give up");
      tour.Press("MessageDialog/Frame/Buttons/Yes");
      ASSERT_TRUE(IsAt(contest.home)) << Told();
      EXPECT_FALSE(TheGame::Current());
      EXPECT_FALSE(WearsGuildKit());
      EXPECT_EQ(Kept("stage"), kSettled);
      EXPECT_EQ(Kept("has_given_up"), 1);
      HearResult(contest);
    }
  }
};

TEST_F(EveryContest, LeadsFromKickOffToItsPrizes) {
  LeaveHalvesToServer();
  for (auto& contest : all) {
    SCOPED_TRACE(contest.name);
    contest.go();
    PlayMatch();
    EXPECT_EQ(Kept("stage"), kSettled);
    EXPECT_EQ(contest.count(), 1);
  }
}

TEST_F(EveryContest, CountsAsADefeatWhenItsPlayerGivesUp) { GiveUpAll(); }
TEST_F(EveryContest, CountsAsADefeatAlsoWhereTheServerPlays) {
  LeaveHalvesToServer();
  GiveUpAll();
}

// Then the match has gone on without him.
TEST_F(EveryContest, EndsAlsoWhenTheTablesChangeAtHalfTime) {
  for (auto& contest : all) {
    SCOPED_TRACE(contest.name);
    LeaveHalvesToServer();
    contest.go();
    LineUp();
    PlayFirstHalf();
    ServeOther("match_constants.csv", {"PLAY_RANDOM_FACTOR,2.0", "PLAY_RANDOM_FACTOR,1.0"});
    tour.Press("Start/Button");
    WaitForText("gone on without you");
    player.Tap("MessageDialog/Frame/Buttons/Ok");
    ASSERT_TRUE(IsAt(contest.home)) << Told();
    EXPECT_EQ(Kept("stage"), kSettled);
    HearResult(contest);
  }
}
// The server plays on without him, and his footballers learn from it.
TEST_F(EveryContest, EndsAlsoWhenThePhoneClosesTheGameAtHalfTime) {
  LeaveHalvesToServer();
  for (auto& contest : all) {
    SCOPED_TRACE(contest.name);
    contest.go();
    const int64_t learnt_before = LearntBy(Sent(std::make_shared<GetUserTeamApiRequester>())->mUserFootballers);
    LineUp();
    PlayFirstHalf();
    TheGame::End();
    player.Restart();
    OpenGame();
    tour.GoToClub();
    tour.GoHome();
    Enter(contest.home);
    EXPECT_EQ(Kept("stage"), kSettled);
    EXPECT_EQ(Kept("has_given_up"), 0);
    ASSERT_TRUE(Comes([this] { return player.Sees("MessageDialog/Frame") || player.Sees("AwardDialog/Frame"); })) << "nobody tells the result";
    Look(std::string("left_") + contest.name);
    tour.PressOn([this] { return !DialogManager::Instance().IsExistDialogAll() || player.Sees("MessageDialog/Frame/Buttons/No"); });
    HearResult(contest);
    const int64_t shown = LearntBy(GameStateManager::mOwnedFootballerData.mValue());
    EXPECT_EQ(shown, LearntBy(Sent(std::make_shared<GetUserTeamApiRequester>())->mUserFootballers));
    EXPECT_GT(shown, learnt_before);
  }
}

TEST_F(ServersMatches, AreLostByWhoGivesUp) {
  GoHome();
  LeaveHalvesToServer();
  EnterLeague();
  CareerRoad::GetLeagueInfo();
  ASSERT_TRUE(IsAt(SceneName::MATCH)) << Told();
  tour.Press("Before/Start");
  tour.Press("Start/Button");
  SkipHalf(SceneName::FORMATION);
  const auto reports = std::dynamic_pointer_cast<LeagueReports>(TheGame::Current()->reports);
  const auto given_up = TheGame::Current()->GiveUp();
  Await(given_up);
  EXPECT_TRUE(TheGame::Current()->IsOver()) << Told();
  ASSERT_TRUE(reports->settled) << Told();
  EXPECT_EQ(reports->settled->m_UserCareerLeagueResult.lose, 1);
}

}  // namespace game
