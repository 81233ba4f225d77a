#pragma once
// How far the game is open to a club. It opens stage by stage as the club gets on.
#include <optional>
#include <string>
#include <vector>

#include "game/session/session_state.h"

namespace game {

struct UnlockContentStageManager {
  enum class UnlockStage { INITIAL = 1, STAGE_2, STAGE_3, STAGE_4, STAGE_5, FINAL };

  // Without a club, all of it is locked. Whoever has a class in the arena may enter that.
  static bool IsLocked(UnlockStage stage) {
    auto& user = SessionState::mUserData.mValue();
    auto& badges = SessionState::mUserBadge;
    if (!user || stage < UnlockStage::INITIAL || stage > UnlockStage::FINAL) return true;
    if (stage == UnlockStage::STAGE_4 && badges && badges->arena_class > 0) return false;
    return user->content_status < static_cast<int>(stage);
  }

  // What leads nowhere is neither announced nor shown. Only members find a guild; the others are still to be built.
  enum class Feature { ABROAD, ARENA, FRIENDS, GUILD, PUPILS };
  static bool HasDoor(Feature feature) {
    auto& user = SessionState::mUserData.mValue();
    return feature == Feature::GUILD && user && user->guild_id;
  }

  // The text keys of what opened from one stage to another, both included; none beyond the stages.
  static std::vector<std::string> GetUnlockContentNames(int from, int to);
  // What it takes to open a stage; none for one that no club can reach.
  static std::optional<std::string> GetUnlockConditionText(UnlockStage stage);
  static inline int mAnnounced = 0;   // the stage that the player knows of
};

}  // namespace game
