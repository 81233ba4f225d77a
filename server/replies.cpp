#include "server/replies.h"

namespace game::server {

std::optional<std::string> FindReply(const Call& call, const Question& question) {
  Rows rows = call.db.Ask("SELECT reply FROM replies WHERE caller = ? AND command = ? AND token = ?", question.caller,
                          question.name, question.token);
  return rows.Next() ? std::optional(rows.Text()) : std::nullopt;
}
void KeepReply(Call& call, const Question& question, std::string_view reply) {
  constexpr int kSeconds = 24 * 3600, kMost = 100;
  call.db.Run("DELETE FROM replies WHERE ends_at <= ?", call.now);
  call.db.Run("DELETE FROM replies WHERE caller = ?1 AND ends_at <= (SELECT ends_at FROM replies WHERE caller = ?1 "
              "ORDER BY ends_at DESC LIMIT 1 OFFSET ?2)", question.caller, kMost);
  call.db.Run("REPLACE INTO replies(caller, command, token, reply, ends_at) VALUES(?, ?, ?, ?, ?)", question.caller,
              question.name, question.token, Blob{reply}, call.now + kSeconds);
}

}  // namespace game::server
