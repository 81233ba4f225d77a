#include "game/stage/player_body.h"

#include "engine/physics/collider.h"
#include "engine/render/body.h"
#include "game/save/scene_tools.h"

namespace game {

COMPONENT(PlayerBody, engine::Component, mFoot)

void PlayerBody::ShowOrHide(bool show) { Utility::SetRendererAndColliderRecursively(object(), show); }
void PlayerBody::ColliderOnOff(bool on) {
  if (auto* collider = Get<engine::Collider>()) collider->Enable(on);
}
bool PlayerBody::IsVisible() const {
  auto* body = object().GetBelow<engine::BodyView>();
  return body && body->enabled();
}
void PlayerBody::ChangeLayerTo(engine::GameObject& object, std::string_view layer) {
  object.SetLayerBelow(engine::GameObject::Layer(layer));
}

}  // namespace game
