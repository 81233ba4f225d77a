#pragma once
// For many jobs at once, as the set-up of the master tables: only so many run at a time, the rest wait for their turn.
//
//   ThreadManager::Run([] { ReadTables(); }, [](const std::string& error) { Show(error); });
//
// Whoever starts them never waits, so a job may rely on the main thread going on.
#include <functional>
#include <string>

#include "game/app/singleton.h"

namespace game {

class ThreadManager : public Sys::Singleton<ThreadManager> {
 public:
  // Afterwards `end` runs on the main thread, with what went wrong or an empty text. Failures are logged, too.
  static void Run(std::function<void()> threadFunc, std::function<void(const std::string& error)> endCallback = {});
  static void RunAsync(std::function<void()> threadFunc);
  // From any thread. What is added while others run waits for the next frame.
  static void RunOnMainThread(std::function<void()> safeFunc);

  int MaxThreadCount = 8;
  void Describe(engine::Fields& fields) override;
};

}  // namespace game
