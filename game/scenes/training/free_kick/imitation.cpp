#include "game/scenes/training/free_kick/imitation.h"

namespace game::FreeKick {

COMPONENT(ImitationTransform, engine::Component, e_SourceTransform)

void ImitationTransform::OnLateFrame() {
  if (!e_SourceTransform) return;
  const auto& source = e_SourceTransform->placement();
  object().SetPosition(source.position);
  object().SetRotation(source.rotation);
  object().SetScale(source.scale);
}

}  // namespace game::FreeKick
