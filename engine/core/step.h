#pragma once
// Steps and tasks: functions that take more than a frame.
//
//   Step<> ScoreBoard::CountUp(int goals) { ... co_await Seconds(0.1); ... }
//
// Both run at once to their first wait, inside the call. A step belongs to a component and ends when that is hidden or
// destroyed; a task goes on while hidden, and in a plain class it belongs to the app. Parameters are taken by value.
#include <coroutine>
#include <exception>
#include <memory>
#include <optional>
#include <tuple>
#include <utility>

#include "engine/core/background.h"
#include "engine/core/object.h"
#include "engine/core/world.h"

namespace engine {

// One running step, kept alive by whoever holds a handle, waits for it or will wake it.
struct Run {
  enum State : uint8_t { Going, Finished, Stopped };
  int refs = 0;
  State state = Going;
  bool is_task = false, on_stack = false, stop = false, error_seen = false;
  bool go_on_if_stopped = false;     // when what it awaits is stopped
  std::coroutine_handle<> frame;
  Component* owner = nullptr;
  std::exception_ptr error;
  void* result = nullptr;
  void (*drop_result)(void*) = nullptr;
  std::vector<Run*> waiters;         // each counts as a reference
  int awaited = 0;                   // how many others must end before it goes on
  const double* clock = nullptr;     // with `until`: waits for a time
  double until = 0;
  bool (*ready)(void*) = nullptr;    // with `awaiter`: waits for a condition
  void* awaiter = nullptr;

  ~Run();
  void Retain() { ++refs; }
  void Drop();
  void Own(Component* by);
  void OwnByApp();
  void Await(Run* other);
  void Resume();
  void Stop();

 private:
  void End(State how);
};

class RunRef {
 public:
  RunRef() = default;
  explicit RunRef(Run* run) : run_(run) { if (run_) run_->Retain(); }
  RunRef(const RunRef& other) : RunRef(other.run_) {}
  RunRef(RunRef&& other) noexcept : run_(std::exchange(other.run_, nullptr)) {}
  RunRef& operator=(RunRef other) noexcept { std::swap(run_, other.run_); return *this; }
  ~RunRef() { if (run_) run_->Drop(); }
  Run* operator->() const { return run_; }
  Run* get() const { return run_; }

 private:
  Run* run_ = nullptr;
};

struct Steps {   // the scheduler, called by World
  static void WaitFrame(Run* run);
  static void WaitEndOfFrame(Run* run);
  static void Wake(Run* run);
  static void RunFrame();
  static void RunEndOfFrame();
  static void StopAppTasks();   // those of plain classes, when the app ends
};

// A step outlives its call, so what only borrows must not be a parameter.
template <class T> constexpr bool kDiesEarly =
    std::is_reference_v<T> || std::is_same_v<std::remove_cv_t<T>, std::string_view> ||
    (std::is_pointer_v<T> && !std::is_function_v<std::remove_pointer_t<T>>);
template <class T> constexpr bool IsLambda() { return std::string_view(__PRETTY_FUNCTION__).find("lambda") != std::string_view::npos; }

struct PromiseBase {
  Run* run = new Run;
  PromiseBase() { run->Retain(); }
  ~PromiseBase() { run->Drop(); }

  // Resumes the first part inside the call, so that one function runs every part.
  struct Begin {
    Run* run;
    bool await_ready() const noexcept { return false; }
    [[gnu::noinline]] void await_suspend(std::coroutine_handle<>) const noexcept { run->Resume(); }
    void await_resume() const noexcept {}
  };
  Begin initial_suspend() noexcept { return {run}; }
  std::suspend_always final_suspend() noexcept { return {}; }
  void unhandled_exception() noexcept { run->error = std::current_exception(); }
};

template <class T> struct PromiseValue : PromiseBase {
  template <class U = T> void return_value(U&& value) {
    run->result = new T(std::forward<U>(value));
    run->drop_result = [](void* result) { delete static_cast<T*>(result); };
  }
};
template <> struct PromiseValue<void> : PromiseBase {
  void return_void() {}
};

// Args are the exact parameter types, the component first.
template <class T, class Handle, bool is_task, class... Args>
struct Promise : PromiseValue<T> {
  template <class... P> Promise(P&&... arguments) {
    this->run->is_task = is_task;
    this->run->frame = std::coroutine_handle<Promise>::from_promise(*this);
    if constexpr (sizeof...(P) < sizeof...(Args)) SkipLambda<Args...>(arguments...);   // clang leaves out the lambda itself
    else if constexpr (sizeof...(Args) > 0) Bind<Args...>(arguments...);
    else static_assert(is_task, "a step needs its component");
    if (!this->run->owner) this->run->OwnByApp();
  }
  Handle get_return_object() { return Handle(RunRef(this->run)); }

