#pragma once
// What becomes of the log, and the way to report what must never happen.
#include <string>

namespace game {

class Debug {
 public:
  // Development builds print everything, others only errors. With "log_file": 1 among the preferences, development
  // builds also append each line to Documents/log.txt in the data folder.
  static void SetUp();
  [[noreturn]] static void BreakOrThrow(const std::string& message);
};

}  // namespace game
