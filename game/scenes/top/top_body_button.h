#pragma once
// Home's ways to matches tell how things stand: in the league who comes next, and the club's place; and its place among
// other managers' clubs. Behind the two scarves stand one of the club's own and the next rival's captain.
#include "engine/core/math.h"
#include "engine/core/step.h"

namespace engine { class Text; }

namespace game {

class ClubPalette;
class Portrait;
class UiButton;
struct CommonFootballerData;
struct OtherUser;

class TopBodyButton : public engine::Component {
 public:
  void Show();               // as things stand now
  bool IsLooking() const { return looking_.running() || comparing_.running(); }   // and has not heard of all of it yet
  void UpdateLockStatus();   // also after each news of the club
  void ShowOwn(const CommonFootballerData& footballer);

  engine::Ref<UiButton> arena;                        // the way to those clubs, grey until it is open
  engine::Ref<engine::Text> arena_lock;               // from when on it will be
  engine::Ref<engine::Text> e_next, e_place, e_tournament;
  engine::Ref<Portrait> e_own, e_rival;
  engine::Ref<engine::GameObject> anybody;            // stands there while the club has no next rival
  engine::Ref<ClubPalette> e_rivalScarf;
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override;
  engine::Step<> Look();
  engine::Step<> LookAtTournaments();
  bool ShowRival(const OtherUser& club);   // false: the tables don't know him
  std::pair<engine::Color, engine::Color> anybodys_;   // scarf
  std::pair<int, int> road_;   // the league and its matches, as they were told last
  engine::Step<> looking_, comparing_;
};

}  // namespace game
