#pragma once
// Every master table of the game: which are out of date, fetching those, and reading all from their caches.
//
//   auto& tables = GameTotalDataManager::GetInstance();
//   co_await tables.Idle();                       // one thing at a time: others may be fetching, too
//   if (co_await tables.SetupAll(versions, true)) ...   // else the player is told why, and led on from there
//
// Every start: InitAllManager, LoadBinaryBoot, DecodeBootOfMulti, LoadBinaryNotBoot, DecodeNotBootOfMulti. It all
// belongs to the main thread.
#include <optional>
#include <string>
#include <vector>

#include "engine/device/http.h"
#include "game/data/table_slots.h"
#include "game/data/versions.h"

namespace game {

class GameTotalDataManager {
 public:
  static GameTotalDataManager& GetInstance();

  void InitAllManager();   // finds the manager of every table, and empties them all
  void ClearAll();
  void DumpLogAll() const;
  bool IsLoginStart() const;   // the footballers are there; the rest may still be on its way

  // ---- every start: from the caches. What is busy refuses with an error.
  bool Preparation() const;
  bool PreparationSetupOther() const;   // the same, but for a set-up that is under way
  auto Idle() const { return engine::Until([this] { return !Preparation(); }); }
  bool IsWorkngBootOfMulti() const { return m_bootListThreads.IsWorkingOfMulti(); }
  bool IsWorkngNotBootOfMulti() const { return m_notBootListThreads.IsWorkingOfMulti(); }
  void LoadBinaryBoot() { LoadBinaryAllProcess(m_bootListThreads); }
  void LoadBinaryNotBoot() { LoadBinaryAllProcess(m_notBootListThreads); }
  engine::Task<> DecodeBootOfMulti() { return DecodeOf(m_bootListThreads); }
  engine::Task<> DecodeNotBootOfMulti() { return DecodeOf(m_notBootListThreads); }
  engine::Task<> DecodeBootOfMain() { return DecodeOfStep(m_bootListThreads); }         // when DataDefine::IsUseLocal
  engine::Task<> DecodeNotBootOfMain() { return DecodeOfStep(m_notBootListThreads); }
  int LoadPercent() const;
  void WorkngCancelNotBootOfMulti();
  engine::Task<> SaveAll();   // one table a frame
  engine::Task<> LoadAll();

  // ---- what is out of date. Any other version counts, also a lower one.
  static bool CheckUpdate(int held, int newest);
  bool CheckUpdate(const std::vector<Versions>& versions) const;
  std::vector<Versions> CheckUpdateAll(const std::vector<Versions>& versions, bool use_save_data) const;
  bool CheckUpdateFromDataBaseName(const std::vector<Versions>& versions, std::string_view table,
                                   bool use_save_data) const;
  bool FileExists() const;       // every table has its cache
  bool FileExists(std::string_view table) const;
  bool AnyFileExists() const;

  // ---- fetching it. `is_ignore`: the list names only some tables, and the others stay as they are. With packs, a
  // device without caches takes these. Until a table has been set up anew, its old rows stay.
  engine::Task<bool> SetupAll(std::vector<Versions> versions, bool is_ignore,
                              std::optional<std::vector<std::string>> pack_urls = {});
  bool IsSetupSuccess() const { return !m_setup.running() && m_setupState; }   // the last one, whoever began it
  bool mIsDlAstMaster() const { return m_isDlAstMaster; }   // the last refresh replaced the catalogue of asset bundles
  int getSetupCount() const { return m_setupCount; }
  int getSetupNum() const { return m_setupNum; }

 private:
  enum class Outcome { Success, NotFetched, NoRoom, UnreadableTable, UnreadablePack };

  void PreCheckAll() const;
  void LoadBinaryAllProcess(TableSlots& slots);
  engine::Task<> DecodeOf(TableSlots& slots);
  engine::Task<> DecodeOfStep(std::reference_wrapper<TableSlots> slots);

  engine::Task<bool> Setup(std::vector<Versions> versions, bool is_ignore, std::vector<std::string> pack_urls);
  engine::Task<Outcome> SetupAllProcess(std::vector<Versions> versions, bool is_ignore);
  engine::Task<Outcome> SetupOne(std::reference_wrapper<IManagerBase> table, Versions version);
  engine::Task<Outcome> SetupPacks(std::vector<Versions> versions, std::vector<std::string> urls);
  engine::Task<bool> SetupOf(std::reference_wrapper<TableSlots> slots, int from_percent, int to_percent);
  engine::Task<Outcome> StartDownloadFile(std::string url, std::string path, bool show_progress);
  engine::Task<> retryDownloadFromTimeout();
  void ShowPackProgress();
  engine::Task<> TellFailure(Outcome outcome);

  std::vector<IManagerBase*> m_totalList;
  TableSlots m_bootListThreads, m_notBootListThreads;
  const IManagerBase* m_pcFootBaller = nullptr;

  bool m_isLoading = false, m_isDecoding = false, m_isSaving = false;
  int m_loadCount = 0, m_decodeCount = 0;
  bool m_isSuccessLoad = false, m_isSuccessSetup = false;
  engine::Task<bool> m_setup;
  bool m_setupState = false, m_isDlAstMaster = false;
  int m_setupCount = 0, m_setupNum = 0;

  engine::HttpCall m_www;
  bool m_isProgressUpdate = false;   // the pack's length is known: until then its progress says nothing
  int m_zipDownLoadCount = 0, m_zipDownLoadMaxCount = 1;
};

}  // namespace game
