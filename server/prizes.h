#pragma once
// What tournaments bring once they are over, and the leader boards of all that was won: by weeks from Monday to Sunday, and
// of all time. Most end late on a Sunday: what they bring counts for the week that follows.
#include "server/tournaments.h"

namespace game::server {

// To everybody in the group; after a single day only to the club itself, since thousands may have played.
void GivePrizes(Call& call, const Tournament& tournament, const Entrant& entrant);

constexpr int kAllTime = 0;      // in place of a week
int WeekOf(int64_t time);
int WeekOfDate(int date);        // 20270103
int FirstWeek(const Call& call); // in which anybody has won anything; the present one when nobody has

struct Honours {
  int kind = 0, club = 0, ranking = 0;   // 0: it has never won anything then
  std::string name;
  int64_t tokens = 0;
  int first = 0, second = 0, third = 0, entries = 0;
};
std::vector<Honours> ReadBoard(const Call& call, int week);
Honours OwnHonours(const Call& call, int week);

}  // namespace game::server
