/*
 * Replaces the time tags in a text by local time. TagAnalyze copies what stands before a tag and
 * lets analyzeUTC read it. On a length of 0 it copies one character and searches on behind it, so
 * a broken tag comes out whole.
 */
#include "game/data/string_tag_analyzer.h"

#include "game/data/date_text.h"

namespace game {
namespace {

constexpr std::string_view kBegin = "<utc>", kEnd = "</utc>";

// `rest` begins with a tag. Gives its length, 0 when it can't be read.
size_t analyzeUTC(std::string_view rest, std::string& time) {
  size_t end = rest.find(kEnd);
  // An empty tag has to stop here, since substr(1) below would throw on it.
  if (end == rest.npos || end == kBegin.size()) return 0;
  std::string_view inner = rest.substr(kBegin.size(), end - kBegin.size());
  auto utc = ParseDateTime(inner.substr(1));
  if (!utc) return 0;
  time = FormatDate(LocalTimeZone::ConvertToLocalTime(*utc), inner.substr(0, 1));
  return time.empty() ? 0 : end + kEnd.size();
}

}  // namespace

std::string StringTagAnalyzer::TagAnalyze(std::string_view text) {
  std::string result;
  while (!text.empty()) {
    size_t tag = std::min(text.find(kBegin), text.size());
    result += text.substr(0, tag);
    text.remove_prefix(tag);
    std::string time;
    size_t length = text.empty() ? 0 : analyzeUTC(text, time);
    result += length ? std::string_view(time) : text.substr(0, std::min<size_t>(1, text.size()));
    text.remove_prefix(std::min(std::max<size_t>(length, 1), text.size()));
  }
  return result;
}

}  // namespace game
