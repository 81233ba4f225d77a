/*
 * Turns the sources of the tables into enciphered files, for a server to hand out or for the
 * game's own content. Make reads and checks the sources, writes one file per table and language,
 * zips those into two packs per language and writes the index last. ReadOrMake skips this while a
 * stamp of the source files still matches and the first table can be deciphered. Ship and ShipAll
 * fill the same containers under other names, without packs or index.
 */
#include "game/data/packing/packed_tables.h"

#include <algorithm>
#include <cstring>
#include <memory>
#include <stdexcept>

#include <zip.h>

#include "engine/core/json.h"
#include "engine/core/pack.h"
#include "engine/device/files.h"
#include "game/data/data_define.h"
#include "game/data/manager_base.h"
#include "game/data/packing/table_sources.h"
#include "game/data/tables/text_data_manager.h"
#include "game/save/cipher.h"

namespace game {
namespace {

constexpr size_t kLeastPayload = 256;   // the game takes less for no table
constexpr const char* kIndex = "/index.json";

// Set up from these before anything has been fetched.
constexpr std::string_view kShipped[] = {"languages", "game_constants", "divisions", "nationalities", "region_groups",
                                         "regions", "tutorials"};

// Throws one message with a line for each complaint and their number at the end, before anything
// is written from unsound tables.
TableSources ReadSources(const std::string& folder) {
  std::vector<std::string> complaints;
  TableSources sources = TableSources::Read(folder, complaints);
  if (complaints.empty()) return sources;
  std::string all;
  for (auto& complaint : complaints) all += complaint + "\n";
  throw std::runtime_error(all + std::to_string(complaints.size()) + " faults in the tables");
}

std::string Container(std::string text) {
  // The line break comes first so that the padding starts on a line of its own, where its leading
  // @ marks it as no row. A text of 250 bytes that ends with a line break gets one such line of 31
  // bytes, which makes 281.
  if (!text.ends_with('\n')) text += '\n';
  while (text.size() < kLeastPayload) text += "@ Room that short tables need.\n";
  engine::Pack payload;
  payload.Write(text);
  return Utility::EncryptData(payload.bytes(), Utility::PhraseType::MASTER);
}

void Write(const std::string& path, std::string_view bytes) {
  if (auto error = engine::WriteFile(path, bytes, engine::Flush::Later))
    throw std::runtime_error(path + ": " + error.message());
}

// Another text has another version. Any change counts, so no order is needed.
int VersionOf(std::string_view text) {
  uint32_t number;
  memcpy(&number, Utility::CalcSha256(text).data(), sizeof number);
  // The mask keeps the number from being negative, and the last bit keeps it from being 0:
  // 0x80000000 becomes 1.
  return static_cast<int>(number & 0x7fffffff) | 1;
}

std::string BaseName(std::string_view table, std::string_view language) {
  return std::string(table).append("_o0_r0_").append(language);
}

TablePack MakePack(const std::string& folder, const std::string& language, const std::string& name,
                   const std::vector<const PackedTable*>& tables) {
  TablePack pack{language, name + "_" + language + ".zip"};
  std::string path = folder + "/" + pack.file;
  int error = 0;
  std::unique_ptr<zip_t, decltype(&zip_discard)> zip(zip_open(path.c_str(), ZIP_CREATE | ZIP_TRUNCATE, &error),
                                                     zip_discard);
  if (!zip) throw std::runtime_error(path + " can't be written");
  for (const PackedTable* table : tables) {
    // libzip only notes the path here and reads the file in zip_close, so the table files have to
    // be written before their packs.
    zip_source_t* source = zip_source_file(zip.get(), (folder + "/" + table->file).c_str(), 0, -1);
    zip_int64_t index = source ? zip_file_add(zip.get(), table->file.c_str(), source, ZIP_FL_ENC_UTF_8) : -1;
    if (index < 0) throw std::runtime_error(path + ": " + zip_strerror(zip.get()));
    zip_set_file_compression(zip.get(), index, ZIP_CM_STORE, 0);   // what is enciphered doesn't get smaller
  }
  if (zip_close(zip.get()) != 0) throw std::runtime_error(path + ": " + zip_strerror(zip.get()));
  // A successful zip_close has freed the archive, and without the release it would be freed twice.
  // After a failure it still exists, and the pointer discards it.
  zip.release();
  pack.size = static_cast<int>(engine::FileSize(path).value_or(0));
  return pack;
}

// Changes with any file that the packed tables are made of.
std::string StampOf(const std::string& content) {
  // Made of names, sizes and times of change, without opening a file, so one that was merely saved
  // again counts as changed too.
  std::string stamp;
  for (std::string folder : {"/tables/", "/texts/"}) {
    for (auto& file : engine::ListFolder(content + folder)) {
      auto changed = std::filesystem::last_write_time(content + folder + file.name).time_since_epoch().count();
      stamp += file.name + " " + std::to_string(file.size) + " " + std::to_string(changed) + "\n";
    }
  }
  return stamp;
}

}  // namespace

PackedTables PackedTables::Make(const std::string& content_folder, const std::string& to_folder) {
  TableSources sources = ReadSources(content_folder);
  PackedTables made;
  for (auto& [key, text] : sources.texts) {
    auto& [name, language] = key;
    if (DataDefine::Find(name)->IsReadFromSave()) continue;   // a server sends its rows itself
    std::string file = Container(text);
    // The version is taken from the plain text, but the size from the enciphered file, which is
    // what gets downloaded.
    made.tables.push_back(
        {name, language, DataDefine::DownloadName(BaseName(name, language)), VersionOf(text), int(file.size())});
    Write(to_folder + "/" + made.tables.back().file, file);
  }
  for (std::string language : TableSources::kLanguages) {
    std::vector<const PackedTable*> boot, others;
    // These point into made.tables, which must not grow from here on. In() adds the tables of
    // language "all", so they are in the packs of each language.
    for (const PackedTable* table : made.In(language))
      (DataDefine::IsBootDB(DataDefine::IndexOf(table->name)) ? boot : others).push_back(table);
    made.packs.push_back(MakePack(to_folder, language, "first", boot));
    made.packs.push_back(MakePack(to_folder, language, "others", others));
  }
  Write(to_folder + kIndex, engine::ToJson(made, 1));
  return made;
}

PackedTables PackedTables::Read(const std::string& folder) {
  PackedTables tables;
  if (auto index = engine::ReadFile(folder + kIndex)) engine::FromJson(*index, tables);
  return tables;
}

// Not when the build's phrase has changed since they were made: no game could read them.
static bool AreLegible(const PackedTables& tables, const std::string& folder) {
  if (tables.tables.empty()) return false;
  try {
    // The first file stands for all, as one run of Make enciphers them with the same phrase.
    Utility::DecodeMasterData(engine::ReadFile(folder + "/" + tables.tables[0].file).value_or(""));
    return true;
  } catch (const std::exception&) {
    return false;
  }
}

PackedTables PackedTables::ReadOrMake(const std::string& content_folder, const std::string& folder) {
  // The stamp is taken before Make reads the sources, so a file that changes meanwhile makes the
  // next stamp differ.
  const std::string stamp_file = folder + "/made_of.txt", stamp = StampOf(content_folder);
  if (engine::ReadFile(stamp_file) == stamp)
    if (PackedTables made = Read(folder); AreLegible(made, folder)) return made;
  PackedTables made = Make(content_folder, folder);
  // Comes last, so when Make throws, no stamp of the changed sources is left behind.
  Write(stamp_file, stamp);
  return made;
}

// The pointers lead into this object: they hold only while it lives and `tables` stays unchanged.
std::vector<const PackedTable*> PackedTables::In(const std::string& language) const {
  std::vector<const PackedTable*> found;
  for (auto& table : tables) if (table.language == language || table.language == "all") found.push_back(&table);
  return found;
}
std::vector<const TablePack*> PackedTables::PacksIn(const std::string& language) const {
  std::vector<const TablePack*> found;
  for (auto& pack : packs) if (pack.language == language) found.push_back(&pack);
  return found;
}

void PackedTables::Ship(const std::string& content_folder) {
  TableSources sources = ReadSources(content_folder);
  for (auto& [key, text] : sources.texts) {
    auto& [table, language] = key;
    bool is_texts = table == "text_resources";
    if (!is_texts && std::find(std::begin(kShipped), std::end(kShipped), table) == std::end(kShipped)) continue;
    std::string base = BaseName(is_texts ? TextDataManager::NAME_IN_APP : table, language);
    Write(content_folder + "/" + DataDefine::ResourceName(base), Container(text));
  }
}

// Unlike Make, this also writes the tables that are read from the save, since without a server
// nobody sends their rows.
void PackedTables::ShipAll(const std::string& content_folder) {
  for (auto& [key, text] : ReadSources(content_folder).texts)
    Write(content_folder + "/" + DataDefine::LocalMasterDataName(BaseName(key.first, key.second)), Container(text));
}

}  // namespace game
