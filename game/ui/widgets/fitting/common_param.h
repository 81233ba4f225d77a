#pragma once
// The canvas that all screens are designed for.

namespace game {

struct CommonParam {
  static constexpr int DEFAULT_FRAME_RATE = 60;
  static constexpr float GAME_SCREEN_WIDTH = 1334, GAME_SCREEN_HEIGHT = 750;
  enum class RESOLUTION { HIGH_SPEC, NORMAL_SPEC };
  static constexpr bool IsAppRootStart() { return true; }   // scenes are never started by themselves
};

}  // namespace game
