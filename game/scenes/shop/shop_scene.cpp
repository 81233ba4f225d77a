#include "game/scenes/shop/shop_scene.h"

#include <algorithm>

#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/text.h"
#include "game/app/fresh_tables.h"
#include "game/app/game_common_manager.h"
#include "game/app/half_hour.h"
#include "game/data/calendar.h"
#include "game/data/constants.h"
#include "game/data/say.h"
#include "game/data/tables/item_tables.h"
#include "game/data/tables/region_tables.h"
#include "game/data/tables/scene_tables.h"
#include "game/platform/sound.h"
#include "game/save/save_data.h"
#include "game/session/game_state_manager.h"
#include "game/ui/dialogs/answer.h"
#include "game/ui/dialogs/young_protect_dialog.h"
#include "game/ui/items/item_dialog.h"
#include "game/ui/items/purse.h"
#include "game/ui/kit/toasts.h"
#include "game/ui/menu/menu_common.h"
#include "game/ui/rewards/award_icon.h"
#include "game/ui/web/external_site.h"
#include "game/ui/widgets/remaining_time.h"

namespace game {

using engine::Step;
using engine::Task;

COMPONENT(ShopCell, engine::Component, icon, goods_name, price, usual_price, left, period, ends, money, sold_out, new_mark, OnClick)
COMPONENT(CounterPurse, engine::Component, coins, counts)
COMPONENT(ShopScene, SceneBaseInMenuCommon, list, cell, banner, counters, new_swaps, kits_purse, emblems_purse, swaps_purse, OnCounter, OnClickLegal)

// ---- one of the goods

static bool EndsSoon(const Offer& offer) {
  static constexpr double kMonth = 30 * Calendar::kDay;
  const auto end = GameTime::MomentOf(offer.zone, offer.end_at);
  return end && *end - GameTime::GetCurrentTime() < kMonth;
}
void ShopCell::Setup(const Offer* offer) {
  offer_ = offer;
  object().SetActive(offer != nullptr);   // in the last row
  if (!offer) return;
  const AwardItem& first = offer->contents.front();
  const bool is_there = offer->Left() > 0, is_on_sale = is_there && offer->price != offer->usual_price;
  icon->SetParam(first);
  if (auto own = offer->Picture()) GameCommonManager::ChangeImage(icon->picture.Get(), GameCommonManager::Picture{.texture = own});
  icon->count->object().SetActive(false);
  goods_name->SetText(offer->name);
  left->SetText(offer->limit && is_there ? Say("MSG_SHOP_T_LEFT", offer->Left()) : "");
  period->SetText(offer->period);
  period->object().SetActive(is_there && !offer->period.empty());
  ends->object().SetActive(is_there && EndsSoon(*offer));
  ends->SetType(RemainingTime::RemainingType::DETAIL_MINUTE, RemainingTime::WarningType::HOUR_1);
  ends->SetTime(offer->zone, offer->end_at, true);
  price->SetText(is_there ? GameCommonManager::GetCommaString(offer->price) : Say("MSG_SHOP_T_SOLD_OUT"));
  usual_price->object().SetActive(is_on_sale);
  usual_price->SetText(GameCommonManager::GetCommaString(offer->usual_price));
  money->SetActive(is_there && GameCommonManager::SetItemImage(money.Get(), offer->Payment()));
  sold_out->SetActive(!is_there);
  static constexpr float kFaded = 0.35f;
  icon->Get<engine::Group>()->SetAlpha(is_there ? 1 : kFaded);
  new_mark->SetActive(offer->is_new);
}
void ShopCell::OnClick() {
  if (offer_) object().GetAbove<ShopScene>()->OnTap(*offer_);
}

// ---- the counters

void CounterPurse::Show(const std::vector<int>& payments) {
  for (size_t i = 0; i < coins.size(); ++i) {
    const bool is_used = i < payments.size() && GameCommonManager::SetItemImage(coins[i].Get(), payments[i]);
    coins[i]->SetActive(is_used);
    counts.at(i)->object().SetActive(is_used);
    if (is_used) counts[i]->SetText(GameCommonManager::GetCommaString(HeldOf(payments[i])));
  }
}

void ShopScene::init() {
  SceneBaseInMenuCommon::init();
  Sound::Play(Sound::BGM::ID_000, true);
  MenuCommon::Instance().ChangeMenuType(MenuCommon::MENU_TYPE::OTHER);
  MenuCommon::Instance().SetFooterLastScene(MenuCommon::FOOTER_MENUS::SHOP);
}
void ShopScene::afterInit() {
  SceneBaseInMenuCommon::afterInit();
  SpreadOut();
  Open();
  StayCurrent();
}
// Goods come first: nobody waits for the swaps' answers unless he goes there at once.
void ShopScene::OnExpected() {
  fetching_ = offers_->Fetch();
  fetching_swaps_ = offers_->FetchSwaps(true);
}
Step<> ShopScene::Open() {
  if (!fetching_.running() && !fetching_.finished()) OnExpected();
  if (!co_await std::exchange(fetching_, {})) co_return;
  new_swaps->SetActive(Offers::HasNewSwaps());
  const int counter = std::exchange(GameStateManager::mShopDrawType, static_cast<int>(Counter::Snacks));
  opens_ = true;
  counters->AllBelow<engine::Toggle>().at(counter - 1)->Set(true);
  opens_ = false;
  ShowCounter();
}
Step<> ShopScene::SpreadOut() {
  static constexpr float kMargins = -48;
  co_await engine::NextFrame{};   // in which the banner is chosen
  if (banner->active_self()) co_return;
  counters->SetPosition({0, counters->placement().position.y, 0});
  counters->SetSize({kMargins, counters->placement().size.y});
}
void ShopScene::Show(bool keeps_place) {
  const engine::Vec3 place = list->mRectTransform()->placement().position;
  shown_ = offers_->On(counter_);
  RecycleScrollViewController<ShopCell, Offer>(*list, *cell).Setup(shown_);
  if (keeps_place) list->mRectTransform()->SetPosition(place);
  ShowPurses();
}
// A new day brings new rations; sales and offers begin and end.
Step<> ShopScene::StayCurrent() {
  for (HalfHour seen;; seen = {}) {
    co_await engine::Until([&] { return seen.IsOverFor(object()) && !shown_.empty(); });
    Show(true);
  }
}
// The first that pays, and the others if the club has some.
static std::vector<int> PaymentsOf(const std::vector<Offer>& offers) {
  std::vector<int> payments;
  for (auto& offer : offers)
    for (int item : offer.payments)
      if ((item == offer.payments.front() || HeldOf(item)) && !std::ranges::count(payments, item)) payments.push_back(item);
  return payments;
}
void ShopScene::ShowPurses() {
  kits_purse->Show(PaymentsOf(offers_->On(Counter::Kits)));
  emblems_purse->Show(PaymentsOf(offers_->On(Counter::Emblems)));
  swaps_purse->Show(PaymentsOf(offers_->On(Counter::Swaps)));
}
void ShopScene::OnCounter(int counter) {
  if (counter_ == static_cast<Counter>(counter)) return;
  counter_ = static_cast<Counter>(counter);
  if (opens_) return;
  Sound::PlayDecideSE();
  ShowCounter();
}
void ShopScene::OnClickLegal() {
  OpenExternalSite(GameConstantDataManager::Get("EXTERNAL_URL_TYPE_TOKUSYOUHOU")->intValue);
}
Step<> ShopScene::ShowCounter() {
  if (counter_ == Counter::Swaps && !knows_swaps_) {
    shown_.clear();   // nothing of another counter lies there meanwhile
    RecycleScrollViewController<ShopCell, Offer>(*list, *cell).Setup(shown_);
    knows_swaps_ = co_await fetching_swaps_ || co_await offers_->FetchSwaps(false);
    if (!knows_swaps_ || counter_ != Counter::Swaps) co_return;   // he may have turned to another one meanwhile
  }
  Show(false);
  if (counter_ != Counter::Swaps) co_return;
  Offers::SeeSwaps();
  new_swaps->SetActive(false);
}

// ---- having something

static bool BringsFootballers(const Offer& offer) {
  auto item = ItemDataManager::Get(offer.contents.front().target_value);
  return item && (item->category == ItemCategoryId::GACHA_TICKET || item->category == ItemCategoryId::GACHA_TICKET_BRONZE ||
                  item->category == ItemCategoryId::GACHA_TICKET_PREMIUM);
}
// In Japan, young players ask at home before they buy what brings footballers.
static Task<bool> AskForConsent(Offer offer) {
  const SaveData::YoungProtect& known = SaveDataManager::Data().mYoungProtect;
  const bool is_answered = known.mIsAdault || (known.mHasAgeConfirm && known.mHasParentConfirm);
  auto region = RegionDataManager::Get(GameStateManager::mUserData.mValue()->region_id);
  if (is_answered || !BringsFootballers(offer) || !region || region->country_code != "JP") co_return true;
  auto answer = std::make_shared<int>(0);
  const engine::Ref dialog = &YoungProtectDialog::Open({engine::kAlways, [answer](Dialog&, int result) { *answer = result; }});
  co_await engine::Until([=] { return *answer || !dialog; });
  co_return *answer == static_cast<int>(YoungProtectDialog::Result::COMPLETE);
}

static std::string WhenSoldOut(const Offer& offer) {
  if (offer.every == Offer::Every::Ever) return Say("MSG_SHOP_T_SOLD_OUT");
  return Say(offer.every == Offer::Every::Day ? "MSG_SHOP_T_MORE_TOMORROW" : "MSG_SHOP_T_MORE_NEXT_MONTH");
}
static ItemDialog::Purchase WindowOf(const Offer& offer) {
  const bool is_bought = offer.kind == Offer::Kind::Goods;
  const int payment = offer.Payment();
  const std::string action = Say(is_bought ? "MSG_SHOP_B_BUY" : "MSG_SHOP_B_SWAP");
  ItemDialog::Purchase window{.title = action, .name = offer.name, .words = offer.description, .button = action,
                              .payment = payment, .price = offer.price};
  switch (WhyNot(offer)) {
    case Refusal::None: break;
    case Refusal::SoldOut: window.refusal = WhenSoldOut(offer), window.sign = "icon_clock"; break;
    case Refusal::BagIsFull: window.refusal = Say("MSG_ERROR_73"), window.sign = "icon_bag"; break;
    case Refusal::TooExpensive:
      window.missing = payment;
      window.refusal = Say("MSG_SHOP_T_MISSING", ItemDataManager::Get(payment)->name,
                           GameCommonManager::GetCommaString(offer.price - HeldOf(payment)));
  }
  return window;
}
void ShopScene::OnTap(const Offer& offer) {
  if (having_.running()) return;
  Sound::PlayDecideSE();
  having_ = Have(offer);
}
// New tables may ask another price than the window has told. Of a sale that is over the server tells.
bool ShopScene::IsStillSo(const Offer& told) const {
  return std::ranges::any_of(offers_->On(counter_), [&](const Offer& offer) {
    return offer.kind == told.kind && offer.id == told.id && offer.usual_price == told.usual_price &&
           (offer.price == told.price || offer.sales != told.sales);
  });
}
Step<> ShopScene::Have(Offer offer) {
  const AwardItem brings = offer.contents.front();
  const auto chosen = co_await ItemDialog::AskForPurchase({.item_id = brings.target_value, .cnt = MostOf(offer)}, WindowOf(offer));
  if (!chosen || chosen->result != ItemDialog::Result::Buy || !co_await AskForConsent(offer)) co_return;
  if (!co_await FetchNewest(SceneDefine::m_MasterCheckList[static_cast<int>(SceneName::ITEM_SHOP)])) co_return;
  if (!IsStillSo(offer)) {
    Show(true);
    co_await Answer({.text = Say("MSG_SHOP_D_CHANGED")});
    co_return;
  }
  if (co_await offers_->Take(offer, chosen->count)) {
    const std::string name = AwardIcon::NameOf(brings), number = GameCommonManager::GetCommaString(brings.cnt * chosen->count);
    Toasts::Praise(Say("MSG_SHOP_T_BOUGHT", brings.cnt * chosen->count > 1 ? Say("MSG_COMMON_T_ITEMNAME_NUM", name, number) : name));
    MenuCommon::Instance().UpdateUserParam();
  }
  Show(true);
}

}  // namespace game
