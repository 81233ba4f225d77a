#pragma once
// A function that somebody keeps for later. It belongs to the component that gave it, and does nothing once that is gone:
//
//   engine::Callback<void(int index)> on_choose;              // whoever keeps it calls it without asking
//   list->on_choose = {this, [this](int index) { Show(index); }};
//
// A lambda without captures needs no owner, and any may leave out the arguments. What must happen whoever is left, as
// waking somebody who waits, is given as {engine::kAlways, [waiting] { ... }}, and captures no object of the game.
#include <functional>
#include <memory>
#include <type_traits>

#include "engine/core/object.h"

namespace engine {

inline constexpr struct Always {} kAlways;
template <class F> constexpr bool kNeedsNoOwner = std::is_empty_v<F> || std::is_function_v<std::remove_pointer_t<F>>;

template <class F> class Callback;
template <class R, class... A>
class Callback<R(A...)> {
 public:
  Callback() = default;
  Callback(std::nullptr_t) {}
  template <class F> Callback(Object* owner, F function) : owner_(owner), call_(Keep(std::move(function))) {}
  template <class F> Callback(Always, F function) : is_always_(true), call_(Keep(std::move(function))) {}
  template <class F> requires kNeedsNoOwner<F> Callback(F function) : Callback(kAlways, function) {}
  template <class F> requires(!kNeedsNoOwner<F>) Callback(F function) = delete;   // say whose it is: {this, [this] { ... }}
  template <class... None> requires(sizeof...(None) == 0 && sizeof...(A) > 0)
  Callback(const Callback<R(None...)>& other) : owner_(other.owner_), is_always_(other.is_always_) {
    if (other.call_) call_ = Keep(other);
  }

  explicit operator bool() const { return call_ && (is_always_ || owner_); }

  // It may destroy whoever keeps it. Without an owner the result is an empty value.
  R operator()(A... a) const {
    if (const auto call = *this ? call_ : nullptr) return (*call)(std::forward<A>(a)...);
    if constexpr (!std::is_void_v<R>) return R{};
  }

 private:
  template <class> friend class Callback;
  using Function = std::function<R(A...)>;
  template <class F> static std::shared_ptr<const Function> Keep(F function) {
    if constexpr (std::is_invocable_v<F&, A...>) return std::make_shared<Function>(std::move(function));
    else return std::make_shared<Function>([function = std::move(function)](A...) mutable { return function(); });
  }
  Ref<Object> owner_;
  bool is_always_ = false;
  std::shared_ptr<const Function> call_;
};

}  // namespace engine
