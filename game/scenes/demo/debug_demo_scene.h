#pragma once
// For developers: the demo plays instead of home, until a tap ends it. game/ui/debug/debug_scenes.h tells how to switch it
// on.
#include "game/scenes/demo/advertise.h"

namespace game {

class DebugDemoScene : public engine::Component {
 public:
  engine::Ref<engine::GameObject> tap;   // what a finger meets meanwhile
  void OnTap();
  void Describe(engine::Fields& fields) override;

 private:
  void OnFrame() override;
  void Load();
  void Cover(bool is_covered);
  void Leave();
  Advertise demo_;
  bool has_begun_ = false;
};

}  // namespace game
