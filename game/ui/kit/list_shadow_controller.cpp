#include "game/ui/kit/list_shadow_controller.h"

#include "engine/core/component.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/slider.h"

namespace game {

using engine::Image;
using engine::Ref;

COMPONENT(ListShadowController, engine::Component, eScrollTrans, eScrollRect, eImageMaskUp, eImageMaskDown,
          eImageMaskLeft, eImageMaskRight, eCanvasGroup, eScrollbar, ground, eStartFade, eIsHorizontal)

static void Hide(const Ref<Image>& mask) {
  if (mask) mask->object().SetActive(false);
}
void ListShadowController::Shade(const Ref<Image>& mask, float strength) {
  if (!mask) return;
  mask->object().SetActive(true);
  mask->SetColor(ground.WithAlpha(std::clamp(strength, 0.f, 1.f)));
}

void ListShadowController::OnStart() {
  for (auto& mask : {eImageMaskUp, eImageMaskDown, eImageMaskLeft, eImageMaskRight}) Hide(mask);
  if (eCanvasGroup) eCanvasGroup->blocks_touches = false;
  if (eStartFade <= 0) eStartFade = FADE_SPAN;
}
void ListShadowController::OnLateFrame() { eIsHorizontal ? ShadeHorizontal() : ShadeVertical(); }

void ListShadowController::ShadeVertical() {
  bool fits = !eScrollbar || !eScrollbar->object().active() || eScrollbar->size >= 1;
  if (fits || !eScrollTrans) return Hide(eImageMaskUp), Hide(eImageMaskDown);
  float height = eScrollTrans->RectSize().y, passed = height * (1 - eScrollbar->value);
  Shade(eImageMaskUp, passed / eStartFade);
  Shade(eImageMaskDown, (height - passed) / eStartFade);
}
void ListShadowController::ShadeHorizontal() {
  float width = eScrollRect ? eScrollRect->object().RectSize().x : 0;
  bool fits = !eScrollRect || !eScrollRect->content || eScrollRect->content->RectSize().x <= width;
  if (fits) return Hide(eImageMaskLeft), Hide(eImageMaskRight);
  float passed = width * eScrollRect->NormalizedPosition().x;
  Shade(eImageMaskLeft, passed / eStartFade);
  Shade(eImageMaskRight, (width - passed) / eStartFade);
}

}  // namespace game
