#pragma once
// The id by which the server knows this installation. It takes part in the login: never log or show the whole of it.
#include <string>

namespace game {

// Belongs to the main thread.
struct UiidUtility {
  static std::string Get();   // made at the first call and kept in "uiid.sav"
  static void Reset();        // the next call makes another
};
// What the network asks: its reset keeps the id.
struct UUIDUtility {
  static std::string Get() { return UiidUtility::Get(); }
  static void Reset() {}
};

}  // namespace game
