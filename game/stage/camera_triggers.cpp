#include "game/stage/camera_triggers.h"

#include "engine/core/log.h"
#include "engine/motion/path.h"
#include "engine/physics/rigid_body.h"
#include "game/stage/cut_scene_camera.h"
#include "game/stage/screen_fade_in_out.h"

namespace game {

using engine::GameObject;
using engine::TweenEvent;

COMPONENT(CameraTrigger, CutSceneTriggerBase, cameraPathA, cameraPathB, cameraTargetA, cameraTargetB, speed, easeType,
          orientToPath, moveToPath, lookAtBall, lookAtShooter, lookAtTarget, rotationOn, rotateTo, rotationTime,
          rotationEaseType)
COMPONENT(CameraTweenEventTrigger, CutSceneTriggerBase, eCamera, cameraPathA, cameraPathB, eLookTarget)

static void PutAtStart(GameObject& camera, const std::string& path) {
  const engine::Path* way = engine::Path::Find(path);
  if (way && !way->points.empty() && camera.Get<engine::RigidBody>()) camera.SetWorldPosition(way->Points()[0]);
}

// ---- along a way

void CameraTrigger::OnCreate() {
  if (cameraPathB.empty()) cameraPathB = cameraPathA;
  if (!cameraTargetB) cameraTargetB = cameraTargetA;
}
void CameraTrigger::StartUp() {
  CutSceneTriggerBase::StartUp();
  if (!cutScene || !cutScene->mIsReversed) return;
  std::swap(cameraPathA, cameraPathB);
  std::swap(cameraTargetA, cameraTargetB);
}
void CameraTrigger::afterWaiting() {
  const bool other_side = cutScene->IsSeenFromTheOtherSide();
  pathName = other_side ? cameraPathB : cameraPathA;
  cameraTarget = other_side ? cameraTargetB : cameraTargetA;
  if (GameObject* camera = cutScene->mCameraObject.Get()) {
    Move(*camera);
    Look(*camera);
  }
  if (cutScene->mScreenFade) cutScene->mScreenFade->FadeIn();
}
void CameraTrigger::Move(GameObject& camera) {
  cutScene->ArrangeBoards(true);
  if (pathName.empty()) return;
  const engine::Path* path = engine::Path::Find(pathName);
  if (!path) return engine::LogError(name(), "there is no path called " + pathName);
  PutAtStart(camera, pathName);
  engine::Course course{.speed = speed, .even = false, .from_here = moveToPath, .face_ahead = orientToPath, .level = false};
  engine::Follow(camera, *path, course, {.ease = easeType});
}
void CameraTrigger::Look(GameObject& camera) {
  auto* eye = camera.Get<CutSceneCamera>();
  if (!eye) return;
  eye->lookAtBall = lookAtBall;
  eye->lookAtShooter = lookAtShooter && !lookAtBall;
  eye->lookAtTarget = lookAtTarget && cameraTarget && !lookAtBall && !lookAtShooter;
  if (eye->lookAtTarget) eye->target = cameraTarget;
  if (eye->lookAtBall || eye->lookAtShooter || eye->lookAtTarget || !rotationOn) return;
  if (cutScene->mIsReversed) rotateTo.y = -rotateTo.y;
  engine::TurnTo(camera, engine::Quat::FromAngles(rotateTo), {.seconds = rotationTime, .ease = rotationEaseType});
}

// ---- by events

void CameraTweenEventTrigger::StartUp() {
  CutSceneTriggerBase::StartUp();
  if (!cameraPathB) cameraPathB = cameraPathA;
  for (auto& path : {cameraPathA, cameraPathB})   // they are only models
    if (path) for (auto* event : path->All<TweenEvent>()) event->Stop();
  if (cutScene && cutScene->mIsReversed) std::swap(cameraPathA, cameraPathB);
}
void CameraTweenEventTrigger::afterWaiting() {
  if (eCamera) {
    engine::StopTweens(*eCamera);
    while (auto* old = eCamera->Get<TweenEvent>()) eCamera->Remove(*old);
    if (auto& moves = cutScene->IsSeenFromTheOtherSide() ? cameraPathB : cameraPathA)
      for (auto* event : moves->All<TweenEvent>()) Take(*event);
    cutScene->ArrangeBoards(true);
  }
  object().SetActive(false);
  if (cutScene->mScreenFade) cutScene->mScreenFade->FadeIn();
}
void CameraTweenEventTrigger::Take(const TweenEvent& event) {
  if (event.kind == TweenEvent::Kind::MoveTo && event.delay == 0) PutAtStart(*eCamera, event.path);
  TweenEvent& copy = event.CopyTo(*eCamera);
  if (copy.looks && !copy.look_target) copy.look_target = FindLookTarget();
}
CutScene::Actor CameraTweenEventTrigger::FindLookTarget() const {
  switch (eLookTarget) {
    case LookTarget::Initiator: return cutScene->mInitiator;
    case LookTarget::LastPasser: return cutScene->mLastPasser;
    case LookTarget::Shooter: return cutScene->mShooter;
    default: return {};
  }
}

}  // namespace game
