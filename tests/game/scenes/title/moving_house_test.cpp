// A club moves from one phone to another, whose owner has an account of his own.
#include <filesystem>

#include "game/data/data_define.h"
#include "game/data/manager_base.h"
#include "game/net/network_manager.h"
#include "game/save/local_login_data.h"
#include "game/scenes/title/nationality_window.h"
#include "game/ui/menu/menu_common.h"
#include "tests/game/scenes/title/stage.h"

namespace game {

struct MovingHouse : TitleTest {
  MovingHouse() : TitleTest(testing_support::DrawnForPictures()) {}
  const std::string old_phone = engine::DataFolder(), new_phone = old_phone + "/another phone";

  void Take(const std::string& phone) {
    player.Restart();
    engine::SetDataFolder(phone);
    for (IManagerBase* table : DataDefine::AllManager()) table->Clear();
    SaveDataManager::SetData({});
    LocalLoginDataManager::Load();
    OpenGame();
    NetworkManager::Instance().UpdateUUID();
    tour.GoToTitle();
  }
  void GoToAccount() {
    MenuCommon::Instance().OnButtonClickOthers(MenuCommon::SUBMENU_OTHERS_PANELS::OPTION);
    ASSERT_TRUE(Comes([] { return Tour::IsAt(SceneName::OTHERS); }));
    player.RunSeconds(0.6);
    player.Tap("Tabs/Account");
    player.RunSeconds(0.4);
  }
  void Write(const std::string& field, const std::string& text) {
    player.Tap(field);
    player.Type(text);
    player.Run();
  }
  void Look(const std::string& name) { testing_support::SavePicture(player, "moving_" + name); }
};

TEST_F(MovingHouse, LeadsFromTheOldPhonesSettingsToTheFirstMatchOnTheNewOne) {
  OpenGame();
  tour.GoToClub();
  tour.SendFirstScout();
  const int club = GameStateManager::mUserId();
  GoToAccount();
  Look("settings");
  const std::string number = player.Read("Account/Move/Value");
  player.Tap("Account/Move/Password");
  player.RunSeconds(0.5);
  Look("password");
  EXPECT_EQ(player.Read("PassSetting/Frame/Id"), number);
  Write("PassSetting/Frame/Password", "Harbour7");
  player.Tap("PassSetting/Frame/Ok");
  WaitForText("Your transfer password is set");

  Take(new_phone);
  player.Tap("Menu/DeviceChange");
  player.RunSeconds(0.3);
  Write("Frame/Id", number);
  Write("Frame/Password", "Harbour7");
  player.Tap("DeviceChange/Frame/Ok");
  WaitForText("Welcome home");
  player.Tap("Buttons/Ok");
  player.RunSeconds(0.5);
  tour.GoToTitle();
  tour.PressStart();
  const auto is_asked_to_sign_in = [] { return engine::Device::Asked().back().starts_with("OpenBrowser"); };
  ASSERT_TRUE(Comes(is_asked_to_sign_in));
  const std::string page = engine::Device::Asked().back().substr(12) + "&email=buyer@longscarf.test";
  engine::Device::OpenLink(tour.FillIn(page, "open", ""));
  ASSERT_TRUE(Comes([] { return Tour::IsAt(SceneName::TOP); }));
  EXPECT_EQ(GameStateManager::mUserId(), club);
  player.RunSeconds(0.5);
  tour.PlayFirstMatch();

  // An update of the game has found another place for its files meanwhile.
  std::filesystem::create_directory(old_phone + "/files");
  std::filesystem::rename(old_phone + "/Documents", old_phone + "/files/Documents");
  Take(old_phone);
  tour.PressStart();
  WaitForText("Your club has moved to another phone");
  Look("old_phone");
  player.Tap("Buttons/Ok");
  EXPECT_TRUE(Comes([this] { return player.Sees("Agreement"); })) << "the next club can begin";
}

}  // namespace game
