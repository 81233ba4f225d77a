#include "server/tables.h"

#include "engine/device/files.h"
#include "game/data/table_formats.h"

namespace game::server {
namespace {

struct OnlyId {
  int id = 0;
  FIELDS(id)
};
struct GameConstant {
  std::string name, value;
  FIELDS(name, value)
};

}  // namespace

bool Tables::Has(const std::string& name, int id) const { return Get<OnlyId>(name, id) != nullptr; }

int Tables::Constant(std::string_view name) const {
  for (const GameConstant& constant : All<GameConstant>("game_constants"))
    if (constant.name == name) return std::stoi(constant.value);
  throw std::runtime_error("game_constants lacks " + std::string(name));
}

std::shared_ptr<const Table> Tables::Find(const std::string& name, const std::string& language,
                                          const RowType& type) const {
  std::lock_guard lock(mutex_);
  auto& table = read_[{name, language, &type}];
  if (table) return table;
  std::string path = folder_ + "/tables/" + name;
  auto text = engine::ReadFile(path + "." + language + ".csv");
  if (!text) text = engine::ReadFile(path + ".csv");
  if (!text) throw std::runtime_error("there is no table " + path);
  TableFault fault;
  CsvRules rules;
  if (std::ranges::find(type.fields(), "id", &engine::Field::name) == type.fields().end()) rules.id_field.clear();
  table = ReadTable(std::move(*text), type, rules, fault);
  if (!table) throw std::runtime_error(path + ", line " + std::to_string(fault.line) + ": " + fault.text);
  return table;
}

}  // namespace game::server
