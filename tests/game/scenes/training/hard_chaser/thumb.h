#pragma once
// The chase, opened as developers do, and a thumb that knows what it wants.
#include "engine/scene/templates.h"
#include "game/scenes/training/frame/mini_game_manager.h"
#include "game/scenes/training/hard_chaser/chase.h"
#include "game/scenes/training/hard_chaser/gauge.h"
#include "game/scenes/training/hard_chaser/hard_chaser_scene.h"
#include "game/session/training_choice.h"
#include "tests/game/scenes/grown_club.h"

namespace game {

struct Chases : GrownClub {
  using STATE = HardChaserScene::STATE;
  using GRADE = MiniGameDefine::GRADE;
  void Begin() {
    auto* menu = engine::Create("Debug/Trainings");
    player.Tap("DebugTrainings/HardChaser");
    menu->Destroy();
    ASSERT_TRUE(IsAt(SceneName::HARD_CHASER)) << Told();
    trained = TrainingChoice::sSelectPlayerInfo;
    scene = engine::FindComponent<HardChaserScene>();
    frame = engine::FindComponent<MiniGameManager>();
    scene->random = GameRandom(7);
    ASSERT_TRUE(Comes([this] { return scene->state() == STATE::GAME_HOLD; })) << Told();
  }
  bool IsOn(GRADE grade) const { return scene->gauge->GradeAt(scene->gauge->pattern(), scene->gauge->Share()) == grade; }
  // One ball, with so many presses at most, each on such a colour.
  void PlayBall(GRADE wanted, int presses) {
    ASSERT_TRUE(player.Until([this] { return scene->state() == STATE::GAME_HOLD; }));
    ASSERT_TRUE(player.Until([&] { return Press(wanted, presses), scene->state() == STATE::GAME_END; }, 2000));
  }
  void Press(GRADE wanted, int& presses) {
    if (scene->state() != STATE::GAME_HOLD || presses == 0 || !IsOn(wanted)) return;
    scene->OnClickPressButton();
    --presses;
  }
  bool SeesResult() { return Comes([this] { return player.Sees("TrainingResult/Frame/OK"); }); }
  std::pair<int, int> Learnt() const {
    auto& footballer = *GameStateManager::mOwnedFootballerData.mValue().at(trained);
    return {footballer.level, footballer.level_experience};
  }
  engine::Ref<HardChaserScene> scene;
  engine::Ref<MiniGameManager> frame;
  OwnedFootballerInfo trained;
};

}  // namespace game
