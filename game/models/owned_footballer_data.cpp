#include "game/models/owned_footballer_data.h"

#include <numeric>
#include <stdexcept>

#include "engine/core/each.h"
#include "game/data/constants.h"
#include "game/data/tables/present_reasons_data_manager.h"
#include "game/data/tables/skill_tables.h"
#include "game/models/growth_tables.h"
#include "game/models/received_footballers.h"

namespace game {
namespace {

// Some tables are in memory only while somebody needs them.
template <class TManager> class Borrowed {
 public:
  Borrowed() : loaded_(TManager::Count() == 0 && TManager::Instance().Load()) {}
  ~Borrowed() {
    if (loaded_) TManager::Instance().Reset();
  }

 private:
  bool loaded_;
};

bool IsType(int target_type, std::string_view constant) {
  return target_type == GameConstantDataManager::Get(constant)->intValue;
}

int SumOf(const AbilityArray& points) { return std::accumulate(points.begin(), points.end(), 0); }

}  // namespace

void OwnedFootballerData::AfterSetup() { AfterSetup(GrowthTables::Current()); }
void OwnedFootballerData::AfterSetup(const GrowthTables& tables) {
  pcData = nullptr;
  commonData = nullptr;
  dynamicData.reset();
  levelData = nullptr;
  levelMax = 0;
  if (footballer_type != OwnedFootballerType::Pc && footballer_type != OwnedFootballerType::Npc)
    throw std::runtime_error("OwnedFootballerData#SetupCommon wrong footballer_type=" +
                             std::to_string(int(footballer_type)));
  const PcFootballerData* row = tables.pc_footballers.Find(footballer_id);
  if (!row) return;
  commonData = tables.pc_footballers.Share(*row);
  if (footballer_type == OwnedFootballerType::Pc) pcData = tables.pc_footballers.Share(*row);
  if (auto* at_level = tables.Level(row->rarity_id, level)) levelData = tables.footballer_levels.Share(*at_level);
  levelMax = tables.UnlimitedLevelMax(row->rarity_id);
  Grow(tables);
  dynamicData.emplace(this);
}

void OwnedFootballerData::SetupMyTeam(int at_level) {
  if (at_level) level = at_level;
  AfterSetup();
}
void OwnedFootballerData::SetupMaxFootballer(const MaxFootballerData* grown) {
  if (grown) {
    level = grown->level;
    static_cast<AbilityColumns&>(*this) = *grown;
  }
  AfterSetup();
}

void OwnedFootballerData::SetupUserBox(const UserBox* box) {
  Borrowed<PresentReasonsDataManager> reasons;
  Borrowed<MaxFootballerDataManager> grown_footballers;
  if (box && IsType(box->target_type, "TARGET_TYPE_PC_FOOTBALLER")) SetupMyTeam(box->cnt);
  else if (box && IsType(box->target_type, "TARGET_TYPE_MAX_FOOTBALLER"))
    SetupMaxFootballer(MaxFootballerDataManager::Get(box->target_value).get());
  other_trade = box && box->target_sub_type == 2;
  auto reason = box ? PresentReasonsDataManager::Get(box->present_reason_id) : nullptr;
  if (reason && !reason->can_gift) other_can_present = other_can_trade = 0;
  else if (pcData) other_can_present = other_can_trade = 1;
}

void OwnedFootballerData::SetupUserGachaResult(const GachaResult* result, bool is_own_ticket) {
  if (!result) return;
  if (IsType(result->TargetType, "TARGET_TYPE_PC_FOOTBALLER")) {
    SetupMyTeam(result->Cnt);
  } else if (IsType(result->TargetType, "TARGET_TYPE_MAX_FOOTBALLER")) {
    Borrowed<MaxFootballerDataManager> grown_footballers;
    if (auto grown = MaxFootballerDataManager::Get(result->TargetValue)) SetupMaxFootballer(grown.get());
  }
  other_can_present = other_can_trade = !is_own_ticket;
}

#define COPY(source, field) field = source->field;
void OwnedFootballerData::ParamCopyFrom(const OwnedFootballerData* source) {
  if (!source) return;
  static_cast<AbilityColumns&>(*this) = *source;
  EACH(COPY, source, level, experience, level_experience, limit_break, is_trade, ability_bonus_point, skill_id1,
       skill_id2, skill_id3, setplay_skill_id, passive_skill_id, skill_ball_item_id1, skill_ball_item_id2,
       skill_ball_item_id3, setplay_skill_ball_item_id, passive_skill_ball_item_id, other_uniform_number, other_trade,
       other_can_present, other_can_trade, awake_level)
  AfterSetup();
}

// All are worked out together, and again when his level has changed since.
void OwnedFootballerData::Grow(const GrowthTables& tables) const {
  auto leveled = PcFootballerData::CalcLeveledAbilities(pcData.get(), level, true, limit_break, tables);
  m_leveledAbilities = leveled ? leveled->m_abilities : commonData->GetAbilityArray();
  m_abilityCalcLevel = level;
  m_abilityCalcLimitBreak = limit_break;
}
const AbilityArray& OwnedFootballerData::Leveled() const {
  static constexpr AbilityArray nothing{};
  if (!commonData) return nothing;
  if (m_abilityCalcLevel != level || m_abilityCalcLimitBreak != limit_break) Grow(GrowthTables::Current());
  return m_leveledAbilities;
}

int OwnedFootballerData::LimitedLevelMax() const { return LimitedLevelMax(GrowthTables::Current()); }
int OwnedFootballerData::LimitedLevelMax(const GrowthTables& tables) const {
  if (!commonData) return 1;
  int highest = 0;
  for (auto& row : tables.footballer_levels)
    if (row.rarity_id == commonData->rarity_id && row.limit_break_number == limit_break)
      highest = std::max(highest, row.level);
  return highest ? highest : levelMax;
}
bool OwnedFootballerData::IsSkillEnable(int slot) const {
  const auto skills = SkillIds();
  return slot >= 0 && slot < int(skills.size()) && skills[slot] > 0;
}
std::vector<MasterRow<NationalityBoostSkillData>> OwnedFootballerData::NationalityBoostSkills() const {
  std::vector<MasterRow<NationalityBoostSkillData>> boosts;
  for (int id : SkillIds())
    if (auto skill = SkillDataManager::Get(id))
      if (auto boost = NationalityBoostSkillDataManager::Get(skill->skill_id)) boosts.push_back(boost);
  return boosts;
}
int OwnedFootballerData::getNpcSkillData(int skill_id, int skill_level) {
  auto skill = skill_level ? SkillDataManager::Get(skill_id) : nullptr;
  if (!skill) return 0;
  if (auto row = SkillDataManager::Get(skill->skill_id, skill_level)) return row->id;
  return TacticsSkillDataManager::FindData(skill->skill_id).empty() ? 0 : skill->id;
}

int OwnedFootballerData::GetMaxAllocatableAbility() const {
  if (!commonData) return 0;
  return FootballerLevelDataManager::GetTotalBonusPoint(commonData->rarity_id, -1) +
         GameConstantDataManager::Get("AWAKE_ABILITY_BONUS_POINT")->intValue * awake_level;
}
int OwnedFootballerData::GetParamTotal() const { return ability_bonus_point + SumOf(GetAbilityArray()); }
bool OwnedFootballerData::IsAssignPoints() const { return SumOf(GetAbilityArray()) > 0; }
std::string OwnedFootballerData::ToString() const { return Utility::ToDefaultString(*this); }

template <class T> static int CompareBy(const OwnedFootballerData* a, const OwnedFootballerData* b,
                                        T OwnedFootballerData::*number) {
  if (!a || !b) return !a - !b;
  return (a->*number > b->*number) - (a->*number < b->*number);
}
int OwnedFootballerInfoSort::Compare(const OwnedFootballerData* a, const OwnedFootballerData* b) {
  return CompareBy(a, b, &OwnedFootballerData::id);
}
int OwnedFootballerPcFootballerIdSort::Compare(const OwnedFootballerData* a, const OwnedFootballerData* b) {
  return CompareBy(a, b, &OwnedFootballerData::footballer_id);
}

}  // namespace game
