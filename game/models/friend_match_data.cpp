#include "game/models/friend_match_data.h"

namespace game {

MASTER_TABLE(FriendMatchDataManager, .name = "friendly_matches")

}  // namespace game
