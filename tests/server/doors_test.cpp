// What one caller can do to all others: nothing. Whatever he sends, however much, however slowly.
#include <gmock/gmock.h>
#include <netinet/in.h>
#include <openssl/ssl.h>
#include <sys/resource.h>
#include <sys/socket.h>
#include <sys/time.h>

#include "engine/core/json.h"
#include "engine/device/web_socket.h"
#include "game/models/chat_message.h"
#include "server/chat_talk.h"
#include "server/crowd.h"
#include "tests/server/phone.h"
#include "tests/server/web_calls.h"

namespace game::server {
namespace {

// A line to one of the server's web ports, for what no sound client says.
class Line {
 public:
  explicit Line(const std::string& address) {   // "https://127.0.0.1:8461/"
    const bool is_secure = address.starts_with("https");
    std::string place = address.substr(address.find("//") + 2);
    while (place.ends_with('/')) place.pop_back();
    bio_ = is_secure ? BIO_new_ssl_connect(context_) : BIO_new(BIO_s_connect());
    BIO_set_conn_hostname(bio_, place.c_str());
    EXPECT_EQ(BIO_do_connect(bio_), 1);
  }
  Line(Line&& other) noexcept : context_(std::exchange(other.context_, nullptr)), bio_(std::exchange(other.bio_, nullptr)) {}
  ~Line() {
    BIO_free_all(bio_);
    SSL_CTX_free(context_);
  }
  bool Say(const std::string& words) { return BIO_write(bio_, words.data(), int(words.size())) == int(words.size()); }
  void TakeLittle() {   // of what comes, before it is read; and nothing more after a while
    const int socket = int(BIO_get_fd(bio_, nullptr)), bytes = 4096;
    const timeval patience{.tv_sec = 5};
    setsockopt(socket, SOL_SOCKET, SO_RCVBUF, &bytes, sizeof bytes);
    setsockopt(socket, SOL_SOCKET, SO_RCVTIMEO, &patience, sizeof patience);
  }
  std::string Hear() {   // to its end
    std::string all;
    char some[4096];
    for (int count; (count = BIO_read(bio_, some, sizeof some)) > 0;) all.append(some, count);
    return all;
  }

