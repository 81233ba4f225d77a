#pragma once
// What cups bring besides: for entering, and for so many matches or wins.
//
//   co_await HandOverCampaign(entry->mGetCampaignItems);
#include <string>

#include "engine/core/step.h"
#include "game/models/cups.h"
#include "game/models/records.h"

namespace game {

std::string CampaignWords(const GetCampaignItem& gift);   // "Matches in this cup: 3"
engine::Task<> HandOverCampaign(Records<GetCampaignItem> gifts);

}  // namespace game
