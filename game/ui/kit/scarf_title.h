#pragma once
// The title of a screen, on a scarf that is pulled in from the left edge: Kit/ScarfTitle. With its arrow it is the way
// back.
#include <string>

#include "engine/ui/layout.h"

namespace game {

class ScarfTitle : public engine::LayoutController {
 public:
  void Show(const std::string& title);   // pulls it in anew when the words are new
  engine::Ref<engine::Text> text;
  engine::Ref<engine::GameObject> neighbour;   // to the right: the scarf may end below it, but not the words. May lack
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override;
  void OnEnable() override { LayoutController::OnEnable(), PullIn(); }
  void PullIn();
  void Settled() override;
  engine::Vec3 home_;
};

}  // namespace game
