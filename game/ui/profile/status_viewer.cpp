#include "game/ui/profile/status_viewer.h"

#include "engine/core/component.h"
#include "game/models/team_define.h"
#include "game/team/player.h"
#include "game/ui/kit/ex_gauge.h"
#include "game/ui/profile/parameters.h"

namespace game {

COMPONENT(ParameterLabel, engine::Component, eParam, eIsShortSkillName, full_gauge)
COMPONENT(StatusViewer, engine::Component, eLabel, eParamLabel, with_talents, plain, scaled)

using Label = PlayerInformationText;

// ---- one row

static bool IsReversed(const Player& player, const Player& other) {
  constexpr int bench = TeamDefine::INDEX_START_BENCH, reserves = TeamDefine::INDEX_START_RESERVER;
  if (player.mPositionID < bench) return other.mPositionID >= bench;
  return player.mPositionID < reserves && other.mPositionID >= reserves;
}
static ParamNumber::Show ArrowFor(int value, int other, bool reversed) {
  if (value == -1 || other == -1 || value == other) return ParamNumber::ALL;
  return (other > value) == reversed ? ParamNumber::RISE : ParamNumber::FALL;
}

void ParameterLabel::SetUp(int row, const Player& player, int label, const engine::Color& color, const Player* other,
                           bool is_role_panel) {
  if (label >= Label::SKILL1 && label <= Label::SETPLAY_SKILL) {
    const int slot = label - Label::SKILL1;
    return eParam->SetText(row, eIsShortSkillName ? player.GetSkillShortNameByIndex(slot) : player.GetSkillNameByIndex(slot));
  }
  if (label == Label::PASSIVE_SKILL) return eParam->SetText(row, player.mPassiveSkill.ShortName());
  const int slot = PlayerParameter::SlotOf(label);
  if (slot == PlayerParameter::Invalid) return;
  ParamNumber::Show arrow = ParamNumber::ALL;
  if (auto* number = other ? eParam->GetParamNumber(row) : nullptr) {
    const bool reversed = is_role_panel || IsReversed(player, *other);
    arrow = ArrowFor(PlayerParameter::ValueOf(player, slot), PlayerParameter::ValueOf(*other, slot), reversed);
    number->SetReverseIcon(reversed);
    eParam->SetReverseArrow(reversed);
  }
  ShowNumber(row, player, label, color, arrow);
}

void ParameterLabel::ShowNumber(int row, const Player& player, int label, const engine::Color& color,
                                ParamNumber::Show arrow) {
  const int slot = PlayerParameter::SlotOf(label);
  const bool is_talent = slot == PlayerParameter::Mental || slot == PlayerParameter::Captaincy;
  auto& texts = PlayerParameter::textData;
  eParam->SetNumber(row, texts[slot], is_talent ? "" : texts[slot + 1], color, arrow);
  auto* number = eParam->GetParamNumber(row);
  if (auto* gauge = number ? number->object().GetBelow<ExGauge>() : nullptr) {
    const bool is_known = !texts[slot].empty() && std::isdigit(static_cast<unsigned char>(texts[slot][0]));
    gauge->object().SetActive(!is_talent);   // they are counted in other measures
    gauge->SetPoint(is_known ? PlayerParameter::ValueOf(player, slot) : 0, full_gauge, true);
  }
}

// ---- all of them

std::vector<int> StatusViewer::LabelsOf(bool keeper) const {
  using Define = PlayerParameterDefine;
  Define::Rows rows = keeper ? Define::GOALKEEPER_COMPARE_VIEW_SETTING() : Define::FIELD_PLAYER_COMPARE_VIEW_SETTING();
  if (!with_talents) rows.resize(rows.size() - 2);
  for (int& row : rows) row = Define::GetLabelType(row);
  return rows;
}
void StatusViewer::SetPlayerParams(const Player& player) {
  if (eLabel) eLabel->SetView(player.IsKeeper());
  eParamLabel->eParam->SetView(player.IsKeeper());
  int row = 0;
  for (int label : LabelsOf(player.IsKeeper()))
    eParamLabel->SetUp(row++, player, label, Label::IsScaled(label, player) ? scaled : plain);
}

}  // namespace game
