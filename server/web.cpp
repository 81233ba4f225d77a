#include "server/web.h"

#include "engine/core/log.h"
#include "engine/device/files.h"
#include "server/watched.h"

namespace game::server {

using Room = std::function<WebReply(State&, const WebAsk&)>;
static std::map<std::string, Room, std::greater<>>& Rooms() {   // a longer path comes before its beginnings
  static std::map<std::string, Room, std::greater<>> all;
  return all;
}

WebRoom::WebRoom(std::string path, Room answer) { Rooms().emplace(std::move(path), std::move(answer)); }

WebReply WebReply::File(const std::string& path, std::string type, int missing) {
  if (!engine::FileExists(path)) return Missing(missing);
  return {.type = std::move(type), .file = path};
}

WebReply AnswerWeb(State& state, WebAsk ask) {
  for (auto& [path, answer] : Rooms()) {
    if (!ask.path.starts_with(path)) continue;
    ask.rest = ask.path.substr(path.size());
    try {
      const Watched watched;
      return answer(state, ask);
    } catch (const std::exception& e) {
      engine::LogError(ask.path, e.what());
      return WebReply::Missing(500);
    }
  }
  return WebReply::Missing();
}

}  // namespace game::server
