#include "game/scenes/training/frame/played_training.h"

#include <algorithm>

#include "engine/core/json.h"
#include "game/data/say.h"
#include "game/net/server_error.h"
#include "game/save/save_data.h"
#include "game/session/game_state_manager.h"
#include "game/ui/dialogs/answer.h"

namespace game {

using engine::Task;

// ---- what waits, on this device

struct PlayedTraining::Kept {
  PlayedTraining played;
  int club = 0;   // that has played it
  FIELDS(played, club)
};
std::vector<PlayedTraining::Kept> PlayedTraining::Waiting() {
  std::vector<Kept> waiting;
  const std::string& saved = SaveDataManager::Data().m_KeptTrainings;
  if (!saved.empty()) engine::FromJson(saved, waiting);
  return waiting;
}
void PlayedTraining::Remember(const std::vector<Kept>& waiting) {
  SaveDataManager::Data().m_KeptTrainings = waiting.empty() ? "" : engine::ToJson(waiting);
  SaveDataManager::Save();
}
void PlayedTraining::Forget(const std::string& key) {
  auto waiting = Waiting();
  if (std::erase_if(waiting, [&](const Kept& kept) { return kept.played.transaction_key == key; })) Remember(waiting);
}

// ---- the way to the server

static Task<bool> WantsToSendAgain() {
  co_return co_await Answer({.text = Say("MSG_MINIGAME_D_UNSAVED"),
                             .buttons = BaseDialog::ButtonType::LeftRight,
                             .left = Say("MSG_MINIGAME_B_LATER"),
                             .right = Say("MSG_COMMON_B_RETRY")}) == BaseDialog::Result::Right;
}

Task<PlayedTraining::Footballer> PlayedTraining::Save(PlayedTraining played, bool asks) {
  Forget(played.transaction_key);
  auto waiting = Waiting();
  waiting.push_back({played, GameStateManager::m_userId});
  Remember(waiting);
  const auto proofs = DailyTrainingStatus::Prove(played.transaction_key, played.score, played.actions);
  for (;;) {
    const auto save = std::make_shared<SaveDailyTrainingApiRequester>(played.training_id, played.transaction_key,
                                                                      played.footballer, played.score, played.actions, proofs);
    if (co_await AskQuietly(save, asks)) {
      Forget(played.transaction_key);
      GameStateManager::OverwriteOwnedFootballerData(*save->mUserFootballer);
      co_return save->mUserFootballer;
    }
    if (!IsAboutWholeGame(save->mResultCode)) {   // else it may come later
      Forget(played.transaction_key);
      co_await Answer({.text = ErrorOf(save->mResultCode, save->mErrorMessage).message});
      co_return nullptr;
    }
    if (!asks) co_return nullptr;
    if (co_await WantsToSendAgain()) continue;
    if (!SaveDataManager::Save()) co_await Answer({.text = Say("MSG_MINIGAME_D_NOT_KEPT")});
    co_return nullptr;
  }
}
Task<bool> PlayedTraining::SaveKept(bool asks) {
  bool has_saved = false;
  for (const Kept& kept : Waiting()) {
    if (kept.club != GameStateManager::m_userId) continue;
    const size_t before = Waiting().size();
    has_saved |= co_await Save(kept.played, asks) != nullptr;
    if (Waiting().size() == before) break;   // nobody answers: the others can wait as well
  }
  co_return has_saved;
}

}  // namespace game
