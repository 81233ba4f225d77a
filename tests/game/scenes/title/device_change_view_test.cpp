#include "game/scenes/title/device_change_view.h"

#include "game/data/tables/text_data_manager.h"
#include "game/net/legacy/status_code.h"
#include "tests/game/scenes/change_club.h"
#include "tests/game/scenes/title/stage.h"
#include "tests/server/phone.h"
#include "tests/support/errors.h"
#include "tests/support/pictures.h"

namespace game {

struct DeviceChange : TitleTest {
  DeviceChange() : TitleTest(testing_support::DrawnForPictures()) {}
  void Open() {
    OpenGame();
    tour.GoToTitle();
    player.Tap("Menu/DeviceChange");
    player.RunSeconds(0.3);
  }
  void Write(const std::string& id, const std::string& password) {
    player.Tap("Frame/Id");
    player.Type(id);
    player.Tap("Frame/Password");
    player.Type(password);
    player.Run();
  }
  bool IsOpen() { return player.Sees("DeviceChange/Frame"); }
};

TEST_F(DeviceChange, AsksForBothAndExplainsEachRefusal) {
  Open();
  player.Tap("DeviceChange/Frame/Ok");
  player.Run(10);
  EXPECT_EQ(Told(), "") << "nothing is written yet";
  Write("100007919", "Harbour7");
  testing_support::SavePicture(player, "device_change");

  using Network::StatusCode;
  const std::pair<StatusCode, const char*> refusals[] = {
      {StatusCode::OWNER_NOT_FOUND, "MSG_CHANGEUSERTERMINALERROR_D_013"},
      {StatusCode::TERMINAL_CHANGE_USER_PASSWORD_NOT_SET, "MSG_CHANGEUSERTERMINALERROR_D_004"},
      {StatusCode::TERMINAL_CHANGE_USER_BANNED, "MSG_CHANGEUSERTERMINALERROR_D_009"},
      {StatusCode::TERMINAL_CHANGE_LIMIT_UUID, "MSG_CHANGEUSERTERMINALERROR_D_010"},
      {StatusCode::TERMINAL_CHANGE_LIMIT_INVITATION, "MSG_CHANGEUSERTERMINALERROR_D_011"},
      {StatusCode::TERMINAL_CHANGE_PASSWORD_ERROR_COUNT, "MSG_CHANGEUSERTERMINALERROR_D_013"},
      {StatusCode::TERMINAL_CHANGE_BLACKLIST, "MSG_ERROR_94"},
  };
  for (auto& [status, key] : refusals) {
    ASSERT_TRUE(IsOpen());
    server->Behave({.only = "change_user_terminal", .refuse = static_cast<ResultCode>(status)});
    player.Tap("DeviceChange/Frame/Ok");
    const std::string text = TextDataManager::Change(key);
    WaitForText(text.substr(0, text.find('{')));
    player.Tap("Buttons/Ok");
    player.RunSeconds(0.5);
  }
  EXPECT_FALSE(IsOpen()) << "the last one closes it";
  testing_support::TakeErrors();   // a server that merely says no leaves out when the club moved
}

TEST_F(DeviceChange, TellsWhenAClubOpensAgainAfterThreeWrongPasswords) {
  server::Phone old_phone(calls, "old phone");
  old_phone.Found();
  ChangeClub(*this, [&](server::Call& call) {
    call.db.Run("INSERT INTO transfers(user_id, salt, password) VALUES(?, 'salt', 'another')", old_phone.user);
  });
  Open();
  Write(std::to_string(old_phone.club.invitation_id()), "Harbour7");
  for (const char* words : {"The user ID or the password isn’t right", "The user ID or the password isn’t right",
                            "You can try again from ", "You can try again in 24 hours"}) {
    player.Tap("DeviceChange/Frame/Ok");
    WaitForText(words);
    testing_support::SavePicture(player, "device_change_refused");
    player.Tap("Buttons/Ok");
    player.RunSeconds(0.5);
  }
}

TEST_F(DeviceChange, ClosesWithTheBackKey) {
  Open();
  player.Back();
  player.RunSeconds(0.3);
  EXPECT_FALSE(IsOpen());
  EXPECT_EQ(Title().state(), TitleScene::State::TITLE);
}

}  // namespace game
