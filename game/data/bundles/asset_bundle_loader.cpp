#include "game/data/bundles/asset_bundle_loader.h"

#include <algorithm>
#include <charconv>

#include "engine/core/log.h"
#include "engine/device/files.h"
#include "engine/render/texture.h"
#include "engine/scene/templates.h"
#include "game/data/bundles/asset_packs.h"
#include "game/data/game_total_data_manager.h"
#include "game/data/say.h"
#include "game/features.h"
#include "game/save/save_data.h"
#include "game/save/storage.h"

namespace game {

COMPONENT(AssetBundleLoader, engine::Component)

static const std::string RES_FOLDER = "resources/", AST_FOLDER = "ast/", PLATFORM_URL = "android/";
static const std::string COMMON_FOLDER = "common/", NORMAL_FOLDER = "normal/", HIGH_FOLDER = "high/";
static const std::string EXTENSION_URL = ".abundle", EXTENSION_SAVE = ".ast", LOCAL_ASSET_FILE_SUFFIX = ".abundle";
static constexpr int FILE_FORBIDDEN_ERROR_CODE = 403;

AssetBundleLoader& AssetBundleLoader::Instance() {
  if (!m_instance) engine::Create("Common/AssetBundleLoader/AssetBundleLoader");
  return *m_instance;
}
void AssetBundleLoader::OnCreate() {
  if (m_instance) return object().Destroy();
  m_instance = this;
  object().KeepAcrossScenes();
}

// Meanwhile the phone may have cleared the cache, from which most tables and pictures are read when they are needed. The
// title fetches them again.
void AssetBundleLoader::OnPause(bool paused) {
  if (paused || ask::scenes.is_title() || GameTotalDataManager::GetInstance().FileExists()) return;
  ask::dialogs.close_all();
  ask::dialogs.tell_error(Say("MSG_COMMON_D_CACHE_CLEARED"), [] { ask::session.go_to_title(); });
}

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
}
void AssetBundleLoader::UnLoadCurrentAssetBundle() {
  if (m_instance) m_instance->UnLoadAssetBundle();
}

engine::Task<AssetBundleRef> AssetBundleLoader::LoadAssetBundleFromLocalAsync(std::string name) {
  UnLoadAssetBundle();
  if (!IsExistFile(name)) co_return nullptr;
  m_currentBundleName = name;
  auto open = [](std::string path) { return AssetBundle::Open(path); };
  AssetBundleRef bundle = co_await engine::Background(open, CachePath(name));
  if (bundle) FetchAgainIfDamaged(*bundle, name);
  if (m_currentBundleName == name) m_currentBundle = bundle;   // nobody has opened another one since
  co_return bundle;
}
engine::Task<std::shared_ptr<engine::Texture>> AssetBundleLoader::LoadAssetAsync(std::string name) {
  AssetBundleRef bundle = m_currentBundle;
  if (!bundle) co_return nullptr;
  auto decode = [](std::string picture) { return engine::DecodePicture(picture); };
  engine::Pixels pixels = co_await engine::Background(decode, bundle->Read(name));
  co_return pixels ? engine::Texture::Make(std::move(pixels)) : bundle->LoadTexture(name);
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
  return SaveDataManager::Data().m_Resolution == CommonParam::HIGH_SPEC ? HIGH_FOLDER : NORMAL_FOLDER;
}

// ---- what has changed

engine::Task<AssetBundleLoader::DownloadResult> AssetBundleLoader::CheckAssetBundles(
    std::optional<std::vector<std::string>> only) {
  return m_downloads = DownloadData(m_downloads, std::move(only));
}

// A name that the catalogue doesn't have ends the list.
static std::vector<MasterRow<AssetBundleData>> Choose(const std::optional<std::vector<std::string>>& only) {
  auto all = AssetBundleDataManager::AllDataToArray();
  if (!only) return all;
  std::vector<MasterRow<AssetBundleData>> chosen;
  for (const std::string& name : *only) {
    auto found = std::ranges::find_if(all, [&](auto& bundle) { return bundle->file_name == name; });
    if (found == all.end()) break;
    chosen.push_back(*found);
  }
  return chosen;
}
engine::Task<AssetBundleLoader::DownloadResult> AssetBundleLoader::DownloadData(
    engine::Task<DownloadResult> earlier, std::optional<std::vector<std::string>> only) {
  co_await engine::Ended(earlier);
  UnLoadAssetBundle();
  const auto bundles = Choose(only);
  DownloadNum = static_cast<int>(bundles.size());
  for (Index = 0; Index < DownloadNum; ++Index) {
    co_await engine::Until([this] { return !m_suspendFlag; });
    const DownloadResult result = co_await Bring(bundles[Index]);
    if (result != DownloadResult::SUCCESS) co_return result;
  }
  co_return DownloadResult::SUCCESS;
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
  return Index < DownloadNum ? static_cast<int>(int64_t(Index) * 100 / DownloadNum) : 100;
}

