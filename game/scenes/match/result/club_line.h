#pragma once
// A club in the head of what is told of a match: its emblem, its name and its flag; and how it stands, where that is shown.
#include "engine/core/object.h"
#include "game/scenes/match/match_day.h"

namespace engine { class Text; }

namespace game {

class ClubLine : public engine::Component {
 public:
  void Show(const MatchDay::Side& side);
  engine::Ref<engine::GameObject> e_emblem, e_flag;
  engine::Ref<engine::Text> e_name, e_score;   // the second may lack: won, drawn and lost matches
  void Describe(engine::Fields& fields) override;
};

}  // namespace game