 private:
  template <class Lambda, class... Rest, class... R> void SkipLambda(R&... rest) {
    static_assert(std::is_empty_v<std::remove_cvref_t<Lambda>>, "a step's lambda must not capture: pass what it needs as arguments");
    if constexpr (sizeof...(Rest) > 0) Bind<Rest...>(rest...);
  }
  template <class First, class... Rest, class F, class... R> void Bind(F& first, R&... rest) {
    using Self = std::remove_cvref_t<First>;
    if constexpr (std::is_base_of_v<Component, Self>) {
      this->run->Own(const_cast<Self*>(&first));
    } else if constexpr (IsLambda<Self>() && std::is_empty_v<Self> && sizeof...(Rest) > 0) {
      return Bind<Rest...>(rest...);
    } else {
      static_assert(is_task && !IsLambda<Self>(),
          "a step needs its component: make it a member function, or give it `Component&` first; a lambda must not capture");
    }
    static_assert((!kDiesEarly<Rest> && ...), "this outlives the call: take its parameters by value, and objects as Ref<T>");
  }
};

// The handle: drop it and the step goes on; `co_await` it for its end and its value.
// When the awaited step is stopped, the one that waits is stopped too.
template <class T, bool is_task>
class StepHandle {
 public:
  StepHandle() = default;
  explicit StepHandle(RunRef run) : run_(std::move(run)) {}
  bool running() const { return run_.get() && run_->state == Run::Going; }
  bool finished() const { return run_.get() && run_->state == Run::Finished; }
  void Stop() { if (run_.get()) run_->Stop(); }   // what it awaits goes on: Component::StopSteps ends that, too
  Run* run() const { return run_.get(); }

  template <bool last> struct Awaiter {
    RunRef run;
    bool await_ready() const { return !run.get() || run->state == Run::Finished; }
    template <class P> [[gnu::noinline]] void await_suspend(std::coroutine_handle<P> waiter) { waiter.promise().run->Await(run.get()); }
    T await_resume() {
      if (run.get()) {
        run->error_seen = true;
        if (run->error) std::rethrow_exception(run->error);
      }
      if constexpr (!std::is_void_v<T>) {
        if (!run.get()) ThrowGone("a step that never began");
        T& value = *static_cast<T*>(run->result);
        if constexpr (last || !std::is_copy_constructible_v<T>) return std::move(value);
        else return value;   // others may wait for a step that has a name: each gets a copy
      }
    }
  };
  Awaiter<false> operator co_await() const& { return {run_}; }
  Awaiter<true> operator co_await() && { return {run_}; }

