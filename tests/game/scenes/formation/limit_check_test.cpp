#include "game/scenes/formation/limit_check.h"

#include "game/models/pvp_tables.h"
#include "game/session/session_state.h"
#include "game/session/team_manager.h"
#include "tests/game/team/sides.h"
#include "tests/game/ui/dialogs/stage.h"
#include "tests/support/real_tables.h"

namespace game {

struct LimitChecks : DialogTest {
  LimitChecks() : DialogTest({.mode = testing_support::DrawnForPictures()}) {}
  void SetUp() override {
    testing_support::SetUpTables({"game_constants", "pvp_schedules", "regulations", "rarities", "formations"});
    SessionState::mUserData.InitialData(std::make_shared<UserData>(UserData{.level = 11}));
    TeamManager::GetInstance().mPlayerTeam = testing_team::MakeSide();
  }
  void TearDown() override {
    TeamManager::DestroyManager();
    SessionState::mUserData.ClearData();
    DialogTest::TearDown();
  }
};

TEST_F(LimitChecks, SayWhichRuleASideBreaks) {
  constexpr int kForNewClubs = 26101, kForEverybody = 26002;
  int read = 0;
  EXPECT_TRUE(IsLimitCheck({}));
  EXPECT_TRUE(IsLimitCheck({.pvp_schedule_id = kForEverybody}));
  EXPECT_TRUE(IsLimitCheck({.pvp_schedule_id = kForNewClubs, .is_club_level_checked = false}));
  EXPECT_FALSE(IsLimitCheck({.pvp_schedule_id = kForNewClubs, .is_entry = true}, {engine::kAlways, [&] { ++read; }}));
  Look("limit_check");
  EXPECT_NE(player->Read("Dialog_Text").find("Club level 10 or lower"), std::string::npos);
  player->Tap("Ok");
  player->Run(3);
  EXPECT_EQ(read, 1);
}

}  // namespace game
