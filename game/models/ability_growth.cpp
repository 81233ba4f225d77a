// What levels and limit breaks make of a footballer's abilities. The growth of all seventeen together comes from the
// tables; who of them gets how much is drawn, by weights that are the abilities themselves. The draw begins with the
// footballer's own number, so that everybody draws the same.
#include "game/models/ability_growth.h"

#include <algorithm>
#include <numeric>
#include <stdexcept>

#include "engine/core/log.h"
#include "game/data/constants.h"

namespace game {
namespace {

using Draws = Utility::Xorshift::Sequence;

int SumOf(const AbilityArray& abilities) { return std::accumulate(abilities.begin(), abilities.end(), 0); }

// Each ability as often as its weight says.
int Draw(Draws& draws, const AbilityArray& weights, int total) {
  uint32_t place = draws.Rand() % uint32_t(total);
  int drawn = 0;
  while (place >= uint32_t(weights[drawn])) place -= weights[drawn++];
  return drawn;
}

std::optional<Decimal> LevelRatio(const GrowthTables& tables, int rarity_id, int level) {
  auto* row = tables.Level(rarity_id, level);
  return row ? std::optional(Decimal::FromFloat(row->ability_rise_ratio)) : std::nullopt;
}
std::optional<Decimal> BreakRatio(const GrowthTables& tables, int limit_break) {
  for (auto& row : tables.limit_breaks)
    if (row.limit_break_number == limit_break) return Decimal::FromFloat(row.ability_rise_ratio);
  return std::nullopt;
}
int LastBreak(const GrowthTables& tables) {
  int last = 0;
  for (auto& row : tables.limit_breaks) last = std::max(last, row.limit_break_number);
  return last;
}

Draws FirstDraw(const PcFootballerData& footballer) {
  return {uint32_t(footballer.id) + Utility::Xorshift::RANDOM_DEFAULT_SEED};
}

// Footballers of the first tables. An ability at most doubles, unless the ratio of all is above 1.
AbilityArray GrowEarly(const PcFootballerData& footballer, Decimal ratio) {
  Draws draws = FirstDraw(footballer);
  const AbilityArray base = footballer.GetAbilityArray();
  AbilityArray weights = base, growth{};
  bool is_capped = true;
  for (int left = (SumOf(base) * ratio).Truncate(); left > 0;) {
    for (int i = 0; i < kAbilities && is_capped; ++i) if (weights[i] <= growth[i]) weights[i] = 0;
    if (const int total = SumOf(weights); total > 0) {
      ++growth[Draw(draws, weights, total)];
      --left;
    } else if (is_capped && ratio > 1) {
      weights = base;
      is_capped = false;
    } else {
      break;
    }
  }
  return growth;
}

}  // namespace

// ---- all later ones

// In each round an ability takes as many units as it has points.
void AbilityGrowth::Part::DrawUpTo(int wanted, const AbilityArray& base) {
  auto drop_full = [&] {
    for (int i = 0; i < kAbilities; ++i) if (units[i] - round * base[i] >= weights[i]) weights[i] = 0;
  };
  while (drawn < wanted) {
    drop_full();
    if (const int total = SumOf(weights); total > 0) {
      ++units[Draw(draws, weights, total)];
      ++drawn;
    } else {
      weights = base;
      ++round;
    }
  }
  drop_full();
}

AbilityGrowth::AbilityGrowth(const GrowthTables& tables, const PcFootballerData& footballer)
    : tables_(tables), footballer_(footballer), base_(footballer.GetAbilityArray()), sum_(SumOf(base_)),
      top_(tables.LevelMax(footballer.rarity_id, 0)) {}

std::optional<Decimal> AbilityGrowth::Ratio(int level) const { return LevelRatio(tables_, footballer_.rarity_id, level); }

// `worth`: the range's highest ratio, which is what a unit is worth; `share`: how much of the range is reached.
AbilityGrowth::State AbilityGrowth::Grow(std::optional<Part>& part, const State& before, const Decimal& worth, const Decimal& share) const {
  const int wanted = (sum_ * share).Truncate();
  if (!part || part->drawn > wanted) part = Part{before.draws, before.weights.value_or(base_), before.units};
  part->DrawUpTo(wanted, base_);
  State after{part->draws, part->weights, part->units, before.allocated};
  for (int i = 0; i < kAbilities; ++i)
    if (const int more = after.units[i] - before.units[i]) after.allocated[i] = after.allocated[i] + more * worth;
  return after;
}

std::optional<AbilityGrowth::State> AbilityGrowth::BeforeBrokenLevel(int level) {
  const State first{FirstDraw(footballer_)};
  const auto at_top = Ratio(top_), here = Ratio(level);
  if (!at_top || !here) return std::nullopt;
  if (*at_top == 0) return first;   // nothing grows
  const Decimal share = *here * (1 / *at_top);
  if (level < top_) return Grow(ordinary_, first, *at_top, share);
  // Every ability has got its whole share here. The numbers are drawn all the same, for those that follow.
  State all{first.draws, AbilityArray{}, base_};
  for (int left = (sum_ * share).Truncate(); left > 0; --left) all.draws.Rand();
  for (int i = 0; i < kAbilities; ++i) all.allocated[i] = base_[i] * *at_top;
  return all;
}
std::optional<AbilityGrowth::State> AbilityGrowth::AfterBrokenLevel(int level) {
  if (!all_ordinary_) all_ordinary_ = BeforeBrokenLevel(top_);
  const auto at_top = Ratio(top_), here = Ratio(level), at_end = Ratio(tables_.UnlimitedLevelMax(footballer_.rarity_id));
  if (!all_ordinary_ || !at_top || !at_end || !here) return std::nullopt;
  if (*at_end == *at_top) return all_ordinary_;
  const Decimal range = *at_end - *at_top;
  return Grow(beyond_, *all_ordinary_, range, (*here - *at_top) * (1 / range));
}

std::optional<AbilityArray> AbilityGrowth::GrowLate(int level, int limit_break) {
  auto state = level > top_ ? AfterBrokenLevel(level) : BeforeBrokenLevel(level);
  const auto at_end = BreakRatio(tables_, LastBreak(tables_)), here = BreakRatio(tables_, limit_break);
  if (!state || !at_end || !here) return std::nullopt;
  std::optional<Part> breaks;
  if (*here != 0 && *at_end != 0) state = Grow(breaks, *state, *at_end, *here * (1 / *at_end));
  AbilityArray growth;
  std::ranges::transform(state->allocated, growth.begin(), [](auto& points) { return points.Ceiling(); });
  return growth;
}
std::optional<AbilityArray> AbilityGrowth::At(int level, int limit_break) try {
  if (footballer_.id >= tables_.NEW_LOGIC_FOOTBALLER_ID) return GrowLate(level, limit_break);
  const auto ratio = Ratio(level), more = BreakRatio(tables_, limit_break);
  if (!ratio) return std::nullopt;
  return GrowEarly(footballer_, more ? *ratio + *more : *ratio);
} catch (const std::exception& e) {   // a ratio that no footballer grows by
  engine::LogWarning("abilities of footballer " + std::to_string(footballer_.id) + ": " + e.what());
  return std::nullopt;
}

// ---- tables

GrowthTables GrowthTables::Current() {
  return {PcFootballerDataManager::AllData(), FootballerLevelDataManager::AllData(), LimitBreakDataManager::AllData(),
          GameConstantDataManager::Get("NEW_LOGIC_FOOTBALLER_ID")->intValue};
}
const FootballerLevelData* GrowthTables::Level(int rarity_id, int level) const {
  for (auto& row : footballer_levels) if (row.rarity_id == rarity_id && row.level == level) return &row;
  return nullptr;
}
int GrowthTables::LevelMax(int rarity_id, int limit_break_number) const {
  int highest = 1;
  for (auto& row : footballer_levels)
    if (row.rarity_id == rarity_id && row.limit_break_number == limit_break_number) highest = std::max(highest, row.level);
  return highest;
}
int GrowthTables::UnlimitedLevelMax(int rarity_id) const {
  int highest = 0;
  for (auto& row : footballer_levels) if (row.rarity_id == rarity_id) highest = std::max(highest, row.level);
  return highest;
}

std::optional<PcFootballerData::AbilityData> PcFootballerData::CalcLeveledAbilities(
    const PcFootballerData* record, int level, bool add_initial, int limit_break) {
  return CalcLeveledAbilities(record, level, add_initial, limit_break, GrowthTables::Current());
}
std::optional<PcFootballerData::AbilityData> PcFootballerData::CalcLeveledAbilities(
    const PcFootballerData* record, int level, bool add_initial, int limit_break, const GrowthTables& tables) {
  const auto gained = record ? AbilityGrowth(tables, *record).At(level, limit_break) : std::nullopt;
  if (!gained) return std::nullopt;
  AbilityData grown;
  grown.m_abilities = *gained;
  const AbilityArray base = record->GetAbilityArray();
  for (int i = 0; i < kAbilities && add_initial; ++i) grown.m_abilities[i] += base[i];
  return grown;
}

}  // namespace game
