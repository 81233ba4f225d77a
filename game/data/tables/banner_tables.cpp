#include "game/data/tables/banner_tables.h"

#include <algorithm>

#include "game/data/string_format.h"

namespace game {

MASTER_TABLE(TopBannerDataManager, .name = "top_banners", .by_language = true)
MASTER_TABLE(ShopBannerDataManager, .name = "shop_banners")
MASTER_TABLE(BannerTypesDataManager, .name = "banner_types")

void TopBannerData::AfterSetup() {
  text = Utility::WithLineBreaks(text);
  if (display_type != DisplayType::FOOTBALLER) return;
  m_uniform.shirt_id = shirt;
  m_uniform.pants_id = pants;
  m_uniform.socks_id = socks;
  m_uniform.shoes_id = shoes;
  m_uniform.gloves_id = gloves;
}
bool TopBannerData::IsDisplayCountdown() const {
  return is_display_countdown == 1 &&
         GameTime::IsWithinTheTime(time_zone_type, countdown_display_start_at, countdown_display_end_at);
}
std::vector<TopBannerDataManager::Row> TopBannerDataManager::GetShownList(int club_level) {
  auto shown = Where([=](const TopBannerData& row) {
    return row.IsOkRegionGroup() && (row.limit_level == 0 || club_level <= row.limit_level) &&
           GameTime::IsWithinTheTime(row.time_zone_type, row.start_at, row.end_at);
  });
  std::ranges::stable_sort(shown, {}, [](auto& row) { return row->seq; });
  return shown;
}

MasterRow<ShopBannerData> ShopBannerDataManager::GetShown(ShopBannerData::DisplayType place) {
  return First([=](const ShopBannerData& row) {
    return row.IsOkRegionGroup() && row.display_type != ShopBannerData::DisplayType::NONE && row.display_type == place &&
           GameTime::IsWithinTheTime(row.time_zone_type, row.start_at, row.end_at);
  });
}

std::string BannerTypesData::LoadIcon() const {
  return Utility::StringFormat("bundles/banner{0}/{1}", assetbundle_no, file_name);
}

}  // namespace game
