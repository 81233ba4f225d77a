/*
 * Reads the CSV tables of a content folder, checks them one by one and against each other, and
 * returns their text by table and language. One Reader does it in a single run of ReadAll. The
 * table files come first, because they fill `sheets_` and `known_files_`, from which the later
 * checks work; the table of texts is put together from files of its own. What is wrong goes
 * through Say into the caller's list and doesn't stop the run, so one run can report many
 * mistakes.
 */
#include "game/data/packing/table_sources.h"

#include <optional>
#include <set>

#include <nlohmann/json.hpp>

#include "engine/device/files.h"
#include "game/data/data_define.h"
#include "game/data/date_text.h"
#include "game/data/manager_base.h"
#include "game/data/packing/prize_checks.h"

namespace game {
namespace {

constexpr std::string_view kTexts = "text_resources";

// A row of links.csv: the values in one column have to occur in another. `empty` lists, with
// spaces between, values that are allowed without being there.
struct Link {
  std::string from_table, from_column, to_table, to_column, empty;
};

// A cell as CSV: only one with a comma, a quote or a line feed is put in quotes, and quotes inside
// are doubled, so a"b becomes "a""b".
std::string Quoted(const std::string& cell) {
  if (cell.find_first_of(",\"\n") == cell.npos) return cell;
  std::string quoted = "\"";
  for (char c : cell) quoted.append(c == '"' ? 2 : 1, c);
  return quoted + '"';
}

class Reader {
 public:
  Reader(const std::string& folder, std::vector<std::string>& complaints) : folder_(folder), complaints_(complaints) {}

  TableSources ReadAll() {
    // The table of texts has no file below tables/, since ReadTexts composes it.
    for (auto& table : DataDefine::All())
      if (table.name != kTexts) ReadTableFiles(table);
    // Has to follow the loop above: until all tables have entered their file names, good files
    // would pass for strangers.
    FindStrangers();
    CompareLanguages();
    ReadTexts();
    CheckLinks();
    for (std::string language : TableSources::kLanguages) CheckLeagues(language);
    CheckEffects();
    CheckPrizes(sheets_, [this](const Sheet& sheet, int row, std::string_view column, const std::string& what) {
      Say(sheet.file, sheet.grid.Line(row), column, what);
    });
    return std::move(sources_);
  }

 private:
  void Say(const std::string& file, int line, std::string_view column, std::string_view what) {
    std::string place = file;
    if (line > 0) place += ":" + std::to_string(line);
    if (!column.empty()) place.append(", column ").append(column);
    place.append(": ").append(what);
    if (std::ranges::find(complaints_, place) == complaints_.end()) complaints_.push_back(place);   // once for all languages
  }

  void ReadTableFiles(const MasterConfig& table) {
    std::string name(table.name);
    if (!table.IsByLanguage()) return ReadTableFile(name, "all", "tables/" + name + ".csv");
    for (std::string language : TableSources::kLanguages)
      ReadTableFile(name, language, "tables/" + name + "." + language + ".csv");
  }

  void ReadTableFile(const std::string& table, const std::string& language, const std::string& file) {
    // Entered before reading, so a file that is there but can't be parsed isn't called a stranger
    // as well.
    known_files_.insert(file);
    auto sheet = ReadSheet(file);
    // Without a sheet the table gets no text either, and the later checks don't find it.
    if (!sheet) return;
    // Read a second time, because ReadSheet gave its text away to the CSV reader.
    std::string text = *engine::ReadFile(folder_ + "/" + file);
    TableFault fault;
    // A fault found here is only reported. Text and sheet are kept all the same, so that the
    // checks between tables still run.
    if (!DataDefine::Find(table)->MakeFromText(text, 0, &fault).ok) Say(file, fault.line, fault.column, fault.text);
    if (!ManagerClass::Find(DataDefine::All()[DataDefine::IndexOf(table)].manager)) CheckIds(*sheet);
    sources_.texts[{table, language}] = std::move(text);
    sheets_.emplace(std::pair(table, language), std::move(*sheet));
  }

  std::optional<Sheet> ReadSheet(const std::string& file) {
    auto text = engine::ReadFile(folder_ + "/" + file);
    // Say gives nothing back, so the comma lets one statement complain and return no sheet.
    if (!text) return Say(file, 0, "", "this file is missing"), std::nullopt;
    if (size_t at = text->find('\r'); at != text->npos)
      Say(file, 1 + int(std::count(text->begin(), text->begin() + at, '\n')), "",
          "a carriage return: lines end with a line feed only");
    CsvFault fault;
    auto grid = CsvReader::Analyze(std::move(*text), &fault);
    if (!grid) return Say(file, fault.line, "", fault.what), std::nullopt;
    // The checks use header[0] and header.back(), so a sheet without a header must not get past
    // this point.
    if (grid->rows() == 0) return Say(file, 1, "", "there is no header"), std::nullopt;
    Sheet sheet{file, std::move(*grid), {}};
    for (int i = 0; i < sheet.grid.Width(0); ++i) sheet.header.emplace_back(sheet.grid.At(0, i));
    // Done here so that links.csv and the files of texts are checked in form too; their rows count
    // in `rows` as well.
    CheckForm(sheet);
    return sheet;
  }

