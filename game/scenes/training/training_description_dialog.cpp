/*
 * Shows how one training game is played as a row of pages to scroll through, each with a picture
 * and its words. Enter looks everything up by e_gameType, so the callback in Open has to set that
 * first. It then fills the scroll rect with copies of a hidden page and a hidden marker. From
 * there the scroll rect holds the current page; OnFrame only watches it and sets the arrows anew
 * when it has changed.
 */
#include "game/scenes/training/training_description_dialog.h"

#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/back_button.h"
#include "game/data/constants.h"
#include "game/data/say.h"
#include "game/platform/sound.h"
#include "game/ui/dialogs/dialog_manager.h"
#include "game/ui/guidance/tutorial_description_dialog.h"
#include "game/ui/widgets/scroll/page_scroll_rect.h"

namespace game {

COMPONENT(TrainingDescriptionDialog, Dialog, e_pageScrollRect, e_page, e_marker, e_closeButton, e_leftButton, e_rightButton,
          e_titleText, e_scrollSnapTime, OnFinish, OnClickLeft, OnClickRight)

using Define = DailyTrainingDefine;

TrainingDescriptionDialog& TrainingDescriptionDialog::Open(Define::GameType game) {
  return DialogManager::Instance().Open<TrainingDescriptionDialog>(
      DialogCallType::Base, DialogCanvas::Dialog, "Training/Description", {},
      [=](TrainingDescriptionDialog& dialog) { dialog.e_gameType = game; });
}

void TrainingDescriptionDialog::Enter() {
  e_titleText->SetText(Say(Define::m_GameTitleList.at(e_gameType)));
  // The count, width and times are set before InitLockWindow starts the scroll rect at page 0. The
  // width is that of the template, which all copies share.
  e_pageScrollRect->ePageNum = AddPages();
  e_pageScrollRect->ePageWith = e_page->RectSize().x;
  e_pageScrollRect->eMoveTime = e_scrollSnapTime;
  e_pageScrollRect->eFlickTime = 1;
  e_pageScrollRect->InitLockWindow(0);
}
// Nothing stores the number of pages; it is found by asking for the words of page 1, 2, 3 and so
// on. This relies on Say giving back the key itself when there is no text for it. With words for
// pages 1 to 3, page 4 ends the loop and 3 is returned. A gap in the numbers therefore hides all
// pages after it, and a picture without words isn't shown.
int TrainingDescriptionDialog::AddPages() {   // each picture has its words
  const int game = GameConstantDataManager::Get(Define::m_DailyGameList.at(e_gameType))->intValue;
  const std::string folder = Utility::StringFormat(Define::RESOURCE_PATH_BASE_GAME_PIC, game);
  for (int page = 1;; ++page) {
    const std::string key = Utility::StringFormat(Define::MESSAGE_ID_BASE_OPERATION, game, page);
    const std::string words = Say(key);
    if (words == key) return page - 1;
    // Two digits at least: page 3 has the picture "/03" in the game's folder.
    AddPage(folder + Utility::StringFormat("/{0:D2}", page), words);
  }
}
void TrainingDescriptionDialog::AddPage(const std::string& picture, const std::string& words) {
  engine::GameObject& page = e_page->Clone(e_page->parent());
  page.GetBelow<engine::Image>()->SetSprite(picture);
  page.GetBelow<engine::Text>()->SetText(words);
  page.SetActive(true);
  // Page and marker are added in the same call, so the same index in ePageContents and ePageIconOn
  // belongs to the same page.
  e_pageScrollRect->ePageContents.push_back(&page);
  engine::GameObject& marker = e_marker->Clone(e_marker->parent());
  marker.SetActive(true);
  e_pageScrollRect->ePageIconOn.push_back(marker.Get<PageObject>()->e_activeObject);
}

void TrainingDescriptionDialog::OnFrame() {
  // shown_page_ starts at -1, so page 0 counts as a change too and the arrows are right from the
  // first frame.
  if (e_pageScrollRect->GetCurrentPage() != shown_page_) ShowArrows();
  BackButtonManager::Instance().BackButtonProc(&object(), [this] { OnFinish(); });
}
void TrainingDescriptionDialog::ShowArrows() {
  shown_page_ = e_pageScrollRect->GetCurrentPage();
  // Of three pages, the first has only the right arrow, the second both, the third only the left.
  // A single page has none.
  e_leftButton->SetActive(shown_page_ > 0);
  e_rightButton->SetActive(shown_page_ + 1 < e_pageScrollRect->ePageNum);
}
void TrainingDescriptionDialog::OnClickLeft() { e_pageScrollRect->GoToLeft(); }
void TrainingDescriptionDialog::OnClickRight() { e_pageScrollRect->GoToRight(); }
void TrainingDescriptionDialog::OnFinish() {
  Sound::PlayCancelSE();
  Finish(static_cast<int>(BaseDialog::Result::Close));
}

}  // namespace game
