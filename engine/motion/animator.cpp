#include "engine/motion/animator.h"

#include <stdexcept>

#include "engine/core/event.h"
#include "engine/core/log.h"
#include "engine/core/world.h"

namespace engine {

COMPONENT(Animator, Component, file, speed, unscaled, fixed, keep_state)

static constexpr double kNearly = 1e-9;   // sums of frame times miss their mark by less

// Control

void Animator::SetFile(std::string name) {
  file = std::move(name);
  machine_ = nullptr;
  ++entered_;
  if (active() && Prepare()) Show();
}
bool Animator::Prepare() {
  if (machine_) return true;
  if (file.empty()) return false;
  machine_ = LoadStateMachine(file);
  parameters_.assign(machine_->parameters.size(), 0);
  moved_.assign(machine_->states.size(), {});
  state_ = 0;
  Enter(0, 0, 0);
  return true;
}
size_t Animator::FindState(NameId wanted) {
  auto& states = machine_->states;
  auto found = std::find_if(states.begin(), states.end(), [&](auto& state) { return state.id == wanted; });
  if (found == states.end()) LogWarning("the animator " + file + " of " + name() + " lacks the state to play");
  return found - states.begin();
}
void Animator::Play(NameId wanted, double from) { CrossFade(wanted, 0, from); }
void Animator::CrossFade(NameId wanted, double seconds, double from) {
  if (!Prepare()) return;
  size_t state = FindState(wanted);
  if (state == machine_->states.size()) return;
  Enter(state, from, seconds);
  Show();
}
void Animator::Rebind() {
  puppet_.Forget();
  for (auto& moved : moved_) moved.clear();
  if (active() && Prepare()) Show();
}
void Animator::SetTrigger(NameId name) { SetFloat(name, 1); }
void Animator::SetBool(NameId name, bool value) { SetFloat(name, value); }
void Animator::SetFloat(NameId name, float value) {
  if (!Prepare()) return;
  for (size_t i = 0; i < parameters_.size(); ++i)
    if (machine_->parameters[i].id == name) parameters_[i] = value;
}

bool Animator::IsIn(NameId state) { return Prepare() && Now().id == state; }
NameId Animator::state() { return Prepare() ? Now().id : NameId(0); }
double Animator::length() { return Prepare() ? Now().clip->length : 0; }
bool Animator::finished() { return Prepare() && !Now().clip->loop && (Pace() < 0 ? time_ <= 0 : time_ >= Now().clip->length); }
const Motion* Animator::motion() { return Prepare() ? Now().clip->motion.get() : nullptr; }
double Animator::normalized_time() { return length() > 0 ? rounds_ + time_ / length() : 1; }

// Time

void Animator::OnEnable() {
  if (Prepare()) Show();
}
void Animator::OnDisable() {
  if (object().active() || keep_state || !machine_) return;
  Enter(0, 0, 0);
  for (size_t i = 0; i < parameters_.size(); ++i)
    if (machine_->parameters[i].is_trigger) parameters_[i] = 0;
}
// Smoothly: a tween and a fixed frame don't always meet.
void Animator::FeelGround() {
  constexpr double kSeconds = 0.08, kFastest = 12;   // beyond that, somebody has put it elsewhere
  Vec3 way = object().WorldPosition() - std::exchange(stood_, object().WorldPosition());
  way.y = 0;
  const double now = way.Length() / std::max(Clock::delta, 1e-6);
  if (now < kFastest) passing_ += (now - passing_) * (1 - std::exp(-Clock::delta / kSeconds));
}
void Animator::OnFrame() {
  if (machine_ && Now().clip->motion) FeelGround();
  if (!fixed) Advance(unscaled ? Clock::unscaled_delta : Clock::delta);
  else if (Prepare() && !settled_) ShowAhead(Clock::since_fixed);
}
void Animator::OnFixedFrame() {
  if (fixed && entered_at_ < Clock::scaled) Pass(World::kFixedSeconds);   // not what has just begun
}
// Between two fixed frames: the picture has moved on, and the time hasn't.
void Animator::ShowAhead(double seconds) {
  const double time = time_, faded = faded_, length = Now().clip->length;
  const uint32_t entered = entered_;
  time_ += seconds * Pace();
  if (Now().clip->loop && length > 0) time_ -= std::floor(time_ / length) * length;
  time_ = std::clamp(time_, 0.0, length);
  faded_ += seconds;
  puppet_.Advance(seconds);
  Show();
  puppet_.Advance(-seconds);
  if (entered_ == entered) time_ = time, faded_ = faded;   // else what it has shown or hidden has changed the state
}

void Animator::Advance(double seconds) {
  Pass(seconds);
  if (active() && machine_ && !settled_) Show();
}
void Animator::Pass(double seconds) {
  if (!active() || !Prepare()) return;
  if (faded_ < fade_) puppet_.Advance(seconds);
  faded_ += seconds;
  const double before = time_;
  Run(seconds * Pace());
  if (time_ != before) settled_ = false;
  if (!active() || !machine_) return;   // a handler has hidden it, or taken its file
  TakeWays();
}
void Animator::Run(double seconds) {
  const double length = Now().clip->length;
  const bool loop = Now().clip->loop;
  if (seconds < 0) return RunBack(seconds);
  time_ += seconds;
  if (time_ + kNearly >= length) {
    if (!loop) time_ = length;
    else if (!CallUntil(length)) return;
    else StartRound(length);
  }
  CallUntil(time_);
}
// Makes no calls; those that it has run over come again when it turns round.
void Animator::RunBack(double seconds) {
  const Clip& clip = *Now().clip;
  time_ += seconds;
  if (time_ < 0 && clip.loop && clip.length > 0) {
    double whole = std::floor(time_ / clip.length);
    rounds_ += whole;
    time_ -= whole * clip.length;
  }
  time_ = std::max(time_, 0.0);
  next_call_ = 0;
  while (next_call_ < clip.calls.size() && clip.calls[next_call_].at < time_) ++next_call_;
}
void Animator::StartRound(double length) {
  double whole = std::floor((time_ + kNearly) / length);
  rounds_ += whole;
  time_ = std::max(time_ - whole * length, 0.0);
  next_call_ = 0;
}
bool Animator::CallUntil(double time) {
  uint32_t entered = entered_;
  while (next_call_ < Now().clip->calls.size() && Now().clip->calls[next_call_].at <= time + kNearly) {
    auto keep = machine_;   // the handler may load another
    Call(Now().clip->calls[next_call_++]);
    if (entered_ != entered || !active()) return false;
  }
  return true;
}
void Animator::Call(const ClipCall& call) {
  if (call.moment) {
    if (auto listener = on_moment) listener(*call.moment);   // it may set another
    return;
  }
  std::string_view handler = call.handler;
  auto dot = handler.find('.');
  std::string_view type = dot == handler.npos ? "" : handler.substr(0, dot);
  if (dot != handler.npos) handler.remove_prefix(dot + 1);
  for (GameObject* o = &object(); o; o = o->parent())
    for (auto& component : o->components()) {
      if (!type.empty() && !component->type().Is(type)) continue;
      for (auto& field : component->type().fields())
        if (field.handler && field.name == handler) {
          Event event;
          event.calls.push_back({component.get(), &field, call.argument, true});
          return event.Fire();
        }
    }
  LogError(Now().clip->place, "nothing above " + name() + " has the handler " + call.handler);
}

// States

void Animator::Enter(size_t state, double from, double fade) {
  const double pace_before = Pace();
  const bool was_settled = settled_;
  const bool was_stepping = Now().pace > 0 && Now().clip->length > 0;
  const double step = was_stepping ? time_ / Now().clip->length : 0;
  state_ = state;
  ++entered_;
  entered_at_ = Clock::scaled;
  const Clip& clip = *Now().clip;
  if (from == 0 && Pace() < 0) from = 1;
  if (from == 0 && was_stepping && Now().pace > 0) from = step;   // goes on with the same foot
  rounds_ = clip.loop ? std::floor(from) : 0;
  time_ = std::clamp(from - rounds_, 0.0, 1.0) * clip.length;
  next_call_ = 0;
  while (next_call_ < clip.calls.size() && clip.calls[next_call_].at < time_) ++next_call_;
  settled_ = false;
  faded_ = 0;
  fade_ = fade;
  if (clip.motion) puppet_.Begin(clip.motion, was_settled ? 0 : pace_before);
  if (fade <= 0) return;
  FindMoved();
  before_.clear();
  for (auto& moved : moved_[state_]) before_.push_back(moved.Get());
}
void Animator::TakeWays() {
  for (int taken = 0; taken < 8; ++taken) {   // a ring of open ways must not hold up the frame
    const StateMachine::Way* way = FindWay();
    if (!way) return;
    for (auto& condition : way->conditions)
      if (condition.test == StateMachine::Condition::Trigger) parameters_[condition.parameter] = 0;
    Enter(way->to, 0, way->fade);
  }
}
const StateMachine::Way* Animator::FindWay() {
  for (auto& way : machine_->from_any)
    if ((way.to != state_ || way.has_trigger()) && IsOpen(way)) return &way;
  for (auto& way : Now().ways)
    if (IsOpen(way)) return &way;
  return nullptr;
}
bool Animator::IsOpen(const StateMachine::Way& way) {
  if (way.after > 0 && normalized_time() + kNearly < way.after) return false;
  return std::all_of(way.conditions.begin(), way.conditions.end(), [&](auto& condition) {
    float value = parameters_[condition.parameter];
    switch (condition.test) {
      case StateMachine::Condition::Not: return value == 0;
      case StateMachine::Condition::Above: return value > condition.limit;
      case StateMachine::Condition::Below: return value < condition.limit;
      default: return value != 0;
    }
  });
}

// Picture

void Animator::FindMoved() {
  auto& moved = moved_[state_];
  const Clip& clip = *Now().clip;
  while (moved.size() < clip.tracks.size()) {
    const Track& track = clip.tracks[moved.size()];
    moved.emplace_back();
    try {
      GameObject* target = track.object.empty() ? &object() : object().Find(track.object);
      if (!target) target = object().FindBelow(track.object);
      if (!target) throw std::runtime_error("there is no \"" + track.object + "\" below " + name());
      moved.back() = MovedProperty(track.property, *target);
    } catch (const std::runtime_error& e) {
      LogError(clip.place, e.what());
    }
  }
}
void Animator::Show() {
  const Clip& clip = *Now().clip;
  float share = faded_ < fade_ ? faded_ / fade_ : 1;
  bool stands = !clip.loop && (Pace() < 0 ? time_ <= 0 : time_ >= clip.length);
  settled_ = share == 1 && (stands || (clip.tracks.empty() && !clip.motion));
  if (clip.motion) puppet_.Show(object(), *clip.motions, time_, share);
  ShowTracks(share);
}
void Animator::ShowTracks(float share) {
  FindMoved();
  const Clip& clip = *Now().clip;
  auto& moved = moved_[state_];
  uint32_t entered = entered_;
  for (size_t i = 0; i < moved.size(); ++i) {
    const Property& property = clip.tracks[i].property;
    Numbers value = clip.tracks[i].At(time_);
    moved[i].Set(share < 1 && property.is_stepless() ? property.Between(before_[i], value, share) : value);
    if (entered_ != entered) return;   // what it has shown or hidden has changed the state
  }
}

}  // namespace engine
