#pragma once
// A window over the screens of one-day tournaments. Its bar is there while its list is longer than it.
#include "game/ui/profile/footballer_window.h"

namespace game {

class OneDayWindow : public FootballerWindow {
 public:
  engine::Ref<engine::ScrollView> list;
  void Describe(engine::Fields& fields) override;

 private:
  void OnFrame() override;
};

}  // namespace game
