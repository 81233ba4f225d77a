#include "game/models/cup_schedules.h"

#include <algorithm>

#include "game/data/date_text.h"

namespace game {

MASTER_TABLE(CupScheduleDataManager)
MASTER_TABLE(CupPhaseDataManager)
MASTER_TABLE(BeginnerCupScheduleDataManager)
MASTER_TABLE(BeginnerCupPhaseDataManager)
MASTER_TABLE(ChallengeCupScheduleDataManager)
MASTER_TABLE(GuildCupSchedulesDataManager)

static double Utc(GameTime::TimeZoneType zone, std::string_view text) {
  std::optional<int64_t> read;
  return GameTime::ConvertTimeToUTCZero(zone, GetCachedDateTime(read, text));
}
double CupScheduleData::EntryStartTime() const { return Utc(time_zone_type, entry_start_at); }
double CupScheduleData::EndTime() const {
  auto last = CupPhaseDataManager::Find(id, GetPhaseMax());
  return last ? Utc(last->time_zone_type, last->end_at) : Utc(time_zone_type, entry_end_at);
}

// ---- of guilds

auto GuildCupSchedulesData::Window(int day) const -> std::pair<const std::string&, const std::string&> {
  using Text = std::string GuildCupSchedulesData::*;
  using Row = GuildCupSchedulesData;
  static constexpr std::pair<Text, Text> kWindows[kDays] = {
      {&Row::day_1_start_at, &Row::day_1_end_at}, {&Row::day_2_start_at, &Row::day_2_end_at},
      {&Row::day_3_start_at, &Row::day_3_end_at}, {&Row::day_4_start_at, &Row::day_4_end_at},
      {&Row::day_5_start_at, &Row::day_5_end_at}, {&Row::day_6_start_at, &Row::day_6_end_at},
      {&Row::day_7_start_at, &Row::day_7_end_at}};
  const auto [start, end] = kWindows[std::clamp(day, 1, kDays) - 1];
  return {this->*start, this->*end};
}
int GuildCupSchedulesData::GetDay(int64_t date) const {
  for (int day = 1; day <= kDays; ++day) {
    const auto start = ParseDateTime(Window(day).first), end = ParseDateTime(Window(day).second);
    if (start && end && *start <= date && date <= *end) return day;
  }
  return 0;
}
MasterRow<GuildCupSchedulesData> GuildCupSchedulesDataManager::GetOpeningData(int division, int& day) {
  day = 0;
  return First([&](const GuildCupSchedulesData& row) {
    for (int each = 1; row.division_id == division && each <= row.kDays; ++each)
      if (GameTime::IsWithinTheTime(row.time_zone_type, row.Window(each).first, row.Window(each).second)) return day = each, true;
    return false;
  });
}

}  // namespace game
