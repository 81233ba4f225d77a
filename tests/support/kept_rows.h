#pragma once
// All that a server has kept in its data folder, row by row, while it runs and nobody calls. Without sessions and replies.
#include <filesystem>
#include <set>

#include "engine/device/files.h"
#include "server/database.h"

namespace testing_support {

using KeptRows = std::set<std::string>;   // "items: 7, 31, 5"

inline KeptRows ReadKeptRows(const std::string& data_folder) {
  const engine::TemporaryFolder copy;
  for (const char* file : {"/server.db", "/server.db-wal"})
    if (std::filesystem::exists(data_folder + file)) std::filesystem::copy(data_folder + file, copy.path() + file);
  game::server::Database db(copy.path() + "/server.db");
  const game::server::Transaction reading(db);
  KeptRows all;
  for (auto tables = db.Ask("SELECT name FROM sqlite_master WHERE type = 'table' AND name NOT IN ('replies', 'sessions')"); tables.Next();) {
    const std::string table = tables.Text();
    std::string columns;
    for (auto names = db.Ask("SELECT name FROM pragma_table_info(?)", table); names.Next();)
      columns += (columns.empty() ? "quote(" : " || ', ' || quote(") + names.Text() + ")";
    for (auto rows = db.Ask("SELECT " + columns + " FROM " + table); rows.Next();) all.insert(table + ": " + rows.Text());
  }
  return all;
}
// What the second has and the first hasn't: nothing, unless something has been done in between.
inline std::vector<std::string> NewRows(const KeptRows& before, const KeptRows& after) {
  std::vector<std::string> rows;
  std::ranges::set_difference(after, before, std::back_inserter(rows));
  return rows;
}

}  // namespace testing_support
