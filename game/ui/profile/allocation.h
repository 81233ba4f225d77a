#pragma once
// Bonus points and where they go: what a player changes before he saves it. Points that were saved earlier stay.
//
//   Allocation points(*footballer);
//   if (points.CanAdd(ability)) points.Add(ability);
//   AssignBonusPointsApiRequester(key, points.now, points.before);
#include <vector>

#include "game/models/owned_footballer_data.h"

namespace game {

class Allocation {
 public:
  Allocation() = default;
  explicit Allocation(const OwnedFootballerData& footballer);

  // Abilities are numbered as in AbilityColumns.
  const std::vector<int>& abilities() const;    // those that he uses, as they are shown
  static int LabelOf(int ability);              // a PlayerInformationText::StatusLabel
  AbilityArray base{}, before{}, now{};         // without any points; the points at first, and as they stand
  int free = 0, cap = 0;                        // points that are left; the most that one ability takes

  bool CanAddAny() const;
  bool CanAdd(int ability) const { return CanAddAny() && now[ability] < cap; }
  bool CanTake(int ability) const { return now[ability] > before[ability]; }
  void Add(int ability) { ++now[ability], --free; }
  void Take(int ability) { --now[ability], ++free; }
  bool ShareOut(const OwnedFootballerData& footballer);   // all by itself, from the beginning. False: there is nothing
  bool IsChanged() const { return now != before; }
  int Total() const;                            // what he can do, with these points

 private:
  bool keeps_ = false;
  int most_ = 0;                                // points that he can ever take in all
};

}  // namespace game
