#pragma once
// A footballer on the pitch. His body stands below his object.
#include <string_view>

#include "engine/core/component.h"

namespace game {

class Player : public engine::Component {
 public:
  static constexpr int FOOT_LEFT = 0, FOOT_RIGHT = 1, FOOT_BOTH = 2, FOOT_NUM = 3;
  int mFoot = FOOT_RIGHT;

  void ShowOrHide(bool show);     // whoever is hidden touches nothing, either
  void ColliderOnOff(bool on);
  bool IsVisible() const;
  static void ChangeLayerTo(engine::GameObject& object, std::string_view layer);   // with everything below
  void Describe(engine::Fields& fields) override;
};

}  // namespace game
