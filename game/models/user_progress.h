#pragma once
// What the server counts for a club.
#include <string>

#include "engine/core/fields.h"

namespace game {

struct UserMission {
  int id = 0, user_id = 0, mission_id = 0, clear_count = 0;
  int status = 0;   // 0: open; 1: cleared, and its reward waits; above: received
  std::string last_updated, created;
  FIELDS(id, user_id, mission_id, clear_count, status, last_updated, created)
};

struct AdStatus {   // how often one kind of advert was watched
  int ad_type = 0, cnt = 0;
  std::string last_watch_time;
  FIELDS(ad_type, cnt, last_watch_time)
};

}  // namespace game
