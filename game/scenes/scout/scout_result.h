#pragma once
// Whom the last trip has brought, the rarest first, and where each is now; of those who were in the club already, how far
// they have risen.
#include <vector>

#include "engine/core/step.h"

namespace engine { class Group; class Text; }

namespace game {

class FootballerCard;
class ItemCell;
class UiButton;
struct GachaResult;
struct GachaSchedulesData;
struct GachaTrip;

class ScoutResult : public engine::Component {
 public:
  void Show(const GachaTrip& trip, const GachaSchedulesData* scout);   // none: he can't be sent again
  void SetAgain(bool can_travel, bool has_tries);                      // whether the same scout may go again
  engine::Task<> AskForReview() const;                                 // of the game, after a happy trip

  engine::Ref<engine::GameObject> cards;                // their parent
  engine::Ref<FootballerCard> e_singleResultFootballer; // in the middle, when he came alone
  engine::Ref<ItemCell> single_item;                    // the same for a thing
  engine::Ref<engine::Text> full;                       // tells how many found no place in the squad
  engine::Ref<UiButton> e_oKButton, e_retryButton, again_button;
  engine::Ref<engine::GameObject> finger;
  int e_showReviewMinRarityId = 5;                      // whoever meets such a footballer may like to tell others
  void Describe(engine::Fields& fields) override;

 private:
  void ShowCards(const GachaTrip& trip);
  void ShowThing(const GachaResult& thing);
  void Guide();
  std::vector<engine::Ref<FootballerCard>> cards_;
};

}  // namespace game
