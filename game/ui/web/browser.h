#pragma once
// Pages in the phone's browser. Where none opens, the player is told so, and gets the address to open it himself.
#include <string>

#include "engine/core/step.h"

namespace game {

bool OpenInBrowser(const std::string& address);
engine::Task<> TellNoBrowser(std::string address);   // until he has read it

}  // namespace game
