#pragma once
// The tables by which footballers grow, as they stand at one moment: any thread may read them.
#include "game/data/tables/footballer_tables.h"
#include "game/models/pc_footballer_data.h"

namespace game {

struct GrowthTables {
  MasterRows<PcFootballerData> pc_footballers;
  MasterRows<FootballerLevelData> footballer_levels;
  MasterRows<LimitBreakData> limit_breaks;
  int NEW_LOGIC_FOOTBALLER_ID = 0;   // from him on, footballers grow in another way

  static GrowthTables Current();     // as the game has them now; for the main thread
  const FootballerLevelData* Level(int rarity_id, int level) const;   // none: no such row
  int LevelMax(int rarity_id, int limit_break_number) const;          // with exactly so many breaks; 1 without a row
  int UnlimitedLevelMax(int rarity_id) const;                         // after all breaks; 0 without a row
};

}  // namespace game
