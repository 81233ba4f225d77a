#include "game/save/cipher.h"

#include <openssl/evp.h>
#include <openssl/hmac.h>
#include <openssl/rand.h>

#include <array>
#include <cstring>
#include <memory>
#include <stdexcept>

#include <phrases.h>   // made from the build's settings

#include "game/save/utility.h"

namespace game::Utility {
namespace {

constexpr int32_t ENCRYPT_HEAD_MAGIC = 0x4E49424D;   // "MBIN"
constexpr int32_t ENCRYPT_HEAD_VERSION = 1;
constexpr size_t ENCRYPT_RIJNDAEL_SALT_LENGTH = 8;
constexpr int kRounds = 23;   // files on players' phones have this many
constexpr size_t kDigest = 32, kBlock = 16;
constexpr size_t kChunk = 64 * 1024;   // deciphered and digested while it is in the processor's cache

struct Header {   // little-endian, as on every phone
  int32_t magic = ENCRYPT_HEAD_MAGIC, version = ENCRYPT_HEAD_VERSION, length = 0;
  char salt[ENCRYPT_RIJNDAEL_SALT_LENGTH] = {};
};
static_assert(sizeof(Header) == 20);

void Check(int result, const char* what) {
  if (result != 1) throw std::runtime_error(what);
}

const uint8_t* Bytes(std::string_view text) { return reinterpret_cast<const uint8_t*>(text.data()); }
uint8_t* Bytes(char* text) { return reinterpret_cast<uint8_t*>(text); }

class Digest {
 public:
  Digest() { Check(EVP_DigestInit_ex(context_.get(), EVP_sha256(), nullptr), "digest"); }
  void Add(std::string_view bytes) { Check(EVP_DigestUpdate(context_.get(), bytes.data(), bytes.size()), "digest"); }
  std::string End() {
    std::string digest(kDigest, '\0');
    Check(EVP_DigestFinal_ex(context_.get(), Bytes(digest.data()), nullptr), "digest");
    return digest;
  }

 private:
  std::unique_ptr<EVP_MD_CTX, decltype(&EVP_MD_CTX_free)> context_{EVP_MD_CTX_new(), EVP_MD_CTX_free};
};

// AES-256-CBC with padding. What is put in comes out at most one block later.
class Aes {
 public:
  enum Way { Decipher, Encipher };
  Aes(Way way, const KeyAndIv& with) {
    Check(EVP_CipherInit_ex(context_.get(), EVP_aes_256_cbc(), nullptr, Bytes(with.key), Bytes(with.iv), way),
          "cipher");
  }
  size_t Put(std::string_view in, char* out) {
    int written = 0;
    Check(EVP_CipherUpdate(context_.get(), Bytes(out), &written, Bytes(in), int(in.size())), "cipher");
    return written;
  }
  size_t End(char* out) {
    int written = 0;
    Check(EVP_CipherFinal_ex(context_.get(), Bytes(out), &written), "wrong phrase or damaged data");
    return written;
  }

