#pragma once
// The road: which areas and leagues are open to a club, and the season that it plays in one of them. In a season it meets
// every rival once, or at home and away; on the same day the rivals play each other.
#include "game/data/game_time.h"
#include "game/models/career.h"
#include "game/net/legacy/requests/user_records.h"
#include "server/left_matches.h"
#include "server/rewards.h"
#include "server/rivals.h"
#include "server/standings.h"

namespace game::server {

struct RivalOfLeague {
  int npc_club_id = 0, required_flag = 0, club_power = 0;
  int skill1_level = 0, skill2_level = 0, skill3_level = 0, setplay_skill_level = 0;
  FIELDS(npc_club_id, required_flag, club_power, skill1_level, skill2_level, skill3_level, setplay_skill_level)
};
struct RoadLeague {
  int id = 0, career_area_id = 0, unlock_league_id = 0, home_and_away = 0, official_game_num = 0, regulation_id = 0;
  int match_point_cost = 0, advent_rate = 0;
  int award_win_footballer_exp = 0, award_lose_footballer_exp = 0, award_draw_footballer_exp = 0;
  std::string official_game_npc_club_ids, entry_award_items, league_awards, drop_award_items;   // lists
  FIELDS(id, career_area_id, unlock_league_id, home_and_away, official_game_num, regulation_id, match_point_cost, advent_rate,
         award_win_footballer_exp, award_lose_footballer_exp, award_draw_footballer_exp, official_game_npc_club_ids,
         entry_award_items, league_awards, drop_award_items)
};
struct RoadArea {
  enum Type { Normal = 1, Event = 2 };
  int id = 0, area_type = 0, field_effect_group = 0;
  std::string area_awards, unlock_area_evaluations, start_at, end_at;
  GameTime::TimeZoneType time_zone_type{};
  FIELDS(id, area_type, field_effect_group, area_awards, unlock_area_evaluations, start_at, end_at, time_zone_type)
};

// What a club has reached in one league, over all its seasons.
struct LeagueRecord {
  int stars = 0;        // bits: the first star is 1
  std::string drops;    // '1' for each find of its list that has turned up
  int entries = 0;
  FIELDS(stars, drops, entries)
};
std::string StarsText(int stars);   // "011": the first and the second

struct DayAwards {   // what a day has brought; it is given already
  std::optional<GetItem> find;
  std::vector<GetItem> campaign_finds;
  std::vector<ResultCareerAward> league, area;
  bool is_promoted = false;
  int tokens = 0;              // for the promotion
  FIELDS(find, engine::MayLack(campaign_finds), league, area, is_promoted, tokens)
};
struct Season {
  int league_id = 0, day = 0;         // so many matches are over
  int legs = 1;                       // how often each rival is met
  std::vector<int> rivals;            // clubs of the tables, in the order in which the club meets them
  GroupTable table;
  int goals = 0, goals_against = 0, consecutive_victory = 0, longest_run = 0;
  std::string last_match;             // its key; what it has brought is kept until the player has heard of it
  DayAwards last_day;
  FIELDS(league_id, day, legs, rivals, table, goals, goals_against, consecutive_victory, longest_run, last_match, last_day)

  int Days() const { return legs * static_cast<int>(rivals.size()); }
  bool IsOver() const { return day >= Days(); }
  int Rival() const { return rivals.at(day % rivals.size()); }            // of the next match
  const LeagueRanking& RivalRow() const { return table.at(1 + day % rivals.size()); }
  UserCareerLeagueResult OwnResult() const;
  GroupTable Ranking() const { return Ranked(table); }
};

MasterRow<RoadLeague> FindLeague(const Call& call, int league_id);   // refuses what isn't there
MasterRow<RoadArea> FindArea(const Call& call, int area_id);
// For what a club remembers. Tables change: none where they no longer have the league or its area.
MasterRow<RoadArea> AreaOfLeague(const Call& call, int league_id);
bool IsOpen(const Call& call, const RoadArea& area);
bool IsOpen(const Call& call, const RoadLeague& league);             // whoever has gone up to it once may come back
int PromotedTo(const Call& call, const Season& season);              // 0: the club hasn't earned it, or the road ends there
int AreaStars(const Call& call, int area_id);                        // those that every league there has
Season SeasonIn(const Call& call, int area_type);                    // of no league where the tables have forgotten it
Season ReadSeason(const Call& call, int league_id);                  // refuses a league that the club isn't in
// The club plays in one league of each kind of areas. Requests that name none are about the one that it looked at last.
void LookAt(Call& call, const Season& season);                       // refuses one whose area has closed before its end
Season LastLookedAt(const Call& call);                               // over, or of no league, where it hasn't any
Season EnterLeague(Call& call, int league_id);                       // the season before it is given up

// A rival as clubs of players meet it there. Throws as MakeRival does.
std::shared_ptr<Team> MakeRival(const Tables& tables, const RulesPtr& rules, const RoadLeague& league, int npc_club_id);

// Settles the club's match, and plays those of its rivals on the same day, each against each. That takes a while: nothing
// may have been written before.
Season EndDay(Call& call, int league_id, std::string_view key, const GivenUp& given_up, bool is_forgotten = false);
Lesson LessonOfLeague(const Call& call, const Fixture& match);
MakeSides SidesOfLeague(const Call& call, const Fixture& match);
// The same for a match that nobody stayed to see settled, or even to its end: before anything is told of leagues.
void EndForgottenDay(Call& call);

}  // namespace game::server
