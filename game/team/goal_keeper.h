#pragma once
// A keeper. Only the captain adds to his abilities; his coaching helps the last line.
#include "game/team/player.h"

namespace game {

class GoalKeeper : public Player {
 public:
  // His abilities, in the order in which they compete for the captain's bonus.
  enum AbilitySortForCaptaincyBonus { Toughness, Saving, Jump, Positions, Reaction, Coaching, kCount };

  explicit GoalKeeper(RulesPtr rules) : Player(std::move(rules), kCount) {}

  int Value(AbilitySortForCaptaincyBonus ability) const { return Boosted(mParameters[ability].value); }
  int Bonus(AbilitySortForCaptaincyBonus ability) const { return mParameters[ability].bonus; }
  int Total() const { return PlayerPower(); }        // without bonuses
  int mBonusTotal() const { return SumOfBonuses(); }

  void SetBonusCaptaincy(int bonus);
  void CancelBonusCaptaincy();
  void ReuseReset() override;

 protected:
  std::shared_ptr<Player> Copy() const override { return std::shared_ptr<Player>(new GoalKeeper(*this)); }
  const std::vector<int>& Columns() const override;

 private:
  int m_captaincyBonusParameter = Toughness;   // which got it
};

}  // namespace game
