#pragma once
// A message whose answer a step waits for:
//
//   if (co_await Answer({.text = question, .buttons = BaseDialog::ButtonType::YesNo}) == BaseDialog::Result::Yes) ...
#include "engine/core/step.h"
#include "game/ui/dialogs/dialog_manager.h"

namespace game {

struct Question {
  std::string text;
  BaseDialog::ButtonType buttons = BaseDialog::ButtonType::Ok;
  MessageOptions options;
  std::string left, right;   // names of those buttons, where there are such
};
// Waits its turn while another message is open. Close, when it was closed without an answer.
engine::Task<BaseDialog::Result> Answer(Question question);

}  // namespace game
