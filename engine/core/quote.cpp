#include "engine/core/quote.h"

#include <unicode/uchar.h>
#include <unicode/utf8.h>

namespace engine {

static bool RunsLeftwards(UChar32 c) {
  if (c < 0x590) return false;   // Latin, Greek and Cyrillic are the most
  switch (u_charDirection(c)) {
    case U_RIGHT_TO_LEFT: case U_RIGHT_TO_LEFT_ARABIC: case U_RIGHT_TO_LEFT_EMBEDDING: case U_RIGHT_TO_LEFT_OVERRIDE:
    case U_RIGHT_TO_LEFT_ISOLATE: return true;
    default: return false;
  }
}
bool RunsLeftwards(std::string_view text) {
  for (int32_t at = 0, end = text.size(); at < end;) {
    UChar32 c;
    U8_NEXT(text.data(), at, end, c);
    if (RunsLeftwards(c)) return true;
  }
  return false;
}

size_t EndOfQuote(std::string_view text, size_t at) {
  if (text.compare(at, kBeginQuote.size(), kBeginQuote) != 0) return at;
  int depth = 0;
  do {
    const bool begins = text.compare(at, kBeginQuote.size(), kBeginQuote) == 0, ends = text.compare(at, kEndQuote.size(), kEndQuote) == 0;
    depth += begins - ends;
    at += begins || ends ? kEndQuote.size() : 1;
  } while (depth > 0 && at < text.size());
  return at;
}

// Signs that turn the words after them round, or would end the quote.
static bool Turns(UChar32 c) { return (c >= 0x202A && c <= 0x202E) || (c >= 0x2066 && c <= 0x2069); }
static void DropTurns(std::string& name) {
  std::string kept;
  for (int32_t at = 0, begin = 0, end = name.size(); at < end; begin = at) {
    UChar32 c;
    U8_NEXT(name.data(), at, end, c);
    if (!Turns(c)) kept.append(name, begin, at - begin);
  }
  name = std::move(kept);
}
// Whoever types such signs himself may leave something open, or end a quote that he didn't begin. Ours are whole.
static bool HasOnlyWholeQuotes(std::string_view name) {
  constexpr UChar32 kBegin = 0x2068, kEnd = 0x2069;
  int depth = 0;
  for (int32_t at = 0, end = name.size(); at < end && depth >= 0;) {
    UChar32 c;
    U8_NEXT(name.data(), at, end, c);
    if (c == kBegin || c == kEnd) depth += c == kBegin ? 1 : -1;
    else if (Turns(c)) return false;
  }
  return depth == 0;
}

std::string Unquote(std::string text) { return DropTurns(text), text; }
std::string Quote(std::string name) {
  if (!HasOnlyWholeQuotes(name)) DropTurns(name);
  std::string outside;   // of what is quoted already
  for (size_t at = 0; at < name.size();) {
    const size_t end = EndOfQuote(name, at);
    if (end == at) outside += name[at++];
    else at = end;
  }
  if (outside.find('<') == outside.npos && !RunsLeftwards(outside)) return name;
  DropTurns(name);
  return std::string(kBeginQuote) + name + std::string(kEndQuote);
}

}  // namespace engine
