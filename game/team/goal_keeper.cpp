#include "game/team/goal_keeper.h"

namespace game {

void GoalKeeper::SetBonusCaptaincy(int bonus) {
  mCaptaincyBonus = bonus;
  if (bonus <= 0) return;
  auto best = std::ranges::max_element(mParameters, {}, [this](auto& parameter) { return Boosted(parameter.value); });
  m_captaincyBonusParameter = best - mParameters.begin();
  best->bonus = std::min(bonus, rules().GK_MAX_TACTICAL_BONUS);
}
void GoalKeeper::CancelBonusCaptaincy() {
  mParameters[m_captaincyBonusParameter].bonus = 0;
  mCaptaincyBonus = 0;
}

const std::vector<int>& GoalKeeper::Columns() const {
  using All = PcFootballerData::AbilityData;
  static const std::vector<int> columns = {All::TOUGHNESS, All::SAVING, All::JUMP, All::POSITIONING, All::REACTION,
                                           All::COACHING};
  return columns;
}
void GoalKeeper::ReuseReset() {
  Player::ReuseReset();
  for (auto& parameter : mParameters) parameter.firstHalf = parameter.bonusFirstHalf = 0;
}

}  // namespace game
