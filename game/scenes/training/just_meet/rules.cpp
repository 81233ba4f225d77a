#include "game/scenes/training/just_meet/rules.h"

#include <algorithm>

#include "game/data/tables/training_tables.h"
#include "game/team/game_random.h"

namespace game::JustMeet {

static constexpr std::array SPEED_TBL{2.f, 1.75f, 1.5f, 1.25f, 1.f, 0.75f, 0.5f};   // seconds of a cross

enum Setting { CHANCE_LOTTERY = 1, CHANCE_RATES = 2, POINTS = 4, COURSES = 45, SPEEDS = 48 };

static MasterRow<DailyTrainingGameData> Read(int setting) {
  return DailyTrainingGameDataManager::GetGameSettingData(Rules::kGame, setting);
}
template <size_t N> static void Read(int setting, std::array<int, N>& into) {
  if (auto row = Read(setting)) std::copy_n(row->status.begin(), N, into.begin());
}
Rules::Rules() {
  DailyTrainingGameDataManager::LoadIfEmpty();
  courses_.fill({34, 33, 33});
  for (auto& stage : speeds_) stage.fill({10, 20, 30, 20, 10, 5, 5});
  Read(CHANCE_LOTTERY, chances_);
  Read(CHANCE_RATES, chance_rates_);
  if (auto row = Read(POINTS)) points_ = {row->status1, row->status3, row->status4, row->status5};
  for (int course = 0; course < static_cast<int>(COURSE::ALL); ++course) {
    if (auto row = Read(COURSES + course))
      for (int stage = 0; stage < kStages; ++stage) courses_[stage][course] = row->status[stage];
    const int first = SPEEDS + kSpeeds * (static_cast<int>(COURSE::LOW) - course);   // those of the low crosses come first
    for (int speed = 0; speed < kSpeeds; ++speed)
      if (auto row = Read(first + speed))
        for (int stage = 0; stage < kStages; ++stage) speeds_[stage][course][speed] = row->status[stage];
  }
}

template <size_t N> static std::optional<int> Drawn(const std::array<int, N>& odds, GameRandom& random) {
  int left = random.RandomInt(0, 100);
  for (size_t i = 0; i < N; ++i) if ((left -= odds[i]) < 0) return i;
  return {};
}
void Rules::DrawChance(Cross& cross, GameRandom& random) const { cross.is_chance = Drawn(chances_, random) == 1; }
void Rules::Draw(Cross& cross, int stage, GameRandom& random) const {
  stage = std::clamp(stage, 0, kStages - 1);
  if (auto course = Drawn(courses_[stage], random)) cross.course = static_cast<COURSE>(*course);
  if (auto speed = Drawn(speeds_[stage][static_cast<int>(cross.course)], random)) cross.time_scale = SPEED_TBL[*speed];
}

std::optional<Rules::GRADE> Rules::Judge(double seconds, float time_scale) {
  const double at = seconds / (time_scale / SPEED_TBL[0]);
  const auto window = std::ranges::find_if(TIME_TBL, [=](float end) { return at < end; });
  if (window == TIME_TBL.end()) return {};
  return GRADE_TBL[window - TIME_TBL.begin()];
}

}  // namespace game::JustMeet
