#include "game/scenes/training/just_meet/actors.h"

#include "engine/motion/animator.h"
#include "engine/motion/path.h"
#include "engine/scene/templates.h"
#include "game/render/avatar/avatar_controller.h"

namespace game::JustMeet {

using engine::Path;

COMPONENT_NAMED("JustMeetRunner", Runner, engine::Component, eMotion, waits)
COMPONENT_NAMED("JustMeetAssist", Assist, Runner)
COMPONENT_NAMED("JustMeetKicker", Kicker, Runner)
COMPONENT_NAMED("JustMeetBall", Ball, engine::Component, eAssist, eShoot, eMiss)

// ---- footballers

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
void Runner::Run(const MotionController& run) {
  Play(run.motion, 0.1);
  if (const auto* way = Path::Find(run.path)) Follow(object(), *way, {}, {.seconds = run.seconds, .ease = run.ease});
}

// ---- the ball

void Ball::ResetBall() {
  engine::StopTweens(object());
  mShoot = false;
  if (const auto* way = Path::Find(eAssist.at(0).path)) object().SetWorldPosition(way->Points().at(0));
}
double Ball::CenteringTime(COURSE course, float time_scale) const {
  return eAssist.at(static_cast<int>(course)).seconds * time_scale;
}
void Ball::StartBall(COURSE course, float time_scale) {
  m_state = course;
  m_timeScale = time_scale;
  const double seconds = CenteringTime(course, time_scale);
  Fly(eAssist.at(static_cast<int>(course)), seconds);
  if (course == COURSE::LOW) engine::TurnBy(object(), {2520 / time_scale, 0, 0}, {.seconds = seconds + 1});   // it rolls
}
void Ball::AssistEnd() {
  const auto& way = (mShoot ? eShoot : eMiss).at(static_cast<int>(m_state));
  Fly(way, mShoot ? way.seconds : way.seconds * m_timeScale);
  if (mShoot) engine::Create("Effects/Sparks", object().parent())->SetWorldPosition(object().WorldPosition());
}
void Ball::Fly(const MotionController& way, double seconds) {
  if (const Path* path = Path::Find(way.path))
    Follow(object(), *path, {.even = false, .face_ahead = false}, {.seconds = seconds, .ease = way.ease});
}

}  // namespace game::JustMeet
