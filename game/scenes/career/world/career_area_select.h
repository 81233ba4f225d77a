#pragma once
// Career's first page: the areas of the world tour and the special ones, the leagues of each, and the way into a league,
// or on with the one that is under way. A new club is led to its first league at once.
#include "game/app/career/career_data_manager.h"
#include "game/scenes/career/world/career_area_item_panel.h"
#include "game/scenes/career/world/career_list_switcher.h"

namespace engine { class Toggle; }

namespace game {

class CareerLeftLayout;

class CareerAreaSelect : public engine::Component {
 public:
  void OnTour(bool on);
  void OnSpecial(bool on);
  void OnClickLockButton();             // there are no special areas, or there weren't: it looks, and says why
  void SwitchDifficulty(int step);      // -1: easier; beyond the ends it begins anew
  void OnButtonClickBack();             // from leagues to areas, and from there home
  void OnTryAgain();

  engine::Ref<CareerListSwitcher> m_ListSwitcher;
  engine::Ref<CareerLeftLayout> eLeftLayout;
  engine::Ref<engine::Toggle> tour, special;
  engine::Ref<engine::GameObject> eNewBadgeWorldTour, eNewBadgeSpecialArea, eSpecialAreaLockButton, again;
  void Describe(engine::Fields& fields) override;

 private:
  using Type = CareerDataManager::Type;
  using Button = CareerAreaItemPanel::Button;
  void OnEnable() override;
  engine::Step<> Begin();
  engine::Step<bool> TellOfLastMatch();
  engine::Step<> OpenTab(Type type);
  engine::Step<> OpenSpecialAreas();
  engine::Step<> LeadToFirstLeague();
  void GuideToLeague(bool sees_its_stars) const;
  engine::Step<> OpenArea(int area_id);
  engine::Step<> ChooseLeague(AreaParam league);
  engine::Step<> Retire(AreaParam entry);
  engine::Step<> Look(AreaParam league);
  engine::Step<bool> FetchLeagues(int area_id);
  engine::Task<bool> OfferToGoOn(int area_id);
  void Do(engine::Step<> work) { work_ = std::move(work); }
  bool IsBusy() const { return work_.running(); }

  std::vector<AreaParam> getSeasonData() const;
  bool HasOpenedNewAreas() const;
  void ChooseType(Type type);
  void ChooseArea(int area_id);
  void ShowTabs();
  void ShowAreas();
  void ShowLeagues(int area_id, int start);
  void ShowPanel(CareerAreaItemPanel& panel, const AreaParam& entry);
  void OnPanel(CareerAreaItemPanel& panel, Button button);
  void OfferToTryAgain();
  void ShowAgain();

  engine::Step<> work_;                 // one thing at a time
  int m_selectModeId = 0;               // the difficulty; 0: none yet
  int choices_ = 0;                     // in the list that is shown
  std::optional<int> area_of_leagues_;  // whose leagues are shown; 0: the areas are; none: nothing yet
  bool listens_ = false;                // to the tabs
  std::array<bool, CareerDataManager::MAX> has_offered_{};   // to go on, in this visit
};

}  // namespace game
