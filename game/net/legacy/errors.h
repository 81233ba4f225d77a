#pragma once
// How a failed request of the older kind ends for the player.
#include <string>

#include "game/net/command.h"
#include "game/net/legacy/status_code.h"

namespace game::Network {

// Where the button of the error's dialog leads.
enum class StatusCallback { NON, RETURN_TITLE, GO_TO_STORE, NORMAL, RETURN_TOP_MENU };

struct ErrorEnd {
  std::string text;   // empty: there is no dialog, for whoever asked has words of his own
  StatusCallback way = StatusCallback::NON;
  bool has_sound = true;
};
ErrorEnd ErrorOf(Command command, StatusCode status);

bool EndsAtOnce(StatusCode status);   // before whoever asked hears of it

}  // namespace game::Network
