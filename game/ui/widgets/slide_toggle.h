#pragma once
// A switch whose knob slides: to the left for on, to the right for off.
#include <optional>
#include <string>

#include "engine/core/stream.h"

namespace engine { class Image; class Text; class Toggle; }

namespace game {

class SlideToggle : public engine::Component {
 public:
  void Setup(bool isOn, const std::string& title);
  void ChangeToggle(bool isOn);
  void UpdateText(const std::string& title);
  engine::Toggle* Toggle() const;
  bool IsOn() const;

  // The first one also tells the present state.
  engine::StreamValue<bool>& OnValueChangedAsObservable() { return m_isOnReactiveProperty; }
  engine::Stream<bool>& OnValueChangedSkipLatestValueAsObservable() { return m_isOnReactiveProperty.changes(); }

  void InitializeData();                        // after a change of the sizes
  void ChangeToggleBaseColor(float progress);

  engine::Ref<engine::Text> e_titleText;
  engine::Ref<engine::Image> e_baseImage;
  engine::Color e_onBaseColor, e_offBaseColor;
  engine::Ref<engine::GameObject> e_slideObject;
  float e_objectSlideDuration = 0.12f, e_colorChangeDuration = 0.12f;   // seconds
  void Describe(engine::Fields& fields) override;

 private:
  void OnToggleValueChanged(bool isOn);
  engine::StreamValue<bool> m_isOnReactiveProperty;
  float m_slideEndPointAbs = 0;
  bool listens_ = false;
};

}  // namespace game
