#pragma once
// Days, rounds and offers begin and end on the hour or, in India, at half past. A screen that stays open looks again then:
//
//   for (HalfHour seen;; seen = {}) {
//     co_await engine::Until([&] { return seen.IsOverFor(object()); });
//     Show();
//   }
#include <cstdint>

namespace engine { class GameObject; }

namespace game {

struct HalfHour {
  int64_t number = Now();   // since 1970
  static int64_t Now();
  bool IsOverFor(const engine::GameObject& screen) const;   // once nothing lies over it, and it waits for no answer
};

}  // namespace game
