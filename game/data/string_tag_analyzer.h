#pragma once
// "<utc>t2026/04/01 09:00</utc>" in a text is a moment that each player reads in the time of the own device: a letter
// for the form (see FormatDate), then date and time in UTC.
#include <string>
#include <string_view>

namespace game {

struct StringTagAnalyzer {
  static std::string TagAnalyze(std::string_view text);   // a tag that can't be read stays as it is
};

}  // namespace game
