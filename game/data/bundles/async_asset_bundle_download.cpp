#include "game/data/bundles/async_asset_bundle_download.h"

#include <algorithm>

#include "engine/device/device.h"
#include "engine/device/files.h"
#include "engine/scene/scenes.h"
#include "engine/scene/templates.h"
#include "game/data/say.h"
#include "game/data/tables/item_tables.h"
#include "game/features.h"
#include "game/save/save_data.h"
#include "game/save/storage.h"

namespace game {

COMPONENT(AsyncAssetBundleDownload, engine::Component)

static constexpr int DUMMY_ITEMS[] = {141, 143, 151};   // nobody sees them in the first minutes

AsyncAssetBundleDownload& AsyncAssetBundleDownload::Instance() {
  if (!m_instance) engine::Create("Common/AssetBundleLoader/AsyncAssetBundleDownload");
  return *m_instance;
}
void AsyncAssetBundleDownload::OnCreate() {
  if (m_instance) return object().Destroy();
  m_instance = this;
  object().KeepAcrossScenes();
}
void AsyncAssetBundleDownload::InstanceDestroy() {
  if (m_instance) m_instance->object().Destroy();
  m_instance = nullptr;
}
void AsyncAssetBundleDownload::OnDestroy() { engine::Device::KeepAwake(false); }

// ---- what others ask for and about

static engine::Task<bool> IsHere() { co_return true; }

engine::Task<bool> AsyncAssetBundleDownload::DLStart(Stage required, std::vector<int> items) {
  m_prerequisite = required;
  if (m_progress > required) return IsHere();
  const bool is_new = m_progress < required || m_result != DownloadResult::SUCCESS;
  if (m_download.running() || !is_new) return m_download;
  m_initialItems = std::move(items);
  m_result = DownloadResult::SUCCESS;
  return m_download = Download();
}
void AsyncAssetBundleDownload::SetTutorialStateAll() {
  if (m_progress == Stage::INITIAL_REGISTRATION) m_progress = m_prerequisite = Stage::COMPLETE;
}
void AsyncAssetBundleDownload::ErrorMessageDialog() {
  if (!m_download.running() && m_result != DownloadResult::SUCCESS) m_download = Download();
}

void AsyncAssetBundleDownload::Abort() { AssetBundleLoader::Instance().Abort(); }
void AsyncAssetBundleDownload::deleteCachePathAssetData() {
  SaveDataManager::Data().m_Resolution = CommonParam::NORMAL_SPEC;
  SaveDataManager::Save();
  for (auto& file : engine::ListFolder(Utility::GetCachePath()))
    if (file.name.ends_with(".ast")) AssetBundleLoader::DeleteFile(file.name);
}

// ---- until all is here

// A failure that was left behind is told first.
engine::Task<bool> AsyncAssetBundleDownload::Download() {
  do {
    if (m_result != DownloadResult::SUCCESS && !co_await WantsToTryAgain()) co_return false;
    co_await restart();
  } while (m_result != DownloadResult::SUCCESS);
  if (m_prerequisite != Stage::INITIAL_REGISTRATION) co_await engine::Ended(SetupData());
  co_return true;
}
// With the first bundle, but what is here isn't fetched again.
engine::Task<> AsyncAssetBundleDownload::restart() {
  m_progress = m_prerequisite;
  std::optional<std::vector<std::string>> only;
  if (!IsAll(m_progress)) only = requiredAssetBundlesAtStart();
  engine::Device::KeepAwake(true);
  m_result = co_await AssetBundleLoader::Instance().CheckAssetBundles(std::move(only));
  engine::Device::KeepAwake(false);
}

// Who has no room begins at the title anew, and with it the download. Whoever is elsewhere is told again when they come
// back there.
engine::Task<bool> AsyncAssetBundleDownload::WantsToTryAgain() {
  if (m_prerequisite == Stage::INITIAL_REGISTRATION) co_return false;
  const auto is_closed = [] { return !ask::dialogs.is_error_open(); };
  co_await engine::Until(is_closed);   // another one
  const bool is_full = m_result == DownloadResult::FAIL_WRITE;
  auto pressed = std::make_shared<bool>(false);
  if (is_full) {
    ask::dialogs.tell_error(Say("MSG_ASSET_D_NOSHORTAGE"), {engine::kAlways, [pressed] { *pressed = true; }});
  } else {
    ask::dialogs.ask_again(Say("MSG_TIMEOUT_D_AGAIN"), Say("MSG_COMMON_B_RETRY"),
                           {engine::kAlways, [pressed](bool is_pressed) { *pressed = is_pressed; }});
  }
  co_await engine::Until([=] { return *pressed || is_closed(); });
  if (is_full && *pressed && ask::scenes.is_title()) ask::session.go_to_title();
  co_return *pressed && !is_full;
}

engine::Task<> AsyncAssetBundleDownload::SetupData() {
  auto& loader = AssetBundleLoader::Instance();
  if (std::exchange(SaveDataManager::Data().m_ChangeLanguage, false)) SaveDataManager::Save();
  if (std::exchange(loader.mIsDownloadLoadingBg, false)) {
    ask::waiting.renew_picture();
    co_await engine::NextFrame{};
  }
  co_await SetupSounds();
  co_await engine::Scenes::ReleaseUnused();
}
engine::Task<> AsyncAssetBundleDownload::SetupSounds() {
  auto& loader = AssetBundleLoader::Instance();
  const std::string name = AssetBundleData::GetAssetFileName(AssetBundleData::ASSET_TYPE::SOUND);
  const bool is_new = std::exchange(loader.mIsDownloadSound, false);
  if (!loader.IsExist(name) || (!is_new && ask::sounds.are_loaded())) co_return;
  AssetBundleRef sounds = loader.LoadAssetBundleFromLocal(name);
  if (!sounds) co_return;
  ask::sounds.drop();
  co_await ask::sounds.take(sounds);
  AssetBundleLoader::UnLoadCurrentAssetBundle();
}

// ---- what the first minutes need

static void AddOnce(std::vector<std::string>& names, const std::string& name) {
  if (std::ranges::find(names, name) == names.end()) names.push_back(name);
}
std::vector<std::string> AsyncAssetBundleDownload::requiredAssetBundlesAtStart() const {
  std::vector<std::string> names;
  names.push_back(AssetBundleData::GetAssetFileName(AssetBundleData::ASSET_TYPE::SOUND));
  for (auto& name : initialItemBundles()) AddOnce(names, name);
  for (auto& name : ask::avatars.first_bundles()) AddOnce(names, name);
  return names;
}
std::vector<std::string> AsyncAssetBundleDownload::initialItemBundles() const {
  ItemDataManager::LoadIfEmpty();
  std::vector<std::string> pictures, textures;
  for (int id : m_initialItems) {
    auto item = ItemDataManager::Get(id);
    if (!item || std::ranges::find(DUMMY_ITEMS, id) != std::end(DUMMY_ITEMS)) continue;
    if (item->category != ItemCategoryId::AVATAR && item->category != ItemCategoryId::EMBLEM) continue;
    AddOnce(pictures, item->AssetBundleFilename());
    if (auto texture = item->TextureAssetBundleFilename()) AddOnce(textures, *texture);
  }
  pictures.insert(pictures.end(), textures.begin(), textures.end());
  return pictures;
}

}  // namespace game
