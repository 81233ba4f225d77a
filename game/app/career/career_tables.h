#pragma once
// The road in tables: its difficulties, areas and leagues, and the clubs that tour it.
//
//   for (auto& area : CareerAreasDataManager::MakeList(CareerAreasData::EVENT)) Offer(area->name);
#include <optional>
#include <string>
#include <vector>

#include "game/data/game_time.h"
#include "game/data/manager_base.h"
#include "game/team/npc_clubs.h"

namespace game {

struct CareerModeData : DataBasis {   // a difficulty
  int id = 0;
  std::string name, text, panel_image;
  int panel_image_assetbundle_no = 0;
  std::string background_image;
  int background_image_assetbundle_no = 0;
  FIELDS(id, name, text, panel_image, panel_image_assetbundle_no, background_image, background_image_assetbundle_no)
  void AfterSetup();
  std::string LoadPanel() const;        // a picture by its name, as in the other tables
};
class CareerModesDataManager : public ManagerBase<CareerModesDataManager, CareerModeData> {
 public:
  CareerModesDataManager();
  static std::vector<MasterRow<CareerModeData>> MakeListAll() { return AllDataToArray(); }
};

// A star of another area that it takes to open this one.
struct UnlockAreaEvaluations {
  int career_area_id = 0, area_evaluation_type = 0;
  FIELDS(career_area_id, area_evaluation_type)
};
struct CareerAreasData : DataBasis {
  enum Type { NORMAL = 1, EVENT };   // special ones are open for a while
  int id = 0;
  std::string name, text;
  int area_type = 0, career_mode_id = 0;   // the second: the difficulty; below 1: of none
  int league_num = 0, field_effect_group = 0;
  std::string area_awards, unlock_area_evaluations;   // JSON
  std::string icon_image, icon_image_assetbundle_folder;
  int earth_location_id = 0;
  std::string panel_image;
  int panel_image_assetbundle_no = 0;
  std::string background_image;
  int background_image_assetbundle_no = 0;
  std::string start_at, end_at;
  GameTime::TimeZoneType time_zone_type{};
  FIELDS(id, name, text, area_type, career_mode_id, league_num, field_effect_group, area_awards,
         unlock_area_evaluations, icon_image, icon_image_assetbundle_folder, earth_location_id, panel_image,
         panel_image_assetbundle_no, background_image, background_image_assetbundle_no, start_at, end_at,
         time_zone_type)

  std::optional<std::vector<UnlockAreaEvaluations>> unlock_area_list;   // none: nothing is asked
  void AfterSetup();
  std::string LoadIcon() const, LoadPanel() const;
  bool IsEventArea() const { return area_type == EVENT; }
  bool IsOpen() const { return GameTime::IsWithinTheTime(time_zone_type, start_at, end_at); }   // by its dates alone
};
class CareerAreasDataManager : public ManagerBase<CareerAreasDataManager, CareerAreasData> {
 public:
  CareerAreasDataManager();
  // Those that are open by their dates.
  static std::vector<MasterRow<CareerAreasData>> MakeList(int area_type);
  static std::vector<MasterRow<CareerAreasData>> MakeListAll();
  static bool IsCareerAreas(int id);
  static bool IsCareerAreaEventOpen();
};

struct CareerLeaguesData : DataBasis {
  int id = 0;
  std::string name;
  int career_area_id = 0, stadium_type = 0, unlock_league_id = 0;
  int home_and_away = 0, official_game_num = 0;   // 1: each rival is met twice; how many matches one leg has
  std::string official_game_npc_club_ids;
  int friendly_game_num = 0;                      // before each league match
  int regulation_id = 0;
  std::string entry_award_items, league_awards;   // JSON
  int match_point_cost = 0, award_win_footballer_exp = 0, award_lose_footballer_exp = 0, award_draw_footballer_exp = 0;
  std::string drop_award_items;                   // JSON
  int advent_rate = 0;                            // how often touring clubs come by, in percent
  std::string panel_image;
  int panel_image_assetbundle_no = 0;
  std::string background_image;
  int background_image_assetbundle_no = 0;
  FIELDS(id, name, career_area_id, stadium_type, unlock_league_id, home_and_away, official_game_num,
         official_game_npc_club_ids, friendly_game_num, regulation_id, entry_award_items, league_awards,
         match_point_cost, award_win_footballer_exp, award_lose_footballer_exp, award_draw_footballer_exp,
         drop_award_items, advent_rate, panel_image, panel_image_assetbundle_no, background_image,
         background_image_assetbundle_no)

