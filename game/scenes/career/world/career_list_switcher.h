#pragma once
// Career's lists, one at a time: areas or leagues, of the world tour or of special areas. It knows how they follow each
// other, how newcomers are revealed and how details open; what they mean, it is told.
//
//   switcher->fill = {this, [this](CareerAreaItemPanel& panel, const AreaParam& entry) { panel.Show(entry, StateOf(entry)); }};
//   switcher->SwitchList({.tab = TabMode::WORLDTOUR, .type = ListType::LEAGUE, .contents = CareerLists::Leagues(area)});
//
// While a list moves, a mask takes the touches on it.
#include "engine/core/callback.h"
#include "engine/core/step.h"
#include "engine/motion/tween.h"
#include "game/app/career/career_records.h"

namespace engine { class ScrollView; }

namespace game {

class CareerAreaItemPanel;

class CareerListSwitcher : public engine::Component {
 public:
  enum class TabMode { INVALID = -1, WORLDTOUR, SPECIALAREA };
  enum class ListType { INVALID = -1, AREA, LEAGUE };
  struct List {
    TabMode tab = TabMode::INVALID;
    ListType type = ListType::INVALID;
    std::vector<AreaParam> contents;
    int start = 0;                   // whose details open in the end; 0: nobody's
    std::vector<int> insert_order;   // newcomers, revealed one after the other
  };
  engine::Callback<void(CareerAreaItemPanel&, const AreaParam&)> fill;   // for each panel, and again with Refresh
  engine::Callback<void(const AreaParam*)> on_detail;                    // whose details are open now; none: nobody's
  engine::Callback<engine::Task<>(AreaParam)> announce;                  // a newcomer, until the player has read it

  void SwitchList(List list);
  void Refresh();                                                     // closes the details: they may have changed
  void Clear();
  void SwitchDetail(CareerAreaItemPanel& panel);                      // opens or closes them; others close meanwhile
  CareerAreaItemPanel* Find(int id) const;
  bool IsMoving() const { return moving_.running(); }
  ListType type() const { return shown_.type; }

  engine::Ref<engine::GameObject> lists, list_template, mask, up, down;   // up, down: there is more that way
  void Describe(engine::Fields& fields) override;

 private:
  struct Kind {
    TabMode tab = TabMode::INVALID;
    ListType type = ListType::INVALID;
  };
  void OnCreate() override;
  void OnDisable() override;
  engine::GameObject& MakeList(const List& list);
  engine::Step<> Move(List list);
  engine::Step<> startOpenTransition(int opened);
  engine::Step<> startListTransition(Kind before);
  engine::Step<> startInsertTransition(int id);
  engine::Step<> expandPanel(engine::Ref<CareerAreaItemPanel> panel);
  engine::Tween JointDetailPanel(CareerAreaItemPanel& panel);
  engine::Tween UnjointDetailPanel();
  void alignExpandedPanelInOfRect(const CareerAreaItemPanel& panel, double seconds);
  void KeepClearOfArrow(const CareerAreaItemPanel& panel);
  void alignExpandedPanelOutOfRect();
  void ShowArrows();
  engine::ScrollView* View() const;

  engine::Ref<engine::GameObject> list_, leaving_;
  engine::Ref<CareerAreaItemPanel> open_;
  Kind shown_;
  engine::Step<> moving_;
};

}  // namespace game
