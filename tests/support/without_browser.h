#pragma once
// For as long as it lives, the game runs on a desktop where no browser opens.
#include <cstdlib>
#include <string>

#include "engine/device/device.h"

namespace testing_support {

class WithoutBrowser {
 public:
  WithoutBrowser() {
    auto desktop = engine::Device::Settings();
    desktop.on_desktop = true;
    engine::Device::Set(desktop);
    setenv("PATH", "/nowhere", 1);
  }
  ~WithoutBrowser() { setenv("PATH", path_.c_str(), 1); }

 private:
  const std::string path_ = std::getenv("PATH");
};

}  // namespace testing_support
