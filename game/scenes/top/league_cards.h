#pragma once
// Home's ways to matches tell how things stand: in the league who comes next, and the club's place; and its place among
// other managers' clubs. Behind the two scarves stand one of the club's own and the next rival's captain.
#include "engine/core/step.h"

namespace engine { class Text; }

namespace game {

class ClubPalette;
class Portrait;
struct CommonFootballerData;
struct OtherUser;

class LeagueCards : public engine::Component {
 public:
  void Refresh();
  void ShowOwn(const CommonFootballerData& footballer);

  engine::Ref<engine::Text> e_next, e_place, e_tournament;
  engine::Ref<Portrait> e_own, e_rival;
  engine::Ref<ClubPalette> e_rivalScarf;
  void Describe(engine::Fields& fields) override;

 private:
  engine::Step<> Look();
  engine::Step<> LookAtTournaments();
  void ShowRival(const OtherUser& club);
  engine::Step<> looking_, comparing_;
};

}  // namespace game
