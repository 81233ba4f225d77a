#pragma once
// Somebody whom a scout has met or might meet, and his profile. Nobody is looked at while a new club is led by the hand.
#include <memory>

#include "engine/core/object.h"

namespace game {

class FootballerCard;
struct OwnedFootballerData;
using MetFootballer = std::shared_ptr<const OwnedFootballerData>;

MetFootballer MeetFootballer(int card, int level);               // as he would come, to this region
void ShowProfile(const MetFootballer& footballer);
void ShowProfileOnPress(FootballerCard& card, MetFootballer footballer);

}  // namespace game
