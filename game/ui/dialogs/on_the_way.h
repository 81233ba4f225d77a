#pragma once
// For a window that asks the server before it opens: who calls for it again meanwhile waits for the same one.
//
//   engine::Task<> Diary::Open(int guild) {
//     static bool is_coming = false;
//     const OnTheWay way(is_coming);
//     if (!way || !co_await Ask(...)) co_return;
//     DialogManager::Instance().Open<Diary>(...);
//   }
#include <utility>

namespace game {

class OnTheWay {
 public:
  explicit OnTheWay(bool& is_coming) : is_coming_(is_coming), is_first_(!std::exchange(is_coming, true)) {}
  ~OnTheWay() { if (is_first_) is_coming_ = false; }
  OnTheWay(const OnTheWay&) = delete;
  explicit operator bool() const { return is_first_; }   // false: it is coming already

 private:
  bool& is_coming_;
  const bool is_first_;
};

}  // namespace game
