#pragma once
// For many background jobs at once: only so many run at a time, the rest wait for their turn. Whoever starts them never
// waits, so a job may rely on the main thread going on.
//
//   ThreadManager::Run([file] { Unpack(file); }, [](const std::string& error) { Show(error); });
#include <functional>
#include <string>

#include "engine/core/component.h"

namespace game {

class ThreadManager : public engine::Component {
 public:
  // Afterwards the callback runs on the main thread, with what went wrong or an empty text. Failures are logged, too.
  static void Run(std::function<void()> threadFunc, std::function<void(const std::string& error)> endCallback = {});
  static void RunAsync(std::function<void()> threadFunc);
  // From any thread. What is added while others run waits for the next frame.
  static void RunOnMainThread(std::function<void()> safeFunc);

  static inline engine::Ref<ThreadManager> Instance;   // the first that a scene brings; later ones destroy their object
  int MaxThreadCount = 8;
  bool IsDontDestroy = false;                          // outlives its scene
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override;
};

}  // namespace game
