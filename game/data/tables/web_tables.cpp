#include "game/data/tables/web_tables.h"

#include <algorithm>
#include <array>
#include <charconv>

#include "engine/core/fields.h"
#include "engine/device/http.h"
#include "engine/device/web_address.h"
#include "game/data/constants.h"
#include "game/data/game_time.h"
#include "game/save/save_data.h"

namespace game {

MASTER_TABLE(WebViewUrlDataManager)
MASTER_TABLE(ExternalSiteUrlDataManager, .name = "external_site_urls", .by_language = true)

// ---- filling addresses

namespace {

constexpr std::string_view kNothing = "null";

struct Place {
  std::optional<int> region_id, language_id, hometown_id;
  std::string_view nobody = kNothing;   // in place of who the player is
};
Place PlaceOf(const PageValues& values) {
  if (!values.club) return {};
  return {values.club->region_id, values.club->language_id, values.club->hometown_id};
}
Place PlaceOf(const SaveData* save, bool is_maintenance) {
  if (save && save->region_id >= 1 && save->m_languageID >= 1)
    return {save->region_id, save->m_languageID, save->m_HometownId, {}};
  const auto unknown = is_maintenance ? std::optional(-1) : std::nullopt;
  return {unknown, unknown, save ? std::optional(save->m_HometownId) : std::nullopt, {}};
}

std::string Text(std::optional<int> number) { return number ? std::to_string(*number) : std::string(kNothing); }

void ReplaceAll(std::string& text, std::string_view what, std::string_view with) {
  for (size_t at = 0; (at = text.find(what, at)) != text.npos; at += with.size()) text.replace(at, what.size(), with);
}

// Whether the page at this address may learn who the player is.
bool IsTrusted(std::string_view address, const PageValues& values) {
  const auto site = engine::SiteOf(address);
  const bool is_unseen = site && (site->scheme == "https" || (site->scheme == "http" && site->IsThisMachine()));
  return is_unseen && std::ranges::any_of(values.servers, [&](auto& server) {
    const auto ours = engine::SiteOf(server);
    return ours && ours->host == site->host && ours->port == site->port;
  });
}

// One placeholder without its brackets; none for what is no placeholder, which stays.
std::optional<std::string> ValueOf(std::string_view name, const PageValues& values, const Place& place,
                                   const PageArguments& arguments, bool with_secrets) {
  if (name == "region_id") return Text(place.region_id);
  if (name == "language_id") return Text(place.language_id);
  if (name == "client_type") return std::to_string(static_cast<int>(DataBasis::GetOsType()));
  if (name == "hometown_id") return Text(place.hometown_id);
  if (name == "xxxasd") return with_secrets && values.club ? values.user_id : std::string(place.nobody);
  if (name == "session_id") return with_secrets ? engine::EscapeValue(values.session_id) : std::string();
  if (name == "survey") return WebViewUrlData::getSurveyQuery();
  if (!name.starts_with("arg_")) return std::nullopt;
  size_t number = arguments.size();
  std::from_chars(name.data() + 4, name.data() + name.size(), number);
  if (number >= arguments.size() || name.substr(4) != std::to_string(number)) return std::nullopt;
  return arguments[number].value_or(std::string(kNothing));
}

// Once through the text, so that no value is taken for a placeholder.
std::string Filled(std::string_view text, auto value_of) {
  std::string filled;
  while (!text.empty()) {
    const size_t open = std::min(text.find('<'), text.size());
    filled += text.substr(0, open);
    text.remove_prefix(open);
    const size_t close = text.find('>');
    const auto value = close == text.npos ? std::nullopt : value_of(text.substr(1, close - 1));
    if (value) filled += *value;
    else filled += text.substr(0, 1);
    text.remove_prefix(value ? close + 1 : std::min<size_t>(1, text.size()));
  }
  return filled;
}

std::string FillAddress(std::string address, const PageValues& values, const Place& place,
                        const PageArguments& arguments) {
  ReplaceAll(address, "<url>", values.base);
  for (auto& [older, name] : {std::pair("{0}", "<session_id>"), {"{1}", "<xxxasd>"}}) ReplaceAll(address, older, name);
  auto fill = [&](bool with_secrets) {
    return Filled(address, [&](auto name) { return ValueOf(name, values, place, arguments, with_secrets); });
  };
  std::string open_form = fill(false);
  return IsTrusted(open_form, values) ? fill(true) : open_form;
}

}  // namespace

// ---- our own pages

// Support is reached as it is written, so that it works when nothing else does.
static const std::string* FixedAddress(const WebViewUrlData& page, const PageValues& values) {
  auto support = GameConstantDataManager::GetConstantData("URL_WEBVIEW_TYPE_SUPPORT");
  if (!support || page.url_type != support->intValue) return nullptr;
  return values.is_test_server ? &page.sta_url : &page.url;
}

bool WebViewUrlData::IsOkRegionGroup(const std::vector<int>& region_groups) const {
  return region_group == 0 || std::ranges::find(region_groups, region_group) != region_groups.end();
}
std::string WebViewUrlData::GetURL(const PageArguments& arguments) const {
  const PageValues values = PageValues::present();
  if (auto* address = FixedAddress(*this, values)) return *address;
  return FillAddress(url, values, PlaceOf(values), arguments);
}
std::string WebViewUrlData::GetURLbyReferenceSaveData(const SaveData* save, bool is_maintenance,
                                                      const PageArguments& arguments) const {
  const PageValues values = PageValues::present();
  if (auto* address = FixedAddress(*this, values)) return *address;
  return FillAddress(url, values, PlaceOf(save, is_maintenance), arguments);
}

std::string WebViewUrlData::getCsvDataComment() {
  std::string names;
  for (auto& field : engine::FieldsOf<WebViewUrlData>()) names.append(names.empty() ? "" : ",").append(field.name);
  return names;
}
static std::string Quoted(std::string_view text) {
  std::string quoted = "\"";
  for (char c : text) quoted.append(c == '"' ? 2 : 1, c);
  return quoted + '"';
}
std::string WebViewUrlData::getCsvData() const {
  std::string row;
  for (auto& field : engine::FieldsOf<WebViewUrlData>()) {
    std::string cell = engine::WriteText(field.In(this), *field.value);
    const bool is_free_text = field.name == "url" || field.name == "sta_url" || field.name == "title";
    row.append(row.empty() ? "" : ",").append(is_free_text ? Quoted(cell) : cell);
  }
  return row;
}

// Older saves have titles without quotes, so that one with commas goes on in the cells after it.
void WebViewUrlDataManager::MakeData(void* record, const CsvRow& row) const {
  ManagerBase::MakeData(record, row);
  auto& page = *static_cast<WebViewUrlData*>(record);
  for (int at = row.Column("title") + 1; at < row.grid().Width(row.number); ++at)
    page.title.append(",").append(row.grid().At(row.number, at));
}

WebViewUrlDataManager::WebViewUrlDataManager() : ManagerBase({.name = "web_view_urls", .by_language = true}) {
  m_UseApiDownloadLocalData = true;
}
void WebViewUrlDataManager::LocalSetup() {
  const std::string& text = SaveDataManager::Data().m_WebViewUrls;
  if (!text.empty()) localDataSetupCsv(text);
}
bool WebViewUrlDataManager::localDataSetupCsv(const std::string& text) { return Setup(text, 0); }

static bool IsMeantFor(const WebViewUrlData& page, int division_id, const std::vector<int>& region_groups,
                       int url_type, bool check_time) {
  return (page.division_id == 0 || page.division_id == division_id) && page.IsOkRegionGroup(region_groups) &&
         (page.client_type == 0 || page.client_type == static_cast<int>(DataBasis::GetOsType())) &&
         page.url_type == url_type &&
         (!check_time || GameTime::IsWithinTheTime(GameTime::TimeZoneType(page.time_zone_type), page.start_at,
                                                   page.end_at));
}
MasterRow<WebViewUrlData> WebViewUrlDataManager::GetUrlFromUrlType(int division_id,
                                                                   const std::vector<int>& region_groups, int url_type,
                                                                   bool check_time) {
  return First([&](auto& page) { return IsMeantFor(page, division_id, region_groups, url_type, check_time); });
}
std::vector<MasterRow<WebViewUrlData>> WebViewUrlDataManager::MakeList(int division_id,
                                                                       const std::vector<int>& region_groups,
                                                                       int url_type, bool check_time) {
  return Where([&](auto& page) { return IsMeantFor(page, division_id, region_groups, url_type, check_time); });
}

// ---- pages of others

std::string ExternalSiteUrlData::GetURL(const PageArguments& arguments) const {
  const PageValues values = PageValues::present();
  return FillAddress(url, values, PlaceOf(values), arguments);
}
std::string ExternalSiteUrlData::GetURLbyReferenceSaveData(const SaveData* save, bool is_maintenance,
                                                           const PageArguments& arguments) const {
  return FillAddress(url, PageValues::present(), PlaceOf(save, is_maintenance), arguments);
}

MasterRow<ExternalSiteUrlData> ExternalSiteUrlDataManager::GetUrlFromUrlType(int url_type) {
  return First([&](auto& site) { return site.url_type == url_type; });
}
std::vector<MasterRow<ExternalSiteUrlData>> ExternalSiteUrlDataManager::MakeList(int url_type) {
  return Where([&](auto& site) { return site.url_type == url_type; });
}

}  // namespace game
