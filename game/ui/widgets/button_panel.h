#pragma once
// The tutorial's spotlight.
#include "engine/core/event.h"
#include "engine/ui/touch.h"

namespace game {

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

}  // namespace game
