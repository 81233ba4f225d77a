#include "game/stage/player_body.h"

#include <map>

#include "engine/motion/animator.h"
#include "engine/physics/collider.h"
#include "engine/physics/rigid_body.h"
#include "engine/render/body.h"
#include "engine/render/shadow.h"
#include "game/models/pc_footballer_data.h"
#include "game/stage/scene_tools.h"
#include "game/team/player.h"

namespace game {

using PlayerAvatar::AvatarController;

COMPONENT(PlayerBody, engine::Component, mFoot)

PlayerBody& PlayerBody::Make(const PlayerAvatar::AvatarInfomation& looks, engine::GameObject& parent, Build build) {
  engine::GameObject& object = AvatarController::Create(looks, &parent, build).object();
  object.tag = looks.playerType == PlayerAvatar::PlayerType::GoalKeeper ? GOAL_KEEPER : FIELD_PLAYER;
  ChangeLayerTo(object, object.tag);
  object.Add<engine::Shadow>();
  auto& body = object.Add<PlayerBody>();
  body.ReadyForManagement();
  return body;
}

static std::map<const Player*, PlayerBody*> bodies;
void PlayerBody::Belong(const std::shared_ptr<Player>& player) {
  std::erase_if(bodies, [this](auto& one) { return one.second == this; });
  player_ = player;
  if (!player) return;
  bodies[player.get()] = this;
  mFoot = player->mFoot;
}
PlayerBody* PlayerBody::Of(const Player* player) {
  auto found = bodies.find(player);
  return found != bodies.end() && found->second->GetPlayer().get() == player ? found->second : nullptr;
}

engine::Animator* PlayerBody::GetAnimation() const { return object().GetBelow<engine::Animator>(); }
void PlayerBody::ResetAnimationState() {
  if (auto* animator = GetAnimation()) animator->speed = 1;
}

// ---- where he is needed

static void SetBox(engine::GameObject& object, const engine::Vec3& center, const engine::Vec3& size, bool is_volume) {
  auto* collider = object.Get<engine::Collider>();
  if (!collider) collider = &object.Add<engine::Collider>();
  collider->center = center;
  collider->size = size;
  collider->trigger = is_volume;
  collider->Refresh();
}
void PlayerBody::WaitAbove() {
  object().SetScale({1, 1, 1});
  object().SetPosition({0, 180, 0});
  ShowOrHide(false);
}
void PlayerBody::ReadyForCutScene() {
  SetBox(object(), {}, {1, 1, 1}, false);
  if (!Get<engine::RigidBody>()) object().Add<engine::RigidBody>();
  if (auto* animator = GetAnimation()) animator->fixed = true;
  ResetAnimationState();
  WaitAbove();
}
void PlayerBody::ReadyForManagement() {
  SetBox(object(), {0, 1, 0}, {1, 2, 2}, true);
  if (auto* mover = Get<engine::RigidBody>()) object().Remove(*mover);
}
void PlayerBody::ReadyForNormalScene() { WaitAbove(); }

void PlayerBody::ShowOrHide(bool show) {
  Utility::SetRendererAndColliderRecursively(object(), show);
  if (auto* avatar = AvatarCtrl()) avatar->SetVisible(show);   // he may still be in the making
}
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
void PlayerBody::MakeFaceLook(PlayerAvatar::AvatarDefine::FaceLookType look, double waitTime, double animDuration) {
  auto* avatar = AvatarCtrl();
  if (!avatar) return;
  const auto row = PcFootballerDataManager::GetPcFootBaller(avatar->mInfomation().footballer_id);
  avatar->SetFaceLook(look, row ? &*row : nullptr, waitTime, animDuration);
}

}  // namespace game
