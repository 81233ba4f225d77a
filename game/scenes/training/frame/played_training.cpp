#include "game/scenes/training/frame/played_training.h"

#include <algorithm>

#include "game/data/say.h"
#include "game/net/server_error.h"
#include "game/session/game_state_manager.h"
#include "game/ui/dialogs/answer.h"

namespace game {

using engine::Task;

std::vector<PlayedTraining::Kept> PlayedTraining::kept_;

static Task<bool> WantsToSendAgain() {
  co_return co_await Answer({.text = Say("MSG_MINIGAME_D_UNSAVED"),
                             .buttons = BaseDialog::ButtonType::LeftRight,
                             .left = Say("MSG_MINIGAME_B_LATER"),
                             .right = Say("MSG_COMMON_B_RETRY")}) == BaseDialog::Result::Right;
}

// Otherwise it may come later: the server is closed, say, or another phone plays the club now.
static bool HasBeenSeen(ResultCode refusal) {
  using enum ResultCode;
  static constexpr ResultCode kOthers[] = {WrongStatusCode, SessionError, Maintenance, ClientVersionError, UserAlreadyExists};
  return std::ranges::count(kOthers, refusal) == 0;
}

void PlayedTraining::Forget(const std::string& key) {
  std::erase_if(kept_, [&](const Kept& kept) { return kept.played.transaction_key == key; });
}
Task<PlayedTraining::Footballer> PlayedTraining::Save(PlayedTraining played, bool asks) {
  Forget(played.transaction_key);
  kept_.push_back({played, GameStateManager::m_userId});
  const auto proofs = DailyTrainingStatus::Prove(played.transaction_key, played.score, played.actions);
  for (;;) {
    const auto save = std::make_shared<SaveDailyTrainingApiRequester>(played.training_id, played.transaction_key,
                                                                      played.footballer, played.score, played.actions, proofs);
    if (co_await AskQuietly(save, asks)) {
      Forget(played.transaction_key);
      GameStateManager::OverwriteOwnedFootballerData(*save->mUserFootballer);
      co_return save->mUserFootballer;
    }
    if (HasBeenSeen(save->mResultCode)) {
      Forget(played.transaction_key);
      co_await Answer({.text = ErrorOf(save->mResultCode, save->mErrorMessage).message});
      co_return nullptr;
    }
    if (!asks || !co_await WantsToSendAgain()) co_return nullptr;
  }
}
Task<bool> PlayedTraining::SaveKept(bool asks) {
  bool has_saved = false;
  const std::vector waiting = kept_;
  for (const Kept& kept : waiting) {
    if (kept.club != GameStateManager::m_userId) continue;
    const size_t before = kept_.size();
    has_saved |= co_await Save(kept.played, asks) != nullptr;
    if (kept_.size() == before) break;   // nobody answers: the others can wait as well
  }
  co_return has_saved;
}

}  // namespace game