 private:
  std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context_{EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free};
};

// The plain bytes are the payload's digest and the payload; this gives the payload, and throws if the two don't fit.
std::string decodeDataRijndael(std::string_view cipher, std::string_view salt, std::string_view phrase) {
  constexpr size_t kFirst = kDigest + kBlock;   // gives exactly the digest
  if (cipher.size() < kFirst || cipher.size() % kBlock) throw std::runtime_error("DecodeData fail");
  Aes aes(Aes::Decipher, GenerateKeyFromPassphrase(phrase, salt));
  std::string expected(kFirst, '\0'), payload(cipher.size() - kDigest, '\0');
  expected.resize(aes.Put(cipher.substr(0, kFirst), expected.data()));
  cipher.remove_prefix(kFirst);

  Digest digest;
  size_t end = 0;
  auto take = [&](size_t size) { digest.Add({payload.data() + end, size}), end += size; };
  for (; !cipher.empty(); cipher.remove_prefix(std::min(kChunk, cipher.size())))
    take(aes.Put(cipher.substr(0, kChunk), payload.data() + end));
  take(aes.End(payload.data() + end));
  if (digest.End() != expected) throw std::runtime_error("DecodeData fail");
  payload.resize(end);
  return payload;
}

}  // namespace

std::string_view getEncryptPassphrase(PhraseType kind) {
  switch (kind) {
    case PhraseType::LOCALSAVE: return LOCAL_SAVE_PHRASE;
    case PhraseType::MASTER: return MASTER_PHRASE;
    case PhraseType::WEBVIEW: return WEB_VIEW_PHRASE;
  }
  return {};
}

std::string EncryptData(std::string_view payload, PhraseType kind) {
  const size_t length = (kDigest + payload.size()) / kBlock * kBlock + kBlock;
  if (length > INT32_MAX - sizeof(Header)) throw std::runtime_error("too long for a container");
  Header header;
  header.length = int32_t(length);
  Check(RAND_bytes(Bytes(header.salt), sizeof header.salt), "no random numbers");
  Aes aes(Aes::Encipher, GenerateKeyFromPassphrase(getEncryptPassphrase(kind), {header.salt, sizeof header.salt}));

  std::string container(sizeof header + length, '\0');
  memcpy(container.data(), &header, sizeof header);
  char* at = container.data() + sizeof header;
  at += aes.Put(CalcSha256(payload), at);
  at += aes.Put(payload, at);
  aes.End(at);
  return container;
}

std::string decodeData(std::string_view container, std::string_view phrase) {
  Header header;
  if (container.size() < sizeof header) throw std::runtime_error("DecodeData fail");
  memcpy(&header, container.data(), sizeof header);
  std::string_view cipher = container.substr(sizeof header);
  if (header.magic != ENCRYPT_HEAD_MAGIC || header.version != ENCRYPT_HEAD_VERSION || header.length < 0 ||
      size_t(header.length) != cipher.size()) throw std::runtime_error("DecodeData fail");
  return decodeDataRijndael(cipher, {header.salt, sizeof header.salt}, phrase);
}
std::string DecodeMasterData(std::string_view container) {
  return decodeData(container, getEncryptPassphrase(PhraseType::MASTER));
}

KeyAndIv GenerateKeyFromPassphrase(std::string_view phrase, std::string_view salt, int key_bits, int block_bits) {
  if (salt.size() < ENCRYPT_RIJNDAEL_SALT_LENGTH)
    throw std::runtime_error("wrong salt length=" + std::to_string(salt.size()));
  std::string key((key_bits + block_bits) / 8, '\0');
  Check(PKCS5_PBKDF2_HMAC(phrase.data(), int(phrase.size()), Bytes(salt), int(salt.size()), kRounds, EVP_sha1(),
                          int(key.size()), Bytes(key.data())), "key");
  return {key.substr(0, key_bits / 8), key.substr(key_bits / 8)};
}

std::string EncryptUserId(int64_t user_id, std::string_view session_key) {
  std::string salt(session_key.substr(0, 32)), id = std::to_string(user_id);
  salt.resize(32);
  Aes aes(Aes::Encipher, GenerateKeyFromPassphrase(getEncryptPassphrase(PhraseType::WEBVIEW), salt));
  std::string cipher(id.size() + kBlock, '\0');
  size_t written = aes.Put(id, cipher.data());
  cipher.resize(written + aes.End(cipher.data() + written));
  return cipher;
}

std::string CalcSha256(std::string_view bytes) {
  Digest digest;
  digest.Add(bytes);
  return digest.End();
}
std::string Prove(std::string_view what) {
  const std::string_view phrase = getEncryptPassphrase(PhraseType::WEBVIEW);
  std::string proof(kDigest, '\0');
  const bool is_made = HMAC(EVP_sha256(), phrase.data(), int(phrase.size()), Bytes(what), what.size(), Bytes(proof.data()), nullptr);
  Check(is_made, "proof");
  return BytesToHexString(proof);
}

}  // namespace game::Utility
