/*
 * Checks what the tables give away and reports each fault through a callback, without stopping at
 * the first. One pass goes over every sheet and makes sure that the number of each thing is found
 * in the table of its kind. A second takes the tables of awards by place, gathers their rows into
 * groups sorted by place, and compares each place with the one above it. Groups that campaigns use
 * are left out of the second pass, as their numbers aren't places.
 */
#include "game/data/packing/prize_checks.h"

#include <set>

#include <nlohmann/json.hpp>

namespace game {
namespace {

using nlohmann::json;

// One language is enough for looking up rows: "all" comes first, then English, then Japanese. Null
// when none of them has the table.
const Sheet* Find(const Sheets& sheets, const std::string& table) {
  for (auto* language : {"all", "en", "ja"})
    if (auto found = sheets.find({table, language}); found != sheets.end()) return &found->second;
  return nullptr;
}
template <class F> void ForEachRow(const Sheet& sheet, F visit) {
  for (int row = 1; row < sheet.grid.rows(); ++row) if (sheet.IsRow(row)) visit(row);
}

// ---- kinds and numbers

struct Thing {
  int kind = 0, id = 0, count = 0;
};
// All objects in a cell of JSON that name something to give, however deep they lie.
void Collect(const json& value, std::vector<Thing>& things) {
  if (value.is_object() && value.contains("target_type") && value.contains("target_value"))
    things.push_back({value.value("target_type", 0), value.value("target_value", 0), value.value("cnt", 0)});
  // The parts are searched even when the object itself was a thing, so things inside things count
  // too.
  if (value.is_structured()) for (auto& part : value) Collect(part, things);
}
std::vector<Thing> ThingsIn(std::string_view cell) {
  std::vector<Thing> things;
  // The search saves parsing cells that can't hold a thing. Text that isn't valid JSON doesn't
  // throw but gives a discarded value, in which Collect finds nothing.
  if (cell.find("target_type") != cell.npos) Collect(json::parse(cell, nullptr, false), things);
  return things;
}

class Kinds {
 public:
  explicit Kinds(const Sheets& sheets) : sheets_(sheets) {}
  // Empty: there is such a thing. `in_days`: as tournaments of a day count the kinds.
  std::string WhyNot(const Thing& thing, bool in_days) {
    // The kind is the index, so 2 means items. Kind 0 has no table and is refused below.
    static constexpr const char* kTables[] = {"", "pc_footballers", "items", "max_footballers", "nicknames", "formations"};
    constexpr int kTokens = 6, kItems = 2;
    // Has to be asked before the lookup in kTables, which ends at 5 and would refuse kind 6.
    if (in_days && thing.kind == kTokens)
      return thing.id == GoalToken() ? "" : "kind 6 is goal tokens, and " + std::to_string(thing.id) + " isn't one";
    // Besides the tokens, tournaments of a day know kinds 1 and 2 only: kind 3 is fine elsewhere
    // but refused for them.
    const bool is_known = thing.kind > 0 && thing.kind < int(std::size(kTables)) && (!in_days || thing.kind <= kItems);
    if (!is_known) return "there is no kind " + std::to_string(thing.kind);
    return Has(kTables[thing.kind], thing.id) ? "" : std::to_string(thing.id) + " is not in " + kTables[thing.kind] + ", its kind";
  }

