#pragma once
// Fits a dialog's frame to its message. What is too long for the tallest frame scrolls.
#include "engine/core/component.h"

namespace engine { class ScrollView; class Text; }

namespace game {

class DialogResizeManager : public engine::Component {
 public:
  static constexpr float TEXT_MARGIN_Y = 10;
  void SetInputFieldEnable(bool on) { isInputField = on; }   // before its first frame
  void ScrollToTop();

  // The frame; within it the field that shows the message; the message itself.
  engine::Ref<engine::GameObject> eDialog, eFeald;
  engine::Ref<engine::Text> eText;
  engine::Ref<engine::ScrollView> eScrollRect;
  float eTextWidthLow = 590, eTextWidthHigh = 1088, eTextHeightLow = 86, eTextHeightHigh = 400;
  float InputFieldHeight = 125;   // what a field to write in takes, below the message
  void Describe(engine::Fields& fields) override;

 private:
  void OnStart() override;
  void OnLateFrame() override { Fit(); }
  void Fit();
  void Scroll(bool on);
  bool isInputField = false, started_ = false;
  float mDiffWidth = 0, mDiffHeight = 0;   // between the frame and the message
};

}  // namespace game
