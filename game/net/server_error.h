#pragma once
// What a player reads when a call to the server has failed, and where the button leads.
#include <functional>
#include <string>

#include "game/net/result_code.h"

namespace game {

struct ServerError {
  std::string message;
  int code = 0;
  bool closes = true;              // false: the dialog stays open when its button is pressed
  std::function<void()> pressed;   // what its one button does
};

ServerError ErrorOf(ResultCode code, const std::string& servers_words);
ServerError ErrorOf(int code);   // one that tells no more than its number

void TellMissingLogin();   // whoever needs the partner's login signs in anew
void errorToTitle(bool is_maintenance = false);   // where most errors lead, whatever is open

}  // namespace game
