#include "game/scenes/top/top_banner_pictures.h"

#include <algorithm>

#include "game/data/bundles/load_picture.h"
#include "game/data/tables/assistant_tables.h"
#include "game/data/tables/item_tables.h"
#include "game/models/pc_footballer_data.h"
#include "game/render/avatar/kits.h"
#include "game/ui/widgets/assistant_image.h"

namespace game {

using Type = TopBannerData::DisplayType;

static std::string PathOf(const AssistantData& assistant) {
  if (!assistant.assetbundle_no) return std::string(AssistantImage::RES_FOLDER) + assistant.image;
  return "bundles/assistant" + std::to_string(assistant.assetbundle_no) + "/" + assistant.image;
}
TopBannerPictures::Picture TopBannerPictures::FrontOf(const TopBannerData& banner) {
  if (banner.display_type == Type::ITEM) {
    const auto item = ItemDataManager::Get(banner.display_target_id);
    return item ? LoadPicture(item->LoadIcon()) : nullptr;
  }
  const auto assistant =
      banner.display_type == Type::ASSISTANT ? AssistantDataManager::Get(banner.display_target_id) : nullptr;
  return assistant ? LoadPicture(PathOf(*assistant)) : nullptr;
}
std::optional<PlayerAvatar::AvatarInfomation> TopBannerPictures::FootballerOf(const TopBannerData& banner) {
  const auto footballer =
      banner.display_type == Type::FOOTBALLER ? PcFootballerDataManager::Get(banner.display_target_id) : nullptr;
  if (!footballer) return {};
  PlayerAvatar::AvatarInfomation looks;
  looks.SetInfomation({footballer->GetPersonAvatarInfomation(), banner.m_uniform, UNIFORM_NUMBER, footballer->id},
                      Kit::TriedOn(banner.m_uniform.ToItemSet(), false).image);
  return looks;
}

TopBannerContentHolder TopBannerPictures::Of(const TopBannerDataManager::Row& banner) {
  const std::string behind = "bundles/top_banner" + std::to_string(banner->assetbundle_no) + "/" + banner->image;
  Picture& background = m_backgroundCache[behind];
  if (!background) background = LoadPicture(behind);
  auto [front, is_new] = m_textureCache.try_emplace(banner->id);
  if (is_new) front->second = {.m_Texture = FrontOf(*banner), .m_Footballer = FootballerOf(*banner)};
  front->second.m_Data = banner;
  front->second.m_Background = background;
  return front->second;
}
void TopBannerPictures::KeepOnly(const std::vector<TopBannerDataManager::Row>& banners) {
  std::erase_if(m_textureCache, [&](auto& kept) {
    return std::ranges::none_of(banners, [&](auto& banner) { return banner->id == kept.first; });
  });
}

}  // namespace game
