// What levels and limit breaks make of a footballer's abilities. The growth of all seventeen together comes from the
// tables; who of them gets how much is drawn, by weights that are the abilities themselves. The draw begins with the
// footballer's own number, so that everybody draws the same.
#include <algorithm>
#include <numeric>
#include <stdexcept>

#include "engine/core/log.h"
#include "game/data/constants.h"
#include "game/models/decimal.h"
#include "game/models/growth_tables.h"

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

// Footballers of the first tables. An ability at most doubles, unless the ratio of all is above 1.
AbilityArray GrowEarly(Draws& draws, const PcFootballerData& footballer, Decimal ratio) {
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

// All later ones. The growth up to the last ordinary level, beyond it, and through limit breaks is drawn one after the
// other, each in units that fit its own highest ratio. False when the tables lack a row.
class Growth {
 public:
  Growth(const GrowthTables& tables, Draws& draws, const PcFootballerData& footballer)
      : tables_(tables), draws_(draws), rarity_(footballer.rarity_id), base_(footballer.GetAbilityArray()) {}

  bool Grow(int level, int limit_break) {
    const int top = tables_.LevelMax(rarity_, 0);
    return calcLeveledAbilitiesBeforeBrokenLevel(std::min(level, top), top) &&
           calcLeveledAbilitiesAfterBrokenLevel(level, top) && calcLimitBrokenAbilities(limit_break);
  }
  AbilityArray Result() const {
    AbilityArray growth;
    std::transform(allocated_.begin(), allocated_.end(), growth.begin(), [](auto& points) { return points.Ceiling(); });
    return growth;
  }

 private:
  bool calcLeveledAbilitiesBeforeBrokenLevel(int level, int top) {
    const auto at_top = LevelRatio(tables_, rarity_, top), here = LevelRatio(tables_, rarity_, level);
    if (!at_top || !here) return false;
    if (*at_top == 0) return true;   // nothing grows
    const Decimal share = *here * (1 / *at_top);
    if (level == top) calcLeveledAbilitiesBeforeLevelMax(*at_top, share);
    else calcLeveledAbilitiesCommon(*at_top, share);
    return true;
  }
  bool calcLeveledAbilitiesAfterBrokenLevel(int level, int top) {
    if (top >= level) return true;
    const auto at_top = LevelRatio(tables_, rarity_, top), here = LevelRatio(tables_, rarity_, level);
    const auto at_end = LevelRatio(tables_, rarity_, tables_.UnlimitedLevelMax(rarity_));
    if (!at_top || !at_end || !here) return false;
    if (*at_end == *at_top) return true;
    const Decimal range = *at_end - *at_top;
    calcLeveledAbilitiesCommon(range, (*here - *at_top) * (1 / range));
    return true;
  }
  bool calcLimitBrokenAbilities(int limit_break) {
    const auto at_end = BreakRatio(tables_, LastBreak(tables_)), here = BreakRatio(tables_, limit_break);
    if (!at_end || !here) return false;
    if (*at_end == 0) return true;
    calcLeveledAbilitiesCommon(*at_end, *here * (1 / *at_end));
    return true;
  }

  // Both are told the range's highest ratio, which is what a unit is worth, and the share of the range that is reached.
  // Every ability has got its whole share here. The numbers are drawn all the same, for those that follow.
  void calcLeveledAbilitiesBeforeLevelMax(const Decimal& worth, const Decimal& share) {
    for (int left = (SumOf(base_) * share).Truncate(); left > 0; --left) draws_.Rand();
    for (int i = 0; i < kAbilities; ++i) allocated_[i] = base_[i] * worth;
    weights_ = AbilityArray{};
    given_ = base_;
  }

  // In each round an ability takes as many units as it has points.
  void calcLeveledAbilitiesCommon(const Decimal& worth, const Decimal& share) {
    AbilityArray weights = weights_.value_or(base_), units = given_;
    int round = 0;
    auto drop_full = [&] {
      for (int i = 0; i < kAbilities; ++i) if (units[i] - round * base_[i] >= weights[i]) weights[i] = 0;
    };
    for (int left = (SumOf(base_) * share).Truncate(); left > 0;) {
      drop_full();
      if (const int total = SumOf(weights); total > 0) {
        ++units[Draw(draws_, weights, total)];
        --left;
      } else {
        weights = base_;
        ++round;
      }
    }
    drop_full();
    for (int i = 0; i < kAbilities; ++i) {
      units[i] -= given_[i];
      allocated_[i] = allocated_[i] + units[i] * worth;
    }
    weights_ = weights;
    given_ = units;
  }

  const GrowthTables& tables_;
  Draws& draws_;
  const int rarity_;
  const AbilityArray base_;
  std::array<Decimal, kAbilities> allocated_;
  std::optional<AbilityArray> weights_;   // left over from the part before; none: there was none
  AbilityArray given_{};                  // units that it gave
};

}  // namespace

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
    const PcFootballerData* record, int level, bool add_initial, int limit_break, const GrowthTables& tables) try {
  if (!record) return std::nullopt;
  const auto ratio = LevelRatio(tables, record->rarity_id, level);
  if (!ratio) return std::nullopt;
  Draws draws{uint32_t(record->id) + Utility::Xorshift::RANDOM_DEFAULT_SEED};
  AbilityData grown;
  if (record->id < tables.NEW_LOGIC_FOOTBALLER_ID) {
    const auto more = BreakRatio(tables, limit_break);
    grown.m_abilities = GrowEarly(draws, *record, more ? *ratio + *more : *ratio);
  } else {
    Growth growth(tables, draws, *record);
    if (!growth.Grow(level, limit_break)) return std::nullopt;
    grown.m_abilities = growth.Result();
  }
  const AbilityArray base = record->GetAbilityArray();
  for (int i = 0; i < kAbilities && add_initial; ++i) grown.m_abilities[i] += base[i];
  return grown;
} catch (const std::exception& e) {   // a ratio that no footballer grows by
  engine::LogWarning("abilities of footballer " + std::to_string(record->id) + ": " + e.what());
  return std::nullopt;
}

}  // namespace game
