#pragma once
// How many footballers of a kind may play, and how a club stands in a cup.
#include <string>

#include "engine/core/field_list.h"

namespace game {

// How another club has done in a cup's league.
struct OtherResult {
  int ranking = -1;   // none yet
  int win_count = 0, lose_count = 0, draw_count = 0;
  int score_diff = 0;
  FIELDS(ranking, win_count, lose_count, draw_count, score_diff)
  OtherResult() = default;
  OtherResult(int ranking, int win, int draw, int lose, int diff)
      : ranking(ranking), win_count(win), lose_count(lose), draw_count(draw), score_diff(diff) {}
  int GetPoints() const { return 3 * win_count + draw_count; }
};

struct PitchLimitTotalSpecialties {   // one that counts towards a total
  int pc_footballer_specialty_id = 0;
  FIELDS(pc_footballer_specialty_id)
};
// At most so many footballers of a specialty on the pitch.
struct PitchLimitSpecialties {
  int pc_footballer_specialty_id = 0, limit_value = 0;
  FIELDS(pc_footballer_specialty_id, limit_value)
};
struct RarityChecker {
  PitchLimitSpecialties mLimit;
  int mCount;
  bool mSafeLimit;   // they are not too many
  RarityChecker(const PitchLimitSpecialties* limit, int count)   // none: nobody is allowed
      : mLimit(limit ? *limit : PitchLimitSpecialties{}), mCount(count), mSafeLimit(mLimit.limit_value >= count) {}
};

// A rule that the server found broken when a deck was saved or entered.
struct RegulationCheck {
  int regulationCheckType = 0;   // a game constant: REGULATION_TYPE_...
  std::string data;              // by type: who it is about, "max" for a maximum, or the text itself
  FIELDS(regulationCheckType, data)
};

}  // namespace game
