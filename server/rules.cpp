#include "server/rules.h"

#include "game/data/constants.h"

namespace game::server {

RulesPtr ReadRules(const Tables& tables) {
  RuleTables rows;
  GameConstants game;
  MatchConstants match;
  auto read_rows = [&]<class T>(std::string_view name, MasterRows<T>& into) { into = tables.All<T>(std::string(name)); };
  auto read_constant = [&](std::string_view name, int& into) { into = tables.Constant(name); };
  auto read_factor = [all = tables.All<MatchConstantData>("match_constants")](std::string_view name, float& into) {
    auto found = std::ranges::find(all, name, &MatchConstantData::name);
    if (found == all.end()) throw std::runtime_error("match_constants lacks " + std::string(name));
    into = found->floatValue;
  };
  rows.EachField(read_rows);
  game.EachField(read_constant);
  match.EachField(read_factor);
  return std::make_shared<Rules>(std::move(rows), game, match);
}

RulesPtr RulesOf(State& state) {
  std::lock_guard lock(state.rules_mutex);
  if (!state.rules) state.rules = ReadRules(state.tables);
  return state.rules;
}

}  // namespace game::server
