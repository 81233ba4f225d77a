// What whoever comes back each day is given.
#include "server/login_bonus.h"

#include "game/data/tables/login_bonus_tables.h"
#include "proto/jqx_login_bonus.pb.h"
#include "server/clocks.h"
#include "server/clubs.h"
#include "server/rewards.h"

namespace game::server {
namespace {

constexpr int kCameByToday = 2;   // among the reasons for presents

// Those without dates run always. The one for beginners ends with its last day, the others begin anew.
bool Runs(const Call& call, const JqxLoginBonusSchedule& schedule) {
  return schedule.end_at.empty() || Holds(call, GameTime::TimeZoneType::NATIONAL, schedule.start_at, schedule.end_at);
}
bool Repeats(const JqxLoginBonusSchedule& schedule) { return !schedule.IsBeginner() && schedule.end_at.empty(); }

struct Card {   // of stamps
  int stamps = 0;
  int64_t last_day = 0;
};
Card ReadCard(const Call& call, int schedule) {
  Rows rows = call.db.Ask("SELECT count(*), max(login_day), max(received_at) FILTER (WHERE login_day = 0) FROM login_stamps "
                          "WHERE user_id = ? AND schedule_id = ?", call.user, schedule);
  rows.Next();
  return {static_cast<int>(rows.Int(0)), std::max(rows.Int(1), rows.Int(2) ? LoginDay(call, rows.Int(2)) : 0)};
}

void GiveDay(Call& call, int schedule, int day) {
  for (const JqxLoginBonusPresent& present : call.tables.All<JqxLoginBonusPresent>("jqx_login_bonus_presents")) {
    if (present.jqx_login_bonus_schedule_id != schedule || present.day != day) continue;
    for (const JqxLoginBonusItem& item : call.tables.All<JqxLoginBonusItem>("jqx_login_bonus_items"))
      if (item.jqx_login_bonus_present_id == present.id)
        Give(call, {.send_to = 1, .present_reason_id = kCameByToday,
                    .target_type = call.tables.Constant("TARGET_TYPE_ITEM"), .target_value = item.item_id,
                    .cnt = item.count});
  }
}
bool IsDue(const Call& call, const JqxLoginBonusSchedule& schedule, const Card& card) {
  if (!Runs(call, schedule) || card.last_day >= LoginDay(call, call.now)) return false;
  return card.stamps < schedule.period || Repeats(schedule);
}
void Stamp(Call& call, const JqxLoginBonusSchedule& schedule) {
  Card card = ReadCard(call, schedule.id);
  if (!IsDue(call, schedule, card)) return;
  if (card.stamps >= schedule.period) {
    call.db.Run("DELETE FROM login_stamps WHERE user_id = ? AND schedule_id = ?", call.user, schedule.id);
    card.stamps = 0;
  }
  call.db.Run("INSERT INTO login_stamps(user_id, schedule_id, day, received_at, login_day) VALUES(?, ?, ?, ?, ?)", call.user,
              schedule.id, card.stamps + 1, call.now, LoginDay(call, call.now));
  GiveDay(call, schedule.id, card.stamps + 1);
}

// A full card of a schedule that won't begin anew is seen on its last day only.
bool IsShown(const Call& call, const JqxLoginBonusSchedule& schedule) {
  if (!Runs(call, schedule)) return false;
  const Card card = ReadCard(call, schedule.id);
  return card.stamps < schedule.period || card.last_day >= LoginDay(call, call.now) || Repeats(schedule);
}

void JqxLoginBonus(Call& call, const jqx_login_bonus::JqxLoginBonusRequest&,
                   jqx_login_bonus::JqxLoginBonusResponse& reply) {
  const int64_t login = call.db.Number("SELECT played_at FROM users WHERE id = ?", call.user);
  for (const JqxLoginBonusSchedule& schedule : call.tables.All<JqxLoginBonusSchedule>("jqx_login_bonus_schedules")) {
    if (!IsShown(call, schedule)) continue;
    for (int day = 1; day <= schedule.period; ++day) {
      const int64_t stamped =
          call.db.Number("SELECT received_at FROM login_stamps WHERE user_id = ? AND schedule_id = ? AND day = ?",
                         call.user, schedule.id, day);
      auto* entry = reply.add_login_bonuses();
      entry->set_schedule_id(schedule.id);
      entry->set_day(day);
      entry->set_status(!stamped ? "yet" : stamped == login ? "now" : "done");
      entry->set_received_date(stamped);
      entry->set_sort_number(schedule.sort_number);
    }
  }
}

const Service service("jqx_login_bonus.JqxLoginBonusService", {{"JqxLoginBonus", JqxLoginBonus}});

}  // namespace

// Until the club's first login of this version, its last stamp tells.
static int64_t LastCountedDay(const Call& call) {
  Rows club = call.db.Ask("SELECT login_day, played_at FROM users WHERE id = ?", call.user);
  if (!club.Next() || club.Int(0)) return club.Int(0);
  const int64_t stamped = call.db.Number("SELECT max(received_at) FROM login_stamps WHERE user_id = ?", call.user);
  return LoginDay(call, stamped ? stamped : club.Int(1));
}
void CountLogin(Call& call) {
  const int64_t before = LastCountedDay(call), today = LoginDay(call, call.now);
  call.db.Run("UPDATE users SET total_login_day = total_login_day + ?, login_day = ?, played_at = ? WHERE id = ?", today > before,
              std::max(before, today), call.now, call.user);
}

void StampToday(Call& call) {
  if (IsGuided(call)) return;
  for (const JqxLoginBonusSchedule& schedule : call.tables.All<JqxLoginBonusSchedule>("jqx_login_bonus_schedules"))
    Stamp(call, schedule);
}
bool IsStampWaiting(const Call& call) {
  return !IsGuided(call) &&
         std::ranges::any_of(call.tables.All<JqxLoginBonusSchedule>("jqx_login_bonus_schedules"),
                             [&](auto& schedule) { return IsDue(call, schedule, ReadCard(call, schedule.id)); });
}

}  // namespace game::server
