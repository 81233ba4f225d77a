#pragma once
// Decides one chance: from its pattern and both sides to its result, at once. All that it decides stands in the chance;
// what it leaves to luck, it draws from the match.
//
//   Attack(match, chance).RunChance();
//
// An attack is a chain of duels and a shot. Only the last duel can end it, but a foul on the way leads to a set piece, and
// a defender whose skill wins the ball in the first step attacks himself.
#include "game/match/duels.h"

namespace game {

class Attack {
 public:
  Attack(Match& match, FinishPattern& chance);
  void RunChance();      // a pattern that no chance can begin with counts as 0
  void LogUsedSkills();  // afterwards, into the chance's log

 private:
  using Result = FinishPattern::Result;
  using Role = FinishPattern::PlayerRole;
  using ShotType = FinishPattern::ShotType;
  struct FoulCheck;
  struct Plan;
  static const Plan& PlanOf(int pattern);

  void Play(const Plan& plan);
  bool ScoresBySkill(const Plan& plan, int step);
  bool TryFoul(const FoulCheck& check);
  void PlayShot(const Plan& plan);
  Result Kick(int pattern, int step, ShotType type, bool hurts_keeper, int FinishPattern::*shooter = &FinishPattern::mShooterId);

  // set_pieces.cpp
  void RunPenaltyKick();
  void RunDirectFreeKick();
  void RunShortRangeFreeKick();
  bool LeaveToSecondKicker(const Player* taker, const Player* second);
  void NoteWhoStandsBy(int member_id, int step);
  void RunIndirectFreeKick(int pattern);
  void RunInterception();
  void LeadOn();   // the interceptor, into his own attack
  void Appoint(Role role, const Player* taker) { chance_.SetRolePlayer(role, Team::MemberID(taker)); }

  Match& match_;
  FinishPattern& chance_;
  Casting casting_;
  ChanceSkills skills_;
  Duels duels_;
};

}  // namespace game
