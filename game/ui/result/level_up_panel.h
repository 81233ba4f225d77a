#pragma once
// A footballer who has learnt: his levels before and after, and how far he is. One who has a panel to himself rises while one
// looks on; a touch anywhere jumps to the end.
#include "engine/core/object.h"
#include "game/data/table.h"
#include "game/ui/result/level_up_report_data.h"

namespace engine { class Text; }

namespace game {

class ExGauge;
class FootballerCard;
struct FootballerLevelData;

class LevelUpPanel : public engine::Component {
 public:
  using Param = LevelUpReportData::ListItemParam;
  void SetParam(const Param& param, bool has_ground);
  bool IsLevelupEnd() const { return mState != STATE::UP_WAIT; }

  float eGuageRate = 1;   // levels that it fills in a second
  engine::Ref<FootballerCard> card;
  engine::Ref<engine::GameObject> eIconFlag, e_textBG, awake_mark;
  engine::Ref<engine::Text> eNameText, eAwakeText, eLevelText, eLevelUpText, eGetExpNumText, eTotalNumExpText, eNextLevelNumText;
  engine::Ref<ExGauge> eGaugeYellow;
  void Describe(engine::Fields& fields) override;

 private:
  enum class STATE { NONE, UP_WAIT, WAIT };
  void OnFrame() override;
  void SetFootBaller();
  void ReachLevel(int level);
  void Climb(double experience);
  void JumpToEnd();
  void ShowNumbers();
  bool IsAtLastLevel() const { return drawLevel >= mParam.mNewLevel; }

  Param mParam;
  int rarity_ = 0, drawLevel = 0;          // the level that is shown
  double levelExperience = 0;              // within it
  int64_t levels_passed_ = 0;              // the experience of those that he has left behind, from the old total on
  MasterRow<FootballerLevelData> levelData;
  STATE mState = STATE::NONE;
};

}  // namespace game
