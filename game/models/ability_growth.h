#pragma once
// What levels and limit breaks bring to one footballer. Who asks for one level after the other pays only for what each
// has added; the answer is the same, whatever was asked before.
//
//   AbilityGrowth growth(tables, footballer);
//   for (int level = 1; level <= 90; ++level) if (auto gained = growth.At(level)) ...
#include <optional>

#include "game/models/decimal.h"
#include "game/models/growth_tables.h"
#include "game/save/utility.h"

namespace game {

class AbilityGrowth {
 public:
  AbilityGrowth(const GrowthTables& tables, const PcFootballerData& footballer);   // both outlive it
  std::optional<AbilityArray> At(int level, int limit_break = 0);   // none when the tables lack a row

 private:
  // The growth up to the last ordinary level, beyond it, and through limit breaks is drawn one after the other, each in
  // units that fit its own highest ratio.
  using Draws = Utility::Xorshift::Sequence;
  struct State {
    Draws draws;
    std::optional<AbilityArray> weights{};   // left over from the part before; none: there was none
    AbilityArray units{};
    std::array<Decimal, kAbilities> allocated{};
  };
  struct Part {
    Draws draws;
    AbilityArray weights, units;
    int round = 0, drawn = 0;
    void DrawUpTo(int wanted, const AbilityArray& base);
  };
  std::optional<AbilityArray> GrowLate(int level, int limit_break);
  std::optional<Decimal> Ratio(int level) const;
  State Grow(std::optional<Part>& part, const State& before, const Decimal& worth, const Decimal& share) const;
  std::optional<State> BeforeBrokenLevel(int level);
  std::optional<State> AfterBrokenLevel(int level);

  const GrowthTables& tables_;
  const PcFootballerData& footballer_;
  const AbilityArray base_;
  const int sum_, top_;
  std::optional<Part> ordinary_, beyond_;
  std::optional<State> all_ordinary_;
};

}  // namespace game
