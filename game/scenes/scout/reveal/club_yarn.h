#pragma once
// Gives the club's two colours to all scarves, shirts and walls below its object: to what is made of "yarn1" and "yarn2",
// and to what is printed in the game's own purple and orange.
#include "engine/core/component.h"

namespace game {

class ClubYarn : public engine::Component {
 public:
  bool swapped = false;   // where only the second colour is printed, the first one is to be seen
  void Describe(engine::Fields& fields) override;

 private:
  void OnStart() override;
};

}  // namespace game
