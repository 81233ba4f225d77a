#pragma once
// The ground of a match: who stands on its stands, in which colours, and at which hour.
//
//   <Use template="Match/Ground" name="stadium8"/>
//
//   ground.Dress({purple, orange}, {teal, white});
//   ground.SetHour(Ground::Hour::Evening);
//   ground.Cheer(Ground::Side::Guests);
#include "engine/core/component.h"

namespace engine { class Texture; }

namespace game {

class Ground : public engine::Component {
 public:
  enum class Hour { Afternoon, Evening };      // each has an object of its name: its sky and its light
  enum class House { Small, Medium, Large };
  enum class Side { Home, Guests };            // home is the player's club, and most of the stands
  struct Colors {
    engine::Color first, second;
    bool operator==(const Colors&) const = default;
  };
  void SetHour(Hour hour);
  void Dress(const Colors& home, const Colors& guests);
  engine::Task<> Cheer(Side side);             // jumps for joy, for a while
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override;
  House house = House::Large;
  Hour hour = Hour::Afternoon;
  bool has_crowd = true;                       // a village's practice pitch has none
  std::shared_ptr<engine::Texture> printed_;   // the crowd in the colours of its file
  std::optional<std::pair<Colors, Colors>> worn_;
};

}  // namespace game
