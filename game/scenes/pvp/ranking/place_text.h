#pragma once
#include <string>

namespace game {

// "22nd", as tournaments call it.
std::string PlaceText(int place);

}  // namespace game
