#pragma once
// What stands around buttons: the shade while one is pressed, and the tutorial's spotlight.
#include "engine/core/event.h"
#include "engine/ui/touch.h"

namespace game {

// Shows something over a control while a finger is on it. Without `e_PressedObject` it is the child "PressBlack".
class ButtonFilter : public engine::Component, public engine::PressHandler {
 public:
  engine::Ref<engine::GameObject> e_PressedObject;
  void OnDown(engine::Touch& touch) override;
  void OnUp(engine::Touch& touch) override;
  void Describe(engine::Fields& fields) override;

 protected:
  void OnCreate() override;
  void OnDisable() override;
  virtual void Init() {}

 private:
  void Shade(bool on);
};

// Dims the whole screen and shows copies of some buttons on top, in their places.
class ButtonPanel : public engine::Component {
 public:
  enum class FadeType { NONE, CLEAR, BLACK };
  static constexpr float FADEBLACK_VAL = 0.6f, FADESPEED = 0.05f;   // the dim alpha; a frame's step

  // The copy, for whoever gives it its clicks. `isClear`: nothing is dimmed.
  engine::GameObject& SetButton(const engine::GameObject& button, bool isClear);
  engine::GameObject& SetDragButton(const engine::GameObject& button, bool isClear);   // see ClonesItself
  engine::GameObject& SetObject(const engine::GameObject& object, bool isClear) { return SetButton(object, isClear); }
  void DeleteButton();                  // all copies

  void SetAlpha(float alpha);
  void StartAlphaFade(float alpha);     // at once, but the dim alpha comes in steps
  void SetAlphaFade(FadeType fade);     // from the present alpha

  engine::Ref<engine::GameObject> e_ParentObj;   // with the image that dims; none: the child "Panel"
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override;
  void OnFrame() override;
  engine::GameObject& Put(engine::GameObject& copy, const engine::GameObject& original, bool isClear);
  FadeType m_fadeType = FadeType::NONE;
  float m_fadeAlpha = 0;
};

// A footballer's panel that is copied in its own way.
class ClonesItself {
 public:
  virtual engine::GameObject& Clone() = 0;
 protected:
  ~ClonesItself() = default;
};

class InnerPanelEnable : public engine::Component {   // marks an object
 public:
  void Describe(engine::Fields& fields) override;
};

}  // namespace game
