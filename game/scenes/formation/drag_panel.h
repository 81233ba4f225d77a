#pragma once
// The card that follows a finger over the formation screen. Panels that it can be dropped on are framed while the finger
// is over them; who rests there for a moment sees both footballers beside each other.
//
//   drag->on_drop = {this, [this](PlayerPanel& dragged, PlayerPanelBase& target, Drop drop) { return Change(...); }};
//   drag->InitLink();
#include "engine/core/callback.h"
#include "engine/core/stream.h"
#include "game/scenes/formation/drop_rules.h"
#include "game/ui/footballers/drag_and_drop.h"

namespace game {

class MemberComparisonUiPresenter;
class PlayerPanel;

class DragPanel : public DragBase {
 public:
  engine::Callback<bool(PlayerPanel& dragged, PlayerPanelBase& target, Drop drop)> on_drop;   // true: it was taken
  engine::Callback<void(PlayerPanelBase& panel)> on_tap;
  engine::Callback<bool(PlayerPanel& dragged, PlayerPanelBase& target)> may_drop;   // as a guide allows; none: all may
  engine::Stream<PlayerPanel*> mOnBeginDrag;
  engine::Stream<PlayerPanel*, bool> mOnEndDrag;                                 // and whether the drop was taken

  bool m_isClubHouseMode = false;      // reserves alone, to the club house
  void PutDown();                      // he stays where he was, as when the screen is left

  engine::Ref<PlayerPanel> ePanel;     // the card itself
  engine::Ref<engine::GameObject> frame;
  engine::Ref<MemberComparisonUiPresenter> eChangeWindow;
  double eOverlapTime = 0.2;           // seconds

  void OnClick(engine::Touch& touch, engine::GameObject& panel) override;
  void OnPointerEnter(engine::Touch& touch, engine::GameObject& panel) override;
  void OnPointerExit(engine::Touch& touch, engine::GameObject& panel) override;
  void OnBeginDrag(engine::Touch& touch, engine::GameObject& panel) override;
  void OnEndDrag(engine::Touch& touch, engine::GameObject& panel) override;
  bool IsRouteToParent(engine::Touch& touch, engine::GameObject& panel) override;
  void Describe(engine::Fields& fields) override;

 private:
  void OnFrame() override;
  void SetTargetPanel(PlayerPanelBase& target, Drop drop);
  void ResetTarget();
  void Land(PlayerPanelBase& place, bool is_home);

  engine::Ref<PlayerPanel> dragged_;
  engine::Ref<PlayerPanelBase> target_;
  Drop drop_ = Drop::None;
  double rest_ = 0;                    // seconds until both are compared; 0: they are, or needn't be
  engine::Tween landing_;
};

}  // namespace game
