// What has grown is told thing after thing, and one footballer alone rises while one looks on.
#include <set>

#include "engine/scene/templates.h"
#include "game/app/cup_news.h"
#include "game/ui/result/level_up_dialog.h"
#include "game/ui/result/level_up_report_list.h"
#include "game/ui/result/stadium_level_up.h"
#include "game/ui/result/untold_growth.h"
#include "game/ui/widgets/ui_button.h"
#include "tests/game/ui/result/grown_footballer.h"

namespace game {

struct LevelReports : GrownFootballer {};

TEST_F(LevelReports, LetsOneFootballerRiseLevelByLevel) {
  const auto before = Footballer(3, 10), now = Footballer(5, 20);
  GameStateManager::mOwnedFootballerData.InitialData({{now->OwnedFootballerInfo(), now}});
  LevelUpReportList grown;
  ASSERT_TRUE(grown.AutoAddFootballerLevelUp({{now->OwnedFootballerInfo(), before}}, {{now->OwnedFootballerInfo(), now}}, true));
  const auto param = grown.list.at(0).m_ItemParams.at(0);
  ASSERT_GT(param.mExperience, param.mOldExperience);
  auto* dialog = LevelUpDialog::Open("Level up", "Who has grown", {param}, Listen());
  std::set<std::string> levels;
  const auto is_usable = [&] { return player->Find("LevelUpDialog/Frame/Ok").GetBelow<UiButton>()->Usable(); };
  for (int frame = 0; frame < 300 && !is_usable(); ++frame) {
    player->Run();
    levels.insert(player->Read("Levels/New"));
    if (frame == 40) Look("level_up_single");
  }
  EXPECT_EQ(levels, (std::set<std::string>{"Lv 3", "Lv 4", "Lv 5"}));
  EXPECT_EQ(player->Read("Gained/Value"), "+" + std::to_string(param.mExperience - param.mOldExperience));
  Look("level_up_single_end");
  player->Tap("LevelUpDialog/Frame/Ok");
  EXPECT_EQ(heard, Pressed(LevelUpDialog::Result::Ok));

  player->Run(2);
  dialog = LevelUpDialog::Open("Level up", "Who has grown", {param});
  player->Run(3);
  player->Tap("LevelUpDialog/Frame/Ground");   // a touch anywhere jumps to the end
  player->Run(2);
  EXPECT_EQ(player->Read("Levels/New"), "Lv 5");
  EXPECT_TRUE(dialog);
}

TEST_F(LevelReports, NeverHoldsUpThePlayerForWhomNoTableKnows) {
  LevelUpReportData::ListItemParam param;
  param.mOldLevel = 1, param.mNewLevel = 900, param.mIsSingle = true;
  LevelUpDialog::Open("Level up", "", {param}, Listen());
  player->RunSeconds(1.5);
  player->Tap("LevelUpDialog/Frame/Ok");
  EXPECT_EQ(heard, Pressed(LevelUpDialog::Result::Ok));
}

// Each of two levels that come at once brings its presents. A touch ends every wait, and so does the back key.
TEST_F(LevelReports, TellsWhatNewClubLevelsBring) {
  UserData before, now;
  before.level = 1, now.level = 3;
  LevelUpReportList grown;
  EXPECT_FALSE(grown.AutoAddClubLevelUp(&now, &now));
  ASSERT_TRUE(grown.AutoAddClubLevelUp(&before, &now));
  EXPECT_TRUE(grown.IsExistLvUpTeam());
  const auto told = grown.StartReport();
  ASSERT_TRUE(player->Until([&] { return player->Sees("ClubLevelUp"); }));
  player->Run(3);
  player->Tap("ClubLevelUp/Mask");   // the emblem is there at once
  player->Run(2);
  Look("club_level_emblem");
  player->Back();
  ASSERT_TRUE(player->Until([&] { return !player->Sees("ClubLevelUp"); }, 60));
  int bubbles = 0, presents = 0;
  for (int press = 0; press < 40 && !told.finished(); ++press) {
    player->RunSeconds(0.3);
    if (player->Sees("SecretaryDialog/Frame")) {
      Look("club_level_bubble_" + std::to_string(bubbles++));
      EXPECT_FALSE(player->Read("SecretaryDialog/Frame").starts_with("\n")) << "no bubble begins with an empty line";
      player->Tap("SecretaryDialog/Frame");
    } else if (player->Sees("SecretaryWindow/Frame")) {
      if (!player->Sees("SecretaryWindow/Frame/Ok")) player->Tap("SecretaryWindow/Frame");
      player->Run();
      ASSERT_TRUE(player->Sees("SecretaryWindow/Frame/Ok")) << "a touch brings them";
      Look("club_level_presents_" + std::to_string(presents++));
      player->Tap("SecretaryWindow/Frame/Ok");
    }
  }
  EXPECT_TRUE(told.finished());
  EXPECT_EQ(presents, 2) << "those of each level";
}

TEST_F(LevelReports, GoOnFromTheGrownGroundWithTheBackKey) {
  engine::Create<StadiumLevelUp>("LevelUp/Stadium");
  player->Run(2);
  player->Back();
  player->Run(2);
  EXPECT_FALSE(player->Sees("Stadium"));
}

// Home and career may both want to, or two presses on a tournament.
TEST_F(LevelReports, TellOnceHowAMatchHasEndedWithoutItsPlayer) {
  constexpr int kClub = 7;
  GameStateManager::mUserData.mValue()->user_id = kClub;
  GameStateManager::SetUserId(kClub);
  GameStateManager::mLeftMatches = {{.rival = "Galway Windbreak", .difference = -2, .number = 1}};
  const auto first = TellUntoldGrowth(), second = TellUntoldGrowth();
  ASSERT_TRUE(player->Until([this] { return player->Sees("MessageDialog/Frame"); }));
  EXPECT_NE(player->Read("Dialog_Text").find("Galway Windbreak"), std::string::npos);
  player->RunSeconds(0.5);
  player->Tap("MessageDialog/Frame/Buttons/Ok");
  EXPECT_TRUE(player->Until([&] { return first.finished() && second.finished(); }, 60));
  EXPECT_TRUE(CupNews::UntoldMatches().empty()) << "he knows";
  GameStateManager::SetUserId(0);
}

}  // namespace game
