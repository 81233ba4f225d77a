#pragma once
// The frame of all training games: it has the server open a training, tells what the game shows over its picture, counts what
// is earned, has the result saved, shows it, and leads back. A game needs only its own rules:
//
//   frame = &MiniGameManager::Of(object());
//   frame->SetGame(MiniGameDefine::GAMES::JUST_MEET);
//   frame->Reset();
//   frame->StartPlay();                               // in its own time, IsPlaying becomes true
//   ...
//   if (frame->IsPlaying() && hit) {
//     frame->combo->Add(1);
//     frame->Earn({.point = 5, .combo = frame->combo->GetCount(), .grade = GRADE::GOOD});
//     frame->header->life->Add(-1);
//   }
//   if (frame->header->IsGameOver()) frame->StartFinish();   // the rest follows by itself
//
// Pause, back key and a call on the phone stop the game's clock (engine::Clock::scaled); all else of the game goes on.
#include "game/models/owned_footballer_data.h"
#include "game/net/training_requesters.h"
#include "game/scenes/training/frame/controls.h"
#include "game/scenes/training/frame/counters.h"

namespace engine { class Button; }

namespace game {

class TargetRing;
class TouchRing;

class MiniGameManager : public engine::Component {
 public:
  using GAMES = MiniGameDefine::GAMES;
  using GRADE = MiniGameDefine::GRADE;
  static constexpr const char* RESOURCE = "Scene/Minigame/MiniGameManager";
  static MiniGameManager& Of(engine::GameObject& scene);   // the scene's own, or a new one below it

  void SetGame(GAMES game);           // which parts of the frame it has
  void Reset();                       // before each play
  void StartPlay();                   // asks the server; only what it accepts begins
  bool IsOpening() const { return m_state == STATE::START; }
  bool IsPlaying() const { return m_state == STATE::GAME; }
  void StartFinish();

  struct Action {                     // one try
    int point = 0, combo_bonus = 0, combo = 0;
    GRADE grade = GRADE::MISS;
    bool is_chance_ball = false;
    int chance_ball_rate = 1;         // how often such a ball counts
    bool scored_miss = false;         // it was a miss, and yet counts
  };
  int Earn(const Action& action);     // into the list, into the counters, and for a moment over the picture
  const std::vector<DailyTrainingAction>& actions() const { return actions_; }
  void TellGrade(GRADE grade, const char* miss);       // over the picture; `miss`: the key of what a miss is called
  float GetScoreRate() const { return m_scoreRate; }   // a campaign may multiply what is shown

  // What each game uses as it likes. A part that its layout lacks is hidden.
  engine::Ref<MiniGame::Header> header;
  engine::Ref<MiniGame::Combo> combo;
  engine::Ref<MiniGame::ButtonManager> buttons;
  engine::Ref<MiniGame::Pause> pause;
  engine::Ref<MiniGame::FlickNotice> flick_notice;
  engine::Ref<GradeEffectManage> grade_effect;
  engine::Ref<GoalEffectManage> goal_effect;
  engine::Ref<TargetRing> target_ring;
  engine::Ref<TouchRing> touch_ring;
  engine::Ref<engine::Animator> opening, finish;
  void Describe(engine::Fields& fields) override;

 private:
  enum class STATE { INVALID = -1, START, GAME, FINISH, MESSAGEWAIT, RESULT };
  void OnEnable() override;
  void OnFrame() override;
  void OnDisable() override;
  void OnPause(bool paused) override;
  void UpdateScoreRate();
  engine::Step<> Start();
  engine::Step<> Finish();
  engine::Step<> PlayTelop(engine::Ref<engine::Animator> telop);
  engine::Task<> Save();
  void ShowResult(const OwnedFootballerData& before, const OwnedFootballerData& now);
  void Leave();

  GAMES m_gameKind = GAMES::INVALID;
  STATE m_state = STATE::INVALID;
  float m_scoreRate = 1;
  std::vector<DailyTrainingAction> actions_;
  engine::Ref<engine::Button> ok_;    // of the result
};

}  // namespace game
