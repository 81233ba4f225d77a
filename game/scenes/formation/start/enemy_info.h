#pragma once
// Who the other side is, for the formation screen's look at it: name, emblem and flag, and how it stands where that
// matters.
#include "game/scenes/formation/formation_menu.h"

#include "engine/core/object.h"

namespace engine { class Text; }

namespace game {

class EnemyInfo : public engine::Component {
 public:
  void Init(FormationMenu::Type type);   // without another side nothing changes

  engine::Ref<engine::Text> e_teamName, e_record, e_victory, e_penalty, e_unionScore;
  engine::Ref<engine::GameObject> e_recordObj, e_emblem, e_nationality;
  void Describe(engine::Fields& fields) override;

 private:
  void ShowRecord(bool with_points);
  void ShowGuildScore();
};

}  // namespace game
