#include "game/scenes/title/title_loading.h"

#include "engine/core/log.h"
#include "engine/device/files.h"
#include "game/app/game_common_manager.h"
#include "game/data/bundles/async_asset_bundle_download.h"
#include "game/data/constants.h"
#include "game/data/data_define.h"
#include "game/data/game_total_data_manager.h"
#include "game/data/say.h"
#include "game/data/tables/club_tables.h"
#include "game/data/tables/language_data_manager.h"
#include "game/data/tables/region_tables.h"
#include "game/data/tables/text_data_manager.h"
#include "game/data/tables/tutorial_tables.h"
#include "game/features.h"
#include "game/platform/sound.h"
#include "game/save/downloads_note.h"
#include "game/save/local_login_data.h"
#include "game/save/save_data.h"
#include "game/save/storage.h"
#include "game/scenes/title/deep_links.h"
#include "game/ui/dialogs/answer.h"
#include "game/ui/dialogs/dialog_manager.h"

namespace game {

COMPONENT(TitleLoading, engine::Component)

// Whatever becomes of one part, the next ones begin: the title waits for all of them.
engine::Task<> TitleLoading::loadingBackgroundProc() {
  co_await engine::Ended(saveCheckProc());
  m_saveDataLoadingState = SaveDataLoadingState::EXIT;
  loadingMasterProc();
  DialogManager::Instance().AddNetworkAccess();
  co_await engine::Ended(AssetBundleLoader::Instance().DownloadPlayAssetDelivery());
  if (DialogManager::Instance().IsNetworkAccess()) DialogManager::Instance().SubNetworkAccess();
  m_loadingSoundProc = LoadingSoundProc::WAIT;
  co_await engine::Ended(LoadingSoundProcMain());
  m_loadingSoundProc = LoadingSoundProc::EXIT;
}

// ---- the save files

engine::Task<> TitleLoading::saveCheckProc() {
  if (!SaveDataManager::Load()) {
    Utility::PutAside(std::string(SaveDataManager::SAVE_FILENAME));
    SaveDataManager::SetData(SaveData().InitialSetup());   // without one, nothing of this start would be saved
    RecallDownloads();
    co_await TellBrokenSave();
  }
  if (!LocalLoginDataManager::Load()) LocalLoginDataManager::DeleteFile();
  DeepLinkCustomScheme::DeepLinkCustomSchemeManager::Load();
}

// In the phone's language if the chosen one is lost with the rest.
engine::Task<> TitleLoading::TellBrokenSave() {
  LanguageDataManager::Instance().LocalSetup();
  int& language = SaveDataManager::Data().m_languageID;
  if (language == DataBase::Kind) language = GameCommonManager::GetOsLanguageParam().m_saveLanguage;
  TextDataManager::Instance().LocalSetup();
  if (!TextDataManager::IsSetup()) {
    language = DataBase::EN;
    TextDataManager::Instance().LocalSetup();
  }
  m_saveDataLoadingState = SaveDataLoadingState::SAVE_CHECK_WAIT;
  co_await Answer({.text = Say("MSG_ERR_D_BREAKDATA")});
}

// ---- the tables

engine::Task<> TitleLoading::loadingMasterProc() {
  reading_.Stop();   // two at once would be in each other's way
  return reading_ = ReadTables();
}
engine::Task<> TitleLoading::ReadTables() {
  auto& tables = GameTotalDataManager::GetInstance();
  m_loadingMasterProc = LoadingMasterProc::INIT;
  tables.WorkngCancelNotBootOfMulti();
  co_await tables.Idle();

  tables.InitAllManager();
  LanguageDataManager::Instance().LocalSetup();
  tables.LoadBinaryBoot();
  co_await engine::NextFrame();
  co_await (DataDefine::IsUseLocal ? tables.DecodeBootOfMain() : tables.DecodeBootOfMulti());
  localDBSetUp();
  m_loadingMasterProc = LoadingMasterProc::BOOT_EXIT;

  tables.LoadBinaryNotBoot();
  co_await engine::NextFrame();
  const auto others = DataDefine::IsUseLocal ? tables.DecodeNotBootOfMain() : tables.DecodeNotBootOfMulti();
  m_loadingMasterProc = LoadingMasterProc::DECODE_WAIT;
  co_await others;
  m_loadingMasterProc = LoadingMasterProc::EXIT;
}

static void Ship(IManagerBase& table) {
  try {
    table.LocalSetup();
  } catch (const std::exception& e) {
    engine::LogError("the copy that ships with the game", e.what());
  }
}
template <class Manager> static void ShipIfEmpty() {
  if (!Manager::IsSetup()) Ship(Manager::Instance());
}
// In whatever language there are texts: the present one, the one before, or the one of a game without any.
template <class F> static void InLanguage(int language, F setup) {
  int& present = SaveDataManager::Data().m_languageID;
  const int chosen = std::exchange(present, language);
  setup();
  present = chosen;
}
static void FindTexts() {
  if (!TextDataManager::IsSetup())
    InLanguage(SaveDataManager::Data().m_oldLanguageID, [] { TextDataManager::Instance().Load(); });
  ShipIfEmpty<TextDataManager>();
  InLanguage(DataBase::Kind, ShipIfEmpty<TextDataManager>);
}
void TitleLoading::localDBSetUp() {
  FindTexts();
  ShipIfEmpty<GameConstantDataManager>();
  ShipIfEmpty<NationalityDataManager>();
  ShipIfEmpty<RegionGroupDataManager>();
  ShipIfEmpty<RegionDataManager>();
  ShipIfEmpty<TutorialsDataManager>();
}

void TitleLoading::dlDataClear() {
  AsyncAssetBundleDownload::InstanceDestroy();   // it begins anew after the next login
  AssetBundleLoader::Instance().Abort();
  GameTotalDataManager::GetInstance().ClearAll();
  engine::DeleteFolder(Utility::GetCachePath());   // with what has come in part
  LanguageDataManager::Instance().LocalSetup();
  localDBSetUp();
  SaveDataManager::ClearBundleVersion();
  SaveDataManager::Save();
}

// ---- the sounds

engine::Task<> TitleLoading::LoadingSoundProcMain() {
  auto& loader = AssetBundleLoader::Instance();
  const std::string name = AssetBundleData::GetAssetFileName(AssetBundleData::ASSET_TYPE::SOUND);
  const bool is_here = loader.IsExistFile(name) || loader.IsExistFileInLocalCommon(name);
  if (AssetBundleRef sounds = is_here ? loader.LoadAssetBundleFromLocal(name) : nullptr) {
    co_await ask::sounds.take(sounds);
  } else if (Sound* sound = Sound::GetInstance()) {
    co_await sound->SetupLocalSound();
  }
  loader.UnLoadAssetBundle();
}

}  // namespace game
