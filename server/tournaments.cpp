#include "server/tournaments.h"

#include "game/data/date_text.h"
#include "game/team/team.h"
#include "proto/team.pb.h"
#include "server/decks.h"
#include "server/opponents.h"
#include "server/regulations.h"
#include "server/rules.h"
#include "server/sides.h"

namespace game::server {
namespace {

struct Schedule {   // what both tables have
  int id = 0, entry_token_cost = 0, required_user_count = 0, regulation_id = 0;
  std::string entry_start_at, entry_end_at, start_at, end_at;
  FIELDS(id, entry_token_cost, required_user_count, regulation_id, entry_start_at, entry_end_at, start_at, end_at)
};
struct WeekSchedule : Schedule {
  int pvp_award_pattern_id = 0;
  FIELDS_AFTER(Schedule, pvp_award_pattern_id)
};
struct DaySchedule : Schedule {
  int big_pvp_award_pattern_id = 0, field_effect_group = 0;
  FIELDS_AFTER(Schedule, big_pvp_award_pattern_id, field_effect_group)
};
struct Season {   // of field effects
  int id = 0, field_effect_group = 0;
  std::string start_at, end_at;
  FIELDS(id, field_effect_group, start_at, end_at)
};

Tournament Read(Contest contest, const Schedule& row) {
  const auto time = [](const std::string& text) { return ParseDateTime(text).value_or(0); };
  return {.contest = contest, .id = row.id, .entry_start = time(row.entry_start_at), .entry_end = time(row.entry_end_at),
          .start = time(row.start_at), .end = time(row.end_at), .entry_cost = row.entry_token_cost, .regulation_id = row.regulation_id};
}
int FieldEffectsAt(const Call& call, const std::string& time) {
  for (const Season& season : call.tables.All<Season>("field_effect_schedules"))
    if (season.start_at <= time && time <= season.end_at) return season.field_effect_group;
  return 0;
}
std::optional<Tournament> LookUpWeek(const Call& call, int id) {
  auto row = call.tables.Get<WeekSchedule>("pvp_schedules", id);
  if (!row) return {};
  Tournament tournament = Read(Contest::Tournament, *row);
  tournament.field_effects = FieldEffectsAt(call, row->entry_start_at);
  tournament.award_pattern = row->pvp_award_pattern_id;
  tournament.size = row->required_user_count;
  tournament.matches = tournament.size - 1;
  return tournament;
}
std::optional<Tournament> LookUpDay(const Call& call, int id) {
  constexpr int kField = 24;
  auto row = call.tables.Get<DaySchedule>("big_pvp_schedules", id);
  if (!row) return {};
  Tournament tournament = Read(Contest::OneDay, *row);
  tournament.field_effects = row->field_effect_group;
  tournament.award_pattern = row->big_pvp_award_pattern_id;
  tournament.size = kField;
  tournament.matches = row->required_user_count;
  return tournament;
}

// The columns of an Entrant, in its order.
#define ENTRANT "id, schedule_id, group_id, kind, club_id, team_strength, point, goal_diff, goal_for, goal_against, win, " \
                "lose, draw, is_settled, ranking, award_token"
Entrant ReadEntrant(const Rows& rows) {
  int column = 1;
  const auto next = [&] { return static_cast<int>(rows.Int(column++)); };
  Entrant entrant{.id = rows.Int(0)};
  for (int* value : {&entrant.schedule, &entrant.group, &entrant.kind, &entrant.club, &entrant.team_strength, &entrant.point,
                     &entrant.goal_diff, &entrant.goal_for, &entrant.goal_against, &entrant.win, &entrant.lose, &entrant.draw})
    *value = next();
  entrant.is_settled = next();
  entrant.ranking = next();
  entrant.award_token = next();
  return entrant;
}
std::vector<Entrant> ReadEntrants(Rows rows) {
  std::vector<Entrant> all;
  while (rows.Next()) all.push_back(ReadEntrant(rows));
  return all;
}

}  // namespace

std::optional<Tournament> LookUpTournament(const Call& call, Contest contest, int id) {
  return contest == Contest::OneDay ? LookUpDay(call, id) : LookUpWeek(call, id);
}
Tournament FindTournament(const Call& call, Contest contest, int id) {
  auto tournament = LookUpTournament(call, contest, id);
  Require(tournament.has_value(), contest == Contest::OneDay ? ResultCode::BigPvpMatchOutOfPeriod : ResultCode::PvpEntryOutOfPeriod,
          "no such tournament");
  return *tournament;
}

// ---- entering

bool IsGrownUp(const Call& call) {
  return call.db.Number("SELECT level FROM users WHERE id = ?", call.user) >= call.tables.Constant("LEVELS_REQUIRED_TO_PLAY_PVP");
}
Candidate Examine(const Call& call, const Tournament& tournament, const team::UserTeam& wanted, bool with_level) {
  team::UserTeamDummy deck = WithFootballers(call, wanted);
  const auto side = MakeSide(RulesOf(call.state), deck, tournament.field_effects);
  deck.set_team_strength(side->mTotalParameter);
  return {deck.SerializeAsString(), side->mTotalParameter, BrokenRules(call, tournament.regulation_id, *side, with_level)};
}
void Enter(Call& call, const Tournament& tournament, const Candidate& candidate) {
  call.db.Run("INSERT INTO entrants(contest, schedule_id, group_id, kind, club_id, team_strength, deck) VALUES(?, ?, ?, ?, ?, ?, ?)",
              int(tournament.contest), tournament.id, tournament.contest == Contest::OneDay ? kEverybody : 0, int(ClubOfPlayer), call.user,
              candidate.team_strength, Blob{candidate.deck});
}
void ChangeDeck(Call& call, const Entrant& entrant, const Candidate& candidate) {
  call.db.Run("UPDATE entrants SET team_strength = ?, deck = ? WHERE id = ?", candidate.team_strength, Blob{candidate.deck}, entrant.id);
}

// ---- how it stands

std::optional<Entrant> FindEntrant(const Call& call, const Tournament& tournament) {
  return FindEntrant(call, tournament, ClubOfPlayer, call.user);
}
std::optional<Entrant> FindEntrant(const Call& call, const Tournament& tournament, int kind, int club) {
  Rows rows = call.db.Ask("SELECT " ENTRANT " FROM entrants WHERE club_id = ? AND kind = ? AND contest = ? AND schedule_id = ?",
                          club, kind, int(tournament.contest), tournament.id);
  return rows.Next() ? std::optional(ReadEntrant(rows)) : std::nullopt;
}
std::vector<Entrant> EntriesOf(const Call& call, Contest contest) {
  return ReadEntrants(call.db.Ask("SELECT " ENTRANT " FROM entrants WHERE club_id = ? AND kind = ? AND contest = ? ORDER BY id DESC",
                                  call.user, int(ClubOfPlayer), int(contest)));
}
std::vector<Entrant> ReadTable(const Call& call, const Tournament& tournament, int group, int most) {
  auto table = ReadEntrants(call.db.Ask("SELECT " ENTRANT " FROM entrants WHERE contest = ? AND schedule_id = ? AND group_id = ? "
                                        "ORDER BY point DESC, goal_diff DESC, goal_for DESC, id LIMIT ?",
                                        int(tournament.contest), tournament.id, group, most));
  std::ranges::stable_partition(table, [](auto& club) { return club.Played() > 0; });
  for (size_t i = 0; i < table.size(); ++i)
    if (!table[i].ranking && table[i].Played()) table[i].ranking = static_cast<int>(i) + 1;
  return table;
}
int PlaceOf(const Call& call, const Tournament& tournament, const Entrant& own) {
  if (own.ranking || !own.Played()) return own.ranking;
  const int64_t better = call.db.Number(
      "SELECT count(*) FROM entrants WHERE contest = ? AND schedule_id = ? AND group_id = ? AND win + lose + draw > 0 "
      "AND (point, goal_diff, goal_for, -id) > (?, ?, ?, ?)", int(tournament.contest), tournament.id, own.group, own.point,
      own.goal_diff, own.goal_for, -own.id);
  return 1 + static_cast<int>(better);
}
std::string ReadDeck(const Call& call, const Entrant& entrant) {
  Rows rows = call.db.Ask("SELECT deck FROM entrants WHERE id = ?", entrant.id);
  return rows.Next() ? rows.Text() : "";
}

// ---- matches

// From both sides of its own strength: nobody reads thousands of clubs for one.
std::vector<Entrant> Nearest(const Call& call, const Tournament& tournament, const Entrant& own, int most) {
  const auto read = [&](const std::string& side) {
    return ReadEntrants(call.db.Ask("SELECT " ENTRANT " FROM entrants WHERE contest = ? AND schedule_id = ? AND group_id = ? AND "
                                    "id != ? AND team_strength " + side + " LIMIT ?",
                                    int(tournament.contest), tournament.id, own.group, own.id, own.team_strength, most));
  };
  auto near = read(">= ? ORDER BY team_strength, id");
  for (auto& weaker : read("< ? ORDER BY team_strength DESC, id")) near.push_back(weaker);
  std::ranges::stable_sort(near, {}, [&](auto& other) { return std::abs(other.team_strength - own.team_strength); });
  if (int(near.size()) > most) near.resize(most);
  return near;
}
std::optional<Entrant> FindOpponent(const Call& call, const Tournament& tournament, const Entrant& own) {
  const auto met = SettledMatches(call, tournament.contest, tournament.id);
  for (auto& other : Nearest(call, tournament, own, tournament.size)) {
    const auto is_he = [&](auto& match) { return match.fixture.opponent_type == other.kind && match.fixture.opponent_id == other.club; };
    if (std::ranges::none_of(met, is_he)) return other;
  }
  return {};
}
void Count(Call& call, const Entrant& own, int goals, int against) {
  const int sign = (goals > against) - (goals < against);
  call.db.Run("UPDATE entrants SET point = point + ?, goal_diff = goal_diff + ?, goal_for = goal_for + ?, goal_against = goal_against + ?, "
              "win = win + ?, lose = lose + ?, draw = draw + ? WHERE id = ?", sign > 0 ? 3 : sign == 0, goals - against, goals, against,
              sign > 0, sign < 0, sign == 0, own.id);
}

}  // namespace game::server
