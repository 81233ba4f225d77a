#pragma once
// What a screen begins with, asked of the server while the screen before it still fades:
//
//   static Ahead<bool> areas;
//   areas.Keep(AskForAreas());                                        // at the press that leads there
//   const auto asked = areas.Take();
//   if (co_await (asked.run() ? asked : AskForAreas())) ShowAreas();  // in the screen
#include "engine/core/step.h"

namespace game {

// Of an answer: it holds for a moment once it has come, for the session in which it was asked, and until new tables tell more
// of it.
class Newness {
 public:
  void Begin();   // it is asked for
  void Come();    // here it is, however long that took
  bool Lasts() const;
  static void EndAll() { ++ended_; }
  static inline double moment = 5;   // in seconds

 private:
  static inline int ended_ = 0;
  int began_after_ = 0;
  std::optional<double> came_;
  std::string session_;
};

template <class T> class Ahead {
 public:
  const engine::Task<T>& Keep(engine::Task<T> asking) {
    newness_.Begin();
    return asked_ = Hear(std::move(asking));
  }
  bool IsAsked() const { return asked_.run() && newness_.Lasts(); }
  // One that never began, when nobody has asked lately: whoever has come another way since hears the news.
  engine::Task<T> Take() {
    const bool is_asked = IsAsked();
    engine::Task<T> asked = std::exchange(asked_, {});
    return is_asked ? asked : engine::Task<T>();
  }

 private:
  engine::Task<T> Hear(engine::Task<T> asking) {
    T answer = co_await asking;
    newness_.Come();
    co_return answer;
  }
  engine::Task<T> asked_;
  Newness newness_;
};

}  // namespace game
