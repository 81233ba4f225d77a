#pragma once
// Which buttons of the home screen a step of the tutorial locks.
#include <algorithm>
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
  // With fewer values than buttons, the others are enabled.
  BtnDisableData(int flag, const std::vector<int>& values) : m_OnFlag(flag) {
    std::copy_n(values.begin(), std::min<size_t>(values.size(), Count), m_Data.begin());
  }
  BtnDisableData(int flag, const Mask& mask) : m_OnFlag(flag), m_Data(mask) {}
  BtnDisableData(int flag, const std::vector<TopButtons>& enabled) : BtnDisableData(flag, CreateButtonMask(enabled)) {}

  int OnFlag() const { return m_OnFlag; }      // the tutorial's step during which it holds
  const Mask& Data() const { return m_Data; }

  static Mask CreateButtonMask(const std::vector<TopButtons>& enabled) {
    Mask mask = DisableAllButtonsMask();
    for (TopButtons button : enabled) mask.at(static_cast<int>(button)) = 0;
    return mask;
  }
  static Mask DisableAllButtonsMask() {
    Mask mask;
    mask.fill(1);
    return mask;
  }
  static Mask EnableAllButtonsMask() { return {}; }

 private:
  static constexpr int kEveryStep = 72;
  int m_OnFlag = kEveryStep;
  Mask m_Data{};
};

}  // namespace game
