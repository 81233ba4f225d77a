#pragma once
// What a match changes of a side's footballers, as it was at one moment. Whoever plays a half that then doesn't count puts
// it back.
#include "game/team/team.h"

namespace game {

class RememberedSide {
 public:
  RememberedSide() = default;
  explicit RememberedSide(const Team& team);
  void PutBack() const;   // also onto those who have changed places since

 private:
  struct Footballer {
    std::shared_ptr<Player> who;
    float energy, rating;
    int score, experience, pvp_experience;
    std::optional<PlayerEvaluationLog> log;
  };
  std::vector<Footballer> footballers_;
};

// Who has played a half, and where: the player may change it before the half is told, and that comes too late.
class RememberedPlaces {
 public:
  RememberedPlaces() = default;
  explicit RememberedPlaces(const Team& team)
      : field_(team.mFieldPlayers), keeper_(team.mGoalKeeper), bench_(team.mSubPlayers), formation_(team.mFormationID), roles_(team.mRolePositions) {}
  void PutBack(Team& team) const;   // the same one

 private:
  decltype(Team::mFieldPlayers) field_;
  decltype(Team::mGoalKeeper) keeper_;
  decltype(Team::mSubPlayers) bench_;
  int formation_ = 0;
  decltype(Team::mRolePositions) roles_{};
};

}  // namespace game
