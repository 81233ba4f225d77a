#include "game/ui/items/item_dialog.h"

#include <charconv>

#include "engine/ui/input_field.h"
#include "engine/ui/text.h"
#include "game/app/back_button.h"
#include "game/app/game_common_manager.h"
#include "game/data/constants.h"
#include "game/data/say.h"
#include "game/data/tables/item_tables.h"
#include "game/models/owned_footballer_data.h"
#include "game/platform/sound.h"
#include "game/session/game_state_manager.h"
#include "game/ui/dialogs/dialog_manager.h"
#include "game/ui/items/button_item.h"
#include "game/ui/items/item_lists.h"
#include "game/ui/items/purse.h"
#include "game/ui/kit/colors.h"
#include "game/ui/kit/item_cell.h"
#include "game/ui/widgets/ui_button.h"

namespace game {

using enum ItemCategoryId;

COMPONENT(ItemDialog, Dialog, eTitleText, eMessageItemText, eButtonItem, labels, numbers, eButtonUse, eButtonSell, eButtonPresent,
          eButtonBuy, buy_text, count, eInputField, eButtonLeft, eButtonRight, refusal, refusal_text, missing, sign, OnButtonClickUse,
          OnButtonClickSell, OnButtonClickBuy, OnButtonClickPresent, OnButtonClickClose, OnButtonClickLeft, OnButtonClickRight, InputEndEdit)

static int64_t Constant(const char* name) { return GameConstantDataManager::Get(name)->longValue; }

// ---- opening

ItemDialog& ItemDialog::Open(ButtonType type, const ItemStack& stack, const Purchase& purchase, Callback callback) {
  const char* path = type == ButtonType::UseClose ? "Items/UseDialog" : "Items/CountDialog";
  return DialogManager::Instance().Open<ItemDialog>(
      DialogCallType::Item, DialogCanvas::Dialog, path, std::move(callback), [&](ItemDialog& dialog) {
        dialog.purchase_ = purchase;
        dialog.SetParameterUserItem(type, stack);
      });
}
ItemDialog& ItemDialog::CallItemUseSell(ButtonType type, const ItemStack& stack, Callback callback) {
  return Open(type, stack, {}, std::move(callback));
}
engine::Task<std::optional<ItemDialog::Chosen>> ItemDialog::AskWith(ButtonType type, ItemStack stack, Purchase purchase) {
  auto is_gone = [] { return !DialogManager::Instance().IsExist(DialogCallType::Item); };
  co_await engine::Until(is_gone);
  auto chosen = std::make_shared<std::optional<Chosen>>();
  Open(type, stack, purchase, {engine::kAlways, [chosen](Dialog& self, int button) {
    auto& dialog = static_cast<ItemDialog&>(self);
    *chosen = Chosen{static_cast<Result>(button), dialog.GetInputValue(), dialog.GetTotalSell()};
  }});
  co_await engine::Until([=] { return chosen->has_value() || is_gone(); });
  co_return *chosen;
}
engine::Task<std::optional<ItemDialog::Chosen>> ItemDialog::Ask(ButtonType type, ItemStack stack) { return AskWith(type, stack, {}); }
engine::Task<std::optional<ItemDialog::Chosen>> ItemDialog::AskForPurchase(ItemStack stack, Purchase purchase) {
  return AskWith(ButtonType::BuyClose, stack, std::move(purchase));
}

// ---- what it says

static bool IsUsed(const ItemData& item) {
  static constexpr ItemCategoryId kUsed[] = {FOR_TRAINING, FOR_MATCH,     SKILL_EEASER,  SKILL_BALL,   SKILL_SPOIT,
                                             STATUS_RESET, STATUS_RESET6, STATUS_RESET5, STATUS_RESET4};
  return IsUsedAtProfile(item) || std::ranges::count(kUsed, item.category) > 0;
}
bool ItemDialog::IsPossible() const {
  auto item = ItemDataManager::Get(mItemStack.item_id);
  if (m_buttonType == ButtonType::UseClose) return IsUsed(*item);
  if (m_buttonType == ButtonType::BuyClose) return purchase_.refusal.empty();
  return (m_buttonType == ButtonType::SellClose ? item->can_sell : item->other_can_present) > 0;
}
const char* ItemDialog::Title() const {
  const auto category = ItemDataManager::Get(mItemStack.item_id)->category;
  const bool is_present = m_buttonType == ButtonType::PresentClose;
  if (category == AVATAR) return is_present ? "MSG_COMMON_T_CATEGORY2" : "MSG_ITEM_T_ITEMINFOTITLE_UNIFORM";
  if (category == EMBLEM) return is_present ? "MSG_COMMON_T_CATEGORY3" : "MSG_ITEM_T_ITEMINFOTITLE_UNIFORMEMBLEM";
  if (is_present) return "MSG_FRIENDSHIP_T_ITEM";
  return m_buttonType == ButtonType::SellClose ? "MSG_ITEM_T_ITEMINFOTITLE_SELL" : "MSG_ITEM_T_ITEMINFOTITLE_ITEM";
}
int ItemDialog::Held() const {
  const auto category = ItemDataManager::Get(mItemStack.item_id)->category;
  if (m_buttonType == ButtonType::BuyClose) return static_cast<int>(HeldOf(mItemStack.item_id));
  const bool is_worn = m_buttonType != ButtonType::UseClose && (category == AVATAR || category == EMBLEM);
  return mItemStack.cnt + is_worn;
}

int64_t ItemDialog::GetTotalSell() const {
  return int64_t(ItemDataManager::Get(mItemStack.item_id)->sell_price) * mInputNumber;
}
// Buttons are buttons, whether they were given or bought.
static int64_t PaidInHeld(int item) {
  const int given = static_cast<int>(Constant("FREE_MONEY_ITEM_ID")), bought = static_cast<int>(Constant("TOLL_MONEY_ITEM_ID"));
  return item == given || item == bought ? HeldOf(given) + HeldOf(bought) : HeldOf(item);
}
ItemDialog::Lines ItemDialog::FindSale() const {
  const int paid_in = ItemDataManager::Get(mItemStack.item_id)->sell_result_item_id;
  const int64_t total = GetTotalSell(), held = PaidInHeld(paid_in);
  const Line own{Say("MSG_SHOP_T_ITEMNUM"), Held()};
  if (paid_in == Constant("GAME_POINT_ITEM_ID"))
    return {{{Say("MSG_ITEM_T_SELL1"), total}, {Say("MSG_ITEM_T_SELL3"), held},
             {Say("MSG_ITEM_T_SELL5"), std::min(Constant("MAX_GAME_POINT"), held + total)}, own}};
  auto money = ItemDataManager::Get(paid_in);
  const std::string name = money ? money->name : "";
  const int64_t after = money ? std::min<int64_t>(money->max_stack, held + total) : held + total;
  return {{{Say("MSG_ITEM_T_SELL1_RESULT_ITEM", name), total}, {Say("MSG_ITEM_T_SELL3_RESULT_ITEM", name), held},
           {Say("MSG_ITEM_T_SELL5_RESULT_ITEM", name), after}, own}};
}
ItemDialog::Lines ItemDialog::FindPurchase() const {
  const std::string money = ItemDataManager::Get(purchase_.payment)->name;
  const int64_t total = int64_t(purchase_.price) * mInputNumber, held = HeldOf(purchase_.payment);
  const Line after = IsPossible() ? Line{Say("MSG_SHOP_T_AFTER", money), held - total} : Line();
  return {{{Say("MSG_SHOP_T_PRICE"), total}, {Say("MSG_ITEM_T_SELL3_RESULT_ITEM", money), held}, after,
           {Say("MSG_SHOP_T_ITEMNUM"), Held()}}};
}
ItemDialog::Lines ItemDialog::Find() const {
  if (m_buttonType == ButtonType::BuyClose) return FindPurchase();
  const Line own{Say("MSG_SHOP_T_ITEMNUM"), Held()};
  if (m_buttonType == ButtonType::PresentClose) return {{{}, {}, {}, own}};
  if (m_buttonType == ButtonType::SellClose) return IsPossible() ? FindSale() : Lines();
  const auto item = ItemDataManager::Get(mItemStack.item_id);
  const int left = std::max(mItemStack.cnt - 1, 0);
  if (item->category == POINT_UNION || IsUsedAtProfile(*item)) return {{{}, {}, {}, own}};
  if (IsPossible()) return {{{Say("MSG_ITEM_T_USE1"), 1}, {Say("MSG_ITEM_T_USE5"), left}, {}, own}};
  return {};
}

void ItemDialog::SetParameterUserItem(ButtonType type, const ItemStack& stack) {
  m_buttonType = type;
  mItemStack = stack;
  eTitleText->SetText(Say(Title()));
  eMessageItemText->SetText(Say("MSG_FRIENDSHIP_T_ITEMINFO", ItemDataManager::Get(stack.item_id)->description));
  eButtonItem->SetParamItemStack(stack, ButtonItem::Type::Select);
  if (type == ButtonType::BuyClose) ShowPurchase();
  SetButtonTypeProcess();
  SetCount(INIT_INPUT_NUM);
}
void ItemDialog::ShowPurchase() {
  eTitleText->SetText(purchase_.title);
  eMessageItemText->SetText(purchase_.words);
  eButtonItem->Get<ItemCell>()->name_text->SetText(purchase_.name);
  buy_text->SetText(purchase_.button);
  refusal_text->SetText(purchase_.refusal);
  missing->SetActive(purchase_.missing && GameCommonManager::SetItemImage(missing.Get(), purchase_.missing));
  sign->SetActive(!purchase_.sign.empty() && GameCommonManager::ChangeImage(sign.Get(), purchase_.sign));
}
void ItemDialog::SetButtonTypeProcess() {
  const bool is_possible = IsPossible();
  auto show = [&](const engine::Ref<engine::GameObject>& part, bool on) { if (part) part->SetActive(is_possible && on); };
  show(eButtonUse, m_buttonType == ButtonType::UseClose);
  show(eButtonSell, m_buttonType == ButtonType::SellClose);
  show(eButtonPresent, m_buttonType == ButtonType::PresentClose);
  show(eButtonBuy, m_buttonType == ButtonType::BuyClose);
  show(count, true);
  if (refusal) refusal->SetActive(!purchase_.refusal.empty());
}
void ItemDialog::Refresh() {
  static constexpr const char* kForms[] = {"MSG_SHOP_T_PURCHASE2_CLUBMONEY", "MSG_SHOP_T_PURCHASE4_QZRCOIN",
                                           "MSG_SHOP_T_PURCHASE6_CLUBMONEY", "MSG_SHOP_T_PURCHASE2_CLUBMONEY"};
  const Lines lines = Find();
  for (size_t i = 0; i < lines.size(); ++i) {
    labels.at(i)->object().parent()->SetActive(!lines[i].label.empty());
    labels[i]->SetText(lines[i].label);
    numbers.at(i)->SetText(Say(kForms[i], lines[i].number));
    numbers[i]->SetColor(lines[i].number < 0 ? Colors::kSentOff : Colors::kInk);
  }
}

// ---- how many

void ItemDialog::SetCount(int wanted) {
  mInputNumber = std::clamp(wanted, 1, std::max(mItemStack.cnt, 1));
  if (eInputField) {
    eInputField->SetText(std::to_string(mInputNumber));
    eButtonLeft->Refuse(mInputNumber > 1 ? "" : "MSG_ITEM_T_AT_LEAST_ONE");
    eButtonRight->Refuse(mInputNumber < mItemStack.cnt ? "" : "MSG_ITEM_T_NO_MORE");
  }
  Refresh();
}
void ItemDialog::Count(int by) {
  Sound::PlayDecideSE();
  SetCount(mInputNumber + by);
}
void ItemDialog::InputEndEdit() {
  const std::string& typed = eInputField->text;
  int64_t number = 0;
  const auto read = std::from_chars(typed.data(), typed.data() + typed.size(), number);
  const bool is_number = read.ec == std::errc() && read.ptr == typed.data() + typed.size();
  SetCount(is_number ? static_cast<int>(std::clamp<int64_t>(number, 1, INT32_MAX)) : INIT_INPUT_NUM);
}

// ---- the end

void ItemDialog::OnFrame() {
  BackButtonManager::Instance().BackButtonProc(&object(), [this] { OnButtonClickClose(); });
}
void ItemDialog::End(Result result) {
  if (std::exchange(has_ended_, true)) return;
  if (eInputField && eInputField->editing()) eInputField->EndEdit();   // what he has typed counts
  if (result == Result::Close) Sound::PlayCancelSE();
  else if (result != Result::Present) Sound::PlayDecideSE();
  Finish(static_cast<int>(result));
}

}  // namespace game
