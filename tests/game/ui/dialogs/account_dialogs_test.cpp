// Windows about where and how a club is played: its division, its transfer password, and whom to write to.
#include "engine/ui/input_field.h"
#include "game/data/tables/region_tables.h"
#include "game/net/legacy/requests/account.h"
#include "game/save/save_data.h"
#include "game/session/game_state_manager.h"
#include "game/ui/dialogs/choice_window.h"
#include "game/ui/dialogs/division_select_dialog.h"
#include "game/ui/dialogs/pass_setting.h"
#include "game/ui/web/web_contact_manager.h"
#include "tests/game/net/legacy/server_of_tests.h"
#include "tests/game/ui/dialogs/stage.h"

namespace game {

struct AccountDialogs : DialogTest {
  AccountDialogs() : DialogTest({.mode = testing_support::DrawnForPictures()}) {}
  testing_net::Replies server;
  void SetUp() override { server.Begin(); }
  bool Shows(const std::string& name) {
    return player->Until([&] { return player->Sees(name); }, 3000);
  }
};

TEST_F(AccountDialogs, LetThePlayerChooseAmongHisDivisions) {
  const DivisionUser here{.user_id = 7, .division_id = 1, .club_name = "Long Scarf", .level = 4, .played_at = "2026-12-30 12:00:00"};
  server.Answer({server.Reply(0, "\"user_list\":[" + engine::ToJson(here) + "],\"division_list\":[1,2],\"active_division_id\":1"),
                 server.Reply(0)});
  DivisionSelectDialog::Open(Listen());
  ASSERT_TRUE(Shows("Content/Panel"));
  Look("divisions");
  EXPECT_EQ(player->Read("Panel/Name"), "Long Scarf");
  player->Tap("Change");   // only the other division has it
  player->RunSeconds(0.5);
  player->Tap("Yes");
  ASSERT_TRUE(player->Until([&] { return !heard.empty(); }, 3000));
  EXPECT_EQ(heard, Pressed(DivisionSelectDialog::Result::OK));
  EXPECT_EQ(SaveDataManager::Data().division_id, 2);
  EXPECT_NE(server.heard.back().body.find("\"division_id\":2"), std::string::npos);
}

TEST_F(AccountDialogs, TakeOnlyAPasswordThatIsHardToGuess) {
  GameStateManager::mUserData.InitialData(std::make_shared<UserData>(UserData{.invitation_id = 100007919}));
  server.Answer({server.Reply(0, "\"terminal_changed_at\":\"\"")});
  PassSetting::Instance().object().SetActive(true);
  Look("pass_setting");
  EXPECT_EQ(player->Read("Frame/Id"), "100007919");
  EXPECT_FALSE(player->Sees("Description/Bar")) << "all of it can be read";
  for (const char* bad : {"harbour77", "Harbour", "Har bour7", "Harbour7!", "HARBOUR7", "Harbour7Harbour77"}) {
    PassSetting::Instance().e_InputField->SetText(bad);
    player->Tap("PassSetting/Frame/Ok");
    player->RunSeconds(0.5);
    EXPECT_TRUE(Manager().IsExistErrorDialog()) << bad;
    player->Tap("Buttons/Ok");
    player->RunSeconds(0.5);
  }
  EXPECT_TRUE(server.heard.empty());
  PassSetting::Instance().e_InputField->SetText("Harbour7");
  player->Tap("PassSetting/Frame/Ok");
  ASSERT_TRUE(Shows("Dialog_Text"));
  EXPECT_TRUE(player->Read("Dialog_Text").starts_with("Your transfer password is set: ********\n")) << "nobody reads it over a shoulder";
  EXPECT_FALSE(player->Sees("PassSetting/Frame"));
  GameStateManager::mUserData.ClearData();
}

TEST_F(AccountDialogs, ListThePagesOfThisRegion) {
  RegionDataManager::Instance().LocalSetup();
  const auto count = [&](bool is_title) {
    WebContactManager::Instance().ShowChoiceDialog(is_title);
    Look("web_contact");
    const int entries = engine::FindComponent<CustomChoiceWindow>()->e_ObjScrollArea->Children().size();
    player->Back();
    player->RunSeconds(0.3);
    return entries;
  };
  SaveDataManager::Data().region_id = 3;
  EXPECT_EQ(count(true), 2);
  EXPECT_EQ(count(false), 3);
  SaveDataManager::Data().region_id = 1;
  EXPECT_EQ(count(true), 4) << "Japan has two more";
}

}  // namespace game
