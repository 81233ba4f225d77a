#include "game/ui/footballers/panel_header.h"

#include "engine/core/component.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/data/constants.h"
#include "game/data/say.h"
#include "game/session/tilk_utility.h"
#include "game/team/team.h"
#include "game/ui/footballers/player_facts.h"
#include "game/ui/kit/colors.h"

namespace game::FormationPanel {

COMPONENT(HeaderParam, engine::Component, eTotal, eBonus, eFieldEffect, m_bonusLabel, e_fieldEffectBonusText)
COMPONENT(HeaderStamina, engine::Component, eGauge, e_gaugeImg, eTiredText)

static std::string Added(int value) {
  const int digits = GameConstantDataManager::Get("MAX_PLAYER_POWER_DIGITS")->intValue;
  const std::string text = Say("MSG_FORMATION_T_HUMBNAIL_PARAM_02", value);
  return TilkUtility::ControlDigits(text, digits + 1);
}

void HeaderParam::SetBonusParam(const Player& player) {
  const bool is_told = player.mHisTeam && player.mHisTeam->mTeamType != TeamDefine::OPPOSE;
  const int bonus = is_told ? BonusOf(player) : 0;
  m_bonusLabel->SetText(bonus ? Added(bonus) : "");
  eBonus->SetActive(with_additions_ && bonus);
}
void HeaderParam::SetFieldEffectParam(const Player& player) {
  eFieldEffect->SetActive(with_additions_ && player.IsFieldEffect());
  if (player.IsFieldEffect())
    e_fieldEffectBonusText->SetText(Added(player.PlayerFieldEffectBoostedPower() - player.OrgPlayerPower()));
}
void HeaderParam::SetShowType(bool with_total, bool with_additions) {
  with_additions_ = with_additions;
  eTotal->SetActive(with_total);
  eBonus->SetActive(with_additions && !m_bonusLabel->text.empty());
}

void HeaderStamina::SetParam(const Player& player, bool is_field) {
  eGauge->SetActive(is_field);
  if (!is_field || player.mMaxEnergy <= 0) return;
  const float least = MatchConstantDataManager::GetFloatValue("STAMINA_DISPLAY_OFFSET"), most = player.mMaxEnergy;
  UpdateGauge(least + (most - least) * player.mEnergy / most, most);
}
void HeaderStamina::SetForceGaugeParam(float share, bool visible) {
  UpdateGauge(std::clamp(share, 0.f, 1.f) * 100, 100);
  eGauge->SetActive(visible);
}
void HeaderStamina::UpdateGauge(float value, float max) {
  static constexpr engine::Color kFresh = Hex(0x2fa866), kTired = Hex(0xf6c42c), kSpent = Hex(0xe5484d);
  const float share = value / max;
  e_gaugeImg->SetColor(share >= 0.6f ? kFresh : share >= 0.35f ? kTired : kSpent);
  e_gaugeImg->SetFill(share);
  if (!eTiredText) return;
  const int shown = std::lround(value);
  eTiredText->SetText(shown ? std::to_string(shown) : "");
}

}  // namespace game::FormationPanel
