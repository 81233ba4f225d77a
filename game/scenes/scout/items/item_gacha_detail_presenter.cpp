#include "game/scenes/scout/items/item_gacha_detail_presenter.h"

#include <algorithm>

#include "engine/core/component.h"
#include "engine/render/texture.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/game_common_manager.h"
#include "game/data/bundles/load_picture.h"
#include "game/data/say.h"
#include "game/data/tables/item_tables.h"
#include "game/scenes/scout/scout_banner_view.h"
#include "game/scenes/scout/trip_price.h"

namespace game {

COMPONENT(ItemGachaPrizePresenter, engine::Component, m_itemIcon, m_prizeName, m_weightText)
COMPONENT(ItemGachaDetailPresenter, engine::Component, m_scrollView, row, m_bannerView, ground, m_costIcon, m_costText, held)

void ItemGachaPrizePresenter::Setup(const ItemGachaPrize* prize) {
  const auto item = prize ? ItemDataManager::Get(prize->unit->target_value) : nullptr;
  m_itemIcon->SetActive(item && GameCommonManager::SetItemImage(m_itemIcon.Get(), item->id));
  for (auto& text : {m_prizeName, m_weightText}) text->object().SetActive(item != nullptr);
  if (!item) return;
  const GachaUnitsData& unit = *prize->unit;
  const float share = prize->total_weight > 0 ? 100.f * unit.weight / prize->total_weight : 0;
  m_prizeName->SetText(Say("ITEM_GACHA_PRIZE_NAME", item->name, unit.cnt_min));
  m_weightText->SetText(Say("ITEM_GACHA_PRIZE_WEIGHT", share));
}

void ItemGachaDetailPresenter::Setup(int schedule_id) {
  m_gachaScheduleId = schedule_id;
  prizes_.clear();
  const auto scout = GachaSchedulesDataManager::GetGachaSchedulesDataWithGroupId(schedule_id);
  const auto step = scout ? scout->GetStep(GachaStepsData::PLANE_STEP) : nullptr;
  int all = 0;
  for (auto& unit : step ? step->GetUnits() : std::vector<MasterRow<GachaUnitsData>>()) {
    prizes_.push_back({unit});
    all += unit->weight;
  }
  for (auto& prize : prizes_) prize.total_weight = all;
  std::ranges::stable_sort(prizes_, {}, [](auto& prize) { return prize.unit->weight; });
  RecycleScrollViewController<ItemGachaPrizePresenter, ItemGachaPrize>(*m_scrollView, *row).Setup(prizes_);
  m_scrollView->ResetPosition();
  m_bannerView->Setup(scout.get());
  if (scout) ColorGround(*scout);
  ShowPrice();
}
void ItemGachaDetailPresenter::ColorGround(const GachaSchedulesData& scout) {
  const auto picture = LoadPicture(scout.BannerPicture());
  const engine::Pixels pixels = picture ? picture->Read() : engine::Pixels();
  if (!pixels) return;
  const uint8_t* edge = pixels.At(0, pixels.height / 2);
  ground->SetColor({edge[0] / 255.f, edge[1] / 255.f, edge[2] / 255.f, 1});
}
void ItemGachaDetailPresenter::ShowPrice() {
  const auto scout = GachaSchedulesDataManager::GetGachaSchedulesDataWithGroupId(m_gachaScheduleId);
  const TripPrice price = scout ? PriceOf(*scout) : TripPrice();
  m_costIcon->SetActive(price.item && GameCommonManager::SetItemImage(m_costIcon.Get(), price.item->id));
  m_costText->SetText(price.Amount());
  held->SetText(price.Held());
}

}  // namespace game
