#pragma once
// What the bag has no room for is kept in the present box. Replies tell of it, and whichever window shows the gift says so:
//
//   text = KeptInBox::After(text, awards);   // "... No room. In your present box: Orange squash ×2"; the same when all of it fitted
#include <string>
#include <string_view>
#include <vector>

#include "game/data/award_item.h"

namespace game {

struct KeptInBox {
  static std::string After(std::string words, const std::vector<AwardItem>& given, std::string_view between = "\n");
  static int CountOf(const AwardItem& given);         // 0: all of it is in the bag, or he has been told
  static std::string Tell(const AwardItem& given);    // "Orange squash ×2", and that once
};
std::string ListOf(const std::vector<std::string>& names);   // "Moss, Fern", and no more than a line or two of them

}  // namespace game
