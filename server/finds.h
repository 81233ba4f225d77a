#pragma once
// What turns up after a match that was won, and what campaigns of Away days add to it. All of it is given right away.
#include <optional>
#include <string>
#include <vector>

#include "game/net/legacy/requests/user_records.h"
#include "server/call.h"

namespace game::server {

// Somebody whom that scout knows, and the club hasn't got, wherever its own stay.
std::optional<AwardItem> DrawStranger(const Call& call, int scout);
GetItem Hand(Call& call, const AwardItem& thing);   // tells where it is now
// One of a list of chances; none, where nothing weighs anything. `drops` remembers which ones ever did.
std::optional<GetItem> TurnUp(Call& call, const std::string& chances, std::string& drops);
// One more thing for each campaign that promises some now.
std::vector<GetItem> TurnUpForCampaigns(Call& call, const std::string& chances);

}  // namespace game::server
