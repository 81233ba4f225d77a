#pragma once
// Where a banner leads: to a screen of the menu, to a page of ours, or out into the browser.
#include "game/data/tables/banner_tables.h"

namespace game {

void FollowLink(const TopBannerData& banner);   // or tells why not

}  // namespace game
