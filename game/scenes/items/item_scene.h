#pragma once
// The bag: what the club has, to use and to sell.
#include "game/app/scene_base.h"

namespace game {

class ItemBaseScene;

class ItemScene : public SceneBaseInMenuCommon {
 public:
  engine::Ref<ItemBaseScene> list;
  void Describe(engine::Fields& fields) override;

 private:
  void init() override;
  void EndLoadScene() override;
};

}  // namespace game
