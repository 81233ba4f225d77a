#include "game/ui/kit/ex_gauge.h"

#include "engine/core/component.h"
#include "engine/ui/text.h"
#include "game/data/say.h"
#include "game/ui/kit/knitted_sounds.h"

namespace game {

COMPONENT(ExGauge, engine::Component, full, stitches, stitch, value, eParcent)

// Anything above nothing shows a stitch, and only the whole fills the last one.
static int CountOf(float share, int stitches) {
  if (share <= 0) return 0;
  if (share >= 1) return stitches;
  return std::clamp<int>(share * stitches, 1, stitches - 1);
}
void ExGauge::SetPoint(float point, float max, bool at_once) {
  value = max > 0 ? std::clamp(point / max, 0.f, 1.f) : 0;
  if (eParcent) eParcent->SetText(Say("MSG_LOADING_T_PERCENT", Percent()));
  int count = CountOf(value, stitches);
  StopSteps();
  if (at_once || !active()) ShowStitches(count);
  else Fill(count);
}
int ExGauge::Percent() const {
  constexpr float kRounding = 0.001f;
  return value * 100 + kRounding;
}
engine::Step<> ExGauge::Fill(int to) {
  static constexpr double kPerStitch = 0.03, kMost = 0.6;
  int way = std::abs(to - shown_), from = shown_, sign = to < from ? -1 : 1;
  double seconds = std::min(way * kPerStitch, kMost), start = engine::Clock::scaled;
  while (shown_ != to) {
    co_await engine::NextFrame();
    double share = std::min(1.0, (engine::Clock::scaled - start) / seconds);
    const int before = shown_;
    ShowStitches(from + sign * static_cast<int>(way * share));
    if (shown_ > before) PlayStitch();
  }
}
void ExGauge::ShowStitches(int count) {
  shown_ = count;
  if (full) full->SetSize({count * stitch, full->placement().size.y});
}

}  // namespace game
