#pragma once
// What a footballer did in a match, counted for his marks. Who has none was never on the pitch.
#include <array>
#include <optional>

namespace game {

struct PlayerEvaluationLog {
  enum Log {   // the row of "match_stats" less one
    GOAL_SHOOTER, GOAL_SHOOTER_PK, GOAL_LAST_PASS, GOAL_OFFENCE_PLAYER, GOAL_OUT_OF_OFFENCE, GOAL_GK, GOAL_GKPK,
    GOAL_SHOOTER_OPPONENT, GOAL_DEFENCE_PLAYER, GOAL_OUT_OF_DEFENCE,
    SHOT_FAILED_SHOOTER, SHOT_FAILED_LAST_PASS, SHOT_FAILED_OFFENCE_PLAYER, SHOT_FAILED_OUT_OF_OFFENCE,
    SHOT_FAILED_SHOOTER_OPPONENT, SHOT_FAILED_DEFENCE_PLAYER, SHOT_FAILED_OUT_OF_DEFENCE,
    SHOT_SAVED_SHOOTER, SHOT_SAVED_SHOOTER_PK, SHOT_SAVED_LAST_PASS, SHOT_SAVED_OFFENCE_PLAYER,
    SHOT_SAVED_OUT_OF_OFFENCE, SHOT_SAVED_GK, SHOT_SAVED_GKPK, SHOT_SAVED_SHOOTER_OPPONENT, SHOT_SAVED_DEFENCE_PLAYER,
    SHOT_SAVED_OUT_OF_DEFENCE,
    FOULED_SHOOTER, FOULED_LAST_PASS, FOULED_OFFENCE_PLAYER, FOULED_OUT_OF_OFFENCE, FOULED_FK, FOULED_PK,
    FOULED_DEFENCE_PLAYER, FOULED_OUT_OF_DEFENCE,
    SKILL_COMMON, SKILL_INTERCEPT, MAX
  };
  struct Counts {
    std::array<int, MAX> mCount{};
    bool mIsStartingMember = false;   // on the pitch from the first half on
  };

  Counts now;
  std::optional<Counts> backup;
  void SetBackUp() { backup = now; }
  void RestoreBackUp() { if (backup) now = *backup; }
};

}  // namespace game
