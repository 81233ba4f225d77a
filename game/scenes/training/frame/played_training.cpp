#include "game/scenes/training/frame/played_training.h"

#include "game/data/say.h"
#include "game/net/server_error.h"
#include "game/session/game_state_manager.h"
#include "game/ui/dialogs/answer.h"

namespace game {

using engine::Task;

std::optional<PlayedTraining::Kept> PlayedTraining::kept_;

static Task<bool> WantsToSendAgain() {
  co_return co_await Answer({.text = Say("MSG_MINIGAME_D_UNSAVED"),
                             .buttons = BaseDialog::ButtonType::LeftRight,
                             .left = Say("MSG_MINIGAME_B_LATER"),
                             .right = Say("MSG_COMMON_B_RETRY")}) == BaseDialog::Result::Right;
}

void PlayedTraining::Forget(const PlayedTraining& settled) {
  if (kept_ && kept_->played.transaction_key == settled.transaction_key) kept_.reset();
}
Task<PlayedTraining::Footballer> PlayedTraining::Save(PlayedTraining played, bool asks) {
  kept_ = Kept{played, GameStateManager::m_userId};
  for (;;) {
    const auto save = std::make_shared<SaveDailyTrainingApiRequester>(played.training_id, played.transaction_key,
                                                                      played.footballer, played.score, played.actions);
    if (co_await AskQuietly(save, asks)) {
      Forget(played);
      GameStateManager::OverwriteOwnedFootballerData(*save->mUserFootballer);
      co_return save->mUserFootballer;
    }
    const bool is_refused = save->mResultCode != ResultCode::WrongStatusCode && save->mResultCode != ResultCode::SessionError;
    if (is_refused) {
      Forget(played);
      co_await Answer({.text = ErrorOf(save->mResultCode, save->mErrorMessage).message});
      co_return nullptr;
    }
    if (!asks || !co_await WantsToSendAgain()) co_return nullptr;
  }
}
Task<PlayedTraining::Footballer> PlayedTraining::SaveKept(bool asks) {
  const auto kept = kept_;
  co_return kept && kept->club == GameStateManager::m_userId ? co_await Save(kept->played, asks) : nullptr;
}

}  // namespace game
