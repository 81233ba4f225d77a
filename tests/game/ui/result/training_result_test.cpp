// What a footballer has learnt in a training is counted up, level by level, to what he has.
#include "game/ui/result/training_result_ui.h"

#include "engine/ui/button.h"
#include "game/app/session/game_state_manager.h"
#include "game/models/owned_footballer_data.h"
#include "tests/game/ui/dialogs/stage.h"
#include "tests/support/real_tables.h"

namespace game {

struct TrainingResults : DialogTest {
  TrainingResults() : DialogTest({.mode = testing_support::DrawnForPictures()}) {
    testing_support::SetUpTables();
    TextDataManager::Instance().LocalSetup();
    GameStateManager::mUserData.InitialData(std::make_shared<UserData>());
  }
  void TearDown() override {
    GameStateManager::mUserData.ClearData();
    DialogTest::TearDown();
  }
  static std::shared_ptr<OwnedFootballerData> Footballer(int level, int experience) {
    auto made = std::make_shared<OwnedFootballerData>(7, 1, OwnedFootballerType::Pc, 12);
    made->level = level, made->level_experience = experience;
    made->SetupMyTeam(0);
    return made;
  }
};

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
