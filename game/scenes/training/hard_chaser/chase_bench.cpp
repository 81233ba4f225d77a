#include "game/scenes/training/hard_chaser/chase_bench.h"

#include "game/scenes/training/hard_chaser/chase.h"
#include "game/team/game_random.h"

namespace game {

using AnimState = HardChase::AnimState;

COMPONENT(HardChaserTest, engine::Component, chase, ClickRestartButton, ClickChaseButton, ClickPressButton, ClickSlidingButton,
          ClickClearButton, ClickSaveButton, ClickShotButton)

void HardChaserTest::OnStart() {
  GameRandom random;
  chase->SetupCharacter(random);
  chase->AnimAllReset();
}
void HardChaserTest::ClickRestartButton() { chase->AnimAllReset(); }
void HardChaserTest::ClickChaseButton() { chase->Play(AnimState::CHASE); }
void HardChaserTest::ClickPressButton() { chase->Play(AnimState::PRESS); }
void HardChaserTest::ClickSlidingButton() { chase->Reserve(AnimState::SLIDING); }
void HardChaserTest::ClickClearButton() { chase->Reserve(AnimState::CLEAR); }
void HardChaserTest::ClickSaveButton() { chase->Play(AnimState::SAVE); }
void HardChaserTest::ClickShotButton() { chase->Play(AnimState::SHOT); }

}  // namespace game
