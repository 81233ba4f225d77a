#include "game/data/tables/ng_word_data_manager.h"

#include <algorithm>
#include <unicode/uchar.h>
#include <unicode/utf8.h>

namespace game {

MASTER_TABLE(NgWordDataManager)

static std::u32string InCapitals(std::string_view text) {
  std::u32string capitals;
  for (int32_t at = 0, size = int32_t(text.size()); at < size;) {
    UChar32 letter;
    U8_NEXT_OR_FFFD(text.data(), at, size, letter);
    capitals += char32_t(u_toupper(letter));
  }
  return capitals;
}

static std::vector<std::u32string> Words(std::string_view text) {
  std::vector<std::u32string> words(1);
  for (char32_t letter : InCapitals(text)) {
    if (letter != U' ' && letter != U'\u3000') words.back() += letter;
    else if (!words.back().empty()) words.emplace_back();
  }
  return words;
}

bool NgWordDataManager::IsValid(std::string_view name) {
  const auto words = Words(name);
  std::u32string together;
  for (auto& word : words) together += word;
  return std::ranges::none_of(AllData(), [&](const NgWordData& row) {
    const std::u32string forbidden = InCapitals(row.word);
    if (forbidden.empty()) return false;
    return row.ng_check_type == 1 ? std::ranges::find(words, forbidden) != words.end()
                                  : together.find(forbidden) != together.npos;
  });
}

}  // namespace game
