#include "game/save/utility.h"

#include <bit>
#include <cstdio>
#include <ctime>
#include <numeric>
#include <random>

namespace game::Utility {

std::string GetGoalTokenStr(uint64_t count) {
  std::string text = std::to_string(count);
  for (int at = int(text.size()) - 3; at > 0; at -= 3) text.insert(at, ",");
  return text;
}
std::string DateText(int64_t seconds) {
  const time_t time = seconds;
  std::tm parts{};
  gmtime_r(&time, &parts);
  char text[32];
  return std::string(text, std::strftime(text, sizeof text, "%Y-%m-%d %H:%M:%S", &parts));
}
std::string BytesToHexString(std::string_view bytes) {
  constexpr char kDigits[] = "0123456789abcdef";
  std::string text;
  for (uint8_t byte : bytes) (text += kDigits[byte >> 4]) += kDigits[byte & 15];
  return text;
}
size_t LetterSize(std::string_view text) {
  size_t size = 1;
  while (size < text.size() && (text[size] & 0xC0) == 0x80) ++size;
  return size;
}
int GetCharCount(std::string_view text) {
  int count = 0;
  for (uint8_t byte : text) {
    if (byte < 0x80) count += 1;
    else if (byte >= 0xF0) count += 4;   // two units where texts are stored in 16 bits
    else if (byte >= 0xC0) count += 2;
  }
  return count;
}
int CalcTextureSize(int size) { return size <= 1 ? 1 : int(std::bit_ceil(unsigned(size))); }
int32_t CalcSum(std::string_view bytes) {
  return std::accumulate(bytes.begin(), bytes.end(), int32_t(0), [](int32_t sum, uint8_t byte) { return sum + byte; });
}

static uint8_t nextEncryptRandom(uint8_t key) { return uint8_t(key * 141 + 47); }   // comes by all 256 values
std::string encryptDataSimple(std::string_view bytes, uint32_t& seed) {
  seed = std::random_device()();
  return ecodeDataSimple(bytes, seed);
}
std::string ecodeDataSimple(std::string_view bytes, uint32_t seed) {
  std::string text(bytes);
  uint8_t key = uint8_t(seed);
  for (char& byte : text) byte ^= key = nextEncryptRandom(key);
  return text;
}

static std::string Dump(const void* from, const engine::Value& v);
static std::string DumpRecord(const void* record, const engine::Value& v) {
  std::string text;
  for (auto& field : v.fields())
    text += (text.empty() ? "" : ",") + std::string(field.name) + "=" + Dump(field.In(record), *field.value);
  return std::string(v.type_name()) + " <" + text + "> ";
}
static std::string DumpItems(const void* from, const engine::Value& v) {
  std::string text;
  auto add = [&](std::string_view key, const void* item) {
    text += (text.empty() ? "[" : ",[") + std::string(key) + "]=" + Dump(item, *v.item());
  };
  if (v.kind == engine::Kind::Map)
    v.each(from, &add, [](void* with, std::string_view key, const void* item) {
      (*static_cast<decltype(add)*>(with))(key, item);
    });
  else
    for (size_t i = 0; i < v.count(from); ++i) add(std::to_string(i), v.at(const_cast<void*>(from), i));
  return "<" + text + ">";
}
static std::string Dump(const void* from, const engine::Value& v) {
  switch (v.kind) {
    case engine::Kind::Text: return '"' + *static_cast<const std::string*>(from) + '"';
    case engine::Kind::Maybe: return v.count(from) ? Dump(v.at(const_cast<void*>(from), 0), *v.item()) : "(null)";
    case engine::Kind::List:
    case engine::Kind::Map: return DumpItems(from, v);
    case engine::Kind::Record: return DumpRecord(from, v);
    default: return engine::WriteText(from, v);
  }
}
std::string ToDefaultString(const void* record, const engine::Value& value) { return Dump(record, value); }

uint32_t Xorshift::Sequence::Rand() {
  seed ^= seed << 13;
  seed ^= seed >> 17;
  return seed ^= seed << 5;
}
uint32_t Xorshift::Rand() {
  Sequence numbers{s_seed};
  return s_seed = numbers.Rand();
}
uint32_t Xorshift::RandRange(uint32_t min, uint32_t max) {
  const uint32_t count = max - min + 1;   // 0: all there are
  return min + (count ? Rand() % count : Rand());
}

}  // namespace game::Utility
