#include "game/ui/guidance/assistant_words.h"

#include "game/data/tables/assistant_tables.h"
#include "game/features.h"
#include "game/session/game_state_manager.h"
#include "game/ui/dialogs/dialog_manager.h"

namespace game {

std::string AssistantName() {
  const bool has_club = GameStateManager::mUserData.mValue() != nullptr;
  const auto assistant = has_club ? AssistantDataManager::GetFromItemId(ask::assistant.chosen()) : nullptr;
  return assistant ? assistant->name : "";
}
void AssistantSays(std::string_view text_key, engine::Callback<void()> closed) {
  AssistantSays(AssistantName(), GameStateManager::GetAssistantMessage(text_key), std::move(closed));
}
void AssistantSays(const std::string& title, const std::string& words, engine::Callback<void()> closed) {
  DialogManager::Instance().CallSecretaryDialog(title, words, std::move(closed));
}

}  // namespace game
