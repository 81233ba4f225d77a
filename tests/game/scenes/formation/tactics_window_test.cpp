#include "game/scenes/formation/tactics/tactics_skill_window.h"

#include "engine/testing/reading.h"
#include "game/net/legacy/requests/footballers.h"
#include "game/session/team_manager.h"
#include "tests/game/scenes/change_club.h"
#include "tests/game/scenes/grown_club.h"

namespace game {

struct TacticsWindow : GrownClub {};

TEST_F(TacticsWindow, ShowsWhatWorksAndWhomItOverrides) {
  GoHome();
  struct {
    int who, tactic, habit;
  } lessons[] = {{0, 90100, 70405},   // Press high
                 {1, 90100, 70201},
                 {2, 90500, 70202},   // Diamond in the middle: less of the same
                 {3, 90900, 70701}};
  ChangeClub(*this, [&](server::Call& call) {
    for (auto& [who, tactic, habit] : lessons)
      call.db.Run("UPDATE footballers SET setplay_skill_id = ?, passive_skill_id = ? WHERE id = ?", tactic, habit,
                  TeamManager::GetInstance().mPlayerTeam->mFieldPlayers[who]->mOwnedFootballerInfo.userFootballerId);
  });
  const std::string longest(20, 'W');
  for (auto& lesson : lessons) {
    const auto& him = TeamManager::GetInstance().mPlayerTeam->mFieldPlayers[lesson.who]->mOwnedFootballerInfo;
    Sent(std::make_shared<MessageSaveUserFootballer>(him.userFootballerId, longest, std::nullopt, std::nullopt));
  }
  Enter(SceneName::FORMATION);
  player.RunSeconds(1);
  player.Tap("Left/Tactics");
  ASSERT_TRUE(Comes([&] { return player.Sees("TacticsSkillWindow/Frame"); })) << Told();
  Look("tactics");
  EXPECT_TRUE(player.Read("TacticsPage/Content/Panel(Clone)/Row(Clone)/Footballer").starts_with(longest));
  EXPECT_EQ(engine::WhatReadsBadly(), "");
  EXPECT_EQ(player.Read("TacticsPage/Content/Panel(Clone)/Row(Clone)/Overridden"), "No effect: 1");
  player.Tap("Frame/Tabs/Habits");
  Look("tactics_habits");
  EXPECT_EQ(engine::WhatReadsBadly(), "");
  EXPECT_EQ(player.Read("HabitsPage/Content/Panel(Clone)/Row(Clone)/Name"), "Spare Laces II (+6%)");
  player.Back();
  player.Run(5);
  EXPECT_FALSE(player.Sees("TacticsSkillWindow/Frame"));
}

}  // namespace game
