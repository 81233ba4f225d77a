#include "server/accounts.h"

#include <openssl/crypto.h>
#include <openssl/evp.h>

namespace game::server {
namespace {

constexpr int kRounds = 100000, kWrongCodes = 5;
constexpr int64_t kRefreshSeconds = 365 * 86400;
enum Kind { Access, Refresh };

std::string Stretch(std::string_view secret, const std::string& salt) {
  unsigned char digest[32];
  auto* grains = reinterpret_cast<const unsigned char*>(salt.data());
  int size = static_cast<int>(secret.size()), grain_count = static_cast<int>(salt.size());
  if (!PKCS5_PBKDF2_HMAC(secret.data(), size, grains, grain_count, kRounds, EVP_sha256(), sizeof digest, digest))
    throw std::runtime_error("a password can't be digested");
  return std::string(reinterpret_cast<char*>(digest), sizeof digest);
}
bool Same(const std::string& a, const std::string& b) {
  return a.size() == b.size() && CRYPTO_memcmp(a.data(), b.data(), a.size()) == 0;
}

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
  if (state.db.Number("SELECT 1 FROM accounts WHERE email = ?", email)) return {};
  std::string salt = RandomSecret(), digest = Stretch(password, salt);
  std::string code = second_code.empty() ? "" : Stretch(second_code, salt);
  state.db.Run("INSERT INTO accounts(email, salt, password, second_code) VALUES(?, ?, ?, ?)", email, Blob{salt},
               Blob{digest}, Blob{code});
  return MakeTokens(state, state.db.Number("SELECT id FROM accounts WHERE email = ?", email), false);
}

std::optional<Tokens> SignIn(State& state, const std::string& email, const std::string& password) {
  Rows rows = state.db.Ask("SELECT id, salt, password, length(second_code) FROM accounts WHERE email = ?", email);
  bool known = rows.Next();
  std::string digest = Stretch(password, known ? rows.Text(1) : "nobody");   // takes as long when there is no account
  if (!known || !Same(digest, rows.Text(2))) return {};
  return MakeTokens(state, rows.Int(0), rows.Int(3) > 0);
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
  Rows rows = state.db.Ask("SELECT salt, second_code FROM accounts WHERE id = ?", account->id);
  std::string digest = Digest(access_token);
  if (rows.Next() && Same(Stretch(code, rows.Text(0)), rows.Text(1))) {
    state.db.Run("UPDATE tokens SET waits_for_code = 0 WHERE digest = ?", Blob{digest});
    return true;
  }
  state.db.Run("UPDATE tokens SET wrong_codes = wrong_codes + 1 WHERE digest = ?", Blob{digest});
  state.db.Run("DELETE FROM tokens WHERE digest = ? AND wrong_codes >= ?", Blob{digest}, kWrongCodes);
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
