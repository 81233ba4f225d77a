// The road in the older way: areas, leagues, their matches, and raids.
#include "game/net/legacy/requests/career_matches.h"
#include "game/team/npc_param_correction.h"
#include "server/clubs.h"
#include "server/command.h"
#include "server/decks.h"
#include "server/json_records.h"
#include "server/opponents.h"
#include "server/played_halves.h"
#include "server/progress.h"
#include "server/regulations.h"
#include "server/road_records.h"

namespace game::server {
namespace {

// ---- areas

std::optional<int> AreaOfSeason(const Call& call, RoadArea::Type type) {
  const Season season = SeasonIn(call, type);
  if (season.IsOver()) return {};
  const auto area = AreaOfLeague(call, season.league_id);
  return IsOpen(call, *area) ? std::optional(area->id) : std::nullopt;
}
int EntriesIn(const Call& call, int area_id, const std::map<int, LeagueRecord>& records) {
  int entries = 0;
  for (auto& [league, record] : records)
    if (const auto area = AreaOfLeague(call, league); area && area->id == area_id) entries += record.entries;
  return entries;
}

struct CareerStats : RoadOverview {
  std::optional<UserCareerRaidResult> challenge_raid;
  std::vector<int> formation_ids;
  FIELDS_AFTER(RoadOverview, challenge_raid, formation_ids)
};
void GetCareerStats(Call& call, const Nothing&, CareerStats& reply) {
  EndForgottenRaid(call);
  EndForgottenDay(call);
  reply.Fill(call);
  reply.challenge_raid = ChallengeRaid(call);
  reply.formation_ids = ReadFormations(call);
}

struct WhichArea {
  int area_id = 0;
  FIELDS(area_id)
};
struct AreaStats {
  std::optional<int> current_league_id;
  std::vector<UserCareerLeague> leagues;
  FIELDS(current_league_id, leagues)
};
void GetAreaStats(Call& call, const WhichArea& ask, AreaStats& reply) {
  const Season season = SeasonIn(call, FindArea(call, ask.area_id)->area_type);
  const auto records = LoadAll<LeagueRecord>(call, Progress::League);
  for (const RoadLeague& league : call.tables.All<RoadLeague>("career_leagues")) {
    if (league.career_area_id != ask.area_id || !IsOpen(call, league)) continue;
    auto found = records.find(league.id);
    const LeagueRecord record = found == records.end() ? LeagueRecord() : found->second;
    reply.leagues.push_back({league.id, StarsText(record.stars), record.drops, record.entries});
    if (league.id == season.league_id && !season.IsOver()) reply.current_league_id = league.id;
  }
}

// ---- leagues

struct WhichLeague {
  int league_id = 0;
  FIELDS(league_id)
};
struct LeagueStats {
  std::optional<UserCareerLeagueResult> user_career_league_result;
  std::vector<LeagueRanking> league_rankings;
  std::optional<OtherUser> next_match_user;
  FIELDS(user_career_league_result, league_rankings, next_match_user)
  void Fill(const Call& call, const Season& season) {
    user_career_league_result = season.OwnResult();
    league_rankings = season.Ranking();   // but for the club itself, which comes first
    std::ranges::stable_partition(league_rankings, [&](auto& row) { return row.opponent_type == LeagueRanking::USER; });
    for (auto& row : league_rankings)   // the player may read another language than when he entered
      if (row.opponent_type == LeagueRanking::NPC) row.club_name = ReadRival(call, row.opponent_id).club_name;
    if (!season.IsOver()) next_match_user = ReadRival(call, season.Rival());
  }
};
void GetLeagueStats(Call& call, const WhichLeague& ask, LeagueStats& reply) {
  EndForgottenDay(call);
  const Season season = ReadSeason(call, ask.league_id);
  LookAt(call, season);
  reply.Fill(call, season);
}
struct Entered : LeagueStats {
  std::optional<UserBadges> user_badges;
  FIELDS_AFTER(LeagueStats, user_badges)
};
void SaveEntryLeague(Call& call, const WhichLeague& ask, Entered& reply) {
  reply.Fill(call, EnterLeague(call, ask.league_id));
  reply.user_badges = ReadBadges(call);
}
void RetireLeague(Call& call, const WhichLeague& ask, Nothing&) {
  ReadSeason(call, ask.league_id);
  Forget(call, Progress::Season, FindArea(call, FindLeague(call, ask.league_id)->career_area_id)->area_type);
}

// ---- their matches

struct LeagueOpponent {
  std::string transaction_key;
  std::optional<OtherUser> other_user;
  std::optional<TeamData> user_team;
  std::vector<OwnedFootballerData> user_footballers;
  int param_correction_seed = kLeagueSeed;
  FIELDS(transaction_key, other_user, user_team, user_footballers, param_correction_seed)
};
void GetCareerMatchOpponent(Call& call, const WhichLeague& ask, LeagueOpponent& reply) {
  EndForgottenDay(call);   // nobody replays a half
  const Season season = ReadSeason(call, ask.league_id);
  Require(!season.IsOver(), StatusCode::CAREER_LEAGUE_NOT_ENTRY, "the season is over");
  Require(MatchPoints(call) >= FindLeague(call, ask.league_id)->match_point_cost, StatusCode::NOT_ENOUGH_MATCH_POINT,
          "too few match points");
  const int rival = season.Rival();
  Opponent opponent = OpponentOfTables(call, rival);
  reply.other_user = std::move(opponent.other_user);
  reply.user_team = std::move(opponent.user_team);
  reply.transaction_key = Arrange(call, {Contest::League, ask.league_id, ClubOfTables, rival});
}

void StartCareerMatch(Call& call, const Told& told, Nothing&) {
  const bool is_paid = HasFirstHalf(call, Contest::League, told.transaction_key);
  const auto league = FindLeague(call, TellFirstHalf(call, Contest::League, told).contest_id);
  Admit(call, league->regulation_id, told.deck, told.user_formation);
  Require(is_paid || TakeMatchPoints(call, league->match_point_cost), StatusCode::NOT_ENOUGH_MATCH_POINT, "too few match points");
  if (told.main_deck_num) MakeMain(call, *told.main_deck_num);
}

void SaveDummyCareerMatch(Call& call, const Told& told, AfterMatch& reply) {
  const Fixture match = TellWholeMatch(call, Contest::League, told, [&](auto& match) { return LessonOfLeague(call, match); });
  Admit(call, FindLeague(call, match.contest_id)->regulation_id, told.deck, told.user_formation);
  reply.Fill(call);
}

PlayedHalf Play(Call& call, NamedSide side, Half half) {
  side.use_friend_ids.clear();   // clubs lend only for cups
  const Fixture match = FixtureOf(call, Contest::League, side.transaction_key);
  return PlayHalf(call, match, side, half, SidesOfLeague(call, match), LessonOfLeague(call, match));
}
void StartCareerMatchServer(Call& call, const NamedSide& side, WithHalf<Nothing>& reply) {
  reply.Tell(call, Play(call, side, Half::First), StartCareerMatch);
}
void SaveDummyCareerMatchServer(Call& call, const NamedSide& side, WithHalf<AfterMatch>& reply) {
  reply.Tell(call, Play(call, side, Half::Second), SaveDummyCareerMatch);
}

struct End : EndOfMatch {
  int league_id = 0;
  FIELDS_AFTER(EndOfMatch, league_id)
};
struct Ended : LeagueStats, ClubRecords {
  std::optional<GetItem> result_drop_items;
  std::vector<GetItem> result_campaign_drop_items;
  std::vector<ResultCareerAward> result_league_awards, result_area_awards;
  std::optional<UserCareerRaidResult> appear_raid;
  std::vector<int> formation_ids;
  FIELDS_AFTER(LeagueStats, result_drop_items, result_campaign_drop_items, result_league_awards, result_area_awards,
               appear_raid, user_teams, user_footballers, formation_ids)
};
void SaveCareerMatch(Call& call, const End& ask, Ended& reply) {
  const Season season = EndDay(call, ask.league_id, ask.transaction_key, ask);
  const DayAwards& awards = season.last_day;
  reply.LeagueStats::Fill(call, season);
  reply.ClubRecords::Fill(call);
  reply.result_drop_items = awards.find;
  reply.result_campaign_drop_items = awards.campaign_finds;
  reply.result_league_awards = awards.league;
  reply.result_area_awards = awards.area;
  reply.appear_raid = MaybeMeetRaid(call, *FindLeague(call, ask.league_id));
  reply.formation_ids = ReadFormations(call);
}

void PlayOnceMore(Call& call, const MatchKey& ask, MatchKey& reply) {
  reply.transaction_key = PlayAgain(call, Contest::League, ask.transaction_key);
}

const Commands commands{
    {Command::UseRematchCareerMatch, PlayOnceMore},
    {Command::GetCareerStats, GetCareerStats},
    {Command::GetAreaStats, GetAreaStats},
    {Command::GetLeagueStats, GetLeagueStats},
    {Command::SaveEntryLeague, SaveEntryLeague},
    {Command::RetireLeague, RetireLeague},
    {Command::GetCareerMatchOpponent, GetCareerMatchOpponent},
    {Command::StartCareerMatch, StartCareerMatch},
    {Command::StartCareerMatchServer, StartCareerMatchServer},
    {Command::SaveDummyCareerMatch, SaveDummyCareerMatch},
    {Command::SaveDummyCareerMatchServer, SaveDummyCareerMatchServer},
    {Command::SaveCareerMatch, SaveCareerMatch},
};

}  // namespace

void RoadOverview::Fill(const Call& call) {
  current_normal_area_id = AreaOfSeason(call, RoadArea::Normal);
  current_event_area_id = AreaOfSeason(call, RoadArea::Event);
  const auto records = LoadAll<LeagueRecord>(call, Progress::League);
  for (const RoadArea& area : call.tables.All<RoadArea>("career_areas")) {
    if (!IsOpen(call, area)) continue;
    auto& list = area.area_type == RoadArea::Event ? open_event_areas : open_normal_areas;
    list.push_back({area.id, StarsText(AreaStars(call, area.id)), EntriesIn(call, area.id, records)});
  }
}

}  // namespace game::server
