#pragma once
// The older requests' server as a test wants it: it reads what comes, and answers with the next of the prepared replies.
#include <deque>

#include "engine/core/json.h"
#include "engine/device/files.h"
#include "game/net/legacy/ciphers.h"
#include "game/net/legacy/message.h"
#include "game/net/network_define.h"
#include "game/save/save_data.h"
#include "tests/game/net/peer.h"
#include "tests/support/http_server.h"

namespace testing_net {

// Answers from the moment on when a test has called Begin.
class Replies {
 public:
  struct Heard {
    std::string path, session, body;
  };
  std::vector<Heard> heard;   // read it while no request is under way
  bool HasHeard() {           // at any time
    std::lock_guard lock(mutex_);
    return !heard.empty();
  }

  void Begin() {
    game::Network::NetworkDefine::Setup();
    game::Network::NetworkDefine::URL_API_BASE = server_.url("/");
  }
  // `own` are the keys of the reply itself: "\"id\":7".
  static testing_device::Answer Reply(int code, const std::string& own = "", const std::string& common = "") {
    return {.body = "{\"result_code\":" + std::to_string(code) + ",\"time\":\"20261231 134428\",\"common\":{" + common +
                    "}" + (own.empty() ? "" : "," + own) + "}"};
  }
  void Answer(std::initializer_list<testing_device::Answer> all) {   // the last one stands for all that follow
    std::lock_guard lock(mutex_);
    answers_.assign(all);
  }

 private:
  static std::string Between(const std::string& text, const std::string& from) {
    const size_t at = text.find(from);
    return at == text.npos ? "" : text.substr(at + from.size(), text.find('&', at + 1) - at - from.size());
  }
  static std::string Readable(const std::string& escaped) {
    std::string text;
    for (size_t i = 0; i < escaped.size(); ++i)
      if (escaped[i] != '%') text += escaped[i];
      else text += static_cast<char>(std::stoi(escaped.substr(i + 1, 2), nullptr, 16)), i += 2;
    return text;
  }
  testing_device::Answer Next(const testing_device::Ask& ask) {
    std::lock_guard lock(mutex_);
    const std::string body = game::Network::Unseal({Readable(Between(ask.path, "?key=")), ask.body}, key_);
    heard.push_back({ask.path.substr(1, ask.path.find('?') - 1), Between(ask.path, "&session_id="), body});
    if (answers_.empty()) return {.status = 500};
    testing_device::Answer answer = answers_.front();
    if (answers_.size() > 1) answers_.pop_front();
    return answer;
  }
  const std::string key_ = engine::ReadFile("keys.local/requests.key").value_or("");
  std::mutex mutex_;
  std::deque<testing_device::Answer> answers_;
  testing_device::HttpServer server_{[this](const testing_device::Ask& ask) { return Next(ask); }};
};

struct LegacyTest : ClientTest, Replies {
  void SetUp() override {
    ClientTest::SetUp();
    Begin();
    game::SaveDataManager::Data() = {};
  }
  template <class M, class... A> std::shared_ptr<M> Wait(A&&... arguments) {
    auto message = std::make_shared<M>(std::forward<A>(arguments)...);
    RunFrames(Ask(message));
    return message;
  }
  // "get_badge "name":"value"": the path, and what stands behind that which all requests have in common.
  std::string BodyOf(std::shared_ptr<game::Network::Message> message) {
    Answer({Reply(1000)});
    heard.clear(), errors.clear();
    auto call = Ask(message);
    RunFrames([&] { return !errors.empty() || !call.running(); });
    const std::string& body = heard.at(0).body;
    const size_t end = body.find('}') + 1;
    return heard[0].path + " " + (body[end] == ',' ? body.substr(end + 1, body.size() - end - 2) : "");
  }
};

}  // namespace testing_net
