#pragma once
// The club's decks, one of which is being changed. A press opens another one, or makes it as a copy of the main one;
// before that, changes are saved or given up.
#include <vector>

#include "engine/core/step.h"

namespace engine { class Text; }

namespace game {

class FormationEditMenu;
struct TeamData;

// A word on a line-up that tells what the club uses it for.
class CupIcon : public engine::Component {
 public:
  enum class Type { Invalid = -1, Main, Cup, All };
  void SetIcon(const TeamData* deck);   // shown where it is true; none: there is no such line-up yet
  Type eType = Type::Invalid;
  void Describe(engine::Fields& fields) override;
};

class DeckRow : public engine::Component {
 public:
  void Show(int deck_num, bool is_current);
  engine::Ref<engine::Text> number, name_text, line;
  engine::Ref<engine::GameObject> chosen, missing;
  engine::Ref<CupIcon> main;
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
