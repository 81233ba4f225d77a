#pragma once
// Somebody tries a kit on: he stands on a stage of his own, and is seen in the picture on this object. A finger that
// moves over it turns him.
//
//   room->Dress(field, keeper, is_field_player);
#include "engine/core/object.h"
#include "game/data/tables/uniform_item_set.h"

namespace engine { class Camera; class Daylight; }

namespace game {

class Flick;

class FittingRoom : public engine::Component {
 public:
  void Dress(const FieldUniformItems& field, const KeeperUniformItems& keeper, bool is_field_player);

  engine::Ref<Flick> e_flick;
  float e_flickMagnification = 0.2f;   // degrees for one unit of the canvas
  float height = 2.05f;                // metres of the stage that are seen
  void Describe(engine::Fields& fields) override;

 private:
  void OnFrame() override;
  void OnLateFrame() override;
  void OnDisable() override;
  void Open();
  bool IsTouched() const;
  engine::Ref<engine::GameObject> stage_, turntable_;
  engine::Ref<engine::Camera> camera_;
  engine::Ref<engine::Daylight> light_;
  int shown_ = -1;                     // who stands there: 1 a field player, 0 a keeper
};

}  // namespace game
