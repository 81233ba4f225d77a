#include "game/app/thread_manager.h"

#include <deque>
#include <mutex>

#include "engine/core/background.h"
#include "engine/core/log.h"

namespace game {

COMPONENT(ThreadManager, engine::Component, MaxThreadCount, IsDontDestroy)

void ThreadManager::OnCreate() {
  if (Instance) return object().DestroyNow();
  Instance = this;
  if (IsDontDestroy) object().KeepAcrossScenes();
}

namespace {

struct Jobs {
  std::mutex mutex;
  std::deque<std::function<void()>> waiting;
  int running = 0;
};
Jobs& jobs = *new Jobs;   // the last ones may end after the main function

std::function<void()> TakeNext() {
  std::lock_guard lock(jobs.mutex);
  if (jobs.waiting.empty()) return --jobs.running, nullptr;
  auto next = std::move(jobs.waiting.front());
  jobs.waiting.pop_front();
  return next;
}
std::string ErrorOf(const std::function<void()>& job) {
  try {
    job();
    return "";
  } catch (const std::exception& e) {
    engine::LogError("background job", e.what());
    return *e.what() ? e.what() : "unknown";
  }
}

}  // namespace

void ThreadManager::RunAsync(std::function<void()> threadFunc) {
  const int most = Instance->MaxThreadCount;
  std::lock_guard lock(jobs.mutex);
  jobs.waiting.push_back(std::move(threadFunc));
  if (jobs.running >= most) return;
  ++jobs.running;
  engine::InBackground([] {
    while (auto next = TakeNext()) ErrorOf(next);
  });
}

void ThreadManager::Run(std::function<void()> threadFunc, std::function<void(const std::string& error)> endCallback) {
  RunAsync([=] {
    std::string error = ErrorOf(threadFunc);
    if (endCallback) RunOnMainThread([=] { endCallback(error); });
  });
}

void ThreadManager::RunOnMainThread(std::function<void()> safeFunc) { engine::OnMainThread(std::move(safeFunc)); }

}  // namespace game
