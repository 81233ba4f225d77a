// The pages that the game opens in its viewer: content/pages/en/news/1/index.html is /en/news/1/.
#include <algorithm>
#include <sstream>

#include "engine/device/files.h"
#include "game/data/string_format.h"
#include "server/web.h"

namespace game::server {
namespace {

// "data-from" of <tr data-from="12-24" data-to="01-02">; empty when the line has none.
std::string Attribute(std::string_view line, std::string_view name) {
  size_t at = line.find(std::string(name) + "=\"");
  if (at == line.npos) return {};
  std::string_view value = line.substr(at + name.size() + 2);
  return std::string(value.substr(0, value.find('"')));
}

// Days as month-day. A span may cross New Year.
bool IsWithin(const std::string& day, const std::string& from, const std::string& to) {
  if (from.empty()) return true;
  return from <= to ? from <= day && day <= to : from <= day || day <= to;
}

// "JP" or, for all others, "-JP". Cups differ from country to country, whatever the language.
bool IsFor(const std::string& country, const std::string& wanted) {
  return wanted.empty() || (wanted.starts_with('-') ? country != wanted.substr(1) : country == wanted);
}

struct Reader {
  std::string country, day;   // day: none sees rows of all days
};
struct Region {
  int id = 0, time_correction = 0;
  std::string country_code;
  FIELDS(id, time_correction, country_code)
};
int64_t TimeIn(const State& state, const std::string& country) {   // as clubs there have it; elsewhere, universal time
  for (const Region& region : state.tables.All<Region>("regions"))
    if (region.country_code == country) return state.Now() + 60 * region.time_correction;
  return state.Now();
}
std::string OnlyFor(const Reader& reader, std::string_view page) {
  std::string kept;
  while (!page.empty()) {
    std::string_view line = page.substr(0, page.find('\n') + 1);
    if (line.empty()) line = page;
    const bool is_time = reader.day.empty() || IsWithin(reader.day, Attribute(line, "data-from"), Attribute(line, "data-to"));
    if (is_time && IsFor(reader.country, Attribute(line, "data-country"))) kept += line;
    page.remove_prefix(line.size());
  }
  return kept;
}

// The next page shall know the country, too.
std::string WithCountryInLinks(std::string page, const std::string& language, const std::string& country) {
  const std::string link = "href=\"/" + language + "/";
  for (size_t at = 0; (at = page.find(link, at)) != page.npos;) {
    at = page.find('"', at + link.size());
    if (at == page.npos) break;
    page.insert(at, "?country=" + country);
  }
  return page;
}

std::string PageOf(std::string language, std::string path) {
  if (path.starts_with("contact/")) path = "contact";   // a code of the game may follow
  while (path.ends_with('/')) path.pop_back();
  return language + (path.empty() ? "" : "/" + path) + "/index.html";
}

struct Terms {
  std::string text;   // a heading, and lines below it
  FIELDS(text)
};
// Word for word what the game shows to whoever has to agree.
std::string TermsIn(const State& state, const std::string& language) {
  std::string page;
  for (const Terms& part : state.tables.All<Terms>("use_agreements", language)) {
    std::string kind = page.empty() ? "h1" : "h2";
    std::istringstream lines(Utility::WithLineBreaks(part.text));
    for (std::string line; std::getline(lines, line); kind = "p") page += "<" + kind + ">" + line + "</" + kind + ">\n";
  }
  return page;
}
void FillInTerms(std::string& page, const State& state, const std::string& language) {
  static constexpr std::string_view kPlace = "{{terms}}\n";
  if (const size_t at = page.find(kPlace); at != page.npos) page.replace(at, kPlace.size(), TermsIn(state, language));
}

// The game's own viewer takes whatever comes, and draws it in its own way.
bool IsBrowser(const WebAsk& ask) { return ask.Header("accept").find("text/html") != std::string::npos; }

// A browser without a country has that of its language.
WebReply SendPage(State& state, const std::string& language, const WebAsk& ask) {
  const std::string &path = ask.rest, country = ask.Value("country");
  auto file = engine::PathWithin(state.content + "/pages", PageOf(language, path));
  auto page = file ? engine::ReadFile(*file) : std::nullopt;
  if (!page) return WebReply::Missing();
  const bool is_code = country.size() == 2 && std::ranges::all_of(country, [](char c) { return c >= 'A' && c <= 'Z'; });
  Reader reader{.country = is_code ? country : language == "ja" ? "JP" : ""};
  if (path.starts_with("today")) reader.day = TimeText(TimeIn(state, reader.country)).substr(5, 5);
  FillInTerms(*page, state, language);
  page = OnlyFor(reader, *page);
  if (is_code) page = WithCountryInLinks(std::move(*page), language, country);
  return {.body = IsBrowser(ask) ? WholePage(state, "frame", language, {{"page", *page}}) : std::move(*page)};
}

WebReply SendPicture(State& state, const WebAsk& ask) {
  auto file = engine::PathWithin(state.content + "/art", ask.rest);
  return file ? WebReply::File(*file, "image/png") : WebReply::Missing();
}

const WebRoom english("/en/", [](State& state, const WebAsk& ask) { return SendPage(state, "en", ask); });
const WebRoom japanese("/ja/", [](State& state, const WebAsk& ask) { return SendPage(state, "ja", ask); });
const WebRoom front_door("/", [](State&, const WebAsk& ask) {
  if (!ask.rest.empty()) return WebReply::Missing();
  return WebReply::Go(ask.Header("accept-language").starts_with("ja") ? "/ja/" : "/en/");
});
// The game knows its languages by their numbers.
const WebRoom lost_password("/password/", [](State&, const WebAsk& ask) {
  return WebReply::Go(ask.Value("lang") == "1" ? "/ja/transfer-password/" : "/en/transfer-password/");
});
const WebRoom pictures("/art/", SendPicture);

}  // namespace
}  // namespace game::server
