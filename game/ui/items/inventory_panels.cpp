#include "game/ui/items/inventory_panels.h"

#include <algorithm>

#include "engine/core/component.h"
#include "engine/ui/button.h"
#include "engine/ui/layout.h"
#include "engine/ui/text.h"
#include "game/app/game_common_manager.h"
#include "game/data/say.h"
#include "game/data/tables/gacha_tables.h"
#include "game/platform/sound.h"
#include "game/session/game_state_manager.h"
#include "game/ui/kit/item_cell.h"
#include "game/ui/menu/menu_common.h"

namespace game {

COMPONENT(InventoryItemPanel, engine::Component, eTelop, keeper, has_count, OnClick_Panel)
COMPONENT(InventoryPanelManagerBase, engine::Component, list, cell, none)
COMPONENT(ItemPanelManager, InventoryPanelManagerBase, m_contentRoot, m_itemPreviewPanel, m_useItemButton, m_itemNameText,
          m_hasItemText, m_descriptionText, footballers, OnClickUse, OnClickBag)

// ---- a panel

void InventoryItemPanel::Setup(const InventoryItem* item) {
  object().SetActive(item != nullptr);
  if (!item) return;
  item_ = item->row->id;
  auto& cell = *Get<ItemCell>();
  cell.Show(item_, has_count ? std::min(item->stack.cnt, MaxViewCount) : -1);
  if (has_count && item->stack.cnt > MaxViewCount) cell.count->SetText(cell.count->text + "+");
  cell.Select(item->IsSelecting);
  eTelop->SetActive(item->IsSelected);
  const bool is_keepers = item->row->avatar_player_type == PlayerAvatarType::GoalKeeper;
  keeper->SetActive(item->row->category == ItemCategoryId::AVATAR && is_keepers);
}
void InventoryItemPanel::OnClick_Panel() {
  Sound::PlayDecideSE();
  if (auto* manager = object().GetAbove<InventoryPanelManagerBase>()) manager->Choose(item_);
}

// ---- the grid

void InventoryPanelManagerBase::OnEnable() {
  auto list_all = [this] {
    std::vector<ItemStack> stacks;
    if (auto& bag = GameStateManager::mItemStack.mValue()) for (auto& [id, stack] : *bag) stacks.push_back(stack);
    MakeItemPanel(stacks);
  };
  Initialize();
  list_all();
  if (!std::exchange(listens_, true))
    GameStateManager::mItemStack.mOnSetup().Subscribe(this, [this, list_all](auto&) {
      if (!active()) return;
      const engine::Vec3 place = list->mRectTransform()->placement().position;   // one goes on from where one was
      list_all();
      list->mRectTransform()->SetPosition(place);
    });
}
void InventoryPanelManagerBase::MakeItemPanel(const std::vector<ItemStack>& stacks) {
  stacks_ = stacks;
  ListAgain();
}
void InventoryPanelManagerBase::ListAgain() {
  items_.clear();
  for (auto& stack : stacks_)
    if (auto row = ItemDataManager::Get(stack.item_id); row && IsListed(*row)) items_.push_back({stack, row});
  std::ranges::stable_sort(items_, {}, [](auto& item) { return item.row->seq; });
  Listed();
  for (auto& item : items_) Mark(item);
  FitColumns();
  RecycleScrollViewController<InventoryItemPanel, InventoryItem>(*list, *cell).Setup(items_);
  if (none) none->SetActive(items_.empty());
}
void InventoryPanelManagerBase::FitColumns() {
  auto& grid = *list->mLayout();
  const engine::Vec2 room = list->object().RectSize(), pitch = grid.cell + grid.spacing;
  grid.columns = std::max(1, int((room.x - grid.padding.left - grid.padding.right + grid.spacing.x) / pitch.x));
  list->e_limitCount = grid.columns * (int(room.y / pitch.y) + 3);   // what one sees, and two rows more
}
void InventoryPanelManagerBase::Refresh() {
  for (auto& item : items_) Mark(item);
  for (auto& shown : list->mViewObjectList())
    if (shown.mViewObject) shown.mViewObject->Get<InventoryItemPanel>()->Setup(shown.mDataObject.As<InventoryItem>());
}
void InventoryPanelManagerBase::Choose(int item_id) {
  auto found = std::ranges::find(items_, item_id, [](auto& item) { return item.row->id; });
  if (found != items_.end()) Tap(*found);
}

// ---- items

bool ItemPanelManager::IsListed(const ItemData& item) const {
  return !std::ranges::count(ItemDataManager::SNotListUpCategoryIds, item.category);
}
void ItemPanelManager::Mark(InventoryItem& item) const { item.IsSelecting = item.row->id == chosen_; }
void ItemPanelManager::Listed() {
  const bool is_there = std::ranges::count(items_, chosen_, [](auto& item) { return item.row->id; }) > 0;
  if (!is_there) chosen_ = items_.empty() ? 0 : items_.front().row->id;
  UpdatePreview();
}
void ItemPanelManager::Tap(InventoryItem& item) {
  if (chosen_ == item.row->id) return;
  chosen_ = item.row->id;
  Refresh();
  UpdatePreview();
}
void ItemPanelManager::UpdatePreview() {
  auto found = std::ranges::find(items_, chosen_, [](auto& item) { return item.row->id; });
  m_contentRoot->SetActive(found != items_.end());
  if (found == items_.end()) return;
  const ItemData& item = *found->row;
  m_itemNameText->SetText(item.name);
  m_hasItemText->SetText(Say("MSG_INVENTORY_ITEM_T_HASCOUNT", found->stack.cnt));
  m_descriptionText->SetText(item.description);
  GameCommonManager::SetItemImage(m_itemPreviewPanel.Get(), item.id);
  m_useItemButton->SetActive(std::ranges::count(ItemDataManager::STransitionCategoryIds, item.category) > 0);
}
static int ScoutFor(int ticket) {   // 0: none takes it now
  GachaSchedulesDataManager::LoadIfEmpty();
  for (auto& scout : GachaSchedulesDataManager::GetGachaSchedulesDatas(GameStateManager::TutorialStatus()))
    if (scout->ticket_item_category && scout->view_have_ticket_type == ticket) return scout->id;
  return 0;
}
void ItemPanelManager::OnClickUse() {
  using enum ItemCategoryId;
  auto item = ItemDataManager::Get(chosen_);
  if (!item) return;
  Sound::PlayDecideSE();
  const bool is_ticket = item->category == GACHA_TICKET || item->category == GACHA_TICKET_BRONZE;
  if (!is_ticket) return footballers->Set(true);
  GameStateManager::mGachaJumpScheduleId = ScoutFor(item->id);
  MenuCommon::Instance().OnButtonClickScout(MenuCommon::SUBMENU_SCOUT_PANELS::GACHA);
}
void ItemPanelManager::OnClickBag() {
  Sound::PlayDecideSE();
  MenuCommon::Instance().OnButtonClickTeam(MenuCommon::SUBMENU_TEAM_PANELS::ITEM);
}

}  // namespace game
