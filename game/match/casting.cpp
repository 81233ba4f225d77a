#include "game/match/casting.h"

#include <algorithm>

#pragma clang fp contract(off)   // no processor may round otherwise than the others

namespace game {

using Row = FinishPatternPlayerSelection;
using Role = FinishPattern::PlayerRole;

// ---- how good they are

static int Weighed(const std::vector<Player::Parameter>& parameters, const std::span<const float> weights, const auto& boosted) {
  int sum = 0;
  for (size_t i = 0; i < weights.size(); ++i)
    if (weights[i] != 0) sum += int(weights[i] * float(boosted(parameters[i].value) + parameters[i].bonus));
  return sum;
}

int Casting::MentalPart(int mental, float weight) const {
  return int(match_.rules().MENTAL_TOUGHNESS_RATIO * float(mental) * weight);
}

int Casting::CalculateParam(const Player* footballer, const Row* row) const {
  if (!footballer || !row) return 0;
  auto& weights = row->referenceAbilitys;
  const std::array<float, GoalKeeper::kCount> keepers{weights[Row::Toughness], weights[Row::Saving], weights[Row::Jump],
                                                      weights[Row::Positioning], weights[Row::Reaction], 0};
  const auto of_place = footballer->IsKeeper() ? std::span<const float>(keepers)
                                               : std::span<const float>(weights).first(FieldPlayer::kCount);
  const int sum = Weighed(footballer->mParameters, of_place, [&](int value) { return footballer->Boosted(value); }) +
                  MentalPart(footballer->mMental, row->talent_mental_toughness) +
                  GetLastChanceMentalBonus(footballer->mMental);
  return row->energy_flag ? int(footballer->mEnergy / footballer->mMaxEnergy * float(sum)) : sum;
}

// Everybody grows with the last chance of a match, if it is for the side that is behind.
int Casting::GetLastChanceMentalBonus(int mental) const {
  auto& result = match_.mGameResult;
  const bool is_last = match_.mIsSecondHalf && chance_.mChanceIndex == Match::CHANCES_PER_HALF - 1;
  const bool is_behind = chance_.mIsPlayerTeamOffence ? result.playerTeamScore < result.opposingTeamScore
                                                      : result.opposingTeamScore < result.playerTeamScore;
  return is_last && is_behind ? MentalPart(mental, 1) : 0;
}

int Casting::SelectionRoll(const Player* footballer, const Row& row) {
  const float power = float(CalculateParam(footballer, &row));
  return int(match_.random.RandomFloat(power, match_.rules().PLAYER_SELECT_RANDOM_FACTOR * power));
}

// ---- who gets a part

int Casting::FindBestInGroup(const Row& row, int group, bool log, int threshold) {
  if (row.player_role < 1 || row.player_role >= int(Role::Max) || group < 0 || group > Team::All) return 0;
  const bool attacks = IsAttackerRow(row);
  const Team& team = *(attacks ? chance_.OffenceTeam() : chance_.DefenceTeam());
  auto& noted = chance_.mChanceResultLog;
  if (group == Team::All) (attacks ? noted.m_IsAddAllAttacker : noted.m_IsAddAllDefender) = true;

  std::vector<int> slots = team.mRoleIndex[group];
  if (row.position_role_group1_order == Row::HighIndex) std::ranges::reverse(slots);
  int best = threshold, found = 0;
  for (int slot : slots) {
    const Player* footballer = team.GetFieldPlayerData(slot);
    const int member = Team::MemberID(footballer);
    if (log && group != Team::All) (attacks ? noted.m_GroupOffencePlayer : noted.m_GroupDefencePlayer).push_back(member);
    if (chance_.IsBound(member)) continue;
    const int score = SelectionRoll(footballer, row);
    if (score <= best) continue;
    best = score, found = member;
    if (row.position_role_group1_order != Row::None) break;   // the first who is free
  }
  return found;
}

int Casting::SelectRolePlayerFromGroup(const Row& row, int group, bool log, int threshold) {
  if (int taken = chance_.GetRolePlayerId(Role(row.player_role))) return taken;
  const int found = FindBestInGroup(row, group, log, threshold);
  if (found) Bind(found, row, log);
  return found;
}

int Casting::SelectRolePlayer(const Row& row, bool log) {
  const int found = SelectRolePlayerFromGroup(row, row.position_role_group1, log, -1);
  if (found || row.position_role_group1 == Team::All) return found;
  return SelectRolePlayerFromGroup(row, Team::All, log, -1);
}

// The attacking keeper has come along, and plays the part unless a teammate does it better.
int Casting::SelectAgainstKeeper(const Row& field_row, const Row& keeper_row) {
  const Player* keeper = chance_.OffenceTeam()->GetGoalKeeperData();
  const int found = SelectRolePlayerFromGroup(field_row, field_row.position_role_group1, true,
                                              CalculateParam(keeper, &keeper_row));
  if (found || !keeper) return found;
  Bind(keeper->mMemberID, keeper_row);
  return keeper->mMemberID;
}

void Casting::Bind(int member_id, const Row& row, bool log) {
  chance_.SetRolePlayer(Role(row.player_role), member_id);
  if (log) LogRolePlayer(member_id, row);
}

void Casting::LogRolePlayer(int member_id, const Row& row) {
  auto& log = chance_.mChanceResultLog;
  switch (Role(row.player_role)) {
    case Role::LastPasser: log.m_LastPasser = member_id; break;
    case Role::Shooter: log.m_Shooter = member_id; break;
    case Role::ShooterOpponent: log.m_ShooterOpponent = member_id; break;
    case Role::Dummy: case Role::Keeper: case Role::SecondFreeKicker: break;
    default: (IsAttackerRow(row) ? log.m_OffencePlayer : log.m_DefencePlayer).push_back(member_id);
  }
}

// ---- steps

void Casting::SelectDuelPlayers(Rows rows, Duel& duel) {
  auto is_with_keeper = [](const Row* row, Row::PlayerType type) {
    return row && row->scene_type == Row::IncludeGK && row->player_type == type;
  };
  const Row* keeper_row = nullptr;
  for (const Row* row : rows) if (is_with_keeper(row, Row::GoalKeeper)) keeper_row = row;
  for (const Row* row : rows) {
    if (!row) continue;
    const int member = keeper_row && is_with_keeper(row, Row::FieldPlayer) ? SelectAgainstKeeper(*row, *keeper_row)
                                                                          : SelectRolePlayer(*row, true);
    Player*& side = IsAttackerRow(*row) ? duel.attacker : duel.defender;
    if (member && !side) side = chance_.GetPlayer(member);
  }
}

void Casting::PickDuelRows(Rows rows, Duel& duel) {
  for (const Row* row : rows) {
    if (!row) continue;
    if (!IsAttackerRow(*row)) duel.defender_row = row;
    else if (row->scene_type == Row::Normal) duel.attacker_row = row;
    else if (row->scene_type == Row::IncludeGK && duel.attacker &&
             duel.attacker->IsKeeper() == (row->player_type == Row::GoalKeeper)) duel.attacker_row = row;
  }
}

void Casting::BindStepRoles(int step) {
  const int kick = int(FinishPattern::ShotType::Kick);
  for (auto* row : match_.rules().playbook().GetFinishPatternPlayerSelection(chance_.mFinishPatternId, step, kick))
    SelectRolePlayer(*row, false);
}

int Casting::FindBest(const Row& row) {
  const int found = FindBestInGroup(row, row.position_role_group1, true, -1);
  return found ? found : FindBestInGroup(row, Team::All, true, -1);
}

Casting::Rows Casting::SelectKickOrHeadShooter(int pattern_id, int step) {
  using enum FinishPattern::ShotType;
  auto& playbook = match_.rules().playbook();
  const Rows kicks = playbook.GetFinishPatternPlayerSelection(pattern_id, step, int(Kick));
  const Rows heads = playbook.GetFinishPatternPlayerSelection(pattern_id, step, int(Head));
  if (kicks.empty() || heads.empty()) {
    chance_.mShotType = heads.empty() ? Kick : Head;
    return heads.empty() ? kicks : heads;
  }
  const int kicker = FindBest(*kicks[0]), header = FindBest(*heads[0]);
  const bool is_high = CalculateParam(chance_.GetPlayer(kicker), kicks[0]) < CalculateParam(chance_.GetPlayer(header), heads[0]);
  chance_.mShotType = is_high ? Head : Kick;
  const Rows rows = is_high ? heads : kicks;
  if (int shooter = is_high ? header : kicker) Bind(shooter, *rows[0]);
  return rows;
}

}  // namespace game
