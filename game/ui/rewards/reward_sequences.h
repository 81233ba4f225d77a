#pragma once
// What the player is given at one moment comes in one window, each thing once, however many reasons there are for it. All of
// these end when the last window has closed, and show nothing when there is nothing to give.
//
//   co_await CallCampaignItemDialog(entry->mGetCampaignItems);
#include <string>
#include <vector>

#include "engine/core/step.h"
#include "game/models/cups.h"
#include "game/models/guild.h"
#include "game/models/records.h"
#include "game/ui/rewards/award_dialog.h"

namespace game {

struct Gift {
  std::string words;   // what it is for
  AwardDialog::Awards awards;
};
// What somebody has found, and where the server has put it.
struct Find : AwardPanel::ITEM_PARAM {
  int get_result = 0;   // 0: there is none
};
Gift GiftOf(std::vector<Find> finds, bool has_extras);   // has_extras: a campaign has added to them
std::string WhereToLook(const std::vector<Find>& finds);   // a line for what isn't in the bag; empty: all of it is
engine::Task<> CallGetItemDialog(std::vector<Gift> gifts, std::string title);

// What cups bring besides: for entering, and for so many matches or wins.
Gift GiftOf(const GetCampaignItem& item);
engine::Task<> CallCampaignItemDialog(Records<GetCampaignItem> items);

// Of a guild cup. The assistant tells of each.
engine::Task<> CallWeekTotalPointAwardDialog(Records<WeekTotalPointAward> awards);

}  // namespace game
