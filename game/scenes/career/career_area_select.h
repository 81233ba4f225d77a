#pragma once
// Career's first page: the areas of the world tour and the special ones, the leagues of each, and the way into a league,
// or on with the one that is under way. A new club is led to its first league at once.
#include "engine/core/step.h"
#include "game/app/career/career_data_manager.h"

namespace engine { class ScrollView; class Text; class Toggle; }

namespace game {

class CareerEntry;

class CareerAreaSelect : public engine::Component {
 public:
  static inline int InitializeArea = CareerDataManager::INVALID;   // what it is to begin with, once

  void OnTour(bool on);
  void OnSpecial(bool on);
  void SwitchDifficulty(int step);      // -1: easier; beyond the ends it begins anew
  void OnButtonClickBack();             // from leagues to areas, and from there home
  void OnTryAgain();

  engine::Ref<engine::Text> title, words, difficulty_name;
  engine::Ref<engine::GameObject> picture, difficulty, difficulty_picture, content, again;
  engine::Ref<engine::Toggle> tour, special;
  engine::Ref<engine::ScrollView> list;
  engine::Ref<CareerEntry> entry;       // copied for each
  void Describe(engine::Fields& fields) override;

 private:
  using Type = CareerDataManager::Type;
  void OnEnable() override;
  engine::Step<> Begin();
  engine::Step<> GoOnWith(int area_id);
  engine::Step<> LeadToFirstLeague();
  engine::Step<> OpenArea(int area_id);
  engine::Step<> ChooseLeague(AreaParam league);
  engine::Step<> LeaveLeague(AreaParam league);
  engine::Step<> Look(AreaParam league);
  void Choose(const AreaParam& chosen);
  void Do(engine::Step<> work) { work_ = std::move(work); }
  bool IsBusy() const { return work_.running(); }
  void ChooseType(Type type);
  void ShowAreas();
  void ShowLeagues(int area_id);
  void ShowList(const std::vector<AreaParam>& entries);
  void ShowArea(int area_id);
  void ShowDifficulty();
  void OfferToTryAgain();
  bool HasClosed(const AreaParam& chosen) const;

  engine::Step<> work_;                 // one thing at a time
  int mode_ = 0;                        // the difficulty; 0: none yet
  bool shows_leagues_ = false, listens_ = false;
};

}  // namespace game
