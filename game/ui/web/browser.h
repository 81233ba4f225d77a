#pragma once
// Pages in the phone's browser. Where none opens, the player is told so, and gets the address to open it himself.
#include <string>

namespace game {

bool OpenInBrowser(const std::string& address);
void TellNoBrowser(const std::string& address);

}  // namespace game
