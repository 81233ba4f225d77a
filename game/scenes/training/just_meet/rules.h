#pragma once
// Which cross comes next, and what a press is worth. Each good ball leads a stage up, where crosses are higher and faster.
#include <array>
#include <optional>

#include "game/render/effects/result_effects.h"

namespace game {

struct JustMeetDefine {
  using GRADE = MiniGameDefine::GRADE;
  enum class COURSE { HIGH, MIDDLE, LOW, ALL };               // to the head, into the air, along the ground
  enum class TIMING { MISS, GOOD_GR, GOOD_YE, GREAT, ALL };   // when a press comes: windows one after the other
  static constexpr int STAGE = 5, DIFFICULT = 7, kCourses = static_cast<int>(COURSE::ALL);
  static constexpr std::array SPEED_TBL{2.f, 1.75f, 1.5f, 1.25f, 1.f, 0.75f, 0.5f};   // how long a cross takes
  static constexpr std::array TIME_TBL{1.f, 1.3f, 1.6f, 2.f};   // where each window ends, in seconds of the slowest cross
  static constexpr std::array GRADE_TBL{GRADE::MISS, GRADE::GOOD, GRADE::GOOD, GRADE::EXELLENT};   // by window

  JustMeetDefine();
  void InitMasterData();                        // from the tables; what they lack stays as it is built in
  // For a press so many seconds after the ball was played. None: it comes too late to count.
  static std::optional<TIMING> Judge(double seconds, float time_scale);

  // Odds are in percent.
  using Courses = std::array<int, kCourses>;
  using Speeds = std::array<int, DIFFICULT>;
  std::array<Courses, STAGE> COURSE_TBL;
  std::array<std::array<Speeds, kCourses>, STAGE> DIFFICULT_TBL;
  std::array<int, 2> ChanceBallLottery{90, 10}, ChanceBallRate{1, 2};   // of a normal and a golden ball
  std::array<int, 4> SCORE_TBL{0, 5, 10, 10};                           // by grade
};

}  // namespace game
