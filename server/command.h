#pragma once
// How a service answers the older requests: JSON by the name of their command. They are calls like all others (call.h),
// with records in place of messages.
//
//   struct Notice { int id = 0; FIELDS(id) };
//   void SaveUserNotices(Call& call, const Notice& ask, Nothing&) {
//     call.db.Run("UPDATE notices SET read_flag = 1 WHERE id = ? AND user_id = ?", ask.id, call.user);
//   }
//   const Commands commands{{Command::SaveUserNotices, SaveUserNotices}};
//
// What a request lacks keeps its default. A request that comes again, because its reply got lost, gets the same reply.
#include <initializer_list>

#include "engine/core/json.h"
#include "game/net/command.h"
#include "game/net/legacy/status_code.h"
#include "server/call.h"

namespace game::server {

using Network::Command;
using Network::StatusCode;

inline void Require(bool fulfilled, StatusCode otherwise, std::string_view why) {
  Require(fulfilled, static_cast<ResultCode>(otherwise), why);
}
inline void Refuse(Call& call, StatusCode code) { call.result = static_cast<ResultCode>(code); }   // with its reply

struct Nothing {
  template <class Into> void EachField(Into&) {}
};

struct CommandHandler {
  template <class Ask, class Reply>
  CommandHandler(Command command, void (*answer)(Call&, const Ask&, Reply&), For who = For::Session)
      : command(command), who(who), answer([answer](Call& call, const std::string& body) {
          Ask ask;
          Require(engine::FromJson(body, ask), StatusCode::INVALID_JSON, "no JSON object");
          Reply reply;
          answer(call, ask, reply);
          return engine::ToJson(reply);
        }) {}
  Command command;
  For who;
  std::function<std::string(Call&, const std::string& body)> answer;   // JSON to JSON
};

struct Commands {
  Commands(std::initializer_list<CommandHandler> handlers);
};

}  // namespace game::server
