#pragma once
// A list of things to choose one of, as many as there may be.
//
//   list->Show({{.text = "All"}, {.text = "Japan", .nationality = 1}}, 0);
//   list->on_choose = {this, [this](int index) { ... }};
#include "engine/core/callback.h"
#include "game/ui/widgets/scroll/recycle_scroll_view_controller.h"

namespace engine { class Text; }

namespace game {

class ChoiceCell;

struct Choice {
  std::string text;
  int rarity = 0, nationality = 0;   // whose picture stands before it
  bool is_all = false;               // everybody's stands there
  bool is_chosen = false;
};

class ChoiceList : public engine::Component {
 public:
  void Show(std::vector<Choice> choices, int chosen);   // from its beginning; -1: none is chosen
  void Press(const Choice& choice);                     // the chosen one tells nobody
  engine::Callback<void(int index)> on_choose;

  engine::Ref<ChoiceCell> cell;                         // copied; hidden
  engine::Ref<ScrollGridViewControlReuseObject> scroll;
  void Describe(engine::Fields& fields) override;

 private:
  std::vector<Choice> choices_;
};

class ChoiceCell : public engine::Component, public IRecyclableView<Choice> {
 public:
  void Setup(const Choice* choice) override;
  void OnPress();

  engine::Ref<engine::Text> text;
  engine::Ref<engine::GameObject> all, rarity, flag, chosen;   // the first three may lack
  void Describe(engine::Fields& fields) override;

 private:
  const Choice* shown_ = nullptr;
};

}  // namespace game
