// One's footballers as a page for the browser, which the game opens from its squad. A browser has no session with the game:
// on this machine, it is the club that has logged in last that looks.
#include <algorithm>

#include "server/web.h"

namespace game::server {
namespace {

struct Card {
  int id = 0, rarity_id = 0, position_id = 0, nationality_id = 0;
  std::string name;
  FIELDS(id, rarity_id, position_id, nationality_id, name)
};
struct Country {
  int id = 0;
  std::string name;
  FIELDS(id, name)
};

struct Line {
  MasterRow<Card> card;
  std::string name;   // that the player has given, or his own
  int level = 0;
  bool is_in_club_house = false;
};
std::vector<Line> LinesOf(State& state, int64_t club, const std::string& language) {   // the rarest first
  std::vector<Line> lines;
  for (Rows rows = state.db.Ask("SELECT footballer_id, level, in_club_house, own_name FROM footballers WHERE user_id = ? "
                                "ORDER BY level DESC, id", club); rows.Next();) {
    auto card = state.tables.Get<Card>("pc_footballers", int(rows.Int(0)), language);
    if (!card) continue;   // tables change
    const std::string given = rows.Text(3);
    lines.push_back({card, given.empty() ? card->name : given, int(rows.Int(1)), rows.Int(2) != 0});
  }
  std::ranges::stable_sort(lines, std::greater(), [](auto& line) { return line.card->rarity_id; });
  return lines;
}
std::string RowOf(const State& state, const Line& line, const std::string& language) {
  static constexpr const char* kPlaces[] = {"", "FW", "MF", "DF", "GK"};
  const auto country = state.tables.Get<Country>("nationalities", line.card->nationality_id, language);
  const auto cell = [](const std::string& text) { return "<td>" + Escaped(text) + "</td>"; };
  return "<tr class=\"yarn" + std::to_string(line.card->rarity_id) + (line.is_in_club_house ? " guest" : "") + "\">" +
         cell(kPlaces[std::clamp(line.card->position_id, 0, 4)]) + cell(line.name) + cell(country ? country->name : "") +
         cell(std::to_string(line.level)) + "</tr>\n";
}

WebReply ShowSquad(State& state, const WebAsk& ask) {
  if (!ask.rest.empty() && ask.rest != "/") return WebReply::Missing();
  const auto wanted = ask.headers.find("accept-language");
  const std::string language = wanted != ask.headers.end() && wanted->second.starts_with("ja") ? "ja" : "en";
  const Transaction reading(state.db);
  Rows club = state.db.Ask("/* all */ SELECT id, club_name FROM users ORDER BY played_at DESC LIMIT 1");
  std::string rows, name;
  if (club.Next()) {
    name = club.Text(1);
    for (const Line& line : LinesOf(state, club.Int(0), language)) rows += RowOf(state, line, language);
  }
  return {.body = WholePage(state, "inventory", language, {{"club", Escaped(name)}, {"who", rows.empty() ? "nobody" : "squad"}, {"rows", rows}})};
}

const WebRoom squad("/inventory/chara", ShowSquad);

}  // namespace
}  // namespace game::server
