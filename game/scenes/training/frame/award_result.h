#pragma once
// What a play has won of the day's prizes: its score is counted up and gets a grade, then each new prize is ticked off in the
// list. Whoever has such prizes to show opens it:
//
//   engine::Create<MiniGame::Result>("Training/AwardResult", &frame)->ShowResult(score, best, total, save->mResultBonuses);
#include "engine/core/component.h"
#include "engine/core/step.h"
#include "game/net/legacy/requests/training.h"
#include "game/render/effects/result_effects.h"

namespace game {

class DailyAwardList;

namespace MiniGame {

class Point;

class Result : public engine::Component {
 public:
  using GRADE = MiniGameDefine::GRADE;
  void ShowResult(int score, int now_score, int total_score, const std::vector<ResultBonus>& bonuses);
  void Reset();
  GRADE Grade() const { return m_grade; }
  void OnClickOk();                    // back to the training's screen

  float eScrollTime = 0.1f, eClearWaitTime = 0.5f, eGradeWaitTime = 1;
  engine::Ref<Point> score;
  engine::Ref<GradeEffectManage> grade_effect;
  engine::Ref<DailyAwardList> awards;
  engine::Ref<engine::GameObject> ok;
  void Describe(engine::Fields& fields) override;

 private:
  void JudgeGrade();
  void MarkClearedAwards();
  void MarkNewClears(const std::vector<ResultBonus>& bonuses);
  engine::Step<> Play();
  GRADE m_grade = GRADE::MISS;
  std::vector<int> cleared_;           // by this play, as numbers in the day's list
};

}  // namespace MiniGame
}  // namespace game
