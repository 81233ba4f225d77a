#pragma once
// The club's decks, one of which is being changed. A press opens another one, or makes it as a copy of the main one;
// before that, changes are saved or given up.
#include <vector>

#include "engine/core/step.h"

namespace engine { class Text; }

namespace game {

class FormationEditMenu;

class DeckRow : public engine::Component {
 public:
  void Show(int deck_num, bool is_current);
  engine::Ref<engine::Text> number, name_text, line;
  engine::Ref<engine::GameObject> chosen, missing;
  void Describe(engine::Fields& fields) override;
};

class DeckSwitchBtn : public engine::Component {
 public:
  static constexpr int INPUT_LENGTH_MAX = 8;
  void Refresh();                   // after another deck was opened, saved or named
  void OnClickDeck(int index);      // from 0
  void OnClickDeckName();

  engine::Ref<FormationEditMenu> e_formationEditMenu;   // which sets it
  std::vector<engine::Ref<DeckRow>> e_deckIcons;
  void Describe(engine::Fields& fields) override;

 private:
  void OnEnable() override { Refresh(); }
  int NumberOf(int index) const;
  engine::Task<> Open(int deck_num);
  engine::Task<bool> SettlesChanges();
  engine::Task<bool> Create(int deck_num);
};

}  // namespace game
