#include "game/ui/widgets/slide_toggle.h"

#include "engine/core/component.h"
#include "engine/motion/tween.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/ui/widgets/rects.h"

namespace game {

COMPONENT(SlideToggle, engine::Component, e_titleText, e_baseImage, e_onBaseColor, e_offBaseColor, e_slideObject,
          e_objectSlideDuration, e_colorChangeDuration)

engine::Toggle* SlideToggle::Toggle() const { return Get<engine::Toggle>(); }
bool SlideToggle::IsOn() const { return Toggle() && Toggle()->on; }
void SlideToggle::UpdateText(const std::string& title) {
  if (e_titleText) e_titleText->SetText(title);
}

void SlideToggle::Setup(bool isOn, const std::string& title) {
  UpdateText(title);
  InitializeData();
  auto* toggle = Toggle();
  if (!toggle) return;
  toggle->Set(isOn);
  if (!std::exchange(listens_, true))
    toggle->changed.Add(this, [this](const engine::Argument& is_on) { OnToggleValueChanged(is_on.number != 0); });
  toggle->changed.Fire({.number = double(toggle->on)});
}
void SlideToggle::InitializeData() {
  if (!e_baseImage || !e_slideObject) return;
  float spare = e_baseImage->object().RectSize().x - e_slideObject->RectSize().x;
  m_slideEndPointAbs = std::max(0.f, spare / 2);
}
void SlideToggle::ChangeToggle(bool isOn) {
  if (auto* toggle = Toggle()) toggle->Set(isOn);
}

void SlideToggle::OnToggleValueChanged(bool isOn) {
  static constexpr engine::Ease kEase = engine::Ease::OutQuad;
  if (e_slideObject) {
    engine::StopTweens(*e_slideObject);
    float to = isOn ? -m_slideEndPointAbs : m_slideEndPointAbs;
    engine::TweenValue(*e_slideObject, e_slideObject->LocalPosition().x, to, [knob = e_slideObject](float x) {
      engine::Vec3 at = knob->LocalPosition();
      SetLocalPosition(*knob, {x, at.y, at.z});
    }, {.seconds = e_objectSlideDuration, .ease = kEase});
  }
  if (e_baseImage) {
    engine::StopTweens(e_baseImage->object());
    engine::TweenValue(e_baseImage->object(), 0.f, 1.f, [self = engine::Ref(this)](float share) {
      if (self) self->ChangeToggleBaseColor(share);
    }, {.seconds = e_colorChangeDuration, .ease = kEase});
  }
  m_isOnReactiveProperty.Set(isOn);
}
void SlideToggle::ChangeToggleBaseColor(float progress) {
  if (e_baseImage)
    e_baseImage->SetColor(engine::Between(e_baseImage->color, IsOn() ? e_onBaseColor : e_offBaseColor, progress));
}

}  // namespace game
