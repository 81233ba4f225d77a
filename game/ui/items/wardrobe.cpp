#include "game/ui/items/wardrobe.h"

#include "engine/core/component.h"
#include "engine/ui/button.h"
#include "game/app/game_common_manager.h"
#include "game/app/session/game_state_manager.h"
#include "game/net/server_user.h"
#include "game/net/user_requesters.h"
#include "game/platform/sound.h"
#include "game/ui/dialogs/dialog_manager.h"
#include "game/ui/items/fitting_room.h"
#include "game/ui/profile/say.h"

namespace game {

COMPONENT(InventoryPanelManager, InventoryPanelManagerBase, eButton, ClickOK, ClickCancel)
COMPONENT(UniformPanelManager, InventoryPanelManager, room, OnFilter)
COMPONENT(EmblemPanelManager, InventoryPanelManager, e_previewImage)

static const UserData& Club() {
  static const UserData nobody;
  auto& club = GameStateManager::mUserData.mValue();
  return club ? *club : nobody;
}

// ---- trying on

void InventoryPanelManager::Initialize() {
  PreviewInit();
  ShowPreview();
  eButton->SetActive(false);
}
void InventoryPanelManager::Show() {
  ShowPreview();
  Refresh();
  eButton->SetActive(IsTryingOn());
}
void InventoryPanelManager::ClickCancel() {
  Sound::PlayCancelSE();
  PreviewInit();
  Show();
}

static bool TellOfMissing(ResultCode code) {   // it was sold meanwhile, on another phone
  static constexpr int kItemIsGone = 24;
  if (code != ResultCode::InvalidItemNotFound && static_cast<int>(code) != kItemIsGone) return false;
  DialogManager::Instance().CallAppliDialogBase(Say("MSG_ERROR_11"), BaseDialog::ButtonType::Ok);
  return true;
}
engine::Step<> InventoryPanelManager::Save() {
  Sound::PlayDecideSE();
  ClubChanges changes;
  Choose(changes);
  auto save = std::make_shared<SaveUserApiRequester>(changes);
  co_await Send<SaveUserApiRequester>(nullptr, save, {
      .onSuccessListener = [](auto&) {}, .onFailureListener = TellOfMissing, .showConnection = true});
  if (save->mIsSuccess) {
    ServerUser::TakeUniforms();
    GameStateManager::UpdateUserUniform();
  }
  PreviewInit();
  Show();
}

// ---- kits

static int UniformItemSet::*PlaceOf(ItemAvatarPartType part) {
  switch (part) {
    case ItemAvatarPartType::SHIRT: return &UniformItemSet::shirt_item_id;
    case ItemAvatarPartType::TROUSERS: return &UniformItemSet::pants_item_id;
    case ItemAvatarPartType::SOCKS: return &UniformItemSet::socks_item_id;
    default: return nullptr;
  }
}
bool UniformPanelManager::IsListed(const ItemData& item) const {
  return item.category == ItemCategoryId::AVATAR && item.avatar_part_type == part_;
}
void UniformPanelManager::OnFilter(int part) {
  const auto wanted = static_cast<ItemAvatarPartType>(part);
  if (wanted == part_) return;
  Sound::PlayDecideSE();
  part_ = wanted;
  ListAgain();
}
void UniformPanelManager::PreviewInit() {
  static_cast<UniformItemSet&>(m_previewFieldUniform) = Club().field_uniform_items;
  static_cast<UniformItemSet&>(m_previewKeeperUniform) = Club().keeper_uniform_items;
}
void UniformPanelManager::ShowPreview() {
  room->Dress(m_previewFieldUniform, m_previewKeeperUniform, m_isFieldUniformChanged);
}
bool UniformPanelManager::IsTryingOn() const {
  return m_previewFieldUniform != Club().field_uniform_items || m_previewKeeperUniform != Club().keeper_uniform_items;
}
void UniformPanelManager::Mark(InventoryItem& item) const {
  const auto place = PlaceOf(item.row->avatar_part_type);
  const bool is_field = item.row->avatar_player_type == PlayerAvatarType::FieldPlayer;
  const UniformItemSet &field = m_previewFieldUniform, &keeper = m_previewKeeperUniform;
  const UniformItemSet& tried_on = is_field ? field : keeper;
  const UniformItemSet& worn = is_field ? Club().field_uniform_items : Club().keeper_uniform_items;
  item.IsSelected = worn.*place == item.row->id;
  item.IsSelecting = !item.IsSelected && tried_on.*place == item.row->id;
}
// What is tapped once more is taken off again.
void UniformPanelManager::Tap(InventoryItem& item) {
  const auto place = PlaceOf(item.row->avatar_part_type);
  m_isFieldUniformChanged = item.row->avatar_player_type == PlayerAvatarType::FieldPlayer;
  UniformItemSet &field = m_previewFieldUniform, &keeper = m_previewKeeperUniform;
  UniformItemSet& tried_on = m_isFieldUniformChanged ? field : keeper;
  const UniformItemSet& worn = m_isFieldUniformChanged ? Club().field_uniform_items : Club().keeper_uniform_items;
  tried_on.*place = item.IsSelecting ? worn.*place : item.row->id;
  Show();
}
void UniformPanelManager::Choose(ClubChanges& changes) const {
  if (m_previewFieldUniform != Club().field_uniform_items)
    changes.fieldUniformItems = GetUserUniformItemSetJsonString(m_previewFieldUniform);
  if (m_previewKeeperUniform != Club().keeper_uniform_items)
    changes.keeperUniformItems = GetUserUniformItemSetJsonString(m_previewKeeperUniform);
}

// ---- emblems

static int WornEmblem() { return Club().emblem_item_id.value_or(0); }
bool EmblemPanelManager::IsListed(const ItemData& item) const { return item.category == ItemCategoryId::EMBLEM; }
void EmblemPanelManager::PreviewInit() { tried_on_ = WornEmblem(); }
void EmblemPanelManager::ShowPreview() { GameCommonManager::SetEmblemItemImage(e_previewImage.Get(), tried_on_); }
bool EmblemPanelManager::IsTryingOn() const { return tried_on_ != WornEmblem(); }
void EmblemPanelManager::Mark(InventoryItem& item) const {
  item.IsSelected = item.row->id == WornEmblem();
  item.IsSelecting = !item.IsSelected && item.row->id == tried_on_;
}
void EmblemPanelManager::Tap(InventoryItem& item) {
  tried_on_ = item.IsSelecting ? WornEmblem() : item.row->id;
  Show();
}
void EmblemPanelManager::Choose(ClubChanges& changes) const { changes.emblemItemId = tried_on_; }

}  // namespace game
