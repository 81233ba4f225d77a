#include "server/campaigns.h"

#include <algorithm>

#include "server/clocks.h"

namespace game::server {
namespace {

struct RegionGroup {
  int id = 0, region_group = 0, region_id = 0;
  FIELDS(id, region_group, region_id)
};

}  // namespace

bool IsMeant(const Call& call, int division_id, int region_group) {
  const auto of_club = [&](const char* sql) { return call.db.Number(sql, call.user); };
  if (division_id && division_id != of_club("SELECT division_id FROM users WHERE id = ?")) return false;
  if (!region_group) return true;
  const int64_t region = of_club("SELECT region_id FROM users WHERE id = ?");
  return std::ranges::any_of(call.tables.All<RegionGroup>("region_groups"), [&](auto& row) {
    return row.region_group == region_group && row.region_id == region;
  });
}

std::vector<MasterRow<CampaignSchedulesData>> RunningCampaigns(const Call& call, std::string_view type) {
  const int wanted = call.tables.Constant(type);
  const auto campaigns = call.tables.All<CampaignSchedulesData>("campaign_schedules");
  std::vector<MasterRow<CampaignSchedulesData>> running;
  for (auto& each : campaigns)
    if (each.campaign_type == wanted && Holds(call, each.time_zone_type, each.start_at, each.end_at) &&
        IsMeant(call, each.division_id, each.region_group))
      running.push_back(campaigns.Share(each));
  return running;
}
int RateOf(const Call& call, std::string_view type) {
  int rate = 1;
  for (auto& campaign : RunningCampaigns(call, type)) rate *= std::max(1, campaign->target_value);
  return rate;
}

}  // namespace game::server
