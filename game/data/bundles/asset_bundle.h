#pragma once
// Pictures and sounds in one file, taken out by name. What was taken out stays when the bundle is closed.
//
//   if (auto bundle = AssetBundle::Open(path)) picture->SetTexture(bundle->LoadTexture("flag_jp"));
#include <cstdint>
#include <fstream>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/sound/sound_clip.h"
#include "game/data/bundles/bundle_entry.h"

namespace engine { class Texture; }

namespace game {

class AssetBundle {
 public:
  // A whole file, or a part of a larger one. None for anything that isn't a whole bundle, which the log then tells.
  static std::shared_ptr<AssetBundle> Open(const std::string& path, uint64_t offset = 0, uint64_t size = UINT64_MAX);

  bool IsSound();               // reads all of it
  std::function<void()> on_damage;   // called when an entry turns out to be damaged

  std::vector<std::string> GetAllAssetNames() const;
  std::string Read(std::string_view name);   // an entry's bytes; empty without any, and when they are damaged
  // None when there is no such picture or sound. Others may show the same picture: only a copy is for painting on.
  std::shared_ptr<engine::Texture> LoadTexture(std::string_view name);
  engine::SoundRef LoadSound(std::string_view name);

 private:
  struct Place {
    BundleEntry entry;
    uint64_t at = 0;
  };
  const Place* Find(std::string_view name) const;
  bool ReadList(uint64_t offset, uint64_t size);
  std::string Read(const Place& place);

  std::ifstream file_;   // stays readable when a newer one takes its place
  std::vector<Place> places_;
};
using AssetBundleRef = std::shared_ptr<AssetBundle>;

}  // namespace game
