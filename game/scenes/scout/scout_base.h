#pragma once
// The base of what the scout's screens and presentation show and hide: some of it has more to do then.
#include "engine/core/component.h"

namespace game::Scout {

class ScoutBase : public engine::Component {
 public:
  virtual void SetActive(bool active) { object().SetActive(active); }
  void Describe(engine::Fields& fields) override;
};

}  // namespace game::Scout
