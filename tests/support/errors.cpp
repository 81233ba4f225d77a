#include "tests/support/errors.h"

#include <gtest/gtest.h>

#include <mutex>

#include "engine/core/log_listener.h"

namespace testing_support {

struct Errors {
  std::mutex mutex;
  std::vector<std::string> lines;
  engine::LogListener listener{[this](engine::LogLevel level, std::string_view line) {
    if (level != engine::LogLevel::Error) return;
    std::lock_guard lock(mutex);
    lines.emplace_back(line);
  }};
};
static Errors& TheErrors() {
  static Errors& errors = *new Errors;   // threads may outlive main
  return errors;
}

std::vector<std::string> TakeErrors() {
  Errors& errors = TheErrors();
  std::lock_guard lock(errors.mutex);
  return std::exchange(errors.lines, {});
}

class EachTest : public testing::EmptyTestEventListener {
  void OnTestStart(const testing::TestInfo&) override { TakeErrors(); }
  void OnTestEnd(const testing::TestInfo&) override {
    for (const std::string& line : TakeErrors()) ADD_FAILURE() << "logged: " << line;
  }
};
void WatchErrors() {
  TheErrors();
  testing::UnitTest::GetInstance()->listeners().Append(new EachTest);
}

}  // namespace testing_support
