#include "game/scenes/training/just_meet/actors.h"

#include <algorithm>

#include "engine/motion/animator.h"
#include "engine/motion/path.h"
#include "game/render/avatar/avatar_controller.h"

namespace game::JustMeet {

using engine::Path;

COMPONENT_NAMED("JustMeetRunner", Runner, engine::Component, eMotion, waits)
COMPONENT_NAMED("JustMeetBall", Ball, engine::Component, eAssist, eShoot, eMiss)

// ---- footballers

const MotionController& Runner::Of(COURSE course) const {
  return eMotion.at(std::min<size_t>(static_cast<int>(course), eMotion.size() - 1));
}
void Runner::Enter(PlayerAvatar::AvatarController& footballer) { m_avatar = &footballer; }
void Runner::Play(const std::string& motion, double fade) {
  if (auto* animator = m_avatar ? m_avatar->GetAnimation() : nullptr) animator->CrossFade(motion, fade);
}
void Runner::Wait() {
  engine::StopTweens(object());
  if (const auto* way = Path::Find(eMotion.at(0).path)) {
    const auto points = way->Points();
    object().SetWorldPosition(points.at(0));
    object().SetRotation(engine::Quat::Looking(points.at(1) - points[0]));
  }
  Play(waits, 0);
}
void Runner::Start(COURSE course) {
  const MotionController& run = Of(course);
  Play(run.motion, 0.1);
  if (const auto* way = Path::Find(run.path)) Follow(object(), *way, {}, {.seconds = run.seconds, .ease = run.ease});
}

// ---- the ball

static const MotionController& Of(const std::vector<MotionController>& ways, const Cross& cross) {
  return ways.at(static_cast<int>(cross.course));
}
void Ball::ResetBall() {
  engine::StopTweens(object());
  mShoot = false;
  if (const auto* way = Path::Find(eAssist.at(0).path)) object().SetWorldPosition(way->Points().at(0));
}
double Ball::CenteringTime(const Cross& cross) const { return Of(eAssist, cross).seconds * cross.time_scale; }
void Ball::StartBall(const Cross& cross) { Fly(Of(eAssist, cross), CenteringTime(cross)); }
void Ball::AssistEnd(const Cross& cross) {
  if (mShoot) Fly(Of(eShoot, cross), Of(eShoot, cross).seconds);
  else Fly(Of(eMiss, cross), Of(eMiss, cross).seconds * cross.time_scale);
}
void Ball::Fly(const MotionController& way, double seconds) {
  constexpr float kTurnsASecond = 3;
  const Path* path = Path::Find(way.path);
  if (!path) return;
  Follow(object(), *path, {.even = false, .face_ahead = false}, {.seconds = seconds, .ease = way.ease});
  engine::TurnBy(object(), {360 * kTurnsASecond * float(seconds), 0, 0}, {.seconds = seconds});
}

}  // namespace game::JustMeet
