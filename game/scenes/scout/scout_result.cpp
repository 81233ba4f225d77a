#include "game/scenes/scout/scout_result.h"

#include <algorithm>

#include "engine/core/component.h"
#include "engine/scene/templates.h"
#include "engine/ui/layout.h"
#include "engine/ui/text.h"
#include "game/data/constants.h"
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
#include "game/ui/rewards/kept_in_box.h"
#include "game/ui/widgets/ui_button.h"

namespace game {

COMPONENT(ScoutResult, engine::Component, cards, e_singleResultFootballer, single_item, full, e_oKButton, e_retryButton,
          again_button, finger, e_showReviewMinRarityId)

static CardFacts FactsOf(const Newcomer& newcomer) {
  CardFacts facts = CardFacts::Of(*newcomer.footballer);
  facts.risen_from = newcomer.risen_from;
  facts.nationality = 0;   // his rise has its place
  return facts;
}

// Where he or it is to be found now; empty: where one looks anyway.
static std::string GetPayeeText(int place) {
  static constexpr std::pair<const char*, const char*> kPlaces[] = {
      {"ADD_FOOTBALLER_TO_USER_FOOTBALLER", "MSG_COMMON_B_RESERVE"}, {"ADD_FOOTBALLER_TO_CLUB_HOUSE", "MSG_COMMON_B_CLUBHOUSE"},
      {"ADD_FOOTBALLER_TO_PRESENT_BOX", "MSG_COMMON_T_PRESENTBOX"},  {"ADD_FOOTBALLER_TO_PRESENT_BOX2", "MSG_COMMON_T_PRESENTBOX"}};
  for (auto& [name, words] : kPlaces) if (GameConstantDataManager::Get(name)->intValue == place) return Say(words);
  return "";
}

void ScoutResult::Show(const GachaTrip& trip, const GachaSchedulesData* scout) {
  ShowCards(trip);
  const int house = GameConstantDataManager::Get("ADD_FOOTBALLER_TO_CLUB_HOUSE")->intValue;
  const int guests = std::ranges::count(trip.newcomers, house, &Newcomer::place);
  full->object().SetActive(guests > 0);
  full->SetText(Say("MSG_GACHARESULT_T_SQUAD_FULL", guests));
  SetAgain(scout != nullptr, scout && Messanger::scouts[scout->id].tries > 0);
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

static void Tell(engine::GameObject& newcomer, const std::string& place) {
  newcomer.Find("Place")->Get<engine::Text>()->SetText(place);
}
void ScoutResult::ShowThing(const GachaResult& thing) {
  single_item->Show(thing.TargetValue, thing.Cnt);
  const bool has_no_room = KeptInBox::CountOf({thing.TargetType, thing.TargetValue, thing.Cnt}) > 0;
  Tell(single_item->object(), has_no_room ? Say("MSG_COMMON_T_PRESENTBOX") : "");
}
void ScoutResult::ShowCards(const GachaTrip& trip) {
  for (auto& card : cards_) if (card && card.Get() != e_singleResultFootballer.Get()) card->object().Destroy();
  cards_.clear();
  const bool is_one = trip.newcomers.size() == 1, is_thing = trip.newcomers.empty() && !trip.results.empty();
  e_singleResultFootballer->object().SetActive(is_one);
  single_item->object().SetActive(is_thing);
  if (is_thing) ShowThing(trip.results[0]);
  for (const Newcomer& newcomer : trip.newcomers) {
    cards_.push_back(is_one ? e_singleResultFootballer.Get() : engine::Create<FootballerCard>("Scout/Newcomer", cards.Get()));
    cards_.back()->Show(FactsOf(newcomer));
    Tell(cards_.back()->object(), GetPayeeText(newcomer.place));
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
