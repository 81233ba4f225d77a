/*
 * Measures real time with stopwatches: named ones in a map, and one separate sequence whose
 * checkpoints each give the time since the last.
 */
#include "game/platform/test_tool.h"

#include <map>
#include <optional>

#include "engine/core/log.h"
#include "engine/core/world.h"

namespace game {
namespace {

std::map<std::string, TestTool::Watch> timers;
struct Sequence {
  TestTool::Watch watch;
  double checkpoint_time = 0;
};
std::optional<Sequence> sequence;

}  // namespace

// After a run of 3 seconds, a stop, and 2 seconds of a second run, this is 3 + 2 = 5.
double TestTool::Watch::NowTime() const { return m_fixedTime + (running_ ? engine::Clock::Real() - m_startTime : 0); }
void TestTool::Watch::Start() {
  // The time so far must be saved before m_startTime moves, or a running watch would lose it.
  m_fixedTime = NowTime();
  m_startTime = engine::Clock::Real();
  running_ = true;
}
void TestTool::Watch::Stop() {
  m_fixedTime = NowTime();
  running_ = false;
}
void TestTool::Watch::Reset() { *this = {}; }

void TestTool::TimerStart(const std::string& tag) {
  timers[tag].Reset();
  timers[tag].Start();
}
double TestTool::TimerEnd(const std::string& tag) {
  auto timer = timers.find(tag);
  if (timer == timers.end()) return 0;
  const double seconds = timer->second.NowTime();
  timers.erase(timer);
  return seconds;
}

void TestTool::XTimerStart() {
  sequence.emplace();
  sequence->watch.Start();
}
double TestTool::XTimerCheckpoint() {
  if (!sequence) return 0;
  // Checkpoints at 2 and 5 seconds return 2 and 3.
  const double now = sequence->watch.NowTime(), before = sequence->checkpoint_time;
  sequence->checkpoint_time = now;
  return now - before;
}
double TestTool::XTimerEnd() {
  // Gives the time since the last checkpoint, not the whole; it must be read before the sequence
  // goes.
  const double seconds = XTimerCheckpoint();
  sequence.reset();
  return seconds;
}
void TestTool::Log(std::string_view message) { engine::LogInfo(message); }

}  // namespace game
