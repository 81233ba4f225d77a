// What levels and limit breaks make of a footballer's abilities. The growth of all seventeen together comes from the
// tables; who of them gets how much is drawn, by weights that are the abilities themselves. The draw begins with the
// footballer's own number, so that everybody draws the same.
#include <algorithm>
#include <numeric>
#include <stdexcept>

#include "engine/core/log.h"
#include "game/data/constants.h"
#include "game/data/tables/footballer_tables.h"
#include "game/models/decimal.h"
#include "game/models/pc_footballer_data.h"

namespace game {
namespace {

using Utility::Xorshift;

int SumOf(const AbilityArray& abilities) { return std::accumulate(abilities.begin(), abilities.end(), 0); }

// Each ability as often as its weight says.
int Draw(const AbilityArray& weights, int total) {
  uint32_t place = Xorshift::Rand() % uint32_t(total);
  int drawn = 0;
  while (place >= uint32_t(weights[drawn])) place -= weights[drawn++];
  return drawn;
}

std::optional<Decimal> LevelRatio(int rarity_id, int level) {
  auto row = FootballerLevelDataManager::Get(rarity_id, level);
  return row ? std::optional(Decimal::FromFloat(row->ability_rise_ratio)) : std::nullopt;
}
std::optional<Decimal> BreakRatio(int limit_break) {
  const auto rows = LimitBreakDataManager::AllData();
  for (auto& row : rows) if (row.limit_break_number == limit_break) return Decimal::FromFloat(row.ability_rise_ratio);
  return std::nullopt;
}
int LastBreak() {
  int last = 0;
  const auto rows = LimitBreakDataManager::AllData();
  for (auto& row : rows) last = std::max(last, row.limit_break_number);
  return last;
}

// Footballers of the first tables. An ability at most doubles, unless the ratio of all is above 1.
AbilityArray GrowEarly(const PcFootballerData& footballer, Decimal ratio, int limit_break) {
  if (auto more = BreakRatio(limit_break)) ratio = ratio + *more;
  const AbilityArray base = footballer.GetAbilityArray();
  AbilityArray weights = base, growth{};
  bool is_capped = true;
  for (int left = (SumOf(base) * ratio).Truncate(); left > 0;) {
    for (int i = 0; i < kAbilities && is_capped; ++i) if (weights[i] <= growth[i]) weights[i] = 0;
    if (const int total = SumOf(weights); total > 0) {
      ++growth[Draw(weights, total)];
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
  explicit Growth(const PcFootballerData& footballer) : footballer_(footballer), base_(footballer.GetAbilityArray()) {}

  bool Grow(int level, int limit_break) {
    const int top = FootballerLevelDataManager::GetLevelMax(footballer_.rarity_id, 0);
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
    const auto at_top = LevelRatio(footballer_.rarity_id, top), here = LevelRatio(footballer_.rarity_id, level);
    if (!at_top || !here) return false;
    if (*at_top == 0) return true;   // nothing grows
    const Decimal share = *here * (1 / *at_top);
    if (level == top) calcLeveledAbilitiesBeforeLevelMax(*at_top, share);
    else calcLeveledAbilitiesCommon(*at_top, share);
    return true;
  }
  bool calcLeveledAbilitiesAfterBrokenLevel(int level, int top) {
    if (top >= level) return true;
    const auto& highest = FootballerLevelDataManager::Instance().UnlimitedLevelMax();
    const int rarity = footballer_.rarity_id;
    const auto at_top = LevelRatio(rarity, top), at_end = LevelRatio(rarity, highest.at(rarity));
    const auto here = LevelRatio(rarity, level);
    if (!at_top || !at_end || !here) return false;
    if (*at_end == *at_top) return true;
    const Decimal range = *at_end - *at_top;
    calcLeveledAbilitiesCommon(range, (*here - *at_top) * (1 / range));
    return true;
  }
  bool calcLimitBrokenAbilities(int limit_break) {
    const auto at_end = BreakRatio(LastBreak()), here = BreakRatio(limit_break);
    if (!at_end || !here) return false;
    if (*at_end == 0) return true;
    calcLeveledAbilitiesCommon(*at_end, *here * (1 / *at_end));
    return true;
  }

  // Both are told the range's highest ratio, which is what a unit is worth, and the share of the range that is reached.
  // Every ability has got its whole share here. The numbers are drawn all the same, for those that follow.
  void calcLeveledAbilitiesBeforeLevelMax(const Decimal& worth, const Decimal& share) {
    for (int left = (SumOf(base_) * share).Truncate(); left > 0; --left) Xorshift::Rand();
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
        ++units[Draw(weights, total)];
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

  const PcFootballerData& footballer_;
  const AbilityArray base_;
  std::array<Decimal, kAbilities> allocated_;
  std::optional<AbilityArray> weights_;   // left over from the part before; none: there was none
  AbilityArray given_{};                  // units that it gave
};

}  // namespace

std::optional<PcFootballerData::AbilityData> PcFootballerData::CalcLeveledAbilities(
    const PcFootballerData* record, int level, bool add_initial, int limit_break) try {
  if (!record) return std::nullopt;
  const auto ratio = LevelRatio(record->rarity_id, level);
  if (!ratio) return std::nullopt;
  Xorshift::s_seed = uint32_t(record->id) + Xorshift::RANDOM_DEFAULT_SEED;
  AbilityData grown;
  if (record->id < GameConstantDataManager::Get("NEW_LOGIC_FOOTBALLER_ID")->intValue) {
    grown.m_abilities = GrowEarly(*record, *ratio, limit_break);
  } else {
    Growth growth(*record);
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
