#include "game/net/legacy/ciphers.h"

#include <openssl/evp.h>
#include <openssl/pem.h>
#include <openssl/rand.h>
#include <openssl/rsa.h>

#include "engine/device/files.h"
#include "game/save/cipher.h"
#include "game/save/gzip.h"

#include <requests.h>   // made from the build's settings

namespace game::Network {
namespace {

constexpr size_t kMostBytes = 8 << 20;   // of one request

void Check(bool done, const char* what) {
  if (!done) throw std::runtime_error(what);
}
const uint8_t* Bytes(std::string_view text) { return reinterpret_cast<const uint8_t*>(text.data()); }

template <auto free> struct Freed {
  template <class T> void operator()(T* object) const { free(object); }
};
using Key = std::unique_ptr<EVP_PKEY, Freed<EVP_PKEY_free>>;
using KeyUse = std::unique_ptr<EVP_PKEY_CTX, Freed<EVP_PKEY_CTX_free>>;
using Cipher = std::unique_ptr<EVP_CIPHER_CTX, Freed<EVP_CIPHER_CTX_free>>;

template <class Reader> Key ReadKey(Reader read, const std::string& pem) {
  std::unique_ptr<BIO, Freed<BIO_free>> text(BIO_new_mem_buf(pem.data(), static_cast<int>(pem.size())));
  Key key(read(text.get(), nullptr, nullptr, nullptr));
  Check(key != nullptr, "the key for requests can't be read");
  return key;
}

std::string Aes(std::string_view in, std::string_view key, std::string_view iv, bool enciphers) {
  Cipher cipher(EVP_CIPHER_CTX_new());
  std::string out(in.size() + 16, '\0');
  int length = 0, rest = 0;
  auto* to = reinterpret_cast<uint8_t*>(out.data());
  Check(key.size() == 32 && iv.size() == 16, "no key for a request");
  Check(EVP_CipherInit_ex(cipher.get(), EVP_aes_256_cbc(), nullptr, Bytes(key), Bytes(iv), enciphers) == 1 &&
            EVP_CipherUpdate(cipher.get(), to, &length, Bytes(in), static_cast<int>(in.size())) == 1 &&
            EVP_CipherFinal_ex(cipher.get(), to + length, &rest) == 1,
        "a request can't be enciphered, or deciphered");
  out.resize(length + rest);
  return out;
}

using Step = int (*)(EVP_PKEY_CTX*, unsigned char*, size_t*, const unsigned char*, size_t);
std::string Rsa(const Key& key, int (*begin)(EVP_PKEY_CTX*), Step step, std::string_view in) {
  KeyUse use(EVP_PKEY_CTX_new(key.get(), nullptr));
  size_t length = EVP_PKEY_size(key.get());
  std::string out(length, '\0');
  Check(begin(use.get()) == 1 && EVP_PKEY_CTX_set_rsa_padding(use.get(), RSA_PKCS1_PADDING) == 1 &&
            step(use.get(), reinterpret_cast<uint8_t*>(out.data()), &length, Bytes(in), in.size()) == 1,
        "a request's salt can't be enciphered, or deciphered");
  out.resize(length);
  return out;
}

std::string ToBase64(std::string_view bytes) {
  std::string text(4 * ((bytes.size() + 2) / 3) + 1, '\0');   // and a zero at the end
  text.resize(EVP_EncodeBlock(reinterpret_cast<uint8_t*>(text.data()), Bytes(bytes), static_cast<int>(bytes.size())));
  return text;
}
std::string FromBase64(const std::string& text) {
  std::string bytes(text.size() + 3, '\0');
  int length = EVP_DecodeBlock(reinterpret_cast<uint8_t*>(bytes.data()), Bytes(text), static_cast<int>(text.size()));
  Check(length >= 0, "a request's key is no Base64");
  bytes.resize(length - std::min<int>(length, std::ranges::count(text, '=')));
  return bytes;
}

}  // namespace

std::string EncryptRijndael128(std::string_view body, std::string_view key, std::string_view iv) {
  return Aes(Gzip::Compress(body), key, iv, true);
}

std::string EncryptRsa(std::string_view salt) {
  static const Key key = ReadKey(PEM_read_bio_PUBKEY, engine::ReadFile(engine::ContentFolder() + "/request_key.pem")
                                                          .value_or(""));
  return Rsa(key, EVP_PKEY_encrypt_init, EVP_PKEY_encrypt, salt);
}

Sealed Seal(std::string_view body) {
  std::string salt(kSaltLength, '\0');
  Check(RAND_bytes(reinterpret_cast<uint8_t*>(salt.data()), kSaltLength) == 1, "no random numbers");
  auto [key, iv] = Utility::GenerateKeyFromPassphrase(REQUEST_PHRASE, salt);
  return {ToBase64(EncryptRsa(salt)), EncryptRijndael128(body, key, iv)};
}

std::string Unseal(const Sealed& request, const std::string& private_key) {
  const Key own = ReadKey(PEM_read_bio_PrivateKey, private_key);
  const std::string salt = Rsa(own, EVP_PKEY_decrypt_init, EVP_PKEY_decrypt, FromBase64(request.key));
  auto [key, iv] = Utility::GenerateKeyFromPassphrase(REQUEST_PHRASE, salt);
  auto body = Gzip::Decompress(Aes(request.body, key, iv, false), kMostBytes);
  Check(body.has_value(), "a request is longer than allowed");
  return *body;
}

}  // namespace game::Network
