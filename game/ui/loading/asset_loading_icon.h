#pragma once
// Lies over one picture while that is fetched, and says so when it can't be had.
#include "game/ui/switcher/switcher.h"

namespace game {

class AssetLoadingIcon : public engine::Component {
 public:
  void Empty() { e_switcher->GetSwitcher().OnUpdate("Empty"); }       // nothing is to be seen of it
  void Loading() { e_switcher->GetSwitcher().OnUpdate("Loading"); }
  void Error() { e_switcher->GetSwitcher().OnUpdate("Error"); }
  engine::Ref<SwitcherBehaviour> e_switcher;
  void Describe(engine::Fields& fields) override;
};

}  // namespace game
