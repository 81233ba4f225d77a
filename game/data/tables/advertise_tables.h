#pragma once
// The scenes that play by themselves while nobody touches the title, and the boards around the pitch.
#include <array>

#include "game/data/game_time.h"
#include "game/data/manager_base.h"
#include "game/data/tables/avatar_infomation.h"

namespace game {

// Who may play a part, and in which kit.
struct Footballers : UniformItemSet {
  int pc_footballer_id = 0;
  FIELDS_AFTER(UniformItemSet, pc_footballer_id)
};

struct AdvertiseDemoData : DataBasisRegionGroup {
  static constexpr int SEQ_RANDOM_PLAY = 0;
  int id = 0, division_id = 0;   // division_id: 0 is every one
  std::string demo_scene_name;
  int seq = 0;
  std::string pc_footballer_id1, pc_footballer_id2, pc_footballer_id3, pc_footballer_id4, pc_footballer_id5;
  std::string pc_footballer_id6, pc_footballer_id7, pc_footballer_id8, pc_footballer_id9, pc_footballer_id10;
  std::string pc_footballer_id_keeper;
  GameTime::TimeZoneType time_zone_type{};
  std::string start_at, end_at;
  FIELDS_AFTER(DataBasisRegionGroup, id, division_id, demo_scene_name, seq, pc_footballer_id1, pc_footballer_id2,
               pc_footballer_id3, pc_footballer_id4, pc_footballer_id5, pc_footballer_id6, pc_footballer_id7,
               pc_footballer_id8, pc_footballer_id9, pc_footballer_id10, pc_footballer_id_keeper, time_zone_type,
               start_at, end_at)

  std::array<std::vector<Footballers>, 11> pc_footballers;   // those columns; the keeper comes last
  void AfterSetup();
};
class AdvertiseDemoDataManager : public ManagerBase<AdvertiseDemoDataManager, AdvertiseDemoData> {
 public:
  AdvertiseDemoDataManager();
  std::vector<MasterRow<AdvertiseDemoData>> GetDataList(int division_id);   // those to be shown now
  static void SettingUniformAvatarInfomation(UniformAvatarInfomation& worn, const Footballers& footballer,
                                             PlayerAvatarType type);         // the number stays
};

struct AdvertiseTextData : DataBasisRegionGroup {
  int id = 0, division_id = 0;
  int seq = 0;   // 0: in any order
  std::string text;
  GameTime::TimeZoneType time_zone_type{};
  std::string start_at, end_at;
  FIELDS_AFTER(DataBasisRegionGroup, id, division_id, seq, text, time_zone_type, start_at, end_at)
};
class AdvertiseTextDataManager : public ManagerBase<AdvertiseTextDataManager, AdvertiseTextData> {
 public:
  AdvertiseTextDataManager();
  // Adds those to be shown now to either list; without a list, they are left out.
  static void GetMessageDataList(int division_id, std::vector<std::string>* in_any_order,
                                 std::vector<std::string>* in_this_order);
};

}  // namespace game
