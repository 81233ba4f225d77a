#pragma once
#include <string>

namespace game {

// A name that somebody has typed, for a text with marks: it stands there letter by letter. Say does this with its values.
std::string PlainName(std::string name);

// What a club is called in a text about the past: by now it may have left the game, and then it has no name.
std::string NameOfClub(const std::string& name);

}  // namespace game
