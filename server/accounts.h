#pragma once
// Accounts of the partner with which players sign in. A sign-in yields tokens; the game server takes an access token at
// its login. Everything happens within a transaction.
#include <optional>
#include <string>

#include "server/state.h"

namespace game::server {

constexpr int kAccessSeconds = 90 * 86400;   // for which an access token counts

struct Tokens {
  std::string account;          // its number, as the game keeps it
  std::string access, refresh;
  bool waits_for_code = false;  // the access token counts for nothing until ConfirmCode
};

// None when the address has an account already. `second_code` may be empty: then there is no second step.
std::optional<Tokens> OpenAccount(State& state, const std::string& email, const std::string& password,
                                  const std::string& second_code);
std::optional<Tokens> SignIn(State& state, const std::string& email, const std::string& password);
// For a day, after the third wrong password or code: even to the right ones.
bool IsClosed(State& state, const std::string& email);
std::optional<Tokens> RenewTokens(State& state, const std::string& refresh_token);

// The second step. The token is void once wrong codes have closed the account.
bool ConfirmCode(State& state, const std::string& access_token, const std::string& code);

struct Account {
  int64_t id = 0;
  std::string email;
  bool waits_for_code = false;
};
std::optional<Account> AccountOf(State& state, const std::string& access_token);

}  // namespace game::server
