#include "engine/render/sprites.h"

#include <fstream>
#include <mutex>
#include <set>

#include "engine/core/background.h"
#include "engine/core/changes.h"
#include "engine/core/log.h"
#include "engine/device/files.h"
#include "engine/render/texture.h"

namespace engine {

static constexpr int kPageSide = 2048, kLargestOnPage = 512;
static constexpr int kMargin = 8;   // pixels repeated around a sprite: one is left of them in the smallest copy

// Whoever comes first reads the picture: the background, or the frame that needs it.
struct Reading {
  std::vector<PictureLayer> layers;
  std::once_flag once;
  Pixels pixels;   // multiplied by alpha
  void Read() {
    std::call_once(once, [this] {
      pixels = ReadLayers(layers);
      MultiplyByAlpha(pixels);
    });
  }
};
struct Entry : Sprite {
  std::string file;                  // or
  std::vector<std::string> layers;   // other sprites, the lowest first
  int page = -1;
  uint64_t shown = 0;                // in which picture
  std::shared_ptr<Reading> reading;
  std::weak_ptr<Texture> alone;
};
struct AtlasPage {
  std::shared_ptr<Texture> texture;
  int x = 0, y = 0, row = 0;
};

static std::string folder;
static std::map<std::string, Entry, std::less<>> entries;
static std::set<std::string, std::less<>> missing;
static std::vector<AtlasPage> atlas;
static std::map<std::string, Color> tints{{"club1", {0.357f, 0.165f, 0.420f}}, {"club2", {1, 0.698f, 0.369f}}};
static uint64_t picture = 1;

// ---- the lists

static std::vector<std::string> SplitRow(const std::string& line) {
  std::vector<std::string> cells(1);
  bool quoted = false;
  for (char c : line) {
    if (c == '"') quoted = !quoted;
    else if (c == ',' && !quoted) cells.emplace_back();
    else if (c != '\r') cells.back() += c;
  }
  return cells;
}
template <class F> static void EachRow(const std::string& file, size_t columns, const F& take) {
  std::ifstream in(file);
  if (!in) return LogError("pictures", file + " is missing");
  std::string line;
  std::getline(in, line);
  for (int number = 2; std::getline(in, line); ++number) {
    auto cells = SplitRow(line);
    if (cells.size() < columns) LogWarning(file + ", line " + std::to_string(number) + ": too short");
    else take(cells);
  }
}
static float Number(const std::string& cell) { return std::strtof(cell.c_str(), nullptr); }

static void ReadSprites() {
  EachRow(folder + "/art.csv", 11, [](const std::vector<std::string>& row) {
    Entry& e = entries[row[0]];
    e.name = row[0];
    e.file = row[1];
    e.size = {Number(row[2]), Number(row[3])};
    e.left = Number(row[4]), e.top = Number(row[5]), e.right = Number(row[6]), e.bottom = Number(row[7]);
    e.pivot = {Number(row[8]), 1 - Number(row[9])};   // the list counts from the upper left corner
    if (row[10] != "none") e.tint = row[10];
  });
}
static std::vector<std::string> SplitWords(const std::string& text) {
  std::vector<std::string> words;
  for (size_t at = 0, end; at < text.size(); at = end + 1) {
    end = std::min(text.find(' ', at), text.size());
    if (end > at) words.push_back(text.substr(at, end - at));
  }
  return words;
}
static void ReadNames() {
  EachRow(folder + "/named/named.csv", 3, [](const std::vector<std::string>& row) {
    Entry& e = entries[row[0]];
    e.name = row[0];
    if (row[1].ends_with(".png")) e.file = row[1].starts_with("art/") ? row[1].substr(4) : "../" + row[1];
    else e.layers = SplitWords(row[1]);
    e.size = Vec2{Number(row[2]), Number(row[2].substr(row[2].find('x') + 1))} * 0.5f;
  });
}
void Sprites::Open(const std::string& art_folder) {
  entries.clear();
  missing.clear();
  atlas.clear();
  folder = art_folder;
  ++lists;
  ReadSprites();
  ReadNames();
  looks_changed = true;
}

static Entry* FindEntry(std::string_view name) {
  if (folder.empty()) Sprites::Open(ContentFolder() + "/art");
  if (name.ends_with(".png")) name.remove_suffix(4);
  auto found = entries.find(name);
  if (found == entries.end() && name.find('/') == name.npos) found = entries.find("sprites/" + std::string(name));
  if (found != entries.end() && found->second.layers.size() == 1) found = entries.find(found->second.layers[0]);   // another name for it
  if (found != entries.end()) return &found->second;
  if (!name.empty() && missing.emplace(name).second) LogWarning("no picture is called " + std::string(name));
  return nullptr;
}
const Sprite* Sprites::Find(std::string_view name) { return FindEntry(name); }

// ---- reading

static PictureLayer LayerOf(const std::string& sprite, const Color& tint) {
  Entry* e = FindEntry(sprite);
  return {e ? folder + "/" + e->file : "", tint};
}
static Color TintOf(const std::string& sprite) {
  Entry* e = FindEntry(sprite);
  auto tint = e ? tints.find(e->tint) : tints.end();
  return tint == tints.end() ? Color() : tint->second;
}
static std::vector<PictureLayer> LayersOf(const Entry& e) {
  if (e.layers.empty()) return {{folder + "/" + e.file, {}}};
  std::vector<PictureLayer> layers;
  for (auto& sprite : e.layers) layers.push_back(LayerOf(sprite, TintOf(sprite)));
  return layers;
}
Pixels Sprites::Read(std::string_view name) {
  Entry* e = FindEntry(name);
  return e ? ReadLayers(LayersOf(*e)) : Pixels();
}
std::shared_ptr<Texture> Sprites::LoadAlone(std::string_view name) {
  Entry* e = FindEntry(name);
  if (!e) return nullptr;
  auto texture = e->alone.lock();
  if (texture) return texture;
  if (Pixels pixels = ReadLayers(LayersOf(*e))) e->alone = texture = Texture::Make(std::move(pixels));
  return texture;
}
std::vector<PictureLayer> Sprites::FilesOf(const std::vector<Layer>& layers) {
  std::vector<PictureLayer> files;
  for (auto& layer : layers) files.push_back(LayerOf(layer.sprite, layer.tint));
  return files;
}
Pixels Sprites::Compose(const std::vector<Layer>& layers) { return ReadLayers(FilesOf(layers)); }
static Entry& EntryOf(const Sprite& sprite) {   // all sprites are entries of the list
  return static_cast<Entry&>(const_cast<Sprite&>(sprite));
}
static Reading& StartReading(Entry& e) {
  if (!e.reading) {
    e.reading = std::make_shared<Reading>();
    e.reading->layers = LayersOf(e);
  }
  return *e.reading;
}
void Sprites::Prepare(const Sprite& sprite) {
  Entry& e = EntryOf(sprite);
  if (!Texture::context || e.texture || e.reading) return;
  StartReading(e);
  InBackground([reading = e.reading] { reading->Read(); });
}

// ---- pages

static int FindRoom(int width, int height) {
  for (size_t i = 0; i < atlas.size(); ++i) {
    AtlasPage& page = atlas[i];
    if (!page.texture) page.texture = Texture::MakePage(kPageSide, Texture::Format::Color);
    bool new_row = page.x + width > kPageSide;
    if ((new_row ? page.y + page.row : page.y) + height > kPageSide) continue;
    if (new_row) page = {page.texture, 0, page.y + page.row, 0};
    page.row = std::max(page.row, height);
    return i;
  }
  atlas.push_back({Texture::MakePage(kPageSide, Texture::Format::Color), 0, 0, height});
  return atlas.size() - 1;
}
// With its edge pixels repeated around it.
static std::vector<uint8_t> WithMargin(const Pixels& from, int width, int height) {
  std::vector<uint8_t> rows(size_t(width) * height * 4);
  uint8_t* to = rows.data();
  for (int y = 0; y < height; ++y)
    for (int x = 0; x < width; ++x, to += 4)
      std::copy_n(from.At(std::clamp(x - kMargin, 0, from.width - 1), std::clamp(y - kMargin, 0, from.height - 1)), 4, to);
  return rows;
}
static void PutOnPage(Entry& e, const Pixels& pixels) {
  auto cell = [](int side) { return (side + 2 * kMargin + 7) / 8 * 8; };
  int width = cell(pixels.width), height = cell(pixels.height);
  e.page = FindRoom(width, height);
  AtlasPage& page = atlas[e.page];
  page.texture->Put(page.x, page.y, width, height, WithMargin(pixels, width, height).data());
  constexpr float unit = 1.f / kPageSide;
  e.uv = {(page.x + kMargin) * unit, (page.y + kMargin) * unit, pixels.width * unit, pixels.height * unit};
  e.texture = page.texture;
  page.x += width;
}
static void LoadEntry(Entry& e) {
  StartReading(e).Read();
  Pixels pixels = std::move(e.reading->pixels);
  e.reading = nullptr;
  if (!pixels) {
    if (missing.insert(e.name).second) LogWarning("the picture " + e.name + " can't be read");
    pixels = Pixels(1, 1);
  }
  e.page = -1;
  e.uv = {0, 0, 1, 1};
  if (std::max(pixels.width, pixels.height) <= kLargestOnPage) PutOnPage(e, pixels);
  else e.texture = Texture::MakeShown(pixels);
}
void Sprites::Load(const Sprite& sprite) {
  Entry& e = EntryOf(sprite);
  if (!e.texture) LoadEntry(e);
  e.shown = picture;
}
const Sprite* Sprites::Load(std::string_view name) {
  const Sprite* sprite = Find(name);
  if (sprite) Load(*sprite);
  return sprite;
}
const Sprite* SpriteByName::Find(const std::string& name) {
  if (name != name_ || list_ != Sprites::lists) {
    sprite_ = name.empty() ? nullptr : Sprites::Find(name);
    name_ = name;
    list_ = Sprites::lists;
  }
  return sprite_;
}
void SpriteByName::Prepare(const std::string& name) {
  if (!Texture::context) return;
  if (const Sprite* sprite = Find(name)) Sprites::Prepare(*sprite);
}
const Sprite* SpriteByName::Load(const std::string& name) {
  const Sprite* sprite = Find(name);
  if (sprite) Sprites::Load(*sprite);
  return sprite;
}

void Sprites::SetTint(const std::string& tint, const Color& color) {
  if (tints[tint] == color) return;
  tints[tint] = color;
  for (auto& [name, e] : entries) if (!e.layers.empty()) e.texture = nullptr, e.reading = nullptr, e.alone.reset();
  looks_changed = true;
}
void Sprites::ForgetTextures() {
  for (auto& [name, e] : entries) e.texture = nullptr;
  atlas.clear();
  looks_changed = true;
}
void Sprites::BeginPicture() { ++picture; }
void Sprites::ReleaseUnused() {
  std::vector<bool> used(atlas.size());
  for (auto& [name, e] : entries) {
    if (e.shown != picture) e.texture = nullptr;
    if (e.texture && e.page >= 0) used[e.page] = true;
  }
  for (size_t i = 0; i < atlas.size(); ++i) if (!used[i]) atlas[i] = {};
}
int Sprites::loaded() {
  return std::count_if(entries.begin(), entries.end(), [](auto& e) { return e.second.texture != nullptr; });
}

}  // namespace engine
