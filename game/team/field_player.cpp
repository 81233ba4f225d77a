#include "game/team/field_player.h"

#include <numeric>

#include "game/team/goal_keeper.h"
#include "game/team/team.h"

#pragma clang fp contract(off)   // bonuses are cut off: no processor may round otherwise than the others

namespace game {

int GetBonusPoint(const Rules& rules, int value, int aptitude, float rate) {
  if (rate == 0) return 0;
  const float v = value, bonus = v * 0.1f + v * rate * float(aptitude) * 0.01f + 1.0f;
  return bonus > float(rules.FP_MAX_TACTICAL_BONUS) ? rules.FP_MAX_TACTICAL_BONUS : int(bonus);
}

FieldPlayer::Bonuses GetBonuses(const Rules& rules, const FieldAbilities& boosted, int place, int aptitude,
                                const std::optional<LastLine>& line) {
  FieldPlayer::Bonuses bonuses{};
  auto* row = rules.position_bonuses.Find(Formation::GetPositionBonusID(place));
  if (!row) return bonuses;
  const float rates[] = {row->finish, row->heading, row->control, row->assist, row->vision, row->defense,
                         row->tackle, row->kick_power, row->kick_accuracy, row->speed, row->toughness, row->stamina};
  for (int i = 0; i < FieldPlayer::kCount; ++i) bonuses[i] = GetBonusPoint(rules, boosted[i], aptitude, rates[i]);
  if (!Formation::IsDefender(place)) return bonuses;
  int& defence = bonuses[FieldPlayer::Defence];
  if (!line) return defence = 0, bonuses;
  const float share = rules.DEFENSE_LINE_COACHING_FACTOR * float(line->coaching) / float(std::max(line->defenders, 1));
  defence = std::min(defence + int(share), rules.FP_MAX_TACTICAL_BONUS);
  return bonuses;
}

int FindForCaptaincy(const FieldAbilities& values, const FieldPlayer::Bonuses& bonuses) {
  int winner = 0;
  for (int i = 1; i < FieldPlayer::kCount; ++i)
    if (std::pair(values[i], bonuses[i]) > std::pair(values[winner], bonuses[winner])) winner = i;
  return winner;
}

static FieldAbilities BoostedValues(const FieldPlayer& player) {
  FieldAbilities values;
  for (int i = 0; i < FieldPlayer::kCount; ++i) values[i] = player.Boosted(player.mParameters[i].value);
  return values;
}

// ---- his place

std::optional<LastLine> FieldPlayer::Behind() const {
  if (mDeckLastLine) return mDeckLastLine;
  const GoalKeeper* keeper = mHisTeam ? mHisTeam->GetGoalKeeperData() : nullptr;
  if (!keeper) return std::nullopt;
  return LastLine{keeper->Value(GoalKeeper::Coaching) + keeper->Bonus(GoalKeeper::Coaching), mHisTeam->LastLineNum()};
}
FieldPlayer::Bonuses FieldPlayer::BonusesFor(int place) const {
  const int aptitude = Formation::IsPlace(place) ? mAptitude[place] : 0;
  return GetBonuses(rules(), BoostedValues(*this), place, aptitude, Behind());
}

int FieldPlayer::GetPositionBonusID(int positionId) const {
  return BestPlace(rules(), mFormationID + 1, positionId, [this](int place) {
    const Bonuses bonuses = BonusesFor(place);
    return std::accumulate(bonuses.begin(), bonuses.end(), PlayerPower());
  });
}
void FieldPlayer::SetBonus(int positionId) {
  const int place = GetPositionBonusID(positionId);
  if (!Formation::IsPlace(place)) return;
  mPositionType = place;
  const Bonuses bonuses = BonusesFor(place);
  for (int i = 0; i < kCount; ++i) mParameters[i].bonus = bonuses[i];
}

void FieldPlayer::Positioning(int positionId) {
  if (positionId < FormationData::kFieldSlots) {
    SetBonus(positionId);
    addCaptaincyBonus();
  } else {
    mCaptaincyBonus = 0;
    for (auto& parameter : mParameters) parameter.bonus = 0;
  }
  CalcTotal();
}
void FieldPlayer::CalcTotal() {
  mBonusTotal = SumOfBonuses();
  mTotal = PlayerPower() + mBonusTotal;
}

void FieldPlayer::ExchangeThePosition(FieldPlayer& other) {
  std::swap(mPositionID, other.mPositionID);
  std::swap(mStartingListIndex, other.mStartingListIndex);
  Positioning();
  other.Positioning();
}

// ---- the captain

void FieldPlayer::addCaptaincyBonus() {
  if (mCaptaincyBonus <= 0) return;
  Bonuses bonuses;
  for (int i = 0; i < kCount; ++i) bonuses[i] = mParameters[i].bonus;
  int& bonus = mParameters[FindForCaptaincy(BoostedValues(*this), bonuses)].bonus;
  bonus = std::min(bonus + mCaptaincyBonus, rules().FP_MAX_TACTICAL_BONUS);
}
void FieldPlayer::SetCaptaincyBonus(int bonus, bool recalc) {
  mCaptaincyBonus = bonus;
  if (recalc || (bonus < 1 && mPositionID < FormationData::kFieldSlots)) SetBonus(mPositionID);
  if (recalc) addCaptaincyBonus();
  CalcTotal();
}

// ---- setting him up

const std::vector<int>& FieldPlayer::Columns() const {
  static const std::vector<int> columns = {0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11};
  return columns;
}
void FieldPlayer::SetAptitude(const CommonFootballerData& row) {
  for (size_t place = 0; place < mAptitude.size(); ++place) mAptitude[place] = row.GetPositionBonus(place);
}
void FieldPlayer::ReuseReset() {
  Player::ReuseReset();
  mAptitude = {};
  mPositionType = mFormationID = mTotal = mBonusTotal = 0;
  mDeckLastLine.reset();
  for (auto& parameter : mParameters) parameter.bonus = parameter.bonusFirstHalf = 0;
}

}  // namespace game
