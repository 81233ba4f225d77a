#include "game/ui/news/campaign_telop_scroll.h"

#include <gtest/gtest.h>

#include "engine/testing/player.h"
#include "engine/ui/text.h"

namespace game {

// Home begins anew with them each half hour, wherever one stands just then.
TEST(CampaignTelop, RestsWhereEachTextHasSlidInAlsoWhenOneWasJustPassing) {
  engine::Player player;
  auto& telop = *player.Show("News/Strip").GetBelow<CampaignTelopScroll>();
  const auto at = [&] { return telop.e_TelopText->object().placement().position.x; };
  telop.AddString("Two points for the price of one");
  telop.startTelop(0);
  player.RunSeconds(3);
  ASSERT_LT(at(), -100);
  telop.startTelop(0);
  player.RunSeconds(0.8);
  EXPECT_EQ(at(), 0);
}

}  // namespace game
