#pragma once
// Proofs that travel with the report of a match: that it was played by these footballers, and that it went as told. Each is
// good for one match. The server refuses a result that doesn't fit its proof.
#include "game/match/half_report.h"

namespace game {

class Team;

MatchStatus ProveMatch(const HalfReport& report, const Team& ours, const Team& theirs);
std::string ProveResult(std::string_view transaction_key, const MatchFigures& result);
std::vector<std::string> ProveChances(const HalfReport& report);   // one by one

}  // namespace game
