#include "game/match/duels.h"

#include <algorithm>

#pragma clang fp contract(off)   // no processor may round otherwise than the others

namespace game {

using Pattern = FinishPatternsData;
using Role = FinishPattern::PlayerRole;

// ---- energy

static void Lose(Player& footballer, int energy) { footballer.mEnergy = std::max(footballer.mEnergy - float(energy), 1.f); }

void Duels::ConsumeEnergy(Player* footballer) {
  if (!footballer) return;
  if (footballer->IsKeeper()) {
    const int most = int(match_.rules().GK_VIRTUAL_STAMINA);
    Lose(*footballer, most ? 2 * static_cast<GoalKeeper*>(footballer)->Total() / most : 0);
    return;
  }
  auto& player = static_cast<FieldPlayer&>(*footballer);
  const int stamina = player.Value(FieldPlayer::Stamina) + player.Bonus(FieldPlayer::Stamina);
  Lose(player, stamina >= 1 ? (player.mTotal - stamina) / stamina : 0);
}
void Duels::GiveSkillDamage(Player* footballer) {
  if (footballer) Lose(*footballer, int(match_.rules().DAMAGE_BY_SKILLS));
}
void Duels::HurtBySkills(const Meeting& m, bool is_defender_guarded) {
  using E = SkillEmittersData;
  if (m.attack.Gives(&E::prop_give_damage) && !m.defence.Gives(&E::prop_avoid_damage) && !is_defender_guarded)
    GiveSkillDamage(m.who.defender);
  if (m.defence.Gives(&E::prop_give_damage) && !m.attack.Gives(&E::prop_avoid_damage)) GiveSkillDamage(m.who.attacker);
}

// ---- powers

static bool IsCounter(int pattern) {
  return pattern == Pattern::CtoC_Counter || pattern == Pattern::CtoL_TwoTopCounter || pattern == Pattern::CtoR_TwoTopCounter;
}
static bool IsTikiTaka(int pattern) { return pattern == Pattern::LtoC_TikiTaka || pattern == Pattern::RtoC_TikiTaka; }

static bool HasFiveBacks(const Team& team) {
  return team.LastLineNum() == int(team.rules().FIVE_BACK_LAST_LINE_NUMBER);
}

int Duels::AttackBase(const Duel& duel) const {
  if (!duel.attacker) return 0;
  auto& rules = match_.rules();
  const Team& team = *chance_.OffenceTeam();
  const bool is_counter = IsCounter(chance_.mFinishPatternId);
  const int formation = team.SelectedFormationIndex();
  const float five_backs = is_counter && HasFiveBacks(team) ? rules.FIVE_BACK_COUNTER_ATTACK_BOOSTER / 100 : 1;
  const float two_tops = is_counter && (formation == 8 || formation == 26) ? rules.X_X_1_1_COUNTER_ATTACK_BOOSTER / 100 : 1;
  return int(five_backs * float(casting_.CalculateParam(duel.attacker, duel.attacker_row)) * two_tops) + carry_over_margin_;
}
int Duels::DefenceBase(const Duel& duel) const {
  if (!duel.defender) return 0;
  const bool is_boosted = IsTikiTaka(chance_.mFinishPatternId) && HasFiveBacks(*chance_.DefenceTeam());
  const float booster = is_boosted ? match_.rules().FIVE_BACK_TIKI_TAKA_DEFENSE_BOOSTER / 100 : 1;
  return int(booster * float(casting_.CalculateParam(duel.defender, duel.defender_row)));
}
int Duels::Roll(int base) {
  return int(match_.random.RandomFloat(float(base), match_.rules().PLAY_RANDOM_FACTOR * float(base)));
}

Duels::Meeting Duels::Meet(int step, const Duel& duel) {
  Meeting meeting{duel, {skills_.At(FinishPattern::OffenseEmitStep(step))}, {skills_.At(FinishPattern::DefenseEmitStep(step))}};
  const int attack = AttackBase(duel), defence = DefenceBase(duel);
  meeting.attack.rolled = Roll(attack);
  meeting.defence.rolled = Roll(defence);
  chance_.mSuccessRateLogs[step] = {meeting.attack.rolled - carry_over_margin_, meeting.attack.Intensity(),
                                    meeting.defence.Total(), meeting.defence.skill != nullptr};
  chance_.mStepMargins[step] = meeting.attack.Total() - meeting.defence.Total();
  return meeting;
}

// ---- a step

bool Duels::RunAttackStep(int pattern_id, int step, ShotType shot_type, bool spend_energy_first) {
  is_step_intercepted_ = false;
  auto rows = match_.rules().playbook().GetFinishPatternPlayerSelection(pattern_id, step, int(shot_type));
  if (shot_type == ShotType::KickOrHead) {
    rows = casting_.SelectKickOrHeadShooter(pattern_id, step);
    shot_type = chance_.mShotType;
  }
  if (rows.empty()) return false;
  Duel duel;
  AppointPasser(pattern_id, step, duel);
  casting_.SelectDuelPlayers(rows, duel);
  Casting::PickDuelRows(rows, duel);
  BeginStep(step, duel);
  if (spend_energy_first) {
    ConsumeEnergy(duel.attacker);
    ConsumeEnergy(duel.defender);
    energy_step_ = step;
  }
  ShowSkills({match_.rules().playbook().FinishPatternIDtoCutSceneID(pattern_id), {}, shot_type}, step, duel);
  duels_[step] = duel;
  return !TryIntercept(step, duel) && ResolveDuel(step);
}

// Corners and indirect free kicks belong to whom the team has appointed.
void Duels::AppointPasser(int pattern_id, int step, Duel& duel) {
  int role = Team::None;
  if (step == 1 && (pattern_id == Pattern::L_CornerKick || pattern_id == Pattern::L_ShortCorner)) role = Team::LeftCornerKick;
  if (step == 1 && (pattern_id == Pattern::R_CornerKick || pattern_id == Pattern::R_ShortCorner)) role = Team::RightCornerKick;
  if (step == 11 && (pattern_id == Pattern::L_IndirectFreeKick || pattern_id == Pattern::R_IndirectFreeKick))
    role = Team::ShortFreeKick;
  duel.attacker = chance_.AppointedTo(role);
  if (!duel.attacker) return;
  chance_.SetRolePlayer(Role::LastPasser, duel.attacker->mMemberID);
  chance_.mChanceResultLog.m_LastPasser = duel.attacker->mMemberID;
  chance_.mIsRoleTakerShot = true;
}

void Duels::BeginStep(int step, const Duel& duel) {
  chance_.mStepSelections[step] = {duel.attacker_row, duel.defender_row};
  if (duel.attacker) chance_.mAttackerEnergies[step] = duel.attacker->mEnergy;
  if (duel.defender) chance_.mDefenderEnergies[step] = duel.defender->mEnergy;
}

void Duels::ShowSkills(const ChanceSkills::Moment& moment, int step, Duel& duel) {
  using Moment = ChanceSkills::Moment;
  const Moment attack{moment.scene, FinishPattern::OffenseEmitStep(step), moment.shot_type};
  const Moment defence{moment.scene, FinishPattern::DefenseEmitStep(step), moment.shot_type};
  auto shows = [&](const Moment& when, Player* footballer, const FinishPatternPlayerSelection* row) {
    return footballer && row && skills_.TryEmitSkill(when, *footballer, row->energy_flag);
  };
  const bool attacker_shows = shows(attack, duel.attacker, duel.attacker_row);
  const bool defender_shows = shows(defence, duel.defender, duel.defender_row);
  auto& log = chance_.mChanceResultLog;
  if (!attacker_shows) LetTeammateTakeOver(attack, duel.attacker, duel.attacker_row, log.m_OffencePlayer);
  if (!defender_shows) LetTeammateTakeOver(defence, duel.defender, duel.defender_row, log.m_DefencePlayer);
  if (auto* skill = skills_.At(attack.step)) skills_.ChainSkill(*skill, *duel.attacker);
  if (auto* skill = skills_.At(defence.step)) skills_.ChainSkill(*skill, *duel.defender);
}
void Duels::LetTeammateTakeOver(const ChanceSkills::Moment& moment, Player*& footballer,
                                const FinishPatternPlayerSelection* row, std::vector<int>& noted) {
  if (!footballer || !row) return;
  Player* teammate = skills_.TryEmitSupportSkill(moment, *row);
  if (!teammate) return;
  std::erase(noted, footballer->mMemberID);
  footballer = teammate;
}

bool Duels::TryIntercept(int step, const Duel& duel) {
  auto* skill = skills_.At(FinishPattern::DefenseEmitStep(step));
  if (!skill || skill->prop_intercept <= 0) return false;
  is_step_intercepted_ = chance_.mIsIntercepted = true;
  chance_.mInterceptorId = duel.defender->mMemberID;
  chance_.mInterceptSkillId = duel.defender->GetSkillDataIDByLogicID(skill->skill_logic_id);
  return true;
}

bool Duels::ResolveDuel(int step) {
  const Meeting meeting = Meet(step, duels_[step]);
  carry_over_margin_ = chance_.mStepMargins[step];
  HurtBySkills(meeting, false);
  if (match_.mIsTutorialMatch) return chance_.mIsPlayerTeamOffence;
  const bool is_cleared = meeting.defence.skill && ChanceSkills::GetBasePropType(*meeting.defence.skill) == ChanceSkills::Clear;
  if (is_cleared && (meeting.attack.skill || skills_.mIsLeadToShotEmitted)) {
    Clear(step);
    return false;
  }
  if (meeting.who.attacker && meeting.who.defender)
    ConsumeEnergy(meeting.IsWon() ? meeting.who.attacker : meeting.who.defender);
  return (meeting.IsWon() && !is_cleared) || skills_.mIsLeadToShotEmitted;
}

// The defender undoes the attack's skill, and all that promised a shot: what they have decided is decided again.
void Duels::Clear(int step) {
  int from = step;
  if (skills_.mIsLeadToShotEmitted) from = skills_.CancelLeadToShotSkills(step);
  skills_.Erase(FinishPattern::OffenseEmitStep(step));
  ReplaySteps(from, step);
}

void Duels::ReplaySteps(int from, int to) {
  for (int step = to; step >= from; --step) {
    if (duels_[step].attacker) duels_[step].attacker->mEnergy = chance_.mAttackerEnergies[step];
    if (duels_[step].defender) duels_[step].defender->mEnergy = chance_.mDefenderEnergies[step];
  }
  carry_over_margin_ = from < 2 ? 0 : chance_.mStepMargins[from - 1];
  for (int step = from; step <= to; ++step) {
    if (chance_.mStepSelections[step].empty()) continue;
    if (step == energy_step_) {
      ConsumeEnergy(duels_[step].attacker);
      ConsumeEnergy(duels_[step].defender);
    }
    ResolveDuel(step);
  }
}

// ---- a foul

bool Duels::CheckFoul(int pattern_id, int step, ShotType shot_type) {
  auto& rules = match_.rules();
  const auto rows = rules.playbook().GetFinishPatternPlayerSelection(pattern_id, step, int(shot_type));
  if (rows.size() < 2) return false;
  Duel duel;
  casting_.SelectDuelPlayers(rows, duel);
  int powers[2] = {};   // of the defender and the attacker, by the last row of each
  for (auto* row : rows) {
    const bool attacks = Casting::IsAttackerRow(*row);
    powers[attacks] = casting_.CalculateParam(attacks ? duel.attacker : duel.defender, row);
  }
  const int rate = std::max(std::min(carry_over_margin_ + powers[1] - powers[0], int(rules.MAX_FAUL_RATE)), int(rules.MIN_FAUL_RATE));
  if (match_.random.RandomInt(0, 100) >= rate) return false;

  if (pattern_id == Pattern::Foul || pattern_id == Pattern::FoulNearPenaltyArea) skills_.EraseAll();
  else skills_.LogUsedSkillsInSteps(1, 11);
  chance_.mIsFouled = true;
  chance_.mStepSelections[step].assign(rows.begin(), rows.end());
  chance_.mChanceResultLog.NoteFoul(Team::MemberID(duel.defender), shot_type == ShotType::PK, chance_.mShooterId,
                                    chance_.mLastPasserId);
  carry_over_margin_ = 0;
  return true;
}

// ---- a shot

bool Duels::Shoot(int pattern_id, int step, ShotType shot_type) {
  auto& playbook = match_.rules().playbook();
  chance_.CountShot(match_.mGameResult);
  chance_.SetRolePlayer(Role::Keeper, Team::MemberID(chance_.DefenceTeam()->GetGoalKeeperData()));
  Duel duel{.attacker = AppointedShooter()};
  const auto rows = playbook.GetFinishPatternPlayerSelection(pattern_id, step, int(shot_type));
  casting_.SelectDuelPlayers(rows, duel);
  Casting::PickDuelRows(rows, duel);
  BeginStep(step, duel);
  chance_.mChanceResultLog.m_Shooter = Team::MemberID(duel.attacker);
  chance_.mChanceResultLog.m_GK = chance_.mGoalKeeperId;
  chance_.mChanceResultLog.m_GroupDefencePlayer.push_back(chance_.mGoalKeeperId);

  ShowShotSkills({playbook.FinishPatternIDtoCutSceneID(pattern_id), {}, shot_type}, step, duel);
  ConsumeEnergy(duel.attacker);
  const Meeting shot = Meet(step, duel);
  const float energy = duel.attacker ? duel.attacker->mEnergy : 0;
  HurtBySkills(shot, skills_.mIsKeeperGuarded);
  const bool is_goal = IsGoal(step, shot, energy);
  if (shot.IsWon()) ConsumeEnergy(duel.attacker);
  ConsumeKeepersEnergy(duel.defender);
  return match_.mIsTutorialMatch ? chance_.mIsPlayerTeamOffence : is_goal;
}

// Free kicks and penalties belong to whom the team has appointed.
Player* Duels::AppointedShooter() {
  int role = Team::None;
  if (chance_.mShotType == ShotType::FreeKick) role = Team::LongFreeKick;
  if (chance_.mShotType == ShotType::ShortRangeFK) role = Team::ShortFreeKick;
  if (chance_.mShotType == ShotType::PK) role = Team::PK;
  Player* shooter = chance_.AppointedTo(role);
  chance_.mIsRoleTakerShot |= shooter != nullptr;
  return shooter;
}

void Duels::ShowShotSkills(ChanceSkills::Moment moment, int step, Duel& duel) {
  moment.step = FinishPattern::OffenseEmitStep(step);
  const ChanceSkills::Moment save{moment.scene, FinishPattern::DefenseEmitStep(step), moment.shot_type};
  const bool shows = duel.attacker && duel.attacker_row &&
                     skills_.TryEmitSkill(moment, *duel.attacker, duel.attacker_row->energy_flag);
  if (duel.defender && duel.defender_row) skills_.TryEmitSkill(save, *duel.defender, duel.defender_row->energy_flag);
  if (chance_.mIsRoleTakerShot || shows || !duel.attacker_row) return;
  if (Player* teammate = skills_.TryEmitSupportSkill(moment, *duel.attacker_row)) duel.attacker = teammate;
}

// Skills come before powers.
bool Duels::IsGoal(int step, const Meeting& shot, float shooters_energy) {
  if (!shot.defence.skill) return skills_.mKeeperPriority >= 1 || shot.attack.skill || shot.IsWon();
  if (shot.attack.skill && BeatsKeepersSkill(step, shot, shooters_energy)) return true;
  ConsumeKeepersEnergy(shot.who.defender);
  return false;
}
bool Duels::BeatsKeepersSkill(int step, const Meeting& shot, float shooters_energy) {
  auto &attack = *shot.attack.skill, &save = *shot.defence.skill;
  if (attack.vs_keeper_priority <= save.vs_keeper_priority) return false;
  skills_.Erase(FinishPattern::DefenseEmitStep(step));
  chance_.mStepMargins[step] += save.intensity;
  if (attack.prop_give_damage == 1 && skills_.mIsKeeperGuarded) GiveSkillDamage(shot.who.defender);
  if (save.prop_give_damage == 1 && attack.prop_avoid_damage == 0 && shot.who.attacker)
    shot.who.attacker->mEnergy = shooters_energy;
  return true;
}

void Duels::ScoreGoal(int member_id) {
  Player* scorer = chance_.GetPlayer(member_id);
  if (!scorer) return;
  if (skills_.mIsKeeperGuarded) skills_.Erase(FinishPattern::SkillEmitStep::Unbreakable);
  ConsumeEnergy(scorer);
  ++scorer->mScore;
  chance_.RequestData.SetTeamScore(chance_.mIsPlayerTeamOffence);
  match_.mGameResult.CountGoal(chance_.mIsPlayerTeamOffence, match_.mIsSecondHalf, chance_.mMinute, *scorer);
}

void Duels::DamageKeeperByShot(int shooter_id) {
  Player *shooter = chance_.GetPlayer(shooter_id), *keeper = chance_.GetPlayer(chance_.mGoalKeeperId);
  if (skills_.mIsKeeperGuarded || !shooter || !keeper) return;
  auto toughness = [](const Player* player) {
    auto& goal_keeper = static_cast<const GoalKeeper&>(*player);
    return std::pair(goal_keeper.Value(GoalKeeper::Toughness), goal_keeper.Bonus(GoalKeeper::Toughness));
  };
  int power = 0;
  if (shooter->IsKeeper()) {
    power = toughness(shooter).first + toughness(shooter).second;
  } else {
    auto& player = static_cast<const FieldPlayer&>(*shooter);
    power = player.Value(FieldPlayer::KickPower) + player.Bonus(FieldPlayer::KickPower);
  }
  auto& levels = match_.rules().keeper_shot_damage_levels;
  if (auto* level = KeeperShotDamageLevelsDataManager::GetDataFromRange(levels, toughness(keeper).first - power))
    Lose(*keeper, match_.random.RandomInt(level->damage_min, level->damage_max));
}

}  // namespace game
