// What is won is told once and given once, at whatever moment a phone closes the game between a result and the end of its
// window. And another phone knows of it as well.
#include <filesystem>

#include "game/app/career/last_match.h"
#include "game/app/match/cup_reports.h"
#include "game/models/cup_info.h"
#include "game/net/legacy/requests/cups.h"
#include "game/net/legacy/requests/guild.h"
#include "game/net/one_day_requesters.h"
#include "game/net/pvp_requesters.h"
#include "game/scenes/career/ceremony/championship_controller.h"
#include "game/scenes/cup/cup_road.h"
#include "game/scenes/top/one_day_way.h"
#include "game/ui/pvp/pvp_way.h"
#include "server/database.h"
#include "server/matches.h"
#include "tests/game/scenes/answered.h"
#include "tests/game/scenes/career/league_days.h"
#include "tests/game/scenes/change_club.h"

namespace game {

struct WonOnce : LeagueDays {
  void TearDown() override {
    TheGame::End();
    CareerDataManager::Forget();
    GrownClub::TearDown();
  }
  void Change(const std::function<void(server::Database&)>& change) {   // behind the server's back
    ChangeClub(*this, [&](server::Call& call) { change(call.db); });
  }
  void Kill() {
    TheGame::End();
    CareerDataManager::Forget();
    player.Restart();
    OpenGame();
    tour.GoToClub();
    tour.GoHome();
  }

  // All that a club can win, but for what each day brings.
  std::string Belongings() {
    const engine::TemporaryFolder copy;
    for (const char* file : {"/server.db", "/server.db-wal"})
      if (std::filesystem::exists(folder.path() + file)) std::filesystem::copy(folder.path() + file, copy.path() + file);
    server::Database db(copy.path() + "/server.db");
    const server::Transaction reading(db);
    std::string all;
    for (const char* sql : {"SELECT item_id || ' x ' || cnt FROM items ORDER BY item_id", "SELECT nickname_id FROM titles ORDER BY nickname_id",
                            "SELECT target_value || ' by post x ' || cnt FROM presents WHERE present_reason_id != 2 ORDER BY id",
                            "SELECT game_point || ', ' || goal_token || ', ' || medal FROM users"})
      for (auto rows = db.Ask(sql); rows.Next();) all += rows.Text() + "\n";
    return all;
  }

