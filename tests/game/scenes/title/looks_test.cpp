// The title's screens and questions on three phones, in both languages. With PICTURES=folder, `Look` saves them.
#include "game/data/tables/text_data_manager.h"
#include "tests/game/scenes/title/stage.h"
#include "tests/game/ui/dialogs/stage.h"

namespace game {

struct TitleLooks : TitleTest, testing::WithParamInterface<std::tuple<Phone, const char*>> {
  const Phone phone = std::get<0>(GetParam());
  const std::string language = std::get<1>(GetParam());
  TitleLooks() : TitleTest(std::get<0>(GetParam()).Mode(), "", std::get<0>(GetParam()).size) {}
  void Look(const std::string& name) {
    player.RunSeconds(0.5);
    if (auto* pictures = std::getenv("PICTURES"))
      player.Save(std::string(pictures) + "/" + name + "_" + language + "_" + phone.name + ".png");
  }
};

TEST_P(TitleLooks, FitThePhone) {
  engine::DeviceSettings device;
  device.languages = {language};
  engine::Device::Set(device);
  OpenGame();
  Look("logo");
  ASSERT_TRUE(Comes([&] { return !Told().empty(); }));
  Look("download");
  player.Tap("Yes");
  ASSERT_TRUE(Comes([&] { return Title().state() == TitleScene::State::TITLE; }));
  Look("title");
  player.Back();
  Look("quit");
  player.Tap("No");
  player.RunSeconds(0.5);
  player.Tap("ReDownload");
  Look("redownload");
  player.Tap("Yes");
  Look("quality");
  player.Tap("Left");
  ASSERT_TRUE(Comes([&] { return Told() == TextDataManager::Change("MSG_REDOWNLOADED_D_001"); }));
  Look("redownloaded");
  server->Behave({.refuse = ResultCode::Maintenance});
  player.Tap("Ok");
  player.RunSeconds(0.5);
  tour.PressStart();
  ASSERT_TRUE(Comes([&] { return !Told().empty(); }));
  Look("closed");
}
INSTANTIATE_TEST_SUITE_P(Phones, TitleLooks, testing::Combine(testing::ValuesIn(kPhones), testing::Values("en", "ja")),
                         [](auto& phone) {
                           return std::string(std::get<0>(phone.param).name) + "_" + std::get<1>(phone.param);
                         });

}  // namespace game
