#include "game/data/table_formats.h"

#include <algorithm>
#include <charconv>
#include <climits>
#include <set>
#include <stdexcept>

#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "game/save/utility.h"

namespace game {
namespace {

using engine::Field;
using engine::Kind;
using engine::Pack;

constexpr std::string_view SAVE_MAGIC = "ManagerBase";

std::string_view TrimBlanks(std::string_view text) {
  size_t first = text.find_first_not_of(" \t\r\n");
  return first == text.npos ? std::string_view() : text.substr(first, text.find_last_not_of(" \t\r\n") - first + 1);
}

// Texts as they are, everything else without the blanks around it, truth values in any letter case.
bool ReadCell(void* to, const engine::Value& value, std::string_view cell) {
  if (value.kind == Kind::Text) return engine::ReadText(to, value, cell);
  cell = TrimBlanks(cell);
  if (value.kind != Kind::Bool) return engine::ReadText(to, value, cell);
  std::string lower(cell);
  for (char& c : lower) if (c >= 'A' && c <= 'Z') c += 'a' - 'A';
  return engine::ReadText(to, value, lower);
}

const Field* FindField(const RowType& type, std::string_view name) {
  if (name.empty()) return nullptr;
  for (const Field& field : type.fields()) if (field.name == name) return &field;
  throw TableFault("no such field in " + std::string(type.name), name);
}

std::vector<std::string_view> ReadHeader(const Grid& grid, int row) {
  std::vector<std::string_view> header;
  std::set<std::string_view> names;
  for (int column = 0; column < grid.Width(row); ++column) {
    std::string_view name = grid.At(row, column);
    if (!name.empty() && !names.insert(name).second) throw TableFault("this column stands twice", name);
    header.push_back(name);
  }
  return header;
}

void AddRow(Table& table, const CsvRow& row, const CsvRules& rules, const Field* id_field) {
  void* record = table.Next();
  if (rules.fill) rules.fill(record, row);
  else SetupData(record, table.type(), row);
  std::string id = id_field ? engine::WriteText(id_field->In(record), *id_field->value) : std::to_string(table.size());
  if (id.empty()) throw TableFault("empty idnt", rules.id_field);
  if (!table.Keep(id))
    throw TableFault("exist idnt=[" + id + "] data=" + Utility::ToDefaultString(record, table.type().value()),
                     rules.id_field);
}

int ReadNumber(Pack& from) {
  std::string_view text = from.ReadText();
  int number = 0;
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  if (error != std::errc() || end != text.data() + text.size()) throw std::runtime_error("no number");
  return number;
}

std::shared_ptr<const Table> ReadRows(Pack& from, const RowType& type, int most) {
  int count = ReadNumber(from);
  if (count < 0 || size_t(count) > from.left()) throw std::runtime_error("more rows than there can be");
  count = std::min(count, most);
  auto table = std::make_shared<Table>(type, count);
  for (int i = 0; i < count; ++i) {
    std::string_view id = from.ReadText();
    void* record = table->Next();
    if (!type.read(from, record)) throw std::runtime_error("damaged row " + std::string(id));
    if (from.lacked_fields()) throw std::runtime_error("an earlier version of the game wrote it");
    if (type.after_setup) type.after_setup(record);
    if (!table->Keep(id)) throw std::runtime_error("two rows " + std::string(id));
  }
  return table;
}

}  // namespace

int CsvRow::Column(std::string_view name) const {
  auto found = std::find(header_.begin(), header_.end(), name);
  return found == header_.end() ? -1 : static_cast<int>(found - header_.begin());
}
std::string_view CsvRow::Cell(std::string_view column) const {
  int at = Column(column);
  return at < 0 ? std::string_view() : grid_.At(number, at);
}

void SetupData(void* record, const RowType& type, const CsvRow& row) {
  int place = 0;   // columns mostly stand in the fields' order
  for (const Field& field : type.fields()) {
    if (!IsColumn(field)) continue;
    int column = row.IsColumn(place, field.name) ? place : row.Column(field.name);
    auto where = [&] { return "column-name=[" + std::string(field.name) + "] in " + std::string(type.name); };
    if (column < 0) throw TableFault("not found " + where(), field.name);
    place = column + 1;
    std::string_view cell = row.grid().At(row.number, column);
    if (!cell.empty() && !ReadCell(field.In(record), *field.value, cell))
      throw TableFault("fail set source=[" + std::string(cell) + "] fieldType=" +
                       std::string(engine::EnumName(field.value->kind)) + " " + where(), field.name);
  }
  if (type.after_setup) type.after_setup(record);
}

std::shared_ptr<const Table> ReadTable(std::string text, const RowType& type, const CsvRules& rules,
                                       TableFault& fault) {
  CsvFault csv_fault;
  auto grid = CsvReader::Analyze(std::move(text), &csv_fault);
  if (!grid) {
    fault = TableFault(csv_fault.what);
    fault.line = csv_fault.line;
    return nullptr;
  }
  std::vector<std::string_view> header;
  CsvRow row(*grid, header);
  try {
    const Field* id_field = FindField(type, rules.id_field);
    auto table = std::make_shared<Table>(type, grid->rows());
    for (; row.number < grid->rows(); ++row.number) {
      std::string_view first = grid->At(row.number, 0);
      if (first.empty()) throw TableFault("the first cell is empty");
      if (first.starts_with('@')) continue;
      if (row.number == 0) header = ReadHeader(*grid, 0);
      else AddRow(*table, row, rules, id_field);
    }
    return table;
  } catch (const TableFault& e) {
    fault = e;
  } catch (const std::exception& e) {
    fault = TableFault(e.what());
  }
  fault.line = row.number < grid->rows() ? grid->Line(row.number) : 0;
  return nullptr;
}

std::string WriteCache(const Table& table, int version) {
  Pack to;
  to.Write(SAVE_MAGIC);
  to.Write(std::to_string(version));
  to.Write(std::to_string(table.size()));
  for (int i = 0; i < table.size(); ++i) {
    to.Write(table.Id(i));
    table.type().write(to, table.At(i));
  }
  return to.Take();
}

std::optional<Cached> ReadCache(std::string payload, const RowType& type, bool with_rows) {
  try {
    Pack from(std::move(payload));
    if (from.ReadText() != SAVE_MAGIC) return std::nullopt;
    Cached cached{ReadNumber(from), nullptr};
    auto table = ReadRows(from, type, with_rows ? INT_MAX : 1);   // one tells whether this game can read the others
    if (with_rows) cached.table = std::move(table);
    return cached;
  } catch (const std::exception& e) {
    engine::LogWarning("cache of " + std::string(type.name) + ": " + e.what());
    return std::nullopt;
  }
}

}  // namespace game
