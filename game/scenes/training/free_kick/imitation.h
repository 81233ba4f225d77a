#pragma once
// Stands in its parent as another object stands in its own: a second camera that looks where the first does, or whatever else
// goes along without hanging on it.
//
//   <Object name="Second"><Camera/><ImitationTransform e_SourceTransform="../FreeKickMainCamera"/></Object>
#include "engine/core/component.h"

namespace game::FreeKick {

class ImitationTransform : public engine::Component {
 public:
  engine::Ref<engine::GameObject> e_SourceTransform;
  void Describe(engine::Fields& fields) override;

 private:
  void OnLateFrame() override;
};

}  // namespace game::FreeKick
