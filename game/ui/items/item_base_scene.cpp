#include "game/ui/items/item_base_scene.h"

#include "engine/ui/canvas.h"
#include "engine/ui/text.h"
#include "game/app/back_button.h"
#include "game/app/game_common_manager.h"
#include "game/data/constants.h"
#include "game/data/say.h"
#include "game/data/tables/item_tables.h"
#include "game/net/item_requesters.h"
#include "game/net/legacy/requests/items.h"
#include "game/platform/sound.h"
#include "game/session/game_state_manager.h"
#include "game/ui/dialogs/for_good.h"
#include "game/ui/items/button_item.h"
#include "game/ui/items/item_dialog.h"
#include "game/ui/items/item_use.h"
#include "game/ui/menu/menu_common.h"
#include "game/ui/widgets/scroll/scroll_view_control.h"

namespace game {

using engine::Step;
using engine::Task;

COMPONENT(ItemBaseScene, Dialog, eTitleText, eTextEmpty, ePageArrowL, ePageArrowR, list, cell, eToggle, mIsDialog,
          OnButtonClickToggle, OnButtonClickClose)

// ---- the list

void ItemBaseScene::Init() {
  if (!mIsDialog) Sound::Play(Sound::BGM::ID_000, true);
  eTextEmpty->object().SetActive(false);
  Renew(false);
}
void ItemBaseScene::OnStart() {
  if (mIsDialog) return Dialog::OnStart();   // a screen has the back key by itself
  GameStateManager::mItemStack.mOnSetup().Subscribe(this, [this](auto& bag) {   // a present from a club's page over it, say
    if (!bag || state_ != State::Ready || !active()) return;
    mItems.clear();
    for (auto& [id, stack] : *bag) mItems.push_back(stack);
    SetParam(true);
  });
}
Task<> ItemBaseScene::Renew(bool keeps_place) {
  state_ = State::Network;
  auto bag = std::make_shared<GetUserItemStacksApiRequester>();
  if (!co_await Ask(bag, true)) co_return;
  mItems = bag->mItems;
  GameStateManager::mItemStack.Refresh(mItems);
  SetParam(keeps_place);
  state_ = State::Ready;
}
void ItemBaseScene::SetParam(bool keeps_place) {
  const engine::Vec3 place = list->mRectTransform()->placement().position;
  shown_ = StacksFor(mDrawType, mItems);
  RecycleScrollViewController<ButtonItem, ItemStack>(*list, *cell).Setup(shown_);
  if (keeps_place) list->mRectTransform()->SetPosition(place);
  eTextEmpty->SetText(Say(EmptyText()));
  eTextEmpty->object().SetActive(shown_.empty());
  ShowTitle();
}
const char* ItemBaseScene::Title() const {
  return mDrawType == DrawType::Sell ? "MSG_ITEM_T_SELL_TITLE" : "MSG_ITEM_T_POSSESSED_TITLE";
}
const char* ItemBaseScene::EmptyText() const {
  return mDrawType == DrawType::Sell ? "MSG_ITEM_T_NOSELLITEM" : "MSG_ITEM_T_NOITEM";
}
void ItemBaseScene::ShowTitle() {
  if (eTitleText) eTitleText->SetText(Say(Title()));
  else MenuCommon::Instance().UpdateSceneName(Title());
}

void ItemBaseScene::OnButtonClickToggle(int draw_type) {
  const auto wanted = static_cast<DrawType>(draw_type);
  if (!IsFree() || wanted == mDrawType) return;
  Sound::PlayDecideSE();
  mDrawType = wanted;
  SetParam(false);
}
void ItemBaseScene::OnButtonClickClose() {
  Sound::PlayCancelSE();
  Finish(0);
}
void ItemBaseScene::OnFrame() {
  if (mIsDialog) BackButtonManager::Instance().BackButtonProc(&object(), [this] { OnButtonClickClose(); });
}

// Cells fade where they leave the screen, and an arrow stands where there are more.
void ItemBaseScene::OnLateFrame() {
  ShowArrows(list->object(), *list->mRectTransform(), *ePageArrowL, *ePageArrowR);
  Fade();
}
void ItemBaseScene::Fade() const {
  static constexpr float kSpan = 100;
  const float width = list->object().RectSize().x, moved = list->mRectTransform()->placement().position.x;
  for (auto& shown : list->mViewObjectList()) {
    if (!shown.mViewObject) continue;
    const float at = shown.mViewObject->LocalPosition().x + moved;
    const float alpha = std::clamp(std::min(at, width - at) / kSpan, 0.f, 1.f);
    auto& group = *shown.mViewObject->Get<engine::Group>();
    if (group.alpha != alpha) group.SetAlpha(alpha);
  }
}

// ---- what can be done

void ItemBaseScene::OnButtonClick(const ItemStack& stack) {
  auto item = ItemDataManager::Get(stack.item_id);
  if (!IsFree() || !item) return;
  if (mDrawType == DrawType::Sell) acting_ = Sell(stack);
  else if (item->category == ItemCategoryId::FOR_TRAINING) acting_ = SayRetired();
  else acting_ = Use(stack);
}
Step<> ItemBaseScene::SayRetired() {
  co_await Answer({.text = Say("MSG_ITEM_D_TRAINING_SUPPLEMENT_DISCONTINUATION_NOTICE")});
}

Step<> ItemBaseScene::Use(ItemStack stack) {
  for (auto end = UseEnd::Back; end == UseEnd::Back;) {
    const auto chosen = co_await ItemDialog::Ask(ItemDialog::ButtonType::UseClose, stack);
    if (!chosen || chosen->result != ItemDialog::Result::Use) co_return;
    end = co_await CheckItemUse(stack);
    if (end == UseEnd::Used) Renew(true);
  }
}

static Task<bool> Agrees(std::string text, bool is_loss) {
  const Question question{.text = text, .buttons = BaseDialog::ButtonType::YesNoClose};
  co_return co_await (is_loss ? AnswerForGood(question) : Answer(question)) == BaseDialog::Result::Yes;
}
// What is hard to find again is asked for twice; and more money than the club can hold would be lost.
static Task<bool> AskToSell(MasterRow<ItemData> item, int count, int64_t total) {
  auto constant = [](const char* name) { return GameConstantDataManager::Get(name)->intValue; };
  if (!co_await Agrees(Say("MSG_ITEM_D_ITEMSSALE", item->name, count), false)) co_return false;
  const bool is_rare = item->can_sell == constant("SELL_ITEM_2ND_CONFIRM_CAN_SELL_FLAG");
  if (is_rare && !co_await Agrees(Say("MSG_ITEM_D_ITEMSSALE_2ND", item->name, count), true)) co_return false;
  const bool is_paid_in_money = item->sell_result_item_id == constant("GAME_POINT_ITEM_ID");
  const int money = static_cast<int>(std::min<int64_t>(total, INT32_MAX));
  co_return !is_paid_in_money || !GameStateManager::IsOverMoney(money) || co_await Agrees(Say("MSG_ITEM__D_LIMITOVER01"), true);
}
static std::vector<std::string> WordsAfter(const MessageSellItem& sale, const ItemData& item, int count) {
  static constexpr int kIntoTheBox = 6, kItem = 2;
  std::vector<std::string> words{Say("MSG_ITEM_D_SELLCOMPLETION", item.name, count)};
  if (item.sell_result_item_id == GameConstantDataManager::Get("GAME_POINT_ITEM_ID")->intValue) return words;
  for (auto& paid : sale.mGetItems)
    if (paid && paid->get_result == kIntoTheBox && paid->target_type == kItem)
      words.push_back(Say("MSG_ACHIEVEMENT_D_ITEMFULL", GameCommonManager::GetItemName(paid->target_value), paid->cnt));
  return words;
}
Step<> ItemBaseScene::Sell(ItemStack stack) {
  auto item = ItemDataManager::Get(stack.item_id);
  const auto chosen = co_await ItemDialog::Ask(ItemDialog::ButtonType::SellClose, stack);
  if (!chosen || chosen->result != ItemDialog::Result::Sell) co_return;
  if (!co_await AskToSell(item, chosen->count, chosen->total)) co_return;
  auto sale = std::make_shared<MessageSellItem>(std::vector{SellItem{SellItem::ITEM, stack.item_id, chosen->count}});
  if (!co_await Ask(sale)) co_return;
  TakeClub(*sale);
  for (const std::string& words : WordsAfter(*sale, *item, chosen->count)) co_await Answer({.text = words});
  Renew(true);
}

}  // namespace game
