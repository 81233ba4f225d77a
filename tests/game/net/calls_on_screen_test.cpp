// What a player sees of a call to the server.
#include <thread>

#include "game/features.h"
#include "game/net/network_define.h"
#include "game/net/network_manager.h"
#include "game/net/start_requesters.h"
#include "server/local_server.h"
#include "tests/game/ui/dialogs/stage.h"

namespace game {

struct CallsOnScreen : DialogTest {
  engine::TemporaryFolder folder;
  server::LocalServer server{{.data = folder.path()}};
  void SetUp() override {
    Network::NetworkDefine::Setup();
    NetworkManager::Instance().mApiURL = server.calls_address();
  }
  void Ask() {
    auto call = game::Ask(std::make_shared<GetApplicationStatusApiRequester>(), true);
    EXPECT_TRUE(Manager().IsNetworkAccess());
    for (int wait = 0; call.running() && wait < 5'000; ++wait) {
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
      player->Run();
    }
    EXPECT_FALSE(Manager().IsNetworkAccess());
  }
};

TEST_F(CallsOnScreen, ShowWhyTheyFailedAndLeadToTheTitle) {
  std::string way;
  ask::scenes.begin_title = [&](TitleState, bool for_maintenance) { way = for_maintenance ? "closed" : "title"; };
  Ask();
  EXPECT_FALSE(Manager().IsExistErrorDialog());
  server.Behave({.refuse = ResultCode::Maintenance});
  Ask();
  EXPECT_TRUE(player->Read("Dialog_Text").ends_with("7")) << player->Read("Dialog_Text");
  Manager().CallAppliDialogBase("Shall we?", Type::YesNo, {});
  player->Tap("Ok");
  player->Run(3);
  EXPECT_EQ(way, "closed");
  EXPECT_FALSE(Manager().IsExistDialogAll()) << "they would lie over the title";
}

}  // namespace game
