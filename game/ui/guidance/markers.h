#pragma once
// Fingers and arrows that point new players the way.
#include "engine/core/object.h"

namespace engine { class ScrollView; class Selectable; }

namespace game {

// The marker beside it stands in front of header and footer, for as long as what it was made in is shown.
class TutorialMoveFront : public engine::Component {
 public:
  void Describe(engine::Fields& fields) override;

 private:
  void OnStart() override;
  void OnFrame() override;
  engine::Ref<engine::GameObject> home_;
};

// Where one chooses between a match of the career and rivals: only the career is open until the first match is over.
class PveSelectTutorial : public engine::Component {
 public:
  void Setup();        // when the screen is made
  void ShowDialog();   // once it has come

  engine::Ref<engine::GameObject> pointer;
  engine::Ref<engine::Selectable> m_pvpButton, m_pvp1DayButton;
  engine::Ref<engine::ScrollView> m_scroller;
  void Describe(engine::Fields& fields) override;
};

}  // namespace game
