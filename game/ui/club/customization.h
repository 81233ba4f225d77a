#pragma once
// A new club is dressed for the first time: its emblem and both kits. It lies over the scene that opens it, and goes with
// that.
//
//   co_await ClubCustomization::Open();
#include "engine/core/step.h"
#include "game/ui/club/design_select_window.h"

namespace game {

class FittingRoom;

class ClubCustomization : public engine::Component {
 public:
  static engine::Task<> Open();        // ends when the server has its look
  using ESelectType = ClubInfoDesignSelectWindow::ESelectType;
  void OnClickChangeButton(int type);  // an ESelectType; nothing happens before its things have arrived
  void OnClickFinish();                // saves, and offers another try if that fails

  engine::Ref<engine::GameObject> e_emblem;
  engine::Ref<FittingRoom> e_fpUniform, e_gkUniform;
  void Describe(engine::Fields& fields) override;

 private:
  void OnStart() override;
  void OnDisable() override { object().Destroy(); }
  engine::Task<> Finished();
  engine::Step<> Setup();
  void SetPreviewImage();
  engine::Step<> Save();

  ClubLook look_;
  bool has_items_ = false, is_finish_ = false;
  engine::Step<> saving_;
};

}  // namespace game
