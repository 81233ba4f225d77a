#include "server/lots.h"

#include <algorithm>

namespace game::server {

Lots::Lots(const Tables& tables, const GachaStepsData& step)
    : all_(tables.All<GachaUnitsData>("kwt_gacha_units")), count_(std::max(1, step.continue_num)) {
  for (const GachaUnitsData& prize : all_) {
    if (prize.gacha_group == step.gacha_group) usual_.Add(prize);
    else if (step.gacha_eleven_id && prize.gacha_group == step.eleven_gacha_rare_group) rare_.Add(prize);
  }
}
void Lots::Group::Add(const GachaUnitsData& prize) {
  if (prize.weight <= 0) return;
  prizes.push_back(&prize);
  up_to.push_back((up_to.empty() ? 0 : up_to.back()) + prize.weight);
}

Lots::Prizes Lots::Draw(const Chance& chance) const {
  Prizes drawn;
  rare_.DrawOne(drawn, chance);
  for (int i = static_cast<int>(drawn.size()); i < count_; ++i) usual_.DrawOne(drawn, chance);
  return drawn;
}

// Puts lots back that name somebody who has come, until another one falls.
void Lots::Group::DrawOne(Prizes& drawn, const Chance& chance) const {
  const auto has_come = [&](const GachaUnitsData* prize) {
    return std::ranges::any_of(drawn, [=](auto* other) {
      return other->target_type == prize->target_type && other->target_value == prize->target_value;
    });
  };
  if (std::ranges::all_of(prizes, has_come)) return;   // nobody is left
  const GachaUnitsData* prize = nullptr;
  do prize = prizes[std::ranges::upper_bound(up_to, chance(up_to.back())) - up_to.begin()];
  while (has_come(prize));
  drawn.push_back(prize);
}

}  // namespace game::server
