#pragma once
// Tournaments of both kinds: those of a week, played in groups in which each club meets every other, and those of a single
// day, in which it meets a few of all. A club enters with a deck, and others play against that deck as it was then.
//
// Clubs of the tables take the places that nobody else has taken, and play matches of their own as time goes by. Whoever
// answers a call about a tournament that has begun says CatchUp first:
//
//   const Tournament tournament = FindTournament(call, Contest::Tournament, ask.target_schedule_value());
//   CatchUp(call, tournament);
//   for (const Entrant& club : ReadTable(call, tournament, FindEntrant(call, tournament)->group)) ...
#include "game/models/match_rules.h"
#include "server/matches.h"

namespace team { class UserTeam; class UserTeamDummy; }

namespace game::server {

struct Tournament {
  Contest contest{};
  int id = 0;                       // its row in the tables
  int64_t entry_start = 0, entry_end = 0, start = 0, end = 0;
  int entry_cost = 0, regulation_id = 0, field_effects = 0, award_pattern = 0;
  int size = 0, matches = 0;        // clubs in a group, at least; matches of each
  bool MayEnter(int64_t now) const { return entry_start <= now && now <= entry_end; }
  bool IsPlayed(int64_t now) const { return start <= now && now <= end; }
  bool IsOver(int64_t now) const { return now > end; }
};
std::optional<Tournament> LookUpTournament(const Call& call, Contest contest, int id);
Tournament FindTournament(const Call& call, Contest contest, int id);   // refuses what isn't in the tables

constexpr int kEverybody = 1;       // the one group of a single day

struct Entrant {   // a club in a tournament
  int64_t id = 0;
  int schedule = 0, group = 0;      // 0: it waits for a group
  int kind = 0, club = 0;           // as in Fixture: a club of the tables, or a player's
  int team_strength = 0;
  int point = 0, goal_diff = 0, goal_for = 0, goal_against = 0, win = 0, lose = 0, draw = 0;
  bool is_settled = false;          // it is over, and the prizes are given
  int ranking = 0, award_token = 0; // 0 until the end; it keeps that place when a better one leaves the game
  int Played() const { return win + lose + draw; }
};

// ---- entering

bool IsGrownUp(const Call& call);   // else the club is too new for any
// A deck as it would take part, and all that speaks against it.
struct Candidate {
  std::string deck;                 // a team::UserTeamDummy
  int team_strength = 0;
  std::vector<RegulationCheck> broken;
};
Candidate Examine(const Call& call, const Tournament& tournament, const team::UserTeam& deck, bool with_level = true);
void Enter(Call& call, const Tournament& tournament, const Candidate& candidate);
void ChangeDeck(Call& call, const Entrant& entrant, const Candidate& candidate);

// ---- how it stands

void CatchUp(Call& call, const Tournament& tournament);   // nothing may have been written before; what is due stays written
std::optional<Entrant> FindEntrant(const Call& call, const Tournament& tournament);   // the call's own club
std::optional<Entrant> FindEntrant(const Call& call, const Tournament& tournament, int kind, int club);
std::vector<Entrant> EntriesOf(const Call& call, Contest contest);                    // in all tournaments, the latest first
// The first comes first; whoever hasn't played comes last, without a place.
std::vector<Entrant> ReadTable(const Call& call, const Tournament& tournament, int group, int most = 100);
int PlaceOf(const Call& call, const Tournament& tournament, const Entrant& entrant);   // 0: it hasn't played
std::string ReadDeck(const Call& call, const Entrant& entrant);                       // a team::UserTeamDummy

// ---- matches

// Others of the same group, or who wait like it, by how near their strength is.
std::vector<Entrant> Nearest(const Call& call, const Tournament& tournament, const Entrant& entrant, int most);
std::optional<Entrant> FindOpponent(const Call& call, const Tournament& tournament, const Entrant& entrant);   // not met yet
void Count(Call& call, const Entrant& entrant, int goals, int against);

}  // namespace game::server
