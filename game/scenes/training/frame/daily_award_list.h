#pragma once
// The prizes of today's training: what each takes, what it is, and a tick on those that are reached.
//
//   list->e_NowScore = 45, list->e_TotalScore = 210;
//   list->BuidPrizeList();
//   list->StartClearAnim(2);   // the third row has just been won
#include <vector>

#include "engine/core/component.h"
#include "engine/motion/tween.h"
#include "game/data/tables/training_tables.h"

namespace engine { class Animator; class ScrollView; class Text; }

namespace game {

class DailyAwardPrizePanel : public engine::Component {   // a row
 public:
  enum class IconType { INVALID = -1, GOLD, SILVER, COPPER, BLUE, NUM };
  enum class AnimType { NORMAL, IN, WAIT };
  void SetPrizeIconNo(IconType icon);
  void SetScoreText(const std::string& text);
  void SetAwardText(const std::string& text);
  void SetDispClearIcon(bool on);
  void SetAnimTriggerClearIcon(AnimType type);   // while its tick is shown
  std::vector<engine::Ref<engine::GameObject>> e_PrizeIcon;   // by type
  engine::Ref<engine::Text> e_AwardText, e_ScoreText;
  engine::Ref<engine::GameObject> e_ClearIcon;
  engine::Ref<engine::Animator> e_ClearAnimator;
  void Describe(engine::Fields& fields) override;
};

class DailyAwardList : public engine::Component {
 public:
  void BuidPrizeList();                      // anew; no rows on a day without prizes
  void DeletePrizeList();
  void ClearDisp(int row, bool on);          // its tick. They are counted as in the table, also those that aren't shown
  void StartClearAnim(int row);
  engine::Tween BringIntoView(int row, double seconds);
  int PrizeNum() const;                      // of rows
  bool IsComplete() const { return PrizeNum() == m_CrearCnt; }
  const MasterRow<DailyTrainingScheduleData>& TrainingData() const { return m_trainingData; }   // or none
  // With as many more, and coaches so many ranks better, as campaigns want it. Empty for what nobody knows.
  static std::string GetItemName(const AwardItem& award, int count_bonus, int rank_up);

  int e_NowScore = 0, e_TotalScore = 0;      // of this play, and of the day
  engine::Ref<engine::ScrollView> e_ScrollRect;
  engine::Ref<DailyAwardPrizePanel> e_DailyPrizeTemplate;   // what each row is a copy of
  void Describe(engine::Fields& fields) override;

 private:
  struct Campaigns;
  void AddRow(const DailyTrainingAward& award, const Campaigns& campaigns);
  DailyAwardPrizePanel* Row(int row) const;   // or none
  std::vector<engine::Ref<DailyAwardPrizePanel>> m_PrizeList;   // nobody for those that aren't shown
  MasterRow<DailyTrainingScheduleData> m_trainingData;
  int m_CrearCnt = 0;
};

}  // namespace game
