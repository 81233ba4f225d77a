// Tournaments after three years of them, and before the first.
#include "engine/testing/reading.h"
#include "game/models/pvp_tables.h"
#include "engine/ui/text.h"
#include "game/scenes/pvp/tournament_list.h"
#include "server/database.h"
#include "tests/game/scenes/pvp/tournament_days.h"

namespace game {

struct TournamentVeteran : TournamentDays {
  // Everything that has ended until then, as the server remembers it: the club has come in all places from the first to the last.
  void HavePlayedUntil(const std::string& time) {
    const int user = GameStateManager::mUserId();
    std::vector<MasterRow<PvpScheduleData>> played;
    for (auto& row : PvpScheduleDataManager::AllDataToArray()) if (row->end_at < time) played.push_back(row);
    server.reset();
    server::Database db(folder.path() + "/server.db");
    db.Run("BEGIN");
    for (int group = 1; auto& row : played) {
      for (int place = 1; place <= 8; ++place) {
        const bool is_own = place == group % 8 + 1;
        db.Run("INSERT INTO entrants(contest, schedule_id, group_id, kind, club_id, team_strength, point, win, is_settled, ranking, award_token, deck) "
               "VALUES(?, ?, ?, ?, ?, 9000, ?, ?, 1, ?, 5, x'')", kTournament, row->id, group, is_own ? 2 : 1, is_own ? user : (group + place * 17) % 190 + 1,
               30 - place, 9 - place, place);
      }
      ++group;
    }
    for (int week : {0, Week(time) - 1, Week(time)})
      for (int club = 0; club < 60; ++club)
        db.Run("INSERT INTO honours VALUES(?, ?, ?, ?, ?, ?, ?, ?)", week, club == 4 ? 2 : 1, club == 4 ? user : club + 1, 123456 / (club + 1), 40 - club / 2, 12, 3, 156);
    db.Run("UPDATE tokens SET ends_at = 4000000000");   // he has signed in now and then
    db.Run("COMMIT");
  }
  static int Week(const std::string& time) { return (*ParseDateTime(time) / 86400 + 3) / 7; }
  void LookAt(SceneName scene, const std::string& name) {
    Enter(scene);
    player.RunSeconds(1);
    Look(name);
    EXPECT_EQ(engine::WhatReadsBadly(), "") << name;
  }
  static constexpr int kTournament = 6;   // Contest::Tournament
};

TEST_F(TournamentVeteran, FindsAShelfFullOfCups) {
  GoHome();
  LookAt(SceneName::PVP_RANKING_TOURNAMENT_SELECTION, "past_new");
  EXPECT_TRUE(player.Sees("Past/Empty"));
  LookAt(SceneName::PVP_LEADER_BOARD_SCENE, "board_new");
  EXPECT_TRUE(player.Sees("Weeks/Table/Nobody"));

  const std::string now = "2029-01-01 12:00:00";   // all of it is another year's
  HavePlayedUntil(now);
  Serve();
  MoveTo(now);
  LookAt(SceneName::PVP_TOURNAMENT_DETAILS, "rivals_veteran");
  player.Tap("Right/Schedule");
  player.RunSeconds(1);
  Look("rivals_coming");
  EXPECT_EQ(engine::WhatReadsBadly(), "");
  Enter(SceneName::PVP_RANKING_TOURNAMENT_SELECTION);
  const auto shelf = [] { return engine::GameObject::Root().AllBelow<PvpPastTournamentInfoPanel>(false); };
  EXPECT_TRUE(Comes([&] { return shelf().size() > 5 && std::ranges::all_of(shelf(), [](auto* panel) { return panel->place->text != ""; }); }));
  Look("past_veteran");
  EXPECT_EQ(engine::WhatReadsBadly(), "");
  EXPECT_NE(player.Read("Panel(Clone)/Content/Days/End").find("2028"), std::string::npos);
  player.Tap("Past/On");
  ASSERT_TRUE(Comes([&] { return player.Read("Past/Page").starts_with("2"); }));
  player.RunSeconds(0.5);
  ask::club.open_own();
  ASSERT_TRUE(Comes([this] { return player.Sees("ClubInformation/Window") && !ask::waiting.is_busy(); })) << Told();
  player.RunSeconds(0.5);
  player.Tap("ClubInformation/Window/Frame/List/Content/Basic/LineUp");
  ASSERT_TRUE(HasCome(SceneName::FORMATION)) << Told();
  player.Back();
  ASSERT_TRUE(HasCome(SceneName::PVP_RANKING_TOURNAMENT_SELECTION)) << Told();
  EXPECT_TRUE(player.Read("Past/Page").starts_with("2")) << "after a look at a line-up, one reads on";
  player.RunSeconds(0.5);
  player.Back();   // from the club's page
  LookAt(SceneName::PVP_LEADER_BOARD_SCENE, "board_veteran");
  player.Tap("Tabs/Second");
  ASSERT_TRUE(Comes([this] { return player.Sees("AllTime/Winners/First"); }));
  Look("board_veteran_all_time");
  EXPECT_EQ(engine::WhatReadsBadly(), "");
}

}  // namespace game
