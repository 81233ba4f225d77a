#include "server/pace.h"

namespace game::server {

struct ClubLevel {
  int id = 0, level = 0, match_point_max = 0;
  FIELDS(id, level, match_point_max)
};

void AdoptPace(Call& call) {
  const int seconds = call.tables.Constant("MATCH_POINT_SECONDS");
  const auto levels = call.tables.All<ClubLevel>("club_levels");
  int known = 0, count = 0;
  for (const ClubLevel& level : levels) {
    known += call.db.Number("SELECT most FROM paces WHERE level = ? AND seconds = ?", level.level, seconds) == level.match_point_max;
    ++count;
  }
  if (known == count && call.db.Number("SELECT count(*) FROM paces") == count) return;

  // Several paces for one level: nobody knows any more which of them held, so it was the better one.
  call.db.Run("UPDATE users SET match_point = max(match_point, coalesce((SELECT max(min(most, match_point + (?1 - match_point_at) / seconds)) "
              "FROM paces WHERE paces.level = users.level), 0)), "
              "match_point_at = ?1 - (?1 - match_point_at) % (SELECT max(seconds) FROM paces) WHERE match_point_at < ?1", call.now);
  call.db.Run("DELETE FROM paces");
  for (const ClubLevel& level : levels)
    call.db.Run("INSERT INTO paces(level, seconds, most) VALUES(?, ?, ?)", level.level, seconds, level.match_point_max);
}

}  // namespace game::server
