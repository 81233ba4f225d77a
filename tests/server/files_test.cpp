// What the server hands out over HTTP, fetched as the game fetches it.
#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <netinet/tcp.h>
#include <openssl/pem.h>
#include <openssl/x509.h>

#include "game/data/packing/packed_tables.h"
#include "game/save/cipher.h"
#include "proto/app_state.grpc.pb.h"
#include "server/tables.h"
#include "tests/server/phone.h"
#include "tests/server/web_calls.h"
#include "tests/support/held_port.h"
#include "tests/support/served_tables.h"

namespace game::server {
namespace {

using AppState = app_state::AppStateService::Stub;

struct Files : testing::Test {
  engine::HttpReply Fetch(const std::string& address, const std::string& to = {}) {
    return Wait({.url = address.starts_with("http") ? address : server->files_address() + address, .file = to, .resume = true,
                 .most_redirects = 0});
  }
  app_state::GetMasterPacksResponse Packs(int language, int held_version = 0) {
    app_state::GetMasterPacksRequest ask;
    app_state::GetMasterPacksResponse reply;
    ask.set_language_id(language);
    ask.set_asset_quality(2);
    if (held_version) {
      ask.add_asset_bundles()->set_fileid(1);
      ask.mutable_asset_bundles(0)->set_versions(held_version);
    }
    EXPECT_EQ(Phone(*server).Ask(&AppState::GetMasterPacks, ask, reply), ResultCode::Success);
    return reply;
  }
  engine::TemporaryFolder folder;
  const testing_support::HeldPort port;
  std::optional<LocalServer> server{std::in_place,
                                    Options{.data = folder.path() + "/server", .tables = ServedTables(), .files_port = port}};
};

TEST_F(Files, AreTheTablesOfTheAskedLanguage) {
  auto reply = Packs(2);
  const master::Version* items = nullptr;
  for (auto& version : reply.versions()) if (version.data_name() == "items") items = &version;
  ASSERT_TRUE(items);
  auto fetched = Fetch(items->file_url());
  ASSERT_TRUE(fetched.ok()) << fetched.error << fetched.status;
  EXPECT_EQ(int(fetched.body.size()), items->size());
  EXPECT_NE(Utility::DecodeMasterData(fetched.body).find("Brass button"), std::string::npos);
  ASSERT_GE(reply.packs_size(), 1);
  EXPECT_EQ(int(Fetch(reply.packs(0).fileurl()).body.size()), reply.packs(0).size());

  app_state::GetMasterVersionsRequest one;
  app_state::GetMasterVersionsResponse versions;
  one.add_master_data_name("regions");
  one.set_language_id(1);
  EXPECT_EQ(Phone(*server).Ask(&AppState::GetMasterVersions, one, versions), ResultCode::Success);
  ASSERT_EQ(versions.versions_size(), 1);
  EXPECT_NE(versions.versions(0).file_url().find("_ja"), std::string::npos);
}

// How many may wait to be let in. Whoever finds no place tries again after a second, and then after three.
static int PlacesAtTheDoor(int port) {
  for (int socket = 3; socket < 1024; ++socket) {
    int is_listening = 0;
    socklen_t size = sizeof is_listening;
    sockaddr_in name{};
    socklen_t length = sizeof name;
    if (getsockopt(socket, SOL_SOCKET, SO_ACCEPTCONN, &is_listening, &size) || !is_listening) continue;
    if (getsockname(socket, reinterpret_cast<sockaddr*>(&name), &length) || ntohs(name.sin_port) != port) continue;
    tcp_info info{};
    socklen_t much = sizeof info;
    if (!getsockopt(socket, IPPROTO_TCP, TCP_INFO, &info, &much)) return static_cast<int>(info.tcpi_sacked);
  }
  return 0;
}
TEST_F(Files, ComeToHundredsOfAsksAtOnce) {
  for (const std::string& address : {server->files_address(), server->commands_address()})
    EXPECT_GE(PlacesAtTheDoor(std::stoi(address.substr(address.find(':', 6) + 1))), 200) << address;
  std::vector<engine::HttpCall> calls;
  for (int i = 0; i < 200; ++i) calls.emplace_back(engine::HttpRequest{.url = server->files_address() + "/en/today/"});
  for (auto& call : calls) {
    while (!call.done()) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    ASSERT_TRUE(call.reply().ok()) << call.reply().error;
  }
}

// Cups go by the club's country, words by the reader's language, and the next page knows both.
TEST_F(Files, TellOfTheCupsOfTheClubsCountry) {
  struct Case { const char *page, *has, *has_not; };
  for (auto [page, has, has_not] : {Case{"/en/calendar/12/", "Long Evening Cup", "Heated Table Cup"},
                                    {"/en/calendar/12/?country=GB", "Long Evening Cup", "Heated Table Cup"},
                                    {"/en/calendar/12/?country=JP", "Heated Table Cup", "Long Evening Cup"},
                                    {"/ja/calendar/12/", "こたつカップ", "長い夜カップ"},
                                    {"/ja/calendar/12/?country=GB", "長い夜カップ", "こたつカップ"}}) {
    const std::string told = Fetch(page).body;
    EXPECT_NE(told.find(has), told.npos) << page;
    EXPECT_EQ(told.find(has_not), told.npos) << page;
  }
  EXPECT_NE(Fetch("/en/today/?country=JP").body.find("/en/calendar/?country=JP\""), std::string::npos);
  EXPECT_EQ(Fetch("/en/calendar/?country=J%22P").body.find("J\"P"), std::string::npos) << "nothing else gets into a page";
}

TEST_F(Files, IncludeThePagesThatTheGameIsToldOf) {
  auto reply = Packs(2);
  EXPECT_GT(reply.web_view_urls_size(), 10);
  EXPECT_LT(reply.web_view_urls_size(), 60) << "those of other years aren't needed";
  for (auto& page : reply.web_view_urls()) {
    std::string address = page.url();
    if (size_t at = address.find("<url>"); at != address.npos) address.replace(at, 5, server->files_address());
    if (size_t at = address.find("{0}"); at != address.npos) address.replace(at, 3, "1");
    EXPECT_TRUE(Fetch(address).ok()) << page.url();
  }
}

// The game's viewer draws them itself.
TEST_F(Files, AreWholePagesForABrowser) {
  for (const std::string language : {"en", "ja"}) {
    const std::string page = "/" + language + "/terms/", words = Fetch(page).body;
    const std::string whole = Wait({.url = server->files_address() + page, .headers = {{"Accept", "text/html,*/*;q=0.8"}}}).body;
    EXPECT_TRUE(words.starts_with("<h1>")) << words;
    EXPECT_NE(whole.find(words), whole.npos);
    EXPECT_NE(whole.find("lang=\"" + language), whole.npos);
    EXPECT_NE(whole.find("main {"), whole.npos) << "has its style";
    EXPECT_EQ(whole.find("{{"), whole.npos);
  }
}

struct Terms {
  std::string text;
  FIELDS(text)
};
TEST_F(Files, SayTheTermsAsTheGameDoes) {
  for (const std::string language : {"en", "ja"}) {
    const std::string page = Fetch("/" + language + "/terms/").body;
    const auto terms = Tables("content").All<Terms>("use_agreements", language);
    EXPECT_GT(terms.size(), 5u);
    for (const Terms& part : terms)
      EXPECT_NE(page.find("<p>" + part.text.substr(part.text.find("\\n") + 2) + "</p>"), page.npos) << part.text;
  }
}

// The game names its language by a number, and the address by a path of its own.
TEST_F(Files, HelpWhoeverHasLostHisTransferPassword) {
  for (auto [language, words] : {std::pair{1, "引き継ぎパスワード"}, {2, "transfer password"}, {9, "transfer password"}}) {
    const auto sent = Fetch("/password/password?lang=" + std::to_string(language));
    ASSERT_EQ(sent.status, 302);
    const auto page = Fetch(sent.headers.at("location"));
    EXPECT_TRUE(page.ok());
    EXPECT_NE(page.body.find(words), page.body.npos) << language;
  }
}

TEST(Keys, HoldOnComputersWhoseClockIsLate) {
  const std::unique_ptr<FILE, int (*)(FILE*)> file(fopen((Options().keys + "/server.pem").c_str(), "r"), fclose);
  ASSERT_TRUE(file);
  const std::unique_ptr<X509, void (*)(X509*)> certificate(PEM_read_X509(file.get(), nullptr, nullptr, nullptr), X509_free);
  time_t late = time(nullptr) - 7 * 86400;
  EXPECT_LT(X509_cmp_time(X509_get0_notBefore(certificate.get()), &late), 0);
}

TEST_F(Files, ShowOnlyTheDaysThatCount) {
  auto today = [&](int64_t time) {
    server->MoveClock(time - std::time(nullptr));
    std::string body = Fetch("/en/today/").body;
    server->MoveClock(std::time(nullptr) - time);
    return body;
  };
  std::string third_of_january = today(1799020800), june = today(1812067200);   // 2027-01-04, 2027-06-04
  EXPECT_NE(third_of_january.find("First Footprint Cup"), std::string::npos);
  EXPECT_NE(third_of_january.find("behind the plough"), std::string::npos) << "a span across New Year";
  EXPECT_EQ(june.find("First Footprint Cup"), std::string::npos);
  EXPECT_EQ(june.find("behind the plough"), std::string::npos);
}

// New Year's soup is served on the first of January, wherever that begins.
TEST_F(Files, TellOfTodayWhereTheClubIs) {
  constexpr int64_t kNewYear = 1830297600;   // 2028-01-01, by UTC
  struct Case { const char* page; int ahead; };   // in minutes
  for (auto [page, ahead] : {Case{"/en/today/", 0}, {"/en/today/?country=US", -300}, {"/ja/today/?country=IN", 330}, {"/ja/today/", 540}})
    for (const int hour : {-1, 1}) {
      const int64_t move = kNewYear - 60 * ahead + hour * 3600 - std::time(nullptr);
      server->MoveClock(move);
      EXPECT_EQ(Fetch(page).body.find("data-from=\"01-01\"") != std::string::npos, hour > 0) << page << ", " << hour;
      server->MoveClock(-move);
    }
}

TEST_F(Files, GoOnWhereTheyBrokeOff) {
  std::string bundle(3000000, 'b'), place = folder.path() + "/server/bundles/android/common/normal/flag1_3.abundle";
  for (size_t i = 0; i < bundle.size(); i += 1000) bundle[i] = static_cast<char>(i / 1000);
  ASSERT_FALSE(engine::WriteFile(place, bundle));
  std::string path = "/resources/ast/android/common/normal/flag1_3.abundle", to = folder.path() + "/flag1.ast";
  server->Behave({.bytes_per_second = 4000000});
  std::thread end([&] {
    std::this_thread::sleep_for(std::chrono::milliseconds(400));
    server.reset();
    server.emplace(Options{.data = folder.path() + "/server", .files_port = port});
  });
  std::string address = server->files_address() + path;
  EXPECT_FALSE(Fetch(address, to).ok());
  end.join();
  auto rest = Fetch(address, to);
  EXPECT_EQ(rest.status, 206);
  EXPECT_EQ(engine::ReadFile(to), bundle);
}

TEST_F(Files, OfBundlesAreMadeWhenTheyAreWanted) {
  const std::string table = *engine::ReadFile("content/tables/assetbundles.csv");
  const size_t at = table.find("\n1,") + 1;   // the bundle that `Packs` can say it holds
  std::string name = table.substr(at);
  name = name.substr(0, name.find(",NULL")).substr(name.find(",1,") + 3);
  const int64_t all = Packs(2).assetbundle_dl_size();
  const int64_t others = Packs(2, atoi(name.substr(name.rfind('_') + 1).c_str())).assetbundle_dl_size();
  EXPECT_GT(others, 10'000'000);
  for (std::string quality : {"normal", "high"}) {
    auto bundle = Fetch("/resources/ast/android/common/" + quality + "/" + name + ".abundle");
    ASSERT_TRUE(bundle.ok()) << name;
    EXPECT_EQ(int64_t(bundle.body.size()), all - others);
  }
}

TEST_F(Files, OfBundlesThatAreMissingAreForbidden) {
  EXPECT_EQ(Fetch("/resources/ast/android/en/normal/flag1_3.abundle").status, 403);
  for (auto path : {"/tables/%2e%2e/server.db", "/art/..%2f..%2fREADME.md", "/en/..%2f..%2fREADME.md"})
    EXPECT_FALSE(Fetch(path).ok()) << path;
}

}  // namespace
}  // namespace game::server
