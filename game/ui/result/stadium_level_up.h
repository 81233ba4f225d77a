#pragma once
// The club's ground grows: it is seen as it was, then as it is, until a tap.
#include "engine/core/step.h"

namespace game {

class StadiumLevelUp : public engine::Component {
 public:
  bool Play(int oldStadiumType, int newStadiumType);   // false: there are no pictures of it
  void OnClickButton();                                // hides it, once the new one is there
  static bool LoadBgImage(engine::GameObject& image, int stadium_type);

  engine::Ref<engine::GameObject> e_OldStadium, e_NewStadium;
  void Describe(engine::Fields& fields) override;

 private:
  void OnStart() override;
  void OnFrame() override;
  engine::Step<> Grow();
  engine::Step<> growing_;
};

}  // namespace game
