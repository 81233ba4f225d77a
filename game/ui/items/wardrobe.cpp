#include "game/ui/items/wardrobe.h"

#include "engine/core/component.h"
#include "game/app/game_common_manager.h"
#include "game/platform/sound.h"
#include "game/session/game_state_manager.h"
#include "game/ui/items/fitting_room.h"
#include "game/ui/widgets/assistant_picture.h"

namespace game {

COMPONENT(InventoryPanelManager, InventoryPanelManagerBase, eButton, ClickOK, ClickCancel)
COMPONENT(UniformPanelManager, InventoryPanelManager, room, OnFilter)
COMPONENT(EmblemPanelManager, InventoryPanelManager, e_previewImage)
COMPONENT(AssistantPanelManager, InventoryPanelManager, picture)

// ---- trying on

static int UniformItemSet::*PlaceOf(ItemAvatarPartType part) {
  switch (part) {
    case ItemAvatarPartType::SHIRT: return &UniformItemSet::shirt_item_id;
    case ItemAvatarPartType::TROUSERS: return &UniformItemSet::pants_item_id;
    default: return &UniformItemSet::socks_item_id;
  }
}
// Where a look has things like this one.
template <class Look> static auto& PieceOf(Look& look, const ItemData& item) {
  if (item.category == ItemCategoryId::EMBLEM) return look.emblem;
  if (item.category == ItemCategoryId::ASSISTANT) return look.assistant;
  auto& kit = item.avatar_player_type == PlayerAvatarType::FieldPlayer ? look.field : look.keeper;
  return kit.*PlaceOf(item.avatar_part_type);
}

void InventoryPanelManager::OnStart() {
  GameStateManager::mUserData.mOnSetup().Subscribe(this, [this](auto&) {   // on the club's page one dresses as well
    if (!active() || given_ || worn_ == ClubLook::Worn()) return;
    look_ = worn_ = ClubLook::Worn();
    Show();
  });
}
void InventoryPanelManager::Initialize() {
  look_ = worn_ = given_ ? *given_ : ClubLook::Worn();
  ShowPreview();
  if (eButton) eButton->SetActive(false);
}
void InventoryPanelManager::Show() {
  ShowPreview();
  Refresh();
  if (eButton) eButton->SetActive(look_ != worn_);
}
// In the squad's tabs what is worn has a mark of its own.
void InventoryPanelManager::Mark(InventoryItem& item) const {
  item.IsSelected = !given_ && PieceOf(worn_, *item.row) == item.row->id;
  item.IsSelecting = !item.IsSelected && PieceOf(look_, *item.row) == item.row->id;
}
// What is tapped once more is taken off again.
void InventoryPanelManager::Tap(InventoryItem& item) {
  PieceOf(look_, *item.row) = item.IsSelecting ? PieceOf(worn_, *item.row) : item.row->id;
  Show();
}
void InventoryPanelManager::ClickCancel() {
  Sound::PlayCancelSE();
  look_ = worn_;
  Show();
}
engine::Step<> InventoryPanelManager::Save() {
  Sound::PlayDecideSE();
  co_await SaveLook(look_);
  look_ = worn_ = ClubLook::Worn();
  Show();
}

// ---- kits

void UniformPanelManager::ShowOnly(PlayerAvatarType whose, ItemAvatarPartType part) {
  only_ = seen_ = whose;
  part_ = part;
}
bool UniformPanelManager::IsListed(const ItemData& item) const {
  return item.category == ItemCategoryId::AVATAR && item.avatar_part_type == part_ &&
         (!only_ || item.avatar_player_type == *only_);
}
void UniformPanelManager::OnFilter(int part) {
  const auto wanted = static_cast<ItemAvatarPartType>(part);
  if (wanted == part_) return;
  Sound::PlayDecideSE();
  part_ = wanted;
  ListAgain();
}
void UniformPanelManager::Tap(InventoryItem& item) {
  seen_ = item.row->avatar_player_type;
  InventoryPanelManager::Tap(item);
}
void UniformPanelManager::ShowPreview() {
  room->Dress({look().field}, {look().keeper}, seen_ == PlayerAvatarType::FieldPlayer);
}

// ---- emblems and assistants

bool EmblemPanelManager::IsListed(const ItemData& item) const { return item.category == ItemCategoryId::EMBLEM; }
void EmblemPanelManager::ShowPreview() { GameCommonManager::SetEmblemItemImage(e_previewImage.Get(), look().emblem); }

bool AssistantPanelManager::IsListed(const ItemData& item) const { return item.category == ItemCategoryId::ASSISTANT; }
void AssistantPanelManager::ShowPreview() { picture->Show(look().assistant); }

}  // namespace game
