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

}  // namespace game
