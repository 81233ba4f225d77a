#pragma once
// A question about what can't be undone: whoever agrees to it presses a red button.
//
//   if (co_await AnswerForGood({.text = question, .buttons = ButtonType::YesNoClose}) == BaseDialog::Result::Yes) Erase();
#include "game/ui/dialogs/answer.h"

namespace game {

inline engine::Task<BaseDialog::Result> AnswerForGood(Question question) {
  question.options.is_for_good = true;
  return Answer(std::move(question));
}

}  // namespace game
