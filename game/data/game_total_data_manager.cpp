#include "game/data/game_total_data_manager.h"

#include <algorithm>
#include <set>

#include "engine/core/log.h"
#include "engine/device/device.h"
#include "engine/device/files.h"
#include "game/data/data_define.h"
#include "game/data/master_save_load.h"
#include "game/data/say.h"
#include "game/data/scene_name.h"
#include "game/data/table_archive.h"
#include "game/features.h"
#include "game/save/save_data.h"
#include "game/save/storage.h"

namespace game {
namespace {

// Where each phase of a set-up begins, in percent.
constexpr int kStart = 0, kUnpacked = 30, kOthers = 50, kEnd = 100;

const Versions* Find(const std::vector<Versions>& versions, std::string_view table) {
  auto found =
      std::find_if(versions.begin(), versions.end(), [&](auto& version) { return version.data_name == table; });
  return found == versions.end() ? nullptr : &*found;
}

void SetProgress(int from, int to, double share) {
  ask::waiting.set_progress(from + static_cast<int>(std::clamp(share, 0.0, 1.0) * (to - from)));
}

void DeleteDownloads() {
  for (auto& entry : engine::ListFolder(Utility::GetCachePath()))
    if (entry.name.ends_with(".enc") || entry.name.ends_with(".zip"))
      engine::DeleteFile(Utility::GetCachePath() + entry.name);
}

}  // namespace

GameTotalDataManager& GameTotalDataManager::GetInstance() {
  static GameTotalDataManager manager;
  return manager;
}

// ---- the registry

// The slot of the n-th table that is set up first, and the slots of others that are large. The footballers have one to
// themselves: the login waits for them.
static int BootSlot(int n) {
  static constexpr int bootThreadNo[] = {0, 3, 5, 1, 2, 2, 3, 4, 5, 6, 1, 4, 1, 3, 7, 5, 6, 7};
  return n < int(std::size(bootThreadNo)) ? bootThreadNo[n] : TableSlots::m_numThread - 1;
}
static int NotBootSlot(std::string_view table, int n) {
  static constexpr std::pair<std::string_view, int> kLarge[] = {{"pc_footballers", 0}, {"cup_schedules", 1},
      {"challenge_cup_schedules", 4}, {"npc_clubs", 5}, {"skill_emitters", 6}, {"pvp_schedules", 7}};
  for (auto& [name, slot] : kLarge) if (name == table) return slot;
  return 1 + n % 8;
}

void GameTotalDataManager::InitAllManager() {
  PreCheckAll();
  m_totalList = DataDefine::AllManager();
  ClearAll();
  m_bootListThreads.ResetThread();
  m_notBootListThreads.ResetThread();
  m_pcFootBaller = DataDefine::Find("pc_footballers");
  int boot = 0, others = 0;
  for (int id = 0; id < int(m_totalList.size()); ++id) {
    const MasterConfig& config = DataDefine::All()[id];
    if (config.IsBoot()) m_bootListThreads.Add(BootSlot(boot++), {.body = m_totalList[id], .id = id});
    else
      m_notBootListThreads.Add(NotBootSlot(config.name, others++),
                               {.body = m_totalList[id], .isNeed = config.IsStay(), .id = id});
  }
}

void GameTotalDataManager::ClearAll() { for (auto* table : m_totalList) table->Clear(); }
bool GameTotalDataManager::IsLoginStart() const { return m_pcFootBaller && m_pcFootBaller->IsReady(); }

void GameTotalDataManager::DumpLogAll() const { for (auto* table : m_totalList) table->DumpLog(); }

bool GameTotalDataManager::PreparationSetupOther() const {
  return m_isLoading || m_isDecoding || m_isSaving || IsWorkngBootOfMulti() || IsWorkngNotBootOfMulti();
}
bool GameTotalDataManager::Preparation() const { return m_setup.running() || PreparationSetupOther(); }
void GameTotalDataManager::PreCheckAll() const {
  if (Preparation()) throw std::runtime_error("PreProcessAll fail is already in progress");
}

// ---- from the caches

void GameTotalDataManager::LoadBinaryAllProcess(TableSlots& slots) {
  if (DataDefine::IsUseLocal) return;
  PreCheckAll();
  m_loadCount = 0;
  for (ThreadData* data : slots.All()) {
    data->body->LoadBinary();
    ++m_loadCount;
  }
}

engine::Task<> GameTotalDataManager::DecodeOf(TableSlots& slots) {
  PreCheckAll();
  m_decodeCount = 0;
  auto make = [](const ThreadData& data) { return data.body->MakeFromCache(data.cache_file, data.isNeed); };
  return slots.Run(Utility::GetCachePath(), make, [this](const ThreadData& data, const Made& made) {
    if (data.body->IsReadFromSave()) data.body->Decode(data.isNeed, data.id);
    else data.body->InstallCached(made);
    ++m_decodeCount;
  });
}

engine::Task<> GameTotalDataManager::DecodeOfStep(std::reference_wrapper<TableSlots> slots) {
  PreCheckAll();
  m_decodeCount = 0;
  m_isDecoding = true;
  for (ThreadData* data : slots.get().All()) {
    if (slots.get().IsCancelled()) break;
    try {
      data->body->LocalDataSetup(engine::ReadContent(DataDefine::LocalMasterDataName(data->body->GetBaseNamePlus())));
    } catch (const std::exception& e) {
      engine::LogError("local tables", e.what());
    }
    ++m_decodeCount;
    co_await engine::NextFrame{};
  }
  m_isDecoding = false;
}

int GameTotalDataManager::LoadPercent() const {
  const bool busy = m_isLoading || m_isDecoding || IsWorkngBootOfMulti() || IsWorkngNotBootOfMulti();
  return busy && !m_totalList.empty() ? (m_decodeCount + m_loadCount) * 100 / int(2 * m_totalList.size()) : 100;
}

void GameTotalDataManager::WorkngCancelNotBootOfMulti() {
  m_notBootListThreads.Cancel();
  MasterSaveLoadAsync::GetInstance().ResetSourceDatas();
}

engine::Task<> GameTotalDataManager::SaveAll() {
  PreCheckAll();
  m_isSaving = true;
  for (size_t i = 0; i < m_totalList.size(); ++i) {
    m_totalList[i]->Save();
    co_await engine::NextFrame{};
  }
  m_isSaving = false;
}

engine::Task<> GameTotalDataManager::LoadAll() {
  PreCheckAll();
  m_isLoading = m_isSuccessLoad = true;
  for (m_loadCount = 0; m_loadCount < int(m_totalList.size()); ++m_loadCount) {
    if (m_totalList[m_loadCount]->Load(m_loadCount)) co_await engine::NextFrame{};
    else if (!DataDefine::All()[m_loadCount].IsOptional()) m_isSuccessLoad = false;
  }
  m_isLoading = false;
}

// ---- what is out of date

bool GameTotalDataManager::CheckUpdate(int held, int newest) { return !DataDefine::IsUseLocal && held != newest; }

// Also when the phone has thrown its cache away: most tables are read from there again. Rows that the save keeps have come
// with the versions.
static bool IsOutdated(const IManagerBase& table, const Versions& newest) {
  if (DataDefine::IsUseLocal || table.IsReadFromSave()) return false;
  return table.MasterVersion() != newest.version || !table.FileExists();
}
bool GameTotalDataManager::CheckUpdate(const std::vector<Versions>& versions) const {
  return std::any_of(versions.begin(), versions.end(), [&](auto& version) {
    const IManagerBase* table = DataDefine::Find(version.data_name);
    return table && IsOutdated(*table, version);
  });
}

static int VersionHeld(const IManagerBase& table, bool use_save_data) {
  return use_save_data ? SaveDataManager::GetMasterVersion(table.DatabaseName()) : table.MasterVersion();
}

std::vector<Versions> GameTotalDataManager::CheckUpdateAll(const std::vector<Versions>& versions,
                                                           bool use_save_data) const {
  std::vector<Versions> differ;
  for (auto* table : m_totalList) {
    if (table->IsReadFromSave()) continue;   // its rows have come with the versions
    const Versions* version = Find(versions, table->DatabaseName());
    if (version &&
        (CheckUpdate(VersionHeld(*table, use_save_data), version->version) || !FileExists(table->DatabaseName())))
      differ.push_back(*version);
  }
  return differ;
}

bool GameTotalDataManager::CheckUpdateFromDataBaseName(const std::vector<Versions>& versions, std::string_view name,
                                                       bool use_save_data) const {
  const IManagerBase* table = DataDefine::Find(name);
  if (versions.empty() || !table) return false;
  const Versions* version = Find(versions, name);
  return version ? CheckUpdate(VersionHeld(*table, use_save_data), version->version) : !DataDefine::IsUseLocal;
}

bool GameTotalDataManager::FileExists(std::string_view name) const {
  const IManagerBase* table = DataDefine::Find(name);
  if (!table || !DataDefine::IsUseLocal) return table && table->FileExists();
  return engine::FileExists(engine::ContentFolder() + "/" + DataDefine::LocalMasterDataName(table->GetBaseNamePlus()));
}
bool GameTotalDataManager::FileExists() const {
  return std::all_of(DataDefine::All().begin(), DataDefine::All().end(),
                     [&](auto& table) { return table.IsOptional() || FileExists(table.name); });
}
bool GameTotalDataManager::AnyFileExists() const {
  return std::any_of(DataDefine::All().begin(), DataDefine::All().end(),
                     [&](auto& table) { return FileExists(table.name); });
}

// ---- a set-up

engine::Task<bool> GameTotalDataManager::SetupAll(std::vector<Versions> versions, bool is_ignore,
                                                  std::optional<std::vector<std::string>> pack_urls) {
  PreCheckAll();
  if (m_totalList.empty()) InitAllManager();
  m_isDlAstMaster = m_setupState = false;
  bool use_packs = pack_urls && !pack_urls->empty() && !m_isSuccessLoad &&
                   (!FileExists() || !SaveDataManager::Data().first_packboot_saved);
  if (pack_urls) ask::tracking.report("PreDownload");
  if (!use_packs) pack_urls.reset();
  return m_setup = Setup(std::move(versions), is_ignore, std::move(pack_urls).value_or(std::vector<std::string>()));
}

engine::Task<bool> GameTotalDataManager::Setup(std::vector<Versions> versions, bool is_ignore,
                                               std::vector<std::string> pack_urls) {
  engine::Device::KeepAwake(true);
  ask::waiting.set_progress(kStart);
  ask::waiting.show_progress(true);
  ask::waiting.show_circle(true);

  Outcome outcome = pack_urls.empty() ? Outcome::UnreadableTable : Outcome::UnreadablePack;
  try {
    if (pack_urls.empty()) outcome = co_await SetupAllProcess(std::move(versions), is_ignore);
    else outcome = co_await SetupPacks(std::move(versions), std::move(pack_urls));
  } catch (const std::exception& e) {
    engine::LogError("set-up of the tables", e.what());
  }
  if (TakeTableRefusal() && outcome != Outcome::Success) outcome = Outcome::NoRoom;
  DeleteDownloads();
  SaveDataManager::DropMasterVersionsUnless([](std::string_view table) { return DataDefine::Find(table) != nullptr; });
  SaveDataManager::Save();

  m_setupState = outcome == Outcome::Success;
  if (m_setupState) {
    ask::waiting.set_progress(kEnd);
    co_await engine::NextFrame{};   // so that the full indicator is seen
    co_await engine::NextFrame{};
  }
  ask::waiting.show_circle(false);
  ask::waiting.show_progress(false);
  engine::Device::KeepAwake(false);
  if (!m_setupState) TellFailure(outcome);
  co_return m_setupState;
}

static void GoToTitle() { ask::session.go_to_title(); }
static void GoHome() { ask::scenes.enter(SceneName::TOP); }

// Once no other dialog is in the way: callers wait for a success, so that this must reach the player.
engine::Task<> GameTotalDataManager::TellFailure(Outcome outcome) {
  while (ask::dialogs.is_open()) co_await engine::NextFrame{};
  constexpr const char* kFull = "MSG_ASSET_D_NOSHORTAGE";
  const bool is_title = ask::scenes.is_title();
  auto tell = [&](const char* key, int code, ask::Closed then) {
    ask::dialogs.tell(Say(key, code), std::move(then));
  };
  if (outcome == Outcome::UnreadableTable) tell("MSG_MASTERGET_D_ERROR_UNREADABLE", 24001, GoToTitle);
  else if (outcome == Outcome::UnreadablePack) tell("MSG_MASTERGET_D_ERROR_UNREADABLE", 24002, GoToTitle);
  else if (is_title) tell(outcome == Outcome::NoRoom ? kFull : "MSG_MASTERGET_D_ERROR_TITLE", 22000, GoToTitle);
  else tell(outcome == Outcome::NoRoom ? kFull : "MSG_MASTERGET_D_ERROR_BASIC", 23000, GoHome);
}

// ---- table by table

engine::Task<GameTotalDataManager::Outcome> GameTotalDataManager::SetupAllProcess(std::vector<Versions> versions,
                                                                                  bool is_ignore) {
  m_setupCount = 0;
  m_setupNum = static_cast<int>(versions.size());
  for (size_t i = 0; i < m_totalList.size(); ++i) {
    IManagerBase& table = *m_totalList[i];
    const Versions* version = Find(versions, table.DatabaseName());
    if (!version) {
      if (is_ignore || DataDefine::All()[i].IsOptional()) continue;
      engine::LogError("versions of the tables", table.DatabaseName() + " is missing");
      co_return Outcome::UnreadableTable;
    }
    if (IsOutdated(table, *version)) {
      Outcome outcome = co_await SetupOne(table, *version);
      if (outcome != Outcome::Success) co_return outcome;
      if (is_ignore && table.DatabaseName() == "assetbundles") m_isDlAstMaster = true;
    }
    SetProgress(kStart, kEnd, double(++m_setupCount) / m_setupNum);
  }
  co_return Outcome::Success;
}

// The file's name tells its version: what an interrupted run has left is used only for that.
engine::Task<GameTotalDataManager::Outcome> GameTotalDataManager::SetupOne(std::reference_wrapper<IManagerBase> table,
                                                                           Versions version) {
  IManagerBase& manager = table.get();
  const std::string cache = Utility::GetCachePath() + manager.CacheFile();   // of the language that is being fetched
  std::string path = Utility::GetCachePath() +
                     DataDefine::DownloadName(manager.GetBaseNamePlus() + "." + std::to_string(version.version));
  const Outcome fetched =
      engine::FileExists(path) ? Outcome::Success : co_await StartDownloadFile(version.file_url, path, false);
  if (fetched != Outcome::Success) co_return fetched;
  auto make = [](std::reference_wrapper<const IManagerBase> manager, std::string enc_path, std::string cache_path,
                 int version) { return manager.get().MakeFromEnc(enc_path, cache_path, version); };
  Made made = co_await engine::Background(make, std::cref(manager), path, cache, version.version);
  engine::DeleteFile(path);
  co_return made.ok && manager.InstallCached(made) ? Outcome::Success : Outcome::UnreadableTable;
}

// ---- in packs

engine::Task<GameTotalDataManager::Outcome> GameTotalDataManager::SetupPacks(std::vector<Versions> versions,
                                                                             std::vector<std::string> urls) {
  std::set<std::string> wanted;
  for (auto* table : m_totalList) wanted.insert(DataDefine::DownloadName(table->GetBaseNamePlus()));
  const std::string folder = Utility::GetCachePath();
  m_zipDownLoadMaxCount = static_cast<int>(urls.size());
  for (m_zipDownLoadCount = 1; m_zipDownLoadCount <= m_zipDownLoadMaxCount; ++m_zipDownLoadCount) {
    // Each has a name of its own, so that the next try goes on in the one that broke off.
    const std::string zip = folder + "tables" + std::to_string(m_zipDownLoadCount) + ".zip";
    const Outcome fetched = co_await StartDownloadFile(urls[m_zipDownLoadCount - 1], zip, true);
    if (fetched != Outcome::Success) co_return fetched;
    auto unzip = [](std::string zip, std::string folder, std::set<std::string> wanted) {
      return UnzipTables(zip, folder, wanted);
    };
    bool unpacked = co_await engine::Background(unzip, zip, folder, wanted);
    engine::DeleteFile(zip);
    if (!unpacked) co_return Outcome::UnreadablePack;
  }

  for (TableSlots* slots : {&m_bootListThreads, &m_notBootListThreads})
    for (ThreadData* data : slots->All()) {
      const Versions* version = Find(versions, data->body->DatabaseName());
      data->enc_version = version ? version->version : -1;
    }
  if (!co_await SetupOf(m_bootListThreads, kUnpacked, kOthers)) co_return Outcome::UnreadablePack;
  if (!co_await SetupOf(m_notBootListThreads, kOthers, kEnd)) co_return Outcome::UnreadablePack;
  SaveDataManager::Data().first_packboot_saved = true;
  ask::tracking.report("PostDownload");
  co_return Outcome::Success;
}

// After a fault the workers end their present tables before anything else happens.
engine::Task<bool> GameTotalDataManager::SetupOf(std::reference_wrapper<TableSlots> tables, int from, int to) {
  TableSlots& slots = tables.get();
  m_isSuccessSetup = true;
  m_decodeCount = m_setupCount = 0;
  m_setupNum = static_cast<int>(slots.All().size());
  auto make = [](const ThreadData& data) {
    bool unwanted = data.enc_version == -1 && DataDefine::All()[data.id].IsOptional();
    bool current = data.enc_version == data.held_version && engine::FileExists(data.cache_path);
    if (unwanted || current) return Made{.ok = true, .found = false};
    return data.body->MakeFromEnc(data.enc_path, data.cache_path, data.enc_version);
  };
  slots.Run(Utility::GetCachePath(), make, [this, &slots](const ThreadData& data, const Made& made) {
    ++m_decodeCount;
    if (!made.ok) {
      m_isSuccessSetup = false;
      return slots.Cancel();
    }
    data.body->InstallCached(made);
    if (!DataDefine::IsStayDB(data.id)) data.body->Reset();
  });
  while (slots.IsWorkingOfMulti()) {
    m_setupCount = m_decodeCount;
    SetProgress(from, to, double(m_decodeCount) / m_setupNum);
    co_await engine::NextFrame{};
  }
  co_return m_isSuccessSetup;
}

// ---- over the net

engine::Task<GameTotalDataManager::Outcome> GameTotalDataManager::StartDownloadFile(std::string url, std::string path,
                                                                                    bool show_progress) {
  while (true) {
    m_isProgressUpdate = false;
    m_www = engine::HttpCall({.url = engine::EscapeUrl(url), .file = path, .resume = true,
                              .stall_seconds = ask::server.stall_seconds(),
                              .authorities = ask::server.authorities()});
    while (!m_www.done()) {
      if (show_progress) ShowPackProgress();
      co_await engine::NextFrame{};
    }
    const engine::HttpReply& reply = m_www.reply();
    if (reply.ok()) co_return Outcome::Success;
    engine::LogWarning(url + ": " + (reply.error.empty() ? "status " + std::to_string(reply.status) : reply.error));
    if (reply.fault == engine::HttpFault::NotWritten) co_return Outcome::NoRoom;
    if (reply.fault != engine::HttpFault::TimedOut) co_return Outcome::NotFetched;
    co_await retryDownloadFromTimeout();
  }
}

void GameTotalDataManager::ShowPackProgress() {
  double progress = m_www.progress();
  m_isProgressUpdate |= progress != 0.5;
  int share = kUnpacked / m_zipDownLoadMaxCount;
  if (m_isProgressUpdate) SetProgress((m_zipDownLoadCount - 1) * share, m_zipDownLoadCount * share, progress);
}

// Waits for other dialogs to close, and asks until the button has been pressed.
engine::Task<> GameTotalDataManager::retryDownloadFromTimeout() {
  ask::waiting.show_circle(false);
  auto answer = std::make_shared<std::optional<bool>>(false);
  while (!answer->value_or(false)) {
    if (answer->has_value() && !ask::dialogs.is_open()) {
      answer->reset();   // it is being asked
      ask::dialogs.ask_again(Say("MSG_TIMEOUT_D_AGAIN"), Say("MSG_COMMON_B_RETRY"),
                             {engine::kAlways, [answer](bool pressed) { *answer = pressed; }});
    }
    co_await engine::NextFrame{};
  }
  ask::waiting.show_circle(true);
}

}  // namespace game
