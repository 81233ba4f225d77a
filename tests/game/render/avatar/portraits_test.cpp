// Pictures of footballers. PICTURES=/some/folder keeps what a player would see.
#include <gtest/gtest.h>

#include "engine/motion/animator.h"
#include "engine/render/texture.h"
#include "engine/testing/player.h"
#include "engine/ui/image.h"
#include "game/render/avatar/face_pictures.h"
#include "game/render/avatar/portrait.h"
#include "tests/game/render/avatar/cast.h"

namespace game {

using namespace PlayerAvatar;
using Setting = RenderPlayer::RenderSetting;
using Picture = RenderPlayer::Picture;

struct Portraits : testing::Test {
  void SetUp() override { SetUpCast(); }
  void TearDown() override { RenderPlayer::GetInstance().ResetTextureBackUp(); }
  AvatarController& Add(int id) {
    return AvatarController::Create(Footballer(id, id % 11 + 1, id % 11 ? kHomeKit : kKeeperKit), nullptr, AvatarController::Build::Later);
  }
  engine::Player player{{.mode = engine::Screen::Mode::Offscreen}};
};

TEST_F(Portraits, OfFortyFootballersAllArriveAFewAFrame) {
  auto& stage = RenderPlayer::GetInstance();
  std::vector<Picture> taken;
  for (int i = 0; i < 40; ++i)
    stage.RenderRequest(&Add(i * 7 + 1), {.mMotion = "StandB", .mCameraType = RenderPlayer::CameraType::FORMATION_PANEL},
                        {engine::kAlways, [&](Picture picture) { taken.push_back(picture); }});
  size_t most = 0;
  EXPECT_TRUE(player.Until([&, before = size_t(0)]() mutable {
    most = std::max(most, taken.size() - std::exchange(before, taken.size()));
    return taken.size() == 40;
  }));
  EXPECT_LT(most, 40);
  EXPECT_TRUE(std::ranges::all_of(taken, [](auto& picture) { return picture && picture->width() == 128; }));
  player.Run();
  EXPECT_FALSE(stage.object().active()) << "and then the stage sleeps";
}

TEST_F(Portraits, ThatAreWithdrawnTellWhoeverWaitsAndFreeTheirPlace) {
  auto& stage = RenderPlayer::GetInstance();
  std::string log;
  auto ask = [&](const char* name, AvatarController* avatar, RenderPlayer::Priority priority = RenderPlayer::Priority::LAST) {
    return stage.RenderRequest(avatar, {.mMotion = "StandB"}, {engine::kAlways, [&log, name](Picture picture) { log += name + std::string(picture ? "+ " : "- "); }},
                               false, priority);
  };
  EXPECT_EQ(ask("nobody", nullptr), RenderPlayer::REQUEST_HANDLE_NULL);
  AvatarController &a = Add(1), &b = Add(2), &gone = Add(3);
  stage.RenderEnable(false);
  const auto first = ask("a", &a);
  ask("gone", &gone);
  stage.BeginRequestTag(RenderPlayer::RequestTag::Formation);
  ask("b", &b);
  stage.EndRequestTag();
  ask("top", &b, RenderPlayer::Priority::TOP);
  EXPECT_EQ(stage.RequestCount(), 4);
  stage.RemoveRequest(first);
  stage.RemoveRequest(RenderPlayer::RequestTag::Formation);
  gone.object().DestroyNow();
  stage.RenderEnable(true);
  EXPECT_TRUE(player.Until([&] { return log.size() == 17; })) << log;
  EXPECT_EQ(log.substr(0, 6), "a- b- ");
  EXPECT_TRUE(log.ends_with("top+ gone- ") || log.ends_with("gone- top+ ")) << log << ": whoever is ready comes first";
  EXPECT_FALSE(b.GetPlayerAvatar()) << "he needed his body for the picture only";
}

TEST_F(Portraits, ThatCanBeSeenComeBeforeThoseOfHiddenScreens) {
  engine::GameObject& hidden = player.Show("Common/Room").AddChild("Hidden");
  hidden.SetActive(false);
  int hidden_taken = 0, taken_before = -1;
  const Setting setting{.mMotion = "StandB"};
  for (int i = 0; i < 30; ++i)
    RenderPlayer::GetInstance().RenderRequest(&Add(i * 7 + 1), setting, {engine::kAlways, [&](Picture) { ++hidden_taken; }}, false,
                                              RenderPlayer::Priority::LAST, &hidden);
  RenderPlayer::GetInstance().RenderRequest(&Add(500), setting, {engine::kAlways, [&](Picture) { taken_before = hidden_taken; }});
  EXPECT_TRUE(player.Until([&] { return hidden_taken == 30 && taken_before >= 0; })) << "all come in the end";
  EXPECT_LT(taken_before, 20);
}

// A face takes a megabyte.
TEST_F(Portraits, KeepPaintedFacesOfThoseWhoHaveScrolledPastOnlyForAWhile) {
  const AvatarInfomation first = Footballer(1, 1, kHomeKit);
  const auto is_ready = [&] { return FacePictures::IsReady(first); };
  EXPECT_TRUE(player.Until(is_ready));
  for (int i = 1; i <= 40; ++i) FacePictures::Prepare(Footballer(i * 7 + 1, 1, kHomeKit));
  EXPECT_FALSE(is_ready());
  EXPECT_TRUE(player.Until(is_ready)) << "anew, when he comes back";
}

TEST_F(Portraits, LeaveTheFootballerAsHeIsAndShowHisNewNumber) {
  AvatarController& avatar = Add(5);
  avatar.Generate(false, AvatarController::Normal);
  avatar.SetVisible(false);
  avatar.PlayAnimation(AnimationId::F_Joy);
  const auto* hand = avatar.object().FindBelow("L_hand");
  const auto before = hand->WorldPosition();
  Picture last;
  auto take = [&] {
    last = nullptr;
    RenderPlayer::GetInstance().RenderRequest(&avatar, {.mMotion = "StandB"}, {engine::kAlways, [&](Picture picture) { last = picture; }}, true);
    avatar.GetAnimation()->speed = 0;
    EXPECT_TRUE(player.Until([&] { return last != nullptr; }));
    return last;
  };
  const Picture first = take();
  EXPECT_EQ(hand->WorldPosition(), before);
  EXPECT_FALSE(avatar.IsVisible());
  EXPECT_EQ(take(), first) << "taken once";
  avatar.UpdateUniformNumber(11);
  EXPECT_NE(take()->Read().rgba, first->Read().rgba);
}

// Every camera in a row each, to be looked at.
TEST_F(Portraits, StandOnCards) {
  engine::GameObject& page = player.Show("Common/Room");
  std::vector<Portrait*> cards;
  for (int row = 0; row < 4; ++row)
    for (int i = 0; i < 3; ++i) {
      engine::GameObject& card = page.AddChild("Card");
      card.SetSize({160, 160});
      card.SetPosition({i * 164 - 164.f, 270 - row * 180.f});
      card.Add<engine::RawImage>();
      Portrait& portrait = card.Add<Portrait>();
      using enum RenderPlayer::CameraType;
      portrait.camera = std::array{FORMATION_PANEL, ICON, PROFILE_PANEL, CUP_AWARD1}[row];
      portrait.resolution = RenderPlayer::ResolutionSize::SIZE_256;
      portrait.Show(Footballer(row * 8 + i * 37 + 1, i + 1, i ? kHomeKit : kKeeperKit));
      cards.push_back(&portrait);
    }
  EXPECT_TRUE(player.Until([&] { return std::ranges::all_of(cards, &Portrait::IsShown); }));
  if (const char* folder = std::getenv("PICTURES")) player.Save(folder + std::string("/Portraits.png"));
  cards[0]->Clear();
  EXPECT_FALSE(cards[0]->IsShown());
}

}  // namespace game
