#include "game/ui/widgets/scroll/page_scroll_rect.h"

#include "engine/core/component.h"
#include "engine/motion/tween.h"
#include "game/platform/sound.h"
#include "game/ui/widgets/rects.h"

namespace game {

COMPONENT(PageScrollRect, engine::ScrollView, ePageWith, ePageNum, eMoveTime, eFlickTime, ePageIconOn, ePageContents,
          CanDrag, OnDragEndEvent, GoToRight, GoToLeft, ValueChange)

static void Click() {
  if (Sound::mIsSoundLoad) Sound::PlayDecideSE();
}

void PageScrollRect::OnStart() {
  if (ePageNum == int(ePageIconOn.size())) ShowIcons();
  ShowFirstPage();
}
engine::Task<> PageScrollRect::ShowFirstPage() {   // once its pages have been laid out, also if it is hidden by then
  auto hidden = content;
  if (!hidden) co_return;
  hidden->SetActive(false);
  co_await engine::NextFrame();
  if (hidden) hidden->SetActive(true);
}

void PageScrollRect::InitLockWindow(int page) {
  mLookWindow = page;
  Turn(0);
}
void PageScrollRect::GoToRight() {
  if (mLookWindow >= ePageNum - 1) return;
  ++mLookWindow;
  Turn(eMoveTime);
  Click();
}
void PageScrollRect::GoToLeft() {
  if (mLookWindow < 1) return;
  --mLookWindow;
  Turn(eMoveTime);
  Click();
}
void PageScrollRect::Turn(float seconds) {
  float to = ePageNum > 1 ? mLookWindow / float(ePageNum - 1) : 0;
  engine::StopTweens(object());
  StopMovement();
  if (seconds <= 0) ValueChange(to);
  else engine::TweenValue(object(), NormalizedPosition().x, to, [this](float at) { ValueChange(at); },
                          {.seconds = seconds, .ease = engine::Ease::OutQuad});
  ShowIcons();
}
void PageScrollRect::ValueChange(float position) { SetNormalizedPosition({position, NormalizedPosition().y}); }
void PageScrollRect::ShowIcons() {
  for (size_t i = 0; i < ePageIconOn.size(); ++i) if (ePageIconOn[i]) ePageIconOn[i]->SetActive(int(i) == mLookWindow);
}

void PageScrollRect::OnBeginDrag(engine::Touch& touch) {
  if (!CanDrag) return;
  engine::StopTweens(object());
  mDragBeginPos = engine::Touches::ToLocal(object(), touch.position);
  mStartTime = engine::Clock::unscaled;
  ScrollView::OnBeginDrag(touch);
}
void PageScrollRect::OnDrag(engine::Touch& touch) {
  if (CanDrag) ScrollView::OnDrag(touch);
}
void PageScrollRect::OnEndDrag(engine::Touch& touch) {
  if (!CanDrag) return;
  float way = engine::Touches::ToLocal(object(), touch.position).x - mDragBeginPos.x, distance = std::abs(way);
  bool flicked = distance > ePageWith * 0.1f && engine::Clock::unscaled - mStartTime < eFlickTime;
  if (flicked || (ePageNum > 0 && distance > ePageWith / ePageNum)) {
    if (way > 0) mLookWindow = std::max(0, mLookWindow - 1);
    else mLookWindow = std::min(ePageNum - 1, mLookWindow + 1);
  }
  ScrollView::OnEndDrag(touch);
  Turn(eMoveTime);
  OnDragEndEvent.Fire();
}

void PageScrollRect::AdjustPageSettingsFromScreenWidth() {
  if (ePageNum <= 0 || ePageContents.empty() || !content) return;
  ePageWith = object().RectSize().x;
  SetRectSize(*content, {ePageWith * ePageNum, content->RectSize().y});
  float first = -(ePageWith * ePageNum - ePageWith) / 2;
  auto put = [](engine::GameObject& page, float x) { page.SetPosition({x, page.placement().position.y}); };
  put(*content, first);
  for (size_t i = 0; i < ePageContents.size(); ++i) if (ePageContents[i]) put(*ePageContents[i], first + ePageWith * i);
}

}  // namespace game
