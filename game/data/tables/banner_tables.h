#pragma once
// Pictures that lead somewhere, for a while: on the home screen, and above shop and bag.
#include "game/data/game_time.h"
#include "game/data/manager_base.h"
#include "game/data/tables/avatar_infomation.h"

namespace game {

struct TopBannerData : DataBasisRegionGroup {
  enum class DisplayType { NONE, FOOTBALLER, ITEM, ASSISTANT };
  int id = 0;
  int assetbundle_no = 0;              // "top_banner" and this number has the picture behind
  std::string image, start_at, end_at;
  std::string link;                    // a scene, a page of ours, or "external://" and an address; empty: nowhere
  int division_id = 0;
  GameTime::TimeZoneType time_zone_type{};
  int limit_level = 0;                 // clubs above this level don't see it; 0: all do
  int is_display_countdown = 0;
  std::string countdown_display_start_at, countdown_display_end_at;
  DisplayType display_type = DisplayType::NONE;   // who or what stands in front
  int display_target_id = 0;
  int unlock_content_id = 0;           // a scene that it leads to is open from this stage on
  int shirt = 0, pants = 0, socks = 0, shoes = 0, gloves = 0;   // what a footballer wears
  int seq = 0;
  std::string text;
  FIELDS_AFTER(DataBasisRegionGroup, id, assetbundle_no, image, start_at, end_at, link, division_id, time_zone_type,
               limit_level, is_display_countdown, countdown_display_start_at, countdown_display_end_at, display_type,
               display_target_id, unlock_content_id, shirt, pants, socks, shoes, gloves, seq, text)

  UniformAvatarInfomation m_uniform;
  void AfterSetup();
  bool IsDisplayCountdown() const;     // now
};
class TopBannerDataManager : public ManagerBase<TopBannerDataManager, TopBannerData> {
 public:
  using Row = MasterRow<TopBannerData>;
  TopBannerDataManager();
  static std::vector<Row> GetShownList(int club_level);   // those for this player that run now, in their order
};

struct ShopBannerData : DataBasisRegionGroup {
  enum class DisplayType { NONE, SHOP, ITEM };
  int id = 0;
  std::string assetbundle, image, start_at, end_at;
  int division_id = 0;
  GameTime::TimeZoneType time_zone_type{};
  DisplayType display_type = DisplayType::NONE;
  FIELDS_AFTER(DataBasisRegionGroup, id, assetbundle, image, start_at, end_at, division_id, time_zone_type, display_type)
};
class ShopBannerDataManager : public ManagerBase<ShopBannerDataManager, ShopBannerData> {
 public:
  ShopBannerDataManager();
  static MasterRow<ShopBannerData> GetShown(ShopBannerData::DisplayType place);   // the first that runs there now
};

struct BannerTypesData : DataBasis {   // of an older kind, which no screen shows
  int id = 0, seq = 0;
  std::string file_name, url, scene_name;
  int type = 0, campaign_type = 0, campaign_target_value = 0, assetbundle_no = 0;
  FIELDS(id, seq, file_name, url, scene_name, type, campaign_type, campaign_target_value, assetbundle_no)
  std::string LoadIcon() const;        // the name of its picture
};
class BannerTypesDataManager : public ManagerBase<BannerTypesDataManager, BannerTypesData> {
 public:
  BannerTypesDataManager();
  static MasterRow<BannerTypesData> GetBannerData(int id) { return Get(id); }
};

}  // namespace game
