/*
 * Checks the container in which saves and master data are enciphered, and the key and user id
 * functions beside it. EncryptData derives a key from a phrase and a fresh salt; decoding needs
 * the same phrase and throws a runtime_error for anything but the whole, unchanged container. The
 * fixed container and the fixed key below tie the format down, so a change that only agrees with
 * itself still fails.
 */
#include "game/save/cipher.h"

#include <gtest/gtest.h>

#include <thread>

#include "game/save/utility.h"

namespace game {

using Utility::PhraseType;

static std::string Decode(std::string_view container, PhraseType kind = PhraseType::LOCALSAVE) {
  return Utility::decodeData(container, Utility::getEncryptPassphrase(kind));
}

TEST(Cipher, GivesBackPayloadsOfAnyLength) {
  // The sizes lie around the edges of 16 and 65536 bytes, where padding and work in pieces could
  // go wrong.
  for (size_t size : {0, 1, 15, 16, 17, 65535, 65536, 65552, 1000003}) {
    std::string payload(size, '\0');
    // The second term shifts the pattern by one every 251 bytes. Without it the bytes i and i +
    // 65536 would be equal, and swapped pieces would go unnoticed.
    for (size_t i = 0; i < size; ++i) payload[i] = char(i * 7 + i / 251);
    std::string container = Utility::EncryptData(payload);
    // The payload shares the blocks with 32 more bytes, and padding always adds at least one byte:
    // 15 bytes give 20 + 32 + 16 = 68, while 16 bytes fill their block and give 20 + 48 + 16 = 84.
    EXPECT_EQ(container.size(), 20 + (32 + size) / 16 * 16 + 16);
    EXPECT_EQ(container.substr(0, 8), std::string("MBIN\1\0\0\0", 8));
    // Compared inside EXPECT_TRUE so that a failure prints the size and not up to a million bytes.
    EXPECT_TRUE(Decode(container) == payload) << size;
    EXPECT_NE(container, Utility::EncryptData(payload));   // a new salt each time
  }
}

// Made with another program: what lies on players' phones must stay readable.
TEST(Cipher, ReadsTheContainersOfOtherPrograms) {
  const unsigned char container[] = {
      0x4d, 0x42, 0x49, 0x4e, 0x01, 0x00, 0x00, 0x00, 0x40, 0x00, 0x00, 0x00, 0x00, 0x01, 0x02, 0xfd, 0xfe, 0x05,
      0x06, 0x07, 0x45, 0x35, 0xdb, 0x5e, 0xd6, 0x6e, 0x45, 0x96, 0x3e, 0x87, 0xc1, 0x0b, 0xa0, 0x0d, 0x5a, 0xc5,
      0x3c, 0x21, 0xc3, 0x57, 0x7f, 0x30, 0x9b, 0x8d, 0x8b, 0x64, 0xa0, 0x6e, 0x57, 0x5d, 0x8e, 0x58, 0xdb, 0x8c,
      0x16, 0xda, 0x65, 0xe8, 0x58, 0x2d, 0xf1, 0x95, 0xcc, 0xb6, 0x65, 0xc5, 0xe6, 0xdb, 0xa5, 0x2d, 0x25, 0x07,
      0xb3, 0x8a, 0x7e, 0x30, 0x10, 0x3d, 0x60, 0x37, 0x9e, 0xf6, 0x2e, 0xf8,
  };
  // The length is given because the bytes contain zeros, at which a plain C string would end.
  const std::string_view bytes(reinterpret_cast<const char*>(container), sizeof container);
  EXPECT_EQ(Utility::decodeData(bytes, "A phrase; of the \"tests\"~"), "Long scarves keep warm.");
}

TEST(Cipher, RefusesAllButTheWholeContainerOfItsPhrase) {
  const std::string container = Utility::EncryptData("the payload", PhraseType::MASTER);
  EXPECT_EQ(Utility::DecodeMasterData(container), "the payload");
  EXPECT_THROW(Decode(container, PhraseType::LOCALSAVE), std::runtime_error);
  EXPECT_THROW(Utility::DecodeMasterData(container + "x"), std::runtime_error);
  for (size_t i = 0; i < container.size(); ++i) {
    EXPECT_THROW(Utility::DecodeMasterData(container.substr(0, i)), std::runtime_error) << i;
    std::string damaged = container;
    // One flipped bit must be noticed wherever it lies, in the header and the salt as well as in
    // the enciphered part.
    damaged[i] ^= 1;
    EXPECT_THROW(Utility::DecodeMasterData(damaged), std::runtime_error) << i;
  }
}

TEST(Cipher, WorksOnSeveralThreads) {
  std::vector<std::thread> threads;
  std::atomic<int> good = 0;
  for (int t = 0; t < 8; ++t)
    threads.emplace_back([&good, t] {
      // Length and letter differ from thread to thread, so state shared between them by mistake
      // would give a wrong payload.
      const std::string payload(100000 + t, char('a' + t));
      for (int i = 0; i < 20; ++i) good += Decode(Utility::EncryptData(payload)) == payload;
    });
  for (auto& thread : threads) thread.join();
  EXPECT_EQ(good, 160);
}

TEST(Cipher, DerivesKeysFromPhraseAndSalt) {
  auto made = Utility::GenerateKeyFromPassphrase("phrase", "12345678");
  EXPECT_EQ(Utility::BytesToHexString(made.key + made.iv),
            "f7f49a735aa4e0858c85b06ff334b72b2e9e1580f4a2e7a012a0052421358b20"
            "e61c525cd4eb08d324d4ba67242fcc66");
  EXPECT_THROW(Utility::GenerateKeyFromPassphrase("phrase", "1234567"), std::runtime_error);
}

TEST(Cipher, HidesTheUserIdBehindTheSession) {
  const std::string session(32, 's');
  const std::string id = Utility::EncryptUserId(4711, session);
  EXPECT_EQ(id.size(), 16u);
  // Characters of the session after the 32nd make no difference.
  EXPECT_EQ(Utility::EncryptUserId(4711, session + "more"), id);
  EXPECT_NE(Utility::EncryptUserId(4711, ""), id);
  EXPECT_NE(Utility::EncryptUserId(4712, session), id);
}

}  // namespace game
