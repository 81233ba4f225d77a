/*
 * Shows a team's strength as a total and its parts, each a figure that counts from its last value
 * to the new one. The presenter is told when a team's status changes, but reads the team now
 * showing instead of the one it is handed. When the side changes, the figures forget first, so
 * that the difference between two teams isn't told as a gain or a loss.
 */
#include "game/ui/teams/team_strength.h"

#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/game_common_manager.h"
#include "game/data/constants.h"
#include "game/data/say.h"
#include "game/session/team_manager.h"
#include "game/ui/kit/colors.h"

namespace game {

COMPONENT(TeamStrengthNumView, engine::Component, number, change, arrow, changed)
COMPONENT(TeamStrengthUiPresenter, engine::Component, e_total, e_base, e_bonus, e_fieldBonusText, e_fieldBonus)

static constexpr const char* kTotal = "MSG_FORMATION_T_HEADER_SUM_TEAMPARAM_01";
static constexpr const char* kBase = "MSG_FORMATION_T_HEADER_SUM_TEAMPARAM_01_SUBTOTAL_01";
static constexpr const char* kBonus = "MSG_FORMATION_T_HEADER_SUM_TEAMPARAM_01_SUBTOTAL_02";

// Only the first digits of what is longer than its place.
static std::string Words(int value, std::string_view format) {
  // Digits are cut before the separators are put in: with a limit of 6, 1234567 is shown as
  // 123456.
  const size_t digits = GameConstantDataManager::GetOrDefault("MAX_TEAM_STRENGTH_DIGITS", 6);
  const int shown = std::stoi(std::to_string(value).substr(0, digits));
  return Say(format, GameCommonManager::GetCommaString(shown));
}

// ---- a figure

void TeamStrengthNumView::Show(int value, std::string_view format) {
  // The target is stored at once, not when the counting ends. If 5200 is followed by 5100 while
  // the figure is still on its way up, counting starts again from 5200 and the change told is 100
  // down.
  const int before = std::exchange(value_, value);
  if (before == value) return;
  counting_.Stop();
  if (!before || !active()) return number->SetText(Words(value, format));
  // The format is only a view and is read until the counting ends, so callers must pass text that
  // lives that long, as the constants above do.
  const auto count = [this, format](float now) { number->SetText(Words(std::lround(now), format)); };
  counting_ = engine::TweenValue(object(), float(before), float(value), count,
                                 {.seconds = 0.5, .ease = engine::Ease::OutCubic});
  TellChange(value - before);
}
void TeamStrengthNumView::ShowText(const std::string& text) {
  Forget();
  number->SetText(text);
}
void TeamStrengthNumView::TellChange(int by) {
  if (!changed) return;
  const engine::Color color = by > 0 ? Colors::kGo : Colors::kSentOff;
  change->SetText(GameCommonManager::GetCommaString(std::abs(by)));
  change->SetColor(color);
  arrow->SetColor(color);
  arrow->object().SetScale({1, by > 0 ? 1.f : -1.f, 1});
  // A fade left from an earlier change would go on lowering alpha and take the new change away too
  // soon.
  telling_.Stop();
  changed->SetAlpha(1);
  telling_ = engine::FieldTo(*changed, "alpha", 0, {.seconds = 0.2, .delay = 3});
}
void TeamStrengthNumView::Forget() {
  value_ = 0;
  counting_.Stop();
  telling_.Stop();
  if (changed) changed->SetAlpha(0);
}

// ---- all of them

void TeamStrengthUiPresenter::OnStart() {
  const auto show = [this](const Team&) {
    if (auto& shown = TeamManager::GetInstance().mNowShowing) SetParam(*shown);
  };
  TeamManager::mOnStatus.Subscribe(this, show);
  if (auto& shown = TeamManager::GetInstance().mNowShowing) SetParam(*shown);
}
void TeamStrengthUiPresenter::Begin(const Team& team) {
  for (auto& figure : {e_total, e_base, e_bonus}) figure->Forget();
  // Has to be set before SetParam, which comes back here as long as the side differs: the two
  // would call each other without end.
  whose_ = team.mTeamType;
  SetParam(team);
}
void TeamStrengthUiPresenter::SetParam(const Team& team) {
  if (team.mTeamType != whose_) return Begin(team);
  const int pitch = team.mTotalFieldEffectBonus;
  const bool is_opponent = team.mTeamType == TeamDefine::OPPOSE;
  e_fieldBonus->SetActive(pitch > 0 && !is_opponent);
  if (is_opponent && !GameConstantDataManager::Get("DRAW_OPPPSING_STATUS")->intValue) {
    const std::string unknown = Say("MSG_PLAYERSTATUS_T_QUESTION_03");
    for (auto& figure : {e_total, e_base, e_bonus}) figure->ShowText(unknown);
    return;
  }
  e_total->Show(team.mTotalParameter, kTotal);
  // What is left of the total without bonus and pitch: 50000 in all with 3000 and 2000 of these
  // gives 45000.
  e_base->Show(team.mTotalParameter - team.mTotalBonus - pitch, kBase);
  e_bonus->Show(team.mTotalBonus, kBonus);
  e_fieldBonusText->SetText(Words(pitch, kBonus));
}

}  // namespace game
