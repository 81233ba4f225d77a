#pragma once
// The title: its picture and music.
#include "game/app/scene_base.h"

namespace game {

class TitleScene : public SceneBase {
 public:
  void init() override;
  void Describe(engine::Fields& fields) override;

 private:
  engine::Task<> StartMusic();
};

}  // namespace game
