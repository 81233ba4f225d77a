#pragma once
// What has come to clubs while their players didn't look. It is told until the player has heard of it: replies get lost, eleven
// men play on without him, and he may come back with another phone.
#include "game/models/guild.h"
#include "game/models/left_match.h"
#include "game/net/legacy/requests/cups.h"
#include "server/call.h"

namespace game::server {

int KeepUntold(Call& call, const GetCampaignItem& gift);   // of a cup; its number
void KeepUntold(Call& call, const FinishedGuildCupResult& week);
void KeepUntold(Call& call, const ClubGrowth& growth);   // told with the next left match, which brings it
void KeepUntold(Call& call, LeftMatch match);

std::vector<CupGift> UntoldGifts(const Call& call);
std::optional<FinishedGuildCupResult> UntoldWeek(const Call& call);   // the last
std::vector<LeftMatch> UntoldMatches(const Call& call);               // every reply brings them

void ForgetUntold(Call& call, const std::vector<int>& numbers);   // the guild's week is one of them: its number below 0
void ForgetEndOfLeagueMatch(Call& call);   // career tells of it; who has risen in it stays untold

}  // namespace game::server
