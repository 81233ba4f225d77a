#pragma once
// Small helpers that the whole game shares.
#include <cstdint>
#include <string>
#include <string_view>

#include "engine/core/fields.h"

namespace game::Utility {

std::string GetGoalTokenStr(uint64_t count);          // "12,000"
std::string DateText(int64_t seconds);                // since 1970: "2026-12-31 13:44:28", in UTC
std::string BytesToHexString(std::string_view bytes); // "0aff"
int GetCharCount(std::string_view text);              // its width: Latin letters count 1, others 2
size_t LetterSize(std::string_view text);             // how many bytes its first letter has
int CalcTextureSize(int size);                        // the smallest power of two that holds it
int32_t CalcSum(std::string_view bytes);              // of their values, 0 to 255 each

// Keeps bytes from being read at a glance, no more: whoever has the seed gets them back with the second one.
std::string encryptDataSimple(std::string_view bytes, uint32_t& seed);   // draws the seed
std::string ecodeDataSimple(std::string_view bytes, uint32_t seed);

// Every field of a record, for the log: `Skill <id=3,name="Pass"> `. Mask what nobody may see before you call it.
std::string ToDefaultString(const void* record, const engine::Value& value);
template <class T> std::string ToDefaultString(const T& record) {
  return ToDefaultString(&record, engine::ValueOf<T>());
}

// The same numbers from the same seed on every device. The static ones belong to the main thread.
struct Xorshift {
  struct Sequence {
    uint32_t seed;
    uint32_t Rand();
  };
  static constexpr uint32_t RANDOM_DEFAULT_SEED = 2463534242;
  static inline uint32_t s_seed = RANDOM_DEFAULT_SEED;
  static uint32_t Rand();
  static uint32_t RandRange(uint32_t min, uint32_t max);   // max included
};

}  // namespace game::Utility
