#pragma once
// Web pages on top of the game, as when signing in at the partner's.
#include <string>

#include "engine/device/device.h"

namespace game {

struct ChromeCustomTabs {
  static bool OpenURL(const std::string& url) { return engine::Device::OpenBrowser(url); }   // false: no web address
  static void Close() {}   // the player comes back by a link, which closes it
};
struct SafariView {        // of other phones
  static void LaunchURL(const std::string&) {}
  static void Close() {}
};

}  // namespace game
