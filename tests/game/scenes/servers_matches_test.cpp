// Matches whose halves the server plays, because the tables leave them to it: MATCH_TYPE_..._ON_SERVER.
#include "game/app/match/league_reports.h"
#include "game/app/match/the_game.h"
#include "game/data/constants.h"
#include "game/data/date_text.h"
#include "game/models/cup_info.h"
#include "game/net/legacy/requests/career.h"
#include "game/net/legacy/requests/cups.h"
#include "game/net/legacy/requests/guild.h"
#include "game/scenes/cup/cup_offer.h"
#include "game/scenes/cup/cup_road.h"
#include "game/session/team_manager.h"
#include "server/database.h"
#include "tests/game/scenes/skipped_match.h"

namespace game {

struct ServersMatches : SkippedMatch {
  void TearDown() override {
    CutSceneChain::EndMatch();
    CareerDataManager::Forget();
    GrownClub::TearDown();
  }
  void GoTo(std::string_view moment) {
    const int64_t ahead = *ParseDateTime(moment) - time(nullptr);
    server->MoveClock(ahead - std::exchange(ahead_, ahead));
  }
  void LeaveHalvesToServer() {
    std::string constants = *engine::ReadFile("content/tables/game_constants.csv");
    for (size_t at; (at = constants.find("_ON_SERVER,0")) != constants.npos;) constants.replace(at, 12, "_ON_SERVER,1");
    ASSERT_TRUE(GameConstantDataManager::Instance().Setup(constants, GameConstantDataManager::GetMasterVersionData().version));
  }
  void PlayMatch() {
    ASSERT_TRUE(IsAt(SceneName::MATCH)) << Told();
    tour.Press("Before/Start");
    tour.Press("Start/Button");
    SkipHalf(SceneName::FORMATION);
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
    tour.PressOn([] { return !TheGame::Current(); });
  }
  void GoToCup(std::string_view moment, const std::string& name) {
    GoTo(moment);
    Enter(SceneName::OTHERS);   // at home, a new day would begin with its card
    Enter(SceneName::CUP);
    tour.PressOn([] { return GameStateManager::mCurrentCupData.mCurrentResult.has_value(); });
    for (const CupOffer& cup : CupOffer::FindAll())
      if (cup.name == name) return Await(cup.IsGuilds() ? CupRoad::GoToGuildMatch(cup) : CupRoad::GoToMatch(cup));
    FAIL() << "there is no " << name;
  }
  int64_t ahead_ = 0;
};

TEST_F(ServersMatches, LeadFromKickOffToTheirPrizes) {
  GoHome();
  LeaveHalvesToServer();
  EnterLeague();
  CareerRoad::GetLeagueInfo();
  PlayMatch();
  const auto& standing = *CareerDataManager::Instance().mUserCareerLeagueResult;
  EXPECT_EQ(standing.win.value_or(0) + standing.draw.value_or(0) + standing.lose.value_or(0), 1);

  GoTo("2027-01-04 12:00:00");
  const CupKey boots{int(CUP_TYPE::PVP_CUP), 272011};
  Await(Network::Ask(std::make_shared<MessageSaveEntryCup>(boots)));
  GoToCup("2027-01-07 12:00:00", "First Footprint Cup");
  PlayMatch();
  EXPECT_EQ(GameStateManager::mCurrentCupData.mCurrentResult->GetGames(1), 1);

  Await(Network::Ask(std::make_shared<MessageGuildSignUp>(MessageGuildSignUp::Founding{
      .guild_name = "The Long Table", .nationality_id = 3, .language_id = 2, .emblem_guild_item_id = 51000, .guild_stance_id = 1})));
  server.reset();
  {
    server::Database db(folder.path() + "/server.db");
    db.Run("INSERT INTO items(user_id, item_id, cnt) VALUES(?, 104, 30)", GameStateManager::m_userId);   // guild points
    db.Run("UPDATE users SET content_status = 6");
    db.Run("INSERT INTO progress(user_id, kind, id, record) VALUES(?, 3, 13, ?)", GameStateManager::m_userId,   // January's touring club
           R"({"level":1,"league_id":3000001,"stays_until":9999999999})");
  }
  Serve();
  ahead_ = 0;
  GoToCup("2027-01-11 12:00:00", "Porridge Week");
  PlayMatch();

  engine::Preferences::SetInt("debug_raid", 1);
  Enter(SceneName::CAREER);
  tour.Press("Raid/Ready");
  PlayMatch();
  const auto raids = std::make_shared<MessageGetUserCareerRaidResults>(std::nullopt, 1, std::nullopt, 10, 0);
  Await(Network::Ask(raids));
  const auto& raid = *raids->mUserCareerRaidResults.at(0);
  EXPECT_EQ(raid.win + raid.draw + raid.lose, 1);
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
