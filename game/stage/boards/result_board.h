#pragma once
// The board over the closing scene of a match: both clubs by their full names, the final score, and a scarf for a victory.
#include "engine/core/object.h"

namespace engine { class Text; }

namespace game {

class Match;

class ResultBordManager : public engine::Component {
 public:
  void Show(const Match& match);
  engine::Ref<engine::Text> ePlayerTeamName, eOpposingTeamName, score;
  engine::Ref<engine::GameObject> scarf;
  void Describe(engine::Fields& fields) override;
};

}  // namespace game
