#pragma once
// What stands on the shop's counters, whatever pays for it: money, medals or tickets. Everybody who has to know whether the
// club can have something asks WhyNot: the cell, the window and whoever sends the order.
//
//   for (const Offer& offer : Offers::On(Counter::Snacks)) if (WhyNot(offer) == Refusal::None) ...
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/step.h"
#include "game/data/award_item.h"
#include "game/data/game_time.h"

namespace engine { class Texture; }

namespace game {

enum class Counter { None, Snacks, Tools, Kits, Emblems, Swaps };   // but for the last as ShopItemData::Category
enum class Refusal { None, SoldOut, BagIsFull, TooExpensive };

struct Offer {
  enum class Kind { Goods, Medals, Tickets };
  Kind kind{};
  int id = 0;
  std::string name, description;
  std::vector<AwardItem> contents;
  std::vector<int> payments;        // items, or kinds of money: any one of them pays
  int price = 0, usual_price = 0;   // they differ while a sale names it
  enum class Every { Ever, Day, Month } every{};
  int limit = 0, had = 0;           // in the present day or month; limit 0: as often as one likes
  std::string period;               // "Daily"; of swaps
  GameTime::TimeZoneType zone{};    // and when they end, if they do
  std::string end_at;
  bool is_new = false;              // since the player was last here
  std::optional<std::vector<int>> sales;   // those that the price comes from, if any
  int Left() const;
  int Payment() const;              // the first that is enough, or else the one of which there is most
  std::shared_ptr<engine::Texture> Picture() const;   // of a swap that has one of its own
};
int MostOf(const Offer& offer);     // how many the club can have now
Refusal WhyNot(const Offer& offer);

class Offers : public std::enable_shared_from_this<Offers> {   // until the last answer has come
 public:
  // How often each has been had. False: the player has been told, unless it was in passing. Swaps have requests of their own.
  engine::Task<bool> Fetch();
  engine::Task<bool> FetchSwaps(bool in_passing);
  std::vector<Offer> On(Counter counter) const;        // in order
  engine::Task<bool> Take(Offer offer, int count);     // buys or swaps it, and takes over what the club then has
  static bool HasNewSwaps();
  static void SeeSwaps();                              // from now on they aren't new

 private:
  int HadOf(Offer::Kind kind, int id) const;
  template <class Records> void Count(Offer::Kind kind, const Records& records);
  engine::Task<bool> Buy(Offer offer, int count);
  struct Had {
    int count = 0;
    std::string until;   // the end of that day or month, in UTC
  };
  std::map<std::pair<Offer::Kind, int>, Had> had_;
};

}  // namespace game
