#include "tests/support/certificates.h"

#include <openssl/pem.h>
#include <openssl/ssl.h>
#include <openssl/x509v3.h>

#include <atomic>
#include <map>
#include <memory>

namespace testing_support {
namespace {

struct Free {
  void operator()(EVP_PKEY* key) const { EVP_PKEY_free(key); }
  void operator()(X509* certificate) const { X509_free(certificate); }
  void operator()(BIO* text) const { BIO_free(text); }
};
using Key = std::unique_ptr<EVP_PKEY, Free>;
using Certificate = std::unique_ptr<X509, Free>;

void AddExtension(X509* to, X509* issuer, int kind, const std::string& value) {
  X509V3_CTX context;
  X509V3_set_ctx(&context, issuer, to, nullptr, nullptr, 0);
  X509_EXTENSION* extension = X509V3_EXT_conf_nid(nullptr, &context, kind, value.c_str());
  X509_add_ext(to, extension, -1);
  X509_EXTENSION_free(extension);
}
Certificate Sign(const std::string& name, EVP_PKEY* key, X509* issuer, EVP_PKEY* issuer_key, int valid_days) {
  static std::atomic<long> serial = 1;
  Certificate made(X509_new());
  X509_set_version(made.get(), 2);
  ASN1_INTEGER_set(X509_get_serialNumber(made.get()), serial++);
  X509_gmtime_adj(X509_getm_notBefore(made.get()), -10L * 86'400);
  X509_gmtime_adj(X509_getm_notAfter(made.get()), valid_days * 86'400L);
  X509_set_pubkey(made.get(), key);
  X509_NAME_add_entry_by_txt(X509_get_subject_name(made.get()), "CN", MBSTRING_UTF8,
                             reinterpret_cast<const unsigned char*>(name.c_str()), -1, -1, 0);
  X509_set_issuer_name(made.get(), X509_get_subject_name(issuer ? issuer : made.get()));
  if (issuer) AddExtension(made.get(), issuer, NID_subject_alt_name, (std::isdigit(name[0]) ? "IP:" : "DNS:") + name);
  else AddExtension(made.get(), made.get(), NID_basic_constraints, "critical,CA:TRUE");
  X509_sign(made.get(), issuer_key, EVP_sha256());
  return made;
}

struct Authority {
  Key key{EVP_EC_gen("P-256")};
  Certificate certificate;
  explicit Authority(const std::string& name) { certificate = Sign(name, key.get(), nullptr, key.get(), 30); }
};
Authority& AuthorityOf(const std::string& name) {
  static std::map<std::string, std::unique_ptr<Authority>> known;
  auto& authority = known[name];
  if (!authority) authority = std::make_unique<Authority>(name);
  return *authority;
}

struct Shown {
  Key key;
  Certificate certificate;
};
Shown Make(const Identity& identity) {
  const Authority& authority = AuthorityOf(identity.authority);
  Key key(EVP_EC_gen("P-256"));
  auto certificate =
      Sign(identity.host, key.get(), authority.certificate.get(), authority.key.get(), identity.valid_days);
  return {std::move(key), std::move(certificate)};
}

std::string Printed(BIO* text) {
  char* bytes = nullptr;
  const long count = BIO_get_mem_data(text, &bytes);
  return std::string(bytes, count);
}

}  // namespace

std::string AuthorityAsPem(const std::string& authority) {
  std::unique_ptr<BIO, Free> text(BIO_new(BIO_s_mem()));
  PEM_write_bio_X509(text.get(), AuthorityOf(authority).certificate.get());
  return Printed(text.get());
}
Proof ProofOf(const Identity& identity) {
  const Shown shown = Make(identity);
  std::unique_ptr<BIO, Free> chain(BIO_new(BIO_s_mem())), secret(BIO_new(BIO_s_mem()));
  PEM_write_bio_X509(chain.get(), shown.certificate.get());
  PEM_write_bio_PrivateKey(secret.get(), shown.key.get(), nullptr, nullptr, 0, nullptr, nullptr);
  return {Printed(chain.get()), Printed(secret.get())};
}
void Prove(SSL_CTX* server, const Identity& identity) {
  const Shown shown = Make(identity);
  SSL_CTX_use_certificate(server, shown.certificate.get());
  SSL_CTX_use_PrivateKey(server, shown.key.get());
}

}  // namespace testing_support
