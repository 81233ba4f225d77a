#include "server/prizes.h"

#include "game/data/calendar.h"
#include "server/opponents.h"
#include "server/rewards.h"

namespace game::server {
namespace {

// ---- prizes

enum Reason { Tokens = 4, Item = 5, FootballerOfDay = 8, ItemOfDay = 9 };   // for which they lie in the mailbox

struct Award {
  int id = 0, pattern_id = 0, rank = 0, item_id = 0, cnt = 0;
  FIELDS(id, pattern_id, rank, item_id, cnt)
};
struct AwardOfDay {
  int id = 0, pattern_id = 0, upper_rank = 0, lower_rank = 0, item_type = 0, item_id = 0, item_count = 0;
  FIELDS(id, pattern_id, upper_rank, lower_rank, item_type, item_id, item_count)
};

std::vector<Reward> PrizesOfWeek(const Call& call, int pattern, int place) {
  const int item = call.tables.Constant("TARGET_TYPE_ITEM"), token = call.tables.Constant("GOAL_TOKEN_ITEM_ID");
  std::vector<Reward> prizes;
  for (const Award& award : call.tables.All<Award>("pvp_awards"))
    if (award.pattern_id == pattern && award.rank == place)
      prizes.push_back({1, award.item_id == token ? Tokens : Item, item, award.item_id, award.cnt});
  return prizes;
}
std::vector<Reward> PrizesOfDay(const Call& call, int pattern, int place) {
  constexpr int kFootballer = 1;
  std::vector<Reward> prizes;
  for (const AwardOfDay& award : call.tables.All<AwardOfDay>("big_pvp_awards")) {
    if (award.pattern_id != pattern || place < award.upper_rank || place > award.lower_rank) continue;
    const bool is_footballer = award.item_type == kFootballer;
    prizes.push_back({1, is_footballer ? FootballerOfDay : ItemOfDay,
                      call.tables.Constant(is_footballer ? "TARGET_TYPE_PC_FOOTBALLER" : "TARGET_TYPE_ITEM"), award.item_id,
                      award.item_count});
  }
  return prizes;
}

void Remember(Call& call, int week, const Entrant& entrant) {
  call.db.Run("INSERT INTO honours(week, kind, club_id, earned_token, num_rank1, num_rank2, num_rank3, total_entry_num) "
              "VALUES(?, ?, ?, ?, ?, ?, ?, 1) ON CONFLICT DO UPDATE SET earned_token = earned_token + excluded.earned_token, "
              "num_rank1 = num_rank1 + excluded.num_rank1, num_rank2 = num_rank2 + excluded.num_rank2, "
              "num_rank3 = num_rank3 + excluded.num_rank3, total_entry_num = total_entry_num + 1", week, entrant.kind, entrant.club,
              entrant.award_token, entrant.ranking == 1, entrant.ranking == 2, entrant.ranking == 3);
}

// Whoever hasn't played has no place, and gets nothing.
void Settle(Call& call, const Tournament& tournament, Entrant entrant) {
  const bool is_day = tournament.contest == Contest::OneDay;
  Call club{call.state};
  club.user = entrant.club;
  if (entrant.ranking)
    for (Reward prize : (is_day ? PrizesOfDay : PrizesOfWeek)(call, tournament.award_pattern, entrant.ranking)) {
      if (prize.target_value == call.tables.Constant("GOAL_TOKEN_ITEM_ID")) entrant.award_token += prize.cnt;
      prize.tournament = tournament.id;
      prize.place = entrant.ranking;
      if (entrant.kind == ClubOfPlayer) Give(club, prize);
    }
  call.db.Run("UPDATE entrants SET is_settled = 1, ranking = ?, award_token = ? WHERE id = ?", entrant.ranking, entrant.award_token,
              entrant.id);
  if (entrant.ranking && !is_day) for (int week : {WeekOf(tournament.end) + 1, kAllTime}) Remember(call, week, entrant);
}

// ---- leader boards

#define BOARD "SELECT kind, club_id, earned_token, num_rank1, num_rank2, num_rank3, total_entry_num FROM honours WHERE week = ? "
Honours ReadHonours(const Call& call, const Rows& rows, int ranking) {
  auto number = [&](int column) { return static_cast<int>(rows.Int(column)); };
  Honours honours{number(0), number(1), ranking, "", rows.Int(2), number(3), number(4), number(5), number(6)};
  if (honours.kind == ClubOfTables) honours.name = ReadRival(call, honours.club).club_name;
  else if (Rows club = call.db.Ask("SELECT club_name FROM users WHERE id = ?", honours.club); club.Next()) honours.name = club.Text();
  return honours;
}

}  // namespace

void GivePrizes(Call& call, const Tournament& tournament, const Entrant& entrant) {
  if (tournament.contest == Contest::OneDay) {
    Entrant own = entrant;
    own.ranking = PlaceOf(call, tournament, own);
    return Settle(call, tournament, own);
  }
  for (auto& member : ReadTable(call, tournament, entrant.group)) Settle(call, tournament, member);
}

int WeekOf(int64_t time) { return static_cast<int>(Calendar::WeekOf(Calendar::DayOf(time))); }
int WeekOfDate(int date) {
  const auto day = Calendar::FromNumber(date);
  return day ? static_cast<int>(Calendar::WeekOf(*day)) : -1;
}
int FirstWeek(const Call& call) {
  const int64_t first = call.db.Number("SELECT min(week) FROM honours WHERE week > ?", kAllTime);
  return first ? static_cast<int>(first) : WeekOf(call.now);
}

std::vector<Honours> ReadBoard(const Call& call, int week) {
  std::vector<Honours> board;
  Rows rows = call.db.Ask(BOARD "ORDER BY earned_token DESC, num_rank1 DESC, num_rank2 DESC, num_rank3 DESC LIMIT 100", week);
  while (rows.Next()) board.push_back(ReadHonours(call, rows, static_cast<int>(board.size()) + 1));
  return board;
}
Honours OwnHonours(const Call& call, int week) {
  Rows rows = call.db.Ask(BOARD "AND kind = ? AND club_id = ?", week, int(ClubOfPlayer), call.user);
  if (!rows.Next()) {
    Rows club = call.db.Ask("SELECT club_name FROM users WHERE id = ?", call.user);
    return {.kind = ClubOfPlayer, .club = call.user, .name = club.Next() ? club.Text() : ""};
  }
  const int64_t better = call.db.Number(
      "SELECT count(*) FROM honours WHERE week = ? AND (earned_token, num_rank1, num_rank2, num_rank3) > (?, ?, ?, ?)", week,
      rows.Int(2), rows.Int(3), rows.Int(4), rows.Int(5));
  return ReadHonours(call, rows, static_cast<int>(better) + 1);
}

}  // namespace game::server
