#pragma once
// The balls of yarn in the bag that are for one footballer. Choosing one closes it.
#include <vector>

#include "engine/core/callback.h"
#include "game/models/item_stack.h"
#include "game/ui/profile/footballer_window.h"

namespace game {

class ItemCell;
class ScrollViewControl;
struct OwnedFootballerData;

class SelectSkillBallWindow : public FootballerWindow {
 public:
  static std::vector<ItemStack> BallsFor(const OwnedFootballerData& footballer);
  static SelectSkillBallWindow& Open(const OwnedFootballerData& footballer, engine::Callback<void(int item_id)> chosen);
  engine::Ref<ItemCell> cell;                    // what each is a copy of
  engine::Ref<engine::GameObject> eInfomationText;   // nobody needs anything
  engine::Ref<ScrollViewControl> eScrollRect;
  std::vector<engine::Ref<engine::GameObject>> eScrollArrows;   // left and right of them
  void Describe(engine::Fields& fields) override;

 private:
  void OnLateFrame() override;
};

}  // namespace game
