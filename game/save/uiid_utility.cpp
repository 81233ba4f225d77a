#include "game/save/uiid_utility.h"

#include <openssl/rand.h>

#include <algorithm>
#include <stdexcept>

#include "game/save/storage.h"
#include "game/save/utility.h"

namespace game {

static const std::string UIID_SAVE_FILE = "uiid.sav";
static std::string made, made_for;   // also for a device on which nothing can be written

static std::string MakeId() {   // a random UUID
  uint8_t bytes[16];
  if (RAND_bytes(bytes, sizeof bytes) != 1) throw std::runtime_error("no random numbers");
  bytes[6] = (bytes[6] & 0x0F) | 0x40;
  bytes[8] = (bytes[8] & 0x3F) | 0x80;
  std::string id = Utility::BytesToHexString({reinterpret_cast<const char*>(bytes), sizeof bytes});
  for (int dash : {8, 13, 18, 23}) id.insert(dash, "-");
  return id;
}

// No server knows a damaged one, and calls can't even carry some of them.
static bool IsId(const std::string& id) {
  constexpr std::string_view kForm = "xxxxxxxx-xxxx-xxxx-xxxx-xxxxxxxxxxxx", kDigits = "0123456789abcdef";
  return std::ranges::equal(id, kForm, [&](char c, char form) {
    return form == '-' ? c == '-' : kDigits.find(c) != kDigits.npos;
  });
}

std::string UiidUtility::Get() {
  const std::string folder = Utility::GetDocumentPath();
  if (!made.empty() && made_for == folder) return made;
  made.clear();
  made_for = folder;
  Utility::MigrateDocument(UIID_SAVE_FILE, false);
  Utility::EasyLoad(UIID_SAVE_FILE, [](engine::Pack& from) { return from.Read(made); });
  if (IsId(made)) return made;
  Utility::PutAside(UIID_SAVE_FILE);   // a club may hang on it
  made = MakeId();
  Utility::EasySave(UIID_SAVE_FILE, [](engine::Pack& to) { return to.Write(made), true; });
  return made;
}
void UiidUtility::Reset() {
  Utility::EasyDeleteFile(UIID_SAVE_FILE);
  made.clear();
}

}  // namespace game
