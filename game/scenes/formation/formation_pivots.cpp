#include "game/scenes/formation/formation_pivots.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace game {
namespace {

constexpr int kFormations = 38, kSlots = 10, kKeeper = kSlots;
constexpr float kCardWidth = 112, kCardHeight = 129.5f, kBoardHeight = 4 * kCardHeight, kWidestGap = 156;

enum Line { Front, Wings, Attackers, Midfield, Holders, Defence, Goal, kLines };
struct Spot {
  float x;
  Line line;
};
constexpr std::array<Spot, 34> kSpots{{
    {0, Defence}, {-160, Defence}, {160, Defence}, {-78, Defence}, {78, Defence}, {-118, Defence}, {118, Defence},
    {-236, Defence}, {236, Defence},
    {-78, Holders}, {78, Holders}, {-78, Midfield}, {78, Midfield}, {-150, Holders}, {150, Holders}, {0, Holders},
    {-236, Midfield}, {236, Midfield},
    {0, Attackers}, {-118, Attackers}, {118, Attackers},
    {-112, Front}, {112, Front}, {0, Front}, {-200, Front}, {200, Front}, {0, Front}, {0, Front},
    {-236, Wings}, {236, Wings}, {-118, Attackers}, {118, Attackers}, {-236, Attackers}, {236, Attackers},
}};

// By formation and field slot.
constexpr int kFormationSpots[kFormations][kSlots] = {
    {3, 4, 7, 8, 11, 12, 16, 17, 21, 22},  {3, 4, 7, 8, 15, 16, 17, 18, 21, 22},  {3, 4, 7, 8, 13, 14, 32, 33, 21, 22},
    {3, 4, 7, 8, 13, 15, 14, 18, 21, 22},  {3, 4, 7, 8, 15, 19, 18, 20, 21, 22},  {3, 4, 7, 8, 13, 15, 14, 24, 25, 23},
    {3, 4, 7, 8, 9, 10, 18, 24, 25, 23},   {3, 4, 7, 8, 15, 11, 12, 24, 25, 23},  {3, 4, 7, 8, 9, 10, 16, 17, 18, 23},
    {3, 4, 7, 8, 9, 10, 19, 18, 20, 23},   {3, 4, 7, 8, 13, 15, 14, 30, 31, 23},  {1, 0, 2, 9, 10, 16, 17, 18, 21, 22},
    {1, 0, 2, 15, 16, 17, 19, 20, 24, 25}, {1, 0, 2, 9, 10, 19, 18, 20, 21, 22},  {1, 0, 2, 11, 12, 16, 17, 24, 25, 23},
    {1, 0, 2, 15, 16, 17, 18, 24, 25, 23}, {1, 0, 2, 9, 10, 19, 20, 24, 25, 23},  {1, 0, 2, 13, 15, 14, 18, 24, 25, 23},
    {1, 0, 2, 9, 10, 16, 17, 19, 20, 23},  {1, 0, 2, 9, 10, 32, 33, 19, 20, 23},  {1, 0, 2, 9, 10, 32, 33, 18, 24, 25},
    {3, 4, 7, 8, 9, 10, 30, 31, 28, 29},   {1, 0, 2, 15, 16, 17, 30, 31, 28, 29}, {3, 4, 7, 8, 15, 19, 20, 18, 24, 25},
    {5, 0, 6, 7, 8, 15, 19, 18, 20, 23},   {5, 0, 6, 7, 8, 9, 10, 19, 20, 23},    {5, 0, 6, 7, 8, 13, 15, 14, 18, 23},
    {5, 0, 6, 7, 8, 15, 16, 17, 18, 23},   {5, 0, 6, 7, 8, 11, 12, 16, 17, 23},   {5, 0, 6, 7, 8, 15, 19, 20, 21, 22},
    {5, 0, 6, 7, 8, 9, 10, 18, 21, 22},    {5, 0, 6, 7, 8, 19, 18, 20, 21, 22},   {3, 4, 7, 8, 15, 16, 19, 20, 17, 23},
    {1, 0, 2, 15, 16, 19, 20, 17, 21, 22}, {1, 0, 2, 15, 32, 19, 18, 20, 33, 23}, {3, 4, 7, 8, 9, 10, 19, 20, 21, 22},
    {3, 4, 7, 8, 13, 15, 14, 28, 29, 23},  {1, 0, 2, 13, 15, 14, 28, 29, 21, 22},
};

using Places = std::array<engine::Vec2, kSlots + 1>;

class Board {
 public:
  explicit Board(const int (&spots)[kSlots]) {
    for (int slot = 0; slot < kSlots; ++slot) men_[slot] = kSpots[spots[slot]];
    men_[kKeeper] = {0, Goal};
    SpreadLines();
    for (int line = Front; line < kLines; ++line)   // each as far down as those above it need
      for (int above = Front; above < line; ++above)
        if (Meet(above, line)) height_[line] = std::max(height_[line], height_[above] + kCardHeight);
    height_[Goal] = std::min(height_[Goal], kBoardHeight);
    for (int line = Defence; line >= Front; --line)   // and back up from the goal
      for (int below = Goal; below > line; --below)
        if (Meet(line, below)) height_[line] = std::min(height_[line], height_[below] - kCardHeight);
  }
  Places Find() const {
    Places places;
    for (size_t i = 0; i < men_.size(); ++i) places[i] = {men_[i].x, -height_[men_[i].line]};
    return places;
  }

 private:
  bool IsUsed(int line) const { return std::ranges::count(men_, line, &Spot::line) > 0; }
  bool Meet(int line, int other) const {   // somebody of the one stands behind somebody of the other
    for (const Spot& one : men_)
      for (const Spot& two : men_)
        if (one.line == line && two.line == other && std::abs(one.x - two.x) < kCardWidth) return true;
    return false;
  }
  void SpreadLines() {
    int lines = 0;
    for (int line = Front; line < kLines; ++line) lines += IsUsed(line);
    const float gap = std::min(kWidestGap, kBoardHeight / (lines - 1));
    float at = lines == 4 ? 8 : 0;
    for (int line = Front; line < kLines; ++line)
      if (IsUsed(line)) height_[line] = std::exchange(at, at + gap);
  }
  std::array<Spot, kSlots + 1> men_;
  std::array<float, kLines> height_{};
};

const Places& PlacesOf(int formation_index) {
  static const auto all = [] {
    std::array<Places, kFormations> all;
    for (int i = 0; i < kFormations; ++i) all[i] = Board(kFormationSpots[i]).Find();
    return all;
  }();
  return all[formation_index];
}
engine::Vec2 PlaceOf(int formation_index, int slot) {
  const bool is_known = formation_index >= 0 && formation_index < kFormations && slot >= 0 && slot <= kKeeper;
  return is_known ? PlacesOf(formation_index)[slot] : engine::Vec2{};
}

}  // namespace

engine::Vec2 FormationPivots::GetFormationPosition(int formation_index, int slot) {
  return slot < kSlots ? PlaceOf(formation_index, slot) : engine::Vec2{};
}
engine::Vec2 FormationPivots::GetGKPosition(int formation_index) { return PlaceOf(formation_index, kKeeper); }

}  // namespace game
