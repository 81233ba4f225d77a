#include "game/scenes/scout/scout_result.h"

#include <algorithm>

#include "engine/core/component.h"
#include "engine/scene/templates.h"
#include "engine/ui/layout.h"
#include "engine/ui/text.h"
#include "game/data/say.h"
#include "game/data/tables/gacha_tables.h"
#include "game/scenes/scout/met_footballer.h"
#include "game/scenes/scout/scout_messanger.h"
#include "game/scenes/scout/scout_steps.h"
#include "game/ui/dialogs/review_utility.h"
#include "game/ui/guidance/assistant_words.h"
#include "game/ui/kit/footballer_card.h"
#include "game/ui/kit/item_cell.h"
#include "game/ui/menu/menu_common.h"
#include "game/ui/widgets/label.h"
#include "game/ui/widgets/ui_button.h"

namespace game {

COMPONENT(ScoutResult, engine::Component, cards, e_singleResultFootballer, single_item, full, e_oKButton, e_retryButton,
          again_button, finger, e_showReviewMinRarityId)

static CardFacts FactsOf(const Newcomer& newcomer) {
  CardFacts facts = CardFacts::Of(*newcomer.footballer);
  facts.risen_from = newcomer.risen_from;
  facts.nationality = 0;   // his rise has its place
  facts.is_in_deck = newcomer.is_in_club_house;   // its ribbon says here where he waits
  return facts;
}

void ScoutResult::Show(const GachaTrip& trip, const GachaSchedulesData* scout) {
  ShowCards(trip);
  const int guests = std::ranges::count(trip.newcomers, true, &Newcomer::is_in_club_house);
  full->object().SetActive(guests > 0);
  full->SetText(Say("MSG_GACHARESULT_T_SQUAD_FULL", guests));
  SetAgain(scout != nullptr, scout && scout->retry_num > 0);
  Guide();
}
void ScoutResult::SetAgain(bool can_travel, bool has_tries) {
  again_button->object().SetActive(can_travel);
  e_retryButton->object().SetActive(can_travel && has_tries);
}

// One row is larger, and in the middle.
static void Arrange(engine::GameObject& cards, size_t count) {
  const bool is_row = count <= 5;
  auto& grid = *cards.Get<engine::GridGroup>();
  grid.spacing.x = is_row ? 20 : 78;
  grid.padding = is_row ? engine::Padding{0, 0, 82, 10} : engine::Padding{0, 0, 16, 10};
  cards.SetScale(is_row ? engine::Vec3{1.32f, 1.32f, 1} : engine::Vec3{1, 1, 1});
  cards.MarkChanged();
}

void ScoutResult::ShowCards(const GachaTrip& trip) {
  for (auto& card : cards_) if (card && card.Get() != e_singleResultFootballer.Get()) card->object().Destroy();
  cards_.clear();
  const bool is_one = trip.newcomers.size() == 1, is_thing = trip.newcomers.empty() && !trip.results.empty();
  e_singleResultFootballer->object().SetActive(is_one);
  single_item->object().SetActive(is_thing);
  if (is_thing) single_item->Show(trip.results[0].TargetValue, trip.results[0].Cnt);
  for (const Newcomer& newcomer : trip.newcomers) {
    cards_.push_back(is_one ? e_singleResultFootballer.Get() : engine::Create<FootballerCard>("Kit/CardLarge", cards.Get()));
    cards_.back()->Show(FactsOf(newcomer));
    auto& ribbon = *cards_.back()->in_deck->GetBelow<Label>();
    ribbon.textId = "MSG_SQUAD_B_CLUB_HOUSE";
    ribbon.UpdateView();
    ShowProfileOnPress(*cards_.back(), newcomer.footballer);
  }
  Arrange(*cards, cards_.size());
}

// New clubs are led on from here: there is one way, which everybody has to take once.
void ScoutResult::Guide() {
  const bool is_guided = ScoutSteps::IsGuided();
  MenuCommon::Instance().SetRayCasterEnable(!is_guided);
  finger->SetActive(false);
  if (!is_guided) return;
  SetAgain(false, false);
  AssistantSays("MSG_TUTORIAL_S_SECRETARY00040", {this, [this] { finger->SetActive(true); }});
}

engine::Task<> ScoutResult::AskForReview() const {
  const bool is_happy = std::ranges::any_of(cards_, [this](auto& card) { return card->facts().rarity >= e_showReviewMinRarityId; });
  if (is_happy && !ScoutSteps::IsGuided())
    co_await ReviewUtility::ShowReviewRequest(ReviewRequestData::EReviewRequestPoint::GetHighClassPlayer);
}

}  // namespace game
