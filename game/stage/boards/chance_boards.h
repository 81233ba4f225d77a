#pragma once
// What the picture tells of a chance while it is played: the abilities that count, and how far the attack is ahead by now. All
// of it is read from the chance's record. A scene's director has one.
//
//   scene.boards.ShowAbilities(scene, *body, step, true);
//   scene.boards.AddToSuccessRate(scene, FinishPattern::SuccessRateType::ATTACK_PARAM, step);
#include <optional>
#include <set>

#include "game/match/finish_pattern.h"
#include "game/render/avatar/shirt_colors.h"
#include "game/stage/boards/ability_board.h"
#include "game/stage/boards/success_rate.h"

namespace game {

class CutScene;
class PlayerBody;

class ChanceBoards {
 public:
  AbilityBoards abilities;
  engine::Ref<engine::GameObject> place;                 // where boards stand on the canvas; none: nothing is shown
  engine::Ref<SuccessRateController> player_rate, opposing_rate;
  int mSuccessRateNumber = 0;
  std::optional<ShirtColors> their_colors;   // of the other side's boards; none: the template's
  void Dress(engine::GameObject& board) const;             // one of theirs

  // A board for a footballer, with what counts in that step for an attacker or for who defends. None when the step has no
  // such part, or when the same board stands there already.
  ShowingParameter* ShowAbilities(const CutScene& scene, PlayerBody& footballer, int step, bool is_attacker);
  // Each of the three counts once for each step.
  void AddToSuccessRate(const CutScene& scene, FinishPattern::SuccessRateType type, int step);
  void ShowSuccessRate(const CutScene& scene, int number);
  SuccessRateController* RateOf(const CutScene& scene) const;   // the attacking side's

 private:
  std::set<std::pair<FinishPattern::SuccessRateType, int>> counted_;
};

}  // namespace game
