#include "game/data/bundles/async_asset_bundle_download.h"

#include <algorithm>

#include "engine/device/device.h"
#include "engine/device/files.h"
#include "engine/scene/scenes.h"
#include "engine/scene/templates.h"
#include "game/data/tables/item_tables.h"
#include "game/data/tables/text_data_manager.h"
#include "game/features.h"
#include "game/save/save_data.h"
#include "game/save/storage.h"

namespace game {

COMPONENT(AsyncAssetBundleDownload, engine::Component)

static constexpr int NORMAL_SPEC = 1;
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

void AsyncAssetBundleDownload::DLStart(Stage required, std::vector<int> items) {
  const bool is_next = m_progress < required && (m_nowState == STATE::NONE || m_nowState == STATE::IDLE);
  const bool is_again = m_progress == required && m_nowState == STATE::IDLE;
  m_prerequisite = required;
  if (!is_next && !is_again) return;
  m_progress = required;
  m_initialItems = std::move(items);
  m_requiredAssetBundlesAtStart.reset();
  Start();
}
void AsyncAssetBundleDownload::SetTutorialStateAll() {
  if (m_progress != Stage::INITIAL_REGISTRATION || m_prerequisite == Stage::COMPLETE) return;
  m_progress = m_prerequisite = Stage::COMPLETE;
  m_isSetup = false;
}
bool AsyncAssetBundleDownload::IsLoadEnd() const {
  if (IsAll(m_prerequisite)) return m_nowState == STATE::NONE;
  return m_prerequisite < m_progress || (!IsAll(m_progress) && m_nowState == STATE::NONE);
}
bool AsyncAssetBundleDownload::IsDownloadFail() const {
  return m_isFail && (IsAll(m_prerequisite) || (m_prerequisite >= m_progress && !IsAll(m_progress)));
}

void AsyncAssetBundleDownload::restart() {
  m_progress = m_prerequisite;
  m_oldState = STATE::IDLE;
  Start();
}
void AsyncAssetBundleDownload::Reset() {
  ClearMarks();
  m_nowState = m_oldState = STATE::NONE;
  AssetBundleLoader::Instance().Index = 0;
}
void AsyncAssetBundleDownload::Abort() { AssetBundleLoader::Instance().Abort(); }
void AsyncAssetBundleDownload::deleteCachePathAssetData() {
  SaveDataManager::Data().m_Resolution = NORMAL_SPEC;
  SaveDataManager::Save();
  for (auto& file : engine::ListFolder(Utility::GetCachePath()))
    if (file.name.ends_with(".ast")) AssetBundleLoader::DeleteFile(file.name);
}

// ---- frame by frame

void AsyncAssetBundleDownload::OnLateFrame() {
  if (m_isDialogDue && !ask::dialogs.is_error_open()) ShowDialog();
  switch (m_nowState) {
    case STATE::START: Start(); break;
    case STATE::WAIT: Wait(); break;
    case STATE::QUIT: Quit(); break;
    case STATE::PAUSE: Pause(); break;
    case STATE::IDLE:
    case STATE::NONE: m_pauseRequest = false; break;
  }
  m_oldState = m_nowState;
}

void AsyncAssetBundleDownload::Start() {
  engine::Device::KeepAwake(true);
  m_nowState = STATE::WAIT;
  ClearMarks();
  if (m_progress != Stage::NONE) Check(true);
}
void AsyncAssetBundleDownload::Wait() {
  if (m_isFail) return;
  if (m_pauseRequest) m_nowState = STATE::PAUSE;
  else Check(false);
}
void AsyncAssetBundleDownload::Quit() {
  m_nowState = STATE::NONE;
  if (m_prerequisite != Stage::NONE || m_progress != Stage::NONE) return;
  m_progress = Stage::START;
  Start();
}
void AsyncAssetBundleDownload::Pause() {
  if (!std::exchange(m_pauseRequest, false)) return;
  engine::Scenes::ReleaseUnused();
  object().SetActive(false);
}

void AsyncAssetBundleDownload::Check(bool start) {
  std::optional<std::vector<std::string>> only;
  if (!IsAll(m_progress)) only = requiredAssetBundlesAtStart();
  AssetBundleLoader::Instance().CheckAssetBundles(
      {this, [this](DownloadResult result) { callbackAssetBundle(result); }}, start, only);
}

void AsyncAssetBundleDownload::ClearMarks() {
  m_isSetup = m_isFail = m_isDialog = m_isDialogDue = false;
  m_result = DownloadResult::SUCCESS;
}

// ---- how it ends

void AsyncAssetBundleDownload::callbackAssetBundle(DownloadResult result) {
  engine::Device::KeepAwake(false);
  if (result != DownloadResult::SUCCESS) {
    m_result = result;
    if (m_prerequisite == Stage::INITIAL_REGISTRATION) m_isFail = true;
    else ErrorMessageDialog();
  } else if (m_prerequisite == Stage::INITIAL_REGISTRATION) {
    m_nowState = STATE::QUIT;
  } else if (!std::exchange(m_isSetup, true)) {
    SetupData();
  }
}

void AsyncAssetBundleDownload::ErrorMessageDialog() {
  if (m_result == DownloadResult::SUCCESS) return;
  m_nowState = m_oldState = STATE::IDLE;
  if (!std::exchange(m_isDialog, true)) m_isDialogDue = true;   // once there is room for it
}
void AsyncAssetBundleDownload::ShowDialog() {
  m_isDialogDue = false;
  if (m_result == DownloadResult::FAIL_WRITE) {
    ask::dialogs.tell_error(TextDataManager::Change("MSG_ASSET_D_NOSHORTAGE"), {this, [this] { OnNoSpaceRead(); }});
  } else {
    ask::dialogs.ask_again(TextDataManager::Change("MSG_TIMEOUT_D_AGAIN"), TextDataManager::Change("MSG_COMMON_B_RETRY"),
                          {this, [this](bool pressed) { pressed ? restart() : FailLater(); }});
  }
}
// The title begins anew, and with it the download. Whoever is elsewhere is told again when they come back there.
void AsyncAssetBundleDownload::OnNoSpaceRead() {
  if (!ask::scenes.is_title()) return FailLater();
  ClearMarks();
  ask::session.go_to_title();
}
void AsyncAssetBundleDownload::FailLater() {
  m_isFail = true;
  m_isDialog = false;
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
  co_await engine::NextFrame{};
  m_nowState = STATE::QUIT;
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
const std::vector<std::string>& AsyncAssetBundleDownload::requiredAssetBundlesAtStart() {
  if (m_requiredAssetBundlesAtStart) return *m_requiredAssetBundlesAtStart;
  auto& names = m_requiredAssetBundlesAtStart.emplace();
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
