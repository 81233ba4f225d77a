#include "game/scenes/title/deep_links.h"

#include "engine/core/json.h"
#include "engine/core/log.h"
#include "engine/device/device.h"
#include "engine/device/files.h"
#include "engine/device/http.h"

namespace game {

Link Link::Read(std::string_view address) {
  Link link;
  const size_t colon = address.find("://");
  if (colon == address.npos) return link;
  address = address.substr(0, address.find('#'));
  link.scheme = address.substr(0, colon);
  std::string_view rest = address.substr(std::min(colon + 3, address.size()));
  link.host = rest.substr(0, rest.find_first_of("/?"));
  const size_t query = rest.find('?');
  if (query == rest.npos) return link;
  link.query = rest.substr(query);
  for (rest.remove_prefix(query + 1); !rest.empty();) {
    const std::string_view piece = rest.substr(0, rest.find('&'));
    rest.remove_prefix(std::min(piece.size() + 1, rest.size()));
    const size_t equals = piece.find('=');
    if (equals == piece.npos) continue;
    link.values.emplace(engine::Unescape(piece.substr(0, equals)), engine::Unescape(piece.substr(equals + 1)));
  }
  return link;
}

namespace DeepLinkCustomScheme {

COMPONENT(DeepLinkCustomSchemeManager, engine::Component)

bool DeepLinkCustomSchemeManager::Load() {
  DeepLinkCustomSchemeData read;
  const auto json = engine::ReadContent("links.json");
  const bool is_read = json && engine::FromJson(*json, read);
  if (!is_read) engine::LogError("links", "their configuration can't be read");
  Data() = is_read ? read : DeepLinkCustomSchemeData{};
  return is_read;
}
std::string DeepLinkCustomSchemeManager::RedirectAddress() {
  auto& protocols = Data()._globalConfiguration._deepLinkingProtocols;
  return protocols.empty() ? "" : protocols[0]._scheme + "://";
}

}  // namespace DeepLinkCustomScheme

static Link LaunchLink() {
  Link link = Link::Read(engine::Device::LaunchUrl());
  if (!link.scheme.empty()) engine::LogInfo("### UrlSchemeReceiver url: " + link.scheme + "://" + link.host);
  return link;
}
std::string UrlSchemeReceiver::Url() { return IsReceivedUrlScheme() ? engine::Device::LaunchUrl() : ""; }
std::string UrlSchemeReceiver::Scheme() { return LaunchLink().scheme; }
std::string UrlSchemeReceiver::Host() { return LaunchLink().host; }
std::string UrlSchemeReceiver::Query() { return LaunchLink().query; }

}  // namespace game
