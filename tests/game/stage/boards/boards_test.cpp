// The boards over a match's scenes. PICTURES=/some/folder keeps what a player sees.
#include <gtest/gtest.h>

#include "engine/device/device.h"
#include "engine/motion/animator.h"
#include "engine/render/camera.h"
#include "engine/scene/templates.h"
#include "engine/testing/player.h"
#include "engine/ui/text.h"
#include "engine/ui/touch.h"
#include "game/data/tables/text_data_manager.h"
#include "game/stage/boards/ability_board.h"
#include "game/stage/boards/board_places.h"
#include "game/stage/boards/skill_board.h"
#include "game/stage/boards/success_rate.h"
#include "game/stage/cut_scene_camera.h"
#include "game/stage/stadium_manager.h"
#include "tests/game/render/avatar/cast.h"
#include "tests/support/pictures.h"

namespace game {

using engine::GameObject;
using engine::Ref;
using engine::Vec3;

struct Boards : testing::Test {
  void SetUp() override { TextDataManager::Instance().LocalSetup(); }
  engine::Player player{{.mode = engine::Screen::Mode::Offscreen}};
  GameObject& canvas = player.Show("Match/Boards");
  ShowingParameter& AddBoard(const char* name, const std::vector<ShowingParameter::Ability>& abilities, bool is_ours = true) {
    auto* board = engine::Create<ShowingParameter>(is_ours ? "Match/AbilityBoard" : "Match/TheirAbilityBoard", &canvas);
    board->Fill(name, abilities);
    return *board;
  }
};
static engine::Rect OnScreen(const GameObject& thing) {
  const engine::Rect own = thing.LocalRect();
  const engine::Vec2 low = engine::Touches::ToPixel(thing, {own.x, own.y}), high = engine::Touches::ToPixel(thing, {own.right(), own.top()});
  return {low.x, low.y, high.x - low.x, high.y - low.y};
}

TEST_F(Boards, ShowOneOfEachSideUntilItsTimeIsOver) {
  AbilityBoards boards;
  Ref first = &AddBoard("Okavale", {{"Finishing", "91"}, {"Kick power", "88"}, {"Kick accuracy", "84"}, {"Speed", "70"}});
  EXPECT_TRUE(boards.Add(*first, true));
  EXPECT_FALSE(canvas.FindBelow("Row4"));
  player.RunSeconds(0.7);
  EXPECT_FALSE(boards.Add(AddBoard("Okavale", {{"Finishing", "92"}, {"Kick power", "88"}, {"Kick accuracy", "84"}}), true));
  player.RunSeconds(1);
  EXPECT_TRUE(first) << "its time began anew";
  Ref theirs = &AddBoard("Garnoch", {{"Defence", "79"}}, false), second = &AddBoard("Ferrowby", {{"Speed", "70"}});
  EXPECT_TRUE(boards.Add(*theirs, false));
  EXPECT_TRUE(boards.Add(*second, true));
  player.Run();
  EXPECT_FALSE(first) << "another one of that side";
  EXPECT_TRUE(theirs);
  boards.RemoveOld();
  player.RunSeconds(0.7);
  EXPECT_TRUE(theirs);
  boards.RemoveOld();
  player.Run();
  EXPECT_FALSE(theirs || second);
}

TEST_F(Boards, HoldASkillThatShowsTwice) {
  auto show = [&](const char* skill, GameObject& who) {
    auto* board = engine::Create<ShowingParameterKai>("Match/SkillBoard", &canvas);
    board->DrawBoard({.footballer = &who, .name = skill});
    return Ref(board);
  };
  GameObject &one = canvas.AddChild("One"), &other = canvas.AddChild("Other");
  auto first = show("Cold Volley", one);
  player.RunSeconds(0.8);
  auto again = show("Cold Volley", one);
  player.RunSeconds(1.5);
  EXPECT_FALSE(again);
  EXPECT_TRUE(first) << "it stays longer";
  player.RunSeconds(0.7);
  EXPECT_FALSE(first);
  auto below = show("Cold Volley", one), lower = show("Cold Volley", other);
  EXPECT_LT(lower->object().placement().position.y, below->object().placement().position.y);
}

TEST_F(Boards, ShowTheirEmblemBesideANotch) {
  SetUpCast();
  engine::Screen::Resize(2400, 1080);
  for (int notch : {0, 100, 135}) {
    engine::Device::Set({{.safe_area = {.left = notch, .right = notch}}});
    for (const char* file : {"Match/SkillBoard", "Match/SkillBoardSecond", "Match/TheirSkillBoard", "Match/TheirSkillBoardSecond"}) {
      const std::string name = file;
      engine::Create<ShowingParameterKai>(file, &canvas)->DrawBoard({.name = name, .emblem = 60012,
                                                                     .is_ours = !name.starts_with("Match/Their"), .is_second = name.ends_with("Second")});
    }
    player.RunSeconds(0.5);
    testing_support::SavePicture(player, "notch" + std::to_string(notch));
    const engine::Rect usable = engine::Screen::SafeArea();
    for (auto* board : canvas.AllBelow<ShowingParameterKai>()) {
      const engine::Rect emblem = OnScreen(board->eEmblem->object()), name = OnScreen(board->paramType->object());
      const float hidden = std::max(usable.x - emblem.x, emblem.right() - usable.right());
      const bool is_small = emblem.width < 100;   // its field is narrower than the widest notch
      EXPECT_LT(hidden, is_small ? emblem.width / 2 : 1) << board->paramType->text << " with a notch of " << notch;
      EXPECT_TRUE(board->IsOurs() ? emblem.right() <= name.x : name.right() <= emblem.x) << board->paramType->text;
    }
    player.RunSeconds(1.5);
  }
  engine::Device::Set({});
}

TEST_F(Boards, RollToANewEdge) {
  auto* rate = canvas.GetBelow<SuccessRateController>();
  rate->UpdateTheNumber(99);   // nobody sees it
  rate->Activate();
  rate->UpdateTheNumber(30);
  player.RunSeconds(0.5);
  EXPECT_EQ(player.Read("Number"), "+30");
  rate->UpdateTheNumber(60);
  player.RunSeconds(0.22);
  const int number = std::stoi(player.Read("Number"));
  EXPECT_TRUE(number > 35 && number < 55) << number;
  rate->UpdateTheNumber(-36);
  player.RunSeconds(0.5);
  EXPECT_EQ(player.Read("Number"), "−36");
}

TEST_F(Boards, AreReadWhileTheMatchGoesOn) {
  SetUpCast();
  int stadium = 8;
  StadiumManager::InstantiateStadium(stadium);
  GameObject& eye = GameObject::Root().AddChild("CutSceneCamera");
  eye.Add<engine::Camera>().view_angle = 34;
  eye.Add<CutSceneCamera>();
  eye.SetPosition({31, 3.4f, -9});
  eye.SetRotation(engine::Quat::Looking(Vec3{42, 1, 1} - eye.placement().position));
  auto add = [](int id, const UniformItemSet& kit, const char* motion, const Vec3& at, float turned) -> GameObject& {
    auto& avatar = PlayerAvatar::AvatarController::Create(Footballer(id, id % 11, kit));
    avatar.object().SetPosition(at);
    avatar.object().SetRotation(engine::Quat::FromAngles({0, turned, 0}));
    avatar.GetAnimation()->Play(motion, 0.4);
    avatar.GetAnimation()->speed = 0;
    return avatar.object();
  };
  GameObject& striker = add(201, kHomeKit, "DriveShotARight", {37, 0, -3}, 60);
  GameObject& defender = add(77, kAwayKit, "FullSpeed", {42, 0, 3}, 200);
  add(66, kKeeperKit, "Ready", {51.5f, 0, 0}, -90);
  engine::Create<ShowingParameterKai>("Match/SkillBoard", &canvas)->DrawBoard({.name = "Harbour Curler III", .emblem = 60012, .has_second = true});
  engine::Create<ShowingParameterKai>("Match/SkillBoardSecond", &canvas)->DrawBoard({.name = "Cold Volley II", .emblem = 60012, .is_second = true});
  engine::Create<ShowingParameterKai>("Match/TheirSkillBoard", &canvas)->DrawBoard({.name = "Trap door", .emblem = 60013, .is_ours = false});
  auto* rate = canvas.GetBelow<SuccessRateController>();
  rate->Activate();
  rate->UpdateTheNumber(72);
  player.RunSeconds(0.6);
  AbilityBoards boards;
  auto tell = [&](ShowingParameter& board, GameObject& footballer, bool is_ours) {
    boards.Add(board, is_ours);
    board.mPlayer = &footballer;
  };
  tell(AddBoard("Okavale", {{"Finishing", "91"}, {"Kick power", "88"}, {"Kick accuracy", "84"}}), striker, true);
  tell(AddBoard("Garnoch", {{"Defence", "79"}, {"Tackling", "76"}}, false), defender, false);
  boards.Arrange({*eye.Get<engine::Camera>(), canvas, {&striker, &defender}, nullptr}, true);
  player.Run(2);
  const auto* line = canvas.FindBelow("Line");
  EXPECT_GT(line->RectSize().x, 40);
  if (const char* folder = std::getenv("PICTURES")) player.Save(folder + std::string("/Boards.png"));

  // On a wide phone the notch leaves less room, and the attack's edge stands further in.
  engine::Device::Set({{.safe_area = {.left = 200, .right = 200}}});
  engine::Screen::Resize(2400, 1080);
  player.Run(2);
  const engine::Rect edge = OnScreen(rate->object()), usable = engine::Screen::SafeArea();
  for (float turned : {30.f, 60.f, 90.f, 120.f}) {
    eye.SetRotation(engine::Quat::FromAngles({4, turned, 0}));
    boards.Arrange({*eye.Get<engine::Camera>(), canvas, {&striker, &defender}, nullptr}, true);
    player.Run();
    for (auto* board : canvas.AllBelow<ShowingParameter>()) {
      const engine::Rect place = OnScreen(board->object());
      EXPECT_TRUE(place.right() <= edge.x || place.y >= edge.top()) << place.ToText() << " lies on " << edge.ToText();
      EXPECT_TRUE(place.x >= usable.x && place.right() <= usable.right()) << place.ToText();
    }
  }
  engine::Device::Set({});
  StadiumManager::DestroyStadium();
}

}  // namespace game
