#pragma once
// Passwords are kept as slow digests with a salt each. Both functions let other calls go on meanwhile: call them within a
// transaction, before anything is written.
#include <string>

#include "server/database.h"

namespace game::server {

struct KeptPassword {
  std::string salt, digest;
};
KeptPassword KeepPassword(Database& db, const std::string& password, std::string salt = {});   // empty: a new one
bool IsPassword(Database& db, const std::string& password, const KeptPassword& kept);   // as slow for an empty one

// Wrong ones in a row. After the third nobody gets in for a day, with whatever password.
struct Guesses {
  static constexpr int kSecondsClosed = 24 * 3600;
  int wrong = 0;
  int64_t closed_until = 0;   // seconds since 1970
  bool AreClosed(int64_t now) const { return closed_until > now; }
  void CountWrong(int64_t now);
};

}  // namespace game::server
