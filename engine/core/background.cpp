/*
 * Background jobs wait in the pool's deque for its threads, main-thread actions in a plain vector
 * until RunMainThreadActions takes them. Each queue has its own mutex, which is released while a
 * job or action runs, so either may queue more work. A std::exception thrown by one is logged, and
 * the rest goes on.
 */
#include "engine/core/background.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>
#include <vector>

#include "engine/core/log.h"

namespace engine {
namespace {

// Grows while every thread is busy, since a server call may hold one for seconds.
class Pool {
 public:
  ~Pool() { Finish(); }
  void Add(std::function<void()> job) {
    std::lock_guard lock(mutex_);
    jobs_.push_back(std::move(job));
    // The job just pushed counts too: with one idle thread and two jobs queued, another thread
    // starts. A woken thread stays counted as idle until it takes its job.
    if (idle_ < jobs_.size() && threads_.size() < kMostThreads) threads_.emplace_back([this] { Work(); });
    wake_.notify_one();
  }
  void Finish() {
    std::unique_lock lock(mutex_);
    for (stop_ = true; !threads_.empty();) {   // the last jobs may add others, and threads for them
      // Joined without the lock, which a thread needs in order to end. Threads started meanwhile
      // land in the emptied vector for the next round.
      auto ending = std::exchange(threads_, {});
      lock.unlock();
      wake_.notify_all();
      for (auto& thread : ending) thread.join();
      lock.lock();
    }
    stop_ = false;
  }

 private:
  static constexpr size_t kMostThreads = 16;
  void Work() {
    std::unique_lock lock(mutex_);
    while (true) {
      ++idle_;
      wake_.wait(lock, [this] { return stop_ || !jobs_.empty(); });
      --idle_;
      // Even after a stop, a thread leaves only when no job is queued.
      if (jobs_.empty()) return;
      auto job = std::move(jobs_.front());
      jobs_.pop_front();
      lock.unlock();
      try {
        job();
      } catch (const std::exception& e) {
        LogError("background job", e.what());
      }
      // Frees the captures before locking: a destructor among them that called Add would deadlock.
      job = nullptr;
      lock.lock();
    }
  }
  std::mutex mutex_;
  std::condition_variable wake_;
  std::deque<std::function<void()>> jobs_;
  std::vector<std::thread> threads_;
  size_t idle_ = 0;
  bool stop_ = false;
};

std::mutex queue_mutex;
std::vector<std::function<void()>> queue;
Pool pool;   // last here, so that it ends before what its jobs use

}  // namespace

void InBackground(std::function<void()> job) { pool.Add(std::move(job)); }
void FinishBackground() { pool.Finish(); }

void OnMainThread(std::function<void()> action) {
  std::lock_guard lock(queue_mutex);
  queue.push_back(std::move(action));
}
void RunMainThreadActions() {
  std::vector<std::function<void()>> now;
  {
    std::lock_guard lock(queue_mutex);
    // What these actions queue in turn waits for the next call.
    now.swap(queue);
  }
  for (auto& action : now) {
    try {
      action();
    } catch (const std::exception& e) {
      LogError("main-thread action", e.what());
    }
  }
}

}  // namespace engine
