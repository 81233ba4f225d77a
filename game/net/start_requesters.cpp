#include "game/net/start_requesters.h"

#include <algorithm>

#include "game/data/bundles/asset_bundle_loader.h"
#include "game/save/save_data.h"
#include "proto/app_state.pb.h"
#include "proto/user.pb.h"
#include "proto/zqhttp.pb.h"

namespace game {

using Network::Command;

GetURLRedirectApiRequester::GetURLRedirectApiRequester()
    : ApiRequesterGateway(Command::GetURLRedirect, "app_state.AppStateService.GetUrlRedirect") {}
// They hold for the whole run: what leads nowhere is no answer.
static bool LeadSomewhere(const ServerAddresses& told) {
  auto is_plain = [](const std::string& text) {
    return std::ranges::all_of(text, [](char c) { return c > ' ' && c < '\x7f'; });
  };
  auto is_page = [&](const std::string& address) {
    const size_t name = address.starts_with("https://") ? 8 : address.starts_with("http://") ? 7 : address.npos;
    return name < address.size() && is_plain(address);
  };
  return is_plain(told.api) && is_page(told.asset) && is_page(told.webview);
}
void GetURLRedirectApiRequester::onSuccess(const app_state::GetUrlRedirectResponse& reply) {
  mAddresses = FromReply(reply);
  if (!LeadSomewhere(mAddresses)) throw std::runtime_error("addresses that lead nowhere");
}

GetApplicationStatusApiRequester::GetApplicationStatusApiRequester()
    : ApiRequesterGateway(Command::GetApplicationStatus, "app_state.AppStateService.GetApplicationStatus") {}
void GetApplicationStatusApiRequester::onSuccess(const app_state::GetApplicationStatusResponse& reply) {
  mStatus = FromReply(reply);
}

// A table that is too short to hold a single address is no table.
void KeepWebPages(const std::vector<WebViewUrlData>& rows) {
  constexpr size_t kShortest = 256;
  if (rows.empty()) return;
  std::string csv = WebViewUrlData::getCsvDataComment();
  for (auto& row : rows) csv += "\n" + row.getCsvData();
  auto& pages = WebViewUrlDataManager::Instance();
  if (pages.IsReady() && csv == SaveDataManager::Data().m_WebViewUrls) return;
  if (csv.size() < kShortest) return pages.LocalSetup();
  if (!pages.localDataSetupCsv(csv)) throw std::runtime_error("the addresses of web pages are no table");
  SaveDataManager::Data().m_WebViewUrls = std::move(csv);
  SaveDataManager::Save();
}

GetMasterVersionsApiRequester::GetMasterVersionsApiRequester(const std::vector<std::string>& master_data_name)
    : ApiRequesterGateway(Command::GetMasterVersions, "app_state.AppStateService.GetMasterVersions") {
  const SaveData& save = SaveDataManager::Data();
  request.set_language_id(save.m_languageID);
  request.set_region_id(save.region_id);
  request.mutable_master_data_name()->Assign(master_data_name.begin(), master_data_name.end());
}
void GetMasterVersionsApiRequester::onSuccess(const app_state::GetMasterVersionsResponse& reply) {
  Downloads downloads = FromReply(reply);
  mVersionsList = std::move(downloads.versions);
  KeepWebPages(downloads.web_view_urls);
}
const Versions* GetMasterVersionsApiRequester::GetVersionData(std::string_view table) const {
  auto found = std::ranges::find(mVersionsList, table, &Versions::data_name);
  return found == mVersionsList.end() ? nullptr : &*found;
}

bool HasBundle(int id) {
  auto bundle = AssetBundleDataManager::GetDataById(id);
  return bundle && AssetBundleLoader::Instance().IsExist(bundle->file_name);
}
// The bundles whose files are here: the phone may have thrown some away.
static void AddHeldBundles(app_state::GetMasterPacksRequest& request) {
  const std::vector<int>& ids = SaveDataManager::Data().m_strAssetbundleId.list;
  const std::vector<int>& versions = SaveDataManager::Data().m_strAssetbundleVer.list;
  if (ids.size() != versions.size()) return;
  for (size_t i = 0; i < ids.size(); ++i) {
    if (!HasBundle(ids[i])) continue;
    auto& bundle = *request.add_asset_bundles();
    bundle.set_fileid(ids[i]);
    bundle.set_versions(versions[i]);
  }
}

GetMasterPacksApiRequester::GetMasterPacksApiRequester()
    : ApiRequesterGateway(Command::GetMasterPacks, "app_state.AppStateService.GetMasterPacks") {
  const SaveData& save = SaveDataManager::Data();
  AddHeldBundles(request);
  request.set_asset_quality(save.m_Resolution + 1);
  request.set_language_id(save.m_languageID);
  request.set_region_id(save.region_id);
}
void GetMasterPacksApiRequester::onSuccess(const app_state::GetMasterPacksResponse& reply) {
  Downloads downloads = FromReply(reply);
  mVersionsList = std::move(downloads.versions);
  mPacks = std::move(downloads.packs);
  mAssetbundleDlSize = downloads.assetbundle_dl_size;
  KeepWebPages(downloads.web_view_urls);
}

GetZQUserProfileApiRequester::GetZQUserProfileApiRequester(const std::string& zqid)
    : ApiRequesterGateway(Command::GetZQUserProfile, "zqhttp.ZqhttpService.GetZQUserProfile") {
  request.set_zqid(zqid);
}
void GetZQUserProfileApiRequester::onSuccess(const zqhttp::GetZQUserProfileResponse& reply) {
  if (reply.has_profile_data()) mProfile = PartnerProfile{reply.profile_data().email(), reply.profile_data().display_name()};
}

GetIpCountryApiRequester::GetIpCountryApiRequester()
    : ApiRequesterGateway(Command::GetIpCountry, "user.UserService.SignIn") {}

}  // namespace game
