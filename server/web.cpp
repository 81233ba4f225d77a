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

std::string WholePage(const State& state, const std::string& folder, const std::string& language, PageValues values) {
  const std::string pages = state.content + "/pages/";
  std::string page = engine::ReadFile(pages + folder + "/" + language + ".html").value_or("");
  values.insert(values.begin(), {"style", engine::ReadFile(pages + "style.css").value_or("")});
  for (auto& [name, value] : values) {
    const std::string place = "{{" + name + "}}";
    for (size_t at = 0; (at = page.find(place, at)) != page.npos; at += value.size()) page.replace(at, place.size(), value);
  }
  return page;
}
std::string Escaped(std::string_view text) {
  std::string escaped;
  for (char c : text) {
    if (std::isalnum(static_cast<unsigned char>(c)) || c & 0x80) escaped += c;
    else escaped += "&#" + std::to_string(int(c)) + ";";
  }
  return escaped;
}

}  // namespace game::server
