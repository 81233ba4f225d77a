#include "engine/core/step.h"

#include "engine/core/log.h"
#include "engine/core/main_thread.h"

namespace engine {

static std::vector<RunRef> waiting, end_of_frame, woken;
static std::vector<Run*> app_tasks;
static std::vector<RunRef> failed;   // ended with an error that nobody has taken yet

Run::~Run() {
  if (drop_result) drop_result(result);
}
void Run::Drop() {
  ExpectMainThread("letting go of a step");
  if (--refs == 0) delete this;
}
void Run::Own(Component* by) {
  owner = by;
  by->runs_.push_back(this);
  bool gone = !Ref<Component>(by);
  if (!gone && (is_task || by->object().active())) return;
  LogWarning("a step of " + std::string(by->type().name) + " was started on the " +
             (gone ? "destroyed" : "hidden") + " object " + by->name() + ": it does not run");
  stop = true;
}
void Run::OwnByApp() { app_tasks.push_back(this); }
void Steps::StopAppTasks() {
  for (auto& run : std::vector<RunRef>(app_tasks.begin(), app_tasks.end())) run->Stop();
}
void Run::Await(Run* other) {
  if (other->state == Stopped && !go_on_if_stopped) return Stop();
  ++awaited;
  Retain();
  other->waiters.push_back(this);
}

void Run::Resume() {
  ExpectMainThread("going on with a step");
  if (stop) return End(Stopped);
  RunRef keep(this);
  on_stack = true;
  frame.resume();
  on_stack = false;
  if (frame.done()) End(Finished);
  else if (stop) End(Stopped);
}
void Run::Stop() {
  if (state != Going) return;
  if (on_stack) stop = true;   // it ends at its next wait
  else End(Stopped);
}
// Whether one of those who wait will take the error: not who has gone, nor who only waits for an end.
static bool IsHeard(const Run& run) {
  return std::any_of(run.waiters.begin(), run.waiters.end(),
                     [](Run* waiter) { return waiter->state == Run::Going && !waiter->go_on_if_stopped; });
}
void Run::End(State how) {
  RunRef keep(this);
  state = how;
  std::erase(owner ? owner->runs_ : app_tasks, this);
  owner = nullptr;
  ready = nullptr;
  std::exchange(frame, nullptr).destroy();   // the destructors of its locals run here
  if (error && !IsHeard(*this)) failed.emplace_back(this);
  for (Run* waiter : std::exchange(waiters, {})) {
    if (how == Stopped && !waiter->go_on_if_stopped) waiter->Stop();
    else if (--waiter->awaited == 0) Steps::Wake(waiter);
    waiter->Drop();
  }
}

void Steps::WaitFrame(Run* run) { waiting.emplace_back(run); }
void Steps::WaitEndOfFrame(Run* run) { end_of_frame.emplace_back(run); }
void Steps::Wake(Run* run) {
  ExpectMainThread("waking a step");
  if (run->state == Run::Going) woken.emplace_back(run);
}

// Whoever waited for a step goes on in the same pass, without a deep stack.
static void ResumeWoken() {
  for (size_t i = 0; i < woken.size(); ++i) {
    RunRef run = woken[i];
    if (run->state != Run::Going) continue;
    run->go_on_if_stopped = false;
    run->Resume();
  }
  woken.clear();
}

enum class Readiness { Wait, Go, Failed };
static Readiness Check(Run& run) {
  if (run.clock && run.until > *run.clock + 1e-9) return Readiness::Wait;
  if (!run.ready) return Readiness::Go;
  run.on_stack = true;   // the condition lives in the step's frame, and may stop it
  bool ready = false;
  try {
    ready = run.ready(run.awaiter);
  } catch (const std::exception& e) {
    LogError("a step's condition", e.what());
    run.stop = true;
  }
  run.on_stack = false;
  return run.stop ? Readiness::Failed : ready ? Readiness::Go : Readiness::Wait;
}

void Steps::RunFrame() {
  ResumeWoken();
  static std::vector<RunRef> now;
  now.swap(waiting);
  for (RunRef& next : now) {
    RunRef run = std::move(next);   // let go of while it is still at hand
    if (run->state != Run::Going) continue;
    switch (Check(*run.get())) {
      case Readiness::Wait: waiting.push_back(std::move(run)); continue;
      case Readiness::Failed: run->Stop(); break;
      case Readiness::Go:
        run->clock = nullptr;
        run->ready = nullptr;
        run->Resume();
    }
    ResumeWoken();
  }
  now.clear();
}

void Steps::RunEndOfFrame() {
  static std::vector<RunRef> now;
  now.swap(end_of_frame);
  for (RunRef& run : now) {
    if (run->state == Run::Going) run->Resume();
    ResumeWoken();
  }
  now.clear();
  for (RunRef& run : std::exchange(failed, {})) {
    if (run->error_seen) continue;
    try {
      std::rethrow_exception(run->error);
    } catch (const std::exception& e) {
      LogError("a step", e.what());
    } catch (...) {
      LogError("a step", "unknown error");
    }
  }
}

}  // namespace engine
