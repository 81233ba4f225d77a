#include "game/scenes/shop/shop_scene.h"

#include "engine/ui/button.h"
#include "engine/ui/layout.h"
#include "engine/ui/text.h"
#include "game/app/game_common_manager.h"
#include "game/app/session/game_state_manager.h"
#include "game/data/string_format.h"
#include "game/data/tables/item_tables.h"
#include "game/data/tables/region_tables.h"
#include "game/data/tables/text_data_manager.h"
#include "game/net/legacy/requests/items.h"
#include "game/platform/sound.h"
#include "game/save/save_data.h"
#include "game/ui/dialogs/answer.h"
#include "game/ui/dialogs/young_protect_dialog.h"
#include "game/ui/kit/toasts.h"
#include "game/ui/menu/menu_common.h"
#include "game/ui/rewards/award_icon.h"

namespace game {

using engine::Step;
using engine::Task;
using Category = ShopItemData::Category;

COMPONENT(ShopCell, engine::Component, icon, goods_name, price, left, money, OnClick)
COMPONENT(ShopScene, SceneBaseInMenuCommon, list, cell, banner, counters, OnCounter)

template <class... T> static std::string Words(const char* key, const T&... values) {
  return Utility::StringFormat(TextDataManager::Change(key), values...);
}

// ---- one of the goods

void ShopCell::Setup(const ShopItemData* goods) {
  goods_ = goods;
  if (!goods) return;
  icon->SetParam(goods->contents.front());
  icon->count->object().SetActive(goods->contents.front().cnt > 1);
  goods_name->SetText(AwardIcon::NameOf(goods->contents.front()));
  const int count = goods->limit_number ? object().GetAbove<ShopScene>()->LeftOf(*goods) : 1;
  left->SetText(goods->limit_number && count > 0 ? Words("MSG_SHOP_T_LEFT", count) : "");
  price->SetText(count > 0 ? GameCommonManager::GetCommaString(goods->price) : Words("MSG_SHOP_T_SOLD_OUT"));
  auto coin = ItemDataManager::Get(goods->payments.front());
  money->SetActive(count > 0 && coin && GameCommonManager::ChangeImage(money.Get(), coin->LoadIcon()));
}
void ShopCell::OnClick() {
  if (goods_) object().GetAbove<ShopScene>()->Buy(*goods_);
}

// ---- the counters

void ShopScene::init() {
  SceneBaseInMenuCommon::init();
  MenuCommon::Instance().ChangeMenuType(MenuCommon::MENU_TYPE::OTHER);
  MenuCommon::Instance().SetFooterLastScene(MenuCommon::FOOTER_MENUS::SHOP);
}
void ShopScene::afterInit() {
  SceneBaseInMenuCommon::afterInit();
  Open();
}
Step<> ShopScene::Open() {
  ShopItemDataManager::LoadIfEmpty();
  auto state = std::make_shared<MessageGetUserShops>();
  if (!co_await Network::Ask(state)) co_return;
  Take(*state);
  SpreadOut();
  const int counter = std::exchange(GameStateManager::mShopDrawType, static_cast<int>(Category::Snacks));
  counters->object().AllBelow<engine::Toggle>()[counter - 1]->Set(true);
  Show(false);
}
void ShopScene::SpreadOut() {
  static constexpr float kLeft = 24, kGap = 8, kWidth = 1286;
  if (banner->active_self()) return;
  counters->object().SetPosition({kLeft, counters->object().placement().position.y, 0});
  counters->object().SetSize({kWidth, counters->object().placement().size.y});
  counters->cell.x = (kWidth - kGap) / 2;
  counters->object().MarkChanged();
}
void ShopScene::Take(const MessageGetUserShops& reply) {
  bought_.clear();
  for (auto& each : reply.mUserShops) bought_[each->shop_item_id] = each->buy_count;
}
int ShopScene::LeftOf(const ShopItemData& goods) const {
  auto found = bought_.find(goods.id);
  return std::max(0, goods.limit_number - (found == bought_.end() ? 0 : found->second));
}
void ShopScene::Show(bool keeps_place) {
  auto& club = GameStateManager::mUserData.mValue();
  const engine::Vec3 place = list->mRectTransform()->placement().position;
  shown_ = ShopItemDataManager::OnSale(category_, club ? club->level : 0);
  RecycleScrollViewController<ShopCell, ShopItemData>(*list, *cell).Setup(shown_);
  if (keeps_place) list->mRectTransform()->SetPosition(place);
}
void ShopScene::OnCounter(int category) {
  if (category_ == static_cast<Category>(category)) return;
  Sound::PlayDecideSE();
  category_ = static_cast<Category>(category);
  Show(false);
}

// ---- buying

static int64_t Held(int item) {
  auto& club = GameStateManager::mUserData.mValue();
  auto kind = ItemDataManager::Get(item);
  if (!club || !kind) return 0;
  switch (kind->category) {
    case ItemCategoryId::POINT_CLUB_MONEY: return club->game_point;
    case ItemCategoryId::POINT_TILK_FREE: return club->free_money;
    case ItemCategoryId::POINT_TILK_TOLL: return club->toll_money;
    case ItemCategoryId::GOAL_TOKEN: return static_cast<int64_t>(club->goal_token);
    default: return 0;
  }
}
// The first that is enough. Without one the first of all, and the server says what is missing.
static int PaymentFor(const ShopItemData& goods) {
  auto enough = std::ranges::find_if(goods.payments, [&](int item) { return Held(item) >= goods.price; });
  return enough == goods.payments.end() ? goods.payments.front() : *enough;
}

static bool BringsFootballers(const ShopItemData& goods) {
  auto item = ItemDataManager::Get(goods.contents.front().target_value);
  return item && (item->category == ItemCategoryId::GACHA_TICKET || item->category == ItemCategoryId::GACHA_TICKET_BRONZE ||
                  item->category == ItemCategoryId::GACHA_TICKET_PREMIUM);
}
// In Japan, young players ask at home before they buy what brings footballers.
static Task<bool> MayBuy(MasterRow<ShopItemData> goods) {
  const SaveData::YoungProtect& known = SaveDataManager::Data().mYoungProtect;
  const bool is_answered = known.mIsAdault || (known.mHasAgeConfirm && known.mHasParentConfirm);
  auto region = RegionDataManager::Get(GameStateManager::mUserData.mValue()->region_id);
  if (is_answered || !BringsFootballers(*goods) || !region || region->country_code != "JP") co_return true;
  auto answer = std::make_shared<int>(0);
  const engine::Ref dialog = &YoungProtectDialog::Open([answer](Dialog&, int result) { *answer = result; });
  co_await engine::Until([=] { return *answer || !dialog; });
  co_return *answer == static_cast<int>(YoungProtectDialog::Result::COMPLETE);
}

void ShopScene::Buy(const ShopItemData& goods) {
  if (is_buying_) return;
  if (goods.limit_number && LeftOf(goods) == 0) return Toasts::Say(Words("MSG_SHOP_T_SOLD_OUT"));
  Sound::PlayDecideSE();
  BuyOne(ShopItemDataManager::Get(goods.id));
}
Step<> ShopScene::BuyOne(MasterRow<ShopItemData> goods) {
  if (!co_await MayBuy(goods)) co_return;
  const int payment = PaymentFor(*goods);
  const std::string name = AwardIcon::NameOf(goods->contents.front()), coin = ItemDataManager::Get(payment)->name;
  const auto answer = co_await Answer({.text = Words("MSG_SHOP_D_BUY", name, coin, GameCommonManager::GetCommaString(goods->price)),
                                       .buttons = BaseDialog::ButtonType::YesNoClose});
  if (answer != BaseDialog::Result::Yes) co_return;
  is_buying_ = true;
  auto order = std::make_shared<MessagePurchaseShopItem>(goods->id, 1, payment, std::nullopt, std::nullopt);
  const bool is_bought = co_await Network::Ask(order);
  is_buying_ = false;
  if (!is_bought) co_return;
  GameStateManager::mItemStack.UpdateData(order->mUserItemStacks);
  MenuCommon::Instance().UpdateUserParam();
  Take(*order);
  Show(true);
  Toasts::Say(Words("MSG_SHOP_T_BOUGHT", name));
}

}  // namespace game