  struct News {
    std::function<void()> visit;   // leads to where it is told
    std::string window = "AwardDialog/Frame";
    std::string ok = "AwardDialog/Frame/Ok";
  };
  bool Tells(const News& news) {   // before the player can do anything else
    return Comes([&] {
      if (auto* ceremony = engine::FindComponent<ChampionshipController>()) ceremony->ClickSkipButton();
      return player.Sees(news.window) || IsQuiet();
    }) && player.Sees(news.window);
  }
  bool IsQuiet() {
    if (ask::waiting.is_busy() || !Tour::IsFree() || RpcCall::UnderWay()) quiet_since_ = engine::Clock::unscaled;
    return engine::Clock::unscaled - quiet_since_ > 1.5;
  }
  void Visit(const News& news) {
    news.visit();
    quiet_since_ = engine::Clock::unscaled;
  }
  void Close(const News& news) {
    player.RunSeconds(2);   // it has come, and who speaks has spoken
    player.Tap(news.ok);
    ASSERT_TRUE(Comes([&] { return !player.Sees(news.window); }));
    player.Run(2);
  }
  void ExpectOnce(const News& news) {
    Visit(news);
    ASSERT_TRUE(Tells(news)) << "nobody tells him";
    Kill();   // before he has read it
    Visit(news);
    ASSERT_TRUE(Tells(news)) << "he hasn't read it";
    Close(news);
    Kill();
    Visit(news);
    EXPECT_FALSE(Tells(news)) << "he knows: " << Told();
    const std::string given = Belongings();
    Kill();
    Visit(news);
    EXPECT_FALSE(Tells(news));
    EXPECT_EQ(Belongings(), given);
  }
  double quiet_since_ = 0;
};

TEST_F(WonOnce, InCups) {
  const News cup{.visit = [this] { Enter(SceneName::CUP); }};
  const CupKey key{int(CUP_TYPE::PVP_CUP), 272011};
  GoHome();
  GoTo("2027-01-04 12:00:00");
  const std::string before = Belongings();
  Await(Network::Ask(std::make_shared<MessageSaveEntryCup>(key)));   // killed as its answer came
  const std::string after = Belongings();
  EXPECT_NE(after, before);
  {
    SCOPED_TRACE("a gift for signing up");
    ExpectOnce(cup);
  }
  EXPECT_EQ(Belongings(), after);

  Enter(SceneName::OTHERS);   // the open screen would ask the server, which is about to stop
  GoTo("2027-01-13 12:00:00");   // the day of the final, which the club has won
  Await(Network::Ask(std::make_shared<MessageGetCupInfo>(key.cup_type, *key.target_schedule_value)));
  Change([&](server::Database& db) {
    const int64_t final = 4;
    db.Run("UPDATE progress SET record = json_set(record, '$.round', ?1, '$.day', 1, '$.games', 10, '$.wins', 10, '$.place', 1, "
           "'$.result.phase_4_ranking', 1, '$.result.phase_4_win', 1, '$.result.phase_4_lose', 0, '$.result.phase_4_draw', 0, "
           "'$.result.phase_4_point', 3, '$.result.phase_4_goal_diff', 1, '$.result.phase_4_result_viewed', 0) WHERE kind = 4", final);
  });
  SCOPED_TRACE("the cup itself");
  ExpectOnce(cup);
  EXPECT_NE(Belongings(), after);
}

// For the points of all its matches together.
TEST_F(WonOnce, InAGuildsWeek) {
  GoHome();
  Await(Network::Ask(std::make_shared<MessageGuildSignUp>(MessageGuildSignUp::Founding{
      .guild_name = "The Long Table", .nationality_id = 3, .language_id = 2, .emblem_guild_item_id = 51000, .guild_stance_id = 1})));
  Change([&](server::Database& db) {
    db.Run("INSERT INTO items(user_id, item_id, cnt) VALUES(?, 104, 900)", GameStateManager::m_userId);   // guild points
    db.Run("UPDATE users SET content_status = 6");
  });
  Enter(SceneName::OTHERS);
  GoTo("2027-01-11 12:00:00");
  Kill();
  Enter(SceneName::CUP);
  const auto offers = CupOffer::FindAll();
  const auto week = std::ranges::find_if(offers, &CupOffer::IsGuilds);
  ASSERT_NE(week, offers.end());
  for (bool has_won = false; !has_won;) {
    const auto put_back = ask::scenes.enter.Remember();
    ask::scenes.enter = [](SceneName) {};   // nobody looks
    Await(CupRoad::GoToGuildMatch(*week));
    put_back();
    const auto game = TheGame::Begin(TeamManager::GetInstance().mPlayerTeam, MatchDay::MakeOpponent());
    MatchDay::Read().Prepare(*game);
    Play(game);
    has_won = !std::dynamic_pointer_cast<GuildCupReports>(game->reports)->saved->mWeekTotalPointAwards.empty();
  }
  Kill();   // before he has gone on from the result
  ExpectOnce({.visit = [this] { Enter(SceneName::CUP); }});
}

TEST_F(WonOnce, InLeagues) {
  const News career{.visit = [this] {
    ask::menu.press_career();
    ASSERT_TRUE(IsAt(SceneName::CAREER)) << Told();
  }};
  GoHome();
  EnterLeague(3000001);
  {
    SCOPED_TRACE("killed at the last whistle");
    ASSERT_TRUE(PlayUnsettled());
    Kill();
    ExpectOnce(career);
  }
  SCOPED_TRACE("killed when the server had told what it has won, before its window was closed");
  {
    Answered answered;
    Enter(SceneName::TOP);
    ASSERT_TRUE(Comes([&] { return answered["get_league_stats"] > 0 && !RpcCall::UnderWay(); }));   // home looks at the league, too
  }
  const auto reports = PlayUnsettled();
  ASSERT_TRUE(reports);
  const GameResult& result = TheGame::Current()->match.mGameResult;
  Await(reports->Settle(result.playerTeamScore, result.opposingTeamScore));
  Await(CareerRoad::AfterMatch(reports->settled));
  EXPECT_TRUE(LastMatch::IsUntold());
  Kill();
  ExpectOnce(career);
}

// The game is closed at half time, or while the last scenes are shown. Whoever has risen meanwhile is told of with the match's
// result. Where nobody tells that, home does.
TEST_F(WonOnce, WhatTheClubHasLearntWithoutItsPlayer) {
  const auto told = [this](const char* stop) {
    auto seen = tour.seen();
    const auto again = std::ranges::unique(seen);   // a tap that comes together with a window isn't for it
    return std::count(seen.begin(), again.begin(), stop);
  };
  const auto has_risen = [] {
    return std::ranges::any_of(GameStateManager::mOwnedFootballerData.mValue(), [](auto& one) { return one.second->level > 1; });
  };
  GoHome();
  EnterLeague(3000001);
  for (int halves : {1, 2}) {
    SCOPED_TRACE(halves);
    Enter(SceneName::OTHERS);
    Change([](server::Database& db) {
      db.Run("UPDATE footballers SET level = 1, level_experience = 29");
      db.Run("UPDATE users SET level = 2, level_supporter_cnt = 69");
    });
    Kill();
    ASSERT_TRUE(PlayUnsettled(halves));
    if (halves == 2) LastMatch::End();
    Kill();
    EXPECT_EQ(told("level_up"), halves == 2 ? 2 : 0) << "career tells it with the result";
    EXPECT_TRUE(Comes(has_risen)) << "his squad is as it is now";
    ask::menu.press_career();
    tour.PressOn([this] { return player.Sees("MessageDialog/Frame/Buttons/No") || player.Sees("Head/ChooseOpen"); });
    for (const char* stop : {"club_level", "prizes", "level_up"}) EXPECT_EQ(told(stop), halves) << stop;
    Kill();
    EXPECT_EQ(told("level_up"), halves) << "he knows";
  }
}

// He goes on with a phone that knows nothing of the match, and later with this one, where it is the last that he played.
TEST_F(WonOnce, WhatHasBecomeOfAMatchOnAnotherPhone) {
  GoHome();
  EnterLeague(3000001);
  ASSERT_TRUE(PlayUnsettled(1));
  const UntoldMatch here = SaveDataManager::Data().m_UntoldMatch;
  LastMatch::End();
  const std::string rival = career().mNextMatchUser->club_name;
  int told = 0;
  tour.on_look = [&](auto& stop) {   // with what he has won, if he has
    const std::string words = stop == "awards" ? player.Read("AwardDialog/Frame/SubTitle") : stop == "message" ? Told() : "";
    told += words.find(rival) != std::string::npos;
  };
  const auto come_back = [&] {
    Kill();
    ask::menu.press_career();
    tour.PressOn([this] { return player.Sees("Head/ChooseOpen"); });
  };
  for (const char* why : {"he hears it", "he knows"}) {
    come_back();
    EXPECT_EQ(told, 1) << why;
  }
  Enter(SceneName::OTHERS);
  PlayDay();
  SaveDataManager::Data().m_UntoldMatch = here;
  SaveDataManager::Save();
  come_back();
  EXPECT_EQ(told, 1) << "the club has played on since";
}

// How a tournament has ended is told by the assistant; its prizes come by post.
struct WonOnceAmongRivals : WonOnce {
  News Placing(std::function<void()> way) const {
    return {.visit = std::move(way), .window = "SecretaryDialog/Frame", .ok = "SecretaryDialog/Frame"};
  }
  void Play(server::Contest contest) {   // as if it had lost all of its matches but one
    Change([&](server::Database& db) {
      db.Run("UPDATE entrants SET win = 1, lose = 4, point = 3, goal_for = 2 WHERE kind = 2 AND contest = ?", int(contest));
    });
  }
  void Begin() {
    GoHome();
    server->RaiseClubs(5);
  }
};

TEST_F(WonOnceAmongRivals, InAWeek) {
  constexpr int kWeek = 27001;
  Begin();
  GoTo("2027-01-03 12:00:00");
  Kill();
  Sent(std::make_shared<SavePvpEntryApiRequester>(kWeek, *GameStateManager::GetTeamData(1), 5000));
  GoTo("2027-01-06 12:00:00");
  Sent(std::make_shared<GetPvPInfoApiRequester>());
  Play(server::Contest::Tournament);
  GoTo("2027-01-11 12:00:00");
  ExpectOnce(Placing([] { PvpWay::Enter(); }));
}

// And on another phone, which has never seen the day.
TEST_F(WonOnceAmongRivals, OnASingleDay) {
  constexpr int kDay = 27001;
  const News placing = Placing([] { OneDayWay::Enter(); });
  Begin();
  GoTo("2027-01-08 12:00:00");
  Kill();
  Sent(std::make_shared<SavePvp1DayEntryApiRequester>(kDay, 5000, *GameStateManager::GetTeamData(1)));
  GoTo("2027-01-09 13:00:00");
  Sent(std::make_shared<GetPvPInfoApiRequester>());
  Play(server::Contest::OneDay);
  GoTo("2027-01-10 13:00:00");
  const std::string before = Belongings();
  EXPECT_TRUE(SaveDataManager::Data().mPlayedPvp1DayIds.empty()) << "this phone knows of nothing";
  Sent(std::make_shared<GetPvPInfoApiRequester>());   // as each start of the game does
  EXPECT_NE(Belongings(), before);
  ExpectOnce(placing);
}

}  // namespace game
