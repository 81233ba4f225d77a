#pragma once
// What the scenes of training games have in common: the ground they stand on, the frame over the picture, and the way from
// one ball to the next. A game puts its footballers on the stage in afterInit, and begins once waitInit is true.
#include "game/app/scene_base.h"
#include "game/render/effects/result_effects.h"
#include "game/team/game_random.h"

namespace engine { class Animator; }

namespace game {

class MiniGameManager;

class TrainingGameScene : public SceneBase {
 public:
  using GRADE = MiniGameDefine::GRADE;
  void afterInit() override;
  bool waitInit() override;              // until the footballers stand there
  void exit() override;
  GameRandom random;                     // draws what comes next
  int eStadiumId = 7;
  double e_FadeBlankTime = 0;            // for which the screen stays covered between two balls
  engine::Ref<engine::Animator> how;     // words that help with the first ball
  void Describe(engine::Fields& fields) override;

 protected:
  MiniGameManager& SetUpFrame(MiniGameDefine::GAMES game);
  virtual void Reset() {}                // everybody back, and a new ball
  engine::Step<> ChangeBall();           // the same, while the screen is covered
  static void Gild(engine::GameObject& ball, bool is_golden);
  void Explain(bool on);                 // with those words
  void Cheer(GRADE grade, engine::GameObject& hero);   // the best is worth confetti
  engine::Ref<MiniGameManager> m_minigameManager;

 private:
  void CastShadows();                    // of footballers and ball
  engine::Ref<engine::GameObject> confetti_;
  bool has_shadows_ = false;
};

}  // namespace game