// ---- one bundle

engine::Task<AssetBundleLoader::DownloadResult> AssetBundleLoader::Bring(Row bundle) {
  const Wanted wanted = WhatIsWantedOf(*bundle);
  if (wanted == Wanted::Delete) Delete(*bundle);
  if (wanted != Wanted::Fetch) co_return DownloadResult::SUCCESS;
  MarkFetched(bundle->file_name);
  const int version = GetVersionId(*bundle);
  const Fetched fetched = co_await FetchInLanguage(bundle);
  if (fetched == Fetched::Missing) co_return DownloadResult::SUCCESS;
  if (fetched == Fetched::NotWritten) co_return DownloadResult::FAIL_WRITE;
  if (fetched != Fetched::Bundle) co_return DownloadResult::FAIL_NETWORK;
  SaveDataManager::UpdateBundleVersion(bundle->id, version);
  SaveDataManager::Save();
  co_return DownloadResult::SUCCESS;
}
void AssetBundleLoader::Delete(const AssetBundleData& bundle) {
  DeleteFile(bundle.file_name + EXTENSION_SAVE);
  SaveDataManager::UpdateBundleVersion(bundle.id, ASSET_BUNDLE_DELETE_ID);
  SaveDataManager::Save();
}

// Where there is none in the player's language, the one for all languages serves.
engine::Task<AssetBundleLoader::Fetched> AssetBundleLoader::FetchInLanguage(Row bundle) {
  const int language = SaveDataManager::Data().m_languageID;
  const std::string save_name = bundle->file_name + EXTENSION_SAVE;
  const auto url = [&](bool common) {
    return GetURL(language, *bundle, common) + bundle->GetDownloadFileName(language, common) + EXTENSION_URL;
  };
  const bool is_common = bundle->GetLanguageFolderName(language) + "/" == COMMON_FOLDER;
  const Fetched fetched = co_await DownloadFile(url(false), save_name);
  if (is_common || (fetched != Fetched::Missing && fetched != Fetched::SomethingElse)) co_return fetched;
  co_return co_await DownloadFile(url(true), save_name);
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

constexpr auto IsWholeBundle = [](std::string path) {
  auto bundle = AssetBundle::Open(path);
  return bundle && bundle->IsSound();
};

// Only a whole bundle replaces the old one.
engine::Task<AssetBundleLoader::Fetched> AssetBundleLoader::DownloadFile(std::string url, std::string save_name) {
  const std::string place = Utility::GetCachePath() + save_name, aside = place + ".new";
  m_download = engine::HttpCall({.url = engine::EscapeUrl(url),
                                 .file = aside,
                                 .resume = true,
                                 .stall_seconds = ask::server.stall_seconds(),
                                 .authorities = ask::server.authorities()});
  const engine::HttpReply reply = co_await m_download;
  if (reply.ok() && co_await engine::Background(IsWholeBundle, aside))
    co_return engine::MoveFile(aside, place) ? Fetched::NotWritten : Fetched::Bundle;
  if (reply.ok()) {
    engine::DeleteFile(aside);
    co_return Fetched::SomethingElse;
  }
  engine::LogWarning(url + ": " + (reply.error.empty() ? "status " + std::to_string(reply.status) : reply.error));
  if (reply.fault == engine::HttpFault::NotWritten) co_return Fetched::NotWritten;
  co_return reply.status == FILE_FORBIDDEN_ERROR_CODE ? Fetched::Missing : Fetched::Nothing;
}

void AssetBundleLoader::DeleteFile(const std::string& file) {
  if (engine::IsPlainName(file)) engine::DeleteFile(Utility::GetCachePath() + file);
}

}  // namespace game
