#include "server/rations.h"

#include "game/data/calendar.h"
#include "server/clocks.h"

namespace game::server {
namespace {

enum { Daily = 1, Monthly = 2 };

struct Had {
  int count = 0;
  std::string period;   // "2026-12-31", "2026-12", or nothing
  FIELDS(count, period)
};
std::string PeriodOf(const Call& call, const Ration& ration) {
  const std::string now = TimeText(TimeIn(call, ration.clock));
  return ration.every == Daily ? now.substr(0, 10) : ration.every == Monthly ? now.substr(0, 7) : "";
}

}  // namespace

int HadOf(const Call& call, const Ration& ration) {
  const Had had = Load<Had>(call, ration.kind, ration.id);
  return had.period == PeriodOf(call, ration) ? had.count : 0;
}
bool CountIn(Call& call, const Ration& ration, int count) {
  if (!ration.most) return true;
  const int sum = HadOf(call, ration) + count;
  if (sum > ration.most) return false;
  Store(call, ration.kind, ration.id, Had{sum, PeriodOf(call, ration)});
  return true;
}
std::string EndOf(const Call& call, const Ration& ration) {
  if (ration.every != Daily && ration.every != Monthly) return "";
  const int64_t today = Calendar::DayOf(TimeIn(call, ration.clock));
  const int64_t last = ration.every == Daily ? today : Calendar::LastOfMonth(today);
  return TimeText(MomentOf(call, ration.clock, (last + 1) * Calendar::kDay - 1));
}

}  // namespace game::server