 private:
  RunRef run_;
};
template <class T = void> class Step : public StepHandle<T, false> { using StepHandle<T, false>::StepHandle; };
template <class T = void> class Task : public StepHandle<T, true> { using StepHandle<T, true>::StepHandle; };

// Waits for a step but goes on when it was stopped or failed; true when it ran to its end.
template <class T, bool is_task> struct Ended {
  RunRef run;
  explicit Ended(const StepHandle<T, is_task>& step) : run(step.run()) {}
  bool await_ready() const { return !run.get() || run->state != Run::Going; }
  template <class P> [[gnu::noinline]] void await_suspend(std::coroutine_handle<P> h) {
    h.promise().run->go_on_if_stopped = true;
    h.promise().run->Await(run.get());
  }
  bool await_resume() const { return run.get() && run->state == Run::Finished && !run->error; }
};

// Waits for all of them, which run side by side: co_await All(Fade(), Load()).
struct All {
  std::vector<RunRef> runs;
  template <class... S> explicit All(const S&... steps) : runs{RunRef(steps.run())...} {}
  template <class S> explicit All(const std::vector<S>& steps) { for (auto& s : steps) runs.emplace_back(s.run()); }
  bool await_ready() const {
    for (auto& run : runs) if (run.get() && run->state != Run::Finished) return false;
    return true;
  }
  template <class P> [[gnu::noinline]] void await_suspend(std::coroutine_handle<P> h) {
    for (auto& run : runs) if (run.get() && run->state != Run::Finished) h.promise().run->Await(run.get());
  }
  void await_resume() const {
    for (auto& run : runs) if (run.get()) run->error_seen = true;
    for (auto& run : runs) if (run.get() && run->error) std::rethrow_exception(run->error);
  }
};

struct NextFrame {
  bool await_ready() const { return false; }
  template <class P> [[gnu::noinline]] void await_suspend(std::coroutine_handle<P> h) { Steps::WaitFrame(h.promise().run); }
  void await_resume() const {}
};
struct EndOfFrame {
  bool await_ready() const { return false; }
  template <class P> [[gnu::noinline]] void await_suspend(std::coroutine_handle<P> h) { Steps::WaitEndOfFrame(h.promise().run); }
  void await_resume() const {}
};
// At least the next frame, also for 0.
struct Seconds {
  double seconds;
  const double* clock;
  explicit Seconds(double seconds, const double& clock = Clock::scaled) : seconds(seconds), clock(&clock) {}
  bool await_ready() const { return false; }
  template <class P> [[gnu::noinline]] void await_suspend(std::coroutine_handle<P> h) {
    Run* run = h.promise().run;
    run->clock = clock;
    run->until = *clock + seconds;
    Steps::WaitFrame(run);
  }
  void await_resume() const {}
};
struct UnscaledSeconds : Seconds {
  explicit UnscaledSeconds(double seconds) : Seconds(seconds, Clock::unscaled) {}
};
// Goes on in the first frame in which the condition holds; at once if it does now.
template <class F> struct Until {
  F condition;
  explicit Until(F f) : condition(std::move(f)) {}
  bool await_ready() { return condition(); }
  template <class P> [[gnu::noinline]] void await_suspend(std::coroutine_handle<P> h) {
    Run* run = h.promise().run;
    run->awaiter = this;
    run->ready = [](void* self) { return static_cast<bool>(static_cast<Until*>(self)->condition()); };
    Steps::WaitFrame(run);
  }
  void await_resume() const {}
};

// Runs `job(arguments...)` on the pool and brings its result, or its error, back to the main thread.
// The job captures nothing: no object of the main thread goes along.
template <class F, class... A>
class Background {
 public:
  using T = std::invoke_result_t<F, A...>;
  explicit Background(F, A... arguments) : work_(std::make_shared<Work>(std::move(arguments)...)) {
    static_assert(std::is_empty_v<F>, "a background job must not capture: pass what it needs as arguments");
    static_assert((!kDiesEarly<A> && ...), "a background job gets copies, not pointers");
  }
  bool await_ready() const { return false; }
  template <class P> [[gnu::noinline]] void await_suspend(std::coroutine_handle<P> h) {
    Run* run = h.promise().run;
    run->Retain();   // given back on the main thread; the pool only carries the pointer
    InBackground([work = work_, run]() mutable {
      try {
        work->Do();
      } catch (...) {
        work->error = std::current_exception();
      }
      OnMainThread([work = std::move(work), run] {
        Steps::Wake(run);
        run->Drop();
      });
    });
  }
  T await_resume() {
    if (work_->error) std::rethrow_exception(work_->error);
    if constexpr (!std::is_void_v<T>) return std::move(*work_->result);
  }

 private:
  struct Work {
    explicit Work(A... a) : arguments(std::move(a)...) {}
    void Do() {
      if constexpr (std::is_void_v<T>) std::apply(F{}, std::move(arguments));
      else result.emplace(std::apply(F{}, std::move(arguments)));
    }
    std::tuple<A...> arguments;
    std::optional<std::conditional_t<std::is_void_v<T>, char, T>> result;
    std::exception_ptr error;
  };
  std::shared_ptr<Work> work_;
};

}  // namespace engine

template <class T, class... Args> struct std::coroutine_traits<engine::Step<T>, Args...> {
  using promise_type = engine::Promise<T, engine::Step<T>, false, Args...>;
};
template <class T, class... Args> struct std::coroutine_traits<engine::Task<T>, Args...> {
  using promise_type = engine::Promise<T, engine::Task<T>, true, Args...>;
};
