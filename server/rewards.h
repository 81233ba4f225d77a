#pragma once
// What clubs get: items, money, footballers, formations, presents. All of it happens within a call, for its user.
#include <string_view>

#include "engine/core/field_list.h"
#include "engine/core/json.h"
#include "game/data/award_item.h"
#include "server/call.h"

namespace footballer { class UserFootballer; }

namespace game::server {

// A column that holds a list, such as rewards.
template <class T> std::vector<T> ReadList(const std::string& json) {
  std::vector<T> list;
  engine::FromJson(json, list);
  return list;
}

// As tables write it. The kinds are the game constants TARGET_TYPE_...
struct Reward {
  int send_to = 0;   // 1: the present box
  int present_reason_id = 0, target_type = 0, target_value = 0, cnt = 0;
  int tournament = 0, place = 0;   // whose prize it is
  FIELDS(send_to, present_reason_id, target_type, target_value, cnt)
};
// The one way in which clubs get things, whoever gives them. What doesn't fit into the bag, or is more money than a club can
// hold, waits in the present box. For footballers without a place in the squad that is
// the club house. Replies tell of it by these numbers.
enum class Whereabouts { Held = 1, ClubHouse, PresentBox = 6 };
Whereabouts Give(Call& call, const Reward& reward);
Whereabouts Give(Call& call, const AwardItem& award);
int RoomFor(const Call& call, int item_id);   // how many more the club can hold. Whoever sells asks before he takes the money

// A footballer from his card, at level 1. While the squad has no place for him he stays in the club house.
footballer::UserFootballer Sign(Call& call, int card, int nft_type);
// The same, but nobody is there twice: who belongs to the club already rises a level, and leaves the club house if the squad
// has a place.
struct Guest {
  int64_t id = 0;
  bool has_risen = false, is_at_top = false;   // he was there, and has done so, or can't
};
Guest TakeIn(Call& call, int card);

// Every club may call itself by the titles before this one. The others are won.
inline constexpr int kFirstWonTitle = 101;
bool HasTitle(const Call& call, int title);

int64_t CountOf(const Call& call, int item_id);   // how many the club has; money is in its record instead
int64_t HeldOf(const Call& call, int item_id);    // the same for money of every kind, too
bool IsMoney(const Call& call, int item_id);
bool TakeItem(Call& call, int item_id, int count);   // false, and nothing happens, when the club has fewer
bool Pay(Call& call, int item_id, int count);        // the same for money of every kind, too; nothing is always paid

// The tutorial's steps up to this one, with what each earns. A step that was taken before changes nothing.
void ReachStep(Call& call, int tutorial_id);
void ReachStepAfter(Call& call, std::string_view before, std::string_view step);   // only for who has reached that
int StepId(const Call& call, std::string_view name);   // of "V260_TUTORIAL_STATUS_SIGN_UP"

}  // namespace game::server
