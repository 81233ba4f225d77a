#pragma once
// How many the club has of a thing, whether it lies in the bag or is money of some kind.
#include <cstdint>

namespace game {

int64_t HeldOf(int item_id);
int RoomFor(int item_id);   // how many more it can hold

}  // namespace game
