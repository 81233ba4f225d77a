#include "server/leagues.h"

#include <random>

#include "engine/core/json.h"
#include "proto/league.pb.h"
#include "server/decks.h"
#include "server/rewards.h"

namespace game::server {
namespace {

constexpr int kPointsForWin = 3, kPointsForDraw = 1;

struct Drop : Reward {
  int weight = 0;
  FIELDS(target_type, target_value, cnt, weight)
};

template <class T> struct ListOf {
  std::vector<T> all;
  FIELDS(all)
};
template <class T> std::vector<T> ListIn(const std::string& json) {
  ListOf<T> list;
  engine::FromJson("{\"all\":" + json + "}", list);
  return list.all;
}

int RandomBelow(int limit) {
  static std::mt19937 random{std::random_device()()};   // calls are answered one at a time
  return limit > 0 ? int(random() % uint32_t(limit)) : 0;
}

}  // namespace

// ---- who plays whom

League PresentLeague(Call& call) {
  const int64_t entered = call.db.Number("SELECT league_id FROM league_places WHERE user_id = ? AND is_present", call.user);
  auto leagues = call.tables.All<League>("leagues");
  if (leagues.empty()) throw std::runtime_error("there are no leagues");
  for (const League& league : leagues) if (league.id == entered) return league;
  call.db.Run("INSERT INTO league_places(user_id, league_id, is_present) VALUES(?1, ?2, 1) "
              "ON CONFLICT DO UPDATE SET is_present = 1", call.user, leagues[0].id);
  return leagues[0];
}

// A season's rivals are those that always play, and as many others as there is room for: the strongest come last.
OpponentGameNpcClubId NextRival(const Call& call, const League& league) {
  std::vector<OpponentGameNpcClubId> rivals = ListIn<OpponentGameNpcClubId>(league.opponent_npc_club_ids);
  if (rivals.empty()) throw std::runtime_error("a league without rivals: " + std::to_string(league.id));
  std::ranges::stable_sort(rivals, std::greater(), &OpponentGameNpcClubId::required_flag);
  rivals.resize(std::clamp<size_t>(league.npc_matching_count, 1, rivals.size()));
  std::ranges::stable_sort(rivals, {}, &OpponentGameNpcClubId::club_power);
  const int64_t played = call.db.Number("SELECT win + lose + draw FROM league_places WHERE user_id = ? AND league_id = ?",
                                        call.user, league.id);
  return rivals[played % rivals.size()];
}

void ReadStanding(const Call& call, int league_id, league::UserLeagueResult& standing) {
  Rows rows = call.db.Ask("SELECT * FROM league_places WHERE user_id = ? AND league_id = ?", call.user, league_id);
  if (rows.Next()) rows.To(standing);
}

// ---- a match

static LeagueMatch MatchIn(const Rows& rows) {
  return {rows.Text(0), int(rows.Int(1)), int(rows.Int(2)), LeagueMatch::Stage(rows.Int(3)), int(rows.Int(4)), int(rows.Int(5))};
}
static constexpr std::string_view kColumns = "SELECT key, league_id, npc_club_id, stage, user_score, opponent_score FROM league_matches ";

LeagueMatch OpenMatch(Call& call, const League& league, const OpponentGameNpcClubId& rival) {
  Rows open = call.db.Ask(std::string(kColumns) + "WHERE user_id = ? AND league_id = ? AND npc_club_id = ? AND stage < ?",
                          call.user, league.id, rival.npc_club_id, int(LeagueMatch::Known));
  if (open.Next()) return MatchIn(open);
  const LeagueMatch match{.key = RandomSecret(), .league_id = league.id, .npc_club_id = rival.npc_club_id};
  call.db.Run("INSERT INTO league_matches(key, user_id, league_id, npc_club_id) VALUES(?, ?, ?, ?)", match.key, call.user,
              match.league_id, match.npc_club_id);
  return match;
}

LeagueMatch FindMatch(const Call& call, const std::string& key) {
  Rows rows = call.db.Ask(std::string(kColumns) + "WHERE key = ? AND user_id = ?", key, call.user);
  Require(rows.Next(), ResultCode::UnknownError, "no match has this key");
  return MatchIn(rows);
}

void NoteScore(Call& call, const LeagueMatch& match, LeagueMatch::Stage stage, int user_score, int opponent_score) {
  call.db.Run("UPDATE league_matches SET stage = ?, user_score = ?, opponent_score = ? WHERE key = ?", int(stage), user_score,
              opponent_score, match.key);
}

// ---- its settlement

static void AddResult(Call& call, const LeagueMatch& match) {
  const int lead = match.user_score - match.opponent_score;
  call.db.Run("UPDATE league_places SET point = point + ?1, goal_diff = goal_diff + ?2, win = win + (?2 > 0), lose = lose + (?2 < 0), "
              "draw = draw + (?2 = 0), consecutive_victory = iif(?2 > 0, consecutive_victory + 1, 0) "
              "WHERE user_id = ?3 AND league_id = ?4",
              lead > 0 ? kPointsForWin : lead == 0 ? kPointsForDraw : 0, lead, call.user, match.league_id);
}

static void GiveTokens(Call& call, int count) {
  if (count > 0)
    Give(call, {.target_type = call.tables.Constant("TARGET_TYPE_ITEM"), .target_value = call.tables.Constant("GOAL_TOKEN_ITEM_ID"),
                .cnt = count});
}

static void GiveDrop(Call& call, const League& league, league::SaveLeagueMatchResponse& reply) {
  if (RandomBelow(100) >= league.drop_rate) return;
  const auto drops = ListIn<Drop>(league.drop_award_items);
  int sum = 0;
  for (auto& drop : drops) sum += drop.weight;
  int place = RandomBelow(sum);
  for (auto& drop : drops) {
    if ((place -= drop.weight) >= 0) continue;
    Give(call, drop);
    auto& item = *reply.add_result_drop_items();
    item.set_get_result(1);
    item.set_target_type(drop.target_type);
    item.set_target_value(drop.target_value);
    item.set_cnt(drop.cnt);
    return;
  }
}

// Enough points lead into the next league, where everything begins at 0.
static void Promote(Call& call, const League& league, league::SaveLeagueMatchResponse& reply) {
  league::UserLeagueResult standing;
  ReadStanding(call, league.id, standing);
  if (!league.promotion_point || standing.point() < league.promotion_point) return;
  for (const League& next : call.tables.All<League>("leagues")) {
    if (next.league_class != league.next_class || next.id == league.id) continue;
    call.db.Run("UPDATE league_places SET is_present = 0 WHERE user_id = ?", call.user);
    call.db.Run("INSERT OR REPLACE INTO league_places(user_id, league_id, is_present) VALUES(?, ?, 1)", call.user, next.id);
    GiveTokens(call, league.league_award_goal_token);
    reply.set_ispromoted(true);
    reply.set_league_rank_up_award(league.league_award_goal_token);
    return;
  }
}

void Settle(Call& call, const LeagueMatch& match, league::SaveLeagueMatchResponse& reply) {
  if (match.stage == LeagueMatch::Settled) {
    Rows said = call.db.Ask("SELECT answer FROM league_matches WHERE key = ?", match.key);
    said.Next();
    if (!reply.ParseFromString(said.Text())) throw std::runtime_error("a settlement can't be read");
    return;
  }
  auto league = call.tables.Get<League>("leagues", match.league_id);
  if (!league) throw std::runtime_error("there is no league " + std::to_string(match.league_id));
  const int lead = match.user_score - match.opponent_score;
  AddResult(call, match);
  GiveTokens(call, lead > 0 ? league->award_win_goal_token : lead < 0 ? league->award_lose_goal_token : league->award_draw_goal_token);
  if (lead > 0) GiveDrop(call, *league, reply);
  ReadStanding(call, league->id, *reply.mutable_user_league_result());
  Promote(call, *league, reply);
  for (int formation : ReadFormations(call)) reply.add_formation_ids(formation);
  const std::string said = reply.SerializeAsString();
  call.db.Run("UPDATE league_matches SET stage = ?, answer = ? WHERE key = ?", int(LeagueMatch::Settled), Blob{said}, match.key);
}

}  // namespace game::server
