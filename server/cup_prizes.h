#pragma once
// What cups give: something on the way, to whoever has come so often, and prizes once a round is over.
#include "server/cups.h"

namespace game::server {

// What such a table has for a place; or for so many matches, or wins.
std::vector<AwardItem> AwardsFor(const Call& call, const char* table, int group, int place);

void GiveCampaign(Call& call, const Cup& cup, CUP_CAMPAIGN_TYPE type, int reached, std::vector<CupGift>& given);

bool WaitsForItsPlayer(const Call& call, const Cup& cup);   // a result that he hasn't seen
std::vector<AwardItem> WaitingPrizes(const Call& call, Cup cup);   // of all such results
std::vector<AwardItem> TakePrizes(Call& call, Cup& cup);    // the same: he has seen them now, and gets them
void SendCupPrize(Call& call, const AwardItem& item);       // by post
void SendPrizes(Call& call, Cup& cup);                      // to whoever hasn't come for them

}  // namespace game::server
