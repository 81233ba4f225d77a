// The same accounts for programs: a pool of users that gives tokens for a password, and knows whose they are.
//
//   POST /identity/initiate-auth
//     {"auth_flow":"USER_PASSWORD_AUTH","auth_parameters":{"USERNAME":"...","PASSWORD":"..."}}, or
//     {"auth_flow":"REFRESH_TOKEN_AUTH","auth_parameters":{"REFRESH_TOKEN":"..."}}
//   gives {"access_token":"...","refresh_token":"...","user":"12"}
//
//   POST /identity/get-user {"access_token":"..."}
//   gives {"user":"12","email":"..."}
//
// A refusal has the status 400 and says why: {"error":"InvalidParameter"}, "NotAuthorized" or "ExpiredToken".
#include "engine/core/json.h"
#include "server/accounts.h"
#include "server/web.h"

namespace game::server {
namespace {

struct AuthAsk {
  std::string auth_flow;
  std::map<std::string, std::string> auth_parameters;
  FIELDS(auth_flow, auth_parameters)
};
struct AuthReply {
  std::string access_token, refresh_token, user;
  FIELDS(access_token, refresh_token, user)
};
struct UserAsk {
  std::string access_token;
  FIELDS(access_token)
};
struct UserReply {
  std::string user, email;
  FIELDS(user, email)
};

WebReply Refuse(const std::string& error) {
  return {.status = 400, .type = "application/json", .body = "{\"error\":\"" + error + "\"}"};
}
template <class T> WebReply Send(const T& reply) {
  return {.type = "application/json", .body = engine::ToJson(reply)};
}

WebReply InitiateAuth(State& state, const WebAsk& from) {
  AuthAsk ask;
  if (!engine::FromJson(from.body, ask)) return Refuse("InvalidParameter");
  auto& given = ask.auth_parameters;
  std::optional<Tokens> tokens;
  if (ask.auth_flow == "REFRESH_TOKEN_AUTH") {
    tokens = RenewTokens(state, given["REFRESH_TOKEN"]);
    if (!tokens) return Refuse("ExpiredToken");
  } else {
    if (ask.auth_flow != "USER_PASSWORD_AUTH" || given["USERNAME"].empty()) return Refuse("InvalidParameter");
    tokens = SignIn(state, given["USERNAME"], given["PASSWORD"]);
    if (!tokens) return Refuse("NotAuthorized");
  }
  return Send(AuthReply{tokens->access, tokens->refresh, tokens->account});
}

WebReply GetUser(State& state, const WebAsk& from) {
  UserAsk ask;
  if (!engine::FromJson(from.body, ask)) return Refuse("InvalidParameter");
  auto account = AccountOf(state, ask.access_token);
  if (!account || account->waits_for_code) return Refuse("NotAuthorized");
  return Send(UserReply{std::to_string(account->id), account->email});
}

const WebRoom identity("/identity/", [](State& state, const WebAsk& ask) {
  if (ask.method != "POST") return WebReply::Missing(405);
  Transaction change(state.db);
  WebReply reply = ask.rest == "initiate-auth" ? InitiateAuth(state, ask)
                   : ask.rest == "get-user"    ? GetUser(state, ask)
                                               : WebReply::Missing();
  change.Commit();
  return reply;
});

}  // namespace
}  // namespace game::server
