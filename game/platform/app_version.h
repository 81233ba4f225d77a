#pragma once
// The version of the installed app, as the phone knows it.
#include <string>

#include "engine/device/device.h"

namespace game {

struct AppVersion {
  static std::string GetAppVersionName() { return engine::Device::Info().app_version; }   // "1.0.0"
  static int GetAppVersionCode() { return engine::Device::Info().build; }
};

}  // namespace game
