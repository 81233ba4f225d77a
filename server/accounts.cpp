#include "server/accounts.h"

#include "server/passwords.h"

namespace game::server {
namespace {

constexpr int64_t kRefreshSeconds = 365 * 86400;
enum Kind { Access, Refresh };

std::string MakeToken(State& state, int64_t account, Kind kind, bool waits_for_code, int64_t seconds) {
  std::string token = RandomSecret(), digest = Digest(token);
  state.db.Run("DELETE FROM tokens WHERE ends_at <= ?", state.Now());
  state.db.Run("INSERT INTO tokens(digest, account_id, kind, waits_for_code, ends_at) VALUES(?, ?, ?, ?, ?)",
               Blob{digest}, account, int(kind), waits_for_code, state.Now() + seconds);
  return token;
}

// A refresh token is only given to whoever has taken every step.
Tokens MakeTokens(State& state, int64_t account, bool waits_for_code) {
  Tokens tokens{std::to_string(account), MakeToken(state, account, Access, waits_for_code, kAccessSeconds)};
  tokens.waits_for_code = waits_for_code;
  if (!waits_for_code) tokens.refresh = MakeToken(state, account, Refresh, false, kRefreshSeconds);
  return tokens;
}

}  // namespace

std::optional<Tokens> OpenAccount(State& state, const std::string& email, const std::string& password,
                                  const std::string& second_code) {
  KeptPassword kept = KeepPassword(state.db, password), code;
  if (!second_code.empty()) code = KeepPassword(state.db, second_code, kept.salt);
  if (state.db.Number("SELECT 1 FROM accounts WHERE email = ?", email)) return {};
  state.db.Run("INSERT INTO accounts(email, salt, password, second_code) VALUES(?, ?, ?, ?)", email, Blob{kept.salt},
               Blob{kept.digest}, Blob{code.digest});
  return MakeTokens(state, state.db.Number("SELECT id FROM accounts WHERE email = ?", email), false);
}

struct AccountRow {
  int64_t id = 0;
  KeptPassword password, second_code;
  Guesses guesses;
};
static AccountRow Find(State& state, const char* column, const Bound& key) {
  auto sql = std::string("SELECT id, salt, password, second_code, wrong_tries, closed_until FROM accounts WHERE ") +
             column + " = ?";
  Rows rows = state.db.Ask(sql, key);
  if (!rows.Next()) return {};
  return {rows.Int(0), {rows.Text(1), rows.Text(2)}, {rows.Text(1), rows.Text(3)}, {int(rows.Int(4)), rows.Int(5)}};
}

// Passwords and codes count together, and only the last lock forgives them: else the right password would allow any
// number of codes.
enum class Try { Wrong, Right, Forgives };
static bool Count(State& state, int64_t account, Try tried) {   // false: it is wrong, or the account is closed
  Guesses guesses = Find(state, "id", account).guesses;   // others have tried meanwhile
  if (guesses.AreClosed(state.Now())) return false;
  if (tried == Try::Forgives) guesses = {};
  if (tried == Try::Wrong) guesses.CountWrong(state.Now());
  state.db.Run("UPDATE accounts SET wrong_tries = ?, closed_until = ? WHERE id = ?", guesses.wrong, guesses.closed_until,
               account);
  return tried != Try::Wrong;
}

std::optional<Tokens> SignIn(State& state, const std::string& email, const std::string& password) {
  const AccountRow account = Find(state, "email", email);
  const bool is_right = IsPassword(state.db, password, account.password), has_code = !account.second_code.digest.empty();
  const Try tried = !is_right ? Try::Wrong : has_code ? Try::Right : Try::Forgives;
  if (!account.id || !Count(state, account.id, tried)) return {};
  return MakeTokens(state, account.id, has_code);
}
bool IsClosed(State& state, const std::string& email) {
  return Find(state, "email", email).guesses.AreClosed(state.Now());
}

std::optional<Tokens> RenewTokens(State& state, const std::string& refresh_token) {
  std::string digest = Digest(refresh_token);
  int64_t account = state.db.Number("SELECT account_id FROM tokens WHERE digest = ? AND kind = ? AND ends_at > ?",
                                    Blob{digest}, int(Refresh), state.Now());
  if (!account) return {};
  Tokens tokens{std::to_string(account), MakeToken(state, account, Access, false, kAccessSeconds)};
  tokens.refresh = refresh_token;
  return tokens;
}

bool ConfirmCode(State& state, const std::string& access_token, const std::string& code) {
  auto account = AccountOf(state, access_token);
  if (!account) return false;
  if (!account->waits_for_code) return true;
  const bool is_right = IsPassword(state.db, code, Find(state, "id", account->id).second_code);
  const std::string digest = Digest(access_token);
  if (Count(state, account->id, is_right ? Try::Forgives : Try::Wrong))
    return state.db.Run("UPDATE tokens SET waits_for_code = 0 WHERE digest = ?", Blob{digest}) > 0;
  if (IsClosed(state, account->email)) state.db.Run("DELETE FROM tokens WHERE digest = ?", Blob{digest});
  return false;
}

std::optional<Account> AccountOf(State& state, const std::string& access_token) {
  std::string digest = Digest(access_token);
  Rows rows = state.db.Ask("SELECT account_id, email, waits_for_code FROM tokens "
                           "JOIN accounts ON accounts.id = account_id WHERE digest = ? AND kind = ? AND ends_at > ?",
                           Blob{digest}, int(Access), state.Now());
  if (!rows.Next()) return {};
  return Account{rows.Int(0), rows.Text(1), rows.Int(2) != 0};
}

}  // namespace game::server
