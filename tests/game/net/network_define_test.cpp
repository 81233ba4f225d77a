#include "game/net/network_define.h"

#include "game/net/command.h"
#include "game/net/network_manager.h"
#include "tests/game/net/peer.h"

namespace game::Network {

struct Environments : testing_net::ClientTest {};

TEST_F(Environments, AreFoundByTheirAddress) {
  EXPECT_FALSE(NetworkDefine::IS_TEST_SERVER());
  EXPECT_EQ(NetworkManager::Instance().mApiURL, NetworkDefine::serverEnv().grpcServer);
  EXPECT_TRUE(NetworkDefine::URL_API_BASE.ends_with("/api/v100/"));

  NetworkDefine::SetServerURL("");
  EXPECT_FALSE(NetworkDefine::IS_TEST_SERVER()) << "no address changes nothing";
  NetworkDefine::SetServerURL("????????");
  EXPECT_EQ(NetworkDefine::serverEnv().env, "custom");
  NetworkDefine::SetServerURL("https://scarf.example/");
  EXPECT_EQ(NetworkDefine::serverEnv().grpcServer, "grpc_server_domain");
  EXPECT_EQ(NetworkDefine::serverEnv().chatUrl, "https://scarf.example/");
  EXPECT_EQ(NetworkDefine::URL_API_BASE, "https://scarf.example/api/v100/");
  EXPECT_TRUE(NetworkDefine::IS_TEST_SERVER());
}

TEST_F(Environments, KeepTheirAddressWhenTheServerNamesNone) {
  NetworkManager& network = NetworkManager::Instance();
  network.SetURLRedirect("new.example", "a", "w", "p", "e");
  network.SetURLRedirect("", "asset", "web", "", "env");
  EXPECT_EQ(network.mApiURL, "new.example");
  EXPECT_EQ(network.mAssetURL, "asset");
  EXPECT_EQ(network.mWayfarerURL, "");
}

TEST_F(Environments, TakeTheRegionsTimeOuts) {
  EXPECT_EQ(NetworkDefine::GetTimeOutReadWriteTime(), 30000);
  EXPECT_EQ(NetworkDefine::GetTimeOutOpenStreamTime(), 10000);
  WaitAtMost(1500);
  EXPECT_EQ(NetworkDefine::GetTimeOutReadWriteTime(), 1500);
  EXPECT_EQ(NetworkDefine::GetTimeOutOpenStreamTime(), 1500);
}

TEST_F(Environments, NameOtherPages) {
  NetworkManager::Instance().mOtherURL = "https://pages.example:3003/";
  std::string address;
  NetworkDefine::GenerateOtherURL(NetworkDefine::OtherUrlDir::MIGRATE_PASSWARD_RESET,
                                  [&](auto& made) { address = made; });
  EXPECT_EQ(address, "https://pages.example:3003/password/password");
}

TEST(Commands, HaveAddresses) {
  const std::pair<Command, const char*> cases[] = {
      {Command::GetURLRedirect, "get_url_redirect"},
      {Command::GetUserItemStacks, "get_user_item_stacks"},
      {Command::GetZQUserProfile, "get_zq_user_profile"},
      {Command::GetPvPInfo, "get_pvp_info"},
      {Command::UseItemFootballerDelSkill, "use_item_footballer_del_skill"},
      {Command::GetUseItemFootballerDelSkill, "use_item_footballer_del_skill"},
      {Command::GetBigPvpMatchOpponent, "get_big_pvp_match_opponent"},
  };
  for (auto& [command, url] : cases) EXPECT_EQ(UrlAttributeExtensions::GetUrl(command), url);
  for (Command none : {Command::SavePvp1DayMatch, Command::GetPvp1DayEntry, Command::Kind, Command(152)})
    EXPECT_THROW(UrlAttributeExtensions::GetUrl(none), std::out_of_range);
}

}  // namespace game::Network
