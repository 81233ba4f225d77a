#include "game/stage/cut_scene_camera.h"

namespace game {

COMPONENT(CutSceneCamera, engine::Component, lookAtBall, lookAtShooter, lookAtTarget, ball, target, isFixed)

void CutSceneCamera::OnStart() {
  if (auto* scene = object().GetAbove<CutScene>()) shooter = scene->mShooter;
}
void CutSceneCamera::OnLateFrame() {
  if (!isFixed) Aim();
}
void CutSceneCamera::OnFixedFrame() {
  if (isFixed) Aim();
}
void CutSceneCamera::Aim() {
  if (lookAtBall && ball) TurnTo(*ball);
  if (lookAtShooter && shooter) TurnTo(*shooter);
  if (lookAtTarget && target) TurnTo(*target);
}
void CutSceneCamera::TurnTo(const engine::GameObject& what) {
  engine::Vec3 way = what.WorldPosition() - object().WorldPosition();
  if (way.Length() > 0) object().SetRotation(engine::Quat::Looking(object().parent()->ToWorld().Inverse().Direction(way)));
}

}  // namespace game
