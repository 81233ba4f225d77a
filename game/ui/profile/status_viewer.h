#pragma once
// The list of what a footballer can do: a name, a value, a bonus and a gauge in each row.
//
//   PlayerParameter::GetPlayerParameters(*player, false);
//   list->SetPlayerParams(*player);
#include "game/ui/profile/param_set.h"
#include "game/ui/widgets/label_set.h"

namespace game {

class Player;

// Writes one row of a ParamSet: a value with its bonus, or the name of a skill.
class ParameterLabel : public engine::Component {
 public:
  engine::Ref<ParamSet> eParam;
  bool eIsShortSkillName = false;
  float full_gauge = 154;         // the value that fills a row's gauge, where it has one

  // Against another footballer, an arrow tells who has more. On a panel of roles, and for a change between pitch, bench
  // and reserves, it is the other way round: what would be won by it.
  void SetUp(int row, const Player& player, int label, const engine::Color& color, const Player* other = nullptr,
             bool is_role_panel = false);
  bool StartEnd() const { return eParam && eParam->StartEnd(); }
  void Describe(engine::Fields& fields) override;

 private:
  void ShowNumber(int row, const Player& player, int label, const engine::Color& color, ParamNumber::Show arrow);
};

class StatusViewer : public engine::Component, public ParameterLabels {
 public:
  engine::Ref<LabelSet> eLabel;
  engine::Ref<ParameterLabel> eParamLabel;
  bool with_talents = false;      // mentality and captaincy at its end
  engine::Color plain = TeamDefine::BASE_COLOR, scaled = TeamDefine::BUFF_COLOR;   // scaled: by the field they play on

  void SetPlayerParams(const Player& player);
  std::vector<int> FieldLabels() const override { return LabelsOf(false); }
  std::vector<int> KeeperLabels() const override { return LabelsOf(true); }
  std::vector<int> SkillLabels() const override { return {}; }
  void Describe(engine::Fields& fields) override;

 private:
  std::vector<int> LabelsOf(bool keeper) const;
};

}  // namespace game
