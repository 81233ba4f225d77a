#pragma once
// Table files on the phone, and the ZIP packs in which they come from outside.
#include <set>
#include <string>
#include <string_view>

namespace game {

// Unpacks the files whose names are wanted and skips all others. False when the archive is damaged or far too large.
bool UnzipTables(const std::string& zip_path, const std::string& folder, const std::set<std::string>& wanted);

// From any thread. What can't be written looks to others as if it couldn't be read: most likely the phone is full.
bool WriteTableFile(const std::string& path, std::string_view bytes);
bool TakeTableRefusal();   // by the phone, since this was asked last

}  // namespace game
