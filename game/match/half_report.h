#pragma once
// A report with what only the newer requests tell as well.
#include "game/match/match_report.h"

namespace game {

struct HalfReport : MatchReport {
  int user_score_second_half = 0, opponent_score_second_half = 0;
  std::vector<MatchInSceneRequestData> scene_results;   // of this half alone, chance by chance
  int team_strength = 0;
};

}  // namespace game
