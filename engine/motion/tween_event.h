#pragma once
// Movements that a scene file holds ready. They begin when first shown, or when code plays them.
//
//   <TweenEvent kind="RotateAdd" amount="0 90 0" time="0.4" ease="InOutSine" plays="false"/>
//   <TweenEvent kind="MoveTo" path="Flight" speed="6"/>
#include <string>

#include "engine/motion/tween.h"

namespace engine {

enum class LoopType { None, Loop, PingPong };   // PingPong: there and back again
void Repeat(Timing& timing, LoopType loop);

class TweenEvent : public Component {
 public:
  enum class Kind { MoveTo, MoveAdd, RotateTo, RotateAdd, ScaleTo };
  Kind kind = Kind::MoveTo;
  Vec3 amount;                 // metres, degrees or scales
  std::string path;            // MoveTo: along the one called so
  float speed = 0;             // along a path, in metres a second; 0: takes its time
  bool orient_to_path = false, move_to_path = false;
  bool looks = false;          // along a path, at this one
  Ref<GameObject> look_target;
  double time = 1, delay = 0;
  Ease ease = Ease::Linear;
  LoopType loop = LoopType::None;
  bool plays = true;           // by itself

  void Play();
  void Stop();
  TweenEvent& CopyTo(GameObject& other) const;   // adds one that moves the other
  void Describe(Fields& fields) override;

 private:
  void OnStart() override;
  Tween Begin();
  Tween running_;
  bool played_ = false;
};

}  // namespace engine
