#pragma once
// What a player reads when a call to the server has failed, and where the button leads.
#include <optional>
#include <string>

#include "engine/core/callback.h"
#include "game/net/result_code.h"

namespace engine { template <class T> class Task; }

namespace game {

struct ServerError {
  std::string message;
  int code = 0;
  bool closes = true;              // false: the dialog stays open when its button is pressed
  engine::Callback<void()> pressed;   // what its one button does
  std::optional<std::string> button;   // none: OK
  bool is_legacy = false;          // the code is a Network::StatusCode
  bool has_sound = true;           // where the code calls for one
};

ServerError ErrorOf(ResultCode code, const std::string& servers_words);
ServerError ErrorOf(int code);   // one that tells no more than its number

// One error at a time: another one waits until the player has read that. One is enough, for whatever waits behind it is
// led away with it.
void ShowInTurn(const ServerError& error);
engine::Task<bool> ShowLater(ServerError error);   // the same for whoever waits for the answer; false: it was dropped
void DropWaitingError();   // the player has been led away
void TellMissingLogin();   // whoever needs the partner's login signs in anew

void errorToTitle(bool is_maintenance = false);   // where most errors lead, whatever is open

}  // namespace game
