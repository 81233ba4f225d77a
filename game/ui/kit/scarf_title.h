#pragma once
// The title of a screen, on a scarf that is pulled in from the left edge: Kit/ScarfTitle. With its arrow it is the way
// back.
#include <string>

#include "engine/core/object.h"

namespace engine { class Text; }

namespace game {

class ScarfTitle : public engine::Component {
 public:
  void Show(const std::string& title);   // pulls it in anew when the words are new
  engine::Ref<engine::Text> text;
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override;
  void OnEnable() override { PullIn(); }
  void PullIn();
  engine::Vec3 home_;
};

}  // namespace game
