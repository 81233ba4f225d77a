#include "game/scenes/training/free_kick/cast.h"

#include "game/data/date_text.h"
#include "game/data/game_time.h"
#include "game/render/avatar/avatar_controller.h"
#include "game/team/game_random.h"
#include "tests/game/ui/dialogs/stage.h"
#include "tests/support/real_tables.h"

namespace game {

struct TrainingCast : DialogTest {
  const std::function<double()> clock = GameTime::device_clock;
  ~TrainingCast() { GameTime::device_clock = clock; }
};

TEST_F(TrainingCast, OfGuestsIsTwoDifferentOnes) {
  testing_support::SetUpTables();
  GameTime::device_clock = [now = *ParseDateTime("2026-11-10 12:00:00")] { return now; };   // visitors are here
  GameRandom random(1);
  for (int i = 0; i < 20; ++i) {
    engine::GameObject &one = engine::GameObject::Make("One"), &other = engine::GameObject::Make("Other");
    const std::string name = FreeKick::Cast::MakeKicker(one, random).object().name;
    EXPECT_NE(name, FreeKick::Cast::MakeHelper(other, random).object().name);
    EXPECT_NE(name, "DummyPlayer");
    one.Destroy(), other.Destroy();
    player->Run();
  }
}

}  // namespace game
