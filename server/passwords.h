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

}  // namespace game::server
