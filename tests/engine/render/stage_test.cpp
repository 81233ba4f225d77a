// Scenes of a match as a player sees them: mostly to be looked at (PICTURES=/some/folder).
#include "engine/render/world_view.h"
#include "tests/engine/render/footballers.h"
#include "tests/engine/render/scene.h"

namespace testing_stage {

struct Stage : testing_pictures::PictureTest {
  void SetUp() override {
    PictureTest::SetUp();
    Open();
  }
};

TEST_F(Stage, ShowsAShotOnGoal) {
  AddShot();
  AddCamera({-35.2f, 2.7f, 7.4f}, {-47.6f, 1.15f, -1.6f}, 38);
  Look();
  EXPECT_LT(last_cost.calls, 100);
  EXPECT_LT(last_cost.triangles, 80'000);
}

}  // namespace testing_stage
