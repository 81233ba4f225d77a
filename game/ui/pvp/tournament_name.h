#pragma once
// How a tournament is called in messages.
#include <optional>
#include <string>

namespace game {

// "Saturday Kettle (3 May 12:00–4 May 12:00)", of times in UTC; none when these are no times.
std::optional<std::string> TournamentName(const std::string& name, const std::string& start, const std::string& end);

}  // namespace game
