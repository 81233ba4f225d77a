#pragma once
// Finds a footballer for each part of a chance, and tells how good he is at it.
//
// A row of the table names a part, the group of the formation that it is for, and what counts in it. A part that is taken
// keeps its footballer until the chance is over, and nobody has two.
#include <span>

#include "game/match/match.h"

namespace game {

// Who meet in a step, and as what.
struct Duel {
  Player *attacker = nullptr, *defender = nullptr;
  const FinishPatternPlayerSelection *attacker_row = nullptr, *defender_row = nullptr;
};

class Casting {
 public:
  using Row = FinishPatternPlayerSelection;
  using Rows = std::span<const Row* const>;
  Casting(Match& match, FinishPattern& chance) : match_(match), chance_(chance) {}

  int CalculateParam(const Player* footballer, const Row* row) const;   // 0 for nobody

  // Binds a footballer to the row's part and returns his member id. 0: nobody is left for it.
  int SelectRolePlayer(const Row& row, bool log);
  void SelectDuelPlayers(Rows rows, Duel& duel);          // whoever is in the duel already stays in it
  static void PickDuelRows(Rows rows, Duel& duel);        // the last ones that fit
  // A ball that comes high or low: the better of both, whose type of shot becomes the chance's.
  Rows SelectKickOrHeadShooter(int pattern_id, int step);

  void BindStepRoles(int step);                           // without a duel: those who stand by
  void Bind(int member_id, const Row& row, bool log = true);
  void LogRolePlayer(int member_id, const Row& row);
  int SelectionRoll(const Player* footballer, const Row& row);
  static bool IsAttackerRow(const Row& row) { return FinishPattern::IsAttacker(FinishPattern::PlayerRole(row.player_role)); }

 private:
  int SelectRolePlayerFromGroup(const Row& row, int group, bool log, int threshold);
  int FindBestInGroup(const Row& row, int group, bool log, int threshold);
  int SelectAgainstKeeper(const Row& field_row, const Row& keeper_row);
  int FindBest(const Row& row);
  int GetLastChanceMentalBonus(int mental) const;
  int MentalPart(int mental, float weight) const;
  Match& match_;
  FinishPattern& chance_;
};

}  // namespace game
