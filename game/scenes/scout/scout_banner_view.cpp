#include "game/scenes/scout/scout_banner_view.h"

#include "engine/core/component.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/game_common_manager.h"
#include "game/scenes/scout/trip_price.h"

namespace game {

COMPONENT(ScoutBannerView, engine::Component, e_banner, e_title, e_description, e_costNum, e_costIcon)

void ScoutBannerView::Setup(const GachaSchedulesData* scout) {
  e_title->SetText(scout ? scout->name : "");
  e_description->SetText(scout ? scout->GetDescription() : "");
  e_banner->SetActive(scout && GameCommonManager::ChangeImage(e_banner.Get(), scout->BannerPicture()));
  const TripPrice price = scout ? PriceOf(*scout) : TripPrice();
  if (e_costNum) e_costNum->SetText(price.Words());
  if (e_costIcon) price.ShowIcon(*e_costIcon);
}

}  // namespace game
