#pragma once
// What replies of matches and cups bring, shown one dialog after the other. Each waits until no other dialog is open.
//
//   co_await CallCampaignItemDialog(entry->mCampaignItems, {}, "MSG_RESULT_T_TITLE", {this, [this] { GoOn(); }});
#include "engine/core/callback.h"
#include "engine/core/step.h"
#include "game/models/cups.h"
#include "game/models/guild.h"
#include "game/net/legacy/requests/user_records.h"
#include "game/ui/dialogs/dialog.h"

namespace game {

// `callback` hears of the last entry's dialog, if that has one; `end` of the end in any case, unless dialogs are swept away.
engine::Task<> CallCampaignItemDialog(std::vector<GetCampaignItem> entries, Dialog::Callback callback,
                                      std::string title_key, engine::Callback<void()> end);
engine::Task<> CallWeekTotalPointAwardDialog(std::vector<WeekTotalPointAward> awards, Dialog::Callback callback);
// All in one dialog, or nothing while another one is open.
void CallGetItemDialog(const std::vector<GetItem>& items, Dialog::Callback callback);

}  // namespace game
