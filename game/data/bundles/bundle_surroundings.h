#pragma once
// What the downloads of pictures and sounds ask of the rooms above the data. Each fills in its part when the app
// starts; what is still missing does nothing. Dialogs are those of TableScreens.
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/step.h"
#include "game/data/bundles/asset_bundle.h"

namespace game {

struct BundleSurroundings {
  // The server's address, which ends in "/", and a PEM file of those who may vouch for it.
  std::function<std::string()> asset_address = [] { return std::string(); };
  std::function<std::string()> authorities = [] { return std::string(); };
  std::function<std::optional<int>()> user_language = [] { return std::optional<int>(); };   // none without a login

  std::function<bool()> has_sounds = [] { return true; };   // all that the game needs at present
  std::function<void()> drop_sounds = [] {};                // silence, until others are taken
  std::function<engine::Task<>(AssetBundleRef)> take_sounds = [](auto) { return engine::Task<>(); };
  std::function<void()> renew_loading_picture = [] {};

  // The bundles that the first look at one's own club needs: its footballers' hair, heads, bodies and movements.
  std::function<std::vector<std::string>()> first_club_bundles = [] { return std::vector<std::string>(); };

  static BundleSurroundings& Present() {
    static BundleSurroundings surroundings;
    return surroundings;
  }
};

}  // namespace game
