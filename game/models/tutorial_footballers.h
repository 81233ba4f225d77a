#pragma once
// The club with which a player plays his first match.
#include "game/models/owned_footballer_data.h"

namespace game {

struct TutorialFootballerData : CommonFootballerData {
  int id = 0;
  FIELDS_AFTER(CommonFootballerData, id)

  // As if the player's club had him: not in its squad, at level 1, with the row's own skills.
  std::shared_ptr<OwnedFootballerData> SetupOwnedFootballerData() const;   // not yet who he is
  std::shared_ptr<OwnedFootballerData> GetOwnedFootballerData() const;
};
class TutorialFootballerDataManager : public ManagerBase<TutorialFootballerDataManager, TutorialFootballerData> {
 public:
  TutorialFootballerDataManager();
  static int GetNameLength(std::string_view name);   // its width: Latin letters and narrow katakana 1, others 2
};

}  // namespace game
