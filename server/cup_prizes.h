#pragma once
// What cups give: something on the way, to whoever has come so often, and prizes once a round is over.
#include "game/models/guild.h"
#include "server/cups.h"

namespace game::server {

// What such a table has for a place; or for so many matches, or wins.
std::vector<AwardItem> AwardsFor(const Call& call, const char* table, int group, int place);

void GiveCampaign(Call& call, const Cup& cup, CUP_CAMPAIGN_TYPE type, int reached, std::vector<CupGift>& given);
// All that was given so, until its player has heard of it: replies get lost, and eleven men play on without him.
std::vector<CupGift> UntoldGifts(const Call& call);
int KeepUntold(Call& call, const GetCampaignItem& gift);         // one more of them; its number
void ForgetGifts(Call& call, const std::vector<int>& numbers);   // the guild's week is one of them: its number below 0
void KeepUntold(Call& call, const FinishedGuildCupResult& week);
std::optional<FinishedGuildCupResult> UntoldWeek(const Call& call);   // the last

bool WaitsForItsPlayer(const Call& call, const Cup& cup);   // a result that he hasn't seen
std::vector<AwardItem> WaitingPrizes(const Call& call, Cup cup);   // of all such results
std::vector<AwardItem> TakePrizes(Call& call, Cup& cup);    // the same: he has seen them now, and gets them
void SendCupPrize(Call& call, const AwardItem& item);       // by post
void SendPrizes(Call& call, Cup& cup);                      // to whoever hasn't come for them

}  // namespace game::server
