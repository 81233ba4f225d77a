#include "game/net/chain_validation_helper.h"

#include <openssl/x509v3.h>

namespace game::Network {

SslPolicyErrors ChainValidationHelper::GetErrorsFromChain(const X509_STORE_CTX& chain) {
  const bool is_sound = X509_STORE_CTX_get_error(&chain) == X509_V_OK;
  return is_sound ? SslPolicyErrors::None : SslPolicyErrors::RemoteCertificateChainErrors;
}

bool ChainValidationHelper::CheckCertificateUsage(const X509& certificate) {
  return X509_check_purpose(const_cast<X509*>(&certificate), X509_PURPOSE_SSL_SERVER, 0) == 1;   // notes it inside
}

bool ChainValidationHelper::CheckServerIdentity(const X509& certificate, const std::string& host) {
  auto* shown = const_cast<X509*>(&certificate);
  return X509_check_host(shown, host.data(), host.size(), 0, nullptr) == 1 ||
         X509_check_ip_asc(shown, host.c_str(), 0) == 1;
}

}  // namespace game::Network
