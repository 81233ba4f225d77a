#pragma once
// What a scout's trip costs this club now, and why it may not send him. Banner, button, message and request all ask here.
//
//   const TripPrice price = PriceOf(*scout);
//   if (auto refusal = WhyNotSend(*scout)) Tell(refusal->text);
#include <optional>
#include <string>

#include "game/data/tables/gacha_tables.h"

namespace engine { class Image; }

namespace game {

struct TripPrice {
  MasterRow<ItemData> item;   // the ticket or the money that pays; none: nobody knows it
  int64_t amount = 0, held = 0;
  bool IsEnough() const { return item && held >= amount; }
  void ShowIcon(engine::Image& icon) const;   // the sign that the header has for it, or the ticket's own picture
  std::string Amount() const;         // "270"
  std::string Words() const;          // the same, and of tickets which: "Keeper ticket 1"
  std::string Held() const;           // "(you have 1,250)"
};
TripPrice PriceOf(const GachaSchedulesData& scout);   // in tickets when there are enough, or when nothing else pays

int64_t HeldOf(const ItemData& item);                 // also of money
std::string NumberOf(const ItemData& item, int64_t count);   // as it is written: money has commas

struct TripRefusal {
  std::string text;
  bool ends_visit = false;   // this scout isn't for the club: back to the others
};
std::optional<TripRefusal> WhyNotSend(const GachaSchedulesData& scout);
std::string TooExpensive(const GachaSchedulesData& scout);   // what is missing

}  // namespace game
