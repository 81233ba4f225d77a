#include "game/scenes/training/just_meet/rules.h"

#include <algorithm>

#include "game/data/tables/training_tables.h"

namespace game {

enum Setting { CHANCE_LOTTERY = 1, CHANCE_RATES = 2, POINTS = 4, COURSES = 45, SPEEDS = 48 };

static MasterRow<DailyTrainingGameData> Read(int setting) {
  constexpr int kGame = 1;
  return DailyTrainingGameDataManager::GetGameSettingData(kGame, setting);
}
JustMeetDefine::JustMeetDefine() {
  COURSE_TBL.fill({34, 33, 33});
  for (auto& stage : DIFFICULT_TBL) stage.fill({10, 20, 30, 20, 10, 5, 5});
}
void JustMeetDefine::InitMasterData() {
  DailyTrainingGameDataManager::LoadIfEmpty();
  if (auto row = Read(CHANCE_LOTTERY)) ChanceBallLottery = {row->status1, row->status2};
  if (auto row = Read(CHANCE_RATES)) ChanceBallRate = {row->status1, row->status2};
  if (auto row = Read(POINTS)) SCORE_TBL = {row->status1, row->status3, row->status4, row->status5};
  for (int course = 0; course < kCourses; ++course) {
    if (auto row = Read(COURSES + course))
      for (int stage = 0; stage < STAGE; ++stage) COURSE_TBL[stage][course] = row->status[stage];
    const int first = SPEEDS + DIFFICULT * (static_cast<int>(COURSE::LOW) - course);   // those of the low crosses come first
    for (int speed = 0; speed < DIFFICULT; ++speed)
      if (auto row = Read(first + speed))
        for (int stage = 0; stage < STAGE; ++stage) DIFFICULT_TBL[stage][course][speed] = row->status[stage];
  }
}

std::optional<JustMeetDefine::TIMING> JustMeetDefine::Judge(double seconds, float time_scale) {
  const double at = seconds / (time_scale / SPEED_TBL[0]);
  const auto window = std::ranges::find_if(TIME_TBL, [=](float end) { return at < end; });
  if (window == TIME_TBL.end()) return {};
  return static_cast<TIMING>(window - TIME_TBL.begin());
}

}  // namespace game
