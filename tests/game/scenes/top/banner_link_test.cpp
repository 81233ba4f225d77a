#include "game/scenes/top/banner_link.h"

#include <gtest/gtest.h>

#include "engine/device/device.h"
#include "engine/testing/player.h"

namespace game {

TEST(BannerLinks, LeadOutsideToPagesAloneAndInsideToTheMenu) {
  engine::Player player;
  const size_t before = engine::Device::Asked().size();
  for (const char* link : {"external://https://songs.example/", "external://file:///etc/hosts",
                           "external://external://tel:112", "CtoC_Counter", "ReturnToTitle", "Nowhere"}) {
    TopBannerData banner;
    banner.link = link;
    banner.end_at = "2999-12-31 23:59:59";
    FollowLink(banner);
  }
  const auto asked = engine::Device::Asked();
  ASSERT_EQ(asked.size(), before + 1);
  EXPECT_EQ(asked.back(), "OpenBrowser https://songs.example/");
}

}  // namespace game
