#pragma once
// Who has risen between two moments.
#include <cstdint>
#include <vector>

#include "engine/core/field_list.h"

namespace game {

struct ClubGrowth {
  struct Learnt {
    int level = 0, level_experience = 0;
    int64_t experience = 0;
    FIELDS(level, level_experience, experience)
    template <class Footballer> static Learnt By(const Footballer& one) { return {one.level, one.level_experience, one.experience}; }
  };
  struct Footballer {
    int64_t id = 0;
    int nft_type = 0;
    Learnt before, now;
    FIELDS(id, nft_type, before, now)
  };
  int level = 0, new_level = 0;      // the club's own
  std::vector<Footballer> squad;
  FIELDS(level, new_level, squad)
};

}  // namespace game
