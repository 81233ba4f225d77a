#include "engine/testing/player.h"

#include <gmock/gmock.h>

#include "engine/device/files.h"
#include "engine/scene/templates.h"
#include "engine/ui/button.h"
#include "tests/engine/ui/controls.h"
#include "tests/support/errors.h"

namespace testing_ui {

// A folder with one scene and one template, and a player who looks at them.
struct Playing : testing::Test {
  TemporaryFolder folder;
  std::unique_ptr<Player> player;

  void SetUp() override {
    ForgetTemplates();
    Write("templates/Kit/Dialog", R"xml(
<Object name="Dialog" size="600 300"><Image/>
  <Object name="Words" at="0 60" size="500 60"><Text text="Shall we start?"/></Object>
  <Object name="Ok" at="0 -80" size="200 80"><Image/><Button/>
    <Object name="Label" size="100 40"><Text text="Yes"/></Object>
  </Object>
</Object>)xml");
    Write("scenes/Home", R"xml(<Object name="Home"><Canvas/>
  <Object name="Ok" size="100 80"><Image/><Button/></Object>
  <Object name="Aside" at="900 0"><Image/></Object>
</Object>)xml");
    player = std::make_unique<Player>(PlayerStart{.mode = Screen::Mode::Offscreen, .content = folder.path()});
  }
  void TearDown() override {
    player.reset();
    ForgetTemplates();
  }
  void Write(const std::string& path, std::string_view text) {
    ASSERT_FALSE(WriteFile(folder.path() + "/" + path + ".xml", text));
  }
  std::string Refusal(const std::function<void()>& act) {
    try {
      act();
    } catch (const std::runtime_error& e) {
      return e.what();
    }
    return "";
  }
};

TEST_F(Playing, TapsWhatCanBeReached) {
  player->Open("Home");
  int clicks = 0;
  auto* button = player->Find("Home/Ok").Get<Button>();
  button->click.Add(button, [&] { ++clicks; });
  player->Tap("Ok");
  EXPECT_EQ(clicks, 1);

  GameObject& dialog = player->Show("Kit/Dialog");
  auto* yes = player->Find("Dialog/Ok").Get<Button>();
  yes->click.Add(yes, [&] { dialog.Destroy(); });
  EXPECT_EQ(player->Read("Words"), "Shall we start?");
  EXPECT_THAT(Refusal([&] { player->Tap("Home/Ok"); }), testing::HasSubstr("is covered by Stage/Dialog(Clone)"));
  EXPECT_THAT(Refusal([&] { player->Tap("Aside"); }), testing::HasSubstr("outside the screen"));
  EXPECT_THAT(Refusal([&] { player->Tap("Cancel"); }), testing::HasSubstr("\n  Stage/Dialog(Clone)/Ok/Label"));
  EXPECT_THAT(Refusal([&] { player->Read("Aside"); }), testing::HasSubstr("no text"));
  EXPECT_THAT(Refusal([&] { player->Open("Nowhere"); }), testing::HasSubstr("Nowhere"));
  player->Tap("Label");
  EXPECT_TRUE(player->Until([&] { return !player->Sees("Dialog"); }, 2));
  player->Tap("Home/Ok");
  EXPECT_EQ(clicks, 2);
  EXPECT_THAT(testing_support::TakeErrors(), testing::ElementsAre(testing::HasSubstr("Nowhere.xml")));
}

TEST_F(Playing, SavesWhatThePlayerSees) {
  player->Show("Kit/Dialog");
  std::string png = folder.path() + "/seen.png";
  player->Save(png);
  EXPECT_GT(FileSize(png).value_or(0), 1000);
}

}  // namespace testing_ui
