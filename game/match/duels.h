#pragma once
// The steps of an attack: who meets in them, what it costs both, and who wins. What the winner has more goes with him into
// the next step.
#include "game/match/chance_skills.h"

namespace game {

class Duels {
 public:
  using ShotType = FinishPattern::ShotType;
  Duels(Match& match, FinishPattern& chance, Casting& casting, ChanceSkills& skills)
      : match_(match), chance_(chance), casting_(casting), skills_(skills) {}

  // True when the attack goes on. The last duel before a shot costs both sides energy before they meet.
  bool RunAttackStep(int pattern_id, int step, ShotType shot_type, bool spend_energy_first);
  bool IsStepIntercepted() const { return is_step_intercepted_; }   // a skill took the ball away in the last one

  bool CheckFoul(int pattern_id, int step, ShotType shot_type);     // the defender commits one

  bool Shoot(int pattern_id, int step, ShotType shot_type);         // true: a goal, which ScoreGoal then counts
  void ScoreGoal(int member_id);
  void DamageKeeperByShot(int shooter_id);                          // what a saved shot costs him

 private:
  struct Side {   // what decides a duel
    const SkillEmittersData* skill = nullptr;
    int rolled = 0;
    int Intensity() const { return skill ? skill->intensity : 0; }
    int Total() const { return Intensity() + rolled; }
    bool Gives(int SkillEmittersData::*property) const { return skill && skill->*property == 1; }
  };
  struct Meeting {
    Duel who;
    Side attack, defence;
    bool IsWon() const { return attack.Total() > defence.Total(); }
  };
  void AppointPasser(int pattern_id, int step, Duel& duel);
  void BeginStep(int step, const Duel& duel);
  void ShowSkills(const ChanceSkills::Moment& moment, int step, Duel& duel);
  void LetTeammateTakeOver(const ChanceSkills::Moment& moment, Player*& footballer, const FinishPatternPlayerSelection* row,
                           std::vector<int>& noted);
  bool TryIntercept(int step, const Duel& duel);
  Meeting Meet(int step, const Duel& duel);
  bool ResolveDuel(int step);
  void Clear(int step);
  void ReplaySteps(int from, int to);
  int Roll(int base);
  int AttackBase(const Duel& duel) const;
  int DefenceBase(const Duel& duel) const;

  Player* AppointedShooter();
  void ShowShotSkills(ChanceSkills::Moment moment, int step, Duel& duel);
  bool IsGoal(int step, const Meeting& shot, float shooters_energy);
  bool BeatsKeepersSkill(int step, const Meeting& shot, float shooters_energy);

  void ConsumeEnergy(Player* footballer);
  void ConsumeKeepersEnergy(Player* keeper) { if (!skills_.mIsKeeperGuarded) ConsumeEnergy(keeper); }
  void GiveSkillDamage(Player* footballer);
  void HurtBySkills(const Meeting& meeting, bool is_defender_guarded);

  Match& match_;
  FinishPattern& chance_;
  Casting& casting_;
  ChanceSkills& skills_;
  bool is_step_intercepted_ = false;
  int carry_over_margin_ = 0;                          // what the last duel's winner had more
  int energy_step_ = 0;                                // the step whose energy was spent before its duel
  std::array<Duel, FinishPattern::kSteps> duels_;      // as they were fought
};

}  // namespace game
