#pragma once
#include <string>

namespace game {

// A name that somebody has typed, for a text with marks: whatever looks like a mark is taken out of it.
std::string PlainName(const std::string& name);

}  // namespace game
