#pragma once
// Whom a scout brings home: each prize comes by its weight among those of its group, and nobody comes twice in one go.
//
//   const Lots lots(call.tables, step);
//   for (const GachaUnitsData* prize : lots.Draw(chance)) ...
#include <functional>

#include "game/data/tables/gacha_tables.h"
#include "server/tables.h"

namespace game::server {

class Lots {
 public:
  using Prizes = std::vector<const GachaUnitsData*>;   // they live as long as the lots
  using Chance = std::function<int64_t(int64_t below)>;   // a number from 0 on, each as likely as the others
  Lots(const Tables& tables, const GachaStepsData& step);
  Prizes Draw(const Chance& chance) const;             // one of the rare group leads, if the step has such a group

 private:
  struct Group {
    Prizes prizes;
    std::vector<int64_t> up_to;   // the weights of all up to each of them
    void Add(const GachaUnitsData& prize);
    void DrawOne(Prizes& drawn, const Chance& chance) const;
  };
  const MasterRows<GachaUnitsData> all_;
  Group usual_, rare_;
  int count_ = 0;
};

}  // namespace game::server
