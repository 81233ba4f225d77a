#pragma once
// Which campaigns run for a club now, by its own clock: sales, better chances, more of what matches bring.
//
//   for (auto& sale : RunningCampaigns(call, "CAMPAIGN_TYPE_SHOP_SALE")) if (sale->target_value == item) ...
#include "game/data/tables/campaign_tables.h"
#include "server/call.h"

namespace game::server {

// Those of one type, in the order of the table. A type is a game constant's name.
std::vector<MasterRow<CampaignSchedulesData>> RunningCampaigns(const Call& call, std::string_view type);
int RateOf(const Call& call, std::string_view type);   // what they multiply something by, each as its row says; 1 without any
inline bool Runs(const Call& call, std::string_view type) { return !RunningCampaigns(call, type).empty(); }

bool IsMeant(const Call& call, int division_id, int region_group);   // the club, by a row that names these; 0: everybody

}  // namespace game::server
