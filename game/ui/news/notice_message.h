#pragma once
// What a notice of the present box says, and what the player reads once its present has come.
#include <string>

#include "game/data/award_item.h"

namespace game {

struct UserNotice;

std::string BuildNoticeMessage(const UserNotice& notice);   // "You came by today: Brass button ×5"
std::string ReceiptOf(const AwardItem& present);            // "Brass button ×5", "Moss joins your club"

}  // namespace game
