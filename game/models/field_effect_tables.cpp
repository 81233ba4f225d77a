/*
 * Decides which field effects apply to a footballer or a formation, adds up their sizes and words
 * them for the player. An effect names its condition by id, and the condition compares one
 * property with the values that AfterSetup has parsed from JSON, so rows must be set up before
 * they are asked. Matches get their results from rows handed in, while the texts and the formation
 * sum look conditions up in the table manager. Schedules are picked by the time between their two
 * parsed dates.
 */
#include "game/models/field_effect_tables.h"

#include <algorithm>
#include <nlohmann/json.hpp>
#include <stdexcept>

#include "engine/core/fields.h"
#include "engine/core/json_tree.h"
#include "game/data/date_text.h"
#include "game/data/game_time.h"
#include "game/data/say.h"
#include "game/data/string_format.h"
#include "game/models/pc_footballer_data.h"

namespace game {

MASTER_TABLE(FieldEffectConditionsDataManager, .name = "field_effect_conditions", .by_language = true)
MASTER_TABLE(FieldEffectsDataManager, .name = "field_effects")
MASTER_TABLE(FieldEffectScheduleDataManager, .name = "field_effect_schedules")

using ConditionType = FieldEffectConditionsData::ConditionType;
using EffectType = FieldEffectsData::EffectType;

// ---- conditions

void FieldEffectConditionsData::AfterSetup() {
  // Cleared first, so that setting a row up again doesn't double its values. JSON of another shape
  // leaves the list empty, and the condition then admits nobody.
  m_targetValues.clear();
  const auto json = engine::ParseJson(target_values);
  if (!json.is_object() || !json.contains("values") || !json["values"].is_array()) return;
  for (auto& value : json["values"]) {
    // Whole numbers stay numbers, strings stay strings, and the rest keeps its JSON text, such as
    // "1.5".
    if (value.is_number_integer()) m_targetValues.emplace_back(value.get<int64_t>());
    else m_targetValues.emplace_back(value.is_string() ? value.get<std::string>() : value.dump());
  }
}

// The kind of value counts too: id 12 matches the number 12 but not the string "12".
bool FieldEffectConditionsData::Admits(int64_t id) const {
  return std::ranges::find(m_targetValues, TargetValue(id)) != m_targetValues.end();
}

static std::string Text(const FieldEffectConditionsData::TargetValue& value) {
  auto* number = std::get_if<int64_t>(&value);
  return number ? std::to_string(*number) : std::get<std::string>(value);
}

bool FieldEffectConditionsData::CheckEffectEnabled(const PcFootballerData& footballer,
                                                   std::optional<int> formation_id) const {
  switch (condition_type) {
    case ConditionType::NATIONALITY: return Admits(footballer.nationality_id);
    case ConditionType::FOOTBALLER: return Admits(footballer.id);
    case ConditionType::RARITY: return Admits(footballer.rarity_id);
    case ConditionType::NFT: return Admits(footballer.nft_type);
    // Without a formation the condition fails, and no value is looked up.
    case ConditionType::FORMATION: return formation_id && Admits(*formation_id);
    case ConditionType::FOOTBALLER_PLAYING_YEAR:
      // The value need only be the beginning of the year, whether it came as a number or a string:
      // 2019 fits "2019" as well as "2019-20". A footballer without a year fits nothing.
      return !footballer.playing_year.empty() && std::ranges::any_of(m_targetValues, [&](auto& value) {
        return footballer.playing_year.starts_with(Text(value));
      });
    default: return false;
  }
}

// ---- effects

MasterRow<FieldEffectConditionsData> FieldEffectsData::GetCondition() const {
  return FieldEffectConditionsDataManager::Get(condition_id);
}

// type and size are filled in even when the answer is false, so only the return value tells
// whether the effect applies.
bool FieldEffectsData::TryGetEffect(const MasterRows<FieldEffectConditionsData>& conditions,
                                    const PcFootballerData& footballer, std::optional<int> formation_id,
                                    EffectType& type, int& size) const {
  type = effect_type;
  size = effect_size;
  auto* condition = conditions.Find(condition_id);
  return condition && condition->CheckEffectEnabled(footballer, formation_id);
}

std::string FieldEffectsData::GetConditionText() const {
  auto condition = GetCondition();
  return condition ? condition->text : Say("MSG_ARENA_T_NO_FIELD_EFFECT");
}
std::string FieldEffectsData::GetSizeText() const {
  const auto sign = Say(effect_size > 0 ? "MSG_COMMON_T_FIELDEFFECT_PLUS_SIGN" : "MSG_COMMON_T_FIELDEFFECT_MINUS_SIGN");
  const bool is_power = effect_type == EffectType::PLAYER_POWER;
  const auto unit = Say(is_power ? "MSG_COMMON_T_FIELDEFFECT_SIZE_UNIT_01" : "MSG_COMMON_T_FIELDEFFECT_SIZE_UNIT_02");
  // The size goes into the sign's text first, and that result into the unit's.
  return Utility::StringFormat(unit, Utility::StringFormat(sign, effect_size));
}
std::string FieldEffectsData::GetEffectSizeText() const {
  const bool is_power = effect_type == EffectType::PLAYER_POWER;
  // Other types have no wording, and the description is then built with an empty size.
  if (!is_power && effect_type != EffectType::SKILL_LEVEL) return "";
  const auto type = Say(is_power ? "MSG_COMMON_T_FIELDEFFECT_EFFECT_TYPE_01" : "MSG_COMMON_T_FIELDEFFECT_EFFECT_TYPE_02");
  return Utility::StringFormat(type, GetSizeText());
}
std::string FieldEffectsData::GetDescription() const {
  return Say("MSG_ARENA_T_FIELD_EFFECT_TEXT", GetConditionText(), GetEffectSizeText());
}

std::string FieldEffectResultData::ToString() const {
  return "{ \"effect_size\": " + std::to_string(mEffectSize) + " ,\"effect_type\": " +
         std::string(engine::EnumName(mEffectType)) + " }";
}
// The basic value is counted once, when the result is made; further sizes must be added to this
// result and not put into a new one. Types other than PLAYER_POWER throw.
FieldEffectResultData::FieldEffectResultData(EffectType type, int size)
    : mEffectType(type), mEffectSize(PARAMETER_RISE_BASIC_VALUE + size) {
  if (type != EffectType::PLAYER_POWER) throw std::invalid_argument("Effect type is invalid value");
}

std::vector<MasterRow<FieldEffectsData>> FieldEffectsDataManager::GetFieldEffectsByGroup(int group) {
  return Where([=](auto& effect) { return effect.group == group; });
}

// A plain sum without the basic value: two fitting effects of 5 and 3 give 8, none gives 0. Both
// tables are loaded first because the conditions are looked up by id.
int FieldEffectsDataManager::GetFieldEffectSizeForFormation(int group, int formation_id) {
  LoadIfEmpty();
  FieldEffectConditionsDataManager::LoadIfEmpty();
  int size = 0;
  for (auto& effect : GetFieldEffectsByGroup(group)) {
    // Effects of other types get no condition, which the next test then passes over.
    auto condition = effect->effect_type == EffectType::PLAYER_POWER ? effect->GetCondition() : nullptr;
    if (condition && condition->condition_type == ConditionType::FORMATION && condition->Admits(formation_id))
      size += effect->effect_size;
  }
  return size;
}

// Effects on skills are only told to players: nothing in a match reads them.
std::map<EffectType, FieldEffectResultData> FieldEffectsDataManager::GetEnableFieldEffects(
    const MasterRows<FieldEffectsData>& effects, const MasterRows<FieldEffectConditionsData>& conditions, int group,
    const PcFootballerData& footballer, std::optional<int> formation_id) {
  std::map<EffectType, FieldEffectResultData> results;
  for (auto& effect : effects) {
    EffectType type;
    int size;
    // TryGetEffect must run before type is read, as it is what sets it. The type test keeps the
    // constructor below from throwing.
    if (effect.group != group || !effect.TryGetEffect(conditions, footballer, formation_id, type, size) ||
        type != EffectType::PLAYER_POWER) continue;
    // Only the first fitting effect creates the result; later ones reach it through AddValue. With
    // sizes 10 and 5 the result starts at the basic value plus 10, then takes in the 5.
    auto [result, is_first] = results.try_emplace(type, type, size);
    if (!is_first) result->second.AddValue(size);
  }
  return results;
}

// ---- schedules

void FieldEffectScheduleData::AfterSetup() {
  // A date that can't be parsed becomes kNoDateTime instead of stopping the setup.
  start_ = ParseDateTime(start_at).value_or(kNoDateTime);
  end_ = ParseDateTime(end_at).value_or(kNoDateTime);
}

MasterRow<FieldEffectScheduleData> FieldEffectScheduleDataManager::GetCurrent(std::optional<double> time) {
  // Whether a time was given is tested, not its value, so 0 is a time like any other.
  const double at = time ? *time : GameTime::GetCurrentTime();
  // Both ends belong to the schedule, so at a moment shared by two of them both fit.
  return First([=](auto& schedule) { return schedule.StartAt() <= at && at <= schedule.EndAt(); });
}

}  // namespace game
