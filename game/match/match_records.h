#pragma once
// What a match tells of its footballers: windows show these records, and requests send them.
#include <optional>
#include <string>

#include "engine/core/fields.h"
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

}  // namespace game
