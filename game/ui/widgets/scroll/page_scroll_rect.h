#pragma once
// Pages side by side, one of them in view. A drag or a flick turns to the next one, and so do buttons.
#include "engine/core/step.h"
#include "engine/ui/scroll_view.h"

namespace game {

class PageScrollRect : public engine::ScrollView {
 public:
  void InitLockWindow(int page);   // there at once
  void GoToRight();
  void GoToLeft();
  int GetCurrentPage() const { return mLookWindow; }   // from 0; 1 until somebody says otherwise
  void AdjustPageSettingsFromScreenWidth();   // pages as wide as the view, side by side
  void ValueChange(float position);           // 0: the first page, 1: the last

  engine::Event OnDragEndEvent;
  bool CanDrag = true;

  float ePageWith = 0;      // canvas units
  int ePageNum = 0;
  float eMoveTime = 0.2f;   // seconds
  float eFlickTime = 0.2f;  // a drag that is quicker is a flick
  std::vector<engine::Ref<engine::GameObject>> ePageIconOn, ePageContents;   // one for each page

  void OnBeginDrag(engine::Touch& touch) override;
  void OnDrag(engine::Touch& touch) override;
  void OnEndDrag(engine::Touch& touch) override;
  void Describe(engine::Fields& fields) override;

 private:
  void OnStart() override;
  engine::Task<> ShowFirstPage();
  void Turn(float seconds);
  void ShowIcons();
  int mLookWindow = 1;
  engine::Vec2 mDragBeginPos;
  double mStartTime = 0;
};

}  // namespace game
