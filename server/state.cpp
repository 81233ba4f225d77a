#include "server/state.h"

#include <unistd.h>

#include "game/save/cipher.h"
#include "game/save/utility.h"

namespace game::server {

std::string TimeText(int64_t time) { return Utility::DateText(time); }

std::string OneLine(std::string_view text) {
  std::string line(text);
  for (char& c : line) if (static_cast<unsigned char>(c) < ' ' || c == 127) c = '?';
  return line;
}

std::string RandomSecret() {
  unsigned char bytes[32];
  if (getentropy(bytes, sizeof bytes) != 0) throw std::runtime_error("no random numbers");
  return Utility::BytesToHexString({reinterpret_cast<const char*>(bytes), sizeof bytes});
}

std::string Digest(std::string_view text) { return Utility::CalcSha256(text); }

}  // namespace game::server
