// What home tells and gives: presents, missions, news. With PICTURES=/some/folder its pictures stay there.
#include "engine/ui/canvas.h"
#include "game/scenes/top/top_banner.h"
#include "game/scenes/top/top_scene.h"
#include "server/database.h"
#include "tests/game/scenes/grown_club.h"

namespace game {

struct HomeNews : GrownClub {
  void ComeHome() {
    GoHome();
    TopScene::Instance()->e_panel->SetInteractable(true);   // as after the first match
  }
  // As if the club had done so much already. The server begins anew.
  void Did(std::map<int, int> deeds) {
    server.reset();
    for (auto& [type, times] : deeds)
      server::Database(folder.path() + "/server.db")
          .Run("REPLACE INTO deeds(user_id, type, cnt) VALUES(?, ?, ?)", GameStateManager::m_userId, type, times);
    Serve();
  }
  // A day later there is a new stamp, and what it brings.
  void ComeBackTheNextDay() {
    server->MoveClock(86400);
    TopScene::Instance()->ReceiveLoginBonus();
    ASSERT_TRUE(Comes([this] { return player.Sees("Frame/Ok"); }));
    for (; player.Sees("Frame/Ok"); player.RunSeconds(0.5)) {
      while (player.Sees("ItemGetEffect/Mask")) player.Tap("ItemGetEffect/Mask"), player.RunSeconds(0.3);
      player.Tap("Frame/Ok");
    }
    player.RunSeconds(1);   // on some days a page tells what is on
    ASSERT_TRUE(Comes([this] { return !player.Sees("WebViewDialog"); }));
  }
  TopBanner* InTheMiddle() const {
    const float middle = player.Find("Banners/View").WorldPosition().x;
    for (auto* banner : player.Find("Banners").AllBelow<TopBanner>(false))
      if (std::abs(banner->object().WorldPosition().x - middle) < 1) return banner;
    std::string at = "no banner at " + std::to_string(middle);
    for (auto* banner : player.Find("Banners").AllBelow<TopBanner>(false))
      at += " " + std::to_string(banner->ContentIndex()) + ":" + std::to_string(banner->object().WorldPosition().x);
    throw std::runtime_error(at);
  }
  void CloseMessage() {
    ASSERT_TRUE(Comes([this] { return player.Sees("MessageDialog/Frame"); }));
    player.RunSeconds(0.3);
    player.Tap("Buttons/Ok");
    player.RunSeconds(0.3);
  }
};

TEST_F(HomeNews, GivesOnePresentAndThenAllOfThem) {
  ComeHome();
  ComeBackTheNextDay();
  ASSERT_TRUE(Comes([this] { return player.Sees("Safe/Notices/Badge"); }));
  player.Tap("Safe/Notices");
  ASSERT_TRUE(Comes([this] { return player.Sees("Notice/Get"); }));
  Look("notices");
  player.Tap("Notice/Get");
  CloseMessage();
  EXPECT_TRUE(player.Sees("Notice/Content/Got"));
  Look("notices_one");
  player.Tap("Frame/All");
  CloseMessage();
  ASSERT_TRUE(Comes([this] { return player.Sees("Notice/Content/Got"); }));
  Look("notices_all");
  EXPECT_FALSE(player.Sees("Notice/Get"));
  player.Tap("Frame/Close");
  EXPECT_TRUE(Comes([this] { return !player.Sees("Safe/Notices/Badge"); }));
  EXPECT_EQ(engine::ErrorsLogged(), 0) << engine::LastError();
}

TEST_F(HomeNews, GivesTheRewardOfEachMissionThatIsDoneInTheirOrder) {
  ComeHome();
  Did({{4, 1}, {3, 1}, {2, 1}});
  TopScene::Instance()->Refresh();
  ASSERT_TRUE(Comes([this] { return player.Sees("Safe/Missions/Badge"); }));
  EXPECT_EQ(player.Read("Safe/Missions/Badge"), "3");
  player.Tap("Safe/Missions");
  Look("missions_first");
  for (const char* mission : {"Mind the window", "Round the corner", "How do you do"}) {
    ASSERT_TRUE(Comes([this] { return player.Sees("MissionNotice/Ok"); }));
    EXPECT_NE(player.Read("MissionNotice/Text").find(mission), std::string::npos) << player.Read("MissionNotice/Text");
    Look(std::string("missions_") + mission);
    player.Tap("MissionNotice/Ok");
    player.Run(2);
  }
  player.RunSeconds(0.5);
  EXPECT_FALSE(player.Sees("MissionNotice"));
  player.Tap("MissionWindow/Frame/Close");
  EXPECT_FALSE(player.Sees("Safe/Missions/Badge"));
  TopScene::Instance()->Refresh();
  player.RunSeconds(1);
  EXPECT_FALSE(player.Sees("Safe/Missions/Badge")) << "the server, too, knows that they were received";
  EXPECT_EQ(engine::ErrorsLogged(), 0) << engine::LastError();
}

TEST_F(HomeNews, LetsBannersPassAndOpensWhatTheyPromise) {
  ComeHome();
  ASSERT_TRUE(Comes([this] { return player.Sees("Banners/View"); }));
  player.RunSeconds(2);
  Look("banners");
  const auto now = [this] { return InTheMiddle()->ContentIndex(); };
  const int first = now();
  player.RunSeconds(7);
  EXPECT_EQ(now(), first + 1) << "by itself";
  player.Drag("Banners/View", {-120, 0});
  player.RunSeconds(1);
  EXPECT_EQ(now(), first + 2);
  player.Drag("Banners/View", {-20, 0});
  player.RunSeconds(1);
  EXPECT_EQ(now(), first + 2) << "a finger that hardly moved changes nothing";
  player.Drag("Banners/View", {300, 0});
  player.RunSeconds(1);
  Look("banners_turned");
  EXPECT_EQ(now(), first + 1);
  EXPECT_EQ(engine::ErrorsLogged(), 0) << engine::LastError();
}

}  // namespace game
