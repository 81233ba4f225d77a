#include "game/ui/guidance/simple_tutorial_dialog.h"

#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/back_button.h"
#include "game/data/bundles/load_picture.h"
#include "game/data/say.h"
#include "game/data/string_format.h"
#include "game/platform/sound.h"
#include "game/ui/dialogs/dialog_manager.h"

namespace game {

COMPONENT(SimpleTutorialDialog, Dialog, e_nextButton, e_okButton, e_image, e_text, e_pageText, OnClickButtonNext,
          OnClickButtonOK)

std::shared_ptr<engine::Texture> LoadIcon(const SimpleTutorialsData& page) {
  const std::string bundle = Utility::StringFormat(SimpleTutorialsData::BUNDLE_FILE_NAME, page.assetbundle_no);
  return LoadPicture("bundles/" + bundle + "/" + page.image);
}

SimpleTutorialDialog& SimpleTutorialDialog::Open(Group group, Callback callback) {
  return DialogManager::Instance().Open<SimpleTutorialDialog>(
      DialogCallType::SimpleTutorial, DialogCanvas::BackDialog, "Guidance/SimpleTutorialDialog", std::move(callback),
      [group](SimpleTutorialDialog& dialog) { dialog.Init(group); });
}
void SimpleTutorialDialog::Init(Group group) {
  SimpleTutorialsDataManager::LoadIfEmpty();
  m_simpleTutorialsDataList = SimpleTutorialsDataManager::GetSimpleTutorialsDataGroup(group);
  if (!m_simpleTutorialsDataList.empty()) initPage();
}
void SimpleTutorialDialog::Enter() {
  if (m_simpleTutorialsDataList.empty()) setResult(Result::NONE);
}

void SimpleTutorialDialog::initPage() {
  const SimpleTutorialsData& page = *m_simpleTutorialsDataList[m_pageNum];
  e_nextButton->SetActive(!IsLast());
  e_okButton->SetActive(IsLast());
  auto picture = LoadIcon(page);
  e_image->object().SetActive(picture != nullptr);
  e_image->SetTexture(std::move(picture));
  e_text->SetText(Say("MSG_SIMPLETUTORIAL_T_TEXT", page.text));
  e_pageText->SetText(Say("MSG_SIMPLETUTORIAL_T_PAGE", m_pageNum + 1, m_simpleTutorialsDataList.size()));
}

void SimpleTutorialDialog::OnClickButtonNext() {
  if (is_ended_ || IsLast()) return;
  ++m_pageNum;
  initPage();
  Sound::PlayDecideSE();
}
void SimpleTutorialDialog::OnClickButtonOK() {
  if (is_ended_) return;
  Sound::PlayDecideSE();
  setResult(Result::OK);
}
void SimpleTutorialDialog::setResult(Result result) {
  is_ended_ = true;
  m_result = result;
  Finish(static_cast<int>(result));
}
void SimpleTutorialDialog::OnFrame() {
  BackButtonManager::Instance().BackButtonProc(&object(), [this] { IsLast() ? OnClickButtonOK() : OnClickButtonNext(); });
}

}  // namespace game
