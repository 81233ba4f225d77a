#include "game/scenes/title/deep_links.h"

#include <gtest/gtest.h>

#include "engine/core/log.h"
#include "engine/device/device.h"
#include "engine/device/http.h"
#include "engine/device/link_door.h"
#include "engine/testing/player.h"

namespace game {

TEST(DeepLinks, AreReadInParts) {
  const Link link = Link::Read("longscarf://home/today?param=a%20b+c&empty=&flag&data%5Bme%5D=7&param=9#top");
  EXPECT_EQ(link.scheme, "longscarf");
  EXPECT_EQ(link.host, "home");
  EXPECT_EQ(link.query, "?param=a%20b+c&empty=&flag&data%5Bme%5D=7&param=9");
  const std::map<std::string, std::string> values{{"param", "a b c"}, {"empty", ""}, {"data[me]", "7"}};
  EXPECT_EQ(link.values, values);
  EXPECT_EQ(Link::Read("longscarf://?x=%2").values.at("x"), "%2");
  for (const char* none : {"", "longscarf", "://", "longscarf:tea"}) EXPECT_EQ(Link::Read(none).scheme, "") << none;
  EXPECT_EQ(Link::Read("https://a.b/c?d=" + engine::EscapeValue("&=# é%")).values.at("d"), "&=# é%");
}

TEST(DeepLinks, TellWhatStartedTheGameButNotTheLog) {
  engine::Player player;
  engine::Device::Set({});
  EXPECT_FALSE(UrlSchemeReceiver::IsReceivedUrlScheme());
  EXPECT_EQ(UrlSchemeReceiver::Url() + UrlSchemeReceiver::Host() + UrlSchemeReceiver::Query(), "");
  std::string log;
  engine::ListenToLog([&log](engine::LogLevel, std::string_view line) { log += line; });
  engine::DeviceSettings phone;
  phone.launch_url = "longscarf://gift?param=secret";
  engine::Device::Set(phone);
  EXPECT_TRUE(UrlSchemeReceiver::IsReceivedUrlScheme());
  EXPECT_EQ(UrlSchemeReceiver::Query(), "?param=secret");
  engine::ListenToLog({});
  EXPECT_NE(log.find("longscarf://gift"), log.npos);
  EXPECT_EQ(log.find("secret"), log.npos);
}

TEST(DeepLinks, NameTheWayBackIntoTheGame) {
  using DeepLinkCustomScheme::DeepLinkCustomSchemeManager;
  engine::Player player;
  EXPECT_EQ(DeepLinkCustomSchemeManager::RedirectAddress(), "");
  EXPECT_TRUE(DeepLinkCustomSchemeManager::Load());
  EXPECT_EQ(DeepLinkCustomSchemeManager::RedirectAddress(), "longscarf://");
}

TEST(DeepLinks, ReachTheGameThatRuns) {
  engine::Player player;
  engine::SetDataFolder(engine::DataFolder() + "/" + std::string(120, 'd'));   // longer than a socket's address
  EXPECT_FALSE(engine::LinkDoor::Hand("longscarf://nobody"));
  {
    const engine::LinkDoor door;
    EXPECT_TRUE(engine::LinkDoor::Hand("longscarf://" + std::string(9000, 'x'))) << "else a second game would open";
    EXPECT_TRUE(engine::LinkDoor::Hand("longscarf://kettle?on=1"));
    EXPECT_TRUE(player.Until([] { return engine::Device::LaunchUrl() == "longscarf://kettle?on=1"; }));
  }
  EXPECT_FALSE(engine::LinkDoor::Hand("longscarf://nobody"));
}

}  // namespace game
