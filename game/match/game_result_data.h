#pragma once
// A match's result as servers send it: the names are the format's.
#include "game/match/finish_pattern_data.h"
#include "game/match/game_result.h"

namespace game {

struct GameResultData {
  std::vector<float> PlayerTeamRatings, OpposingTeamRatings;
  std::vector<Rating> UserRatingList, OpposingRatingList;
  std::vector<float> PlayerTeamFirstHalfEnergys, OpposingTeamFirstHalfEnergys;
  std::vector<float> PlayerTeamSecondHalfEnergys, OpposingTeamSecondHalfEnergys;
  int PlayerTeamScore = 0, OpposingTeamScore = 0, PlayerTeamScoreInCutscenes = 0, OpposingTeamScoreInCutscenes = 0;
  int PlayerTeamScoreFirstHalf = 0, OpposingTeamScoreFirstHalf = 0;
  int PlayerTeamScoreSecondHalf = 0, OpposingTeamScoreSecondHalf = 0;
  std::vector<FinishPatternData> FirsthalfResults, SecondhalfResults;
  std::vector<int> PlayerTeamScoredTime, OpposingTeamScoredTime, PlayerTeamScoredPlayer, OpposingTeamScoredPlayer;
  std::vector<OwnedFootballerInfo> PlayerTeamsScoreresList, OpposingTeamsScoreresList;
  float PlayerEvaluatingDirection = 0, OpponentEvaluatingDirection = 0;
  int NewFormationId = 0;
  bool IsVictory = false, IsCupNotOpen = false;
  int Result = 0;
  GameResult::TeamStats PlayerStats, OpposingStats;
  FIELDS(PlayerTeamRatings, OpposingTeamRatings, UserRatingList, OpposingRatingList, PlayerTeamFirstHalfEnergys,
         OpposingTeamFirstHalfEnergys, PlayerTeamSecondHalfEnergys, OpposingTeamSecondHalfEnergys, PlayerTeamScore,
         OpposingTeamScore, PlayerTeamScoreInCutscenes, OpposingTeamScoreInCutscenes, PlayerTeamScoreFirstHalf,
         OpposingTeamScoreFirstHalf, PlayerTeamScoreSecondHalf, OpposingTeamScoreSecondHalf, FirsthalfResults,
         SecondhalfResults, PlayerTeamScoredTime, OpposingTeamScoredTime, PlayerTeamScoredPlayer, OpposingTeamScoredPlayer,
         PlayerTeamsScoreresList, OpposingTeamsScoreresList, PlayerEvaluatingDirection, OpponentEvaluatingDirection,
         NewFormationId, IsVictory, IsCupNotOpen, Result, PlayerStats, OpposingStats)
};

}  // namespace game
