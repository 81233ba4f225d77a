// What a footballer has learnt in a training is counted up, level by level, to what he has.
#include "game/ui/result/training_result_ui.h"

#include "tests/game/ui/result/grown_footballer.h"

namespace game {

struct TrainingResults : GrownFootballer {};

TEST_F(TrainingResults, CountToWhatHeHas) {
  const auto before = Footballer(3, 10), now = Footballer(5, 20);
  const auto needs = [&](int level) { return FootballerLevelDataManager::Get(now->commonData->rarity_id, level)->experience; };
  const int64_t learnt = TrainingResultUi::GetIncrementExp(*before, *now);
  EXPECT_EQ(learnt, needs(3) + needs(4) - 10 + 20);
  EXPECT_EQ(TrainingResultUi::GetIncrementExp(*before, *Footballer(3, 47)), 37);
  EXPECT_EQ(TrainingResultUi::GetIncrementExp(*now, *before), 0);

  auto& result = *player->Show("Training/Result").Get<TrainingResultUi>();
  result.Initialize(before, now, 45);
  EXPECT_FALSE(player->Sees("Frame/OK"));
  std::string levels = player->Read("Steps/Now");
  for (int i = 0; i < 400 && !player->Sees("Frame/OK"); ++i) {
    player->Run();
    if (levels.back() != player->Read("Steps/Now").back()) levels += player->Read("Steps/Now");
    EXPECT_EQ(player->Read("Card/Level").back(), levels.back()) << "his card rises with him";
  }
  EXPECT_EQ(levels, "345");
  EXPECT_EQ(player->Read("Experience/Value"), "+" + std::to_string(learnt));
  player->RunSeconds(0.5);
  testing_support::SavePicture(*player, "training_result");

  result.Initialize(before, now, -1);
  player->Run(2);
  EXPECT_FALSE(player->Sees("Rows/Score"));
  player->Tap("Frame");
  player->Run();
  EXPECT_TRUE(player->Sees("Frame/OK")) << "a touch jumps to the end";
}

}  // namespace game
