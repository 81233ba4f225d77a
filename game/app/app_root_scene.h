#pragma once
// The first scene: prepares what every later one needs, asks for the launch permissions, and gives way to the title.
#include "engine/core/component.h"

namespace game {

class AppRootScene : public engine::Component {
 public:
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override;
  void OnStart() override;
  engine::Step<> EnterTitle();
};

}  // namespace game
