#pragma once
// Footballers who are not in the club yet: in the present box, or just drawn by a scout.
#include <memory>
#include <optional>
#include <string>

#include "game/data/award_item.h"

namespace game {

struct OwnedFootballerData;

// An entry of the present box.
struct UserBox {
  static constexpr int PRESENT_REASON_GIFT = 21, PRESENT_REASON_TRADE = 25;
  int id = 0, present_reason_id = 0, send_user_id = 0;
  std::string send_club_name;
  int target_type = 0, target_value = 0, cnt = 0;   // as AwardItem
  int clubhouse_level = 0, clubhouse_other_can_trade = 0;
  std::string receive_end_time;
  std::optional<int> target_sub_type;
  int limit_break = 0;
  FIELDS(id, present_reason_id, send_user_id, send_club_name, target_type, target_value, cnt, clubhouse_level,
         clubhouse_other_can_trade, receive_end_time, target_sub_type, limit_break)
  static bool IsReasonTrade(int reason) { return reason == PRESENT_REASON_GIFT || reason == PRESENT_REASON_TRADE; }
};

// One prize of a scout's draw.
struct GachaResult {
  int Result = 0;                          // where it was put: a game constant, ADD_FOOTBALLER_TO_CLUB_HOUSE, ...
  int TargetType = 0, TargetValue = 0, Cnt = 0;   // as AwardItem
  std::optional<int> UserBoxId;            // its entry in the present box, if it was put there
  FIELDS(Result, TargetType, TargetValue, Cnt, UserBoxId)
};

// The card that an award brings, also when he comes fully grown; 0: it is a thing.
int FootballerIn(const AwardItem& award);
// How he would come to this region: with the skills that he has now, and not yet those that he may learn. He still has to
// be set up. None for a thing.
std::shared_ptr<OwnedFootballerData> MakeFootballerIn(const AwardItem& award);

}  // namespace game
