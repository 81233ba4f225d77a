#pragma once
// Whose an address is. Whoever decides what may travel to an address asks here, and gets an answer only where browsers
// and our own requests would go to the same place.
#include <optional>
#include <string>
#include <string_view>

namespace engine {

struct Site {
  std::string scheme, host;   // in small letters: "https", "example.org" or "[::1]"
  int port = 0;               // 0: the usual one of its scheme
  bool operator==(const Site&) const = default;
  bool IsThisMachine() const { return host == "localhost" || host == "127.0.0.1" || host == "[::1]"; }
};
// Of "http://...", "https://...", "ws://..." or "wss://...". None for all else, and for whatever may lead somewhere else
// than it seems to: with blanks or control characters, with a backslash, or with somebody's name before the host.
std::optional<Site> SiteOf(std::string_view address);

bool IsWebAddress(std::string_view address);   // of a page: http or https

}  // namespace engine
