#include "engine/core/log.h"

#include <gtest/gtest.h>

#include <atomic>
#include <thread>

namespace engine {

TEST(Log, IsToldToNobodyWhoNoLongerListens) {
  std::atomic<bool> hears = false, has_heard = false;
  ListenToLog([&](LogLevel, std::string_view) {
    hears = true;
    std::this_thread::sleep_for(std::chrono::milliseconds(20));
    has_heard = true;
  });
  std::thread server([] { LogInfo("a line of another thread"); });
  while (!hears) std::this_thread::yield();
  ListenToLog({});
  EXPECT_TRUE(has_heard) << "what the listener holds may be gone by now";
  server.join();
}

}  // namespace engine
