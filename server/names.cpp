#include "server/names.h"

#include <unicode/normalizer2.h>
#include <unicode/unistr.h>

namespace game::server {
namespace {

struct ForbiddenWord {
  std::string word;
  int ng_check_type = 0;   // 1: only as a word of its own
  FIELDS(word, ng_check_type)
};

// As it is read: small or capital, narrow or wide letters are the same, and those that nobody sees aren't there.
icu::UnicodeString AsRead(const std::string& text) {
  UErrorCode error = U_ZERO_ERROR;
  auto* folding = icu::Normalizer2::getNFKCCasefoldInstance(error);
  if (U_FAILURE(error)) throw std::runtime_error(u_errorName(error));
  return folding->normalize(icu::UnicodeString::fromUTF8(text), error);
}

bool IsForbidden(const Call& call, const std::string& name) {
  const icu::UnicodeString read = AsRead(name), spaced = u" " + read + u" ";
  icu::UnicodeString compact = read;
  compact.findAndReplace(u" ", u"");
  for (const ForbiddenWord& row : call.tables.All<ForbiddenWord>("ng_words")) {
    icu::UnicodeString word = AsRead(row.word);
    if (word.isEmpty()) continue;
    bool found = row.ng_check_type == 1 ? spaced.indexOf(u" " + word + u" ") >= 0 : compact.indexOf(word) >= 0;
    if (found) return true;
  }
  return false;
}

// Half-width characters count one, all others two.
int Width(const icu::UnicodeString& text) {
  int width = 0;
  for (int i = 0; i < text.length(); ++i) width += text[i] < 0x80 ? 1 : 2;
  return width;
}

bool SaysSomething(const icu::UnicodeString& text) {
  static const icu::UnicodeString kSilent(u" _,.");
  for (int i = 0; i < text.length(); ++i) if (kSilent.indexOf(text[i]) < 0) return true;
  return false;
}

bool IsPlain(const icu::UnicodeString& text) {
  for (int i = 0; i < text.length(); ++i) if (u_iscntrl(text[i]) || U16_IS_SURROGATE(text[i])) return false;
  return true;
}

}  // namespace

void CheckClubName(const Call& call, const std::string& name) {
  auto text = icu::UnicodeString::fromUTF8(name);
  bool fits = Width(text) <= 2 * call.tables.Constant("LENGTH_CLUB_NAME");
  Require(fits && IsPlain(text) && SaysSomething(AsRead(name)), ResultCode::UnknownError, "no name for a club");
  Require(!IsForbidden(call, name), ResultCode::NgWord, "club name");
}

void CheckShortClubName(const Call& call, const std::string& name) {
  bool plain = !name.empty() && name.size() <= 3;
  for (char c : name) plain = plain && ((c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9'));
  Require(plain, ResultCode::UnknownError, "no short name for a club");
  Require(!IsForbidden(call, name), ResultCode::NgWord, "short club name");
}

}  // namespace game::server
