#pragma once
// Sets many tables up at once: each slot's tables follow one another on a background thread, and the main thread puts
// what comes of them in place. Everything here but the work itself belongs to the main thread.
#include <atomic>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/step.h"
#include "game/data/manager_base.h"

namespace game {

struct ThreadData {
  IManagerBase* body = nullptr;
  bool isNeed = true;          // its rows are wanted at the start, not only its version
  int id = -1;                 // in the list of all tables
  int enc_version = -1;        // of the file that a pack brought

  // As they were before the work began: the tables being set up, that of the languages among them, change both.
  std::string cache_file, cache_path, enc_path;
  int held_version = 0;
};

class TableSlots {
 public:
  static constexpr int m_numThread = 9;

  void ResetThread();
  void Add(int slot, ThreadData data) { slots_[slot]->dataList.push_back(std::move(data)); }
  std::vector<ThreadData*> All();

  // `make` runs on workers, and `take` on the main thread with what it gave. Ends when none works any more.
  using Make = Made (*)(const ThreadData& data);
  using Take = std::function<void(const ThreadData& data, const Made& made)>;
  engine::Task<> Run(std::string cache_folder, Make make, Take take);
  void Cancel();               // each worker ends after its present table
  bool IsCancelled() const;
  bool IsWorkingOfMulti() const;

 private:
  struct Thread {
    std::vector<ThreadData> dataList;
    bool working = false;      // from before its job is queued until its last table is in place
    std::atomic<bool> cancel = false;
  };
  std::vector<std::shared_ptr<Thread>> slots_;
};

}  // namespace game
