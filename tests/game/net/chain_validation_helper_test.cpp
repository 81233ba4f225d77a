#include "game/net/chain_validation_helper.h"

#include <gtest/gtest.h>
#include <openssl/pem.h>
#include <openssl/x509v3.h>

#include <memory>

#include "tests/support/certificates.h"

namespace game::Network {

using Certificate = std::unique_ptr<X509, decltype(&X509_free)>;

static Certificate Read(const std::string& pem) {
  const std::unique_ptr<BIO, decltype(&BIO_free)> text(BIO_new_mem_buf(pem.data(), int(pem.size())), BIO_free);
  return {PEM_read_bio_X509(text.get(), nullptr, nullptr, nullptr), X509_free};
}
static Certificate Shown(const std::string& host) { return Read(testing_support::ProofOf({.host = host}).certificate); }

TEST(Certificates, AreOnlyGoodForTheirHost) {
  const struct { const char *certificate, *host; bool good; } cases[] = {
      {"api.scarf.example", "API.scarf.example", true},
      {"*.scarf.example", "api.scarf.example", true},
      {"*.scarf.example", "a.b.scarf.example", false},
      {"*.scarf.example", "scarf.example", false},
      {"a*.example", "abc.def.example", false},
      {"127.0.0.1", "127.0.0.1", true},
      {"127.0.0.1", "127.0.0.2", false},
  };
  for (auto& c : cases)
    EXPECT_EQ(ChainValidationHelper::CheckServerIdentity(*Shown(c.certificate), c.host), c.good)
        << c.certificate << " for " << c.host;
}

TEST(Certificates, MustBeMadeForServers) {
  const struct { const char *usage, *purpose; bool good; } cases[] = {
      {nullptr, nullptr, true},
      {"digitalSignature", nullptr, true},
      {"keyCertSign", nullptr, false},
      {nullptr, "serverAuth", true},
      {"digitalSignature", "clientAuth", false},
      {"keyCertSign", "serverAuth", false},
  };
  for (auto& c : cases) {
    const Certificate shown = Shown("scarf.example");
    const auto add = [&](int kind, const char* value) {
      if (!value) return;
      X509_EXTENSION* extension = X509V3_EXT_conf_nid(nullptr, nullptr, kind, value);
      X509_add_ext(shown.get(), extension, -1);
      X509_EXTENSION_free(extension);
    };
    add(NID_key_usage, c.usage);
    add(NID_ext_key_usage, c.purpose);
    EXPECT_EQ(ChainValidationHelper::CheckCertificateUsage(*shown), c.good)
        << (c.usage ? c.usage : "any") << ", " << (c.purpose ? c.purpose : "any");
  }
}

TEST(Certificates, MustComeFromSomebodyWeTrust) {
  const Certificate shown = Shown("scarf.example");
  for (const char* trusted : {"The league", "Somebody"}) {
    const std::unique_ptr<X509_STORE, decltype(&X509_STORE_free)> store(X509_STORE_new(), X509_STORE_free);
    X509_STORE_add_cert(store.get(), Read(testing_support::AuthorityAsPem(trusted)).get());
    const std::unique_ptr<X509_STORE_CTX, decltype(&X509_STORE_CTX_free)> chain(X509_STORE_CTX_new(),
                                                                                X509_STORE_CTX_free);
    X509_STORE_CTX_init(chain.get(), store.get(), shown.get(), nullptr);
    X509_verify_cert(chain.get());
    const bool is_ours = std::string(trusted) == "The league";
    EXPECT_EQ(ChainValidationHelper::GetErrorsFromChain(*chain) == SslPolicyErrors::None, is_ours) << trusted;
  }
}

}  // namespace game::Network
