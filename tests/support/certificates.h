#pragma once
// Certificates made while a test runs.
#include <string>

struct ssl_ctx_st;

namespace testing_support {

// What a server shows to prove who it is.
struct Identity {
  std::string authority = "The league";       // who signed it; each name is its own authority
  std::string host = "localhost";             // or an address
  int valid_days = 1;                         // below 0: it has run out
};
void Prove(ssl_ctx_st* server, const Identity& identity);
struct Proof {
  std::string certificate, key;   // as PEM
};
Proof ProofOf(const Identity& identity);
std::string AuthorityAsPem(const std::string& authority);   // the certificate by which clients know that authority

}  // namespace testing_support
