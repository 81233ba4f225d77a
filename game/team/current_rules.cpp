#include "game/team/current_rules.h"

#include "game/data/constants.h"
#include "game/data/data_define.h"

namespace game {
namespace {

struct TakeRows {
  bool is_new = false;
  template <class T> void operator()(std::string_view name, MasterRows<T>& rows) {
    IManagerBase* manager = DataDefine::Find(name);
    auto table = manager ? manager->CheckDictionary() : nullptr;
    if (table && &table->type() != &RowTypeOf<T>()) throw std::logic_error(std::string(name) + " has other rows");
    if (rows.table() == table) return;
    rows = MasterRows<T>(table);
    is_new = true;
  }
};
struct TakeConstants {
  void operator()(std::string_view name, int& value) { value = GameConstantDataManager::Get(name)->intValue; }
  void operator()(std::string_view name, float& value) { value = MatchConstantDataManager::Get(name)->floatValue; }
};

struct Sources {
  RuleTables tables;
  std::shared_ptr<const Table> game_constants, match_constants;
  bool Refresh() {
    TakeRows take;
    tables.EachField(take);
    auto game = GameConstantDataManager::Instance().CheckDictionary();
    auto match = MatchConstantDataManager::Instance().CheckDictionary();
    take.is_new |= game != game_constants || match != match_constants;
    game_constants = std::move(game);
    match_constants = std::move(match);
    return take.is_new;
  }
};

}  // namespace

RulesPtr CurrentRules() {
  static Sources sources;
  static RulesPtr rules;
  if (!sources.Refresh() && rules) return rules;
  GameConstants game;
  MatchConstants match;
  TakeConstants take;
  game.EachField(take);
  match.EachField(take);
  return rules = std::make_shared<Rules>(sources.tables, game, match);
}

}  // namespace game
