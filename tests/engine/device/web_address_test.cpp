// What decides where secrets may travel.
#include "engine/device/web_address.h"

#include <gtest/gtest.h>

namespace engine {

TEST(WebAddresses, TellWhoseTheyAre) {
  const std::pair<const char*, Site> cases[] = {
      {"https://scarf.test", {"https", "scarf.test", 0}},
      {"HTTPS://Scarf.Test:443/a@b?c=http://d#e", {"https", "scarf.test", 0}},
      {"http://localhost:8460/account/?x=1", {"http", "localhost", 8460}},
      {"http://scarf.test?a@b", {"http", "scarf.test", 0}},
      {"wss://127.0.0.1:8462/", {"wss", "127.0.0.1", 8462}},
      {"http://[::1]:80/", {"http", "[::1]", 0}},
      {"https://クラブ.test/", {"https", "クラブ.test", 0}}};
  for (auto& [address, site] : cases) EXPECT_EQ(SiteOf(address), site) << address;
  EXPECT_TRUE(SiteOf("http://LOCALHOST/")->IsThisMachine());
  EXPECT_FALSE(SiteOf("http://localhost.elsewhere.test/")->IsThisMachine());
  EXPECT_FALSE(IsWebAddress("wss://scarf.test/")) << "no page";
}

TEST(WebAddresses, ThatSomebodyElseWouldReadInAnotherWayAreNone) {
  for (const char* address :
       {"http://localhost:1@elsewhere.test/", "https://scarf.test@elsewhere.test", "https://scarf.test\\@elsewhere.test/",
        "https://elsewhere.test/\\..\\", "https://scarf.test%40elsewhere.test/", "https://scarf.test:80:81/", "https://scarf.test:/",
        "https://scarf.test:x/", "https://scarf.test:65536/", "https://scarf.test:-1/", "https://:443/", "https:///scarf.test",
        "https://", "https://a b/", "https://a\n.test/", "https://[::1/", "https://[]/", "https:scarf.test", "file:///etc/passwd",
        "javascript://scarf.test/%0aalert(1)", "scarf.test", ""})
    EXPECT_EQ(SiteOf(address), std::nullopt) << address;
}

}  // namespace engine
