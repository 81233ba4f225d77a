#include "server/sessions.h"

namespace game::server {

static constexpr int kSeconds = 24 * 60 * 60;

std::string OpenSession(Call& call, int user) {
  std::string id = RandomSecret();
  call.db.Run("DELETE FROM sessions WHERE ends_at <= ?", call.now);
  int64_t end = call.now + kSeconds;
  call.db.Run("INSERT INTO sessions(digest, user_id, ends_at) VALUES(?, ?, ?)", Blob{Digest(id)}, user, end);
  call.user = user;
  return id;
}

int UserOfSession(const Call& call, const std::string& session_id) {
  auto sql = "SELECT user_id FROM sessions WHERE digest = ? AND ends_at > ?";
  return static_cast<int>(call.db.Number(sql, Blob{Digest(session_id)}, call.now));
}

void EndAllSessions(State& state) {
  Transaction change(state.db);
  state.db.Run("DELETE FROM sessions");
  change.Commit();
}

}  // namespace game::server
