#pragma once
// The prizes of a league or an area, from the assistant's hands: each formation that the club can play now, then all else in one
// window, also what there is for taking part, with a word on the stars.
#include <vector>

#include "engine/core/step.h"
#include "game/app/career/career_records.h"

namespace game {

struct LeagueDropItem {
  static engine::Task<> GiveLeaguePrizes(std::vector<ResultCareerAward> awards, std::vector<AwardItem> for_taking_part);
  static engine::Task<> GiveAreaPrizes(std::vector<ResultCareerAward> awards);
};

}  // namespace game
