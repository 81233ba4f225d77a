#pragma once
// What else changes for as long as its own object is shown: the chosen tab's words are dark, and its page is there.
#include "engine/ui/graphic.h"

namespace game {

class WhileShown : public engine::Component {
 public:
  std::vector<engine::Ref<engine::GameObject>> objects;   // shown with it, hidden without
  std::vector<engine::Ref<engine::Graphic>> graphics;     // which have another colour
  engine::Color on, off;
  void Describe(engine::Fields& fields) override;

 private:
  void OnEnable() override { Show(true); }
  void OnDisable() override { Show(false); }
  void Show(bool shown);
};

}  // namespace game
