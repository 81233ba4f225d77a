#include "engine/core/world.h"

#include <chrono>

#include "engine/core/graveyard.h"
#include "engine/core/step.h"

namespace engine {

static std::vector<Component*> frames, late_frames, fixed_frames;   // with gaps until the frame ends
static std::vector<Ref<Component>> starts;
static std::vector<Ref<GameObject>> dying, gapped;
static std::vector<std::unique_ptr<Object>> dead;
static std::vector<void (*)()> after_fixed;

void Graveyard::Await(GameObject* object) { dying.push_back(object); }
bool Graveyard::IsAwaited(const GameObject& object) {
  return std::ranges::any_of(dying, [&](auto& one) { return one && object.IsBelow(*one); });
}
void Graveyard::Take(std::unique_ptr<Object> object) { dead.push_back(std::move(object)); }
void Graveyard::Mend(GameObject* parent) { gapped.push_back(parent); }

double Clock::Real() {
  static const auto start = std::chrono::steady_clock::now();
  return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
}

static void Join(std::vector<Component*>& list, Component& c, int& slot) {
  slot = list.size();
  list.push_back(&c);
}
static void Leave(std::vector<Component*>& list, int& slot) {
  if (slot >= 0) list[std::exchange(slot, -1)] = nullptr;
}
void World::Enable(Component& c) {
  if (c.running_ || !c.enabled_ || !c.created_ || c.destroyed_ || !c.object_->shown_) return;
  c.running_ = true;
  Guarded(c, "OnEnable", [&] { c.OnEnable(); });
  if (!c.running_) return;
  if (!c.started_) starts.push_back(&c);
  if (c.type_->on_frame && c.frame_slot_ < 0) Join(frames, c, c.frame_slot_);
  if (c.type_->on_late_frame && c.late_slot_ < 0) Join(late_frames, c, c.late_slot_);
  if (c.type_->on_fixed_frame && c.fixed_slot_ < 0) Join(fixed_frames, c, c.fixed_slot_);
}
void World::Disable(Component& c) {
  if (!c.running_) return;
  c.running_ = false;
  Leave(frames, c.frame_slot_);
  Leave(late_frames, c.late_slot_);
  Leave(fixed_frames, c.fixed_slot_);
  Guarded(c, "OnDisable", [&] { c.OnDisable(); });
}
void World::Begin(Component& c) {
  if (!c.running_ || c.started_) return;
  c.started_ = true;
  Guarded(c, "OnStart", [&] { c.OnStart(); });
}
void World::RunStarts() {
  for (size_t i = 0; i < starts.size(); ++i)
    if (Component* c = starts[i].Get()) Begin(*c);
  starts.clear();
}

// What joins during the loop gets its first call in the next frame. One try around many calls: it is entered again
// after an error.
template <class F> static void CallAll(const std::vector<Component*>& list, const char* callback, const F& call) {
  for (size_t i = 0, end = list.size(); i < end; ++i) {
    Component* c = nullptr;
    try {
      for (; i < end; ++i)
        if ((c = list[i])) call(*c);
    } catch (const std::exception& e) {
      LogError(std::string(c->type().name) + "." + callback, e.what());
    }
  }
}
void World::AfterFixedFrames(void (*step)()) { after_fixed.push_back(step); }
void World::RunFixedFrames() {
  double& rest = Clock::since_fixed;
  rest = std::min(rest + Clock::delta, 10 * kFixedSeconds);   // a long pause is not caught up with
  const double now = Clock::scaled;
  while (rest >= kFixedSeconds) {
    rest -= kFixedSeconds;
    Clock::scaled = now - rest;   // what begins here is on time, however long the frame
    RunStarts();
    CallAll(fixed_frames, "OnFixedFrame", [](Component& c) { c.OnFixedFrame(); });
    RunStarts();   // whoever is told of a touch has started
    for (auto* step : after_fixed) step();
  }
  Clock::scaled = now;
}
void World::Frame(double seconds) {
  ++Clock::frame;
  Clock::unscaled_delta = seconds;
  Clock::delta = seconds * Clock::time_scale;
  Clock::unscaled += Clock::unscaled_delta;
  Clock::scaled += Clock::delta;
  RunFixedFrames();
  RunStarts();
  CallAll(frames, "OnFrame", [](Component& c) { c.OnFrame(); });
  RunMainThreadActions();
  Steps::RunFrame();
  RunStarts();   // else a dialog made in this frame is drawn once before its start
  CallAll(late_frames, "OnLateFrame", [](Component& c) { c.OnLateFrame(); });
}

static void Compact(std::vector<Component*>& list, int Component::*slot) {
  size_t to = 0;
  for (Component* c : list)
    if (c) {
      c->*slot = to;
      list[to++] = c;
    }
  list.resize(to);
}
void World::EndFrame() {
  Steps::RunEndOfFrame();
  Bury();
  Compact(frames, &Component::frame_slot_);
  Compact(late_frames, &Component::late_slot_);
  Compact(fixed_frames, &Component::fixed_slot_);
}
void World::Bury() {
  for (size_t i = 0; i < dying.size(); ++i)
    if (GameObject* o = dying[i].Get()) o->DestroyNow();
  dying.clear();
  for (auto& o : gapped) if (o) o->CloseGaps();
  gapped.clear();
  for (auto now = std::exchange(dead, {}); !now.empty(); now = std::exchange(dead, {})) now.clear();
}
void World::Clear() {
  constexpr int kRounds = 8;   // some make others when they end
  for (int round = 0; round < kRounds && GameObject::Root().ChildCount() > 0; ++round)
    for (GameObject* o : GameObject::Root().Children()) o->DestroyNow();
  Steps::StopAppTasks();
  EndFrame();
}

void World::Tell(void (*callback)(Component&, bool), const char* name, bool value) {
  std::vector<Ref<Component>> all;
  for (Component* c : GameObject::Root().AllBelow<Component>())
    if (c->created_) all.push_back(c);
  for (auto& c : all)
    if (Component* live = c.Get()) Guarded(*live, name, [&] { callback(*live, value); });
}
void World::Pause(bool paused) { Tell([](Component& c, bool v) { c.OnPause(v); }, "OnPause", paused); }
void World::Focus(bool focused) { Tell([](Component& c, bool v) { c.OnFocus(v); }, "OnFocus", focused); }
void World::Quit() { Tell([](Component& c, bool) { c.OnQuit(); }, "OnQuit", true); }

}  // namespace engine
