/*
 * Turns table files into rows and swaps them into a manager. Whatever the source (CSV text, an
 * encoded master file, the shipped copy or the cache), a const Make function first builds a
 * separate result, which may happen on a worker, and installing it on the main thread then
 * replaces the rows in one step. The cache path needs its bytes read before they can be decoded,
 * and it keeps the version in the save in step with the one held here.
 */
#include "game/data/manager_base.h"

#include <map>

#include "engine/core/log.h"
#include "engine/core/pack.h"
#include "engine/core/step.h"
#include "engine/device/files.h"
#include "game/data/data_define.h"
#include "game/data/master_save_load.h"
#include "game/data/table_archive.h"
#include "game/data/tables/language_data_manager.h"
#include "game/save/cipher.h"
#include "game/save/save_data.h"
#include "game/save/storage.h"
#include "game/save/utility.h"

namespace game {
namespace {

constexpr size_t kLeastPayload = 256;   // a master file with less holds no table

// The one text in a payload.
std::string UnpackText(std::string payload) {
  // 255 bytes throw, 256 are read. Callers either catch this or, as LocalDataSetup does, test the
  // same limit beforehand.
  if (payload.size() < kLeastPayload) throw std::runtime_error("too short for a table");
  return std::string(engine::Pack(std::move(payload)).ReadText());
}

bool WriteCacheFile(const Table& table, int version, const std::string& path) {
  return WriteTableFile(path, Utility::EncryptData(WriteCache(table, version)));
}

// Made on first use, because registrations run from static objects in other source files, whose
// order of construction isn't fixed. The keys are views, so a registered name must live as long as
// the map; MASTER_TABLE passes literals.
std::map<std::string_view, IManagerBase& (*)()>& Classes() {
  static std::map<std::string_view, IManagerBase& (*)()> classes;
  return classes;
}

}  // namespace

ManagerClass::ManagerClass(std::string_view name, IManagerBase& (*get)()) { Classes()[name] = get; }

IManagerBase* ManagerClass::Find(std::string_view name) {
  auto found = Classes().find(name);
  // Calling the getter constructs the manager if nobody has used it before.
  return found == Classes().end() ? nullptr : &found->second();
}

IManagerBase::IManagerBase(TableTraits traits, const RowType& type) : traits_(std::move(traits)), type_(type) {
  Clear();
}

// A table "items" gives "items_o0_r0_all", or "items_o0_r0_en" when it is by language and the
// present code is "en". The table's own traits choose the ending even when another name is passed.
std::string IManagerBase::GetBaseNamePlus(std::string_view name) const {
  std::string code = traits_.by_language ? LanguageDataManager::PresentCode() : "all";
  return std::string(name.empty() ? traits_.name : name) + "_o0_r0_" + code;
}
std::string IManagerBase::CacheFile() const { return DataDefine::SaveName(GetBaseNamePlus()); }

void IManagerBase::Clear() {
  m_dictionary = nullptr;
  m_masterVersion = 0;
  m_isReady = false;
}
// The version and the ready flag stay, and whoever still shares the old table keeps it alive.
void IManagerBase::Reset() { m_dictionary = nullptr; }

// ---- from CSV

Made IManagerBase::MakeFromText(std::string text, int version, TableFault* fault) const {
  // Collected locally so that the log has its text even when the caller asks for no fault; it is
  // moved out only after logging.
  TableFault found;
  auto make = [this](void* record, const CsvRow& row) { MakeData(record, row); };
  auto table = ReadTable(std::move(text), type_, {traits_.id_field, make}, found);
  if (!table) engine::LogWarning("table " + traits_.name + ", line " + std::to_string(found.line) + ": " + found.text);
  if (fault) *fault = std::move(found);
  return {.ok = table != nullptr, .version = version, .table = table};
}

Made IManagerBase::MakeFromEnc(const std::string& enc_path, const std::string& cache_path, int version) const {
  try {
    auto file = engine::ReadFile(enc_path);
    if (!file) return {};
    Made made = MakeFromText(UnpackText(Utility::DecodeMasterData(*file)), version);
    // The cache is written before anything is installed. If writing fails, the new rows are
    // dropped too, so memory never runs ahead of the file.
    return made.ok && WriteCacheFile(*made.table, version, cache_path) ? made : Made();
  } catch (const std::exception& e) {
    engine::LogWarning("table " + traits_.name + ": " + e.what());
    return {};
  }
}

// A failure clears only the ready flag, and a missing cache only sets it. A result without a table
// updates the version and leaves the rows alone.
bool IManagerBase::Install(const Made& made) {
  m_isReady = made.ok;
  if (!made.ok || !made.found) return made.ok;
  m_masterVersion = made.version;
  if (made.table) {
    m_dictionary = made.table;
    // Runs after the swap, so look-ups made in it already see the new rows.
    AfterSetup();
    if (DataDefine::IsDumpAfterSetup) DumpLog();
  }
  return true;
}

void IManagerBase::DumpLog() const {
  for (int i = 0; m_dictionary && i < m_dictionary->size(); ++i)
    engine::LogInfo(traits_.name + "[" + std::string(m_dictionary->Id(i)) + "] " +
                    Utility::ToDefaultString(m_dictionary->At(i), type_.value()));
}

bool IManagerBase::Setup(std::string text, int version) { return Install(MakeFromText(std::move(text), version)); }

engine::Task<bool> IManagerBase::SetupAsync(std::string text, int version) {
  if (m_UseApiDownloadLocalData) {
    LocalSetup();
    co_return true;
  }
  auto make = [](std::reference_wrapper<const IManagerBase> table, std::string text, int version) {
    return table.get().MakeFromText(std::move(text), version);
  };
  // The manager goes by reference since it can't be copied, so it must outlive the task.
  Made made = co_await engine::Background(make, std::cref(*this), std::move(text), version);
  // Install would clear the ready flag on a failed result, hence the test before it.
  co_return made.ok && Install(made);   // after a fault, everything is as it was
}

bool IManagerBase::SetupFromEnc(const std::string& folder, const std::string& file, int version) {
  // The folder is joined as it stands and must end with its separator.
  return Install(MakeFromEnc(folder + file, folder + CacheFile(), version));
}

// ---- the copy that ships with the game

void IManagerBase::LocalSetup() {
  LocalDataSetup(engine::ReadContent(DataDefine::ResourceName(GetBaseNamePlus())));
  // Set whether or not a copy was found; only a throw from the line above skips it.
  m_isReady = true;
}

bool IManagerBase::LocalDataSetup(std::optional<std::string> resource) {
  if (!resource) return false;
  std::string text;
  try {
    std::string payload = Utility::DecodeMasterData(*resource);
    if (payload.size() < kLeastPayload) return false;
    text = UnpackText(std::move(payload));
  } catch (const std::exception& e) {
    throw std::runtime_error(traits_.name + " setup data fail. " + e.what());
  }
  // Version 0 means none, so shipped rows never pass for a downloaded version.
  return Setup(std::move(text), 0);
}

// ---- the cache

bool IManagerBase::Save(const std::string& folder) const {
  return m_dictionary && WriteCacheFile(*m_dictionary, m_masterVersion,
                                        (folder.empty() ? Utility::GetCachePath() : folder) + CacheFile());
}

engine::Task<bool> IManagerBase::SaveAsync() {
  if (!m_dictionary) co_return false;
  // Copied before the wait, as an install in the meantime may change the member. The table is
  // shared with the worker for the same reason, so file and recorded version belong together.
  const int version = m_masterVersion;
  auto write = [](std::shared_ptr<const Table> table, int version, std::string path) {
    return WriteCacheFile(*table, version, path);
  };
  const std::string path = Utility::GetCachePath() + CacheFile();
  if (!co_await engine::Background(write, m_dictionary, version, path)) co_return false;
  // Recorded only once the file is written, so the save doesn't name a version whose write failed.
  SaveDataManager::SetMasterVersion(traits_.name, version);
  co_return true;
}

bool IManagerBase::Load(int config_index) {
  if (m_UseApiDownloadLocalData) return Decode(true, config_index);
  Made made;
  do {   // again when the start's workers take the bytes in between
    if (!LoadBinary()) return false;
    // A negative index asks for the rows in any case; otherwise IsStayDB decides between rows and
    // version only.
    made = MakeFromCache(CacheFile(), config_index < 0 || DataDefine::IsStayDB(config_index));
  } while (made.ok && !made.found);
  return InstallCached(made);
}

bool IManagerBase::LoadBinary() {
  m_isReady = false;
  const bool is_read = MasterSaveLoadAsync::GetInstance().EasyLoadBinary(Utility::GetCachePath(), CacheFile());
  // An unreadable file is given up, while a missing one is simply reported as false.
  if (!is_read && FileExists()) GiveCacheUp();
  return is_read;
}

bool IManagerBase::Decode(bool is_need, int config_index) {
  // Decode(false, 3) takes only the version, Decode(false, -1) the rows as well.
  if (!m_UseApiDownloadLocalData) return InstallCached(MakeFromCache(CacheFile(), is_need || config_index < 0));
  LocalSetup();
  return m_isReady = true;
}

Made IManagerBase::MakeFromCache(const std::string& cache_file, bool with_rows) const {
  // Starts as "no cache". Only a payload that was read replaces this, so ok without found tells
  // Load that there were no bytes to decode.
  Made made{.found = false};
  made.ok = MasterSaveLoadAsync::GetInstance().EasyDecode(cache_file, [&](std::string payload) {
    auto cached = ReadCache(std::move(payload), type_, with_rows);
    if (cached) made = {.version = cached->version, .table = cached->table};
    return cached.has_value();
  });
  return made;
}

bool IManagerBase::InstallCached(const Made& made) {
  if (made.ok && made.found) SaveDataManager::SetMasterVersion(traits_.name, made.version);
  // Comes before Install, which then clears the ready flag but keeps rows already in memory.
  if (!made.ok) GiveCacheUp();
  return Install(made);
}

void IManagerBase::GiveCacheUp() {
  engine::LogWarning("the cache of " + traits_.name + " is damaged and will be fetched again");
  DeleteFile();
  m_masterVersion = 0;
  SaveDataManager::SetMasterVersion(traits_.name, 0);
}

void IManagerBase::DeleteFile() const { engine::DeleteFile(Utility::GetCachePath() + CacheFile()); }
bool IManagerBase::FileExists() const { return engine::FileExists(Utility::GetCachePath() + CacheFile()); }

std::shared_ptr<const Table> IManagerBase::CheckDictionary() {
  // A damaged cache is deleted by this Load, so later look-ups find no file and don't try again.
  if (!m_dictionary && FileExists()) Load();
  return m_dictionary;
}

bool IManagerBase::HasId(std::string_view id) {
  auto table = CheckDictionary();
  // Find gives a row's position, and 0 is a valid one.
  return table && table->Find(id) >= 0;
}

}  // namespace game
