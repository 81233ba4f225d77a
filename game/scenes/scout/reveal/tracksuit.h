#pragma once
// Dresses the body beside it in the club's tracksuit, which is long where players show their skin.
#include "engine/core/component.h"

namespace game {

class Tracksuit : public engine::Component {
 public:
  int skin = 5;   // of hands: a picture of avatars' skins
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override;
};

}  // namespace game
