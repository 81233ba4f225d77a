#pragma once
// A question to a feature that stands above whoever asks it, or that nobody has written yet.
//
//   inline engine::Hook<bool()> is_busy{"dialogs.is_busy"};   // asked like any function: if (is_busy()) return;
//   is_busy = [] { return DialogManager::IsWaiting(); };      // answered once, at the start of the app
//
// While nobody answers, it does nothing and gives an empty value, or what was put beside the name. An error in an answer
// is logged, and costs that call only.
#include <functional>
#include <string_view>
#include <type_traits>
#include <vector>

namespace engine {

class AnyHook {
 public:
  explicit AnyHook(std::string_view name);
  virtual ~AnyHook();
  AnyHook(const AnyHook&) = delete;
  AnyHook& operator=(const AnyHook&) = delete;

  std::string_view name() const { return name_; }        // "dialogs.is_busy": who answers, and what
  virtual bool is_answered() const = 0;
  virtual void Forget() = 0;                             // as if nobody had answered
  virtual std::function<void()> Remember() = 0;          // puts the present answer back when it is called
  static const std::vector<AnyHook*>& All();

 protected:
  void LogFailure(const char* what) const;

 private:
  std::string_view name_;
};

template <class F> class Hook;
template <class R, class... A> class Hook<R(A...)> : public AnyHook {
 public:
  using Function = std::function<R(A...)>;
  explicit Hook(std::string_view name) : AnyHook(name) {}
  Hook(std::string_view name, Function otherwise) : AnyHook(name), otherwise_(std::move(otherwise)) {}
  Hook& operator=(Function answer) { return answer_ = std::move(answer), *this; }

  R operator()(A... a) const {
    if (answer_) {
      try {
        return answer_(a...);
      } catch (const std::exception& e) {
        LogFailure(e.what());
      }
    }
    if (otherwise_) return otherwise_(a...);
    if constexpr (!std::is_void_v<R>) return R{};
  }

  explicit operator bool() const { return is_answered(); }
  bool is_answered() const override { return static_cast<bool>(answer_); }
  void Forget() override { answer_ = nullptr; }
  std::function<void()> Remember() override {
    return [this, answer = answer_] { answer_ = answer; };
  }

 private:
  Function answer_, otherwise_;
};

}  // namespace engine
