#include "game/ui/items/club_look.h"

#include "game/data/say.h"
#include "game/features.h"
#include "game/net/server_user.h"
#include "game/net/user_requesters.h"
#include "game/session/game_state_manager.h"
#include "game/ui/dialogs/dialog_manager.h"

namespace game {

ClubLook ClubLook::Worn() {
  auto& club = GameStateManager::mUserData.mValue();
  if (!club) return {};
  return {club->emblem_item_id.value_or(0), club->assistant_item_id, club->field_uniform_items,
          club->keeper_uniform_items};
}

static ClubChanges Between(const ClubLook& worn, const ClubLook& wanted) {
  ClubChanges changes;
  if (wanted.emblem != worn.emblem) changes.emblemItemId = wanted.emblem;
  if (wanted.assistant != worn.assistant) changes.assistantItemId = wanted.assistant;
  if (wanted.field != worn.field) changes.fieldUniformItems = GetUserUniformItemSetJsonString(wanted.field);
  if (wanted.keeper != worn.keeper) changes.keeperUniformItems = GetUserUniformItemSetJsonString(wanted.keeper);
  return changes;
}
static bool TellOfMissing(ResultCode code) {   // it was sold meanwhile, on another phone
  static constexpr int kItemIsGone = 24;
  if (code != ResultCode::InvalidItemNotFound && static_cast<int>(code) != kItemIsGone) return false;
  DialogManager::Instance().CallAppliDialogBase(Say("MSG_ERROR_11"), BaseDialog::ButtonType::Ok);
  return true;
}

engine::Task<bool> SaveLook(ClubLook wanted, bool tells) {
  const ClubLook worn = ClubLook::Worn();
  if (wanted == worn) co_return true;
  auto save = std::make_shared<SaveUserApiRequester>(Between(worn, wanted));
  if (!tells) co_await AskQuietly(save);
  else co_await Send<SaveUserApiRequester>(nullptr, save, {
      .onSuccessListener = [](auto&) {}, .onFailureListener = TellOfMissing, .showConnection = true});
  if (!save->mIsSuccess) co_return false;
  ServerUser::TakeUniforms();
  GameStateManager::UpdateUserUniform();
  if (auto& club = GameStateManager::mUserData.mValue()) ask::assistant.choose(*club);
  co_return true;
}

}  // namespace game
