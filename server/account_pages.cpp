// The partner's sign-in in the player's browser. It ends with a link back into the game:
//
//   longscarf://?status=SUCCESS&data[access_token]=...&data[me]=...
//
// A value named "state" comes back unchanged, so that the game knows its own sign-in again.
#include "engine/device/http.h"
#include "server/accounts.h"
#include "server/web.h"

namespace game::server {
namespace {

constexpr std::string_view kGame = "longscarf://";   // nobody else gets a token

// `step` is the form to show, `said` the remark above it; the page names both.
WebReply Show(State& state, const WebAsk& ask, const std::string& step, const std::string& said = "") {
  std::string language = ask.Value("lang") == "ja" ? "ja" : "en";
  std::string query = "lang=" + language + "&redirect_uri=" + engine::EscapeValue(ask.Value("redirect_uri")) +
                      "&state=" + engine::EscapeValue(ask.Value("state"));
  PageValues values{
      {"step", step}, {"said", said}, {"query", query}, {"lang", language},
      {"redirect_uri", ask.Value("redirect_uri")}, {"state", ask.Value("state")},
      {"access_token", ask.Value("access_token")}, {"email", ask.Value("email")}};
  for (auto& [name, value] : values) value = Escaped(value);
  return {.status = said.empty() ? 200 : 403, .body = WholePage(state, "account", language, values)};
}

WebReply BackToGame(const WebAsk& ask, const std::string& values) {
  std::string link = ask.Value("redirect_uri");
  link += link.find('?') == link.npos ? "?" : "&";
  link += "status=SUCCESS" + values;
  if (!ask.Value("state").empty()) link += "&state=" + engine::EscapeValue(ask.Value("state"));
  return WebReply::Go(link);
}
WebReply BackWith(const WebAsk& ask, const Tokens& tokens) {
  return BackToGame(ask, "&data[access_token]=" + tokens.access + "&data[me]=" + tokens.account);
}

bool IsFit(const std::string& email, const std::string& password, const std::string& code) {
  size_t at = email.find('@');
  return at != email.npos && at > 0 && at + 1 < email.size() && email.size() <= 254 && email.find(' ') == email.npos &&
         password.size() >= 8 && password.size() <= 128 && code.size() <= 128;
}

WebReply Open(State& state, const WebAsk& ask) {
  std::string email = ask.Value("email"), password = ask.Value("password"), code = ask.Value("second_code");
  if (!IsFit(email, password, code)) return Show(state, ask, "open", "unfit");
  auto tokens = OpenAccount(state, email, password, code);
  return tokens ? BackWith(ask, *tokens) : Show(state, ask, "sign-in", "taken");
}
WebReply SignIn(State& state, const WebAsk& ask) {
  auto tokens = SignIn(state, ask.Value("email"), ask.Value("password"));
  if (tokens) return BackWith(ask, *tokens);
  return Show(state, ask, "sign-in", IsClosed(state, ask.Value("email")) ? "closed" : "wrong");
}
WebReply Confirm(State& state, const WebAsk& ask) {
  if (ConfirmCode(state, ask.Value("access_token"), ask.Value("second_code"))) return BackToGame(ask, "");
  bool may_try_again = AccountOf(state, ask.Value("access_token")).has_value();
  return may_try_again ? Show(state, ask, "code", "wrong-code") : Show(state, ask, "lost");
}

WebReply Answer(State& state, const WebAsk& ask) {
  std::string step = ask.Value("step");
  if (!ask.Value("redirect_uri").starts_with(kGame)) return Show(state, ask, "lost");
  if (ask.method != "POST") return Show(state, ask, step == "mfa" ? "code" : step == "open" ? "open" : "sign-in");
  Transaction change(state.db);
  WebReply reply = step == "open" ? Open(state, ask) : step == "code" ? Confirm(state, ask) : SignIn(state, ask);
  change.Commit();
  return reply;
}

const WebRoom account("/account/", Answer);

}  // namespace
}  // namespace game::server
