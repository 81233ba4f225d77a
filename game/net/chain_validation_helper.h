#pragma once
// What makes a server's certificate good, for connections whose library leaves that to us. HttpCall and the calls to
// the game server need none of it: their libraries refuse bad ones by themselves.
#include <string>

struct x509_st;
struct x509_store_ctx_st;

namespace game::Network {

enum class SslPolicyErrors { None = 0, RemoteCertificateChainErrors = 4 };

struct ChainValidationHelper {
  static SslPolicyErrors GetErrorsFromChain(const x509_store_ctx_st& chain);   // one that was checked
  static bool CheckCertificateUsage(const x509_st& certificate);                // made for a server
  static bool CheckServerIdentity(const x509_st& certificate, const std::string& host);   // a name or an address
};

}  // namespace game::Network
