#include "game/data/bundles/packing/packed_bundles.h"

#include <algorithm>
#include <stdexcept>

#include "engine/core/json.h"
#include "engine/core/log.h"
#include "engine/device/files.h"
#include "game/data/bundles/asset_packs.h"
#include "game/data/csv_reader.h"
#include "game/save/cipher.h"

namespace game {
namespace {

const std::string kTable = "/tables/assetbundles.csv", kNone = "NULL", kEnding = ".abundle";
constexpr int kWithdrawn = -1;

// Flags to choose a nation from, and the assistants who explain the game.
constexpr std::string_view kShipped[] = {"assistant1", "flag1"};

std::string ReadAll(const std::string& path) {
  auto bytes = engine::ReadFile(path);
  return bytes ? std::move(*bytes) : throw std::runtime_error(path + " can't be read");
}
void Write(const std::string& path, std::string_view bytes) {
  if (engine::ReadFile(path) == bytes) return;   // builds go by the time of the last change
  auto error = engine::WriteFile(path, bytes, engine::Flush::Later);
  if (error) throw std::runtime_error(path + ": " + error.message());
}
Grid ReadGrid(const std::string& path) {
  auto grid = CsvReader::Analyze(ReadAll(path));
  return grid ? std::move(*grid) : throw std::runtime_error(path + " is no CSV file");
}

// Sprites by name, as files.
std::map<std::string, std::string, std::less<>> ReadSprites(const std::string& art) {
  std::map<std::string, std::string, std::less<>> files;
  Grid grid = ReadGrid(art + "/art.csv");
  for (int row = 1; row < grid.rows(); ++row) files.emplace(grid.At(row, 0), art + "/" + std::string(grid.At(row, 1)));
  return files;
}

struct Row {   // of the table of bundles
  int id = 0, appli_version = 1;
  std::string file_name, download_file;
};
std::vector<Row> ReadTable(const std::string& content) {
  std::vector<Row> rows;
  Grid grid = ReadGrid(content + kTable);
  for (int row = 1; row < grid.rows(); ++row) {
    if (grid.At(row, 0).starts_with('@') || grid.At(row, 0).empty()) continue;
    auto number = [&](int column) { return atoi(std::string(grid.At(row, column)).c_str()); };
    rows.push_back({number(0), number(2), std::string(grid.At(row, 1)), std::string(grid.At(row, 3))});
  }
  return rows;
}
void WriteTable(const std::string& content, const std::vector<Row>& rows) {
  std::string text = ReadAll(content + kTable);
  text.erase(text.find('\n') + 1);
  text += "@ Written by pack_bundles whenever a picture or a sound changes.\n";
  for (const Row& row : rows) {
    text += std::to_string(row.id) + "," + row.file_name + "," + std::to_string(row.appli_version);
    text += "," + row.download_file;
    for (int language = 0; language < 9; ++language) text += "," + kNone;
    text += "\n";
  }
  Write(content + kTable, text);
}

}  // namespace

int BundleSource::Version() const {
  std::string all;
  for (const Asset& asset : assets)
    all += asset.name + "\n" + (asset.file.empty() ? asset.drawn_as + "\n" : Utility::CalcSha256(ReadAll(asset.file)));
  const std::string digest = Utility::CalcSha256(all);
  int version = 0;
  for (int i = 0; i < 3; ++i) version = version << 8 | static_cast<uint8_t>(digest[i]);
  return version + 1;
}

std::string BundleSource::Pack() const {
  std::vector<BundleEntry> entries;
  std::string bodies;
  for (const Asset& asset : assets) {
    std::string bytes = asset.file.empty() ? "" : ReadAll(asset.file);
    entries.push_back({asset.name, bytes.size(), asset.drawn_as, BundleEntry::SumOf(bytes)});
    bodies += bytes;
  }
  return BundleEntry::Head(entries) + bodies;
}
uint64_t BundleSource::Size() const {
  std::vector<BundleEntry> entries;
  uint64_t bodies = 0;
  for (const Asset& asset : assets) {
    entries.push_back({asset.name, asset.file.empty() ? 0 : engine::FileSize(asset.file).value_or(0), asset.drawn_as,
                       BundleEntry::SumOf("")});
    bodies += entries.back().size;
  }
  return BundleEntry::Head(entries).size() + bodies;
}

std::map<std::string, BundleSource> PackedBundles::Sources(const std::string& content) {
  const std::string art = content + "/art", start = "bundles/", ours = "art/";
  const auto sprites = ReadSprites(art);
  std::map<std::string, BundleSource> sources;
  Grid grid = ReadGrid(art + "/named/named.csv");
  for (int row = 1; row < grid.rows(); ++row) {
    const std::string path(grid.At(row, 0)), picture(grid.At(row, 1));
    const size_t slash = path.find('/', start.size());
    if (!path.starts_with(start) || slash == path.npos) continue;
    BundleSource::Asset asset{.name = path.substr(slash + 1)};
    if (picture.ends_with(".png")) asset.file = content + "/" + picture;
    else if (auto sprite = sprites.find(picture); sprite != sprites.end()) asset.file = sprite->second;
    else asset.drawn_as = path;
    sources[path.substr(start.size(), slash - start.size())].assets.push_back(asset);
  }
  for (auto& sound : engine::ListFolder(content + "/sounds"))
    if (sound.name.ends_with(".ogg"))
      sources["sound"].assets.push_back({.name = sound.name.substr(0, sound.name.size() - 4),
                                         .file = content + "/sounds/" + sound.name});
  return sources;
}

void PackedBundles::List(const std::string& content) {
  auto sources = Sources(content);
  std::vector<Row> rows = ReadTable(content);
  int last_id = 0;
  for (Row& row : rows) {
    last_id = std::max(last_id, row.id);
    auto source = sources.extract(row.file_name);
    row.appli_version = source ? 1 : kWithdrawn;
    if (source) row.download_file = row.file_name + "_" + std::to_string(source.mapped().Version());
  }
  for (auto& [name, source] : sources)
    rows.push_back({++last_id, 1, name, name + "_" + std::to_string(source.Version())});
  WriteTable(content, rows);
}

void PackedBundles::Ship(const std::string& content) {
  auto sources = Sources(content);
  std::map<std::string, int> ids, versions;
  const std::string folder = content + "/" + std::string(AssetPacks::kFolder);
  for (const Row& row : ReadTable(content)) {
    if (std::ranges::find(kShipped, row.file_name) == std::end(kShipped)) continue;
    const BundleSource& source = sources.at(row.file_name);
    ids[row.file_name] = row.id;
    versions[row.file_name] = source.Version();
    Write(folder + "init_assetbundles/" + row.file_name + kEnding, source.Pack());
  }
  Write(folder + "preinstall_assetbundle_ids.json", engine::ToJson(ids, 1));
  Write(folder + "preinstall_assetbundle_versions.json", engine::ToJson(versions, 1));
}

// ---- the bundles of a server

static const std::string kShared = "android/common/", kUsual = "normal/", kFine = "high/";

// Our pictures have one size, which is fine enough for both qualities.
static std::string InUsualQuality(const std::string& path) {
  return path.starts_with(kShared + kFine) ? kShared + kUsual + path.substr(kShared.size() + kFine.size()) : path;
}

std::optional<std::string> PackedBundles::FindMade(const std::string& path) const {
  for (const std::string& wanted : {path, InUsualQuality(path)})
    if (auto file = engine::PathWithin(folder_, wanted); file && engine::FileExists(*file)) return file;
  return std::nullopt;
}
const BundleSource* PackedBundles::SourceOf(const std::string& path) {
  if (!sources_) ReadContent();
  auto source = sources_->find(InUsualQuality(path));
  return source == sources_->end() ? nullptr : &source->second;
}
void PackedBundles::ReadContent() {
  sources_.emplace();
  try {
    auto sources = Sources(content_);
    for (const Row& row : ReadTable(content_))
      if (auto source = sources.find(row.file_name); source != sources.end())
        sources_->emplace(kShared + kUsual + row.download_file + kEnding, source->second);
  } catch (const std::exception& e) {   // those made earlier are still handed out
    engine::LogError("bundles", e.what());
  }
}

std::optional<std::string> PackedBundles::Find(const std::string& path) {
  std::lock_guard lock(mutex_);
  if (auto made = FindMade(path)) return made;
  const BundleSource* source = SourceOf(path);
  if (!source) return std::nullopt;
  Write(folder_ + "/" + InUsualQuality(path), source->Pack());
  return FindMade(path);
}
uint64_t PackedBundles::SizeOf(const std::string& path) {
  std::lock_guard lock(mutex_);
  if (auto made = FindMade(path)) return engine::FileSize(*made).value_or(0);
  const BundleSource* source = SourceOf(path);
  return source ? source->Size() : 0;
}

}  // namespace game
