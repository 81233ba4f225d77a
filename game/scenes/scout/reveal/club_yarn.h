#pragma once
// Gives the club's two colours to all wool below its object, such as scarves: to what is made of "yarn1" and "yarn2".
#include "engine/core/component.h"

namespace game {

class ClubYarn : public engine::Component {
 public:
  void Describe(engine::Fields& fields) override;

 private:
  void OnStart() override;
};

}  // namespace game
