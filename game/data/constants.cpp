#include "game/data/constants.h"

#include <charconv>

#include "game/data/data_base_check.h"

namespace game {

MASTER_TABLE(GameConstantDataManager, .name = "game_constants", .id_field = "name")
MASTER_TABLE(MatchConstantDataManager, .name = "match_constants", .id_field = "name")

template <class T> static bool Parse(const std::string& text, T& into) {
  T number{};
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  if (error != std::errc() || end != text.data() + text.size()) return false;
  into = number;
  return true;
}

void ConstantValue::Derive(const std::string& value) {
  stringValue = value;
  if (Parse(value, longValue) && longValue == static_cast<int>(longValue)) intValue = static_cast<int>(longValue);
  Parse(value, floatValue);
}

template <class T> static MasterRow<T> OrDummy(MasterRow<T> found) {
  static const MasterRow<T> dummy = [] {
    auto row = std::make_shared<T>();
    row->name = "dummy";
    row->value = "0";
    row->stringValue = "dummyValue";
    return row;
  }();
  if (found) return found;
  DataBaseCheck::Failed();
  return dummy;
}

MasterRow<GameConstantData> GameConstantDataManager::GetConstantData(std::string_view name) {
  return ManagerBase::Get(name);
}
MasterRow<GameConstantData> GameConstantDataManager::Get(std::string_view name) {
  return OrDummy(GetConstantData(name));
}
std::string GameConstantDataManager::GetOrDefault(std::string_view name, std::string_view otherwise) {
  auto found = GetConstantData(name);
  return found ? found->stringValue : std::string(otherwise);
}
int GameConstantDataManager::GetOrDefault(std::string_view name, int otherwise) {
  auto found = GetConstantData(name);
  return found ? found->intValue : otherwise;
}

MasterRow<MatchConstantData> MatchConstantDataManager::GetConstantData(std::string_view name) {
  return ManagerBase::Get(name);
}
MasterRow<MatchConstantData> MatchConstantDataManager::Get(std::string_view name) {
  return OrDummy(GetConstantData(name));
}

}  // namespace game
