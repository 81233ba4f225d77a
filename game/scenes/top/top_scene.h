#pragma once
// The home screen: the club's own ground.
#include "game/app/scene_base.h"

namespace engine { class Text; }

namespace game {

class TopScene : public SceneBaseInMenuCommon {
 public:
  engine::Ref<engine::Text> club_name;
  void Describe(engine::Fields& fields) override;

 private:
  void init() override;
};

}  // namespace game
