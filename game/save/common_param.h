#pragma once
// What the whole game goes by: the canvas for which all screens are designed, and a player's settings at first.

namespace game {

struct CommonParam {
  static constexpr float GAME_SCREEN_WIDTH = 1334, GAME_SCREEN_HEIGHT = 750;
  static constexpr int DEFAULT_FRAME_RATE = 60;
  enum RESOLUTION { HIGH_SPEC, NORMAL_SPEC };   // fine pictures, and the usual ones
};

}  // namespace game
