#pragma once
// The picture book at the end of the first steps: one leafs through it, and may go on from its last page.
#include "engine/core/event.h"
#include "game/ui/dialogs/dialog.h"

namespace game {

class PageScrollRect;

// A mark for each page; the lit one belongs to the page in view.
class PageObject : public engine::Component {
 public:
  engine::Ref<engine::GameObject> e_activeObject;
  void SetEnableActiveObject(bool on) { e_activeObject->SetActive(on); }
  void Describe(engine::Fields& fields) override;
};

class TutorialDescriptionDialog : public Dialog {
 public:
  enum class Result { NONE = -1, OK };
  static TutorialDescriptionDialog& Open(Callback callback);

  void Enter() override;       // without any pages it ends at once
  void OnClickButtonOK();
  void OnClickLeft();
  void OnClickRight();
  void OnDragEnd();            // the way on is there on the last page alone

  engine::Ref<engine::GameObject> e_okButton, e_leftButton, e_rightButton, e_picture, e_marker;   // the last two: templates
  engine::Ref<PageScrollRect> e_scroller;
  float e_scrollSnapTime = 0.5f;   // seconds
  void Describe(engine::Fields& fields) override;

 private:
  void OnFrame() override;
  int AddPages();
  void ShowArrows();
  int shown_page_ = -1;
  Result m_result = Result::NONE;
};

}  // namespace game
