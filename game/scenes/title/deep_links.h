#pragma once
// Links that lead into the game: the scheme that they begin with, and the one that started it. They can hold the key of
// somebody's account, so the log gets no more than their scheme and host.
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "game/platform/singleton.h"

namespace game {

// "longscarf://home/today?param=7#top"
struct Link {
  std::string scheme, host, query;   // the query with its "?"
  std::map<std::string, std::string> values;   // of the query, readable again; the first one of each name
  static Link Read(std::string_view address);
};

namespace DeepLinkCustomScheme {

// As the links' configuration in the content has it.
struct DeepLinkingProtocol {
  std::string _scheme, _host, _path;
  FIELDS(_scheme, _host, _path)
};
struct GlobalConfiguration {
  std::vector<DeepLinkingProtocol> _deepLinkingProtocols;
  bool _initialized = false;
  FIELDS(_deepLinkingProtocols, _initialized)
};
struct DeepLinkCustomSchemeData {
  std::string _displayName;
  GlobalConfiguration _globalConfiguration;
  FIELDS(_displayName, _globalConfiguration)
};

class DeepLinkCustomSchemeManager : public TilkSingletonComponent<DeepLinkCustomSchemeManager> {
 public:
  static DeepLinkCustomSchemeManager& GetInstance() { return Instance(); }
  static bool IsExistInstance() { return IsInstance(); }
  static DeepLinkCustomSchemeData& Data() { return Instance().m_deepLinkCustomSchemeData; }
  static bool Load();                    // false, and no scheme, when the configuration can't be read
  static std::string RedirectAddress();  // where other services send the player back to; empty without a scheme
  void Describe(engine::Fields& fields) override;

 private:
  DeepLinkCustomSchemeData m_deepLinkCustomSchemeData;
};

}  // namespace DeepLinkCustomScheme

// The link that started the game or came last; all are empty without one.
struct UrlSchemeReceiver {
  static bool IsReceivedUrlScheme() { return !Scheme().empty(); }
  static std::string Url();
  static std::string Scheme();
  static std::string Host();
  static std::string Query();            // with its "?"
};

}  // namespace game
