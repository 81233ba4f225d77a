#pragma once
// The global lock for as long as a press is being answered. Every way out gives it back, but for a change of scenes: then
// the next screen does, once it is there.
//
//   Press press;
//   if (!press) co_return;
//   if (co_await Ask(ranking)) press.LeadTo(SceneName::PVP_RANKING_DETAILS);
#include "game/app/button_exclusive_control.h"
#include "game/app/fade_while.h"
#include "game/app/scene_changer.h"

namespace game {

class Press {
 public:
  Press() : is_taken_(ButtonExclusiveControl::GetInstance().Lock(Layer::Global)) {}
  ~Press() { if (is_taken_) ButtonExclusiveControl::GetInstance().Unlock(Layer::Global); }
  Press(const Press&) = delete;
  explicit operator bool() const { return is_taken_; }   // false: another press has it
  void LeadTo(SceneName scene) {
    if (SceneChanger::Instance().SceneChange(scene, true)) is_taken_ = false;
    else StayHere();
  }

 private:
  using Layer = ButtonExclusiveControl::Layer;
  bool is_taken_;
};

}  // namespace game
