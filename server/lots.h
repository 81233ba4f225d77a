#pragma once
// Whom a scout brings home: each prize comes by its weight among those of its group, and nobody comes twice in one go.
//
//   const Lots lots(call.tables, step);
//   for (const GachaUnitsData* prize : lots.Draw(random)) ...
#include <random>

#include "game/data/tables/gacha_tables.h"
#include "server/tables.h"

namespace game::server {

class Lots {
 public:
  using Prizes = std::vector<const GachaUnitsData*>;   // they live as long as the lots
  Lots(const Tables& tables, const GachaStepsData& step);
  Prizes Draw(std::mt19937_64& random) const;          // one of the rare group leads, if the step has such a group

 private:
  static void DrawOne(const Prizes& from, Prizes& drawn, std::mt19937_64& random);
  const MasterRows<GachaUnitsData> all_;
  Prizes usual_, rare_;
  int count_ = 0;
};

}  // namespace game::server
