// The chase by itself, as its developers play it.
#include "game/scenes/training/hard_chaser/chase.h"

#include "engine/scene/templates.h"
#include "tests/game/ui/dialogs/stage.h"
#include "tests/support/real_tables.h"

namespace game {

struct ChaseBench : DialogTest {
  ChaseBench() {
    testing_support::SetUpTables();
    chase = engine::Create("Debug/ChaseBench")->GetBelow<HardChase>();
    player->Run(2);
  }
  void Press(const std::string& button) {
    player->Tap("Buttons/" + button);
    player->RunSeconds(0.1);
  }
  engine::Ref<HardChase> chase;
};

TEST_F(ChaseBench, PlaysEachPart) {
  const float start = chase->Reached();
  Press("Chase");
  player->RunSeconds(1);
  const float run = chase->Reached();
  EXPECT_GT(run, start + 2);
  Press("Press");
  EXPECT_TRUE(chase->eDefender->IsIn("Press"));
  Press("Clear");
  EXPECT_FALSE(chase->eDefender->IsIn("Clear")) << "first both find their feet again";
  EXPECT_TRUE(player->Until([this] { return chase->eDefender->IsIn("Clear"); }));
  for (const std::string part : {"Sliding", "Shot"}) {
    Press("Restart");
    EXPECT_EQ(chase->Reached(), start);
    Press("Chase");
    Press(part);
    EXPECT_TRUE(chase->eAttacker->IsIn(part.c_str()));
  }
  player->RunSeconds(2);
  EXPECT_GT(chase->eBall->WorldPosition().x, 52.5f) << "behind the line";
  Press("Restart");
  Press("Save");
  player->RunSeconds(3);
  EXPECT_LT(chase->eBall->WorldPosition().x, 52.5f) << "the keeper has it";
}

}  // namespace game
