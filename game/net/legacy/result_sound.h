#pragma once
// Whether the dialog that tells of a server's answer comes with the sound of errors.
#include "game/net/legacy/status_code.h"

namespace game {

struct ResultSoundManager {
  static bool IsResultSound(int result_code) { return result_code >= 0; }
  static bool IsResultSound(Network::StatusCode code);   // of the older requests
};

}  // namespace game
