#include "game/ui/kit/stitch_gauge.h"

#include "engine/core/component.h"

namespace game {

COMPONENT(StitchGauge, engine::Component, full, stitches, stitch, value)

// Anything above nothing shows a stitch, and only the whole fills the last one.
static int CountOf(float share, int stitches) {
  if (share <= 0) return 0;
  if (share >= 1) return stitches;
  return std::clamp<int>(share * stitches, 1, stitches - 1);
}
void StitchGauge::Show(float share, bool at_once) {
  value = share;
  int count = CountOf(share, stitches);
  StopSteps();
  if (at_once || !active()) ShowStitches(count);
  else Fill(count);
}
engine::Step<> StitchGauge::Fill(int to) {
  static constexpr double kPerStitch = 0.03, kMost = 0.6;
  int way = std::abs(to - shown_), from = shown_, sign = to < from ? -1 : 1;
  double seconds = std::min(way * kPerStitch, kMost), start = engine::Clock::scaled;
  while (shown_ != to) {
    co_await engine::NextFrame();
    double share = std::min(1.0, (engine::Clock::scaled - start) / seconds);
    ShowStitches(from + sign * static_cast<int>(way * share));
  }
}
void StitchGauge::ShowStitches(int count) {
  shown_ = count;
  if (full) full->SetSize({count * stitch, full->placement().size.y});
}

}  // namespace game
