#pragma once
// The game's content with something else in one of its tables: for servers whose tables are newer than the phone's, or than
// those of yesterday.
//
//   const std::string content = ChangedContent(folder.path() + "/content", "game_constants.csv", {"_ON_SERVER,0", "_ON_SERVER,1"});
//   server::LocalServer server({.data = folder.path(), .content = content});
#include <filesystem>
#include <string>
#include <utility>

#include <gtest/gtest.h>

#include "engine/device/files.h"

namespace testing_support {

inline std::string ChangedContent(const std::string& path, const std::string& table, const std::pair<std::string, std::string>& change) {
  namespace fs = std::filesystem;
  const auto link_all = [](const fs::path& from, const fs::path& to, const std::string& except) {
    fs::create_directories(to);
    for (auto& entry : fs::directory_iterator(from))
      if (entry.path().filename() != except) fs::create_symlink(fs::absolute(entry.path()), to / entry.path().filename());
  };
  fs::remove_all(path);
  link_all("content", path, "tables");
  link_all("content/tables", path + "/tables", table);
  std::string rows = *engine::ReadFile("content/tables/" + table);
  const auto& [before, after] = change;
  int changes = 0;
  for (size_t at = 0; (at = rows.find(before, at)) != rows.npos; at += after.size(), ++changes) rows.replace(at, before.size(), after);
  EXPECT_GT(changes, 0) << table << " has no " << before;
  EXPECT_FALSE(engine::WriteFile(path + "/tables/" + table, rows));
  return path;
}

}  // namespace testing_support
