#pragma once
// A footballer's habit, and how much better or worse he plays by all habits and friendships that reach him: a percentage
// that Team's set-up works out anew whenever the sides, their formations or the score at half time have changed.
#include <vector>

#include "game/models/nationality_boost_skills.h"
#include "game/team/rules.h"

namespace game {

class Player;
struct OwnedFootballerData;

// A habit that works at the moment.
struct EnabledPassiveSkill {
  Player* player = nullptr;   // whose it is
  MasterRow<PassiveSkillData> passiveSkill;
  bool isPlayerTeam = false;
  PassiveSkillPatternData::TRIGGER_TYPE trigger_type{};
  int applicablePositionId = 0;   // the first position that it helps; 0: nobody but him
  bool enable = true;
  int duplicateCnt = 0;
};

// Those that footballers on the pitch wake in each other.
struct Compatriot {
  OwnedFootballerInfo info;
  int nationality_id = 0;
  std::array<int, 4> skill_ids{};   // rows of "skills"
  Player* player = nullptr;         // none: it is about a deck
};
std::vector<EnabledNationalityBoostSkill> FindFriendships(const Rules& rules, const std::vector<Compatriot>& people,
                                                          bool is_player_team);

class PassiveSkill {
 public:
  static constexpr int NEUTRAL_BOOST_GAIN = 100, NEUTRAL_BOOST_LOSS = 100;

  PassiveSkill() = default;
  PassiveSkill(const Rules& rules, int id, Player* player, int position) : player_(player) { Init(rules, id, position); }
  PassiveSkill(const Rules& rules, const OwnedFootballerData& footballer);   // of a deck, without a side on the pitch
  void Init(const Rules& rules, int id, int position);   // and without boosts
  void Unboost();

  int ID = 0;              // 0: none
  int OwnerPosition = 0;   // Player::Category; 0: unknown
  const PassiveSkillData* GetData() const { return data_.get(); }   // none also when the tables lack it
  std::string Name() const { return data_ ? data_->name : ""; }
  std::string ShortName() const { return data_ ? data_->short_name : ""; }
  void SetPlayer(Player* player) { player_ = player; }
  const game::OwnedFootballerInfo& OwnedFootballerInfo() const;
  int OwnerNationalityID() const;

  int BoostGain() const { return m_boostGain + m_nationalityBoostGain - 100; }
  int BoostLoss() const { return m_boostLoss + m_nationalityBoostLoss - 100; }
  int ExtraBoostGain() const { return Sum() - 400; }   // percent that come on top, or go
  bool IsBoosting() const { return Sum() != 400; }
  int Boosted(int value) const { return value * (Sum() - 300) / 100; }
  void SetBoostGain(int gain) { m_boostGain = gain; }

  // What surrounds him. The lists are those of everybody on the pitch.
  using Skills = std::vector<PassiveSkill*>;
  struct Situation {
    const Skills *my_skills = nullptr, *opponent_skills = nullptr;
    int my_formation_id = 0, opponent_formation_id = -1;   // -1: no opponent
    bool is_halftime = false;
    int my_goals = 0, opponent_goals = 0;
    bool is_player_team = false;
    const std::vector<EnabledNationalityBoostSkill>* my_boosts = nullptr;
    std::vector<EnabledPassiveSkill>* enabled = nullptr;   // gets this habit, if it works
  };
  void ApplyIfConditionsAreMet(const Rules& rules, const Situation& now, bool is_substitute);   // his alone
  // Friendships, and everybody's habits. `substitutes`: who came on at half time.
  static void ApplyAll(const Rules& rules, const Situation& now, const Skills& substitutes = {});

 private:
  int Sum() const { return m_boostGain + m_boostLoss + m_nationalityBoostGain + m_nationalityBoostLoss; }
  void Take(int gain);                // the greatest gain and the greatest loss count
  void Take(const NationalityBoostSkillData& boost);
  static void applyToPositions(const Skills* skills, const PassiveSkillPatternData& pattern, int gain);

  Player* player_ = nullptr;
  game::OwnedFootballerInfo owner_;   // without a player
  int owner_nationality_ = 0;
  MasterRow<PassiveSkillData> data_;
  int m_boostGain = 100, m_boostLoss = 100, m_nationalityBoostGain = 100, m_nationalityBoostLoss = 100;
};

}  // namespace game
