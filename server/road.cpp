#include "server/road.h"

#include "game/team/npc_param_correction.h"
#include "proto/team.pb.h"
#include "server/clocks.h"
#include "server/command.h"
#include "server/decks.h"
#include "server/draw.h"
#include "server/finds.h"
#include "server/opponents.h"
#include "server/progress.h"
#include "server/rivals.h"
#include "server/rules.h"
#include "server/sides.h"

namespace game::server {
namespace {

struct Condition {   // of an area that opens another one
  int career_area_id = 0, area_evaluation_type = 0;
  FIELDS(career_area_id, area_evaluation_type)
};
struct StarOfLeague {
  enum Kind { Place = 1, Wins, Goals, GoalsAgainst, Run, Points };
  int league_evaluation_type = 0, condition_type = 0, condition_value = 0;
  std::vector<ResultBonusItem> league_award_items;
  FIELDS(league_evaluation_type, condition_type, condition_value, league_award_items)
};
struct StarOfArea {
  int area_evaluation_type = 0;
  std::vector<ResultBonusItem> area_award_items;
  FIELDS(area_evaluation_type, area_award_items)
};

struct LeagueClass {
  int id = 0, next_class = 0, promotion_point = 0, league_award_goal_token = 0;
  int award_win_goal_token = 0, award_lose_goal_token = 0, award_draw_goal_token = 0;
  int award_win_club_exp = 0, award_lose_club_exp = 0, award_draw_club_exp = 0;
  FIELDS(id, next_class, promotion_point, league_award_goal_token, award_win_goal_token, award_lose_goal_token, award_draw_goal_token,
         award_win_club_exp, award_lose_club_exp, award_draw_club_exp)
};
struct Road {
  int area_type = RoadArea::Normal;   // of the league that the club looked at last
  FIELDS(area_type)
};

int Bit(int star) { return star >= 1 && star <= 3 ? 1 << (star - 1) : 0; }

// All who must, and as many others as there is room for.
std::vector<int> DrawRivals(const RoadLeague& league) {
  auto clubs = ReadList<RivalOfLeague>(league.official_game_npc_club_ids);
  Shuffle(clubs);
  std::ranges::stable_sort(clubs, std::greater(), &RivalOfLeague::required_flag);
  clubs.resize(std::min<size_t>(clubs.size(), league.official_game_num));
  std::ranges::sort(clubs, {}, &RivalOfLeague::club_power);   // the strongest come last
  std::vector<int> ids;
  for (auto& club : clubs) ids.push_back(club.npc_club_id);
  return ids;
}

bool IsReached(const StarOfLeague& star, const Season& season) {
  const UserCareerLeagueResult own = season.OwnResult();
  switch (star.condition_type) {
    case StarOfLeague::Place: return season.IsOver() && own.ranking <= star.condition_value;
    case StarOfLeague::Wins: return own.win >= star.condition_value;
    case StarOfLeague::Goals: return season.goals >= star.condition_value;
    case StarOfLeague::GoalsAgainst: return season.IsOver() && season.goals_against <= star.condition_value;
    case StarOfLeague::Run: return season.longest_run >= star.condition_value;
    case StarOfLeague::Points: return season.IsOver() && own.point >= star.condition_value;
  }
  return false;
}

}  // namespace

std::string StarsText(int stars) {
  std::string text = "000";
  for (int star = 1; star <= 3; ++star) if (stars & Bit(star)) text[3 - star] = '1';
  return text;
}

// ---- a season's table

UserCareerLeagueResult Season::OwnResult() const {
  const GroupTable ranked = Ranking();
  const LeagueRanking& row = OwnRow(ranked);
  return {.point = row.point, .goal_diff = row.goal_diff, .ranking = row.ranking, .win = row.win, .lose = row.lose,
          .draw = row.draw, .play_now_league = std::min(day + 1, Days()), .consecutive_victory = consecutive_victory};
}

// ---- what is open

MasterRow<RoadLeague> FindLeague(const Call& call, int league_id) {
  auto league = call.tables.Get<RoadLeague>("career_leagues", league_id);
  Require(league != nullptr, StatusCode::CAREER_LEAGUE_NOT_OPEN, "no such league");
  return league;
}
MasterRow<RoadArea> FindArea(const Call& call, int area_id) {
  auto area = call.tables.Get<RoadArea>("career_areas", area_id);
  Require(area != nullptr, StatusCode::CAREER_AREA_NOT_OPEN, "no such area");
  return area;
}
MasterRow<RoadArea> AreaOfLeague(const Call& call, int league_id) {
  auto league = call.tables.Get<RoadLeague>("career_leagues", league_id);
  return league ? call.tables.Get<RoadArea>("career_areas", league->career_area_id) : nullptr;
}
bool IsOpen(const Call& call, const RoadArea& area) {
  if (!Holds(call, area.time_zone_type, area.start_at, area.end_at)) return false;
  return std::ranges::all_of(ReadList<Condition>(area.unlock_area_evaluations), [&](auto& condition) {
    return AreaStars(call, condition.career_area_id) & Bit(condition.area_evaluation_type);
  });
}
// The first star takes the points of a promotion: tables are checked for it.
bool IsOpen(const Call& call, const RoadLeague& league) {
  return !league.unlock_league_id || Load<LeagueRecord>(call, Progress::League, league.unlock_league_id).stars & Bit(1) ||
         Load<LeagueRecord>(call, Progress::League, league.id).entries;
}
int PromotedTo(const Call& call, const Season& season) {
  auto league = call.tables.Get<LeagueClass>("leagues", season.league_id);
  const bool is_high_enough = league && season.IsOver() && season.OwnResult().point >= league->promotion_point;
  return is_high_enough ? NextLeague(league->id, league->next_class) : 0;
}
int AreaStars(const Call& call, int area_id) {
  const auto records = LoadAll<LeagueRecord>(call, Progress::League);
  int stars = 7;
  for (const RoadLeague& league : call.tables.All<RoadLeague>("career_leagues")) {
    if (league.career_area_id != area_id) continue;
    auto record = records.find(league.id);
    stars &= record == records.end() ? 0 : record->second.stars;
  }
  return stars;
}

// ---- seasons

Season SeasonIn(const Call& call, int area_type) {
  Season season = Load<Season>(call, Progress::Season, area_type);
  const bool is_known = AreaOfLeague(call, season.league_id) &&
                        std::ranges::all_of(season.rivals, [&](int rival) { return call.tables.Has("npc_clubs", rival); });
  return is_known ? season : Season();
}
Season ReadSeason(const Call& call, int league_id) {
  const int type = FindArea(call, FindLeague(call, league_id)->career_area_id)->area_type;
  Season season = SeasonIn(call, type);
  Require(season.league_id == league_id, StatusCode::CAREER_LEAGUE_NOT_ENTRY, "the club plays elsewhere");
  return season;
}

void LookAt(Call& call, const Season& season) {
  auto area = FindArea(call, FindLeague(call, season.league_id)->career_area_id);
  Require(season.IsOver() || IsOpen(call, *area), StatusCode::CAREER_EVENT_AREA_EXPIRED, "the area has closed");
  Store(call, Progress::Road, 0, Road{area->area_type});
}
Season LastLookedAt(const Call& call) {
  Season season = SeasonIn(call, Load<Road>(call, Progress::Road, 0).area_type);
  return season.league_id ? season : SeasonIn(call, RoadArea::Normal);
}

Season EnterLeague(Call& call, int league_id) {
  auto league = FindLeague(call, league_id);
  auto area = FindArea(call, league->career_area_id);
  Require(IsOpen(call, *area), StatusCode::CAREER_AREA_NOT_OPEN, "the area isn't open");
  Require(IsOpen(call, *league), StatusCode::CAREER_LEAGUE_NOT_OPEN, "the league isn't open");
  LeagueRecord record = Load<LeagueRecord>(call, Progress::League, league_id);
  ++record.entries;
  Store(call, Progress::League, league_id, record);
  Season season{.league_id = league_id, .legs = league->home_and_away + 1, .rivals = DrawRivals(*league)};
  season.table.push_back(RowOf(LeagueRanking::USER, ReadOtherUser(call, call.user)));
  for (int rival : season.rivals) season.table.push_back(RowOf(LeagueRanking::NPC, ReadRival(call, rival)));
  Store(call, Progress::Season, area->area_type, season);
  LookAt(call, season);
  return season;
}

static int FieldEffectsOf(const Tables& tables, const RoadLeague& league) {
  const auto area = tables.Get<RoadArea>("career_areas", league.career_area_id);
  return area ? area->field_effect_group : 0;
}
std::shared_ptr<Team> MakeRival(const Tables& tables, const RulesPtr& rules, const RoadLeague& league, int npc_club_id) {
  const auto clubs = ReadList<RivalOfLeague>(league.official_game_npc_club_ids);
  const auto found = std::ranges::find(clubs, npc_club_id, &RivalOfLeague::npc_club_id);
  const RivalOfLeague wanted = found == clubs.end() ? RivalOfLeague() : *found;
  return MakeRival(tables, rules, npc_club_id,
                   {wanted.club_power, wanted.skill1_level, wanted.skill2_level, wanted.skill3_level, wanted.setplay_skill_level, kLeagueSeed},
                   FieldEffectsOf(tables, league));
}
static std::shared_ptr<Team> MakeRival(State& state, const Season& season, int rival) {
  return MakeRival(state.tables, RulesOf(state), *state.tables.Get<RoadLeague>("career_leagues", season.league_id), rival);
}
static std::vector<RivalScore> PlayRivals(State& state, const Season& season) {
  return PlayOthers(static_cast<int>(season.rivals.size()), season.day,
                    [&](int rival) { return MakeRival(state, season, season.rivals[rival]); });
}

// ---- after a match

static void CountDay(Season& season, const FinalScore& score, const std::vector<RivalScore>& others) {
  CountDay(season.table, season.day, {score.user_score, score.opponent_score}, others);
  season.goals += score.user_score;
  season.goals_against += score.opponent_score;
  season.consecutive_victory = score.Sign() > 0 ? season.consecutive_victory + 1 : 0;
  season.longest_run = std::max(season.longest_run, season.consecutive_victory);
  ++season.day;
}

static AwardItem GoalTokens(const Call& call, int count) {
  return {call.tables.Constant("TARGET_TYPE_ITEM"), call.tables.Constant("GOAL_TOKEN_ITEM_ID"), count};
}
static void GiveGoalTokens(Call& call, int count) {
  if (count) Give(call, GoalTokens(call, count));
}
static int ThanksFor(const Call& call, const FinalScore& score) {   // the league's, in goal tokens
  auto league = call.tables.Get<LeagueClass>("leagues", score.fixture.contest_id);
  if (!league) return 0;
  return score.Sign() > 0 ? league->award_win_goal_token : score.Sign() < 0 ? league->award_lose_goal_token : league->award_draw_goal_token;
}
// The tokens for it come once: else an easy league would pay best, season after season.
static void Promote(Call& call, const Season& season, bool is_first_time, DayAwards& awards) {
  awards.is_promoted = PromotedTo(call, season) != 0;
  if (!awards.is_promoted || !is_first_time) return;
  awards.tokens = call.tables.Get<LeagueClass>("leagues", season.league_id)->league_award_goal_token;
  GiveGoalTokens(call, awards.tokens);
}

// Stars that are new after a match, and what they bring.
static void AwardLeagueStars(Call& call, const Season& season, const RoadLeague& league, LeagueRecord& record, DayAwards& awards) {
  for (auto& star : ReadList<StarOfLeague>(league.league_awards)) {
    const int bit = Bit(star.league_evaluation_type);
    if ((record.stars & bit) || !IsReached(star, season)) continue;
    record.stars |= bit;
    for (auto& award : star.league_award_items) Give(call, award);
    awards.league.push_back({star.league_evaluation_type, star.league_award_items});
  }
}
static void AwardAreaStars(Call& call, const RoadArea& area, int stars_before, DayAwards& awards) {
  const int new_stars = AreaStars(call, area.id) & ~stars_before;
  for (auto& star : ReadList<StarOfArea>(area.area_awards)) {
    if (!(new_stars & Bit(star.area_evaluation_type))) continue;
    for (auto& award : star.area_award_items) Give(call, award);
    awards.area.push_back({star.area_evaluation_type, star.area_award_items});
  }
}
static DayAwards Award(Call& call, const Season& season, bool has_won) {
  auto league = FindLeague(call, season.league_id);
  auto area = FindArea(call, league->career_area_id);
  const int area_stars = AreaStars(call, area->id);
  LeagueRecord record = Load<LeagueRecord>(call, Progress::League, league->id);
  const bool is_first_time = !(record.stars & Bit(1));   // whoever has gone up from there has that star
  DayAwards awards;
  if (has_won) {
    awards.find = TurnUp(call, league->drop_award_items, record.drops);
    awards.campaign_finds = TurnUpForCampaigns(call, league->drop_award_items);
  }
  AwardLeagueStars(call, season, *league, record, awards);
  Store(call, Progress::League, league->id, record);
  if (season.IsOver()) for (auto& award : ReadList<AwardItem>(league->entry_award_items)) Give(call, award);   // for taking part
  AwardAreaStars(call, *area, area_stars, awards);
  Promote(call, season, is_first_time, awards);
  return awards;
}

static void TellOfForgottenDay(Call& call, const FinalScore& score, const DayAwards& awards) {
  std::vector<GetItem> finds = awards.campaign_finds;
  if (awards.find) finds.push_back(*awards.find);
  const auto add = [&](const AwardItem& prize) {
    if (prize.cnt) finds.push_back({int(Whereabouts::Held), prize.target_type, prize.target_value, prize.cnt});
  };
  for (auto* stars : {&awards.league, &awards.area})
    for (auto& star : *stars) std::ranges::for_each(star.result_bonus_item, add);
  add(GoalTokens(call, ThanksFor(call, score) + awards.tokens));
  TellOfLeftMatch(call, score, finds);
}
Season EndDay(Call& call, int league_id, std::string_view key, const GivenUp& given_up, bool is_forgotten) {
  const Season before = ReadSeason(call, league_id);
  Ready(call, Contest::League, key, given_up);
  std::vector<RivalScore> others;
  call.Aside([&] { others = PlayRivals(call.state, before); });
  if (IsSettled(call, Contest::League, key)) return ReadSeason(call, league_id);   // it was told twice at once
  const FinalScore score = Ready(call, Contest::League, key, given_up);
  Season season = ReadSeason(call, league_id);
  const bool is_the_day = score.fixture.contest_id == league_id && season.day == before.day && season.rivals == before.rivals &&
                          !season.IsOver() && season.Rival() == score.fixture.opponent_id;
  Require(is_the_day, StatusCode::INVALID_TRANSACTION_PARAM, "a match of another day");
  Settle(call, key, score);
  GiveGoalTokens(call, ThanksFor(call, score));
  CountDay(season, score, others);
  season.last_match = key;
  season.last_day = Award(call, season, score.Sign() > 0);
  if (is_forgotten) TellOfForgottenDay(call, score, season.last_day);
  Store(call, Progress::Season, FindArea(call, FindLeague(call, league_id)->career_area_id)->area_type, season);
  return season;
}

Lesson LessonOfLeague(const Call& call, const Fixture& match) {
  auto league = FindLeague(call, match.contest_id);
  Lesson lesson{league->award_win_footballer_exp, league->award_lose_footballer_exp, league->award_draw_footballer_exp};
  if (auto its_class = call.tables.Get<LeagueClass>("leagues", match.contest_id)) {
    lesson.win_club = its_class->award_win_club_exp;
    lesson.lose_club = its_class->award_lose_club_exp;
    lesson.draw_club = its_class->award_draw_club_exp;
  }
  return lesson;
}
MakeSides SidesOfLeague(const Call& call, const Fixture& match) {
  return [&state = call.state, league = FindLeague(call, match.contest_id), rival = match.opponent_id](auto& deck) {
    const RulesPtr rules = RulesOf(state);
    const int effects = FieldEffectsOf(state.tables, *league);
    return Sides{MakeSide(rules, deck, effects), MakeRival(state.tables, rules, *league, rival), effects};
  };
}
static void PlayLeftMatch(Call& call) {
  const auto left = FindLeft(call, Contest::League);
  if (!left) return;
  ReadSeason(call, left->contest_id);   // refuses a league that the club has left
  const team::UserTeamDummy deck = ReadMainSide(call);
  const auto sides = [&, make = SidesOfLeague(call, FixtureOf(call, Contest::League, left->key))] { return make(deck); };
  if (PlayOn(call, Contest::League, left->key, sides, [&](auto& match) { return LessonOfLeague(call, match); })) call.db.Keep();
}
void EndForgottenDay(Call& call) {
  try {
    PlayLeftMatch(call);
    const auto played = FindPlayed(call, Contest::League);
    if (!played) return;
    EndDay(call, played->contest_id, played->key, {}, true);
  } catch (const Refusal&) {   // the club has left that league
    CallOff(call, Contest::League);
  }
}

}  // namespace game::server