  void CheckForm(const Sheet& sheet) {
    const int width = static_cast<int>(sheet.header.size());
    for (int row = 1; row < sheet.grid.rows(); ++row) {
      if (!sheet.IsRow(row)) continue;
      ++sources_.rows;
      int cells = sheet.grid.Width(row), line = sheet.grid.Line(row);
      // The cases exclude each other, and only a row of full width has its last cell looked at.
      // With 5 columns and 3 cells, header[3] names the first cell that is missing.
      if (cells > width)
        Say(sheet.file, line, "", std::to_string(cells) + " cells under " + std::to_string(width) + " columns");
      else if (cells < width)
        Say(sheet.file, line, sheet.header[cells], "this cell is missing; the last one of a row can't be empty");
      else if (sheet.grid.At(row, width - 1).empty())
        Say(sheet.file, line, sheet.header.back(), "the last cell can't be empty");
      if (sheet.grid.At(row, 0).empty()) Say(sheet.file, line, sheet.header[0], "the first cell can't be empty");
      CheckTimes(sheet, row);
    }
  }

  // A period whose end can't be read would never be over.
  void CheckTimes(const Sheet& sheet, int row) {
    // The name alone makes a column a time: it ends in "_at". An empty cell passes.
    for (const std::string& column : sheet.header)
      if (const std::string time = column.ends_with("_at") ? sheet.Cell(row, column) : ""; !time.empty() && !ParseDateTime(time))
        Say(sheet.file, sheet.grid.Line(row), column, time + " is no time");
  }

  // Of a table that only the server reads. Others are checked as the game reads them.
  void CheckIds(const Sheet& sheet) {
    // A table without this column gives a negative number, and the loop below doesn't run.
    const int column = sheet.Column("id");
    // The views point into the grid of `sheet`, which outlives the set.
    std::set<std::string_view> ids;
    for (int row = 1; column >= 0 && row < sheet.grid.rows(); ++row)
      if (const auto id = sheet.grid.At(row, column); sheet.IsRow(row) && !ids.insert(id).second)
        Say(sheet.file, sheet.grid.Line(row), "id", std::string(id) + " stands twice");
  }

  void FindStrangers() {
    for (auto& entry : engine::ListFolder(folder_ + "/tables")) {
      std::string file = "tables/" + entry.name;
      // links.csv is no table but is read by CheckLinks, so it is let through. A table kept per
      // language is known only with the language in its file name: x.en.csv, not x.csv.
      if (file.ends_with(".csv") && file != "tables/links.csv" && !known_files_.count(file))
        Say(file, 0, "", "no table has this name, or it isn't one per language: game/data/data_define.cpp lists them");
    }
  }

  // What one language has, all have.
  void CompareLanguages() {
    // Each language is held against the others in both directions. Sheets under "all" drop out, as
    // their table has no entry for a language.
    for (auto& [table, sheet] : sheets_)
      for (std::string other : TableSources::kLanguages)
        if (auto found = sheets_.find({table.first, other}); found != sheets_.end()) FindMissing(sheet, found->second);
  }
  // Ids are taken from the first column, whatever its name. The complaint names the file that has
  // the row, not the one that lacks it.
  void FindMissing(const Sheet& sheet, const Sheet& other) {
    std::set<std::string_view> there;
    for (int row = 1; row < other.grid.rows(); ++row) there.insert(other.grid.At(row, 0));
    for (int row = 1; row < sheet.grid.rows(); ++row)
      if (const auto id = sheet.grid.At(row, 0); sheet.IsRow(row) && !there.contains(id))
        Say(sheet.file, sheet.grid.Line(row), sheet.header[0], std::string(id) + " is missing in " + other.file);
  }

  // ---- texts: any number of files with the columns key, en, ja

  void ReadTexts() {
    // Shared by all files, so a key that stands in two of them is found too.
    std::set<std::string> keys;
    std::map<std::string, std::string> tables;
    for (std::string language : TableSources::kLanguages) tables[language] = "id,text_key,text\n";
    for (auto& entry : engine::ListFolder(folder_ + "/texts")) {
      if (!entry.name.ends_with(".csv")) continue;
      auto sheet = ReadSheet("texts/" + entry.name);
      if (!sheet) continue;
      // Column is negative for a name that isn't there, so the smallest of the three tells whether
      // one is missing.
      if (std::min({sheet->Column("key"), sheet->Column("en"), sheet->Column("ja")}) < 0) {
        Say(sheet->file, 1, "", "the first line must be key,en,ja");
        continue;
      }
      for (int row = 1; row < sheet->grid.rows(); ++row)
        if (sheet->IsRow(row)) AddText(*sheet, row, keys, tables);
    }
    for (auto& [language, text] : tables) sources_.texts[{std::string(kTexts), language}] = text;
  }

