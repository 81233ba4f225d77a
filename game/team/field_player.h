#pragma once
// A footballer in the field. His place, the defence line and the captain add bonuses to his abilities.
#include "game/team/player.h"

namespace game {

// The keeper behind a last line: what he shares with it.
struct LastLine {
  int coaching = 0;
  int defenders = 1;
};

class FieldPlayer : public Player {
 public:
  // His abilities, in the order in which they compete for the captain's bonus.
  enum AbilitySortForCaptaincyBonus {
    Agility, Header, Control, Assist, Vision, Defence, Tackle, KickPower, KickAccuracy, Speed, Toughness, Stamina, kCount
  };
  using Bonuses = std::array<int, kCount>;

  explicit FieldPlayer(RulesPtr rules) : Player(std::move(rules), kCount) {}

  int mFormationID = 0;       // its index, from 0
  int mPositionType = 0;      // Formation::PositionBonus, which the bonuses are for
  int mTotal = 0;             // with bonuses, as of the last Positioning
  int mBonusTotal = 0;
  std::array<int, 18> mAptitude{};   // by place on the field
  int Aptitude() const { return mAptitude[mPositionType]; }
  int Value(AbilitySortForCaptaincyBonus ability) const { return Boosted(mParameters[ability].value); }
  int Bonus(AbilitySortForCaptaincyBonus ability) const { return mParameters[ability].bonus; }

  std::optional<LastLine> mDeckLastLine;   // for one who is shown outside of any side: see TeamManager::SetNoGame

  void Positioning() override { Positioning(mPositionID); }
  void Positioning(int positionId);                  // as if he stood in that slot
  int GetPositionBonusID(int positionId) const;      // the place that suits him best there; -1: none
  void SetCaptaincyBonus(int bonus, bool recalc);
  void ExchangeThePosition(FieldPlayer& other);
  void ReuseReset() override;

 protected:
  std::shared_ptr<Player> Copy() const override { return std::shared_ptr<Player>(new FieldPlayer(*this)); }
  const std::vector<int>& Columns() const override;
  void SetAptitude(const CommonFootballerData& row) override;

 private:
  Bonuses BonusesFor(int place) const;
  void SetBonus(int positionId);
  void addCaptaincyBonus();
  void CalcTotal();
  std::optional<LastLine> Behind() const;
};

// ---- The same for anybody, whose boosted abilities are given. Decks are judged by these without a side on the pitch.

using FieldAbilities = std::array<int, FieldPlayer::kCount>;
int GetBonusPoint(const Rules& rules, int value, int aptitude, float rate);
FieldPlayer::Bonuses GetBonuses(const Rules& rules, const FieldAbilities& boosted, int place, int aptitude,
                                const std::optional<LastLine>& line);
// Of the places that a field slot can be, the one with the highest total. -1: the tables lack it.
template <class Total> int BestPlace(const Rules& rules, int formation_id, int slot, const Total& total_at);
// Who gets the captain's bonus: the highest ability, then the one that has most already, then the first.
int FindForCaptaincy(const FieldAbilities& values, const FieldPlayer::Bonuses& bonuses);

template <class Total> int BestPlace(const Rules& rules, int formation_id, int slot, const Total& total_at) {
  auto* formation = rules.formations.Find(formation_id);
  if (!formation || slot < 0 || slot >= FormationData::kFieldSlots) return -1;
  std::vector<int> places;
  for (auto& row : rules.position_bonuses)
    if (row.position_id == formation->position_bonus[slot]) places.push_back(row.id - 1);
  if (places.size() == 1) return places[0];
  int best = -1, highest = 0;
  for (int place : places)
    if (const int total = total_at(place); total > highest) highest = total, best = place;
  return best;
}

}  // namespace game
