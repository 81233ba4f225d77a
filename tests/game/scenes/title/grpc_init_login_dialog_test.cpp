#include "game/scenes/title/grpc_init_login_dialog.h"

#include "tests/game/ui/dialogs/stage.h"
#include "tests/support/pictures.h"

namespace game {

struct LoginDialog : DialogTest {
  LoginDialog() : DialogTest({.mode = testing_support::DrawnForPictures()}) {}
};

TEST_F(LoginDialog, TakesWhatFitsAndReportsItsButton) {
  auto& dialog = GrpcInitLoginDialog::Open(Listen());
  player->Run(2);
  Look("login_dialog");
  player->Tap("Mail");
  player->Type(std::string(200, 'a') + "😀");
  player->Tap("Password");
  std::string password;
  for (int i = 0; i < 65; ++i) password += "é";
  player->Type(password + "\n");
  EXPECT_EQ(dialog.GetInputMailAddress(), std::string(128, 'a'));
  EXPECT_EQ(dialog.GetInputPassword(), password.substr(0, 128));
  player->Tap("Ok");
  player->Run(2);
  EXPECT_EQ(heard, Pressed(GrpcInitLoginDialog::Result::OK));
  EXPECT_FALSE(Manager().IsExist(Kind::GrpcInitLogin));
}

}  // namespace game
