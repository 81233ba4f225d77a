#include "server/rations.h"

#include <chrono>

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
  using namespace std::chrono;
  if (ration.every != Daily && ration.every != Monthly) return "";
  const auto day = floor<days>(sys_seconds(seconds(TimeIn(call, ration.clock))));
  const year_month_day date{day};
  const auto last = ration.every == Daily ? day : sys_days(date.year() / date.month() / std::chrono::last);
  return TimeText(sys_seconds(last + days(1)).time_since_epoch().count() - 1);
}

}  // namespace game::server
