// The shop's counters against the server: nothing is paid for nothing, prices hold by the club's own clock, and whatever a
// full bag can't take waits in the present box.
#include "game/net/bonus_requesters.h"
#include "game/net/item_requesters.h"
#include "game/net/legacy/requests/items.h"
#include "proto/notice.pb.h"
#include "server/rewards.h"
#include "tests/game/net/legacy/local_club.h"

namespace game {
namespace {

using Network::StatusCode;

struct ShopServer : testing_net::LocalClub {
  int user = 0;
  void SetUp() override {
    LocalClub::SetUp();
    user = NetworkManager::Instance().mUserId;
  }
  // Its money, and what is in its bag: item, count, ...
  void Own(int money, int buttons, int medals, int tokens, const std::map<int, int>& bag, int region = 3) {
    Change([&](server::Database& db) {
      db.Run("UPDATE users SET game_point = ?, free_money = ?, medal = ?, goal_token = ?, region_id = ? WHERE id = ?", money, buttons,
             medals, tokens, region, user);
      db.Run("UPDATE sessions SET ends_at = ends_at * 2");
      for (auto& [item, count] : bag) {
        db.Run("DELETE FROM items WHERE user_id = ? AND item_id = ?", user, item);
        if (count) db.Run("INSERT INTO items(user_id, item_id, cnt) VALUES(?, ?, ?)", user, item, count);
      }
    });
  }
  void MoveTo(const std::string& utc) {
    const int64_t wanted = *ParseDateTime(utc) - ::time(nullptr);
    server->MoveClock(wanted - std::exchange(ahead, wanted));
  }
  StatusCode Buy(int goods, int payment, int count = 1, std::optional<std::vector<int>> sales = {}) {
    auto order = Wait<MessagePurchaseShopItem>(goods, count, payment, std::nullopt, sales);
    if (order->mUserData) club = *order->mUserData;
    return order->mStatusCode;
  }
  int Held(int item) {
    auto bag = std::make_shared<GetUserItemStacksApiRequester>();
    RunFrames(Ask(bag));
    for (auto& stack : bag->mItems) if (stack.item_id == item) return stack.cnt;
    return 0;
  }
  UserData club;
};

TEST_F(ShopServer, TakesNothingForNothing) {
  constexpr int kMoney = 1, kButton = 101, kToken = 105, kInvitation = 3015, kOrange = 2001, kShirt = 5001;
  Own(79, 4, 4, 19, {{kOrange, 998}, {kShirt, 9}, {kInvitation, 0}});
  const struct { const char* what; int goods, payment; StatusCode refusal; } cases[] = {
      {"an orange for 80", 1, kMoney, StatusCode::NOT_ENOUGH_GAME_POINT},
      {"a shirt for 5 buttons", 105002, kButton, StatusCode::NOT_ENOUGH_MONEY},
      {"a striker ticket for 20 tokens", 110, kToken, StatusCode::NOT_ENOUGH_ITEM},
      {"an orange for buttons", 1, kButton, StatusCode::INVALID_PAYMENT_METHOD},
      {"a rematch ticket, which nobody needs", 103, kMoney, StatusCode::SHOP_EXPIRED},
  };
  for (auto& each : cases) EXPECT_EQ(Buy(each.goods, each.payment), each.refusal) << each.what;
  EXPECT_EQ(Wait<MessageExchangeMedalItem>(5, 1)->mStatusCode, StatusCode::NOT_ENOUGH_MEDAL);
  EXPECT_EQ(Wait<MessageExchangeTicketItem>(101, 1)->mStatusCode, StatusCode::NOT_ENOUGH_ITEM);

  Own(1000, 50, 50, 50, {{kOrange, 998}, {kShirt, 9}});
  EXPECT_EQ(Buy(105001, kButton), StatusCode::LIMIT_ITEM_STACK) << "a tenth shirt";
  EXPECT_EQ(Buy(1, kMoney, 2), StatusCode::LIMIT_ITEM_STACK) << "there is room for one";
  EXPECT_EQ(Wait<MessageExchangeMedalItem>(1, 1)->mStatusCode, StatusCode::LIMIT_ITEM_STACK) << "which brings two";
  EXPECT_EQ(Buy(1, kMoney, 0), StatusCode::INVALID_REQUEST_PARAMETER);
  EXPECT_EQ(Buy(1, kMoney, -3), StatusCode::INVALID_REQUEST_PARAMETER);
  EXPECT_EQ(Buy(7, kMoney, 100), StatusCode::INVALID_REQUEST_PARAMETER);
  EXPECT_EQ(Buy(1, kMoney), StatusCode::SUCCESS);
  EXPECT_EQ(club.game_point, 920) << "nothing before has cost anything";
  EXPECT_EQ(club.free_money, 50);
  EXPECT_EQ(club.medal, 50);
  EXPECT_EQ(Held(kOrange), 999);
}

// The socks cost 3 instead of 5 from the 11th of June 2027 on, in Japan: there the day begins at three in the afternoon of the
// one before.
TEST_F(ShopServer, KeepsToASaleByTheClubsClock) {
  constexpr int kSocks = 153104, kItem = 53104, kButton = 101, kSale = 202702, kJapan = 1;
  Own(0, 1000, 0, 0, {{kItem, 0}}, kJapan);
  int buttons = 1000;
  const auto price = [&](std::optional<std::vector<int>> sales = {}) {
    EXPECT_EQ(Buy(kSocks, kButton, 1, sales), StatusCode::SUCCESS);
    const int paid = buttons - club.free_money;
    auto sold = Wait<MessageSellItem>(std::vector<SellItem>{{SellItem::ITEM, kItem, 1}});   // or the bag would fill
    buttons = sold->mUserData->free_money;
    return paid;
  };
  for (auto [day, first_hour, last_hour] : {std::tuple("2027-06-10", 15, 23), {"2027-06-11", 0, 23}, {"2027-06-24", 0, 14}})
    for (int hour = 0; hour < 24; ++hour) {
      const std::string time = std::string(day) + (hour < 10 ? " 0" : " ") + std::to_string(hour);
      MoveTo(time + ":00:02");
      EXPECT_EQ(price(), hour >= first_hour && hour <= last_hour ? 3 : 5) << time;
    }
  MoveTo("2027-06-24 14:59:50");
  EXPECT_EQ(price(std::vector{kSale}), 3);
  MoveTo("2027-06-24 15:00:02");
  EXPECT_EQ(Buy(kSocks, kButton, 1, std::vector{kSale}), StatusCode::CAMPAIGN_EXPIRED) << "he was told another price";
  EXPECT_EQ(price(), 5);
}

TEST_F(ShopServer, SwapsMedalsAndTicketsSoOftenAMonth) {
  constexpr int kScoutTicket = 3001, kInvitation = 3015, kJapan = 1;
  Own(0, 0, 100, 0, {{kScoutTicket, 0}, {kInvitation, 6}}, kJapan);
  MoveTo("2027-03-31 14:00:00");   // eleven at night there
  EXPECT_TRUE(Wait<MessageGetUserExchanges>()->mUserExchangeMedals.empty());
  auto swap = Wait<MessageExchangeMedalItem>(5, 3);
  ASSERT_EQ(swap->mStatusCode, StatusCode::SUCCESS);
  EXPECT_EQ(swap->mUserData->medal, 100 - 3 * 5);
  EXPECT_EQ(swap->mExchangeResults.at(0)->cnt, 3);
  EXPECT_EQ(swap->mUserItemStacks.at(0)->cnt, 3);
  EXPECT_EQ(swap->mUserExchangeMedals.at(0)->now_exchange_count, 3);
  EXPECT_EQ(swap->mUserExchangeMedals.at(0)->exchange_limit_end_time, "2027-03-31 14:59:59");
  EXPECT_EQ(Wait<MessageExchangeMedalItem>(5, 3)->mStatusCode, StatusCode::EXCHANGE_LIMIT) << "five a month";
  EXPECT_EQ(Wait<MessageExchangeMedalItem>(5, 2)->mStatusCode, StatusCode::SUCCESS);
  auto ticket = Wait<MessageExchangeTicketItem>(101, 2);
  EXPECT_EQ(ticket->mUserExchangeTickets.at(0)->now_exchange_count, 2);
  EXPECT_EQ(Held(kInvitation), 4);
  EXPECT_EQ(Held(kScoutTicket), 5 + 2 * 2);

  MoveTo("2027-03-31 15:00:02");   // April
  EXPECT_TRUE(Wait<MessageGetUserExchanges>()->mUserExchangeMedals.empty());
  EXPECT_TRUE(Wait<MessageGetUserExchangeTickets>()->mUserExchangeTickets.empty());
  EXPECT_EQ(Wait<MessageExchangeMedalItem>(5, 5)->mStatusCode, StatusCode::SUCCESS);
  auto earlier = Wait<MessageGetExchangeHistories>(1);
  ASSERT_EQ(earlier->mUserExchangeHistories.size(), 4u);
  EXPECT_EQ(earlier->mUserExchangeHistories[0]->cost_value, 25) << "the last one first";
  EXPECT_EQ(earlier->mUserExchangeHistories[1]->exchange_medal_id, 101);
  EXPECT_FALSE(Wait<MessageGetExchangeHistories>(2)->mIsSuccess);
  EXPECT_EQ(Wait<MessageExchangeMedalItem>(20271, 1)->mStatusCode, StatusCode::EXCHANGE_EXPIRED) << "until February";
}

// ---- presents

TEST_F(ShopServer, KeepsWhatAFullBagCantTake) {
  constexpr int kShirt = 5001, kMoney = 1, kEmblem = 60004, kBagWasFull = 24;
  Own(999'999'990, 0, 0, 0, {{kShirt, 8}, {kEmblem, 1}});
  server.reset();
  {
    server::State state(folder.path(), "content");
    server::Call call{state};
    call.user = user;
    server::Transaction gifts(state.db);
    const auto give = [&](int item, int count) { return Give(call, AwardItem{2, item, count}); };
    EXPECT_EQ(give(kShirt, 3), server::Whereabouts::PresentBox);
    EXPECT_EQ(give(kMoney, 100), server::Whereabouts::PresentBox);
    EXPECT_EQ(give(kEmblem, 1), server::Whereabouts::Held) << "a second one is nothing";
    gifts.Commit();
  }
  StartServer();
  EXPECT_EQ(Held(kShirt), 9);
  const auto waiting = [&] {
    std::map<int, int> found;
    auto box = std::make_shared<GetUserNoticesApiRequester>(100, 0, NoticeFilterType::NOTREAD);
    RunFrames(Ask(box));
    for (auto& notice : box->mUserNotices) if (notice.PresentReasonId == kBagWasFull) found[notice.TargetValue] = notice.Cnt;
    return found;
  };
  EXPECT_EQ(waiting(), (std::map<int, int>{{kShirt, 2}, {kMoney, 91}}));
  const auto receive = [&](int item) {
    auto box = std::make_shared<GetUserNoticesApiRequester>(100, 0, NoticeFilterType::NOTREAD);
    RunFrames(Ask(box));
    auto notice = std::ranges::find(box->mUserNotices, item, &UserNotice::TargetValue);
    auto save = std::make_shared<SaveUserNoticesApiRequester>(notice->Id);
    RunFrames(AskQuietly(save));
    return save;
  };
  EXPECT_EQ(static_cast<int>(receive(kShirt)->mResultCode), static_cast<int>(StatusCode::LIMIT_ITEM_STACK));
  EXPECT_EQ(waiting()[kShirt], 2) << "it still waits";
  Wait<MessageSellItem>(std::vector<SellItem>{{SellItem::ITEM, kShirt, 1}});
  const auto received = receive(kShirt);
  EXPECT_EQ(received->mLeft, 1) << "there was room for one";
  EXPECT_EQ(received->Response().item().cnt(), 9) << "the whole stack, as after every other use of the bag";
  EXPECT_EQ(waiting()[kShirt], 1);
  EXPECT_EQ(Held(kShirt), 9);
}

}  // namespace
}  // namespace game
