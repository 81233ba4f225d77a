#pragma once
// What a match tells of its footballers: windows show these records, and requests send them.
#include <optional>
#include <string>
#include <vector>

#include "engine/core/fields.h"
#include "game/match/chance_result_log.h"
#include "game/models/owned_footballer_info.h"

namespace game {

struct Rating {
  int footballer_id = 0;         // his row of the master table; 0: the manager's own marks
  std::string footballer_name;
  std::optional<float> rate;
  int is_starting = 0;           // 1: he began the match
  FIELDS(footballer_id, footballer_name, rate, is_starting)
};
struct Experience {
  OwnedFootballerInfo ownedFootballerInfo;
  int experience = 0;
  FIELDS(ownedFootballerInfo, experience)
};
// A footballer of another club who has played.
struct RentedHelper {
  int from_user_id = 0, footballer_type = 0, footballer_id = 0;
  int score = 0;                 // his goals
  FIELDS(from_user_id, footballer_type, footballer_id, score)
};
struct ScorerFootballer {
  OwnedFootballerInfo scorerFootballerInfo;
  int scorer_footballer_time = 0;   // the goal's minute
  FIELDS(scorerFootballerInfo, scorer_footballer_time)
};

// A match in numbers, as they stand after a half.
struct MatchSummary {
  int mUserScore = 0, mOpponentScore = 0, mUserScoreFirstHalf = 0, mOpponentScoreFirstHalf = 0;
  int mUserScoreSecondHalf = 0, mOpponentScoreSecondHalf = 0, mUserFormation = 0, mOpponentFormation = 0;
  int mUserPossession = 0, mOpponentPossession = 0, mUserSkill = 0, mOpponentSkill = 0;
  int mUserShoot = 0, mOpponentShoot = 0, mUserSetPlay = 0, mOpponentSetPlay = 0;
  std::vector<ScorerFootballer> mUserScorerFootballers, mOpponentScorerFootballers;   // goal by goal
  std::vector<MatchInSceneRequestData> mMatchInSceneRequestData;   // of this half alone, chance by chance
  std::vector<Experience> mExperiences, mPvpExperiences;
  std::vector<RentedHelper> mRentedHelpers;
};

}  // namespace game
