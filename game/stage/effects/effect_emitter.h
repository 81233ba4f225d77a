#pragma once
// What a footballer's skill does to the picture. Each effect is an object of its own, put below the footballer for as
// long as it lasts.
//
//   <Object name="Afterimage"><EffectEmitter duration="1.5"/><AfterimageEmitter eEmitter="."/><AfterimageLightChanger/></Object>
#include <deque>

#include "engine/core/component.h"

namespace engine {
class Animator;
class BodyView;
class Daylight;
}  // namespace engine

namespace game {

// Ends its object after some seconds.
class EffectEmitter : public engine::Component {
 public:
  double duration = 0;
  void Extend(double seconds);   // from now on
  void Describe(engine::Fields& fields) override;

 private:
  void OnFrame() override;
  double t = 0;
};

// A ghost that does what the footballer did a moment ago.
class AfterimageEmitter : public engine::Component {
 public:
  double e_WaitTime = 0.001;     // that moment; at least a frame
  int e_Alpha = 30;              // of 255
  engine::Color e_AfterimageMaterial{0.75f, 0.9f, 1};   // its tint
  engine::Ref<EffectEmitter> eEmitter;
  void Describe(engine::Fields& fields) override;

 private:
  struct Moment {
    double at = 0;
    std::vector<engine::Placement> places;   // the body's, in the world, and those of its bones
  };
  void OnStart() override;
  void OnLateFrame() override;
  void OnDestroy() override;
  Moment Record() const;
  void Replay(const Moment& moment);
  engine::Ref<engine::GameObject> original_, m_afterimage;
  std::deque<Moment> moments_;
};

// Darkens the scene, so that ghosts shine. The last one to go makes it light again.
class AfterimageLightChanger : public engine::Component {
 public:
  float eIntensity = 0.2f;       // of the sun; 2 is its usual strength
  void Describe(engine::Fields& fields) override;

 private:
  void OnEnable() override;
  void OnDisable() override;
};

// Lets the footballer shine.
class GlowEffectEmitter : public engine::Component {
 public:
  float eDefaultColor = 128;     // how light he is without it, of 255
  void Describe(engine::Fields& fields) override;

 private:
  void OnStart() override;
  void OnDestroy() override;
  void SetLight(float of_255);
  engine::Ref<engine::GameObject> m_targetObj;
};

}  // namespace game
