#include "game/ui/profile/additional_experience_window.h"

#include "engine/ui/text.h"
#include "game/app/game_common_manager.h"
#include "game/data/constants.h"
#include "game/data/say.h"
#include "game/data/tables/item_tables.h"
#include "game/net/growth_requesters.h"
#include "game/platform/sound.h"
#include "game/render/avatar/portrait.h"
#include "game/session/game_state_manager.h"
#include "game/session/team_manager.h"
#include "game/ui/dialogs/for_good.h"
#include "game/ui/footballers/player_facts.h"
#include "game/ui/kit/colors.h"
#include "game/ui/kit/ex_gauge.h"
#include "game/ui/profile/footballer_views.h"
#include "game/ui/profile/growing.h"
#include "game/ui/profile/profile_panels.h"
#include "game/ui/widgets/long_press.h"
#include "game/ui/widgets/ui_button.h"

namespace game {

COMPONENT(UsableItemView, engine::Component, m_itemIcon, m_itemName, m_hasItemCount, gives, m_usedItemCount, m_incrementButton,
          m_decrementButton)
COMPONENT(AdditionalExperienceWindow, FootballerWindow, header, face, yarn, level, next_level, gained, what, gauge, rises, none,
          left, right, ok, clear, rows, OnClickClear, OnClickOk, OnClickRight, OnClickLeft)

// ---- what it would do. A level rises only once there is more experience than it takes.

GrowthPreview GrowthPreview::After(const OwnedFootballerData& footballer, int64_t gained) {
  const int limit = footballer.LimitedLevelMax(), rarity = footballer.commonData ? footballer.commonData->rarity_id : 0;
  int64_t experience = footballer.level_experience + gained;
  int level = footballer.level, needed = footballer.levelData ? footballer.levelData->experience : 0;
  while (level < limit && experience > needed) {
    auto next = FootballerLevelDataManager::Get(rarity, level + 1);
    if (!next) break;
    experience -= needed;
    needed = next->experience;
    ++level;
  }
  const int shown = static_cast<int>(std::min<int64_t>(experience, INT32_MAX));
  const int kept = FootballerLevelDataManager::Get(rarity, level + 1) ? needed : 0;   // until a pin lets him go on
  return {level, shown, needed, level >= limit && gained > 0 && experience > kept};
}

bool UsableItemData::Change(int by) {
  if (HasItemCount - by < 0 || UsedItemCount + by < 0) return false;
  HasItemCount -= by;
  UsedItemCount += by;
  return true;
}

void UsableItemView::Show(const UsableItemData& item, const char* refusal) {
  GameCommonManager::SetItemImage(m_itemIcon.Get(), item.ItemId);
  m_itemName->SetText(GameCommonManager::GetItemName(item.ItemId));
  m_hasItemCount->SetText(Say("MSG_PROFILE_T_YOU_HAVE", item.HasItemCount));
  gives->SetText(Say("MSG_PROFILE_T_DRINK_GIVES", GameCommonManager::GetCommaString(item.experience)));
  m_usedItemCount->SetText(std::to_string(item.UsedItemCount));
  m_usedItemCount->SetColor(item.UsedItemCount ? Colors::kInk : Hex(0xb5b1c0));
  m_decrementButton->object().SetActive(item.UsedItemCount > 0);
  m_incrementButton->Get<UiButton>()->Refuse(*refusal || item.HasItemCount > 0 ? refusal : "MSG_PROFILE_T_DRUNK_UP");
}

// ---- the window

AdditionalExperienceWindow& AdditionalExperienceWindow::Open(std::shared_ptr<Player> player, Callback callback) {
  auto& window = Make<AdditionalExperienceWindow>("Profile/DrinksWindow");
  window.m_player = std::move(player);
  window.callback_ = std::move(callback);
  for (int i = 0; i < int(window.rows.size()); ++i) {
    window.rows[i]->m_incrementButton->onLongPress.Add(&window, [&window, i] { window.Press(i, 1); });
    window.rows[i]->m_decrementButton->onLongPress.Add(&window, [&window, i] { window.Press(i, -1); });
  }
  window.FindItems();
  window.Refresh();
  return window;
}
void AdditionalExperienceWindow::OnClickClose() {
  Leave();
  callback_(nullptr);
}

void AdditionalExperienceWindow::FindItems() {
  owned_ = TeamManager::GetOwnedFootballer(*m_player);
  items_.clear();
  for (auto& stack : GameStateManager::GetHaveCategoryItemStack(ItemCategoryId::EXP_UP_TICKET))
    if (const int experience = ItemEfficacyDataManager::GetItemEfficacyAmount(stack.item_id); experience > 0)
      items_.push_back({stack.item_id, stack.cnt, 0, experience});
  page_ = std::min(page_, Pages() - 1);
}
int64_t AdditionalExperienceWindow::Gained() const {
  int64_t sum = 0;
  for (auto& item : items_) sum += int64_t(item.experience) * item.UsedItemCount;
  return sum;
}

const char* AdditionalExperienceWindow::WhyNotMore() const {
  if (GrowthPreview::After(*owned_, Gained()).level < owned_->LimitedLevelMax()) return "";
  const bool can_go_on = owned_->limit_break < GameConstantDataManager::Get("LIMIT_BREAK_LIMIT_NUMBER")->intValue;
  return can_go_on ? "MSG_PROFILE_T_TOP_FOR_NOW" : "MSG_PROFILE_T_AT_THE_TOP";
}
void AdditionalExperienceWindow::Press(int row, int by) {
  if ((by > 0 && *WhyNotMore()) || !items_[page_ * CountItemOfVisibleOnView + row].Change(by)) return;
  by > 0 ? Sound::PlayDecideSE() : Sound::PlayCancelSE();
  Refresh();
}
void AdditionalExperienceWindow::Turn(int pages) {
  Sound::PlayDecideSE();
  page_ = std::clamp(page_ + pages, 0, Pages() - 1);
  Refresh();
}
void AdditionalExperienceWindow::OnClickClear() {
  Sound::PlayCancelSE();
  for (auto& item : items_) item.Change(-item.UsedItemCount);
  Refresh();
}

void AdditionalExperienceWindow::Refresh() {
  const int64_t more = Gained();
  const GrowthPreview then = GrowthPreview::After(*owned_, more);
  header->SetPlayerParams(*m_player);
  if (auto looks = FactsOf(*m_player).looks) face->Show(*looks);
  yarn->SetRarity(m_player->mRarityCount);
  level->SetText(Say("MSG_GACHADETAIL_T_07", owned_->level));
  next_level->SetText(std::to_string(then.level));
  rises->SetActive(then.level > owned_->level);
  gained->SetText(more ? "+" + GameCommonManager::GetCommaString(more) : "");
  gained->SetColor(then.is_over ? Colors::kSentOff : Colors::kGo);
  what->SetText(Say(then.is_over ? "MSG_PROFILE_T_SOME_IS_LOST" : "MSG_PLAYERSTATUS_T_EXP_TITLE_01"));
  what->SetColor(then.is_over ? Colors::kSentOff : Colors::kQuiet);
  gauge->SetPoint(then.experience, then.needed, true);
  none->SetActive(items_.empty());
  for (int i = 0; i < int(rows.size()); ++i) {
    const size_t at = page_ * CountItemOfVisibleOnView + i;
    rows[i]->object().SetActive(at < items_.size());
    if (at < items_.size()) rows[i]->Show(items_[at], WhyNotMore());
  }
  left->SetActive(page_ > 0);
  right->SetActive(page_ < Pages() - 1);
  for (auto& button : {ok, clear}) button->Refuse(more > 0 ? "" : "MSG_PROFILE_T_NOTHING_CHOSEN");
}

engine::Step<> AdditionalExperienceWindow::Drink() {
  Sound::PlayDecideSE();
  const bool is_over = GrowthPreview::After(*owned_, Gained()).is_over;
  const Question question{.text = Say(is_over ? "MSG_USED_ITEM_D_CONFIRM_OVER" : "MSG_USED_ITEM_D_CONFIRM"),
                          .buttons = BaseDialog::ButtonType::YesNo};
  if (co_await (is_over ? AnswerForGood(question) : Answer(question)) != BaseDialog::Result::Yes) co_return;
  std::vector<ItemStack> used;
  for (auto& item : items_) used.push_back({item.ItemId, 0, item.UsedItemCount});
  auto drink = std::make_shared<UseItemExpGainApiRequester>(m_player->mOwnedFootballerInfo, used);
  if (!co_await Ask(drink, true)) co_return OnClickClose();   // who knows what is left of them
  if (!drink->UserFootballer) co_return;
  TakeOver(*m_player, *drink->UserFootballer);
  FindItems();
  Refresh();
  callback_(m_player.get());
}

}  // namespace game