 private:
  bool Has(const std::string& table, int id) {
    const Sheet* sheet = Find(sheets_, table);
    if (!sheet) return true;   // which is another fault
    auto& ids = ids_[table];
    // The numbers are read at the first question about a table and kept, as many things ask about
    // the same few tables.
    if (ids.empty()) ForEachRow(*sheet, [&](int row) { ids.insert(sheet->Number(row, "id")); });
    return ids.contains(id);
  }
  int GoalToken() const {
    const Sheet* constants = Find(sheets_, "game_constants");
    int token = 0;
    if (constants) ForEachRow(*constants, [&](int row) {
      if (constants->Cell(row, "name") == "GOAL_TOKEN_ITEM_ID") token = constants->Number(row, "value");
    });
    return token;
  }
  const Sheets& sheets_;
  std::map<std::string, std::set<int>> ids_;
};

void CheckKinds(const Sheet& sheet, Kinds& kinds, const Complain& complain) {
  const auto check = [&](int row, std::string_view column, const Thing& thing, bool in_days) {
    if (const std::string why = kinds.WhyNot(thing, in_days); !why.empty()) complain(sheet, row, column, why);
  };
  const bool has_pairs = sheet.Column("target_type") >= 0 && sheet.Column("target_value") >= 0;
  const bool has_days = sheet.Column("item_type") >= 0 && sheet.Column("item_id") >= 0;
  ForEachRow(sheet, [&](int row) {
    if (has_pairs) check(row, "target_value", {sheet.Number(row, "target_type"), sheet.Number(row, "target_value")}, false);
    if (has_days) check(row, "item_id", {sheet.Number(row, "item_type"), sheet.Number(row, "item_id")}, true);
    for (int column = 0; column < int(sheet.header.size()); ++column)
      for (auto& thing : ThingsIn(sheet.grid.At(row, column))) check(row, sheet.header[column], thing, false);
  });
}

// ---- places

struct Places {
  const char *table, *group, *best, *worst;   // and either a list of things, or one in each row
  const char *things, *id, *count;
};
// A table with a single rank column uses it as best and worst alike, so each row stands for one
// place. An empty `things` means that the row names its one thing by `id` and `count`.
constexpr Places kPlaces[] = {{"pvp_awards", "pattern_id", "rank", "rank", "", "item_id", "cnt"},
                              {"big_pvp_awards", "pattern_id", "upper_rank", "lower_rank", "", "item_id", "item_count"},
                              {"cup_awards", "group", "rank_min", "rank_max", "cup_award_items", "", ""},
                              {"beginner_cup_awards", "group", "rank_min", "rank_max", "cup_award_items", "", ""},
                              {"challenge_cup_awards", "group", "rank_min", "rank_max", "cup_award_items", "", ""}};

struct Prize {
  int row = 0, worst = 0;
  std::map<std::pair<int, int>, int> counts;   // by kind and number
};
using Group = std::map<int, Prize>;            // by the best place that gets it

// In groups of campaigns, matches and wins stand in place of places.
std::set<int> GroupsOfCampaigns(const Sheets& sheets) {
  std::set<int> groups;
  for (auto& [name, sheet] : sheets)
    for (auto& column : sheet.header)
      if (column.ends_with("campaign_award_group")) ForEachRow(sheet, [&](int row) { groups.insert(sheet.Number(row, column)); });
  return groups;
}
std::map<int, Group> ReadGroups(const Sheet& sheet, const Places& places) {
  std::map<int, Group> groups;
  ForEachRow(sheet, [&](int row) {
    // Rows of a group with the same best place add up to one prize: two rows for place 1 with 1
    // and 2 of an item give 3. The maps sort the places, so rows may stand in any order.
    Prize& prize = groups[sheet.Number(row, places.group)][sheet.Number(row, places.best)];
    prize.row = row;
    prize.worst = sheet.Number(row, places.worst);
    auto things = ThingsIn(sheet.Cell(row, places.things));
    if (*places.id) things.push_back({0, sheet.Number(row, places.id), sheet.Number(row, places.count)});
    for (auto& thing : things) prize.counts[{thing.kind, thing.id}] += thing.count;
  });
  return groups;
}
void CheckGroup(const Sheet& sheet, const Places& places, const Group& group, const Complain& complain) {
  const Prize* above = nullptr;
  for (auto& [best, prize] : group) {
    // Places must follow without gap or overlap: after 2 to 3 comes 4, and a 5 is reported. The
    // first place has nothing above it and isn't checked.
    if (above && best != above->worst + 1)
      complain(sheet, prize.row, places.best, "it doesn't follow the place above, which ends with " + std::to_string(above->worst));
    // Only things that both places give are compared. With 10 of an item above and 20 below, the
    // complaint goes to the row above.
    if (above)
      for (auto& [thing, count] : prize.counts)
        if (const auto found = above->counts.find(thing); found != above->counts.end() && found->second < count)
          complain(sheet, above->row, *places.things ? places.things : places.count,
                   "the place below gets more of " + std::to_string(thing.second) + ": " + std::to_string(count));
    above = &prize;
  }
}

}  // namespace

void CheckPrizes(const Sheets& sheets, const Complain& complain) {
  Kinds kinds(sheets);
  for (auto& [name, sheet] : sheets) CheckKinds(sheet, kinds, complain);
  // Gathered from all sheets first, since any table may have a column that names such groups.
  const std::set<int> campaigns = GroupsOfCampaigns(sheets);
  for (auto& places : kPlaces)
    if (const Sheet* sheet = Find(sheets, places.table))
      for (auto& [id, group] : ReadGroups(*sheet, places)) if (!campaigns.contains(id)) CheckGroup(*sheet, places, group, complain);
}

}  // namespace game
