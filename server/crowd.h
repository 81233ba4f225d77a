#pragma once
// Who is connected to a port, so that nobody fills it: connections share some memory, and where it isn't enough, whoever
// has been there longest has to go. Belongs to one thread.
#include <cstddef>
#include <functional>
#include <map>

namespace game::server {

class Crowd {
 public:
  static constexpr size_t kUsual = 64 * 1024;   // bytes of a connection that says and hears nothing much

  // Its number. `leave` ends the connection when others need its place.
  int Enter(std::function<void()> leave);
  void Grow(int number, size_t bytes);          // needs so many more
  void Left(int number);                        // also of one that had to go

 private:
  struct Member {
    size_t bytes = 0;
    std::function<void()> leave;
  };
  std::map<int, Member> members_;               // the first came first
  size_t bytes_ = 0;
  int last_ = 0;
};

}  // namespace game::server
