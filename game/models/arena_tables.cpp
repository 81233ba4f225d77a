#include "game/models/arena_tables.h"

#include <algorithm>

#include "game/data/string_format.h"
#include "game/save/json_helper.h"

namespace game {

MASTER_TABLE(ArenaClassesDataManager, .name = "arena_classes")
MASTER_TABLE(ArenaClassAwardsDataManager, .name = "arena_class_awards")
MASTER_TABLE(ArenaRankingAwardsDataManager, .name = "arena_ranking_awards")
MASTER_TABLE(ArenaBannerTypesDataManager, .name = "arena_banner_types")
MASTER_TABLE(ArenaRankingScheduleDataManager, .name = "arena_ranking_schedules", .by_language = true)

// ---- awards

template <class Award> static std::vector<Award> InOrder(std::vector<Award> awards) {
  std::ranges::sort(awards, {}, [](auto& award) { return award->id; });
  return awards;
}
using Awards = ArenaClassAwardsDataManager::Awards;
Awards ArenaClassAwardsDataManager::GetArenaClassAwardsDataGroup(int group) {
  return InOrder(Where([=](auto& award) { return award.group == group; }));
}
Awards ArenaClassAwardsDataManager::GetShowTopArenaClassAwardsDataGroup(int group) {
  Awards awards = GetArenaClassAwardsDataGroup(group);
  std::erase_if(awards, [](auto& award) { return award->show_top != 1; });
  return awards;
}
std::vector<MasterRow<ArenaRankingAwardsData>> ArenaRankingAwardsDataManager::GetArenaRankingAwardsDataGroup(int group) {
  return InOrder(Where([=](auto& award) { return award.group == group; }));
}

ArenaRankingAwardsClusteredData ArenaRankingAwardsClusteredData::GetClusterData(const ArenaRankingAwardsData& award) {
  return {award.condition_min, award.condition_max, {award.GetAwardItem()}};
}
void ArenaRankingAwardsClusteredData::add(const AwardItem& award) {
  auto same = std::ranges::find_if(items, [&](auto& item) {
    return item.target_type == award.target_type && item.target_value == award.target_value;
  });
  if (same == items.end()) items.push_back(award);
  else same->cnt = std::max(same->cnt, award.cnt);
}

// ---- classes

static std::optional<ArenaNpcConfiguration> ReadConfiguration(const std::string& json) {
  ArenaNpcConfiguration configuration;
  return JsonHelper::FromText(json, configuration) ? std::optional(configuration) : std::nullopt;
}
void ArenaClassData::AfterSetup() {
  promotion_opponent_configuration_result = ReadConfiguration(promotion_opponent_configuration);
  npc_opponent_configuration_result = ReadConfiguration(npc_opponent_configuration);
}
std::string ArenaClassData::LoadClassImage() const {
  static constexpr std::string_view ARENA_RANK_RESOURCES_PATH = "Scene/Arena/Sprite/ArenaClass{0:D2}";
  return Utility::StringFormat(ARENA_RANK_RESOURCES_PATH, level);
}

MasterRow<ArenaClassData> ArenaClassesDataManager::GetDataByLevel(int level) {
  return First([=](auto& row) { return row.level == level; });
}
int ArenaClassesDataManager::GetCanEntryRankingLevel() {
  auto first = First([](auto& row) { return row.ranking_flag == 1; });
  return first ? first->level : 0;
}
Awards ArenaClassesDataManager::GetArenaClassPlayAwards(int level) {
  auto row = GetDataByLevel(level);
  return row ? ArenaClassAwardsDataManager::GetArenaClassAwardsDataGroup(row->play_award_group) : Awards();
}
Awards ArenaClassesDataManager::GetArenaClassPromotionAwards(int level) {
  auto row = GetDataByLevel(level);
  return row ? ArenaClassAwardsDataManager::GetArenaClassAwardsDataGroup(row->promotion_award_group) : Awards();
}
Awards ArenaClassesDataManager::GetShowTopArenaClassAwards(int level) {
  auto row = GetDataByLevel(level);
  return row ? ArenaClassAwardsDataManager::GetShowTopArenaClassAwardsDataGroup(row->play_award_group) : Awards();
}
MasterRow<ArenaBannerTypesData> ArenaBannerTypesDataManager::GetBannerDataByType(int level,
                                                                                 ArenaBannerTypesData::Type type) {
  return First([=](auto& row) { return row.level == level && row.type == type; });
}
std::optional<int> ArenaClassesDataManager::TryGetStadiumId(int level) {
  static constexpr int kStadiums[] = {2, 3, 5, 15, 8, 17, 4};
  const bool has_one = level >= 1 && level <= static_cast<int>(std::size(kStadiums));
  return has_one ? std::optional(kStadiums[level - 1]) : std::nullopt;
}

}  // namespace game
