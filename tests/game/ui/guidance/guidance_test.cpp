// What shows new players the next thing: covers with a hole, guides that come once, and what the assistant hands over.
#include "engine/core/fields.h"
#include "engine/ui/image.h"
#include "game/data/constants.h"
#include "game/data/tables/tutorial_tables.h"
#include "game/models/tutorial_footballers.h"
#include "game/net/network_define.h"
#include "game/save/save_data.h"
#include "game/ui/guidance/secretary_window.h"
#include "game/ui/guidance/simple_tutorial_manager.h"
#include "game/ui/guidance/spot_square.h"
#include "game/ui/guidance/tutorial_description_dialog.h"
#include "game/ui/guidance/tutorial_manager.h"
#include "game/ui/widgets/button_panel.h"
#include "tests/game/ui/dialogs/stage.h"
#include "tests/support/real_tables.h"

namespace game {

using engine::GameObject;

struct Guidance : DialogTest {
  Guidance() : DialogTest({.mode = testing_support::DrawnForPictures()}) {
    testing_support::SetUpTables();
    TextDataManager::Instance().LocalSetup();
    SaveDataManager::SetData({});
    Network::NetworkDefine::Setup();
  }
  static TutorialManager& Tutorial() { return TutorialManager::GetInstance(); }
  GameObject& AddButton(const char* name, engine::Vec2 at) {
    GameObject& button = player->Show("Kit/Primary");
    button.name = name;
    button.SetPosition(at);
    return button;
  }
  bool CanTap(const std::string& name) {
    try {
      return player->Tap(name), true;
    } catch (const std::runtime_error&) {
      return false;
    }
  }
};

TEST_F(Guidance, LetsATouchThroughOnlyInItsHole) {
  GameObject &left = AddButton("Scout", {-400, 100}), &right = AddButton("Shop", {300, 100});
  player->Run();
  Tutorial().SetMask(left);
  player->Run(2);
  Look("guidance_hole");
  EXPECT_TRUE(CanTap("Scout"));
  EXPECT_FALSE(CanTap("Shop"));
  Tutorial().SetMask(left, right, {1, 1}, true);   // up to the right one's left edge
  player->Run(2);
  EXPECT_FALSE(CanTap("Shop"));
  Tutorial().SetMask(left, right);
  player->Run(2);
  EXPECT_TRUE(CanTap("Shop"));
  Tutorial().EndMask();
  Tutorial().EndMask();
  EXPECT_FALSE(Tutorial().IsSetMask());
}

TEST_F(Guidance, CoversAllButTheHoleWhereverThatLies) {
  auto& square = *player->Show("Guidance/SpotSquare").Get<SpotSquare>();
  const struct {
    int x, y, width, height;
    engine::Vec2 left, right, up, down;
  } cases[] = {{0, 0, 200, 100, {700, 1000}, {700, 1000}, {200, 450}, {200, 450}},
               {0, 450, 200, 100, {700, 1000}, {700, 1000}, {200, 0}, {200, 900}},
               {-850, -480, 200, 100, {0, 1000}, {1550, 1000}, {200, 930}, {200, 0}}};
  for (auto& c : cases) {
    square.SetSpotPosition(c.x, c.y, c.width, c.height, false);
    player->Run();
    const engine::Vec2 sizes[] = {c.left, c.right, c.up, c.down};
    for (int i = 0; i < 4; ++i) EXPECT_EQ(square.e_Panel[i]->object().RectSize(), sizes[i]) << c.x << " " << i;
  }
}

TEST_F(Guidance, ShowsACopyOfTheOneButtonToPress) {
  GameObject& draw = AddButton("Draw", {0, 0});
  AddButton("Shop", {300, 200});
  player->Run();
  GameObject* copy = Tutorial().SetButton(draw);
  ASSERT_TRUE(copy);
  player->Run();
  Look("guidance_button");
  EXPECT_TRUE(CanTap(copy->name));
  EXPECT_FALSE(CanTap("Shop"));
  TutorialManager::EndAll();
  player->Run();
  EXPECT_TRUE(CanTap("Draw") && CanTap("Shop"));
}

TEST_F(Guidance, LocksWhatAStepDoesntWant) {
  using Flag = TutorialData::Define::EventFlag;
  auto& reached = SaveDataManager::Data().m_TutorialEventData;
  EXPECT_TRUE(TutorialManager::IsButtonDisable());
  const std::pair<Flag, int> open[] = {{Flag::V260_TUTORIAL_STATUS_SIGN_UP, 0},
                                       {Flag::V260_TUTORIAL_STATUS_CLUB_CUSTOMIZED, 1},
                                       {Flag::V260_TUTORIAL_STATUS_PLAY_GACHA, 0},
                                       {Flag::V260_TUTORIAL_STATUS_COMPLETE, BtnDisableData::Count}};
  for (auto [flag, count] : open) {
    reached.SetEventFlag(static_cast<int>(flag));
    const auto mask = TutorialManager::GetButtonDisableValue();
    EXPECT_EQ(std::ranges::count(mask, 0), count) << engine::EnumName(flag);
    if (count == 1) EXPECT_EQ(mask[static_cast<int>(TopButtons::SCOUT)], 0);
  }
  EXPECT_FALSE(TutorialManager::IsButtonDisable());
}

TEST_F(Guidance, ShowsAGuideOnceAndNotAgainAfterARestart) {
  using Mode = SimpleTutorialManager::Mode;
  std::string heard;
  const SimpleTutorialManager::Callback hear = {engine::kAlways, [&](Mode mode) { heard += SimpleTutorialManager::IsEnable(mode) ? "late " : "closed "; }};
  ASSERT_TRUE(SimpleTutorialManager::CheckShow(Mode::StartingMember, hear));
  player->Run(2);
  Look("guide");
  EXPECT_EQ(player->Read("Page"), "1/3");
  EXPECT_FALSE(player->Sees("Frame/Ok"));
  player->Tap("Next");
  player->Run();
  player->Back();
  player->Run(2);
  EXPECT_EQ(player->Read("Page"), "3/3");
  player->Tap("Frame/Ok");
  player->Run(2);
  EXPECT_EQ(heard, "closed ");
  EXPECT_FALSE(SimpleTutorialManager::CheckShow(Mode::StartingMember, hear));
  ASSERT_TRUE(SaveDataManager::Load());
  EXPECT_TRUE(SimpleTutorialManager::IsEnable(Mode::StartingMember));
  SimpleTutorialManager::Show(Mode::MAX, hear);
  EXPECT_EQ(heard, "closed ");
}

TEST_F(Guidance, KnowsWhoPlaysTheFirstMatchAndWhatStepsEarn) {
  const auto row = TutorialFootballerDataManager::AllDataToArray().front();
  const auto player = row->GetOwnedFootballerData();
  EXPECT_EQ(player->id, row->id);
  EXPECT_EQ(player->GetTotal(), row->IsGoalKeeper() ? row->GetNpcGoalKeeperTotalParam() : row->GetNpcFieldPlayerTotalParam());
  for (auto [items, count] : {std::pair{R"([{"send_to":1,"present_reason_id":2,"target_type":2,"target_value":3,"cnt":4}])", 1},
                              {R"([{"send_to":1}])", 0}, {"[7]", 0}, {"{}", 0}, {"", 0}})
    EXPECT_EQ(TutorialsData{.get_items = items}.GetAwardList().size(), count) << items;
}

TEST_F(Guidance, LeafsThroughThePictureBook) {
  TutorialDescriptionDialog::Open(Listen());
  player->Run(5);
  Look("picture_book");
  EXPECT_FALSE(player->Sees("Frame/Left"));
  for (int page = 0; page < 3; ++page) {
    EXPECT_FALSE(player->Sees("Frame/Ok")) << page;
    player->Tap("Frame/Right");
    player->RunSeconds(0.7);
  }
  EXPECT_FALSE(player->Sees("Frame/Right"));
  player->Tap("Frame/Ok");
  player->Run(2);
  EXPECT_EQ(heard, Pressed(TutorialDescriptionDialog::Result::OK));
}

TEST_F(Guidance, HandsOverFiveThingsAtATime) {
  const int item = GameConstantDataManager::Get("TARGET_TYPE_ITEM")->intValue;
  SecretaryWindow::Open("Mrs Penhale", "From all of us.", SecretaryWindow::ButtonType::OK,
                        SecretaryWindow::Awards(7, {item, 1003, 2}), Listen());
  player->Run(2);
  EXPECT_FALSE(player->Sees("Frame/Ok")) << "nothing has come yet";
  player->RunSeconds(1.6);
  Look("secretary_window");
  player->Tap("Frame/Ok");
  player->Run(2);
  EXPECT_FALSE(player->Sees("Frame/Ok")) << "the others are on their way";
  player->RunSeconds(1.6);
  player->Tap("Frame/Ok");
  player->Run(2);
  EXPECT_EQ(heard, Pressed(0));
}

}  // namespace game
