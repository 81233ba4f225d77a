// What the pages announce is what runs: each week of a year, in both languages.
#include <gtest/gtest.h>

#include <regex>

#include "engine/device/files.h"
#include "game/data/date_text.h"
#include "server/tables.h"
#include "tests/server/web_calls.h"
#include "tests/support/served_tables.h"

namespace game::server {
namespace {

constexpr int64_t kDay = 86400;

// Something that runs for a while: its name, and from when until when.
struct Span {
  std::string name;
  int64_t from = 0, to = 0;
  bool Holds(int64_t time) const { return from <= time && time <= to; }
  bool HoldsOnDayOf(int64_t noon) const { return from < noon + kDay / 2 && noon - kDay / 2 <= to; }   // in some of its hours
};
template <class Row> std::vector<Span> SpansOf(const Tables& tables, const char* table, const std::string& language,
                                               std::string Row::*name, std::string Row::*from, std::string Row::*to) {
  std::vector<Span> spans;
  for (const Row& row : tables.All<Row>(table, language)) {
    const auto start = ParseDateTime(row.*from), end = ParseDateTime(row.*to);
    if (start && end) spans.push_back({row.*name, *start, *end});
  }
  return spans;
}
void Append(std::vector<Span>& all, std::vector<Span> more) { all.insert(all.end(), more.begin(), more.end()); }

struct Campaign {
  int id = 0, campaign_type = 0;
  std::string text, start_at, end_at;
  FIELDS(id, campaign_type, text, start_at, end_at)
};
struct Scout {
  int id = 0;
  std::string name, start_at, end_at;
  FIELDS(id, name, start_at, end_at)
};
using Area = Scout;   // of Away days: special ones are open for some weeks
struct Bonus {
  int id = 0;
  std::string title, start_at, end_at;
  FIELDS(id, title, start_at, end_at)
};
struct Tournament {
  int id = 0;
  std::string name, entry_start_at, end_at;
  FIELDS(id, name, entry_start_at, end_at)
};
struct Cup {
  int id = 0;
  std::string name, entry_start_at, entry_end_at;
  FIELDS(id, name, entry_start_at, entry_end_at)
};
struct Round {
  int id = 0, cup_schedule_id = 0;
  std::string start_at, end_at;
  FIELDS(id, cup_schedule_id, start_at, end_at)
};

struct News {
  int id = 0;
  std::string title, start_at;
  FIELDS(id, title, start_at)
};

// All that a club may be told of, but for campaigns.
std::vector<Span> OtherEvents(const Tables& tables, const std::string& language) {
  std::vector<Span> all = SpansOf(tables, "kwt_gacha_schedules", language, &Scout::name, &Scout::start_at, &Scout::end_at);
  Append(all, SpansOf(tables, "jqx_login_bonus_schedules", language, &Bonus::title, &Bonus::start_at, &Bonus::end_at));
  for (Span& tournament : SpansOf(tables, "pvp_schedules", language, &Tournament::name, &Tournament::entry_start_at, &Tournament::end_at)) {
    const int64_t ahead = language == "ja" ? 9 * 3600 : 0;   // all others go by the player's own clock
    all.push_back({tournament.name, tournament.from + ahead, tournament.to + ahead});
  }
  std::vector<Span> cups = SpansOf(tables, "cup_schedules", language, &Cup::name, &Cup::entry_start_at, &Cup::entry_end_at);
  for (const Round& round : tables.All<Round>("cup_phases", language))
    if (auto cup = tables.Get<Cup>("cup_schedules", round.cup_schedule_id, language))
      if (auto start = ParseDateTime(round.start_at), end = ParseDateTime(round.end_at); start && end) cups.push_back({cup->name, *start, *end});
  Append(all, cups);
  return all;
}

struct Announcements : testing::Test {
  const engine::TemporaryFolder folder;
  const Tables tables{"content"};
  LocalServer server{{.data = folder.path(), .tables = ServedTables()}};
  int64_t ahead = 0;

