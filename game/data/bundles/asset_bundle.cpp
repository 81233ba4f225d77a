#include "game/data/bundles/asset_bundle.h"

#include <algorithm>

#include "engine/core/log.h"
#include "engine/core/pack.h"
#include "engine/device/files.h"
#include "engine/render/sprites.h"
#include "engine/render/texture.h"

namespace game {
namespace {

constexpr uint64_t kLongestList = 1 << 20;
constexpr uint64_t kLengthBytes = BundleEntry::LENGTH_BYTES;

uint32_t FromBytes(std::string_view bytes) {
  uint32_t number = 0;
  for (size_t i = 0; i < kLengthBytes; ++i) number |= uint32_t(static_cast<uint8_t>(bytes[i])) << 8 * i;
  return number;
}
std::string ReadAt(std::istream& file, uint64_t at, uint64_t size) {
  std::string bytes(size, '\0');
  file.clear();
  file.seekg(static_cast<std::streamoff>(at));
  file.read(bytes.data(), static_cast<std::streamsize>(size));
  return file ? std::move(bytes) : std::string();
}

}  // namespace

AssetBundleRef AssetBundle::Open(const std::string& path, uint64_t offset, uint64_t size) {
  uint64_t whole = engine::FileSize(path).value_or(0);
  auto bundle = std::make_shared<AssetBundle>();
  bundle->file_.open(path, std::ios::binary);
  if (offset <= whole && bundle->ReadList(offset, std::min(size, whole - offset))) return bundle;
  engine::LogWarning(path + " is no bundle, or not all of one");
  return nullptr;
}

bool AssetBundle::ReadList(uint64_t offset, uint64_t size) {
  constexpr uint64_t kBeforeList = BundleEntry::SIGNATURE.size() + kLengthBytes;
  if (size < kBeforeList) return false;
  std::string start = ReadAt(file_, offset, kBeforeList);
  if (!start.starts_with(BundleEntry::SIGNATURE)) return false;
  uint64_t length = FromBytes(std::string_view(start).substr(BundleEntry::SIGNATURE.size()));
  if (length > kLongestList || length > size - kBeforeList) return false;

  std::vector<BundleEntry> entries;
  engine::Pack list(ReadAt(file_, offset + kBeforeList, length));
  if (!list.Read(entries)) return false;
  uint64_t at = kBeforeList + length;
  for (BundleEntry& entry : entries) {
    if (entry.size > size - at) return false;
    places_.push_back({entry, offset + at});
    at += entry.size;
  }
  return at == size;
}

const AssetBundle::Place* AssetBundle::Find(std::string_view name) const {
  auto found = std::ranges::find_if(places_, [&](const Place& place) { return place.entry.name == name; });
  return found == places_.end() ? nullptr : &*found;
}

std::vector<std::string> AssetBundle::GetAllAssetNames() const {
  std::vector<std::string> names;
  for (const Place& place : places_) names.push_back(place.entry.name);
  return names;
}
std::string AssetBundle::Read(std::string_view name) {
  const Place* place = Find(name);
  return place ? Read(*place) : std::string();
}
std::string AssetBundle::Read(const Place& place) {
  std::string bytes = ReadAt(file_, place.at, place.entry.size);
  if (place.entry.sum.empty() || place.entry.sum == BundleEntry::SumOf(bytes)) return bytes;
  engine::LogWarning(place.entry.name + " is damaged in its bundle");
  if (on_damage) on_damage();
  return "";
}
bool AssetBundle::IsSound() {
  return std::ranges::all_of(places_, [this](const Place& place) {
    return Read(place).size() == place.entry.size;
  });
}
// The same coin stands beside most prices: what is shown already isn't read again.
std::shared_ptr<engine::Texture> AssetBundle::LoadTexture(std::string_view name) {
  const Place* place = Find(name);
  if (!place) return nullptr;
  const BundleEntry& entry = place->entry;
  if (!entry.drawn_as.empty()) return engine::Sprites::LoadAlone(entry.drawn_as);
  static std::map<std::string, std::weak_ptr<engine::Texture>> shown;   // by name and sum, as a newer bundle may be open
  std::weak_ptr<engine::Texture>& same = shown[entry.name + entry.sum];
  auto texture = entry.sum.empty() ? nullptr : same.lock();
  if (!texture) same = texture = engine::Texture::FromBytes(Read(*place));
  return texture;
}
engine::SoundRef AssetBundle::LoadSound(std::string_view name) {
  std::string bytes = Read(name);
  return bytes.empty() ? nullptr : engine::MakeSound(std::string(name), std::move(bytes));
}

}  // namespace game
