#include "game/app/ahead.h"

#include <gtest/gtest.h>

#include "engine/core/world.h"
#include "game/net/network_manager.h"

namespace game {

static engine::Task<int> Answer(int answer) { co_return answer; }

TEST(Ahead, HoldsForTheNextScreenAlone) {
  Ahead<int> ahead;
  EXPECT_FALSE(ahead.Take().run()) << "nobody has asked";
  ahead.Keep(Answer(7));
  EXPECT_TRUE(ahead.IsAsked());
  EXPECT_TRUE(ahead.Take().finished());
  EXPECT_FALSE(ahead.Take().run()) << "whoever comes later asks again";

  ahead.Keep(Answer(7));
  Newness::EndAll();
  EXPECT_FALSE(ahead.Take().run()) << "there are new tables";
  ahead.Keep(Answer(7));
  NetworkManager::Instance().StartSession("another");
  EXPECT_FALSE(ahead.Take().run()) << "this is another session";
  NetworkManager::Instance().EndSession();
}

}  // namespace game
