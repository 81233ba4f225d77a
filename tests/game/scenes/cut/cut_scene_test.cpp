// Every cut scene, played alone.
//
//   PICTURES=/some/folder SCENES="CtoC_Through LtoC_Cross" ./check Strips    what a player sees of them
#include <gtest/gtest.h>

#include "engine/core/log.h"
#include "tests/game/scenes/cut/rehearsal.h"

namespace game {

TEST(PlayedScenes, EndByThemselvesHoweverTheAttackEnds) {
  engine::PrintFrom(engine::LogLevel::Error);
  for (auto& [scene, ways, has_feet] : AllSceneWays())
    for (auto way : ways)
      for (int foot : {1, 0}) {
        if (foot == 0 && !has_feet) continue;
        for (bool other_side : {false, true}) {
          way.foot = foot, way.second_half = way.mirrored = other_side;
          engine::ForgetErrors();
          Rehearsal played(scene, way);
          played.PlayTo(20);
          EXPECT_TRUE(played.ended()) << scene << ": " << way.ToText();
          EXPECT_EQ(engine::ErrorsLogged(), 0) << scene << ": " << way.ToText() << ": " << engine::LastError();
          for (auto& touch : played.Touches())
            printf("%s\t%s\t%.2f\t%s\t%s\t%.2f\n", scene.c_str(), way.ToText().c_str(), touch.at, touch.who.c_str(), touch.motion.c_str(), touch.miss);
        }
      }
}

}  // namespace game
