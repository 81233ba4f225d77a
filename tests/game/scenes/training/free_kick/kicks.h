#pragma once
// Free kicks by a finger that never trembles: from the ball to any place in the picture.
#include "engine/render/camera.h"
#include "engine/ui/touch.h"
#include "game/scenes/training/frame/mini_game_manager.h"
#include "game/scenes/training/free_kick/follow_camera.h"
#include "game/scenes/training/free_kick/free_kick_scene.h"
#include "game/scenes/training/free_kick/hit_mark.h"
#include "game/scenes/training/free_kick/target.h"
#include "game/session/training_choice.h"
#include "tests/game/scenes/grown_club.h"

namespace game {

using engine::Vec2;
using engine::Vec3;

struct FreeKicks : GrownClub {
  void Begin() {
    GoHome();
    GameStateManager::SelectedTrainingId = 1;
    GameStateManager::mDailyTrainingGameId = 4;
    for (auto& [key, footballer] : GameStateManager::mOwnedFootballerData.mValue())
      if (!footballer->commonData->IsGoalKeeper()) TrainingChoice::sSelectPlayerInfo = key;
    Enter(SceneName::FREE_KICK);
    FindGame();
    WaitForBall();
  }
  void FindGame() {
    scene = engine::FindComponent<FreeKickScene>();
    frame = engine::FindComponent<MiniGameManager>();
  }
  bool IsBallReady() { return player.Sees("CircleFreeBtn"); }
  // Always the same first kick.
  void WaitForBall() {
    ASSERT_TRUE(Comes([this] { return IsBallReady(); })) << Told();
    scene->random = GameRandom(7);
    scene->ResetPlay();
    frame->header->life->SetLife(0);
  }
  struct Outcome {
    FreeKick::Ball::Shot shot;
    Vec3 crossed;   // the goal's plane
  };
  Outcome Kick(const Vec3& to, float bend = 0) {
    WaitForBall();
    Flick(to, bend);
    const int before = frame->actions().size();
    EXPECT_TRUE(player.Until([&] { return int(frame->actions().size()) > before; }));
    return {scene->ball->shot(), scene->mark->object().WorldPosition()};
  }
  Vec3 Target() const { return scene->target->object().WorldPosition(); }
  // From the ball to where the picture shows a place, in a bow.
  void Flick(const Vec3& to, float bend = 0) {
    const auto& lens = *scene->camera->Get<engine::Camera>();
    const Vec2 from = lens.ToScreen(scene->ball->object().WorldPosition()).xy(), way = lens.ToScreen(to).xy() - from;
    Swipe(from, way, bend);
  }
  void Swipe(Vec2 from, Vec2 way, float bend = 0) {
    const auto at = [&](double share) {
      return from + way * share + Vec2{way.y, -way.x} * float(4 * share * (1 - share) * bend);
    };
    constexpr double kSeconds = 0.15;
    engine::Touches::Down(0, from);
    player.Run();
    for (double t = player.frame_seconds; t < kSeconds; t += player.frame_seconds) {
      engine::Touches::Move(0, at(t / kSeconds));
      player.Run();
    }
    engine::Touches::Up(0, from + way);
    player.Run();
  }
  void Film(const std::string& name, int pictures, double each) {
    for (int i = 0; i < pictures; ++i) {
      player.RunSeconds(each);
      testing_support::SavePicture(player, name + std::to_string(i));
    }
  }
  engine::Ref<FreeKickScene> scene;
  engine::Ref<MiniGameManager> frame;
};

}  // namespace game
