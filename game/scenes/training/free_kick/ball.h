#pragma once
// The ball of a free kick. Physics moves it; this tells what becomes of a kick, and lets the net and the posts be heard.
//
// What it meets is known by the layers of the scene's file: Frame, Net, Keeper and Ground are solid; a Zone is a volume named
// Goal, Wide, Outer, Middle or Inner.
#include "engine/core/component.h"
#include "engine/physics/collider.h"
#include "game/render/effects/result_effects.h"
#include "game/scenes/training/free_kick/flight.h"

namespace engine { class Emitter; }

namespace game::FreeKick {

class Ball : public engine::Component, public engine::ContactListener {
 public:
  using GRADE = MiniGameDefine::GRADE;
  struct Shot {
    GRADE hit = GRADE::INVALID;    // the best ring of the target that it went through
    bool is_in = false, is_wide = false;
    bool is_blocked = false;       // by something solid; from then on nobody steers it
    bool is_saved = false;         // by the keeper, at least with his fingertips
    bool is_close = false;         // it has touched the frame, or passed within a metre of it
    bool IsOver() const { return is_in || is_wide; }
    bool operator==(const Shot&) const = default;
  };
  void Lie(const engine::Vec3& at);
  void Kick(const Flight& flight);
  void Steer(const engine::Vec3& impulse);
  const Shot& shot() const { return shot_; }
  engine::RigidBody& body() const { return *Get<engine::RigidBody>(); }
  engine::Ref<engine::Emitter> sparks;   // where it meets a post
  void Describe(engine::Fields& fields) override;

 private:
  void OnFixedFrame() override;
  void OnContact(const engine::Contact& contact) override;
  void PassZones();
  void FeelNet();
  void Parry(float push);
  Shot shot_;
  engine::Vec3 before_;
  bool flies_ = false, is_caught_ = false;   // by the net
};

}  // namespace game::FreeKick
