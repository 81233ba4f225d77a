#pragma once
// What a league match has brought besides its score: the league's stars and prizes, then those of the area. Career's screen
// begins with this page when there is any of it; the next match follows, or the final table.
#include "engine/core/step.h"

namespace game {

class LeagueResultWait;

class LeagueResultScene : public engine::Component {
 public:
  engine::Ref<LeagueResultWait> eLeagueResultWait;
  void Describe(engine::Fields& fields) override;

 private:
  void OnEnable() override;
  bool Celebrate();
  engine::Step<> Tell();
  engine::Step<> TellOfLeague();
  engine::Step<> TellOfArea();
  void Leave();
  engine::Task<> GoToNextMatch();
  bool is_celebrated_ = false;
};

}  // namespace game
