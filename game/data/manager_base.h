#pragma once
// A table's manager: it sets the table up from CSV, keeps it in a cache on the device and answers look-ups. A table of
// the list in data_define.cpp gets its manager in three steps, in the folder of whoever needs it:
//
//   struct CoachesData : DataBasis { int id = 0, item_id = 0; FIELDS(id, item_id) };       // fields are columns
//   class CoachesDataManager : public ManagerBase<CoachesDataManager, CoachesData> {
//    public:
//     CoachesDataManager();
//   };
//   MASTER_TABLE(CoachesDataManager, .name = "coaches")                                      // once, in the .cpp
//
//   if (auto coach = CoachesDataManager::Get(7)) Show(coach->item_id);
//
// A record's AfterSetup() runs on a worker and may run twice: it derives from its own fields and touches nothing else.
// A manager's AfterSetup() runs on the main thread, whenever the table has been replaced. So do all look-ups.
#include "game/data/master_record.h"
#include "game/data/table_formats.h"

namespace engine { template <class T> class Task; }

namespace game {

struct TableTraits {
  std::string name;              // "items"
  bool by_language = false;      // one file per language
  std::string id_field = "id";   // the field that rows are found by; empty: their number, from 0
};

// What a worker makes of a file, and the main thread then installs.
struct Made {
  bool ok = false;
  bool found = true;                    // false: there was no cache, so everything stays as it is
  int version = 0;
  std::shared_ptr<const Table> table;   // none: only the version is known; the rows are read when they are needed
};

// What the download and the start-up know of a manager.
class IManagerBase {
 public:
  IManagerBase(TableTraits traits, const RowType& type);
  virtual ~IManagerBase() = default;
  IManagerBase(const IManagerBase&) = delete;

  const std::string& DatabaseName() const { return traits_.name; }
  bool IsDefineLanguage() const { return traits_.by_language; }
  int MasterVersion() const { return m_masterVersion; }   // 0: none
  bool IsReady() const { return m_isReady; }
  bool IsReadFromSave() const { return m_UseApiDownloadLocalData; }

  // "items_o0_r0_en", in the game's present language; of another name, when one is given.
  std::string GetBaseNamePlus(std::string_view name = {}) const;
  std::string CacheFile() const;   // its name in the cache folder

  bool Setup(std::string text, int version);   // false leaves the rows as they were
  bool SetupFromEnc(const std::string& folder, const std::string& file, int version);   // and writes the cache
  engine::Task<bool> SetupAsync(std::string text, int version);   // as `Setup`, while frames go on

  // From the cache. With the index of a table that doesn't stay in memory, only the version. A damaged cache is deleted
  // and its version forgotten, so that the next check of the versions fetches the table again.
  bool Load(int config_index = -1);
  bool LoadBinary();   // in two steps: the bytes, on the main thread, and their decoding
  bool Decode(bool is_need, int config_index);
  bool Save(const std::string& folder = {}) const;
  engine::Task<bool> SaveAsync();
  void DeleteFile() const;
  bool FileExists() const;

  virtual void LocalSetup();                               // from the copy that ships with the game
  bool LocalDataSetup(std::optional<std::string> resource);  // throws when the copy can't be read
  void Clear();   // no rows and no version
  void Reset();   // frees the rows; the next look-up reads them from the cache
  void DumpLog() const;   // all rows
  std::shared_ptr<const Table> CheckDictionary();   // its rows, from the cache when they were released; none: not there

  // For workers. They touch nothing but their arguments; `Install` then belongs to the main thread.
  Made MakeFromText(std::string text, int version, TableFault* fault = nullptr) const;
  Made MakeFromCache(const std::string& cache_file, bool with_rows) const;   // of the bytes that LoadBinary read
  Made MakeFromEnc(const std::string& enc_path, const std::string& cache_path, int version) const;
  bool Install(const Made& made);
  bool InstallCached(const Made& made);   // and deletes a damaged cache

