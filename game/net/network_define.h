#pragma once
// Which servers this run talks to, what the client calls itself, and how long it waits. Belongs to the main thread.
#include <functional>
#include <span>
#include <string>
#include <string_view>

#include "game/save/edition.h"

namespace game::Network {

enum class SERVER_TYPE { PRODUCTION, PRE_PRODUCTION, STAGING, OLD_STA, DEVELOP };
enum class CLIENT_EDITION { UNKNOWN, JQX_IOS, JQX_ANDROID, ORBELA_IOS, ORBELA_ANDROID, JQX_PC };

// The addresses themselves are settings of the build. Those of the web end in "/".
struct ServerEnv {
  std::string urlServer;          // base of the older web interface
  std::string grpcServer;         // a host, with ":port" if that isn't NetworkDefine::GRPC_PORT
  std::string wayfarerLoginURL;   // the partner's sign-in page
  SERVER_TYPE serverType = SERVER_TYPE::DEVELOP;
  std::string viewString;         // as developers see it in a list
  std::string assetUrl, webviewUrl, otherUrl;
  std::string env;
  std::string chatUrl;
  std::string amazonCognitoClientId, amazonCognitoRegionEndpoint;   // at the identity service, and its address
  std::string marketUrl;

  bool RequiresKeyNetworkForProduction() const { return serverType <= SERVER_TYPE::STAGING; }
};

struct NetworkDefine {
  static constexpr int GRPC_PORT = 5022;
  static constexpr std::string_view URL_API_VER = "api/v100/", API_PATH_V1 = URL_API_VER;
  static constexpr std::string_view USER_AGENT = "QZR";
  static constexpr std::string_view BASIC_PATH = "";
  static constexpr int CLIENT_TYPE = 2, CLIENT_TYPE_OLD = 2;   // Android
  static inline int CLIENT_VERSION = 3;
  static constexpr CLIENT_EDITION ClientEdition = CLIENT_EDITION::JQX_ANDROID;
  static constexpr PUBLISHER Publisher = PUBLISHER::QUILL;
  static constexpr APP_URL_SCHEME AppUrlScheme = APP_URL_SCHEME::QUILL;
  static constexpr int TIMEOUT_READ_WRITE = 30000, TIMEOUT_OPEN_STREAM = 10000;   // where the region has none
  static constexpr int LIMIT_SERVER_TIME_GAP = 120;   // seconds
  enum class OtherUrlDir { MIGRATE_PASSWARD_RESET };

  static void Setup();   // selects the production servers: first of all, before any call
  // Selects the environment with this base address, or one made for it. An empty address changes nothing.
  static void SetServerURL(const std::string& address);
  static std::span<const ServerEnv> SERVER_ENVS();
  static const ServerEnv& serverEnv();   // that of production until one was selected
  static void SetServerEnv(ServerEnv env);
  static inline std::string URL_SERVER, URL_API_BASE;   // follow the selection

  // Of the selected environment. The server may have told other addresses since: NetworkManager has those in use.
  static SERVER_TYPE ServerType() { return serverEnv().serverType; }
  static const std::string& GetServerURL() { return serverEnv().urlServer; }
  static const std::string& GetInitialApiUrl() { return serverEnv().urlServer; }
  static const std::string& GetInitialGrpcServer() { return serverEnv().grpcServer; }
  static const std::string& GetInitialAssetUrl() { return serverEnv().assetUrl; }
  static const std::string& GetInitialWebviewUrl() { return serverEnv().webviewUrl; }
  static const std::string& GetInitialWayfarerLoginURL() { return serverEnv().wayfarerLoginURL; }
  static const std::string& GetInitialOtherUrl() { return serverEnv().otherUrl; }
  static const std::string& GetInitialEnv() { return serverEnv().env; }
  static const std::string& GetInitialChatUrl() { return serverEnv().chatUrl; }
  static const std::string& GetInitialMarketUrl() { return serverEnv().marketUrl; }
  static const std::string& GetInitialAmazonCognitoClientId() { return serverEnv().amazonCognitoClientId; }
  static const std::string& GetInitialAmazonCognitoRegionEndpoint() { return serverEnv().amazonCognitoRegionEndpoint; }
  static bool IsRequiringKeyNetworkForProduction() { return serverEnv().RequiresKeyNetworkForProduction(); }
  static bool IS_TEST_SERVER() { return !IsRequiringKeyNetworkForProduction(); }
  static bool IS_STAGE_SERVER() { return IS_TEST_SERVER() && ServerType() == SERVER_TYPE::OLD_STA; }
  static bool IsEnableNetwork();                         // the phone is connected to anything at all
  static bool IsUsePackMasterServer() { return true; }   // master tables come in packs
  static int BUNDLE_VERSION();                           // of the installed app
  static std::string_view ContactCode();                 // by which the contact form knows the game

  static void SetupTimeOutValue();   // takes the region's own time-outs, once the tables are there
  static int GetTimeOutReadWriteTime();   // milliseconds
  static int GetTimeOutOpenStreamTime();

  static void GenerateOtherURL(OtherUrlDir page, const std::function<void(const std::string& address)>& then);
};

}  // namespace game::Network

namespace game {

template <> struct Carried<LabelAttribute, Network::NetworkDefine::OtherUrlDir> {   // below the address of other pages
  static inline const Listed<LabelAttribute, Network::NetworkDefine::OtherUrlDir> list{
      {Network::NetworkDefine::OtherUrlDir::MIGRATE_PASSWARD_RESET, {"password/password"}}};
};

}  // namespace game
