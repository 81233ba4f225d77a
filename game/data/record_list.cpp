/*
 * Reads a JSON array into a list known only by its type description, so the code needn't be a
 * template; `faulty` decides what an unreadable record does to the rest.
 */
#include "game/data/record_list.h"

#include <nlohmann/json.hpp>

#include "game/save/json_helper.h"

namespace game {

void ReadRecords(std::string_view json, Faulty faulty, void* list, const engine::Value& type) {
  const Json tree = engine::ParseJson(json);
  if (!tree.is_array()) return;
  size_t count = 0;
  for (const Json& item : tree) {
    // The record is read in place, so its slot is made first and taken away again on failure.
    type.resize(list, count + 1);
    if (item.is_object() && JsonHelper::FromJson(item, type.at(list, count), *type.item())) {
      ++count;
      continue;
    }
    type.resize(list, count);
    if (faulty == Faulty::SpoilsList) return type.resize(list, 0);
    if (faulty == Faulty::EndsList || (faulty == Faulty::EndsListUnlessNull && !item.is_null())) return;
  }
}

}  // namespace game
