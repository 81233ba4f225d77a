#pragma once
// What happens, told to whoever asked to hear of it; with or without a current value.
//
//   club_name.Subscribe(this, [this](const std::string& name) { title->SetText(name); });
//
// A subscription ends with its component, with the `Subscriptions` that hold it, or by `Stop`. While a value is being
// told, anyone may subscribe (and hears the next one), unsubscribe, or destroy the stream.
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/log.h"
#include "engine/core/object.h"

namespace engine {

struct Listener {
  Ref<Component> owner;
  bool has_owner = false, stopped = false;
  bool live() const { return !stopped && (!has_owner || owner); }
  virtual ~Listener() = default;
};

// Drop it and the subscription goes on.
class Subscription {
 public:
  Subscription() = default;
  explicit Subscription(std::weak_ptr<Listener> listener) : listener_(std::move(listener)) {}
  void Stop() {
    if (auto listener = listener_.lock()) listener->stopped = true;
  }

 private:
  std::weak_ptr<Listener> listener_;
};

// For classes that are no components: ends its subscriptions when it ends itself.
class Subscriptions {
 public:
  Subscriptions() = default;
  Subscriptions(const Subscriptions&) = delete;
  Subscriptions& operator=(const Subscriptions&) = delete;
  ~Subscriptions() { Stop(); }
  void Add(Subscription subscription) { list_.push_back(std::move(subscription)); }
  void Stop() {
    for (auto& subscription : list_) subscription.Stop();
    list_.clear();
  }

 private:
  std::vector<Subscription> list_;
};

template <class... T> class Stream {
 public:
  using Function = std::function<void(const T&...)>;
  Stream() = default;
  Stream(const Stream&) = delete;
  Stream& operator=(const Stream&) = delete;
  ~Stream() { line_->closed = true; }

  Subscription Subscribe(Component* owner, Function function) { return Join(owner, true, std::move(function)); }
  void Subscribe(Subscriptions& holder, Function function) { holder.Add(Join(nullptr, false, std::move(function))); }
  void Emit(const T&... value) { Tell(false, value...); }

 private:
  template <class> friend class StreamValue;
  struct Hearer : Listener {
    Function function;
    void Hear(const T&... value) {
      try {
        function(value...);
      } catch (const std::exception& e) {
        LogError(owner ? "a listener of " + owner->name() : "a listener", e.what());
      }
    }
  };
  struct Line {   // outlives the stream while it is being told
    std::vector<std::shared_ptr<Hearer>> hearers;
    int telling = 0;
    uint32_t newest = 0;
    bool closed = false;
    void Sweep() {
      if (telling == 0) std::erase_if(hearers, [](auto& hearer) { return !hearer->live(); });
    }
  };

  std::weak_ptr<Hearer> Last() const { return line_->hearers.back(); }
  Subscription Join(Component* owner, bool has_owner, Function function) {
    line_->Sweep();
    auto hearer = std::make_shared<Hearer>();
    hearer->owner = owner;
    hearer->has_owner = has_owner;
    hearer->function = std::move(function);
    line_->hearers.push_back(hearer);
    return Subscription(hearer);
  }
  void Tell(bool only_newest, const T&... value) {
    auto line = line_;
    uint32_t mine = ++line->newest;
    ++line->telling;
    for (size_t i = 0, end = line->hearers.size(); i < end && !line->closed; ++i) {
      if (only_newest && line->newest != mine) break;   // all have heard a later value by now
      auto hearer = line->hearers[i];
      if (hearer->live()) hearer->Hear(value...);
    }
    --line->telling;
    line->Sweep();
  }
  std::shared_ptr<Line> line_ = std::make_shared<Line>();
};

// Has a current value, tells it on subscription, and from then on each change.
template <class T> class StreamValue {
 public:
  using Function = std::function<void(const T&)>;
  StreamValue() = default;
  explicit StreamValue(T value) : value_(std::move(value)) {}

  const T& Get() const { return value_; }
  // A listener that sets it again is heard by all: nobody is left with the older value.
  void Set(T value) {
    if (value_ == value) return;
    value_ = value;
    changes_.Tell(true, value);
  }
  Subscription Subscribe(Component* owner, Function function) {
    auto subscription = changes_.Subscribe(owner, std::move(function));
    TellLast();
    return subscription;
  }
  void Subscribe(Subscriptions& holder, Function function) {
    changes_.Subscribe(holder, std::move(function));
    TellLast();
  }
  // Later changes only.
  Stream<T>& changes() { return changes_; }

 private:
  void TellLast() {
    auto hearer = changes_.Last().lock();
    T now = value_;   // the listener may set another, or destroy this
    if (hearer->live()) hearer->Hear(now);
  }
  T value_{};
  Stream<T> changes_;
};

}  // namespace engine
