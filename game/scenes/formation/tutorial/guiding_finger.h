#pragma once
// A finger that taps on something, or shows again and again how a card is dragged from one place to another.
#include "engine/core/object.h"

namespace game {

class GuidingFinger : public engine::Component {
 public:
  void TapOn(const engine::GameObject& what);
  void Drag(const engine::GameObject& from, const engine::GameObject& to);   // with a frame around both
  void Hide();

  engine::Ref<engine::GameObject> tap, drag;                  // the finger in both ways
  std::vector<engine::Ref<engine::GameObject>> frames;        // around where it begins, and where it ends
  void Describe(engine::Fields& fields) override;

 private:
  void OnLateFrame() override;
  engine::Ref<const engine::GameObject> from_, to_;
  double began_ = 0;
};

}  // namespace game
