#include "game/ui/dialogs/answer.h"

namespace game {

static bool IsFree() { return !DialogManager::Instance().IsExistBaseDialog(); }

engine::Task<BaseDialog::Result> Answer(Question question) {
  co_await engine::Until(IsFree);
  auto pressed = std::make_shared<std::optional<int>>();
  const Dialog::Callback take = {engine::kAlways, [pressed](Dialog&, int button) { *pressed = button; }};
  auto& dialogs = DialogManager::Instance();
  if (question.left.empty()) dialogs.CallAppliDialogBase(question.text, question.buttons, take, question.options);
  else dialogs.CallAppliDialogChangeButtonBase(question.text, question.left, question.right, take, question.buttons);
  co_await engine::Until([pressed] { return pressed->has_value() || IsFree(); });
  co_return static_cast<BaseDialog::Result>(pressed->value_or(static_cast<int>(BaseDialog::Result::Close)));
}

}  // namespace game
