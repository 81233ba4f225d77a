#pragma once
// On a ball: a goal's net gives way where it flies into it.
#include "engine/core/component.h"

namespace engine { class MeshBulge; }

namespace game {

class NetPusher : public engine::Component {
 public:
  void Describe(engine::Fields& fields) override;

 private:
  void OnLateFrame() override;
  void OnDisable() override { LeaveNet(); }
  void LeaveNet();
  void FindNet(const engine::Vec3& ball);
  engine::Ref<engine::MeshBulge> net_;   // that the ball is in
};

}  // namespace game
