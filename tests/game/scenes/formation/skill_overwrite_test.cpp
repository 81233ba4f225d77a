#include "game/scenes/formation/tactics/skill_overwrite_window.h"

#include "game/models/stockyard_data_manager.h"
#include "game/net/legacy/requests/footballers.h"
#include "game/session/team_manager.h"
#include "game/team/current_rules.h"
#include "game/ui/footballers/club_house.h"
#include "tests/game/scenes/change_club.h"
#include "tests/game/scenes/grown_club.h"

namespace game {

constexpr int kBall = 4001, kSkill = 10101;   // the item, and the skill that it teaches at the first level
constexpr int kPattern = 7402;                // teaches some hundred others

struct SkillOverwriting : GrownClub {
  void GoHomeWithBalls(int tokens) {
    GoHome();
    ChangeClub(*this, [&](server::Call& call) {
      call.db.Run("INSERT OR REPLACE INTO items(user_id, item_id, cnt) VALUES(?, ?, 1)", call.user, kBall);
      call.db.Run("UPDATE users SET goal_token = ? WHERE id = ?", tokens, call.user);
    });
    GameStateManager::mItemStack.Refresh({{kBall, 0, 1}, {kPattern, 0, 1}});
    GameStateManager::mUserData.mValue()->goal_token = tokens;
  }
  void Press(const std::string& button) {
    ASSERT_TRUE(Comes([&] { return player.Sees(button) && !DialogManager::Instance().IsScreenBlocked(); })) << button;
    player.RunSeconds(0.4);
    player.Tap(button);
    player.Run(3);
  }
};

TEST_F(SkillOverwriting, TeachesWhoeverStaysInTheClubHouse) {
  GoHomeWithBalls(5000);
  OwnedFootballerInfo guest;
  for (auto& [key, one] : GameStateManager::mOwnedFootballerData.mValue())
    if (TeamManager::CheckStartingMemberPlayer(key).empty() && one->commonData->position_id != FootballerPositionType::GK) guest = key;
  Await(ClubHouse::Send({guest}));
  auto& stock = StockyardDataManager::mInstance();
  stock.Add(Sent(std::make_shared<MessageGetUserFootballerStocks>(StockFilter{.limit = 1}))->mUserFootballerStocks.at(0));
  SkillOverwriteWindow::Open(Player::Make(CurrentRules(), *stock.Get(guest)), 1, {});
  Press("List/View/Content/Item");
  Press("Frame/Submit");
  Press("MessageDialog/Frame/Buttons/Yes");
  WaitForText("Learned");
  EXPECT_EQ(stock.Get(guest)->skill_id2, kSkill);
  StockyardDataManager::Release();
}

TEST_F(SkillOverwriting, TeachesAFootballerWhatTheBagHolds) {
  GoHomeWithBalls(5000);
  auto& side = *TeamManager::GetInstance().mPlayerTeam;
  for (auto& skill : SkillOverwriteWindow::GetOverwritableSkills(*side.mGoalKeeper, 0)) EXPECT_TRUE(skill->IsGoalKeeperSkill());
  const std::shared_ptr<Player> him = side.mFieldPlayers[9];
  EXPECT_GT(SkillOverwriteWindow::GetOverwritableSkills(*him, 1).size(), 100u);
  int told = 0;
  SkillOverwriteWindow::Open(him, 1, {engine::kAlways, [&] { ++told; }});
  Press("Frame/Submit");
  EXPECT_EQ(told, 0) << "nothing is chosen";
  Press("List/View/Content/Item");
  Look("skill_overwrite");
  Press("Frame/Submit");
  WaitForText("Harbour Curler");
  Press("MessageDialog/Frame/Buttons/Yes");
  WaitForText("Learned");
  EXPECT_EQ(him->GetSkillByIndex(1)->id, kSkill);
  EXPECT_EQ(TeamManager::GetOwnedFootballer(*him)->skill_id2, kSkill);
  EXPECT_EQ(GameStateManager::HaveItemStack(kBall), 0);
  EXPECT_EQ(told, 1);
  Press("MessageDialog/Frame/Buttons/Ok");
  player.Run(5);
  EXPECT_FALSE(player.Sees("SkillOverwriteWindow"));
}

}  // namespace game
