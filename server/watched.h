#pragma once
// While it lives, the database looks at this thread's statements: those of calls, for which everybody waits.
namespace game::server {

class Watched {
 public:
  Watched();
  ~Watched();
  Watched(const Watched&) = delete;
};

}  // namespace game::server
