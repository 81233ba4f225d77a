#pragma once
// ZIP packs of table files, as they come from outside.
#include <set>
#include <string>

namespace game {

// Unpacks the files whose names are wanted and skips all others. False when the archive is damaged or far too large.
bool UnzipTables(const std::string& zip_path, const std::string& folder, const std::set<std::string>& wanted);

}  // namespace game
