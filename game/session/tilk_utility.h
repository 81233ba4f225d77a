#pragma once
// Whether the parts of the game are still locked for the club, and small questions about awards.
//
//   if (TilkUtility::IsLockedArena()) return ShowLock();
#include <optional>
#include <string>
#include <vector>

#include "game/data/award_item.h"
#include "game/session/unlock_content_stage.h"

namespace game {

struct TilkUtility {
  using Stage = UnlockContentStageManager::UnlockStage;
  static bool IsLockedEventArea() { return UnlockContentStageManager::IsLocked(Stage::STAGE_2); }
  static bool IsLockedAbroad() { return UnlockContentStageManager::IsLocked(Stage::STAGE_3); }
  static bool IsLockedArena() { return UnlockContentStageManager::IsLocked(Stage::STAGE_4); }
  static bool IsLockedUnion() { return UnlockContentStageManager::IsLocked(Stage::STAGE_5); }
  static bool IsLockedCup() { return UnlockContentStageManager::IsLocked(Stage::FINAL); }

  static std::string ControlDigits(const std::string& text, int maxDigits);   // no more than fit

  // An item, a footballer or a grown footballer that the tables know. Other awards have no name here.
  static bool IsValidAwardItem(const AwardItem& award);
  static std::string GetAwardItemName(const AwardItem& award);
  // Any awards, as a panel shows them.
  template <class Award> static std::vector<AwardItem> GetItemParams(const std::vector<Award>& awards) {
    std::vector<AwardItem> params;
    for (const AwardItem& award : awards) params.push_back(award);
    return params;
  }

  // Whether a player on the pitch is this footballer; nobody is not.
  static bool IsSamePlayer(const OwnedFootballerInfo& key, const std::optional<OwnedFootballerInfo>& player) {
    return player && *player == key;
  }
};

}  // namespace game
