#include "server/passwords.h"

#include <openssl/crypto.h>
#include <openssl/evp.h>

#include "server/state.h"

namespace game::server {

static constexpr int kRounds = 100000;

static std::string Stretch(const std::string& secret, const std::string& salt) {
  unsigned char digest[32];
  auto* grains = reinterpret_cast<const unsigned char*>(salt.data());
  int size = static_cast<int>(secret.size()), grain_count = static_cast<int>(salt.size());
  if (!PKCS5_PBKDF2_HMAC(secret.data(), size, grains, grain_count, kRounds, EVP_sha256(), sizeof digest, digest))
    throw std::runtime_error("a password can't be digested");
  return std::string(reinterpret_cast<char*>(digest), sizeof digest);
}

KeptPassword KeepPassword(Database& db, const std::string& password, std::string salt) {
  KeptPassword kept{salt.empty() ? RandomSecret() : std::move(salt), {}};
  db.Aside([&] { kept.digest = Stretch(password, kept.salt); });
  return kept;
}

bool IsPassword(Database& db, const std::string& password, const KeptPassword& kept) {
  std::string digest;
  db.Aside([&] { digest = Stretch(password, kept.salt.empty() ? "nobody" : kept.salt); });
  return digest.size() == kept.digest.size() && CRYPTO_memcmp(digest.data(), kept.digest.data(), digest.size()) == 0;
}

void Guesses::CountWrong(int64_t now) {
  constexpr int kMost = 3;
  closed_until = 0;
  if (++wrong >= kMost) *this = {.closed_until = now + kSecondsClosed};
}

}  // namespace game::server
