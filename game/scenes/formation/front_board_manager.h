#pragma once
// What stands in the header of the formation screen: why it is open, and at half time how the match stands.
#include "engine/core/object.h"
#include "game/scenes/formation/formation_menu.h"

namespace engine { class Text; }

namespace game {

class TheGame;

class FrontBoardManager : public engine::Component {
 public:
  void ShowScore(FormationMenu::Type type, const TheGame* game);

  engine::Ref<engine::GameObject> eScoreBoard, eOwnEmblem, eOppEmblem;
  engine::Ref<engine::Text> ePlayerScore, eOpposeScore;
  void Describe(engine::Fields& fields) override;
};

}  // namespace game
