#pragma once
// The tables that servers hand out. The build has packed them, so no test's server does it while a game waits:
//
//   server::LocalServer server({.data = folder.path(), .tables = ServedTables()});
#include <filesystem>
#include <string>

namespace game {

inline std::string ServedTables() {
  return std::filesystem::canonical("/proc/self/exe").parent_path().parent_path() / "served_tables";
}

}  // namespace game
