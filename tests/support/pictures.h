#pragma once
// PICTURES=/some/folder ./check NAME: tests save there what a player sees. On other phones, all of these as one likes:
//
//   PICTURES=/some/folder LANGUAGE=ja SCREEN=2400x1080 NOTCH=100 ./check NAME
#include <cstdio>
#include <cstdlib>
#include <string>

#include "engine/device/device.h"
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

inline engine::Vec2 WantedScreen() {
  int width = 1334, height = 750;
  if (const char* wanted = std::getenv("SCREEN")) std::sscanf(wanted, "%dx%d", &width, &height);
  return {float(width), float(height)};
}
inline engine::DeviceSettings WantedPhone() {
  engine::DeviceSettings phone;
  if (const char* language = std::getenv("LANGUAGE"); language && std::getenv("PICTURES")) phone.languages = {language};
  if (const char* notch = std::getenv("NOTCH")) phone.safe_area.left = phone.safe_area.right = std::atoi(notch);
  return phone;
}

}  // namespace testing_support
