#include "server/call.h"

#include "engine/core/log.h"
#include "server/sessions.h"
#include "server/watched.h"

namespace game::server {

void Call::Aside(const std::function<void()>& work) {
  db.Aside(work);
  if (user && !db.Number("SELECT count(*) FROM users WHERE id = ?", user)) throw ClubIsGone();
}

static void CheckCaller(Call& call, const Caller& caller, For who) {
  bool current = who == For::AnyVersion || caller.client_version >= kLowestClientVersion;
  Require(current, ResultCode::ClientVersionError, "an old client");
  call.user = UserOfSession(call, caller.session_id);
  if (who == For::Anyone || who == For::AnyVersion) return;
  Require(call.user != 0, ResultCode::SessionError, caller.session_id.empty() ? "no session" : "an ended session");
  for (int id : caller.users) Require(!id || id == call.user, ResultCode::UserNotFound, "another user");
}

static Outcome Try(Call& call, const Caller& caller, For who, const std::function<void(Call&)>& answer) {
  try {
    CheckCaller(call, caller, who);
    answer(call);
    return {call.result, {}};
  } catch (Refusal& refusal) {
    return {refusal.code, std::move(refusal.why), false};
  } catch (const ClubIsGone&) {
    return {ResultCode::SessionError, "its club has left the game meanwhile", false};
  }
}

Outcome Serve(State& state, const Caller& caller, For who, const std::function<void(Call&)>& answer) {
  const Watched watched;
  try {
    Transaction change(state.db);
    Call call{state};
    Outcome outcome = Try(call, caller, who, answer);
    if (outcome.result != ResultCode::Success) {
      state.db.Undo();
      for (auto& write : call.kept) write();
    }
    change.Commit();
    return outcome;
  } catch (const std::exception& e) {
    engine::LogError("a call", e.what());
    return {ResultCode::UnknownError, "a fault of the server", false};
  }
}

}  // namespace game::server
