#pragma once
// A question with three answers, and Cancel, which the back key presses too. It fades in, at most one at a time.
//
//   ThreeButtonDialog::Show({.info = text, .btn1 = a, .btn2 = b, .btn3 = c, .callback = [](int) { return true; }});
#include <string>

#include "engine/core/component.h"

namespace engine { class Animator; class Text; }

namespace game {

class ThreeButtonDialog : public engine::Component {
 public:
  using ButtonClickCallback = engine::Callback<bool(int button)>;   // 0 to 2, -1 for Cancel; true closes the dialog
  struct stThreeButtonDialogParam {
    std::string title;   // for whoever made it: the dialog has no place for one
    std::string info, btn1, btn2, btn3;
    bool tapWait = false;   // comes only after a tap on the screen
    ButtonClickCallback callback;
  };
  static void Show(stThreeButtonDialogParam param);   // does nothing while there is one
  ThreeButtonDialog& Init(stThreeButtonDialogParam param);

  void OnButtonClick(int button);
  void OnButtonClickCancel() { OnButtonClick(-1); }
  void OnButtonClickScreen();
  void InAnimation();    // both clips call these, at their beginning and end
  void OutAnimation();

  engine::Ref<engine::Animator> e_anim;
  engine::Ref<engine::GameObject> e_ScreenButton;
  engine::Ref<engine::Text> e_textInfo, e_textBtn1, e_textBtn2, e_textBtn3;
  void Describe(engine::Fields& fields) override;

 private:
  enum class DialogState { IN, FADE_IN, OUT, FADE_OUT, NONE, DESTROY };
  void OnCreate() override;
  void OnFrame() override;
  void OnDestroy() override;
  static inline engine::Ref<ThreeButtonDialog> s_ExistDialog;
  DialogState m_state = DialogState::IN;
  stThreeButtonDialogParam m_param;
  bool m_waitScreenTap = false;
};

}  // namespace game
