#pragma once
// Puts bundles on the device, as if they had been downloaded.
#include "engine/device/files.h"
#include "engine/render/pixels.h"
#include "game/data/bundles/asset_bundle.h"
#include "game/save/storage.h"

namespace game {

// With one picture of 96 by 64 pixels.
inline void PutBundle(const std::string& name, const std::string& picture) {
  const std::string bytes = engine::EncodePng(engine::Pixels(96, 64));
  engine::WriteFile(Utility::GetCachePath() + name + ".ast", BundleEntry::Head({{picture, bytes.size(), ""}}) + bytes);
}

}  // namespace game
