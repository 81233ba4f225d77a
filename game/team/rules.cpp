#include "game/team/rules.h"

namespace game {

Rules::Rules(RuleTables tables, const GameConstants& game, const MatchConstants& match)
    : RuleTables(std::move(tables)), GameConstants(game), MatchConstants(match),
      growth_{pc_footballers, footballer_levels, limit_breaks, NEW_LOGIC_FOOTBALLER_ID} {}

}  // namespace game
