#pragma once
// A picture of what is on in the shop, or with items. It is chosen when its screen opens, and hidden when there is none.
#include "engine/core/component.h"
#include "game/data/tables/banner_tables.h"

namespace engine { class RawImage; }

namespace game {

class ShopBannerManager : public engine::Component {
 public:
  engine::Ref<engine::RawImage> e_BackgroundImage;
  ShopBannerData::DisplayType displayType = ShopBannerData::DisplayType::NONE;
  void Describe(engine::Fields& fields) override;

 private:
  void OnStart() override;
};

}  // namespace game
