/*
 * Turns the JSON text columns of a regulation into typed lists. AfterSetup needs those columns
 * filled, and keeps the nationalities, formations and needed footballers, so their getters only
 * hand out references. Both specialty lists are parsed anew on every call.
 */
#include "game/team/regulation_data.h"

#include <nlohmann/json.hpp>

#include "engine/core/json.h"
#include "game/save/json_helper.h"

namespace game {

MASTER_TABLE(RegulationDataManager, .name = "regulations", .by_language = true)

static std::vector<int> ReadNumbers(const std::string& json) {
  std::vector<int> numbers;
  // A failed read may have filled part of the vector, so it is emptied to leave all or nothing.
  if (!engine::FromJson(json, numbers)) numbers.clear();
  return numbers;
}
template <class T> static std::vector<T> ReadRecords(const std::string& json) {   // without those that aren't whole
  std::vector<T> records;
  const Json list = engine::ParseJson(json);
  if (!list.is_array()) return records;
  for (const Json& item : list)
    if (T record; item.is_object() && JsonHelper::FromJson(item, record)) records.push_back(record);
  return records;
}

void RegulationData::AfterSetup() {
  nationalities_ = ReadNumbers(pitch_limit_total_nationalities);
  formations_ = ReadNumbers(available_formations);
  needed_ = ReadRecords<PitchNeedTotalPcFootballer>(pitch_need_total_pc_footballer_ids);
}
std::vector<PitchLimitTotalSpecialties> RegulationData::GetTotalSpecialtiesList() const {
  return ReadRecords<PitchLimitTotalSpecialties>(pitch_limit_total_specialties);
}
std::vector<PitchLimitSpecialties> RegulationData::GetIndividualSpecialtiesList() const {
  return ReadRecords<PitchLimitSpecialties>(pitch_limit_specialties);
}

}  // namespace game
