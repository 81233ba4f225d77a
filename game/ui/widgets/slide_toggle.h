#pragma once
// What a Toggle beside it shows: a knob that slides from end to end, on a base in the colour of the state.
//
//   sound->Setup(saved.sound);   // as its page opens: nothing slides yet
#include "engine/core/object.h"

namespace engine { class Image; class Toggle; }

namespace game {

class SlideToggle : public engine::Component {
 public:
  void Setup(bool isOn);
  void ChangeToggle(bool isOn);
  bool IsOn() const;

  engine::Ref<engine::Image> e_baseImage;
  engine::Color e_onBaseColor, e_offBaseColor;
  engine::Ref<engine::GameObject> e_slideObject;   // the knob: at its base's left end while it is on
  float e_objectSlideDuration = 0.12f, e_colorChangeDuration = 0.12f;   // seconds
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override;
  void OnEnable() override { ShowState(); }
  void OnToggleValueChanged();
  void ShowState();
  float EndPoint() const;
  const engine::Color& BaseColor() const { return IsOn() ? e_onBaseColor : e_offBaseColor; }
  engine::Toggle* Toggle() const;
};

}  // namespace game
