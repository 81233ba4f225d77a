#pragma once
// Taps and long presses on panels of a list, which still scrolls under the finger. One selection hears of them all.
#include "engine/ui/touch.h"

namespace game {

class LongShortSelectionManager;
class PlayerPanelBase;

class LongShortClick : public engine::Component,
                       public engine::PressHandler, public engine::ClickHandler, public engine::DragHandler {
 public:
  static constexpr double LONG_PRESS_TIME = 0.5;   // seconds
  static constexpr float LONG_PRESS_R = 34;        // canvas units: a finger that has gone further holds nothing
  static inline bool mClickable = false;           // for panels that don't say it themselves
  static inline engine::Ref<LongShortSelectionManager> mSelectionMgr;
  bool CanClick() const;

  void OnDown(engine::Touch& touch) override;
  void OnUp(engine::Touch&) override { is_down_ = false; }
  void OnClick(engine::Touch& touch) override;
  void OnBeginDrag(engine::Touch& touch) override;
  void OnDrag(engine::Touch& touch) override;
  void OnEndDrag(engine::Touch& touch) override;
  void Describe(engine::Fields& fields) override;

 private:
  void OnFrame() override;
  void OnDisable() override { is_down_ = false; }
  bool IsStill() const;
  PlayerPanelBase* Panel() const;
  bool is_down_ = false, can_be_short_ = false;
  double down_at_ = 0;
  int finger_ = 0;
};

}  // namespace game
