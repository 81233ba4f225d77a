#pragma once
// Lists of records that tables keep as JSON. What is no list reads as an empty one.
//
//   for (auto& star : ReadRecords<LeagueAwards>(league->league_awards)) Add(star.condition_value);
#include <string_view>
#include <vector>

#include "engine/core/fields.h"

namespace game {

// What a record that isn't whole does to its list. The last ends it as well, but null is only left out.
enum class Faulty { EndsList, IsLeftOut, SpoilsList, EndsListUnlessNull };

void ReadRecords(std::string_view json, Faulty faulty, void* list, const engine::Value& type);
template <class T> std::vector<T> ReadRecords(std::string_view json, Faulty faulty = Faulty::EndsList) {
  std::vector<T> list;
  ReadRecords(json, faulty, &list, engine::ValueOf<std::vector<T>>());
  return list;
}

}  // namespace game
