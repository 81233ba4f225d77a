#include "game/models/guild_cups.h"

#include <algorithm>
#include <limits>
#include <map>
#include <stdexcept>

#include "engine/core/json.h"
#include "game/data/calendar.h"
#include "game/data/date_text.h"
#include "game/data/record_list.h"
#include "game/data/string_format.h"
#include "game/models/played_last.h"

namespace game {

MASTER_TABLE(GuildCupSchedulesDataManager, .name = "guild_cup_schedules", .by_language = true)
MASTER_TABLE(GuildCupPraiseTextsDataManager, .name = "guild_cup_praise_texts")

template <class T> static std::vector<T> Take(const std::string& json) {
  return ReadRecords<T>(json, Faulty::EndsListUnlessNull);
}
void GuildCupSchedulesData::AfterSetup() {
  mJoinAwads = Take<AwardItem>(join_awards);
  mDropMedalList = Take<GuildDropMedalData>(drop_medal_list);
  mDropCampaignItems = Take<AwardItem>(drop_campaign_items);
  mWeekTotalPointAwardItems = Take<WeekTotalPointAward>(week_total_point_award_items);
}

// ---- its days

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
double GuildCupSchedulesData::GetDateTime(int day, bool is_start, bool is_local) const {
  const auto [start, end] = Window(day);
  const std::string& text = is_start ? start : end;
  const auto time = GameTime::MomentOf(time_zone_type, text);
  if (!time) throw std::runtime_error("guild cup " + std::to_string(id) + " has a day without its times");
  return static_cast<double>(is_local ? LocalTimeZone::ConvertToLocalTime(static_cast<int64_t>(*time)) : *ParseDateTime(text));
}
int GuildCupSchedulesData::GetDay(int64_t date) const {
  for (int day = 1; day <= kDays; ++day) {
    const auto start = ParseDateTime(Window(day).first), end = ParseDateTime(Window(day).second);
    if (start && end && *start <= date && date <= *end) return day;
  }
  return 0;
}

int GuildCupSchedulesData::GetCorrection(int rank) const {
  std::map<std::string, int> corrections;
  engine::FromJson(ranking_corrections, corrections);
  const auto found = corrections.find("GUILD_CUP_RANKING_CORRECTION_" + std::to_string(rank));
  return found == corrections.end() ? 0 : found->second;
}

// ---- which week

using Row = GuildCupSchedulesDataManager::Row;

Row GuildCupSchedulesDataManager::GetOpeningData(int division, int& day) {
  day = 0;
  return First([&](const GuildCupSchedulesData& row) {
    for (int each = 1; row.division_id == division && each <= row.kDays; ++each)
      if (GameTime::IsWithinTheTime(row.time_zone_type, row.Window(each).first, row.Window(each).second)) return day = each, true;
    return false;
  });
}
Row GuildCupSchedulesDataManager::GetHeldPeriodData(int division) {
  return First([=](auto& row) {
    return row.division_id == division && GameTime::IsWithinTheTime(row.time_zone_type, row.day_1_start_at, row.day_7_end_at);
  });
}
Row GuildCupSchedulesDataManager::GetBeforeScheduleData(int division, int days_from, int days_to) {
  const double now = GameTime::GetCurrentTime();
  double soonest = std::numeric_limits<double>::max();
  Row next;
  for (auto& row : Where([=](auto& row) { return row.division_id == division; })) {
    const auto start = GameTime::MomentOf(row->time_zone_type, row->day_1_start_at);
    if (!start || *start > soonest || days_from == days_to) continue;
    if (*start - now > days_from * Calendar::kDay || *start - now < days_to * Calendar::kDay) continue;
    soonest = *start;
    next = row;
  }
  return next;
}

// The last that was over before a time in UTC.
static Row LastBefore(int division, double time) {
  double latest = std::numeric_limits<double>::lowest();
  Row last;
  for (auto& row : GuildCupSchedulesDataManager::MakeList()) {
    const int zone = static_cast<int>(row->time_zone_type);
    const auto ended = GameTime::MomentOf(row->time_zone_type, row->day_7_end_at);
    if (row->division_id != division || zone < 0 || zone > 3 || !ended) continue;
    if (*ended >= time || *ended <= latest) continue;
    latest = *ended;
    last = row;
  }
  return last;
}
Row GuildCupSchedulesDataManager::GetLastTimeData(int division) { return LastBefore(division, GameTime::GetCurrentTime()); }
Row GuildCupSchedulesDataManager::GetBeforeLastData(int division) {
  const Row last = GetLastTimeData(division);
  const auto start = last ? GameTime::MomentOf(last->time_zone_type, last->day_1_start_at) : std::nullopt;
  return start ? LastBefore(division, *start) : nullptr;
}

// ---- members

int GuildCupMemberToSortAtInGuildRanking::Compare(const GuildCupMember* a, const GuildCupMember* b) {
  const auto place = [](const GuildCupMember* member) {
    constexpr int kNobody = std::numeric_limits<int>::max(), kNoPlace = kNobody - 1;
    if (!member) return kNobody;
    const int ranking = member->in_guild_ranking.value_or(0);
    return ranking > 0 ? ranking : kNoPlace;
  };
  return (place(a) > place(b)) - (place(a) < place(b));
}
int GuildCupMemberToSortAtPlayed::Compare(const GuildCupMember* a, const GuildCupMember* b) {
  return ComparePlayedLast(a, b, &GuildCupMember::user);
}

std::vector<int> PointsOfDay(const UserGuildCupResult& result, int day) {
  std::vector<int> points;
  const auto& matches = result.*kGuildCupDays[day - 1];
  for (auto match : kGuildCupMatches) if (matches && (*matches).*match) points.push_back(*((*matches).*match));
  return points;
}

}  // namespace game
