#pragma once
// What there is to choose from in career: what tables have and the club has reached, as entries of lists.
#include "game/app/career/career_data_manager.h"

namespace game {

struct CareerLists {
  static std::vector<int> Modes();                            // difficulties with an open area
  static std::vector<AreaParam> Areas(int type, int mode);    // mode 0: of any difficulty
  static std::vector<AreaParam> ClosedAreas(int mode);        // of the tour, that still take stars
  static std::string HowItOpens(int area_id);                 // empty: it is open
  static std::vector<AreaParam> Leagues(int area_id);         // the newest first
  static AreaParam League(int league_id);                     // of no league: an entry without an id
};

}  // namespace game
