#include "game/ui/profile/awake_dialog.h"

#include <algorithm>

#include "engine/ui/text.h"
#include "game/data/constants.h"
#include "game/data/say.h"
#include "game/data/tables/item_tables.h"
#include "game/net/legacy/requests/footballers.h"
#include "game/platform/sound.h"
#include "game/session/game_state_manager.h"
#include "game/team/player.h"
#include "game/ui/kit/colors.h"
#include "game/ui/profile/growing.h"
#include "game/ui/profile/profile_panels.h"
#include "game/ui/widgets/ui_button.h"

namespace game {

COMPONENT(AwakeListElement, engine::Component, e_itemRawImage, e_itemNameText, e_itemStockNumText, e_awakePointNumText,
          e_itemUseNumText, e_addButton, e_subButton, OnClickAddButton, OnClickSubButton)
COMPONENT(AwakeDialog, FootballerWindow, e_profileHeader, e_prevAwakeLevelText, e_nextAwakeLevelText,
          e_nowRequestAwakePointText, e_maxRequestAwakePointText, e_itemNotFoundText, e_nowPageNumberText,
          e_maxPageNumberText, gives, e_awakeLevelSeparateText, e_scrollObj, e_leftPageButton, e_rightPageButton, for_next, at_top,
          row, e_execLockButton, e_unselectLockButton, m_awakeListToggles, OnClickExecButton, OnClickUnselectButton,
          OnClickLeftPageButton, OnClickRightPageButton, OnChangeToggle)

static int PointsOf(int item_id) {
  auto item = ItemDataManager::Get(item_id);
  return item ? item->awake_point : 0;
}

// ---- a row

void AwakeListElement::Setup(GameCommonManager::TextureCache& pictures, const ItemStack& stack, int used, bool is_enough) {
  item_ = stack.item_id;
  e_itemRawImage->SetActive(GameCommonManager::SetItemImage(pictures, e_itemRawImage.Get(), item_));
  e_itemNameText->SetText(GameCommonManager::GetItemName(item_));
  e_awakePointNumText->SetText("+" + std::to_string(PointsOf(item_)));
  e_itemStockNumText->SetText(Say("MSG_PROFILE_T_YOU_HAVE", stack.cnt - used));
  e_itemUseNumText->SetText(std::to_string(used));
  e_addButton->Refuse(is_enough ? "MSG_PROFILE_T_AWAKE_ENOUGH" : used < stack.cnt ? "" : "MSG_PROFILE_T_DRUNK_UP");
  e_subButton->Refuse(used > 0 ? "" : "MSG_PROFILE_T_NOTHING_CHOSEN");
}
void AwakeListElement::OnClickAddButton() {
  Sound::PlayDecideSE();
  m_onChangeItemCallback(item_, true);
}
void AwakeListElement::OnClickSubButton() {
  Sound::PlayCancelSE();
  m_onChangeItemCallback(item_, false);
}

// ---- the window

AwakeDialog& AwakeDialog::Show(std::shared_ptr<Player> player, engine::Callback<void(Player&)> awoken) {
  auto& dialog = Make<AwakeDialog>("Profile/AwakeDialog");
  dialog.m_player = std::move(player);
  dialog.m_successCallback = std::move(awoken);
  dialog.items_ = ItemsOf(AWAKE);
  dialog.Refresh();
  return dialog;
}

std::vector<ItemStack> AwakeDialog::ItemsOf(int tab) {
  const int kinds[] = {GameConstantDataManager::Get("HEAL_ITEM_CATEGORY_AWAKE")->intValue,
                       GameConstantDataManager::Get("HEAL_ITEM_CATEGORY_LIMIT_BREAK")->intValue};
  std::vector<ItemStack> items;
  if (!GameStateManager::mItemStack.mValue()) return items;
  for (auto& [id, stack] : *GameStateManager::mItemStack.mValue()) {
    const int kind = stack.category == kinds[0] ? AWAKE : stack.category == kinds[1] ? SPIRIT : ETC;
    if (kind == tab && PointsOf(id) > 0) items.push_back(stack);
  }
  std::ranges::sort(items, std::greater(), &ItemStack::item_id);
  return items;
}
int AwakeDialog::Points() const {
  int points = 0;
  for (auto& [item, count] : m_useItemStackCounts) points += PointsOf(item) * count;
  return points;
}
int AwakeDialog::Needed() const {
  if (m_player->IsMaxAwakeLevel()) return 0;
  return GameConstantDataManager::Get("AWAKE_REQUIRED_POINT_" + std::to_string(m_player->mAwakeLevel + 1))->intValue;
}
int AwakeDialog::Pages() const {
  return std::max<int>((items_.size() + MAX_PAGE_ITEM - 1) / MAX_PAGE_ITEM, 1);
}

void AwakeDialog::OnChangeToggle() {
  auto& tabs = m_awakeListToggles->toggles();
  const int tab = static_cast<int>(std::ranges::find(tabs, m_awakeListToggles->Chosen()) - tabs.begin());
  if (tab >= NUM || !m_player || std::exchange(m_selectToggleType, tab) == tab) return;
  Sound::PlayDecideSE();
  items_ = ItemsOf(tab);
  m_nowPageNo = 0;
  Refresh();
}
void AwakeDialog::Turn(int pages) {
  Sound::PlayDecideSE();
  m_nowPageNo = std::clamp(m_nowPageNo + pages, 0, Pages() - 1);
  Refresh();
}
void AwakeDialog::OnClickUnselectButton() {
  Sound::PlayCancelSE();
  m_useItemStackCounts.clear();
  Refresh();
}

void AwakeDialog::Refresh() {
  const bool can_rise = Needed() > 0, is_enough = IsEnough();
  e_profileHeader->SetPlayerParams(*m_player);
  e_prevAwakeLevelText->SetText(Say("MSG_AWAKE_D_AWAKE_LEVEL_PREV", m_player->mAwakeLevel));
  e_nextAwakeLevelText->SetText(can_rise ? Say("MSG_AWAKE_D_AWAKE_LEVEL_NEXT", m_player->mAwakeLevel + 1) : "");
  e_awakeLevelSeparateText->SetActive(can_rise);
  gives->SetText(Say("MSG_PROFILE_T_AWAKE_GIVES", GameConstantDataManager::Get("AWAKE_ABILITY_BONUS_POINT")->intValue));
  for (auto& part : for_next) part->SetActive(can_rise);
  for (auto& part : at_top) part->SetActive(!can_rise);
  e_nowRequestAwakePointText->SetText(Say("MSG_AWAKE_D_REQUEST_AWAKE_POINT_NOW", Points()));
  e_maxRequestAwakePointText->SetText(Say("MSG_AWAKE_D_REQUEST_AWAKE_POINT_MAX", Needed()));
  for (auto& text : {e_nowRequestAwakePointText, e_maxRequestAwakePointText})
    text->SetColor(is_enough ? Colors::kGo : Colors::kInk);
  e_execLockButton->Refuse(!can_rise ? "MSG_PROFILE_T_AWAKE_TOP" : is_enough ? "" : "MSG_PROFILE_T_AWAKE_SHORT");
  e_unselectLockButton->Refuse(Points() > 0 ? "" : "MSG_PROFILE_T_NOTHING_CHOSEN");
  e_itemNotFoundText->object().SetActive(items_.empty());
  e_nowPageNumberText->SetText(std::to_string(m_nowPageNo + 1));
  e_maxPageNumberText->SetText(std::to_string(Pages()));
  e_leftPageButton->SetActive(m_nowPageNo > 0);
  e_rightPageButton->SetActive(m_nowPageNo < Pages() - 1);
  ShowRows();
}
void AwakeDialog::ShowRows() {
  while (m_awakeListElements.size() < std::min<size_t>(items_.size(), MAX_PAGE_ITEM)) {
    auto* made = row->object().Clone(e_scrollObj.Get()).Get<AwakeListElement>();
    made->object().name = "Item" + std::to_string(m_awakeListElements.size());
    made->m_onChangeItemCallback = {this, [this](int item, bool add) {
      m_useItemStackCounts[item] += add ? 1 : -1;
      Refresh();
    }};
    m_awakeListElements.push_back(made);
  }
  for (size_t i = 0; i < m_awakeListElements.size(); ++i) {
    const size_t at = m_nowPageNo * MAX_PAGE_ITEM + i;
    m_awakeListElements[i]->object().SetActive(at < items_.size());
    if (at < items_.size())
      m_awakeListElements[i]->Setup(pictures_, items_[at], m_useItemStackCounts[items_[at].item_id], IsEnough() || Needed() == 0);
  }
}

engine::Step<> AwakeDialog::Awake() {
  Sound::PlayDecideSE();
  std::vector<std::array<int, 2>> used;
  for (auto& [item, count] : m_useItemStackCounts) if (count > 0) used.push_back({item, count});
  auto wake = std::make_shared<MessageAwakening>(m_player->mOwnedFootballerInfo.userFootballerId, used);
  if (!co_await Ask(wake) || !wake->mOwnedFootballer) co_return;
  GameStateManager::mItemStack.UpdateData(wake->m_UserItemStacks);
  TakeOver(*m_player, *wake->mOwnedFootballer);
  auto awoken = std::exchange(m_successCallback, {});
  object().Destroy();
  awoken(*m_player);
}

}  // namespace game
