#include "game/ui/footballers/long_short_click.h"

#include "engine/core/component.h"
#include "game/ui/footballers/long_short_selection_manager.h"
#include "game/ui/widgets/find_interface.h"

namespace game {

using engine::DragHandler;
using engine::Touch;

COMPONENT(LongShortClick, engine::Component)

PlayerPanelBase* LongShortClick::Panel() const { return Get<PlayerPanelBase>(); }
bool LongShortClick::CanClick() const {
  auto* panel = Panel();
  return panel && panel->CanBePressed().value_or(mClickable);
}

void LongShortClick::OnDown(Touch& touch) {
  if (!CanClick()) return;
  down_at_ = engine::Clock::unscaled;
  finger_ = touch.finger;
  is_down_ = can_be_short_ = true;
}
// Both places as they lie now: the list may have moved since.
bool LongShortClick::IsStill() const {
  for (auto& touch : engine::Touches::Now())
    if (touch.finger == finger_) {
      const auto way = engine::Touches::ToLocal(object(), touch.position) - engine::Touches::ToLocal(object(), touch.start);
      return way.Length() < LONG_PRESS_R;
    }
  return false;
}
void LongShortClick::OnFrame() {
  if (!is_down_ || engine::Clock::unscaled - down_at_ <= LONG_PRESS_TIME) return;
  can_be_short_ = false;
  if (!CanClick() || !IsStill()) return;
  is_down_ = false;
  if (mSelectionMgr) mSelectionMgr->LongPress(*Panel());
}
void LongShortClick::OnClick(Touch&) {
  if (std::exchange(can_be_short_, false) && CanClick() && mSelectionMgr) mSelectionMgr->ShortPress(*Panel());
}

void LongShortClick::OnBeginDrag(Touch& touch) {
  can_be_short_ = false;
  FindInterface::DoParentEventSystemHandler(object(), &DragHandler::OnBeginDrag, touch);
}
void LongShortClick::OnDrag(Touch& touch) {
  FindInterface::DoParentEventSystemHandler(object(), &DragHandler::OnDrag, touch);
}
void LongShortClick::OnEndDrag(Touch& touch) {
  FindInterface::DoParentEventSystemHandler(object(), &DragHandler::OnEndDrag, touch);
}

}  // namespace game
