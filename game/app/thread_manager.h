#pragma once
// For many jobs at once, as the set-up of the master tables: only so many run at a time, the rest wait for their turn.
// Whoever starts them never waits, so a job may rely on the main thread going on.
#include <functional>
#include <string>

namespace game {

class ThreadManager {
 public:
  static inline int MaxThreadCount = 8;   // set it before the first job

  // Afterwards `end` runs on the main thread, with what went wrong or an empty text. Failures are logged, too.
  static void Run(std::function<void()> job, std::function<void(const std::string& error)> end = {});
  static void RunAsync(std::function<void()> job);
};

}  // namespace game
