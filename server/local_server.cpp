#include "server/local_server.h"

#include "engine/device/files.h"
#include "server/chat_server.h"
#include "server/pace.h"
#include "server/rpc_server.h"
#include "server/sessions.h"
#include "server/web_server.h"

namespace game::server {

static std::string Made(const std::string& folder) {
  if (auto error = engine::MakeFolder(folder)) throw std::runtime_error(folder + ": " + error.message());
  return folder;
}

struct LocalServer::Parts {
  explicit Parts(const Options& options) : state(Made(options.data), options.content) {
    state.request_key = engine::ReadFile(options.keys + "/requests.key").value_or("");
    if (!options.tables.empty()) state.tables_folder = options.tables;
    Transaction starting(state.db);   // whoever calls already waits until the addresses are known
    Call call{state};
    AdoptPace(call);
    files.emplace(state, options.files_port);
    calls.emplace(state, options.calls_port);
    const WebServer::Proof proof{options.keys + "/server.pem", options.keys + "/server.key"};
    commands.emplace(state, options.commands_port, proof);
    chat.emplace(state, options.chat_port, proof);
    state.files_address = "http://127.0.0.1:" + std::to_string(files->port());
    state.calls_address = "localhost:" + std::to_string(calls->port());
    starting.Commit();
  }
  State state;
  std::optional<WebServer> files, commands;
  std::optional<RpcServer> calls;
  std::optional<ChatServer> chat;
};

LocalServer::LocalServer(const Options& options) : parts_(std::make_unique<Parts>(options)) {}
LocalServer::~LocalServer() = default;

std::string LocalServer::calls_address() const { return parts_->state.calls_address; }
std::string LocalServer::files_address() const { return parts_->state.files_address; }
std::string LocalServer::commands_address() const {
  return "https://127.0.0.1:" + std::to_string(parts_->commands->port()) + "/";
}
std::string LocalServer::chat_address() const {
  return "wss://127.0.0.1:" + std::to_string(parts_->chat->port()) + "/";
}
void LocalServer::Behave(Manner manner) {
  parts_->chat->Behave(manner);
  parts_->files->Behave(manner);
  parts_->commands->Behave(manner);
  parts_->calls->Behave(std::move(manner));
}
void LocalServer::EndSessions() { EndAllSessions(parts_->state); }
void LocalServer::MoveClock(int64_t seconds) { parts_->state.ahead += seconds; }
void LocalServer::RaiseClubs(int level) {
  Transaction change(parts_->state.db);
  constexpr int kPower = 520;   // of a side, with each level: parts of the game open by both
  parts_->state.db.Run("UPDATE users SET level = max(level, ?1), team_power = max(team_power, ?1 * ?2)", level, kPower);
  change.Commit();
}
void LocalServer::SendPresents(int item, int count) {
  Transaction change(parts_->state.db);
  constexpr int kBirthday = 26;   // among the reasons of presents
  parts_->state.db.Run("INSERT INTO presents(user_id, created_at, present_reason_id, target_type, target_value, cnt) "
                       "SELECT id, ?, ?, ?, ?, ? FROM users", parts_->state.Now(), kBirthday,
                       parts_->state.tables.Constant("TARGET_TYPE_ITEM"), item, count);
  change.Commit();
}

}  // namespace game::server
