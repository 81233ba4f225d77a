#include "game/ui/dialogs/for_good.h"

#include "engine/ui/text.h"

namespace game {

void AgreeInRed(engine::GameObject& message) {
  auto& dialog = *message.Get<BaseDialog>();
  engine::GameObject &green = *dialog.e_buttonYes, &red = *message.FindBelow("ForGood");
  const std::string agree = green.GetBelow<engine::Text>()->text;
  green.SetActive(false);
  red.SetActive(true);
  std::swap(green.name, red.name);   // it takes its place
  dialog.e_buttonYes = &red;
  dialog.SetYesButtonName(agree);
}
engine::Task<BaseDialog::Result> AnswerForGood(Question question) {
  auto& dialogs = DialogManager::Instance();
  co_await engine::Until([&] { return !dialogs.IsExistBaseDialog(); });
  auto answer = Answer(std::move(question));   // opens its dialog at once
  AgreeInRed(dialogs.GetCanvas(DialogCanvas::Dialog).AllBelow<BaseDialog>().back()->object());   // one may just be going
  co_return co_await answer;
}

}  // namespace game
