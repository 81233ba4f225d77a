#pragma once
// Whom the rules of what is about to be played leave out. All cards of a line-up below it ask, on the pitch, on the bench and
// among the reserves, and veil whoever couldn't play.
#include "engine/core/object.h"
#include "game/team/pvp_regulation_data.h"

namespace game {

class Admission : public engine::Component {
 public:
  // In a word or two; empty: nothing speaks against him, or nothing above the card has rules.
  static std::string WhyNot(const engine::GameObject& card, const Player& footballer);
  PvpRegulationData regulation{nullptr};   // for cards that are shown from now on
  void Describe(engine::Fields& fields) override;
};

}  // namespace game