 private:
  SSL_CTX* context_ = SSL_CTX_new(TLS_client_method());
  BIO* bio_ = nullptr;
};

struct Doors : testing::Test {
  std::vector<std::string> Web() const { return {server.files_address(), server.commands_address()}; }
  std::string Ask(const std::string& address, const std::string& head, const std::string& body = "") {
    Line line(address);
    line.Say(head + "\r\nHost: 127.0.0.1\r\n\r\n" + body);
    return line.Hear().substr(0, 12);
  }
  engine::WebSocket EnterChat() {
    engine::WebSocket room({.url = server.chat_address() + "PUBLIC_KWT", .headers = {{"Authorization", "Bearer " + phone.session}},
                            .authorities = NetworkManager::TrustedAuthorities()});
    while (room.state() == engine::WebSocket::State::Connecting) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    return room;
  }
  engine::TemporaryFolder folder;
  LocalServer server{{.data = folder.path() + "/server"}};
  Phone phone{server};
};

TEST_F(Doors, StandWhateverIsWrappedInWhat) {
  phone.Found();
  const std::string brackets(200'000, '['), deep = R"({"common":)" + brackets, deeper = R"({"AuthParameters":{"a":)" + brackets;
  for (const std::string& end : {std::string(), std::string(200'000, ']') + "}"}) {
    EXPECT_EQ(Wait({.url = server.files_address() + "/identity/InitiateAuth", .method = "POST", .body = deeper + end + "}"}).status, 400);
    EXPECT_NE(SendCommand(server, "login", deep + end).body.find("result_code"), std::string::npos);
  }
  EXPECT_TRUE(EnterChat().Send(brackets.substr(0, 4000)));
  EXPECT_EQ(phone.Ask(&user::UserService::Stub::GetMyData, {}), ResultCode::Success);
}

TEST_F(Doors, HearNothingOfWhatHasNoEndOrNoBusinessHere) {
  struct Case { const char *head, *status; };
  for (const std::string& address : Web()) {
    const std::string own = "POST /account/ HTTP/1.1\r\nContent-Length: 0\r\nOrigin: " + address.substr(0, address.find_last_not_of('/') + 1);
    EXPECT_EQ(Ask(address, own), "HTTP/1.1 200") << "its own page";
    for (auto [head, status] : {Case{"POST /account/ HTTP/1.1\r\nTransfer-Encoding: chunked", "HTTP/1.1 411"},
                                {"GET /en/ HTTP/1.1\r\nTransfer-Encoding: chunked", "HTTP/1.1 411"},
                                {"POST /account/ HTTP/1.1\r\nContent-Length: 1048577", "HTTP/1.1 413"},
                                {"POST /account/ HTTP/1.1\r\nContent-Length: 0\r\nOrigin: https://elsewhere.test", "HTTP/1.1 403"},
                                {"POST /account/ HTTP/1.1\r\nContent-Length: 0\r\nOrigin: http://127.0.0.1:1", "HTTP/1.1 403"},
                                {"POST /account/ HTTP/1.1\r\nContent-Length: 0\r\nOrigin: null", "HTTP/1.1 403"},
                                {"DELETE /en/ HTTP/1.1", "HTTP/1.1 405"}})
      EXPECT_EQ(Ask(address, head), status) << address << head;
  }
}

// Hundreds who never finish their request, beside one who wants a page.
TEST_F(Doors, AreOpenWhileOthersTakeTheirTime) {
  std::vector<Line> slow;
  for (const std::string& address : Web())
    for (int i = 0; i < 100; ++i) slow.emplace_back(address).Say("POST /account/ HTTP/1.1\r\nContent-Length: 9\r\n\r\nst");
  const auto before = std::chrono::steady_clock::now();
  EXPECT_TRUE(Wait({.url = server.files_address() + "/en/"}).ok());
  EXPECT_TRUE(Wait({.url = server.commands_address()}).ok());
  EXPECT_LT(std::chrono::steady_clock::now() - before, std::chrono::seconds(5));
}

// Somebody took all places that the system has for files and connections, for a moment.
TEST_F(Doors, OpenAgainWhenThereArePlaces) {
  Phone(server.calls_address(), "the neighbour's").Begin();
  std::this_thread::sleep_for(std::chrono::milliseconds(200));   // all has begun and rests: sanitizers need places, too
  sockaddr_in calls{.sin_family = AF_INET, .sin_port = htons(atoi(server.calls_address().c_str() + strlen("localhost:"))),
                    .sin_addr = {htonl(INADDR_LOOPBACK)}};
  const int caller = socket(AF_INET, SOCK_STREAM, 0);
  rlimit places{};
  getrlimit(RLIMIT_NOFILE, &places);
  const rlimit none{.rlim_max = places.rlim_max};
  setrlimit(RLIMIT_NOFILE, &none);
  EXPECT_EQ(connect(caller, reinterpret_cast<sockaddr*>(&calls), sizeof calls), 0);
  std::this_thread::sleep_for(std::chrono::milliseconds(50));
  setrlimit(RLIMIT_NOFILE, &places);
  close(caller);
  phone.patience_ms = 5000;
  EXPECT_EQ(phone.Begin(), ResultCode::Success);
}

TEST(Crowds, LetTheFirstGoWhenThereIsNoRoom) {
  Crowd crowd;
  std::vector<int> gone;
  const auto enter = [&](int who) { return crowd.Enter([&gone, who] { gone.push_back(who); }); };
  const int first = enter(1), second = enter(2);
  enter(3);
  crowd.Left(second);
  crowd.Grow(first, 4000 * Crowd::kUsual);
  EXPECT_THAT(gone, testing::ElementsAre(1)) << "also when it is he who takes the room";
  for (int i = 0; i < 4000; ++i) enter(4);
  EXPECT_THAT(gone, testing::ElementsAre(1, 3));
}

// ---- the chat

// Who stops listening is sent away before much is kept for him.
TEST_F(Doors, OfTheChatCloseBehindWhoDoesNotListen) {
  phone.Found();
  Phone sleeper(server, "0a1b2c3d-0000-4000-8000-000000000002");
  sleeper.Found();
  Line asleep("https" + server.chat_address().substr(3));
  asleep.TakeLittle();
  asleep.Say("GET /PUBLIC_KWT HTTP/1.1\r\nHost: 127.0.0.1\r\nUpgrade: websocket\r\nConnection: Upgrade\r\nSec-WebSocket-Version: 13\r\n"
             "Sec-WebSocket-Key: AAAAAAAAAAAAAAAAAAAAAA==\r\nAuthorization: Bearer " + sleeper.session + "\r\n\r\n");
  auto talker = EnterChat();
  size_t heard = 0;
  const auto hear = [&] {
    while (true) {
      if (auto text = talker.Receive()) return heard += text->size();
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
  };
  hear();   // what was said before
  for (int i = 0; i < 500; ++i) {
    ASSERT_TRUE(talker.Send(engine::ToJson(ChatMessage{.message = {std::string(297, '\1')}})));
    hear();
    server.MoveClock(1);
  }
  EXPECT_LT(asleep.Hear().size(), heard * 3 / 4) << "he would hear all of it";
}

TEST_F(Doors, OfTheChatCloseBehindWhoHasLeftTheGame) {
  phone.Found();
  auto room = EnterChat();
  ASSERT_EQ(phone.Ask(&user::UserService::Stub::AccountDelete, {}), ResultCode::Success);
  ASSERT_TRUE(room.Send(engine::ToJson(ChatMessage{.message = {"Still here"}})));
  const auto is_open = [&] { return room.state() == engine::WebSocket::State::Open; };
  for (int ms = 0; ms < 20'000 && is_open(); ++ms) std::this_thread::sleep_for(std::chrono::milliseconds(1));
  EXPECT_FALSE(is_open());
}

TEST(Talkers, MayWriteAsFastAsPeopleDo) {
  TalkingPace pace;
  int64_t waited = 0;
  for (int i = 0; i < 25; ++i) waited += pace.PauseOf(1, 1000 + waited).count();
  EXPECT_EQ(waited, 20) << "five at once, then one in each second";
  EXPECT_EQ(pace.PauseOf(2, 1000 + waited).count(), 0) << "others needn't wait for him";
  EXPECT_EQ(pace.PauseOf(1, 1000 + waited + 60).count(), 0);
}

}  // namespace
}  // namespace game::server
