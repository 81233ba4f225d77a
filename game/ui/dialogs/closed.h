#pragma once
// A step waits for a dialog that it has opened, whichever way that ends:
//
//   AwardDialog::Open(title, message, awards, {});
//   co_await Closed(DialogCallType::Award);
#include "engine/core/step.h"
#include "game/ui/dialogs/dialog_manager.h"

namespace game {

inline engine::Task<> Closed(DialogCallType kind) {
  co_await engine::Until([kind] { return !DialogManager::Instance().IsExist(kind); });
}

}  // namespace game
