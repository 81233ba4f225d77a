#pragma once
// One file of the tables, by row and column, while it is checked.
#include <algorithm>
#include <cstdlib>
#include <map>
#include <string>
#include <vector>

#include "game/data/csv_reader.h"

namespace game {

struct Sheet {
  std::string file;   // "tables/items.en.csv"
  Grid grid;
  std::vector<std::string> header;
  int Column(std::string_view name) const {
    auto found = std::find(header.begin(), header.end(), name);
    return found == header.end() ? -1 : static_cast<int>(found - header.begin());
  }
  bool IsRow(int row) const { return row > 0 && !grid.At(row, 0).starts_with('@'); }
  std::string Cell(int row, std::string_view column) const {   // "": there is none
    const int place = Column(column);
    return place < 0 || row <= 0 ? "" : std::string(grid.At(row, place));
  }
  int Number(int row, std::string_view column) const { return atoi(Cell(row, column).c_str()); }
  int RowOf(int id) const {   // 0: none
    for (int row = 1; row < grid.rows(); ++row) if (IsRow(row) && Number(row, "id") == id) return row;
    return 0;
  }
};

using Sheets = std::map<std::pair<std::string, std::string>, Sheet>;   // by table and language, or "all"

}  // namespace game
