#include "game/data/bundles/asset_bundle_loader.h"

#include <algorithm>
#include <charconv>

#include "engine/core/log.h"
#include "engine/device/files.h"
#include "engine/device/http.h"
#include "engine/render/texture.h"
#include "engine/scene/templates.h"
#include "game/data/bundles/asset_packs.h"
#include "game/features.h"
#include "game/save/save_data.h"
#include "game/save/storage.h"

namespace game {

COMPONENT(AssetBundleLoader, engine::Component)

static const std::string RES_FOLDER = "resources/", AST_FOLDER = "ast/", PLATFORM_URL = "android/";
static const std::string COMMON_FOLDER = "common/", NORMAL_FOLDER = "normal/", HIGH_FOLDER = "high/";
static const std::string EXTENSION_URL = ".abundle", EXTENSION_SAVE = ".ast", LOCAL_ASSET_FILE_SUFFIX = ".abundle";
static constexpr int FILE_FORBIDDEN_ERROR_CODE = 403, HIGH_SPEC = 0;

AssetBundleLoader& AssetBundleLoader::Instance() {
  if (!m_instance) engine::Create("Common/AssetBundleLoader/AssetBundleLoader");
  return *m_instance;
}
void AssetBundleLoader::OnCreate() {
  if (m_instance) return object().Destroy();
  m_instance = this;
  object().KeepAcrossScenes();
}
void AssetBundleLoader::OnDestroy() { Abort(); }

// ---- opening

static std::string CachePath(const std::string& name) { return Utility::GetCachePath() + name + EXTENSION_SAVE; }
static std::string InContent(const std::string& path) {
  return engine::ContentFolder() + "/" + path + LOCAL_ASSET_FILE_SUFFIX;
}
static std::string LanguageFolder() {
  return Utility::GetLocalLanguageAssetPath(ask::session.language());
}

bool AssetBundleLoader::IsExistFile(const std::string& name) const {
  return engine::IsPlainName(name) && engine::FileExists(CachePath(name));
}
bool AssetBundleLoader::IsExistFileInLocalCommon(const std::string& name) const {
  if (playAssetDeliveryAssetBundles.contains(name)) return true;
  return engine::IsPlainName(name) && engine::FileExists(InContent(Utility::GetLocalCommonAssetPath() + name));
}
bool AssetBundleLoader::IsExistFileInLocalLanguage(const std::string& name) const {
  return engine::IsPlainName(name) && engine::FileExists(InContent(LanguageFolder() + name));
}
bool AssetBundleLoader::IsExist(const std::string& name) const {
  return IsExistFile(name) || IsExistFileInLocalCommon(name) || IsExistFileInLocalLanguage(name);
}
std::string AssetBundleLoader::GetAssetBundlePath(const std::string& name) const {
  if (IsExistFile(name)) return CachePath(name);
  return (IsExistFileInLocalLanguage(name) ? LanguageFolder() : Utility::GetLocalCommonAssetPath()) + name;
}

// What is missing comes with the next downloads.
static void FetchAgainIfDamaged(AssetBundle& bundle, const std::string& name) {
  bundle.on_damage = [name] { engine::DeleteFile(CachePath(name)); };
}
AssetBundleRef AssetBundleLoader::LoadAssetBundleFromLocal(const std::string& name) {
  if (!IsExist(name)) return nullptr;
  if (m_currentBundle && m_currentBundleName == name) return m_currentBundle;
  UnLoadAssetBundle();
  const bool is_downloaded = IsExistFile(name);
  auto installed = playAssetDeliveryAssetBundles.find(name);
  if (!is_downloaded && installed != playAssetDeliveryAssetBundles.end()) return installed->second;
  m_currentBundle = AssetBundle::Open(is_downloaded ? CachePath(name) : InContent(GetAssetBundlePath(name)));
  if (!m_currentBundle && is_downloaded) {   // damaged: what was installed serves until it has been fetched again
    engine::DeleteFile(CachePath(name));
    return LoadAssetBundleFromLocal(name);
  }
  if (!m_currentBundle) return nullptr;
  if (is_downloaded) FetchAgainIfDamaged(*m_currentBundle, name);
  m_currentBundleName = name;
  return m_currentBundle;
}

void AssetBundleLoader::UnLoadAssetBundle() {
  m_currentBundleName.clear();
  m_currentBundle = nullptr;
  m_loadedAsset = nullptr;
  m_asyncCreateRequest = m_asyncRequest = {};
}
void AssetBundleLoader::UnLoadCurrentAssetBundle() {
  if (m_instance) m_instance->UnLoadAssetBundle();
}

engine::Task<> AssetBundleLoader::LoadAssetBundleFromLocalAsync(const std::string& name) {
  UnLoadAssetBundle();
  m_currentBundleName = name;
  return m_asyncCreateRequest = Open(name);
}
engine::Task<> AssetBundleLoader::Open(std::string name) {
  if (!IsExistFile(name)) co_return;
  auto open = [](std::string path) { return AssetBundle::Open(path); };
  AssetBundleRef bundle = co_await engine::Background(open, CachePath(name));
  if (bundle) FetchAgainIfDamaged(*bundle, name);
  if (m_currentBundleName == name) m_currentBundle = bundle;   // nobody has opened another one since
}
engine::Task<> AssetBundleLoader::LoadAssetAsync(const std::string& name) { return m_asyncRequest = TakeOut(name); }
engine::Task<> AssetBundleLoader::TakeOut(std::string name) {
  m_loadedAsset = nullptr;
  AssetBundleRef bundle = m_currentBundle;
  if (!bundle) co_return;
  std::string bytes = bundle->Read(name);
  auto decode = [](std::string picture) { return engine::DecodePicture(picture); };
  engine::Pixels pixels = co_await engine::Background(decode, bytes);
  auto texture = pixels ? engine::Texture::Make(std::move(pixels)) : bundle->LoadTexture(name);
  if (m_currentBundle == bundle) m_loadedAsset = texture;
}

engine::Task<> AssetBundleLoader::DownloadPlayAssetDelivery() {
  auto pack = co_await AssetPacks::Present().retrieve_pack("init_assetbundles");
  for (const std::string& name : AssetPacks::InstalledBundles()) {
    auto place = pack.find(name);
    if (place == pack.end() || playAssetDeliveryAssetBundles.contains(name)) continue;
    auto bundle = AssetBundle::Open(place->second.path, place->second.offset, place->second.size);
    if (bundle) playAssetDeliveryAssetBundles[name] = bundle;
  }
}

// ---- the catalogue

const std::string& AssetBundleLoader::GetDownloadFileName(const AssetBundleData& bundle) {
  return bundle.GetDownloadFileName(SaveDataManager::Data().m_languageID);
}
int AssetBundleLoader::GetVersionId(const AssetBundleData& bundle) {
  if (bundle.appli_version == ASSET_BUNDLE_DELETE_ID) return ASSET_BUNDLE_DELETE_ID;
  const std::string& name = GetDownloadFileName(bundle);   // "flag1_3" is version 3
  const size_t line = name.rfind('_');
  int version = 0;
  if (line == name.npos) return ASSET_BUNDLE_VERSION_ERROR;
  auto [end, error] = std::from_chars(&name[line + 1], name.data() + name.size(), version);
  return error == std::errc() && end == name.data() + name.size() ? version : ASSET_BUNDLE_VERSION_ERROR;
}
std::string AssetBundleLoader::GetURL(int language_id, const AssetBundleData& bundle, bool common) {
  std::string folder = common ? COMMON_FOLDER : bundle.GetLanguageFolderName(language_id) + "/";
  return ask::server.asset_address() + RES_FOLDER + AST_FOLDER + PLATFORM_URL + folder +
         GetResolutionPattern();
}
std::string AssetBundleLoader::GetResolutionPattern() {
  return SaveDataManager::Data().m_Resolution == HIGH_SPEC ? HIGH_FOLDER : NORMAL_FOLDER;
}

// ---- which file comes next

void AssetBundleLoader::CheckAssetBundles(SetupCallback callback, bool start,
                                          const std::optional<std::vector<std::string>>& only) {
  if (m_isDownload) return;
  m_scallback = std::move(callback);
  m_downloadList = only;
  if (start) {
    Index = m_downloadListNo = 0;
    m_bundleData = AssetBundleDataManager::AllDataToArray();
    UnLoadAssetBundle();
  }
  if (!m_bundleData) return Report(DownloadResult::FAIL_NETWORK);
  DownloadNum = static_cast<int>(m_bundleData->size());
  DownloadData();
}

void AssetBundleLoader::DownloadData() {
  while (FindNext()) {
    if (m_suspendFlag) return;
    const auto bundle = (*m_bundleData)[Index];
    const Wanted wanted = WhatIsWantedOf(*bundle);
    if (wanted == Wanted::Fetch) return Fetch(bundle);
    if (wanted == Wanted::Delete) {
      DeleteFile(bundle->file_name + EXTENSION_SAVE);
      SaveDataManager::UpdateBundleVersion(bundle->id, ASSET_BUNDLE_DELETE_ID);
      SaveDataManager::Save();
    }
    Advance();
  }
  Report(DownloadResult::SUCCESS);
}
// False at the end. A name that the catalogue doesn't have ends the list, too.
bool AssetBundleLoader::FindNext() {
  if (m_downloadList) {
    Index = DownloadNum;
    if (m_downloadListNo >= static_cast<int>(m_downloadList->size())) return false;
    const std::string& name = (*m_downloadList)[m_downloadListNo];
    auto found = std::ranges::find_if(*m_bundleData, [&](auto& bundle) { return bundle->file_name == name; });
    Index = static_cast<int>(found - m_bundleData->begin());
  }
  return Index < DownloadNum;
}

AssetBundleLoader::Wanted AssetBundleLoader::WhatIsWantedOf(const AssetBundleData& bundle) const {
  if (!engine::IsPlainName(bundle.file_name)) {
    engine::LogWarning("bundle " + std::to_string(bundle.id) + " has a name that no file may have");
    return Wanted::Skip;
  }
  const int version = GetVersionId(bundle);
  const bool is_present = IsExist(bundle.file_name), is_known = version == SaveDataManager::GetBundleVersion(bundle.id);
  if (version == ASSET_BUNDLE_DELETE_ID)
    return IsExistFile(bundle.file_name) || (is_present && !is_known) ? Wanted::Delete : Wanted::Skip;
  if (!is_present || !is_known) return Wanted::Fetch;
  return SaveDataManager::Data().m_ChangeLanguage && !bundle.IsCommonLanguage() ? Wanted::Fetch : Wanted::Skip;
}

int AssetBundleLoader::GetDownloadPercent() const {
  const int done = m_downloadList ? m_downloadListNo : Index;
  const int all = m_downloadList ? static_cast<int>(m_downloadList->size()) : DownloadNum;
  return done < all ? static_cast<int>(int64_t(done) * 100 / all) : 100;
}

void AssetBundleLoader::Suspend() {
  if (Index < DownloadNum) m_suspendFlag = true;
}
void AssetBundleLoader::Resume() {
  if (Index >= DownloadNum) return;
  m_suspendFlag = false;
  if (!m_isDownload) DownloadData();
}

void AssetBundleLoader::Report(DownloadResult result) {
  m_scallback(result);   // it may ask for more
}

// ---- one file

void AssetBundleLoader::Fetch(const MasterRow<AssetBundleData>& bundle) {
  const int language = SaveDataManager::Data().m_languageID;
  m_commonRetryDlUrl.clear();
  if (bundle->GetLanguageFolderName(language) + "/" != COMMON_FOLDER)
    m_commonRetryDlUrl = GetURL(language, *bundle, true) + bundle->GetDownloadFileName(language, true) + EXTENSION_URL;
  MarkFetched(bundle->file_name);
  const DownloadCallback callback = {this, [this, id = bundle->id, version = GetVersionId(*bundle)](DownloadResult result) {
    CallbackDownloadFile(result, id, version);
  }};
  DownloadFile(GetURL(language, *bundle, false) + GetDownloadFileName(*bundle) + EXTENSION_URL,
               bundle->file_name + EXTENSION_SAVE, callback);
}
void AssetBundleLoader::MarkFetched(const std::string& name) {
  if (name == AssetBundleData::GetAssetFileName(AssetBundleData::ASSET_TYPE::SOUND)) {
    mIsDownloadSound = true;
  } else if (name == AssetBundleData::GetAssetFileName(AssetBundleData::ASSET_TYPE::LOADING_BG)) {
    mIsDownloadLoadingBg = true;
  } else if (name.starts_with(AssetBundleData::GetAssetFileName(AssetBundleData::ASSET_TYPE::CAMPAIGN))) {
    SaveDataManager::Data().m_CampaignAssetUpdate = true;
    SaveDataManager::Save();
  }
}
void AssetBundleLoader::CallbackDownloadFile(DownloadResult result, int id, int version) {
  if (result != DownloadResult::SUCCESS) return Report(result);
  if (m_isWritten) {
    SaveDataManager::UpdateBundleVersion(id, version);
    SaveDataManager::Save();
  }
  Advance();
}

constexpr auto IsWholeBundle = [](std::string path) {
  auto bundle = AssetBundle::Open(path);
  return bundle && bundle->IsSound();
};

// Each call ends its own download and no other. One that was aborted has nothing to tell once the next has begun.
engine::Task<> AssetBundleLoader::DownloadFile(std::string url, std::string save_name, DownloadCallback callback) {
  const std::string place = Utility::GetCachePath() + save_name, aside = place + ".new";
  auto download = std::make_shared<engine::HttpCall>(engine::HttpRequest{
      .url = engine::EscapeUrl(url),
      .file = aside,
      .resume = true,
      .stall_seconds = ask::server.stall_seconds(),
      .authorities = ask::server.authorities()});
  m_download = download;
  m_isDownload = true;
  m_isWritten = false;
  const engine::HttpReply reply = co_await *download;
  const bool is_bundle = reply.ok() && co_await engine::Background(IsWholeBundle, aside);
  if (m_download && m_download != download) co_return;
  m_download = nullptr;
  m_isDownload = false;

  if (is_bundle) {
    m_isWritten = !engine::MoveFile(aside, place);
    co_return callback(m_isWritten ? DownloadResult::SUCCESS : DownloadResult::FAIL_WRITE);
  }
  if (reply.ok()) engine::DeleteFile(aside);
  else engine::LogWarning(url + ": " + (reply.error.empty() ? "status " + std::to_string(reply.status) : reply.error));
  if (reply.fault == engine::HttpFault::NotWritten) co_return callback(DownloadResult::FAIL_WRITE);
  const bool is_missing = reply.status == FILE_FORBIDDEN_ERROR_CODE;
  if ((reply.ok() || is_missing) && !m_commonRetryDlUrl.empty())
    DownloadFile(std::exchange(m_commonRetryDlUrl, {}), save_name, callback);
  else callback(is_missing ? DownloadResult::SUCCESS : DownloadResult::FAIL_NETWORK);
}

void AssetBundleLoader::Abort() {
  if (m_download) m_download->Abort();
  m_download = nullptr;
  m_isDownload = false;
}
void AssetBundleLoader::DeleteFile(const std::string& file) {
  if (engine::IsPlainName(file)) engine::DeleteFile(Utility::GetCachePath() + file);
}

}  // namespace game
