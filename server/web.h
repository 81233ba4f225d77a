#pragma once
// Files and pages over HTTP, for whoever registers them:
//
//   WebReply SendTable(State& state, const WebAsk& ask) { return WebReply::File(folder + ask.rest); }
//   const WebRoom tables("/tables/", SendTable);
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <string_view>

#include "game/net/result_code.h"
#include "server/state.h"

namespace game::server {

struct WebAsk {
  std::string method, path;                    // "/tables/items.enc", without what follows a "?"
  std::string rest;                            // "items.enc": what follows the room's own path
  std::map<std::string, std::string> values;   // of the address and of a form
  std::map<std::string, std::string> headers;  // names in small letters
  std::string body;
  bool is_secure = false;                      // came over TLS
  std::optional<ResultCode> refuse;            // a test wants it so
  std::string Value(const std::string& name) const { return Of(values, name); }
  std::string Header(const std::string& name) const { return Of(headers, name); }

 private:
  static std::string Of(const std::map<std::string, std::string>& all, const std::string& name) {
    auto found = all.find(name);
    return found == all.end() ? std::string() : found->second;
  }
};

struct WebReply {
  int status = 200;
  std::string type = "text/html; charset=utf-8", body;
  std::string file;       // sent in place of the body, also in parts
  std::string location;   // where the browser is sent instead
  bool is_logged = false; // by whoever answered

  static WebReply Missing(int status = 404) { return {.status = status}; }
  // A file that isn't there has the status `missing`.
  static WebReply File(const std::string& path, std::string type = "application/octet-stream", int missing = 404);
  static WebReply Go(std::string address) { return {.status = 302, .location = std::move(address)}; }
};

// Everything below a path. The longest path that fits answers. Not within a transaction.
struct WebRoom {
  WebRoom(std::string path, std::function<WebReply(State&, const WebAsk&)> answer);
};
WebReply AnswerWeb(State& state, WebAsk ask);

// A whole page for a browser: content/pages/account/en.html with what stands in {{...}} filled in, and the style that all of
// them share. Values go into it as they are, so that whatever somebody has written is escaped first.
using PageValues = std::vector<std::pair<std::string, std::string>>;
std::string WholePage(const State& state, const std::string& folder, const std::string& language, PageValues values);
std::string Escaped(std::string_view text);

}  // namespace game::server
