/*
 * Defines the three award tables, and parses a row's prizes from its JSON on each call.
 */
#include "game/models/cup_awards.h"

#include "game/data/record_list.h"

namespace game {

MASTER_TABLE(CupAwardDataManager)
MASTER_TABLE(BeginnerCupAwardDataManager)
MASTER_TABLE(ChallengeCupAwardsDataManager)

std::vector<AwardItem> CupAwardData::Items() const { return ReadRecords<AwardItem>(cup_award_items); }

}  // namespace game
