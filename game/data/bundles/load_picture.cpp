#include "game/data/bundles/load_picture.h"

#include "engine/render/sprites.h"
#include "game/data/bundles/asset_bundle_loader.h"

namespace game {

static std::shared_ptr<engine::Texture> FromBundle(std::string_view name) {
  constexpr std::string_view kBundles = "bundles/";
  if (!name.starts_with(kBundles) || !AssetBundleLoader::IsExistInstance()) return nullptr;
  name.remove_prefix(kBundles.size());
  const size_t end = name.find('/');
  auto bundle = AssetBundleLoader::Instance().LoadAssetBundleFromLocal(std::string(name.substr(0, end)));
  return bundle && end != name.npos ? bundle->LoadTexture(name.substr(end + 1)) : nullptr;
}

std::shared_ptr<engine::Texture> LoadPicture(std::string_view name) {
  if (name.empty()) return nullptr;
  if (auto texture = FromBundle(name)) return texture;
  return engine::Sprites::LoadAlone(name);
}

}  // namespace game