  // Adds one row to the table of each language. The number of keys so far, this one included, is
  // the id: the first key gets 1 in every language. Ids therefore depend on the order of files and
  // rows. Of a key that stands twice the first row counts. A text that is missing is reported, but
  // its row is written, which keeps the languages alike.
  void AddText(const Sheet& sheet, int row, std::set<std::string>& keys, std::map<std::string, std::string>& tables) {
    std::string key(sheet.grid.At(row, std::max(sheet.Column("key"), 0)));
    int line = sheet.grid.Line(row);
    if (!keys.insert(key).second) return Say(sheet.file, line, "key", key + " stands twice");
    for (auto& [language, text] : tables) {
      int column = sheet.Column(language);
      std::string cell(column < 0 ? "" : sheet.grid.At(row, column));
      if (cell.empty()) Say(sheet.file, line, language, key + " has no text");
      text += std::to_string(keys.size()) + "," + Quoted(key) + "," + Quoted(cell) + "\n";
    }
  }

  // ---- what points where

  void CheckLinks() {
    auto links = ReadSheet("tables/links.csv");
    if (!links) return;
    for (int row = 1; row < links->grid.rows(); ++row) {
      if (!links->IsRow(row)) continue;
      auto cell = [&](const char* column) {
        return std::string(links->grid.At(row, std::max(links->Column(column), 0)));
      };
      Link link{cell("from_table"), cell("from_column"), cell("to_table"), cell("to_column"), cell("empty")};
      ++sources_.links;
      // Tables that don't depend on language are checked again for each one; Say drops the
      // repeated complaints.
      for (std::string language : TableSources::kLanguages) CheckLink(link, language, links->grid.Line(row));
    }
  }

  // The sheet for this language, else the one for all, else null when the table wasn't read.
  const Sheet* Find(const std::string& table, const std::string& language) const {
    auto found = sheets_.find({table, language});
    if (found == sheets_.end()) found = sheets_.find({table, "all"});
    return found == sheets_.end() ? nullptr : &found->second;
  }

  // Checks one link in one language. "a[].b" splits into the column "a" and the inner name ".b";
  // "a[]" is a list without inner names, and plain "a" a single value. An empty list cell has no
  // values and passes, while an empty single cell is looked up like any other value.
  void CheckLink(const Link& link, const std::string& language, int line) {
    const Sheet* from = Find(link.from_table, language);
    const Sheet* to = Find(link.to_table, language);
    std::string path = link.from_column, inner;
    if (size_t brackets = path.find("[]"); brackets != path.npos) {
      inner = path.substr(brackets + 2);
      path.resize(brackets);
    }
    bool is_list = path.size() < link.from_column.size();
    // A table that wasn't found counts as a missing column, so one complaint covers both.
    int column = from ? from->Column(path) : -1;
    if (column < 0) return Say("tables/links.csv", line, "from_column", "no " + link.from_table + "." + path);
    if (!to || to->Column(link.to_column) < 0)
      return Say("tables/links.csv", line, "to_column", "no " + link.to_table + "." + link.to_column);

    // The allowed values go into the same set as the real ones: "0 -1" lets both 0 and -1 pass.
    std::set<std::string, std::less<>> there = Split(link.empty, ' ');
    for (int row = 1; row < to->grid.rows(); ++row)
      if (to->IsRow(row)) there.emplace(to->grid.At(row, to->Column(link.to_column)));
    for (int row = 1; row < from->grid.rows(); ++row) {
      if (!from->IsRow(row)) continue;
      std::string cell(from->grid.At(row, column));
      for (auto& value : is_list ? Items(cell, inner) : std::set<std::string, std::less<>>{cell})
        if (!there.count(value))
          Say(from->file, from->grid.Line(row), path, value + " is not in " + link.to_table + "." + link.to_column);
    }
  }

  // Snacks and drinks: what each does stands in a table of its own.
  void CheckEffects() {
    const Sheet *items = Find("items", TableSources::kLanguages[0]), *effects = Find("item_efficacy", "all");
    if (!items || !effects) return;
    // `kinds` are the categories that have effects at all, `able` the items that have one. If item
    // 7 of category 3 has an effect, item 8 of category 3 needs one too; items of other categories
    // aren't asked.
    std::set<int> kinds, able;
    for (int row = 1; row < effects->grid.rows(); ++row)
      if (effects->IsRow(row)) kinds.insert(effects->Number(row, "category")), able.insert(effects->Number(row, "item_id"));
    for (int row = 1; row < items->grid.rows(); ++row) {
      const int id = items->Number(row, "id");
      if (items->IsRow(row) && kinds.contains(items->Number(row, "category")) && !able.contains(id))
        Say(items->file, items->grid.Line(row), "id", "item_efficacy doesn't say what " + std::to_string(id) + " does");
    }
  }

