#include "game/stage/player.h"

#include "engine/physics/collider.h"
#include "engine/render/body.h"
#include "game/save/scene_tools.h"

namespace game {

COMPONENT(Player, engine::Component, mFoot)

void Player::ShowOrHide(bool show) { Utility::SetRendererAndColliderRecursively(object(), show); }
void Player::ColliderOnOff(bool on) {
  if (auto* collider = Get<engine::Collider>()) collider->Enable(on);
}
bool Player::IsVisible() const {
  auto* body = object().GetBelow<engine::BodyView>();
  return body && body->enabled();
}
void Player::ChangeLayerTo(engine::GameObject& object, std::string_view layer) {
  object.SetLayerBelow(engine::GameObject::Layer(layer));
}

}  // namespace game
