#pragma once
// Which buttons of the home screen a step of the tutorial locks.
#include <array>
#include <vector>

namespace game {

enum class TopButtons {
  EMBLEM, LEVEL, MATCH_COST, TRAINING_COST, COIN, CHAT, NEWS, SCHEDULE, PRESENT, ACHIEVEMENT, COMMUNITY, MENU, TOPMENU,
  MATCH, TRAINING, SCOUT, SHOP, TEAM, OTHER, All
};

class BtnDisableData {
 public:
  static constexpr int Count = static_cast<int>(TopButtons::All);
  using Mask = std::array<int, Count>;   // 1: disabled

  BtnDisableData() = default;
  BtnDisableData(int flag, Mask mask) : OnFlag(flag), Data(mask) {}
  BtnDisableData(int flag, const std::vector<TopButtons>& enabled) : BtnDisableData(flag, CreateButtonMask(enabled)) {}
  static Mask CreateButtonMask(const std::vector<TopButtons>& enabled) {
    Mask mask;
    mask.fill(1);
    for (TopButtons button : enabled) mask.at(static_cast<int>(button)) = 0;
    return mask;
  }

  static constexpr int kEveryStep = 72;
  int OnFlag = kEveryStep;   // the tutorial's step during which it holds
  Mask Data{};
};

}  // namespace game
