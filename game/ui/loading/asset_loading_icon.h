#pragma once
// Lies over one picture while that is fetched, and says so when it can't be had.
#include "game/ui/switcher/switcher.h"

namespace game {

class AssetLoadingIcon : public engine::Component {
 public:
  static constexpr const char *EMPTY_TAG = "Empty", *LOADING_TAG = "Loading", *ERROR_TAG = "Error";
  void Empty() { e_switcher->GetSwitcher().OnUpdate(EMPTY_TAG); }   // nothing is to be seen of it
  void Loading() { e_switcher->GetSwitcher().OnUpdate(LOADING_TAG); }
  void Error() { e_switcher->GetSwitcher().OnUpdate(ERROR_TAG); }
  engine::Ref<SwitcherBehaviour> e_switcher;
  void Describe(engine::Fields& fields) override;
};

}  // namespace game
