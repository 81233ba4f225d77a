#pragma once
// A skill of compatriots that is awake: enough of them are on the pitch.
#include "game/data/tables/club_tables.h"
#include "game/models/owned_footballer_info.h"

namespace game {

struct EnabledNationalityBoostSkill {
  MasterRow<NationalityBoostSkillData> mNationalityBoostSkillData;
  OwnedFootballerInfo mOwnedFootballerInfo;   // whose it is
  bool isPlayerTeam = false;
  bool enable = true;
  int duplicateCnt = 0;
};

}  // namespace game
