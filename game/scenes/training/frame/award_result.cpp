/*
 * Shows what one play has brought. ShowResult settles score, rows, grade and ticks at once, and
 * Play then reveals them in time and brings up the button last. Rows are addressed by their place
 * in the day's award list, which DailyAwardList keeps for its rows, too.
 */
#include "game/scenes/training/frame/award_result.h"

#include <algorithm>

#include "game/app/scene_changer.h"
#include "game/data/tables/training_tables.h"
#include "game/scenes/training/frame/counters.h"
#include "game/scenes/training/frame/daily_award_list.h"
#include "game/session/game_state_manager.h"

namespace game::MiniGame {

using engine::Step;
using Awards = std::vector<DailyTrainingAward>;

COMPONENT_NAMED("MiniGameResult", Result, engine::Component, eScrollTime, eClearWaitTime, eGradeWaitTime, score, grade_effect,
                awards, ok, OnClickOk)

static const Awards& Of(const DailyAwardList& list) {
  // Static, because a reference to it is returned. On a day without training the loops over it
  // simply find nothing.
  static const Awards none;
  return list.TrainingData() ? list.TrainingData()->m_AwardDataList : none;
}

void Result::ShowResult(int points, int now_score, int total_score, const std::vector<ResultBonus>& bonuses) {
  Reset();
  ok->SetActive(false);
  score->AddPoint(points);
  // Both scores must be set before the list is built, since its rows are ticked by comparing them
  // with the points needed.
  awards->e_NowScore = now_score;
  awards->e_TotalScore = total_score;
  awards->BuidPrizeList();
  JudgeGrade();
  MarkClearedAwards();
  MarkNewClears(bonuses);
  Play();
}
void Result::Reset() {
  StopSteps();
  score->Reset();
  grade_effect->Reset();
  awards->DeletePrizeList();
  cleared_.clear();
}

// mPoint is already the final score while the count still runs. With bronze at 100 and silver at
// 300, a score of 250 is GOOD and 300 is GREAT; other awards have no say.
void Result::JudgeGrade() {
  m_grade = GRADE::MISS;
  for (auto& award : Of(*awards)) {
    const int type = award.daily_training_award_type;
    if (award.point_cnt > score->mPoint()) continue;
    if (type == DailyTrainingAward::BRONZE) m_grade = std::max(m_grade, GRADE::GOOD);
    if (type == DailyTrainingAward::SILVER) m_grade = GRADE::GREAT;
  }
}
void Result::MarkClearedAwards() {
  const auto& flags = GameStateManager::mDailyTrainingClearFlag;
  for (int i = 0; auto& award : Of(*awards)) {
    // Type 1 has flag 0. A type without a flag keeps the tick that the list gave it.
    const int flag = award.daily_training_award_type - 1;
    if (flag >= 0 && flag < static_cast<int>(flags.size()) && flags[flag]) awards->ClearDisp(i, true);
    ++i;
  }
}
void Result::MarkNewClears(const std::vector<ResultBonus>& bonuses) {
  const Awards& list = Of(*awards);
  for (auto& bonus : bonuses) {
    const auto won = std::ranges::find(list, bonus.daily_training_award_type, &DailyTrainingAward::daily_training_award_type);
    if (won == list.end()) continue;
    cleared_.push_back(won - list.begin());
    // The tick is taken off again so that Play can set it with its animation. This has to come
    // after MarkClearedAwards, which could otherwise tick it too early.
    awards->ClearDisp(cleared_.back(), false);
  }
}

Step<> Result::Play() {
  co_await engine::Until([this] { return score->AnimEnd(); });
  grade_effect->StartEffect(m_grade);
  co_await engine::Seconds(eGradeWaitTime);
  for (int award : cleared_) {
    co_await awards->BringIntoView(award, eScrollTime);
    awards->StartClearAnim(award);
    co_await engine::Seconds(eClearWaitTime);
  }
  ok->SetActive(true);
}

void Result::OnClickOk() {
  Sound::PlayDecideSE();
  SceneChanger::Instance().SceneChange(SceneName::DAILY_TRAINING, true);
}

}  // namespace game::MiniGame
