#pragma once
// For developers: how long the steps of something take, in real seconds. Belongs to the main thread.
//
//   TestTool::TimerStart("tables");
//   ...
//   TestTool::Log("tables: " + std::to_string(TestTool::TimerEnd("tables")));
#include <string>
#include <string_view>

namespace game {

struct TestTool {
  class Watch {
   public:
    double NowTime() const;   // what all its runs took together
    void Start();             // starting a running one keeps its time
    void Stop();
    void Reset();

   private:
    double m_startTime = 0, m_fixedTime = 0;
    bool running_ = false;
  };

  static void TimerStart(const std::string& tag);   // from 0, also if it runs
  static double TimerEnd(const std::string& tag);   // 0 for one that doesn't run

  // One sequence with checkpoints: each call gives the time since the checkpoint before, 0 while none runs.
  static void XTimerStart();
  static double XTimerCheckpoint();
  static double XTimerEnd();

  static void Log(std::string_view message);
};

struct UsedMemorySize {
  static int Get() { return 0; }   // this phone doesn't tell
};

}  // namespace game
