#pragma once
// For some weeks, some footballers play better: schedules name a group of effects, and each effect its condition.
//
//   auto schedule = FieldEffectScheduleDataManager::Instance().GetCurrent();
//   int group = schedule ? schedule->field_effect_group : FieldEffectsData::NONEXISTENT_GROUP;
//   auto effects = FieldEffectsDataManager::GetFieldEffectsByGroup(group);
#include <map>
#include <optional>
#include <variant>

#include "game/data/manager_base.h"

namespace game {

struct PcFootballerData;

struct FieldEffectConditionsData : DataBasis {
  enum class ConditionType : int32_t {
    NONE = 1, NATIONALITY, FOOTBALLER, RARITY, FORMATION = 6, FOOTBALLER_PLAYING_YEAR, NFT
  };
  int id = 0;
  ConditionType condition_type{};
  std::string text;            // as players read it
  std::string target_values;   // whom it admits: JSON, {"values":[3,7]}
  FIELDS(id, condition_type, text, target_values)

  using TargetValue = std::variant<int64_t, std::string>;
  const std::vector<TargetValue>& GetTargetValues() const { return m_targetValues; }
  bool Admits(int64_t id) const;
  // Without a formation, nobody meets a condition about formations.
  bool CheckEffectEnabled(const PcFootballerData& footballer, std::optional<int> formation_id) const;
  void AfterSetup();

 private:
  std::vector<TargetValue> m_targetValues;
};
class FieldEffectConditionsDataManager
    : public ManagerBase<FieldEffectConditionsDataManager, FieldEffectConditionsData> {
 public:
  FieldEffectConditionsDataManager();
};

struct FieldEffectsData : DataBasis {
  static constexpr int NONEXISTENT_GROUP = 0;
  enum class EffectType : int32_t { PLAYER_POWER = 1, SKILL_LEVEL };
  int id = 0, group = 0, condition_id = 0;
  EffectType effect_type{};
  int effect_size = 0;   // of PLAYER_POWER: percent to add
  FIELDS(id, group, condition_id, effect_type, effect_size)

  MasterRow<FieldEffectConditionsData> GetCondition() const;   // empty when the tables lack it
  // Type and size are told in any case.
  bool TryGetEffect(const MasterRows<FieldEffectConditionsData>& conditions, const PcFootballerData& footballer,
                    std::optional<int> formation_id, EffectType& type, int& size) const;

  // As players read it.
  std::string GetConditionText() const;    // whom it is for
  std::string GetSizeText() const;         // "+10%"
  std::string GetEffectSizeText() const;   // "Power +10%"; empty for another type
  std::string GetDescription() const;      // both
};

// All effects of one type on one footballer.
struct FieldEffectResultData {
  static constexpr int PARAMETER_RISE_BASIC_VALUE = 100;
  FieldEffectResultData(FieldEffectsData::EffectType type, int size);   // throws for anything but PLAYER_POWER
  void AddValue(int size) { mEffectSize += size; }
  int GetEffectSize() const { return mEffectSize; }
  std::string ToString() const;            // for the log

  FieldEffectsData::EffectType mEffectType;
  int mEffectSize;   // percent: 115 for a footballer who plays better by 10 and by 5
};

class FieldEffectsDataManager : public ManagerBase<FieldEffectsDataManager, FieldEffectsData> {
 public:
  FieldEffectsDataManager();
  static std::vector<MasterRow<FieldEffectsData>> GetFieldEffectsByGroup(int group);
  static int GetFieldEffectSizeForFormation(int group, int formation_id);   // 0: it helps nobody
  // By tables as they stood at one moment.
  static std::map<FieldEffectsData::EffectType, FieldEffectResultData> GetEnableFieldEffects(
      const MasterRows<FieldEffectsData>& effects, const MasterRows<FieldEffectConditionsData>& conditions, int group,
      const PcFootballerData& footballer, std::optional<int> formation_id);
};

struct FieldEffectScheduleData : DataBasis {
  int id = 0, field_effect_group = 0;
  std::string start_at, end_at;   // UTC
  FIELDS(id, field_effect_group, start_at, end_at)

  // Seconds since 1970; kNoDateTime for what is no time.
  int64_t StartAt() const { return start_; }
  int64_t EndAt() const { return end_; }
  void AfterSetup();

 private:
  int64_t start_ = 0, end_ = 0;
};
class FieldEffectScheduleDataManager : public ManagerBase<FieldEffectScheduleDataManager, FieldEffectScheduleData> {
 public:
  FieldEffectScheduleDataManager();
  MasterRow<FieldEffectScheduleData> GetCurrent(std::optional<double> time = {});   // now, or at that time
};

}  // namespace game
