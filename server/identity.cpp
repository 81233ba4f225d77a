// The same accounts for programs: a pool of users that gives tokens for a password, and knows whose they are. Its client
// is game/net/identity.h.
#include "game/net/identity.h"

#include "engine/core/json.h"
#include "server/accounts.h"
#include "server/web.h"

namespace game::server {
namespace {

struct AuthAsk {
  std::string AuthFlow;
  std::map<std::string, std::string> AuthParameters;
  FIELDS(AuthFlow, AuthParameters)
};
struct AuthReply {
  IdentityTokens AuthenticationResult;
  FIELDS(AuthenticationResult)
};
struct UserAsk {
  std::string AccessToken;
  FIELDS(AccessToken)
};

WebReply Refuse(const std::string& error) {
  return {.status = 400, .type = "application/json", .body = "{\"__type\":\"" + error + "\"}"};
}
template <class T> WebReply Send(const T& reply) {
  return {.type = "application/json", .body = engine::ToJson(reply)};
}

WebReply InitiateAuth(State& state, const WebAsk& from) {
  AuthAsk ask;
  if (!engine::FromJson(from.body, ask)) return Refuse("InvalidParameterException");
  auto& given = ask.AuthParameters;
  std::optional<Tokens> tokens;
  if (ask.AuthFlow == "REFRESH_TOKEN_AUTH") {
    tokens = RenewTokens(state, given["REFRESH_TOKEN"]);
    if (!tokens) return Refuse("ExpiredCodeException");
  } else {
    bool complete = ask.AuthFlow == "USER_PASSWORD_AUTH" && !given["USERNAME"].empty();
    if (!complete) return Refuse("InvalidParameterException");
    tokens = SignIn(state, given["USERNAME"], given["PASSWORD"]);
    if (!tokens) return Refuse("NotAuthorizedException");
  }
  return Send(AuthReply{{.AccessToken = tokens->access, .RefreshToken = tokens->refresh, .ExpiresIn = kAccessSeconds}});
}

WebReply GetUser(State& state, const WebAsk& from) {
  UserAsk ask;
  if (!engine::FromJson(from.body, ask)) return Refuse("InvalidParameterException");
  auto account = AccountOf(state, ask.AccessToken);
  if (!account || account->waits_for_code) return Refuse("NotAuthorizedException");
  return Send(IdentityUser{std::to_string(account->id), {{"email", account->email}}});
}

const WebRoom identity("/identity/", [](State& state, const WebAsk& ask) {
  if (ask.method != "POST") return WebReply::Missing(405);
  Transaction change(state.db);
  WebReply reply = ask.rest == "InitiateAuth" ? InitiateAuth(state, ask)
                   : ask.rest == "GetUser"    ? GetUser(state, ask)
                                              : WebReply::Missing();
  change.Commit();
  return reply;
});

}  // namespace
}  // namespace game::server
