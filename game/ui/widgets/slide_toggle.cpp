#include "game/ui/widgets/slide_toggle.h"

#include "engine/core/component.h"
#include "engine/motion/tween.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"

namespace game {

COMPONENT(SlideToggle, engine::Component, e_baseImage, e_onBaseColor, e_offBaseColor, e_slideObject,
          e_objectSlideDuration, e_colorChangeDuration)

engine::Toggle* SlideToggle::Toggle() const { return Get<engine::Toggle>(); }
bool SlideToggle::IsOn() const { return Toggle()->on; }
void SlideToggle::ChangeToggle(bool isOn) { Toggle()->Set(isOn); }
void SlideToggle::Setup(bool isOn) {
  ChangeToggle(isOn);
  ShowState();
}
void SlideToggle::OnCreate() {
  Toggle()->changed.Add(this, [this] { OnToggleValueChanged(); });
}

float SlideToggle::EndPoint() const {
  const float room = e_baseImage->object().RectSize().x - e_slideObject->RectSize().x, end = std::max(0.f, room / 2);
  return IsOn() ? -end : end;
}
void SlideToggle::ShowState() {
  engine::StopTweens(*e_slideObject);
  engine::StopTweens(e_baseImage->object());
  e_slideObject->SetPosition({EndPoint(), 0});
  e_baseImage->SetColor(BaseColor());
}
void SlideToggle::OnToggleValueChanged() {
  static constexpr engine::Ease kEase = engine::Ease::OutQuad;
  engine::StopTweens(*e_slideObject);
  engine::StopTweens(e_baseImage->object());
  engine::MoveTo(*e_slideObject, {EndPoint(), 0}, {.seconds = e_objectSlideDuration, .ease = kEase});
  engine::TweenValue(e_baseImage->object(), e_baseImage->color, BaseColor(),
                     [base = e_baseImage](const engine::Color& color) { base->SetColor(color); },
                     {.seconds = e_colorChangeDuration, .ease = kEase});
}

}  // namespace game
