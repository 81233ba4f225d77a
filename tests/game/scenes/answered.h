#pragma once
// What the server has answered, also while its answer is held back or nobody waits for it:
//
//   Answered answered;
//   ...
//   ASSERT_TRUE(Comes([&] { return answered["GetUserMissions"] > 0; }));
#include <algorithm>
#include <mutex>
#include <string>
#include <vector>

#include "engine/core/log.h"

namespace game {

class Answered {
 public:
  Answered() {
    engine::ListenToLog([this](engine::LogLevel, std::string_view line) {
      std::lock_guard lock(mutex_);
      if (line.find(" SUCCESS") != line.npos) lines_.emplace_back(line);
    });
  }
  ~Answered() { engine::ListenToLog({}); }
  int operator[](const std::string& call) {   // how often: "get_career_stats"
    std::lock_guard lock(mutex_);
    return static_cast<int>(std::ranges::count_if(lines_, [&](auto& line) { return line.find(call + " SUCCESS") != line.npos; }));
  }

 private:
  std::mutex mutex_;
  std::vector<std::string> lines_;
};

}  // namespace game
