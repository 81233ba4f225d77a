#include "game/scenes/scout/scout_detail.h"

#include "engine/core/component.h"
#include "engine/scene/templates.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/data/say.h"
#include "game/models/owned_footballer_data.h"
#include "game/scenes/scout/met_footballer.h"
#include "game/scenes/scout/scout_banner_view.h"
#include "game/scenes/scout/scout_messanger.h"
#include "game/scenes/scout/scout_steps.h"
#include "game/scenes/scout/trip_price.h"
#include "game/ui/guidance/assistant_words.h"
#include "game/ui/kit/footballer_card.h"
#include "game/ui/menu/menu_common.h"
#include "game/ui/widgets/ui_button.h"

namespace game {

COMPONENT(ScoutDetail, engine::Component, e_scoutBannerView, e_lineup, finger, e_costInfoText, e_costItemNumText, held,
          e_costItemImage, e_detailButton)

void ScoutDetail::SetGachaId(int schedule_id) {
  m_gachaId = schedule_id;
  e_scoutBannerView->Setup(GachaSchedulesDataManager::Get(schedule_id).get());
  ShowPickups();
  ShowPrice();
}
void ScoutDetail::ShowPrice() {
  const auto scout = GachaSchedulesDataManager::Get(m_gachaId);
  const TripPrice price = scout ? PriceOf(*scout) : TripPrice();
  e_costInfoText->SetText(Say("MSG_GACHA_T_MAIN_11") + Say("MSG_GACHA_T_MAIN_12"));
  price.ShowIcon(*e_costItemImage);
  e_costItemNumText->SetText(price.Words());
  const int tries = Messanger::scouts[m_gachaId].tries;
  held->SetText(tries > 0 ? Say("MSG_GACHA_T_TRIES", tries) : price.Held());
}

void ScoutDetail::ShowPickups() {
  for (auto& card : cards_) if (card) card->object().Destroy();
  cards_.clear();
  const auto scout = GachaSchedulesDataManager::Get(m_gachaId);
  if (!scout) return;
  for (const PickupUnits& pickup : scout->pickup_units_data) {
    auto* card = engine::Create<FootballerCard>("Kit/CardLarge", e_lineup.Get());
    const MetFootballer footballer = MeetFootballer(
        {.TargetType = pickup.target_type, .TargetValue = pickup.target_value, .Cnt = OwnedFootballerData::LEVEL_1});
    if (!footballer) continue;
    CardFacts facts = CardFacts::Of(*footballer);
    facts.nationality = 0;
    card->Show(facts);
    ShowProfileOnPress(*card, footballer);
    cards_.push_back(card);
  }
}

void ScoutDetail::Guide() {
  const bool is_first = ScoutSteps::IsFirst();
  MenuCommon::Instance().SetRayCasterEnable(!is_first);
  e_detailButton->SetInteractable(!is_first);
  finger->SetActive(is_first && has_spoken_);
  if (!is_first || std::exchange(has_spoken_, true)) return;
  AssistantSays("MSG_TUTORIAL_S_SECRETARY00030", {this, [this] { finger->SetActive(true); }});
}

}  // namespace game
