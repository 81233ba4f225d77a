#pragma once
// Who took part in a chance, and what it adds to the match's numbers. Footballers are named by their member ids; 0 is
// nobody.
#include <vector>

#include "engine/core/fields.h"

namespace game {

class Team;
struct FinishPattern;

struct ChanceResultLog {
  int m_Result = 0, m_PKResult = 0, m_IndirectResult = 0;   // FinishPattern::Result
  int m_Shooter = 0, m_ShooterPK = 0, m_LastPasser = 0;
  int m_GK = 0, m_GKPK = 0, m_ShooterOpponent = 0;
  // Those with a part, the groups of the formations that they come from, and the groups without them.
  std::vector<int> m_OffencePlayer, m_GroupOffencePlayer, m_outOfOffence;
  std::vector<int> m_DefencePlayer, m_GroupDefencePlayer, m_OutOfDefence;

  int m_FKFoul = 0, m_PKFoul = 0;   // the defender who fouled
  int m_ShooterBeforeFoul = 0, m_LastPassBeforeFoul = 0;
  std::vector<int> m_OffencePlayerInFoul, m_GroupOffencePlayerInFoul, m_OutOfOffenceInFoul;
  std::vector<int> m_DefencePlayerInFoul, m_GroupDefencePlayerInFoul, m_OutOfDefenceInFoul;
  bool m_IsFouledIndirect = false;   // an indirect free kick followed

  std::vector<int> m_UseSkill;
  int m_UseSkillIntercept = 0;
  bool m_IsAddAllAttacker = false, m_IsAddAllDefender = false;   // a part was open to the whole side

  void NoteFoul(int defender, bool is_penalty, int shooter, int last_passer);   // whatever follows is noted anew
  // Once the chance is over, in this order: what everybody did goes into the footballers' own logs.
  void LogUpdate(const FinishPattern& chance);
  void AddGroup1Players(const FinishPattern& chance);
};

// One chance of the match's numbers, as requests send them.
struct MatchInSceneRequestData {
  int user_score = 0, opponent_score = 0, user_possession = 0, opponent_possession = 0, user_skill = 0;
  int opponent_skill = 0, user_shoot = 0, opponent_shoot = 0, user_set_play = 0, opponent_set_play = 0;
  FIELDS(user_score, opponent_score, user_possession, opponent_possession, user_skill, opponent_skill, user_shoot,
         opponent_shoot, user_set_play, opponent_set_play)

  void SetTeamScore(bool is_player_team) { user_score = is_player_team, opponent_score = !is_player_team; }
  void SetPossessionCnt(bool is_player_team) { user_possession = is_player_team, opponent_possession = !is_player_team; }
  void CountUpShot(bool is_player_team) { ++(is_player_team ? user_shoot : opponent_shoot); }
  void CountUpSetplay(bool is_player_team) { ++(is_player_team ? user_set_play : opponent_set_play); }
  void SetSkillCount(const ChanceResultLog& log, const Team& player_team, const Team& opposing_team);
  void AddMatchData(const MatchInSceneRequestData& other);
};

}  // namespace game
