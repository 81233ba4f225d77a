// The title's screens and questions on three phones. With PICTURES=folder all that a new player sees is saved there, in
// both languages.
#include "game/data/game_total_data_manager.h"
#include "game/data/tables/text_data_manager.h"
#include "tests/game/scenes/title/stage.h"
#include "tests/game/ui/dialogs/stage.h"

namespace game {

static const char* Pictures() { return std::getenv("PICTURES"); }
static std::vector<const char*> Languages() {   // other tests speak English
  return Pictures() ? std::vector{"en", "ja"} : std::vector{"ja"};
}

using PhoneAndLanguage = std::tuple<Phone, const char*>;
static std::string NameOf(const PhoneAndLanguage& look) {
  return std::string(std::get<Phone>(look).name) + "_" + std::get<const char*>(look);
}
static std::string FolderOf(const PhoneAndLanguage& look) {
  if (!Pictures()) return "";
  const std::string folder = Pictures() + ("/" + NameOf(look));
  engine::MakeFolder(folder);
  return folder;
}

struct TitleLooks : TitleTest, testing::WithParamInterface<PhoneAndLanguage> {
  TitleLooks() : TitleTest(std::get<Phone>(GetParam()).Mode(), FolderOf(GetParam()), std::get<Phone>(GetParam()).size) {}
  void Look(const std::string& name) {
    player.RunSeconds(0.5);
    tour.Look(name);
  }
};

TEST_P(TitleLooks, FitThePhone) {
  engine::DeviceSettings device;
  device.languages = {std::get<const char*>(GetParam())};
  engine::Device::Set(device);
  OpenGame();
  tour.GoToTitle();
  player.Back();
  Look("quit");
  player.Tap("No");
  player.RunSeconds(0.5);

  player.Tap("News");
  ASSERT_TRUE(Comes([&] { return player.Sees("WebViewDialog/Frame"); }));
  Look("news");
  player.Tap("WebViewDialog/Frame/Close");
  player.RunSeconds(0.5);

  player.Tap("ReDownload");
  Look("fetch_all_again");
  player.Tap("Yes");
  Look("which_pictures");
  player.Tap("Left");
  ASSERT_TRUE(Comes([&] { return Told() == TextDataManager::Change("MSG_REDOWNLOADED_D_001"); }));
  EXPECT_FALSE(GameTotalDataManager::GetInstance().AnyFileExists());
  EXPECT_EQ(SaveDataManager::Data().m_Resolution, 0) << "the fine ones";
  Look("all_gone");
  server->Behave({.refuse = ResultCode::Maintenance});
  player.Tap("Ok");
  player.RunSeconds(0.5);

  tour.PressStart();
  ASSERT_TRUE(Comes([&] { return !Told().empty(); }));
  Look("closed");
  server->Behave({});
  player.Tap("Ok");
  player.RunSeconds(0.5);
  if (Pictures()) tour.GoToClub();
}
INSTANTIATE_TEST_SUITE_P(Phones, TitleLooks, testing::Combine(testing::ValuesIn(kPhones), testing::ValuesIn(Languages())),
                         [](auto& look) { return NameOf(look.param); });

}  // namespace game
