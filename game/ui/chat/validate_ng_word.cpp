#include "game/ui/chat/validate_ng_word.h"

#include <sstream>
#include <vector>

#include <unicode/regex.h>

#include "engine/core/log.h"
#include "engine/device/files.h"

namespace game {

struct ValidateNGWord::Patterns {
  std::vector<std::unique_ptr<icu::RegexPattern>> all;

  void Add(const std::string& line) {
    UErrorCode error = U_ZERO_ERROR;
    UParseError place;
    std::unique_ptr<icu::RegexPattern> made(icu::RegexPattern::compile(icu::UnicodeString::fromUTF8(line), place, error));
    if (U_SUCCESS(error)) all.push_back(std::move(made));
    else engine::LogError("chat/ng_words.txt", line);
  }
  // The last one in the list that is in the text, as its search in it.
  std::unique_ptr<icu::RegexMatcher> Find(const icu::UnicodeString& text) const {
    for (auto pattern = all.rbegin(); pattern != all.rend(); ++pattern) {
      UErrorCode error = U_ZERO_ERROR;
      std::unique_ptr<icu::RegexMatcher> search((*pattern)->matcher(text, error));
      if (U_SUCCESS(error) && search->find()) return search;
    }
    return nullptr;
  }
};

const ValidateNGWord& ValidateNGWord::Instance() {
  static const ValidateNGWord words(engine::ReadFile(engine::ContentFolder() + "/chat/ng_words.txt").value_or(""));
  return words;
}
ValidateNGWord::ValidateNGWord(const std::string& lines) {
  auto patterns = std::make_unique<Patterns>();
  std::istringstream from(lines);
  for (std::string line; std::getline(from, line);) if (!line.empty()) patterns->Add(line);
  patterns_ = std::move(patterns);
}
ValidateNGWord::~ValidateNGWord() = default;

bool ValidateNGWord::IsMatchNgWords(const std::string& text) const {
  return patterns_->Find(icu::UnicodeString::fromUTF8(text)) != nullptr;
}
std::string ValidateNGWord::ReplaceNgWords(const std::string& text, const std::string& replacement) const {
  if (!IsMatchNgWords(text)) return text;
  constexpr int REPLACE_MAX_COUNT = 198;   // a replacement may hold the word again
  auto left = icu::UnicodeString::fromUTF8(text);
  for (int pass = 0; pass <= REPLACE_MAX_COUNT; ++pass) {
    auto search = patterns_->Find(left);
    if (!search) break;
    UErrorCode error = U_ZERO_ERROR;
    left = search->replaceAll(icu::UnicodeString::fromUTF8(replacement), error);
  }
  std::string utf8;
  return left.toUTF8String(utf8);
}

}  // namespace game
