#pragma once
// The store's service for packs: bundles that it installs together with the game, or later by themselves. On a desktop,
// which has no store, all of them lie in the game's content.
#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/step.h"
#include "game/data/bundles/asset_bundle.h"

namespace game {

struct AssetLocation {   // within a pack's file
  std::string path;
  uint64_t offset = 0, size = 0;
};

// A bundle on its way from the store.
struct AssetBundleRequest {
  enum class Status { Going, WaitingForWifi, Available, Failed };
  Status status = Status::Going;
  bool is_done = false;
  float progress = 0;      // 0 to 1
  AssetBundleRef bundle;   // once it is done; none after a failure
};

struct AssetPacks {
  // What the pack that comes with the game holds, by its list in the content.
  static std::vector<std::string> InstalledBundles();
  static constexpr std::string_view kFolder = "PreinstallAssetBundle/";   // in the content, a folder for each pack

  // The store itself, for whoever brings another one.
  std::function<engine::Task<std::map<std::string, AssetLocation>>(std::string pack)> retrieve_pack;
  std::function<bool(const std::string& bundle)> is_downloaded;
  std::function<std::shared_ptr<AssetBundleRequest>(const std::string& bundle)> retrieve_bundle;
  std::function<engine::Task<bool>()> ask_for_mobile_data;   // whether the owner agrees to a download without Wi-Fi

  AssetPacks();   // the desktop's
  static AssetPacks& Present();
};

}  // namespace game
