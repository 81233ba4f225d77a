#pragma once
// Whose skills show in a chance, and when. A footballer tries at most two of his in a step: the strongest first. What has
// shown stands in the chance; this remembers what it means for the rest of it.
#include "game/match/casting.h"

namespace game {

class ChanceSkills {
 public:
  using Emitter = SkillEmittersData;
  using EmitStep = FinishPattern::SkillEmitStep;
  using ShotType = FinishPattern::ShotType;
  struct Moment {   // of a scene of "finish_pattern_cutscenes"
    int scene = 0;
    EmitStep step = EmitStep::None;
    ShotType shot_type = ShotType::Kick;
  };
  enum PropType { Shot = 1, AttackUp, Clear, Save, DefenceUp };
  static PropType GetBasePropType(const Emitter& emitter) { return PropType(emitter.prop_type % Emitter::PROP_TYPE_BASE); }

  ChanceSkills(Match& match, FinishPattern& chance, Casting& casting)
      : match_(match), chance_(chance), casting_(casting) {}
  void Begin(int pattern_id);   // whose tactics count from now on

  const Emitter* At(EmitStep step) const { return chance_.mEmittedSkills[int(step)]; }   // none has shown
  const Emitter* TryEmitSkill(const Moment& moment, Player& footballer, bool energy_flag);
  // A teammate who takes the part over with his skill. None: nobody does.
  Player* TryEmitSupportSkill(const Moment& moment, const FinishPatternPlayerSelection& row);
  void ChainSkill(const Emitter& emitter, const Player& footballer);   // books what follows it in a later step

  bool mIsLeadToShotEmitted = false;   // every later duel is won
  bool mIsKeeperGuarded = false;       // shots cost him nothing
  int mKeeperPriority = 0;             // of the strongest skill against keepers so far
  int CancelLeadToShotSkills(int first_step);   // returns the first step that they had a part in
  void HandToInterceptor();            // the skill that won the ball begins the next attack
  void Erase(EmitStep step);
  void EraseAll();

  // Of the skills that he could show then: the best chance, in percent, and the strength of the first that he would try.
  int GetBestSkillRatio(const Moment& moment, const Player& footballer) const;
  int GetTopSkillIntensity(const Moment& moment, const Player& footballer) const;

  void LogUsedSkillsInSteps(int from, int to);   // up to below `to`
  void LogKeeperSkill();

 private:
  using Emitters = std::vector<const Emitter*>;
  enum class Order { Own, Support };
  Emitters FindUsable(const Moment& moment, const Player& footballer) const;
  bool IsEmitterUsable(const Emitter& emitter, const Moment& moment) const;
  bool IsFollowUp(const Emitter& emitter) const { return emitter.prop_continuous_from >= 1; }
  Emitters Sort(Emitters candidates, Order order) const;
  const Emitter* TryTwo(const Moment& moment, Player& footballer, bool energy_flag, const Emitters& sorted, bool& is_guard_tried);
  void TryKeeperGuardSkill(Player& keeper, bool is_guard_tried, const Emitters& candidates, bool energy_flag);
  Player* ChooseSupporter(const Emitters& emitters, const FinishPatternPlayerSelection& row);
  bool TryActivateSkill(const Emitter& emitter, EmitStep slot, const Player& footballer, int& rate, int min_ratio,
                        bool energy_flag);
  bool RollSkillActivation(const Emitter& emitter, const Player& footballer, int& rate, bool energy_flag);
  float StaminaFactor(const Player& footballer) const;
  void ApplyTacticsSkills(const Player& footballer, int& rate) const;
  void NoteFiredSkill(const Emitter& emitter, const Player& footballer);
  void Record(EmitStep slot, const Emitter& emitter, const Player& footballer);
  void CancelChain(int id, int Emitter::*next, int& first_step);
  bool IsMine(const Player& footballer) const { return footballer.mHisTeam == chance_.mPlayerTeam.get(); }

  Match& match_;
  FinishPattern& chance_;
  Casting& casting_;
  TacticsSkillData::TriggerTacticsType tactics_{};
};

}  // namespace game
