#pragma once
#include <string>

namespace game {

// A name that somebody has typed, for a text with marks: it stands there letter by letter. Say does this with its values.
std::string PlainName(std::string name);

}  // namespace game
