#pragma once
// The match that is on the stage, for its scenes. Whoever plays it sets this before the first one is shown, and brings the
// footballers' bodies (team_bodies.h).
//
//   StagedMatch::now = std::make_shared<StagedMatch>(match);
//   StagedMatch::now->mPlayingChanceIndex = 2;
#include <memory>
#include <string>

namespace game {

class Match;

struct StagedMatch {
  std::shared_ptr<const Match> match;
  int mPlayingChanceIndex = 0;          // of the present half; beyond the last one: the match is over
  int mStadiumId = 0;                   // 0: one is drawn for it
  static inline std::shared_ptr<StagedMatch> now;   // none: scenes play by themselves
};

}  // namespace game
