/*
 * Brings names and words to one folded form with ICU, so that comparing them is a plain search in
 * UTF-16 text.
 */
#include "game/data/names.h"

#include <algorithm>
#include <stdexcept>

#include <unicode/normalizer2.h>
#include <unicode/unistr.h>

namespace game {

static std::u16string AsRead(std::string_view text) {
  UErrorCode error = U_ZERO_ERROR;
  auto* folding = icu::Normalizer2::getNFKCCasefoldInstance(error);
  if (U_FAILURE(error)) throw std::runtime_error(u_errorName(error));
  const auto read = folding->normalize(icu::UnicodeString::fromUTF8({text.data(), int32_t(text.size())}), error);
  return {read.getBuffer(), size_t(read.length())};
}

bool SaysSomething(std::string_view name) {
  const std::u16string read = AsRead(name);
  // Each sign is tried alone: "..." fails, and so does an empty name, but "_." passes.
  return std::ranges::all_of(std::u16string_view(u" _,."), [&](char16_t silent) {
    return read.find_first_not_of(silent) != read.npos;
  });
}

NameAsRead::NameAsRead(std::string_view name) : compact_(AsRead(name)) {
  // Blanks at both ends let the first and last word match as whole ones. "Big Ben" gives " big ben
  // " and "bigben", so "gb" is found only in the second.
  spaced_ = u' ' + compact_ + u' ';
  std::erase(compact_, u' ');
}
bool NameAsRead::Holds(std::string_view word, bool only_whole) const {
  const std::u16string read = AsRead(word);
  if (read.empty()) return false;
  return only_whole ? spaced_.find(u' ' + read + u' ') != spaced_.npos : compact_.find(read) != compact_.npos;
}

}  // namespace game
