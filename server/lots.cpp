#include "server/lots.h"

#include <algorithm>

namespace game::server {

Lots::Lots(const Tables& tables, const GachaStepsData& step)
    : all_(tables.All<GachaUnitsData>("kwt_gacha_units")), count_(std::max(1, step.continue_num)) {
  for (const GachaUnitsData& prize : all_) {
    if (prize.gacha_group == step.gacha_group) usual_.push_back(&prize);
    else if (step.gacha_eleven_id && prize.gacha_group == step.eleven_gacha_rare_group) rare_.push_back(&prize);
  }
}

Lots::Prizes Lots::Draw(std::mt19937_64& random) const {
  Prizes drawn;
  if (!rare_.empty()) DrawOne(rare_, drawn, random);
  for (int i = static_cast<int>(drawn.size()); i < count_; ++i) DrawOne(usual_, drawn, random);
  return drawn;
}

void Lots::DrawOne(const Prizes& from, Prizes& drawn, std::mt19937_64& random) {
  const auto weight = [&](const GachaUnitsData* prize) {
    const bool is_here = std::ranges::any_of(drawn, [=](auto* other) {
      return other->target_type == prize->target_type && other->target_value == prize->target_value;
    });
    return is_here ? 0 : prize->weight;
  };
  int64_t sum = 0;
  for (auto* prize : from) sum += weight(prize);
  if (sum <= 0) return;   // all of them have come
  int64_t at = std::uniform_int_distribution<int64_t>(0, sum - 1)(random);
  drawn.push_back(*std::ranges::find_if(from, [&](auto* prize) { return (at -= weight(prize)) < 0; }));
}

}  // namespace game::server
