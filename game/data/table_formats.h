#pragma once
// A table from its CSV text, and to and from the payload of its cache. Safe on any thread.
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "game/data/csv_reader.h"
#include "game/data/table.h"

namespace game {

// One row of the text while its record is filled.
class CsvRow {
 public:
  CsvRow(const Grid& grid, const std::vector<std::string_view>& header) : grid_(grid), header_(header) {}
  std::string_view Cell(std::string_view column) const;   // empty also when there is no such column
  int Column(std::string_view name) const;                // -1: none
  bool IsColumn(int place, std::string_view name) const {
    return size_t(place) < header_.size() && header_[place] == name;
  }
  const Grid& grid() const { return grid_; }
  int number = 0;                                         // in the grid

 private:
  const Grid& grid_;
  const std::vector<std::string_view>& header_;
};

struct TableFault : std::exception {
  int line = 0;         // of the text, from 1
  std::string column;   // empty when it isn't about one
  std::string text;
  TableFault() = default;
  explicit TableFault(std::string text, std::string_view column = {}) : column(column), text(std::move(text)) {}
  const char* what() const noexcept override { return text.c_str(); }
};

// Fills every described field from the column of its name, then lets the record derive the rest. Throws a TableFault.
void SetupData(void* record, const RowType& type, const CsvRow& row);

struct CsvRules {
  std::string id_field = "id";   // whose value is the row's id; empty: rows are counted from 0
  std::function<void(void* record, const CsvRow& row)> fill;   // in place of SetupData
};

// None when anything is wrong with the text: then see `fault`.
std::shared_ptr<const Table> ReadTable(std::string text, const RowType& type, const CsvRules& rules, TableFault& fault);

struct Cached {
  int version = 0;
  std::shared_ptr<const Table> table;   // none when only the version was asked for
};
std::string WriteCache(const Table& table, int version);
// None for what is damaged, and for what an earlier version of the game wrote with fewer fields.
std::optional<Cached> ReadCache(std::string payload, const RowType& type, bool with_rows);

}  // namespace game
