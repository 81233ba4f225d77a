#pragma once
// The dark way from a game back to the title: waits for what is still being set up, and clears match and teams away.
#include "game/app/scene_base.h"

namespace game {

class ReturnToTitleScene : public SceneBase {
 public:
  void init() override;
  void exit() override;
  void Describe(engine::Fields& fields) override;

 private:
  enum class PHASE { WAIT_PROCESS, RETURN_TITLE, RETURN_TITLE_WAIT };
  void OnFrame() override;
  void ReturnToTitle();
  PHASE m_updatePhase = PHASE::WAIT_PROCESS;
  double entered_ = 0;
};

}  // namespace game
