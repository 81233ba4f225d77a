#pragma once
// What phones and browsers ask the server over the web:
//
//   Wait({.url = server.files_address() + "/en/"}).body
//   SendCommand(server, "login", R"({"common":{...}})").body
#include <thread>

#include "engine/device/http.h"
#include "game/net/legacy/ciphers.h"
#include "game/net/network_manager.h"
#include "server/local_server.h"

namespace game::server {

inline engine::HttpReply Wait(engine::HttpRequest request) {
  request.authorities = NetworkManager::TrustedAuthorities();
  engine::HttpCall call(std::move(request));
  while (!call.done()) std::this_thread::sleep_for(std::chrono::milliseconds(1));
  return call.reply();
}
inline engine::HttpReply SendCommand(const LocalServer& server, const std::string& name, const std::string& body, const std::string& session = "") {
  const auto [key, sealed] = Network::Seal(body);
  return Wait({.url = server.commands_address() + "api/v100/" + name + "?session_id=" + session + "&key=" + engine::EscapeValue(key),
               .method = "POST", .body = sealed});
}

}  // namespace game::server
