// Clubs of the tables in tournaments: they fill groups, and play while the players do.
#include <algorithm>
#include <limits>

#include "proto/team.pb.h"
#include "server/draw.h"
#include "server/opponents.h"
#include "server/prizes.h"
#include "server/rival_decks.h"
#include "server/rules.h"
#include "server/tournament_matches.h"

namespace game::server {
namespace {

// ---- groups

// With others who wait, too. Alone, a club still gets its group: others are found for it.
void JoinGroup(Call& call, const Tournament& tournament, const Entrant& own) {
  const int64_t last = call.db.Number("SELECT max(group_id) FROM entrants WHERE contest = ? AND schedule_id = ?",
                                      int(tournament.contest), tournament.id);
  auto members = Nearest(call, tournament, own, tournament.size - 1);
  members.push_back(own);
  for (auto& member : members) call.db.Run("UPDATE entrants SET group_id = ? WHERE id = ?", last + 1, member.id);
  call.db.Keep();
}

// ---- who fills them

struct Newcomer {
  int club = 0;
  team::UserTeamDummy deck;
};
// Clubs that aren't there yet, in any order.
std::vector<MasterRow<NpcClubData>> DrawClubs(const Tables& tables, const std::vector<Entrant>& group) {
  const auto all = tables.All<NpcClubData>("npc_clubs");
  std::vector<MasterRow<NpcClubData>> clubs;
  for (int i = 0; i < int(all.size()); ++i) {
    const auto is_it = [&](auto& member) { return member.kind == ClubOfTables && member.club == all[i].id; };
    if (std::ranges::none_of(group, is_it)) clubs.push_back(all.Share(i));
  }
  Shuffle(clubs);
  return clubs;
}
// Without anybody, as strong as who is looking.
int AverageStrength(const Call& call, const std::vector<Entrant>& group) {
  if (group.empty()) return static_cast<int>(call.db.Number("SELECT max(team_power, 5000) FROM users WHERE id = ?", call.user));
  int sum = 0;
  for (auto& member : group) sum += member.team_strength;
  return sum / static_cast<int>(group.size());
}
// From somewhat weaker than the players to somewhat stronger.
std::vector<Newcomer> MakeNewcomers(State& state, const Tournament& tournament, const std::vector<Entrant>& group, int strength) {
  const RulesPtr rules = RulesOf(state);
  const int count = tournament.size - static_cast<int>(group.size());
  const auto clubs = DrawClubs(state.tables, group);
  RivalWish wish{state.tables.Get<RegulationData>("regulations", tournament.regulation_id), 0, tournament.field_effects};
  std::vector<Newcomer> newcomers;
  for (int i = 0; i < std::min<int>(count, clubs.size()); ++i) {
    wish.strength = strength * (80 + 30 * (i + 1) / count) / 100;
    newcomers.push_back({clubs[i]->id, MakeRivalDeck(rules, *clubs[i], wish)});
  }
  return newcomers;
}
void FillGroup(Call& call, const Tournament& tournament, int group) {
  const auto before = ReadTable(call, tournament, group, tournament.size);
  if (int(before.size()) >= tournament.size) return;
  const int strength = AverageStrength(call, before);
  std::vector<Newcomer> newcomers;
  call.Aside([&] { newcomers = MakeNewcomers(call.state, tournament, before, strength); });
  if (ReadTable(call, tournament, group, tournament.size).size() != before.size()) return;   // others were faster
  for (auto& [club, deck] : newcomers) {
    const std::string bytes = deck.SerializeAsString();
    call.db.Run("INSERT INTO entrants(contest, schedule_id, group_id, kind, club_id, team_strength, deck) VALUES(?, ?, ?, ?, ?, ?, ?)",
                int(tournament.contest), tournament.id, group, int(ClubOfTables), club, deck.team_strength(), Blob{bytes});
  }
  call.db.Keep();
}

// ---- their matches

struct Member {
  Entrant entrant;
  int due = 0;           // so many matches it should have played by now
  std::string deck;
  std::vector<Score> scores;
};
// In the order of their numbers: each rival meets those behind it first, and begins a bit later than the one before.
std::vector<Member> ReadMembers(const Call& call, const Tournament& tournament, int group) {
  auto clubs = ReadTable(call, tournament, group, tournament.size + 1);
  if (int(clubs.size()) > tournament.size) return {};   // there are players enough
  std::ranges::sort(clubs, {}, &Entrant::id);
  const double share = double(call.now - tournament.start) / double(tournament.end - tournament.start);
  std::vector<Member> members;
  for (int i = 0; auto& club : clubs) {
    const double due = tournament.matches * share + double(i++) / tournament.size;
    const bool plays = club.kind == ClubOfTables;
    members.push_back({club, !plays ? 0 : tournament.IsOver(call.now) ? tournament.matches : std::min(int(due), tournament.matches)});
  }
  return members;
}
void PlayDueMatches(State& state, const Tournament& tournament, std::vector<Member>& members) {
  const RulesPtr rules = RulesOf(state);
  const size_t count = members.size();
  std::vector<std::shared_ptr<Team>> sides(count);
  const auto side = [&](size_t i) {
    team::UserTeamDummy deck;
    if (!sides[i] && deck.ParseFromString(members[i].deck)) sides[i] = MakeSide(rules, deck, tournament.field_effects);
    return sides[i];
  };
  for (size_t i = 0; i < count; ++i)
    for (int day = members[i].entrant.Played(); day < members[i].due; ++day)
      members[i].scores.push_back(PlayMatch(side(i), side((i + 1 + day % (count - 1)) % count)));
}
void PlayRivals(Call& call, const Tournament& tournament, int group) {
  auto members = ReadMembers(call, tournament, group);
  if (std::ranges::none_of(members, [](auto& member) { return member.due > member.entrant.Played(); })) return;
  for (auto& member : members) member.deck = ReadDeck(call, member.entrant);
  call.Aside([&] { PlayDueMatches(call.state, tournament, members); });
  const auto after = ReadMembers(call, tournament, group);   // some may have left the game
  for (auto& [club, due, deck, scores] : members) {
    const auto now = std::ranges::find(after, club.id, [](auto& member) { return member.entrant.id; });
    const bool is_news = now != after.end() && now->entrant.Played() == club.Played();
    if (is_news) for (auto& score : scores) Count(call, club, score.home, score.away);
  }
  call.db.Keep();
}

// ---- the end

bool IsDecided(const Call& call, const Tournament& tournament, int group) {
  return tournament.IsOver(call.now) &&
         call.db.Number("SELECT 1 FROM entrants WHERE contest = ? AND schedule_id = ? AND group_id = ? AND ranking > 0 LIMIT 1",
                        int(tournament.contest), tournament.id, group);
}
void Decide(Call& call, const Tournament& tournament, int group) {
  EndLeftMatches(call, tournament, group);
  for (auto& club : ReadTable(call, tournament, group, std::numeric_limits<int>::max()))
    call.db.Run("UPDATE entrants SET ranking = ? WHERE id = ?", club.ranking, club.id);
  call.db.Keep();
}

}  // namespace

static std::optional<Entrant> JoinedEntrant(Call& call, const Tournament& tournament) {
  const auto own = FindEntrant(call, tournament);
  if (!own || own->group) return own;
  JoinGroup(call, tournament, *own);
  return FindEntrant(call, tournament);
}
void CatchUp(Call& call, const Tournament& tournament) {
  constexpr int64_t kRemembered = 30 * 86400;
  if (call.now < tournament.start) return;
  const auto own = JoinedEntrant(call, tournament);
  const bool is_watched = tournament.contest == Contest::OneDay && call.now < tournament.end + kRemembered;
  if (own ? own->is_settled : !is_watched) return;
  const int group = own ? own->group : kEverybody;
  if (!IsDecided(call, tournament, group)) {
    FillGroup(call, tournament, group);
    PlayRivals(call, tournament, group);
    if (tournament.IsOver(call.now)) Decide(call, tournament, group);
  }
  if (!own || !tournament.IsOver(call.now)) return;
  const auto end = FindEntrant(call, tournament);
  if (!end) throw ClubIsGone();   // while others' matches were played
  if (end->is_settled) return;   // by another call, while the rivals played
  GivePrizes(call, tournament, *end);
  call.db.Keep();
}

}  // namespace game::server