  std::vector<OfficialGameNpcClubId> official_game_npc_club_id_data;
  void AfterSetup();
  std::string LoadPanel() const;
  bool IsAdventRaid() const { return advent_rate > 0; }
  int MatchCount() const { return official_game_num * (home_and_away + 1); }
};
class CareerLeaguesDataManager : public ManagerBase<CareerLeaguesDataManager, CareerLeaguesData> {
 public:
  CareerLeaguesDataManager();
  static std::vector<MasterRow<CareerLeaguesData>> MakeList(int career_area_id);
  static std::vector<MasterRow<CareerLeaguesData>> MakeListAll() { return AllDataToArray(); }
};

struct CareerRaidsData : DataBasis {   // a touring club
  int id = 0;
  std::string club_name, short_club_name;
  int nationality_id = 0, hometown_id = 0, club_phrase_id = 0, nickname_id = 0, stadium_type = 0;
  int pc_footballer_id = 0, emblem_item_id = 0;   // the first: its star
  std::string field_uniform_items, keeper_uniform_items;
  int raid_first_level = 0, raid_max_level = 0;
  std::string win_count_award_items, level_count_award_items, drop_award_items;   // JSON
  GameTime::TimeZoneType time_zone_type{};
  std::string start_at, end_at;
  FIELDS(id, club_name, short_club_name, nationality_id, hometown_id, club_phrase_id, nickname_id, stadium_type,
         pc_footballer_id, emblem_item_id, field_uniform_items, keeper_uniform_items, raid_first_level, raid_max_level,
         win_count_award_items, level_count_award_items, drop_award_items, time_zone_type, start_at, end_at)

  std::optional<UniformAvatarInfomation> field_uniform, keeper_uniform;   // none: the table's text is no kit
  void AfterSetup();
  bool IsOpen() const { return GameTime::IsWithinTheTime(time_zone_type, start_at, end_at); }
};
class CareerRaidsDataManager : public ManagerBase<CareerRaidsDataManager, CareerRaidsData> {
 public:
  CareerRaidsDataManager();
  static std::vector<MasterRow<CareerRaidsData>> MakeList() { return AllDataToArray(); }
  static MasterRow<CareerRaidsData> GetOpeningDataInside1Year();   // that tours now, and leaves within a year
};

// What a league means for the club: its class, and the points that lead to the next one. Ids are those of career_leagues.
struct LeaguesData : DataBasis {
  int id = 0;
  std::string name;
  int stadium_type = 0, league_class = 0, next_class = 0, league_level = 0, regulation_id = 0;
  std::string opponent_npc_club_ids;
  int npc_matching_count = 0;
  std::string league_awards;
  int league_award_goal_token = 0, promotion_point = 0, match_point_cost = 0;
  int award_win_club_exp = 0, award_lose_club_exp = 0, award_draw_club_exp = 0;
  int award_win_footballer_exp = 0, award_lose_footballer_exp = 0, award_draw_footballer_exp = 0;
  int award_win_goal_token = 0, award_lose_goal_token = 0, award_draw_goal_token = 0;
  std::string drop_award_items;
  int drop_rate = 0;
  std::string panel_image;
  int panel_image_assetbundle_no = 0;
  std::string background_image;
  int background_image_assetbundle_no = 0;
  FIELDS(id, name, stadium_type, league_class, next_class, league_level, regulation_id, opponent_npc_club_ids,
         npc_matching_count, league_awards, league_award_goal_token, promotion_point, match_point_cost,
         award_win_club_exp, award_lose_club_exp, award_draw_club_exp, award_win_footballer_exp,
         award_lose_footballer_exp, award_draw_footballer_exp, award_win_goal_token, award_lose_goal_token,
         award_draw_goal_token, drop_award_items, drop_rate, panel_image, panel_image_assetbundle_no, background_image,
         background_image_assetbundle_no)

  std::vector<OpponentGameNpcClubId> opponent_npc_club_id_data;
  void AfterSetup();
  int ThanksFor(int difference) const {   // in goal tokens, for a match that ended so many goals apart
    return difference > 0 ? award_win_goal_token : difference < 0 ? award_lose_goal_token : award_draw_goal_token;
  }
};
class LeaguesDataManager : public ManagerBase<LeaguesDataManager, LeaguesData> {
 public:
  LeaguesDataManager();
  static std::vector<MasterRow<LeaguesData>> MakeList(int league_id);   // that one, or nothing
  static std::vector<MasterRow<LeaguesData>> MakeListAll() { return AllDataToArray(); }
  static MasterRow<LeaguesData> GetNext(int league_id);   // the one that the club goes up to; none: the road ends there
};

}  // namespace game
