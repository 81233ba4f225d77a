#include "game/data/bundles/asset_packs.h"

#include "engine/core/json.h"
#include "engine/device/files.h"

namespace game {
namespace {

const std::string kEnding = ".abundle", kWithTheGame = "init_assetbundles";

std::string Folder(const std::string& pack) {
  return engine::ContentFolder() + "/" + std::string(AssetPacks::kFolder) + pack + "/";
}

engine::Task<std::map<std::string, AssetLocation>> RetrievePack(std::string pack) {
  std::map<std::string, AssetLocation> places;
  for (auto& file : engine::ListFolder(Folder(pack))) {
    if (!file.name.ends_with(kEnding)) continue;
    std::string name = file.name.substr(0, file.name.size() - kEnding.size());
    places[name] = {Folder(pack) + file.name, 0, file.size};
  }
  co_return places;
}
bool IsDownloaded(const std::string& bundle) {
  return engine::IsPlainName(bundle) && engine::FileExists(Folder(kWithTheGame) + bundle + kEnding);
}
std::shared_ptr<AssetBundleRequest> RetrieveBundle(const std::string& bundle) {
  auto request = std::make_shared<AssetBundleRequest>();
  if (IsDownloaded(bundle)) request->bundle = AssetBundle::Open(Folder(kWithTheGame) + bundle + kEnding);
  request->status = request->bundle ? AssetBundleRequest::Status::Available : AssetBundleRequest::Status::Failed;
  request->progress = request->bundle ? 1 : 0;
  request->is_done = true;
  return request;
}
engine::Task<bool> AgreeToMobileData() { co_return true; }   // a desktop pays for no bytes

}  // namespace

AssetPacks::AssetPacks()
    : retrieve_pack(RetrievePack), is_downloaded(IsDownloaded), retrieve_bundle(RetrieveBundle),
      ask_for_mobile_data(AgreeToMobileData) {}
AssetPacks& AssetPacks::Present() {
  static AssetPacks packs;
  return packs;
}

std::vector<std::string> AssetPacks::InstalledBundles() {
  std::map<std::string, int> versions;
  auto list = engine::ReadContent(std::string(kFolder) + "preinstall_assetbundle_versions.json");
  if (list) engine::FromJson(*list, versions);
  std::vector<std::string> names;
  for (auto& [name, version] : versions) names.push_back(name);
  return names;
}

}  // namespace game
