#include "game/match/chance_result_log.h"

#include <algorithm>

#include "game/match/finish_pattern.h"
#include "game/team/team.h"

namespace game {
namespace {

using Ids = std::vector<int>;
using Log = PlayerEvaluationLog;
using enum PlayerEvaluationLog::Log;

Ids Distinct(const Ids& ids) {
  Ids distinct;
  for (int id : ids) if (!std::ranges::count(distinct, id)) distinct.push_back(id);
  return distinct;
}

struct Counter {
  const FinishPattern& chance;
  void operator()(int member, Log::Log kind) const {
    Player* footballer = chance.GetPlayer(member);
    if (!footballer) return;
    if (!footballer->IsCreatedEvaluationLog()) footballer->CreateEvaluationLog();
    footballer->AddLogCount(kind, 1);
  }
  void operator()(const Ids& members, Log::Log kind) const { for (int member : members) (*this)(member, kind); }
};

// Whoever is in the group, but has no part.
void FillRest(Ids& rest, const Ids& group, const Ids& parts, std::initializer_list<int> others) {
  if (group.empty()) return;
  rest = Distinct(group);
  std::erase_if(rest, [&](int id) { return std::ranges::count(parts, id) || std::ranges::count(others, id); });
}

// What each gets for a result.
struct Kinds {
  Log::Log shooter, last_pass, offence, out_of_offence, shooter_opponent, defence, out_of_defence;
};
constexpr Kinds kFailed{SHOT_FAILED_SHOOTER, SHOT_FAILED_LAST_PASS, SHOT_FAILED_OFFENCE_PLAYER, SHOT_FAILED_OUT_OF_OFFENCE,
                        SHOT_FAILED_SHOOTER_OPPONENT, SHOT_FAILED_DEFENCE_PLAYER, SHOT_FAILED_OUT_OF_DEFENCE};
constexpr Kinds kSaved{SHOT_SAVED_SHOOTER, SHOT_SAVED_LAST_PASS, SHOT_SAVED_OFFENCE_PLAYER, SHOT_SAVED_OUT_OF_OFFENCE,
                       SHOT_SAVED_SHOOTER_OPPONENT, SHOT_SAVED_DEFENCE_PLAYER, SHOT_SAVED_OUT_OF_DEFENCE};
constexpr Kinds kGoal{GOAL_SHOOTER, GOAL_LAST_PASS, GOAL_OFFENCE_PLAYER, GOAL_OUT_OF_OFFENCE,
                      GOAL_SHOOTER_OPPONENT, GOAL_DEFENCE_PLAYER, GOAL_OUT_OF_DEFENCE};

void CountShot(const Counter& count, const ChanceResultLog& log, const Kinds& kinds) {
  count(log.m_Shooter, kinds.shooter);
  count(log.m_LastPasser, kinds.last_pass);
  count(log.m_OffencePlayer, kinds.offence);
  count(log.m_outOfOffence, kinds.out_of_offence);
  count(log.m_ShooterOpponent, kinds.shooter_opponent);
  count(log.m_DefencePlayer, kinds.defence);
  count(log.m_OutOfDefence, kinds.out_of_defence);
}

void CountResult(const Counter& count, const ChanceResultLog& log) {
  using Result = FinishPattern::Result;
  const bool is_penalty_in = Result(log.m_PKResult) == Result::Goaled;
  switch (Result(log.m_Result)) {
    case Result::ShotFailed: return CountShot(count, log, kFailed);
    case Result::ShotSaved:
      count(log.m_GK, SHOT_SAVED_GK);
      return CountShot(count, log, kSaved);
    case Result::Goaled:
      count(log.m_GK, GOAL_GK);
      return CountShot(count, log, kGoal);
    case Result::Fouled:
      count(log.m_ShooterPK, is_penalty_in ? GOAL_SHOOTER_PK : SHOT_SAVED_SHOOTER_PK);
      return count(log.m_GKPK, is_penalty_in ? GOAL_GKPK : SHOT_SAVED_GKPK);
    default: return;
  }
}

int CountMembers(const ChanceResultLog& log, const Team& team) {
  int found = team.SearchPlayerData(log.m_UseSkillIntercept) != nullptr;
  for (int id : log.m_UseSkill) found += team.SearchPlayerData(id) != nullptr;
  return found;
}

}  // namespace

void ChanceResultLog::NoteFoul(int defender, bool is_penalty, int shooter, int last_passer) {
  m_ShooterBeforeFoul = shooter;
  m_LastPassBeforeFoul = last_passer;
  m_Shooter = m_LastPasser = m_ShooterOpponent = 0;
  m_OffencePlayerInFoul = std::exchange(m_OffencePlayer, {});
  m_DefencePlayerInFoul = std::exchange(m_DefencePlayer, {});
  m_GroupOffencePlayerInFoul = std::exchange(m_GroupOffencePlayer, {});
  m_GroupDefencePlayerInFoul = std::exchange(m_GroupDefencePlayer, {});
  (is_penalty ? m_PKFoul : m_FKFoul) = defender;
}

void ChanceResultLog::LogUpdate(const FinishPattern& chance) {
  const Counter count{chance};
  FillRest(m_outOfOffence, m_GroupOffencePlayer, m_OffencePlayer, {m_Shooter, m_ShooterPK, m_LastPasser});
  FillRest(m_OutOfDefence, m_GroupDefencePlayer, m_DefencePlayer, {m_ShooterOpponent, m_GK, m_GKPK});
  FillRest(m_OutOfOffenceInFoul, m_GroupOffencePlayerInFoul, m_OffencePlayerInFoul, {m_ShooterBeforeFoul, m_LastPassBeforeFoul});
  FillRest(m_OutOfDefenceInFoul, m_GroupDefencePlayerInFoul, m_DefencePlayerInFoul, {m_FKFoul, m_PKFoul});
  count(m_OutOfOffenceInFoul, FOULED_OUT_OF_OFFENCE);
  count(m_OutOfDefenceInFoul, FOULED_OUT_OF_DEFENCE);
  count(m_ShooterBeforeFoul, FOULED_SHOOTER);
  count(m_LastPassBeforeFoul, FOULED_LAST_PASS);
  count(m_FKFoul, FOULED_FK);
  count(m_PKFoul, FOULED_PK);
  if (m_IsFouledIndirect) m_Result = m_IndirectResult;
  CountResult(count, *this);
  m_UseSkill = Distinct(m_UseSkill);
  count(m_UseSkill, SKILL_COMMON);
  count(m_UseSkillIntercept, SKILL_INTERCEPT);
}

void ChanceResultLog::AddGroup1Players(const FinishPattern& chance) {
  auto add = [](Ids& group, const Team& team) {
    const Ids everybody = team.GetFieldPlayersMemberIDs();
    group.insert(group.end(), everybody.begin(), everybody.end());
    group = Distinct(group);
  };
  if (m_IsAddAllAttacker) add(m_GroupOffencePlayer, *chance.OffenceTeam());
  if (m_IsAddAllDefender) add(m_GroupDefencePlayer, *chance.DefenceTeam());
}

void MatchInSceneRequestData::SetSkillCount(const ChanceResultLog& log, const Team& player_team, const Team& opposing_team) {
  user_skill += CountMembers(log, player_team);
  opponent_skill += CountMembers(log, opposing_team);
}

void MatchInSceneRequestData::AddMatchData(const MatchInSceneRequestData& other) {
  user_score += other.user_score, opponent_score += other.opponent_score;
  user_possession += other.user_possession, opponent_possession += other.opponent_possession;
  user_skill += other.user_skill, opponent_skill += other.opponent_skill;
  user_shoot += other.user_shoot, opponent_shoot += other.opponent_shoot;
  user_set_play += other.user_set_play, opponent_set_play += other.opponent_set_play;
}

}  // namespace game
