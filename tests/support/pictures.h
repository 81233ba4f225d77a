#pragma once
// PICTURES=/some/folder ./check NAME: tests save there what a player sees.
#include <cstdlib>
#include <string>

#include "engine/testing/player.h"

namespace testing_support {

// For tests that need no drawing themselves.
inline engine::Screen::Mode DrawnForPictures() {
  return std::getenv("PICTURES") ? engine::Screen::Mode::Offscreen : engine::Screen::Mode::None;
}
// As "<name>.png", if somebody asks for pictures.
inline void SavePicture(const engine::Player& player, const std::string& name) {
  if (const char* folder = std::getenv("PICTURES")) player.Save(std::string(folder) + "/" + name + ".png");
}

}  // namespace testing_support
