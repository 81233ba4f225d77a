#include "game/net/legacy/requests/master.h"

#include <algorithm>

#include <nlohmann/json.hpp>

#include "game/net/network_manager.h"
#include "game/net/start_requesters.h"
#include "game/net/start_requesters.h"
#include "game/save/json_helper.h"
#include "game/save/save_data.h"

namespace game {

using Network::Body;
using Network::Command;
using Network::Reply;

static Body ForTables(const std::optional<std::vector<std::string>>& tables, bool no_maintenance) {
  const SaveData& save = SaveDataManager::Data();
  return {{"master_data_name", tables},
          {"uuid", NetworkManager::Instance().mUUID},
          {"region_id", save.region_id},
          {"language_id", save.m_languageID},
          {"no_maintenance_flag", int(no_maintenance)}};
}

MessageGetMasterVersions::MessageGetMasterVersions(const std::optional<std::vector<std::string>>& master_data_name,
                                                   bool no_maintenance)
    : Message(Command::GetMasterVersions, ForTables(master_data_name, no_maintenance)) {}
void MessageGetMasterVersions::Read(const Reply& reply) {
  reply.Strict("versions", mVersionsList);
  std::vector<WebViewUrlData> pages;
  if (reply.Has("web_view_urls")) reply.Strict("web_view_urls", pages);
  KeepWebPages(pages);
}
const Versions* MessageGetMasterVersions::GetVersionData(std::string_view table) const {
  auto found = std::ranges::find(mVersionsList, table, &Versions::data_name);
  return found == mVersionsList.end() ? nullptr : &*found;
}

MessageGetMasterPacks::MessageGetMasterPacks(bool no_maintenance)
    : MessageGetMasterVersions(Command::GetMasterPacks, ForTables({}, no_maintenance)) {
  body_.Add({"asset_quality", SaveDataManager::Data().m_Resolution + 1});
}
bool MessageGetMasterPacks::Prepare() {
  const std::vector<int>& ids = SaveDataManager::Data().m_strAssetbundleId.list;
  const std::vector<int>& versions = SaveDataManager::Data().m_strAssetbundleVer.list;
  if (ids.size() != versions.size()) return false;
  std::vector<std::vector<int>> held;
  for (size_t i = 0; i < ids.size(); ++i)
    if (HasBundle(ids[i])) held.push_back({ids[i], versions[i]});
  body_.Add({"assetbundles", held});
  return true;
}

// A number, or the text of one; 0 for any other. Throws std::runtime_error when there is none.
static int SizeOf(const Json& element) {
  auto found = element.find("size");
  if (found == element.end() || found->is_null()) throw std::runtime_error("a file without its size");
  int size = 0;
  engine::ReadText(size, found->is_string() ? found->get<std::string>() : found->dump());
  return size;
}

namespace {
struct Pack {
  std::string file_url;
  FIELDS(file_url)
};
}  // namespace
void MessageGetMasterPacks::Read(const Reply& reply) {
  reply.Get("assetbundle_dl_size", mAssetbundleDlSize);
  std::vector<Pack> packs;
  reply.Strict("packs", packs);
  for (size_t i = 0; i < packs.size(); ++i) {
    mPackDlUrlList.push_back(packs[i].file_url);
    mPacksDlSizeList.push_back(SizeOf(reply.object()["packs"][i]));
  }
  MessageGetMasterVersions::Read(reply);
  for (size_t i = 0; i < mVersionsList.size(); ++i) mVersionsList[i].size = SizeOf(reply.object()["versions"][i]);
}

}  // namespace game
