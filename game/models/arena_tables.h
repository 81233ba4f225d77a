#pragma once
// The arena in tables: the classes that one climbs, what their matches bring, and the seasons of its ranking.
//
//   if (auto own = ArenaClassesDataManager::GetDataByLevel(badges.arena_class)) Show(own->need_point);
//   for (auto& award : ArenaClassesDataManager::GetArenaClassPlayAwards(own->level)) Add(award->GetAwardItem());
#include <optional>
#include <string>
#include <vector>

#include "game/data/award_item.h"
#include "game/data/manager_base.h"

namespace game {

struct ArenaNpcConfiguration {   // how strong the computer's clubs are in a class
  int club_power = 0, club_level = 0, skill1_level = 0, skill2_level = 0, skill3_level = 0, setplay_skill_level = 0;
  FIELDS(club_power, club_level, skill1_level, skill2_level, skill3_level, setplay_skill_level)
};

// ---- what there is to win

struct ArenaAward : DataBasis {   // columns that both tables have
  int id = 0, group = 0, type = 0, target_type = 0, target_value = 0, cnt = 0;
  int show_top = 0;              // 1: it stands at the top of the class's screen
  FIELDS(id, group, type, target_type, target_value, cnt, show_top)
  AwardItem GetAwardItem() const { return {target_type, target_value, cnt}; }
};
struct ArenaClassAwardsData : ArenaAward {
  int limit = 0;
  FIELDS_AFTER(ArenaAward, limit)
};
class ArenaClassAwardsDataManager : public ManagerBase<ArenaClassAwardsDataManager, ArenaClassAwardsData> {
 public:
  using Awards = std::vector<MasterRow<ArenaClassAwardsData>>;
  ArenaClassAwardsDataManager();
  static Awards GetArenaClassAwardsDataGroup(int group);          // by their ids
  static Awards GetShowTopArenaClassAwardsDataGroup(int group);
};

struct ArenaRankingAwardsData : ArenaAward {
  int condition_min = 0, condition_max = 0;   // from which rank to which
  FIELDS_AFTER(ArenaAward, condition_min, condition_max)
};
class ArenaRankingAwardsDataManager : public ManagerBase<ArenaRankingAwardsDataManager, ArenaRankingAwardsData> {
 public:
  ArenaRankingAwardsDataManager();
  static std::vector<MasterRow<ArenaRankingAwardsData>> GetArenaRankingAwardsDataGroup(int group);
};
// What some ranks get in all: of each thing the larger number.
struct ArenaRankingAwardsClusteredData {
  int start = 0, end = 0;
  std::vector<AwardItem> items;
  static ArenaRankingAwardsClusteredData GetClusterData(const ArenaRankingAwardsData& award);
  void add(const AwardItem& award);
};

// ---- classes

struct ArenaClassData : DataBasis {
  int id = 0, region_group = 0, division_id = 0;
  int level = 0;                 // 1 is the lowest class
  int cost = 0;                  // of a match
  int play_award_group = 0, win_award_group = 0, lose_award_group = 0, draw_award_group = 0, promotion_award_group = 0;
  int need_point = 0, win_point = 0, draw_point = 0, lose_point = 0;   // the first: for the promotion match
  int ranking_flag = 0;          // 1: from here on one may enter the ranking
  int top_level_flag = 0;
  int promotion_opponent_id = 0, display_promotion_opponent_club_power = 0;
  std::string promotion_opponent_configuration, npc_opponent_configuration;   // JSON
  FIELDS(id, region_group, division_id, level, cost, play_award_group, win_award_group, lose_award_group,
         draw_award_group, promotion_award_group, need_point, win_point, draw_point, lose_point, ranking_flag,
         top_level_flag, promotion_opponent_id, display_promotion_opponent_club_power, promotion_opponent_configuration,
         npc_opponent_configuration)

  std::optional<ArenaNpcConfiguration> promotion_opponent_configuration_result, npc_opponent_configuration_result;
  void AfterSetup();
  std::string LoadClassImage() const;   // a picture by its name
};
class ArenaClassesDataManager : public ManagerBase<ArenaClassesDataManager, ArenaClassData> {
 public:
  using Awards = ArenaClassAwardsDataManager::Awards;
  ArenaClassesDataManager();
  static MasterRow<ArenaClassData> GetDataByLevel(int level);
  static int GetCanEntryRankingLevel();                    // 0: in none
  static Awards GetArenaClassPlayAwards(int level);        // these are empty where there is no such class
  static Awards GetArenaClassPromotionAwards(int level);
  static Awards GetShowTopArenaClassAwards(int level);
  static std::optional<int> TryGetStadiumId(int level);    // where its matches are played
};

// ---- pictures

struct ArenaBannerTypesData : DataBasis {
  enum class Type { NONE, RANKING_DETAIL_ENTRY_PERIOD, RANKING_DETAIL_OPEN, RANKING_DETAIL_NOT_OPEN };
  int id = 0;
  std::string assetbundle_file_name, file_name;
  int level = 0;                 // of the class
  Type type = Type::NONE;
  int assetbundle_no = 0;
  FIELDS(id, assetbundle_file_name, file_name, level, type, assetbundle_no)
};
class ArenaBannerTypesDataManager : public ManagerBase<ArenaBannerTypesDataManager, ArenaBannerTypesData> {
 public:
  ArenaBannerTypesDataManager();
  static MasterRow<ArenaBannerTypesData> GetBannerDataByType(int level, ArenaBannerTypesData::Type type);
};

// ---- seasons

struct ArenaRankingScheduleData : DataBasis {
  int id = 0, minimum_arena_class_id = 0;
  std::string name;
  int pitch_limit_rarity_max = 0, pitch_limit_total_rarity_max = 0, pitch_limit_total_weight_max = 0;   // 0: no limit
  int field_effect_group = 0;
  int ranker_award_group = 0, games_award_group = 0, wins_award_group = 0, entry_award_group = 0;
  std::string entry_start_at, day1_start_at, day2_start_at, day3_start_at, day4_start_at, day5_start_at, day6_start_at;
  std::string end_at;
  FIELDS(id, minimum_arena_class_id, name, pitch_limit_rarity_max, pitch_limit_total_rarity_max,
         pitch_limit_total_weight_max, field_effect_group, ranker_award_group, games_award_group, wins_award_group,
         entry_award_group, entry_start_at, day1_start_at, day2_start_at, day3_start_at, day4_start_at, day5_start_at,
         day6_start_at, end_at)
};
class ArenaRankingScheduleDataManager : public ManagerBase<ArenaRankingScheduleDataManager, ArenaRankingScheduleData> {
 public:
  ArenaRankingScheduleDataManager();
};

}  // namespace game
