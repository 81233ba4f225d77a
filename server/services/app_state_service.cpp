// Where everything is, and which versions hold. Asked before any login.
#include "proto/app_state.pb.h"
#include "server/call.h"
#include "server/master_files.h"

namespace game::server {
namespace {

struct Language {
  int id = 0;
  std::string language_code;
  FIELDS(id, language_code)
};
std::string LanguageCode(const Call& call, int id) {
  auto language = call.tables.Get<Language>("languages", id);
  return language ? language->language_code : "en";
}

void GetUrlRedirect(Call& call, const app_state::GetUrlRedirectRequest&, app_state::GetUrlRedirectResponse& reply) {
  const std::string& files = call.state.files_address;
  reply.set_api_url(call.state.calls_address);
  reply.set_asset_url(files + "/");
  reply.set_webview_url(files);
  reply.set_wayfarer_url(files + "/account/");
  reply.set_env("local");
}

void GetApplicationStatus(Call& call, const app_state::GetApplicationStatusRequest&,
                          app_state::GetApplicationStatusResponse& reply) {
  reply.set_newest_client_version(kNewestClientVersion);
  reply.set_lowest_client_version(kLowestClientVersion);
  reply.set_client_update_location(call.state.files_address + "/");
}

// Without names all tables are meant.
template <class Ask, class Reply>
void AddVersions(Call& call, const Ask& ask, const std::string& language, Reply& reply) {
  call.Aside([&] { MasterFiles(call.state); });   // the first who asks has them packed
  std::set<std::string> wanted(ask.master_data_name().begin(), ask.master_data_name().end());
  for (const PackedTable* table : MasterFiles(call.state)->In(language)) {
    if (!wanted.empty() && !wanted.contains(table->name)) continue;
    auto* version = reply.add_versions();
    version->set_data_name(table->name);
    version->set_file_url(call.state.files_address + "/tables/" + table->file);
    version->set_version(table->version);
    version->set_size(table->size);
  }
}

struct WebPage {
  int id = 0, url_type = 0, region_group = 0, division_id = 0, client_type = 0, time_zone_type = 0;
  std::string url, sta_url, start_at, end_at, title;
  FIELDS(id, url_type, region_group, division_id, client_type, url, sta_url, time_zone_type, start_at, end_at, title)
};

// The tables name the usual address of a server on this machine.
std::string Here(const Call& call, std::string url) {
  static const std::string kUsual = "http://127.0.0.1:8460";
  return url.starts_with(kUsual) ? url.replace(0, kUsual.size(), call.state.files_address) : url;
}

// The pages of these weeks. The game keeps them until it asks again.
template <class Reply> void AddPages(Call& call, const std::string& language, Reply& reply) {
  constexpr int kDay = 24 * 3600;
  const std::string yesterday = TimeText(call.now - kDay), soon = TimeText(call.now + 14 * kDay);
  for (const WebPage& page : call.tables.All<WebPage>("web_view_urls", language)) {
    if (page.end_at < yesterday || page.start_at > soon) continue;
    auto* row = reply.add_web_view_urls();
    row->set_id(page.id);
    row->set_url_type(page.url_type);
    row->set_region_group(page.region_group);
    row->set_division_id(page.division_id);
    row->set_client_type(page.client_type);
    row->set_url(Here(call, page.url));
    row->set_sta_url(Here(call, page.sta_url));
    row->set_time_zone_type(page.time_zone_type);
    row->set_start_at(page.start_at);
    row->set_end_at(page.end_at);
    row->set_title(page.title);
  }
}

struct Bundle {
  int id = 0, appli_version = 0;
  std::string download_file_common, download_file_ja, download_file_en;
  FIELDS(id, appli_version, download_file_common, download_file_ja, download_file_en)

  bool HasLanguages() const { return !download_file_ja.empty() && download_file_ja != "NULL"; }
  std::string Folder(const std::string& language) const { return HasLanguages() ? language : "common"; }
  const std::string& Name(const std::string& language) const {
    if (!HasLanguages()) return download_file_common;
    return language == "ja" ? download_file_ja : download_file_en;
  }
};
int VersionIn(const std::string& name) { return atoi(name.substr(name.rfind('_') + 1).c_str()); }   // "flag1_3": 3

// What the device still has to fetch of the pictures.
int64_t BytesToFetch(Call& call, const app_state::GetMasterPacksRequest& ask, const std::string& language) {
  std::map<int, int> held;
  for (auto& bundle : ask.asset_bundles()) held[bundle.fileid()] = bundle.versions();
  std::string quality = ask.asset_quality() == 1 ? "/high/" : "/normal/";
  int64_t bytes = 0;
  for (const Bundle& bundle : call.tables.All<Bundle>("assetbundles")) {
    const std::string& name = bundle.Name(language);
    auto found = held.find(bundle.id);
    if (bundle.appli_version < 0 || (found != held.end() && found->second == VersionIn(name))) continue;
    bytes += call.state.bundles.SizeOf("android/" + bundle.Folder(language) + quality + name + ".abundle");
  }
  return bytes;
}

void GetMasterVersions(Call& call, const app_state::GetMasterVersionsRequest& ask,
                       app_state::GetMasterVersionsResponse& reply) {
  std::string language = LanguageCode(call, ask.language_id());
  AddVersions(call, ask, language, reply);
  AddPages(call, language, reply);
}

void GetMasterPacks(Call& call, const app_state::GetMasterPacksRequest& ask, app_state::GetMasterPacksResponse& reply) {
  std::string language = LanguageCode(call, ask.language_id());
  AddVersions(call, ask, language, reply);
  AddPages(call, language, reply);
  for (const TablePack* pack : MasterFiles(call.state)->PacksIn(language)) {
    auto* row = reply.add_packs();
    row->set_fileurl(call.state.files_address + "/tables/" + pack->file);
    row->set_size(pack->size);
  }
  reply.set_assetbundle_dl_size(static_cast<int>(std::min<int64_t>(BytesToFetch(call, ask, language), INT32_MAX)));
}

const Service service("app_state.AppStateService", {
  {"GetUrlRedirect", GetUrlRedirect, For::AnyVersion},
  {"GetApplicationStatus", GetApplicationStatus, For::AnyVersion},
  {"GetMasterVersions", GetMasterVersions, For::Anyone},
  {"GetMasterPacks", GetMasterPacks, For::Anyone},
});

}  // namespace
}  // namespace game::server
