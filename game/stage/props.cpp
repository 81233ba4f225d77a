/*
 * Gives small scene objects their behaviour: a ball put into a hand, a point that follows a ball,
 * cameras that aim or fit their view, and objects shown on demand or after a time. The components
 * share no state, and each tests the scene references it uses, as they may be empty.
 */
#include "game/stage/props.h"

#include "engine/core/world.h"
#include "engine/render/camera.h"

namespace game {

COMPONENT(CatchBallTrigger, engine::Component, e_BallObject, e_WaitTime)
COMPONENT(CameraTarget_ForBoundBall, engine::Component, ball, Y)
COMPONENT(SICamera, engine::Component, interest, roll)
COMPONENT(HorizontalFOV, engine::Component, DEFAULT_RESOLUTION, shows_more)
COMPONENT(StartPosition, engine::Component, gizmoColor)
COMPONENT(ScoreBoard, engine::Component, mScoreBoardBack, mBriefingBoard, mDeckCostBoard, mHelpButton)
COMPONENT(GoalPerformanceUIManager, engine::Component, eAnim, eWaitTimer)

void CatchBallTrigger::OnContact(const engine::Contact& contact) {
  if (contact.begins) Catch(&contact.other->object());
}
engine::Step<> CatchBallTrigger::Catch(engine::Ref<engine::GameObject> who) {
  if (e_WaitTime > 0) co_await engine::Seconds(e_WaitTime);
  // Both who and the ball are tested only after the wait, since either may have gone by then.
  auto* hand = who ? who->Find("PlayerAvatar/HighModel/root/Upperbody/chest/L_shoulder/L_uparm/L_forearm/L_hand") : nullptr;
  if (!hand || !e_BallObject) co_return;
  // The hand has to be the parent first, because the position below counts within it.
  e_BallObject->SetParent(hand, engine::Keep::Local);
  e_BallObject->SetPosition({0.18f, -0.031f, 0.018f});
  if (auto* shadow = engine::FindObject("BallShadow")) shadow->Destroy();
}
void CatchBallTrigger::OnDestroy() {
  if (e_BallObject) e_BallObject->Destroy();
}

void CameraTarget_ForBoundBall::OnFrame() {
  if (!ball) return;
  const engine::Vec3 at = ball->WorldPosition();
  Y = std::max(at.y, 1.f);
  object().SetWorldPosition({at.x, Y, at.z});
}

void SICamera::OnLateFrame() {
  const engine::Vec3 way = interest ? interest->WorldPosition() - object().WorldPosition() : engine::Vec3();
  // This covers a missing interest and one at the camera's own place; neither gives a direction,
  // so the rotation stays.
  if (way.Length() == 0) return;
  const engine::Vec3 up = roll ? roll->ToWorld().Direction({0, 1, 0}) : engine::Vec3{0, 1, 0};
  const engine::Matrix above = object().parent()->ToWorld().Inverse();
  object().SetRotation(engine::Quat::Looking(above.Direction(way), above.Direction(up)));
}

void HorizontalFOV::OnStart() {
  auto* camera = Get<engine::Camera>();
  const engine::Vec2 picture = camera ? camera->PictureSize() : engine::Vec2();
  if (picture.x <= 0 || picture.y <= 0) return;
  // A 4:3 picture gives a share of 1.333 and a wider angle; a 2:1 picture gives 0.889, which
  // shows_more raises to 1.
  const float share = DEFAULT_RESOLUTION / (picture.x / picture.y);
  camera->view_angle *= shows_more ? std::max(share, 1.f) : share;
}

void ScoreBoard::SetDeckCost(bool enable) {
  if (mDeckCostBoard) mDeckCostBoard->SetActive(enable);
}

void GoalPerformanceUIManager::OnCreate() {
  if (eAnim) eAnim->SetActive(false);
}
void GoalPerformanceUIManager::OnFrame() {
  // Once the timer has passed below 0 this ends every later frame, so eAnim is switched on a
  // single time.
  if (eWaitTimer < 0) return;
  eWaitTimer -= engine::Clock::unscaled_delta;
  if (eWaitTimer < 0 && eAnim) eAnim->SetActive(true);
}

}  // namespace game
