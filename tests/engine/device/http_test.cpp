#include "engine/device/http.h"

#include <sys/resource.h>

#include <csignal>
#include <filesystem>

#include "engine/device/files.h"
#include "tests/engine/core/world.h"
#include "tests/support/http_server.h"

using namespace engine;
using namespace testing_device;
using testing_core::Frame;

namespace {

struct Http : testing_core::WorldTest {
  TemporaryFolder folder;
  const std::string file = DataFolder() + "/Caches/pack.zip";

  static void WaitFor(const std::function<bool()>& condition) {
    for (int frames = 0; !condition(); ++frames) {
      ASSERT_LT(frames, 10'000) << "it takes too long";
      Frame();
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
  }
  static HttpReply Get(HttpRequest request) {
    HttpCall call(std::move(request));
    WaitFor([&] { return call.done(); });
    return call.reply();
  }
  // Files in the folder of `file`, hidden ones too.
  std::vector<std::string> Left() const {
    std::vector<std::string> names;
    std::error_code none;
    for (auto& entry : std::filesystem::directory_iterator(DataFolder() + "/Caches", none))
      names.push_back(entry.path().filename());
    std::sort(names.begin(), names.end());
    return names;
  }
};

std::string Pack(size_t size) {
  std::string bytes(size, '\0');
  for (size_t i = 0; i < size; ++i) bytes[i] = char(i * 31 + i / 251);
  return bytes;
}

struct Screen : testing_core::Noisy {
  void Describe(Fields&) override;
  Step<> Load(std::string url) {
    HttpReply reply = co_await HttpCall({.url = url});
    testing_core::Say(reply.body);
  }
};
COMPONENT_NAMED("HttpScreen", Screen, testing_core::Noisy, tag)

}  // namespace

TEST_F(Http, SendsWhatWasAskedAndBringsTheReply) {
  HttpServer server([](const Ask& ask) {
    return Answer{.status = 201,
                  .headers = {{"X-Seen", ask.method + ask.path}},
                  .body = ask.body + "|" + ask.headers.at("x-club")};
  });
  const std::string body("to\0morrow", 9);
  const HttpReply reply =
      Get({.url = server.url("/clubs?x=1"), .method = "PUT", .headers = {{"X-Club", "Scarf"}}, .body = body});
  EXPECT_TRUE(reply.ok()) << reply.error;
  EXPECT_EQ(reply.status, 201);
  EXPECT_EQ(reply.headers.at("x-seen"), "PUT/clubs?x=1");
  EXPECT_EQ(reply.body, body + "|Scarf");
}

// However long the phone takes to get that far.
static Task<> Hear(std::shared_ptr<HttpCall> call) { co_await *call; }
TEST_F(Http, TellsNobodyBeforeTheCallThatAsksHasReturned) {
  HttpServer server([](const Ask&) { return Answer{}; });
  auto call = std::make_shared<HttpCall>(HttpRequest{.url = server.url()});
  while (!call->done()) std::this_thread::sleep_for(std::chrono::milliseconds(1));
  const Task<> heard = Hear(call);
  EXPECT_TRUE(heard.running());
  Frame();
  EXPECT_TRUE(heard.finished());
}

TEST_F(Http, RunsManyCallsSideBySide) {
  std::atomic<int> inside = 0;
  HttpServer server([&](const Ask& ask) {
    ++inside;
    while (inside < 30) std::this_thread::yield();   // none is answered before all have asked
    return Answer{.body = ask.path};
  });
  std::vector<HttpCall> calls;
  for (int i = 0; i < 30; ++i) calls.emplace_back(HttpRequest{.url = server.url("/" + std::to_string(i))});
  WaitFor([&] { return std::all_of(calls.begin(), calls.end(), [](auto& call) { return call.done(); }); });
  for (int i = 0; i < 30; ++i) EXPECT_EQ(calls[i].reply().body, "/" + std::to_string(i));
}

TEST_F(Http, ReachesThisMachineWhateverProxyThereIs) {
  setenv("http_proxy", "http://127.0.0.1:1", 1);
  HttpServer server([](const Ask&) { return Answer{.body = "here"}; });
  EXPECT_EQ(Get({.url = server.url("/")}).body, "here");
  unsetenv("http_proxy");
}

TEST_F(Http, TrustsOnlyWhomItShould) {
  const auto hello = [](const Ask&) { return Answer{.body = "hello"}; };
  const std::string authorities = DataFolder() + "/authorities.pem";
  ASSERT_FALSE(WriteFile(authorities, AuthorityAsPem("The league")));
  HttpServer good(hello, Identity{}), foreign(hello, {.authority = "Somebody"}), expired(hello, {.valid_days = -1}),
      other_host(hello, {.host = "example.com"});
  EXPECT_EQ(Get({.url = good.url(), .authorities = authorities}).body, "hello");
  EXPECT_EQ(Get({.url = good.url()}).fault, HttpFault::NotTrusted) << "the system's list doesn't know the league";
  for (auto* server : {&foreign, &expired, &other_host}) {
    const HttpReply reply = Get({.url = server->url(), .authorities = authorities});
    EXPECT_EQ(reply.fault, HttpFault::NotTrusted) << reply.error;
    EXPECT_EQ(reply.body, "");
  }
}

TEST_F(Http, FollowsRedirectionsButNotOutOfTheWeb) {
  const std::string authorities = DataFolder() + "/authorities.pem";
  ASSERT_FALSE(WriteFile(authorities, AuthorityAsPem("The league")));
  ASSERT_FALSE(WriteFile(DataFolder() + "/secret", "secret"));
  HttpServer target([](const Ask&) { return Answer{.body = "arrived"}; });
  std::string location = target.url();
  const auto elsewhere = [&](const Ask&) {
    return Answer{.status = 302, .headers = {{"Location", location}}, .body = "moved"};
  };
  HttpServer plain(elsewhere), secure(elsewhere, Identity{});
  EXPECT_EQ(Get({.url = plain.url()}).body, "arrived");
  EXPECT_EQ(Get({.url = plain.url(), .most_redirects = 0}).status, 302);
  EXPECT_FALSE(Get({.url = secure.url(), .authorities = authorities}).ok()) << "it would lose its protection";
  location = "file://" + DataFolder() + "/secret";
  const HttpReply reply = Get({.url = plain.url()});
  EXPECT_FALSE(reply.ok());
  EXPECT_EQ(reply.body, "");
}

TEST_F(Http, SaysWhatWentWrong) {
  HttpServer server([](const Ask& ask) {
    const std::string body(1'000, 'x');
    if (ask.path == "/stall") return Answer{.body = body, .stall_after = 10};
    if (ask.path == "/cut") return Answer{.body = body, .cut_after = 10};
    return Answer{.status = 404, .body = body};
  });
  std::string closed;
  { closed = HttpServer([](const Ask&) { return Answer{}; }).url(); }
  const struct { HttpRequest request; HttpFault fault; } cases[] = {
      {{.url = closed}, HttpFault::NoConnection},
      {{.url = server.url("/stall"), .stall_seconds = 0.3}, HttpFault::TimedOut},
      {{.url = server.url("/stall"), .total_seconds = 0.2}, HttpFault::TimedOut},
      {{.url = server.url("/cut")}, HttpFault::Broken},
      {{.url = server.url(), .most_bytes = 999}, HttpFault::TooLong},
      {{.url = "file:///etc/hostname"}, HttpFault::BadRequest},
      {{.url = server.url(), .headers = {{"X-Name", "a\r\nX-Admin: 1"}}}, HttpFault::BadRequest},
      {{.url = server.url(), .most_bytes = 1'000}, HttpFault::None},
  };
  for (auto& one : cases) {
    HttpRequest request = one.request;
    request.file = file;
    const HttpReply reply = Get(request);
    EXPECT_EQ(reply.fault, one.fault) << request.url << ": " << reply.error;
    EXPECT_EQ(reply.error.empty(), one.fault == HttpFault::None);
    EXPECT_FALSE(reply.ok());
    EXPECT_EQ(Left(), std::vector<std::string>{}) << request.url;
  }
}

TEST_F(Http, PutsAFileInItsPlaceOnlyWhenItIsWhole) {
  const std::string pack = Pack(3'000'000);
  std::atomic<size_t> stall_after = 1'500'000;
  HttpServer server([&](const Ask&) { return Answer{.body = pack, .stall_after = stall_after}; });
  ASSERT_FALSE(WriteFile(file, "the old pack"));
  HttpCall call({.url = server.url(), .file = file});
  EXPECT_EQ(call.progress(), 0.5) << "nothing is known yet";
  WaitFor([&] { return call.bytes() == 1'500'000; });
  EXPECT_EQ(call.progress(), 0.5);
  EXPECT_EQ(ReadFile(file), "the old pack");
  stall_after = std::string::npos;
  call = HttpCall({.url = server.url(), .file = file});   // in place of the one that stalls
  WaitFor([&] { return call.done(); });
  EXPECT_TRUE(call.reply().ok()) << call.reply().error;
  EXPECT_EQ(call.reply().body, "");
  EXPECT_TRUE(ReadFile(file) == pack);
  EXPECT_EQ(Left(), std::vector<std::string>{"pack.zip"});
}

TEST_F(Http, SaysThatTheDiskIsFull) {
  HttpServer server([](const Ask&) { return Answer{.body = Pack(100'000)}; });
  std::signal(SIGXFSZ, SIG_IGN);
  rlimit before;
  getrlimit(RLIMIT_FSIZE, &before);
  rlimit tiny{10'000, before.rlim_max};
  setrlimit(RLIMIT_FSIZE, &tiny);
  const HttpReply reply = Get({.url = server.url(), .file = file});
  setrlimit(RLIMIT_FSIZE, &before);
  EXPECT_EQ(reply.fault, HttpFault::NotWritten);
  EXPECT_EQ(Left(), std::vector<std::string>{});
}

TEST_F(Http, GoesOnWithAFileThatBrokeOff) {
  std::string pack = Pack(2'000'000), version = "\"one\"", ranges;
  size_t cut_after = 700'000, most_at_once = std::string::npos;
  int refuse = 0;
  HttpServer server([&](const Ask& ask) {
    Answer answer{.headers = {{"ETag", version}}, .body = pack, .cut_after = cut_after};
    const bool same = ask.headers.count("range") && ask.headers.at("if-range") == version;
    ranges += (ask.headers.count("range") ? ask.headers.at("range") : "all") + " ";
    if (refuse) return Answer{.status = refuse};
    if (!same) return answer;
    const size_t from = std::stoul(ask.headers.at("range").substr(6));
    if (from >= pack.size()) return Answer{.status = 416, .body = "no such range"};
    answer.status = 206;
    answer.body = pack.substr(from, most_at_once);
    answer.headers["Content-Range"] = "bytes " + std::to_string(from) + "-" +
                                      std::to_string(from + answer.body.size() - 1) + "/" + std::to_string(pack.size());
    return answer;
  });
  const HttpRequest request{.url = server.url(), .file = file, .resume = true};
  const auto expect_whole = [&](const char* asked) {
    const HttpReply reply = Get(request);
    EXPECT_TRUE(reply.ok()) << reply.error;
    EXPECT_TRUE(ReadFile(file) == pack);
    EXPECT_EQ(std::exchange(ranges, ""), asked);
    EXPECT_EQ(Left(), std::vector<std::string>{"pack.zip"});
    DeleteFile(file);
  };
  const auto break_off = [&] {
    cut_after = 700'000;
    EXPECT_EQ(Get(request).fault, HttpFault::Broken);
    cut_after = std::string::npos;
  };

  break_off();
  refuse = 503;
  EXPECT_EQ(Get(request).status, 503);
  refuse = 0;
  expect_whole("all bytes=700000- bytes=700000- ");

  break_off();
  most_at_once = 500'000;
  EXPECT_EQ(Get(request).fault, HttpFault::Broken) << "the server sent less than all the rest";
  EXPECT_FALSE(FileExists(file));
  most_at_once = std::string::npos;
  expect_whole("all bytes=700000- bytes=1200000- ");

  break_off();
  pack = Pack(1'800'000) + "changed meanwhile";
  version = "\"two\"";
  expect_whole("all bytes=700000- ");

  break_off();
  pack.resize(700'000);   // all of it was there already
  expect_whole("all bytes=700000- all ");
}

TEST_F(Http, WakesNobodyInAScreenThatHasClosed) {
  std::atomic<bool> answer = false;
  HttpServer server([&](const Ask& ask) {
    while (ask.path == "/slow" && !answer) std::this_thread::yield();
    return Answer{.body = ask.path};
  });
  auto& screen = GameObject::Root().AddChild("screen").Add<Screen>();
  auto& other = GameObject::Root().AddChild("other").Add<Screen>();
  Frame();
  testing_core::Said();
  screen.Load(server.url("/slow"));
  WaitFor([&] { return server.connections() == 1; });
  screen.object().Destroy();
  Frame();
  answer = true;
  testing_core::Said();
  auto step = other.Load(server.url("/other"));
  WaitFor([&] { return !step.running(); });
  const std::string said = testing_core::Said();
  EXPECT_NE(said.find("/other"), std::string::npos);
  EXPECT_EQ(said.find("/slow"), std::string::npos);
}

TEST_F(Http, LetsTheGameEndInTheMiddleOfADownload) {
  GTEST_FLAG_SET(death_test_style, "threadsafe");
  const auto end_now = [&] {
    static HttpServer server([](const Ask&) { return Answer{.body = Pack(50'000), .stall_after = 10'000}; });
    static std::vector<HttpCall> calls;   // outlives what carries it
    for (const std::string& into : {file, std::string()})
      calls.emplace_back(HttpRequest{.url = server.url(), .file = into});
    WaitFor([&] { return calls[0].bytes() == 10'000; });
    DeleteFolder(DataFolder());
    std::exit(0);
  };
  EXPECT_EXIT(end_now(), testing::ExitedWithCode(0), "^$");
}
