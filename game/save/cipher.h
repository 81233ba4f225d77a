#pragma once
// The container in which the game keeps every file of its own and gets every master table: a header, then AES over the
// payload and its digest. All of it may be called from any thread, several at once.
//
//   std::string file = Utility::EncryptData(payload);
//   std::string same = Utility::decodeData(file, Utility::getEncryptPassphrase(Utility::PhraseType::LOCALSAVE));
#include <cstdint>
#include <string>
#include <string_view>

namespace game::Utility {

// Who shares the phrase: nobody; whoever makes the master tables; the servers, for user ids in web addresses and proofs.
enum class PhraseType { LOCALSAVE, MASTER, WEBVIEW };
std::string_view getEncryptPassphrase(PhraseType kind);   // a setting of the build; empty for any other value

// The game itself writes with its own phrase only; the tool that packs master tables names theirs.
std::string EncryptData(std::string_view payload, PhraseType kind = PhraseType::LOCALSAVE);
// Gives back the payload. Throws std::runtime_error for anything but a whole container of this phrase.
std::string decodeData(std::string_view container, std::string_view phrase);
std::string DecodeMasterData(std::string_view container);   // of the master tables' phrase

struct KeyAndIv {
  std::string key, iv;
};
// From a salt of at least 8 bytes; throws std::runtime_error for a shorter one.
KeyAndIv GenerateKeyFromPassphrase(std::string_view phrase, std::string_view salt,
                                   int key_bits = 256, int block_bits = 128);
std::string EncryptUserId(int64_t user_id, std::string_view session_key);   // raw bytes, for addresses of web pages
std::string CalcSha256(std::string_view bytes);                             // 32 raw bytes
// A text that only this game and its servers can write: whoever gets it with `what` sees that nobody has changed that.
std::string Prove(std::string_view what);

}  // namespace game::Utility
