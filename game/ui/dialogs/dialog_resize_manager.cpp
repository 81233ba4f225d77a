#include "game/ui/dialogs/dialog_resize_manager.h"

#include "engine/ui/scroll_view.h"
#include "engine/ui/text.h"

namespace game {

COMPONENT(DialogResizeManager, engine::Component, eDialog, eFeald, eText, eScrollRect, eTextWidthLow,
          eTextWidthHigh, eTextHeightLow, eTextHeightHigh, InputFieldHeight)

void DialogResizeManager::OnStart() {
  if (!eDialog || !eFeald || !eText) return;
  if (isInputField) {
    engine::Placement raised = eFeald->placement();
    raised.size.y -= InputFieldHeight;
    raised.position.y += InputFieldHeight * (1 - raised.pivot.y);
    eFeald->Place(raised);
  }
  mDiffWidth = -eFeald->placement().size.x;
  mDiffHeight = -eFeald->placement().size.y;
  started_ = true;
  ScrollToTop();
}

void DialogResizeManager::Fit() {
  if (!started_ || !eDialog || !eText) return;
  float width = std::clamp(eText->PreferredWidth(), eTextWidthLow, eTextWidthHigh);
  float height = eText->PreferredHeight(width) + TEXT_MARGIN_Y;
  eText->object().SetSize({width, height});
  Scroll(height > eTextHeightHigh);
  eDialog->SetSize({mDiffWidth + width, mDiffHeight + std::clamp(height, eTextHeightLow, eTextHeightHigh)});
}
void DialogResizeManager::Scroll(bool on) {
  if (eScrollRect && eScrollRect->enabled() != on) {
    eScrollRect->Enable(on);
    if (!on) eText->object().SetPosition({});
  }
}
void DialogResizeManager::ScrollToTop() {
  Fit();   // the message may be new
  if (eScrollRect && eScrollRect->active()) eScrollRect->SetNormalizedPosition({0, 1});
}

}  // namespace game
