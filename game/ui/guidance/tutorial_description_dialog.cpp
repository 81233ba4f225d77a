#include "game/ui/guidance/tutorial_description_dialog.h"

#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/back_button.h"
#include "game/platform/sound.h"
#include "game/ui/dialogs/dialog_manager.h"
#include "game/ui/guidance/simple_tutorial_dialog.h"
#include "game/ui/widgets/scroll/page_scroll_rect.h"

namespace game {

COMPONENT(PageObject, engine::Component, e_activeObject)
COMPONENT(TutorialDescriptionDialog, Dialog, e_okButton, e_leftButton, e_rightButton, e_picture, e_marker, e_scroller,
          e_scrollSnapTime, OnClickButtonOK, OnClickLeft, OnClickRight, OnDragEnd)

TutorialDescriptionDialog& TutorialDescriptionDialog::Open(Callback callback) {
  return DialogManager::Instance().Open<TutorialDescriptionDialog>(
      DialogCallType::SimpleTutorial, DialogCanvas::BackDialog, "Guidance/TutorialDescriptionDialog",
      std::move(callback), [](TutorialDescriptionDialog&) {});
}

void TutorialDescriptionDialog::Enter() {
  e_okButton->SetActive(false);
  const int pages = AddPages();
  if (pages == 0) return OnClickButtonOK();
  e_scroller->ePageNum = pages;
  e_scroller->ePageWith = e_picture->RectSize().x;
  e_scroller->eMoveTime = e_scrollSnapTime;
  e_scroller->eFlickTime = 1;
  e_scroller->InitLockWindow(0);
}
int TutorialDescriptionDialog::AddPages() {
  SimpleTutorialsDataManager::LoadIfEmpty();
  const auto pages = SimpleTutorialsDataManager::GetSimpleTutorialsDataGroup(
      SimpleTutorial::Define::SimpleTutorialGroup::GAME_SUMMARY_GUIDE);
  for (auto& page : pages) {
    engine::GameObject& picture = e_picture->Clone(e_picture->parent());
    picture.GetBelow<engine::RawImage>()->SetTexture(LoadIcon(*page));
    picture.GetBelow<engine::Text>()->SetText(page->text);
    picture.SetActive(true);
    e_scroller->ePageContents.push_back(&picture);
    engine::GameObject& marker = e_marker->Clone(e_marker->parent());
    marker.SetActive(true);
    e_scroller->ePageIconOn.push_back(marker.Get<PageObject>()->e_activeObject);
  }
  return static_cast<int>(pages.size());
}

void TutorialDescriptionDialog::OnFrame() {
  if (e_scroller->GetCurrentPage() != shown_page_) ShowArrows();
  BackButtonManager::Instance().BackButtonProc(&object(), [] {});
}
void TutorialDescriptionDialog::ShowArrows() {
  shown_page_ = e_scroller->GetCurrentPage();
  e_leftButton->SetActive(shown_page_ > 0);
  e_rightButton->SetActive(shown_page_ + 1 < e_scroller->ePageNum);
  OnDragEnd();
}
void TutorialDescriptionDialog::OnDragEnd() {
  e_okButton->SetActive(e_scroller->GetCurrentPage() + 1 == e_scroller->ePageNum);
}
void TutorialDescriptionDialog::OnClickLeft() { e_scroller->GoToLeft(); }
void TutorialDescriptionDialog::OnClickRight() { e_scroller->GoToRight(); }
void TutorialDescriptionDialog::OnClickButtonOK() {
  if (m_result != Result::NONE) return;
  Sound::PlayDecideSE();
  m_result = Result::OK;
  Finish(static_cast<int>(m_result));
}

}  // namespace game
