#include "engine/device/web_address.h"

#include <algorithm>
#include <charconv>

namespace engine {

static std::string InSmallLetters(std::string_view text) {
  std::string small(text);
  for (char& c : small) if (c >= 'A' && c <= 'Z') c += 'a' - 'A';
  return small;
}
static int UsualPort(std::string_view scheme) {   // 0: none of the web
  if (scheme == "http" || scheme == "ws") return 80;
  return scheme == "https" || scheme == "wss" ? 443 : 0;
}
static bool IsHost(std::string_view host) {
  if (host.starts_with('[')) {
    host = host.substr(1, host.size() - 2);
    return !host.empty() && host.find_first_not_of("0123456789abcdef:.") == host.npos;
  }
  return !host.empty() && std::ranges::all_of(host, [](unsigned char c) {
    return c >= 128 || std::isalnum(c) || c == '-' || c == '.' || c == '_';
  });
}

std::optional<Site> SiteOf(std::string_view address) {
  const bool is_plain = std::ranges::none_of(address, [](unsigned char c) { return c <= ' ' || c == 127 || c == '\\'; });
  const size_t colon = address.find("://");
  if (!is_plain || colon == address.npos) return {};
  Site site{.scheme = InSmallLetters(address.substr(0, colon))};
  const int usual = UsualPort(site.scheme);
  std::string_view place = address.substr(colon + 3);
  place = place.substr(0, place.find_first_of("/?#"));
  site.host = InSmallLetters(place.substr(0, place.starts_with('[') ? place.find(']') + 1 : place.find(':')));
  if (!usual || !IsHost(site.host)) return {};
  place.remove_prefix(site.host.size());
  if (place.empty()) return site;
  const auto read = std::from_chars(place.data() + 1, place.data() + place.size(), site.port);
  const bool is_port = place[0] == ':' && read.ec == std::errc() && read.ptr == place.data() + place.size();
  if (!is_port || site.port <= 0 || site.port > 65535) return {};
  if (site.port == usual) site.port = 0;
  return site;
}

bool IsWebAddress(std::string_view address) {
  const auto site = SiteOf(address);
  return site && site->scheme.starts_with("http");
}

}  // namespace engine