  void MoveTo(int64_t time) {
    const int64_t wanted = time - std::time(nullptr);
    server.MoveClock(wanted - std::exchange(ahead, wanted));
  }
  std::string Page(const std::string& path) const {
    const auto reply = Wait({.url = server.files_address() + path, .most_redirects = 0});
    EXPECT_TRUE(reply.ok()) << path;
    return reply.body;
  }
  std::vector<Span> Campaigns(const std::string& language) const {
    return SpansOf(tables, "campaign_schedules", language, &Campaign::text, &Campaign::start_at, &Campaign::end_at);
  }
};

// "<td>15 January</td><td>Left Foot Only</td>": of each row with days, what it is about.
std::set<std::string> WhatIsOn(const std::string& page) {
  std::set<std::string> on;
  const std::regex row(R"re(<tr data-from[^>]*><td>[^<]*</td><td>([^<]*)</td>)re");
  for (std::sregex_iterator each(page.begin(), page.end(), row), end; each != end; ++each) on.insert((*each)[1]);
  return on;
}
}  // namespace

TEST_F(Announcements, OfTodayAreWhatRunsInEachWeekOfAYear) {
  const int64_t new_year = *ParseDateTime("2028-01-01 12:00:00");   // a leap year
  for (const char* language : {"en", "ja"}) {
    const auto others = OtherEvents(tables, language);
    auto campaigns = Campaigns(language);
    Append(campaigns, SpansOf(tables, "career_areas", language, &Area::name, &Area::start_at, &Area::end_at));
    for (int day = 0; day < 366; day += 7) {
      const int64_t noon = new_year + day * kDay;
      MoveTo(noon);
      std::set<std::string> announced = WhatIsOn(Page("/" + std::string(language) + "/today/"));
      const std::string when = FormatDate(noon, "yyyy-MM-dd ") + language + ": ";
      for (const Span& campaign : campaigns)
        if (campaign.Holds(noon) && campaign.to - campaign.from < 366 * kDay)   // others are no news
          EXPECT_EQ(announced.erase(campaign.name), 1) << when << "nobody is told of " << campaign.name;
      for (const std::string& left : announced) {
        const bool runs = std::ranges::any_of(others, [&](auto& event) {
          return event.HoldsOnDayOf(noon) && left.starts_with(event.name);   // "Harbour Cup: the continent"
        });
        EXPECT_TRUE(runs) << when << "this doesn't run: " << left;
      }
    }
  }
}

// "15–21 January", "26 June – 2 July": as the calendar writes it.
static std::string DaysOf(const Span& span, const std::string& language) {
  const auto day = [](int64_t time) { return std::to_string(std::stoi(FormatDate(time, "dd"))); };
  const auto month = [](int64_t time) { return std::stoi(FormatDate(time, "MM")); };
  const auto date = [&](int64_t time) {
    if (language == "ja") return std::to_string(month(time)) + "月" + day(time) + "日";
    return day(time) + " " + FormatDate(time, "MMMM", "en");
  };
  const bool is_one_month = month(span.from) == month(span.to);
  if (language == "ja") return date(span.from) + "〜" + (is_one_month ? day(span.to) + "日" : date(span.to));
  return (is_one_month ? day(span.from) + "–" : date(span.from) + " – ") + date(span.to);
}
TEST_F(Announcements, OfTheCalendarNameTheSameDays) {
  for (const char* language : {"en", "ja"})
    for (int month = 1; month <= 12; ++month) {
      const std::string number = std::to_string(100 + month).substr(1), year = "2028-";
      const std::string page = Page("/" + std::string(language) + "/calendar/" + number + "/");
      const int64_t begin = *ParseDateTime(year + number + "-01 00:00:00"), end = begin + 28 * kDay;
      std::set<std::string> told, runs;
      const std::regex row("<tr><td>([^<]*)</td><td>([^<]*)</td></tr>");
      for (std::sregex_iterator each(page.begin(), page.end(), row), last; each != last; ++each) told.insert((*each)[1].str() + ": " + (*each)[2].str());
      for (const Span& campaign : Campaigns(language))
        if (campaign.from < end && campaign.to > begin && campaign.to - campaign.from < 366 * kDay)
          runs.insert(DaysOf(campaign, language) + ": " + campaign.name);
      EXPECT_EQ(told, runs) << page.substr(0, page.find('\n'));
    }
}

// Whoever reads of a tournament can still sign up.
TEST_F(Announcements, OfTournamentsComeWithTheirEntry) {
  const auto day = [](const std::string& time) { return time.substr(0, 10); };
  const auto year = [](const std::string& time) { return time.substr(0, 4); };
  for (const News& news : tables.All<News>("web_view_urls"))
    for (const Tournament& tournament : tables.All<Tournament>("pvp_schedules"))
      if (news.title.starts_with(tournament.name) && year(news.start_at) == year(tournament.entry_start_at))
        EXPECT_EQ(day(news.start_at), day(tournament.entry_start_at)) << news.title;
}

// For others there is nothing that they could change: nobody tours, trains abroad, lends coaches or pays for high scores.
TEST_F(Announcements, AreOfThingsThatTheGameHas) {
  std::set<int> idle;
  for (const char* type : {"ABROAD_TIME_REDUCTION", "CAREER_GUILD_POINT_UP", "CAREER_COACH_DROP", "CAREER_RANK_UP_COACH_DROP",
                           "CAREER_ADVENT_RAID_RATE", "CAREER_ADVENT_RARE_RAID_RATE", "DAILY_SAME_TRAINING", "DAILY_COACH_INCREASE",
                           "DAILY_COACH_RANKUP", "DAILY_HIGH_SCORE_HURDLE"})
    idle.insert(tables.Constant("CAMPAIGN_TYPE_" + std::string(type)));
  for (const Campaign& campaign : tables.All<Campaign>("campaign_schedules"))
    EXPECT_FALSE(idle.contains(campaign.campaign_type)) << campaign.text;
}

}  // namespace game::server