 protected:
  virtual void AfterSetup() {}
  // Fills a record from its row, on a worker: each field from the column of its name.
  virtual void MakeData(void* record, const CsvRow& row) const { SetupData(record, type_, row); }
  bool m_UseApiDownloadLocalData = false;      // LocalSetup in place of caches and downloads

  std::shared_ptr<const Table> Held() const { return m_dictionary; }
  bool HasId(std::string_view id);

 private:
  void GiveCacheUp();
  TableTraits traits_;
  const RowType& type_;
  std::shared_ptr<const Table> m_dictionary;
  int m_masterVersion = 0;
  bool m_isReady = false;
};

struct MasterVersion {
  std::string data_name;
  int version = 0;
};

template <class TManager, class TData>
class ManagerBase : public IManagerBase {
 public:
  explicit ManagerBase(TableTraits traits) : IManagerBase(std::move(traits), RowTypeOf<TData>()) { exists_ = true; }

  static TManager& Instance() {
    static TManager manager;
    return manager;
  }
  static TManager* GetInstance() { return &Instance(); }
  static bool IsExistInstance() { return exists_; }

  static MasterRow<TData> Get(std::string_view id) {
    auto table = Instance().CheckDictionary();
    int at = table ? table->Find(id) : -1;
    return at < 0 ? nullptr : MasterRows<TData>(table).Share(at);
  }
  static MasterRow<TData> Get(int id) { return Get(std::string_view(std::to_string(id))); }
  static bool ContainsId(std::string_view id) { return Instance().HasId(id); }
  static MasterRows<TData> AllData() { return MasterRows<TData>(Instance().CheckDictionary()); }
  static std::vector<MasterRow<TData>> AllDataToArray() {
    return Where([](const TData&) { return true; });
  }
  static std::vector<std::string> AllIdnt() {
    std::vector<std::string> ids;
    auto table = Instance().CheckDictionary();
    for (int i = 0; table && i < table->size(); ++i) ids.emplace_back(table->Id(i));
    return ids;
  }
  static MasterRows<TData> FailSafeAllData() {
    if (Count() == 0) Instance().Load();
    return AllData();
  }

  MasterRows<TData> HeldRows() const { return MasterRows<TData>(Held()); }   // as they are, without reading the cache
  static int Count() { return Instance().HeldRows().size(); }
  static bool IsSetup() { return Count() > 0; }
  static bool LoadIfEmpty(int config_index = -1) { return Count() > 0 || Instance().Load(config_index); }
  static std::string GetDatabaseName() { return Instance().DatabaseName(); }
  static std::string GetSaveDataName() { return Instance().GetBaseNamePlus(); }
  static int GetMasterVersion() { return Instance().MasterVersion(); }
  static game::MasterVersion GetMasterVersionData() { return {GetDatabaseName(), GetMasterVersion()}; }

 protected:
  // Scans in table order.
  template <class F> static MasterRow<TData> First(F fits) {
    auto rows = AllData();
    for (const TData& row : rows) if (fits(row)) return rows.Share(row);
    return nullptr;
  }
  template <class F> static std::vector<MasterRow<TData>> Where(F fits) {
    std::vector<MasterRow<TData>> found;
    auto rows = AllData();
    for (const TData& row : rows) if (fits(row)) found.push_back(rows.Share(row));
    return found;
  }

 private:
  static inline bool exists_ = false;
};

// Managers by the names of their classes, for the list of all tables.
struct ManagerClass {
  ManagerClass(std::string_view name, IManagerBase& (*get)());
  static IManagerBase* Find(std::string_view name);   // none: nobody has written it yet
};
// With the fields of its TableTraits this is the manager's constructor, too: in a header, it would have everybody compile
// how rows are read.
#define MASTER_TABLE(Manager, ...)                               \
  __VA_OPT__(Manager::Manager() : ManagerBase({__VA_ARGS__}) {}) \
  static const game::ManagerClass registered_##Manager(          \
      #Manager, []() -> game::IManagerBase& { return Manager::Instance(); });

}  // namespace game
