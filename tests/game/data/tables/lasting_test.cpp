// What is always there doesn't end one New Year's Day without a word.
#include <gtest/gtest.h>

#include <filesystem>

#include "engine/device/files.h"
#include "game/data/date_text.h"

namespace game {

TEST(TablesOfYears, EndNothingThatIsThereForGood) {
  constexpr int64_t kYear = 366 * 86400;   // whatever lasts longer is no event
  constexpr std::string_view kBegin = " 00:00:00,";   // "2026-01-01 00:00:00,2099-12-31 23:59:59"
  constexpr size_t kDate = 10, kTime = 19;
  const int64_t far_away = *ParseDateTime("2099-12-31");
  int seen = 0;
  for (auto& file : std::filesystem::directory_iterator("content/tables")) {
    const std::string rows = engine::ReadFile(file.path()).value();
    // A match is the midnight of a first date, followed by a comma. The ten characters before it
    // are the day, so the search starts at 10 to keep at - kDate from going below zero. The second
    // date starts right after the comma.
    for (size_t at = rows.find(kBegin, kDate); at != rows.npos; at = rows.find(kBegin, at + 1)) {
      const auto begin = ParseDateTime(rows.substr(at - kDate, kTime)), end = ParseDateTime(rows.substr(at + kBegin.size(), kTime));
      // Cells that aren't dates, and spans of up to 366 days, are passed over.
      if (!begin || !end || *end - *begin <= kYear) continue;
      ++seen;
      const size_t line = rows.rfind('\n', at) + 1;
      EXPECT_GE(*end, far_away) << file.path().filename() << ": " << rows.substr(line, 60);
    }
  }
  // Without this count the test would pass if the search matched nothing.
  EXPECT_GT(seen, 500);
}

}  // namespace game
