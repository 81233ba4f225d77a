#pragma once
// Somebody whom a scout has met or might meet, and his profile. Nobody is looked at while a new club is led by the hand.
#include <memory>

#include "engine/core/object.h"
#include "game/models/received_footballers.h"

namespace game {

class FootballerCard;
using MetFootballer = std::shared_ptr<const OwnedFootballerData>;

MetFootballer MeetFootballer(const GachaResult& prize);          // as he would come, to this region; none: it is a thing
void ShowProfile(const MetFootballer& footballer);
void ShowProfileOnPress(FootballerCard& card, MetFootballer footballer);

}  // namespace game
