#pragma once
// What the foundation of a club asks of other features. Each sets its own function from its source file, as with
// game/app/features.h; until then, the one given here is the truth.
#include <functional>

namespace game {

struct RegistrationFeatures {
  // The choice of emblem and kits. Without it, clubs begin in those that the server gives them.
  static inline std::function<void()> start_customization = [] {};
  static inline std::function<bool()> is_customized = [] { return true; };

  static inline std::function<void()> report_founded = [] {};   // to those who count how the first start goes
};

}  // namespace game
