#pragma once
// A question about what can't be undone: whoever agrees to it presses a red button.
//
//   if (co_await AnswerForGood({.text = question, .buttons = ButtonType::YesNoClose}) == BaseDialog::Result::Yes) Erase();
#include "game/ui/dialogs/answer.h"

namespace game {

engine::Task<BaseDialog::Result> AnswerForGood(Question question);
void AgreeInRed(engine::GameObject& message);   // one that DialogManager has just opened

}  // namespace game
