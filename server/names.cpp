#include "server/names.h"

#include <algorithm>

#include <unicode/uchar.h>
#include <unicode/unistr.h>

#include "game/data/names.h"
#include "game/data/tables/ng_word_data_manager.h"

namespace game::server {
namespace {

bool IsForbidden(const Call& call, const std::string& name) {
  const NameAsRead read(name);
  return std::ranges::any_of(call.tables.All<NgWordData>("ng_words"),
                             [&](const NgWordData& row) { return read.Holds(row.word, row.IsWhole()); });
}

// Half-width characters count one, all others two.
int Width(const icu::UnicodeString& text) {
  int width = 0;
  for (int i = 0; i < text.length(); ++i) width += text[i] < 0x80 ? 1 : 2;
  return width;
}

bool IsPlain(const icu::UnicodeString& text) {
  for (int i = 0; i < text.length(); ++i) if (u_iscntrl(text[i]) || U16_IS_SURROGATE(text[i])) return false;
  return true;
}

}  // namespace

void CheckClubName(const Call& call, const std::string& name) {
  auto text = icu::UnicodeString::fromUTF8(name);
  bool fits = Width(text) <= 2 * call.tables.Constant("LENGTH_CLUB_NAME");
  Require(fits && IsPlain(text) && SaysSomething(name), ResultCode::UnknownError, "no name for a club");
  Require(!IsForbidden(call, name), ResultCode::NgWord, "club name");
}

void CheckShortClubName(const Call& call, const std::string& name) {
  bool plain = !name.empty() && name.size() <= 3;
  for (char c : name) plain = plain && ((c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9'));
  Require(plain, ResultCode::UnknownError, "no short name for a club");
  Require(!IsForbidden(call, name), ResultCode::NgWord, "short club name");
}

bool MayBeFootballersName(const Call& call, const std::string& name) {
  auto text = icu::UnicodeString::fromUTF8(name);
  if (name.empty()) return true;
  return Width(text) <= call.tables.Constant("LENGTH_FOOTBALLER_NAME") && IsPlain(text) && SaysSomething(name) &&
         !IsForbidden(call, name);
}

}  // namespace game::server