  // ---- leagues, whose rows in two tables have to agree

  void CheckLeagues(const std::string& language) {
    const Sheet *road = Find("career_leagues", language), *classes = Find("leagues", language);
    if (!road || !classes) return;
    for (int row = 1; row < road->grid.rows(); ++row) if (road->IsRow(row)) CheckLeague(*road, row, *classes);
  }
  void CheckLeague(const Sheet& road, int row, const Sheet& classes) {
    // League 4 leads on when there is a row 5 whose unlock_league_id is 4. A `next` of 0 means
    // that there is no such row.
    const int id = road.Number(row, "id"), its_class = classes.RowOf(id), next = road.RowOf(id + 1);
    const auto say = [&](const char* column, const std::string& what) { Say(road.file, road.grid.Line(row), column, what); };
    // The player makes the sides one more: 9 rivals give 10 sides and five matches, 8 would leave
    // one side over.
    if (road.Number(row, "official_game_num") % 2 == 0)
      say("official_game_num", "an even number of rivals: each day one of them would have nobody to play");
    const bool leads_on = next && road.Number(next, "unlock_league_id") == id;
    if (leads_on != (classes.Number(its_class, "next_class") != 0))
      say("id", "leagues.next_class must be set where the next row is unlocked by this one, and only there");
    const int points = classes.Number(its_class, "promotion_point");
    if (leads_on && points <= 0) say("id", "leagues.promotion_point must say what the next league takes");
    // Leagues without promotion points aren't compared. A missing star or broken JSON reads as 0,
    // which can't equal a positive number and so is reported here.
    if (points > 0 && PointsOfFirstStar(road.Cell(row, "league_awards")) != points)
      say("league_awards", "the first star takes the points of leagues.promotion_point, " + std::to_string(points));
  }
  static int PointsOfFirstStar(const std::string& league_awards) {
    constexpr int kPoints = 6;   // the type of this condition
    // With false as the last argument broken JSON doesn't throw but gives a discarded value, which
    // is no array and so has no stars.
    const auto stars = nlohmann::json::parse(league_awards, nullptr, false);
    for (auto& star : stars.is_array() ? stars : nlohmann::json::array())
      if (star.value("league_evaluation_type", 0) == 1 && star.value("condition_type", 0) == kPoints)
        return star.value("condition_value", 0);
    return 0;
  }

  // Equal parts become one, and a separator at the end adds nothing: "1|" gives only "1", but
  // "1||2" holds an empty part as well.
  static std::set<std::string, std::less<>> Split(const std::string& text, char by) {
    std::set<std::string, std::less<>> parts;
    for (size_t from = 0; from < text.size();) {
      size_t end = std::min(text.find(by, from), text.size());
      parts.insert(text.substr(from, end - from));
      from = end + 1;
    }
    return parts;
  }

  // The values in a cell of several: "1|2|3", or JSON, whose objects have them under `inner` (".target_value").
  static std::set<std::string, std::less<>> Items(const std::string& cell, const std::string& inner) {
    // "1|2|3" is no JSON and goes to Split. A lone 5 is JSON and is wrapped as [5], so that the
    // loop handles it too.
    auto json = nlohmann::json::parse(cell, nullptr, false);
    if (json.is_discarded()) return Split(cell, '|');
    if (!json.is_array()) json = nlohmann::json::array({json});
    std::set<std::string, std::less<>> items;
    for (auto& item : json) {
      const nlohmann::json* value = &item;
      // substr(1) drops the dot of `inner`. An object without that name is left out, and an item
      // that is no object counts as the value itself.
      if (!inner.empty() && item.is_object()) value = item.contains(inner.substr(1)) ? &item[inner.substr(1)] : nullptr;
      if (!value || value->is_null()) continue;
      // Strings lose their JSON quotes, so 105 and "105" both compare as the plain text in the
      // cell pointed at.
      items.insert(value->is_string() ? value->get<std::string>() : value->dump());
    }
    return items;
  }

  const std::string folder_;
  // The caller's list, which has to outlive the reader.
  std::vector<std::string>& complaints_;
  Sheets sheets_;
  std::set<std::string> known_files_;
  TableSources sources_;
};

}  // namespace

// Complaints are added behind those already in the list. Tables come back even when there are
// some, so the caller has to look at the list before using the result.
TableSources TableSources::Read(const std::string& content_folder, std::vector<std::string>& complaints) {
  return Reader(content_folder, complaints).ReadAll();
}

}  // namespace game
