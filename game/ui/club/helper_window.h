#pragma once
// The squad, to choose whom the club lends to others' cups. Who helps now is framed; OK closes it with his successor.
//
//   HelperWindow::Open(helper->OwnedFootballerInfo(), {this, [this](const OwnedFootballerInfo& chosen) { Lend(chosen); }});
#include "engine/core/callback.h"
#include "game/models/owned_footballer_info.h"
#include "game/ui/profile/footballer_window.h"

namespace game {

class PlayerListView;
class UiButton;

class HelperWindow : public FootballerWindow {
 public:
  using Callback = engine::Callback<void(const OwnedFootballerInfo& chosen)>;
  static HelperWindow& Open(const OwnedFootballerInfo& now, Callback chosen);
  void OnClickOk();
  void OnClickClose() override;              // of how the list is sorted first, if that is open
  engine::Ref<PlayerListView> squad;
  engine::Ref<UiButton> ok;
  void Describe(engine::Fields& fields) override;

 private:
  Callback callback_;
};

}  // namespace game
