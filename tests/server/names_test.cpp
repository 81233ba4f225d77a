#include <gtest/gtest.h>

#include "server/tables.h"

namespace game::server {

struct Club {
  int id = 0;
  std::string club_name, short_club_name;
  FIELDS(id, club_name, short_club_name)
};

// "SAL" plays "MAT": the score of a match has room for both.
TEST(ClubsOfTheComputer, HaveShortNamesAsEachClubDoes) {
  const Tables tables("content");
  for (auto* table : {"npc_clubs", "tutorial_clubs", "career_raids", "arena_npc_clubs"})
    for (auto* language : {"en", "ja"})
      for (const Club& club : tables.All<Club>(table, language)) {
        const auto& name = club.short_club_name;
        auto fits = [](char c) { return (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9'); };
        EXPECT_TRUE(name.size() == 3 && std::ranges::all_of(name, fits)) << table << ", " << club.club_name << ": " << name;
      }
}

}  // namespace game::server
