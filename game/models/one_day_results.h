#pragma once
// Tournaments of a single day: how a club stands in one, and what it has played there.
#include <string>

namespace game {

struct Pvp1DayRankingData {   // a row of the table
  int UserId = 0, Rank = 0;   // below 1: it has no place
  std::string Name;           // as its owner has typed it
  int NationalityId = 0;
  int Win = 0, Lose = 0, Draw = 0, WinPoint = 0, GoalFor = 0, GoalAgainst = 0;

  int Played() const { return Win + Lose + Draw; }
  int GoalDiff() const { return GoalFor - GoalAgainst; }
};

struct UserBigPvpLog {   // a match of the player's
  int No = 0;            // from 1, in the order in which they were played
  std::string OpponentName;
  int OpponentNationalityId = 0;
  int UserScore = 0, OpponentScore = 0;
};

}  // namespace game
