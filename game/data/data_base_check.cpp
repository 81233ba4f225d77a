#include "game/data/data_base_check.h"

#include "engine/core/step.h"
#include "game/data/say.h"
#include "game/features.h"

namespace game {

constexpr int kKeyNotFound = 25000;

struct DataBaseCheckSteps {
  // Until the player has read it: somebody may close the message before that.
  static engine::Task<> failedDialogAndResetGame() {
    struct Over {   // also when the game ends first
      ~Over() { DataBaseCheck::failed_ = false; }
    } over;
    while (true) {
      co_await engine::NextFrame{};
      if (!DataBaseCheck::failed_ || !ask::scenes.may_interrupt()) co_return;
      ask::waiting.show_circle(false);
      if (!ask::dialogs.is_error_open()) ask::dialogs.tell_error(DataBaseCheck::m_failedString, [] {
        DataBaseCheck::failed_ = false;
        ask::session.go_to_title();
      });
    }
  }
};

void DataBaseCheck::Failed() {
  m_failedString = Say("MSG_MASTERGET_D_ERROR_KEYNOTFOUND", kKeyNotFound);
  if (!std::exchange(failed_, true)) DataBaseCheckSteps::failedDialogAndResetGame();
}
bool DataBaseCheck::IsFailed() { return failed_; }

}  // namespace game
