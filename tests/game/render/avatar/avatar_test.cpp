#include <gtest/gtest.h>

#include "engine/motion/animator.h"
#include "engine/render/body.h"
#include "engine/render/texture.h"
#include "engine/testing/player.h"
#include "game/render/avatar/avatar_generator.h"
#include "game/render/avatar/body_atlas.h"
#include "tests/game/render/avatar/cast.h"

namespace game {

using namespace PlayerAvatar;
using engine::Pixels;

struct Avatars : testing::Test {
  void SetUp() override { SetUpCast(); }
  engine::Player player;
};

TEST_F(Avatars, TellWhoTheyWereMadeFrom) {
  const auto footballer = PcFootballerDataManager::GetPcFootBaller(7);
  AvatarInfomation looks = Footballer(7, 14, kHomeKit);
  EXPECT_TRUE(looks.IsValid());
  EXPECT_EQ(looks.GetPersonAvatarInfomation(), footballer->GetPersonAvatarInfomation());
  EXPECT_EQ(looks.GetPlayerAvatarInfomation().number, 14);
  UniformAvatarInfomation gloves{.player_type = PlayerType::GoalKeeper, .gloves_id = 3, .gloves_color_id = 2};
  looks.SetInfomation(gloves, FootballerPositionType::FW);
  EXPECT_EQ(looks.playerType, PlayerType::FieldPlayer) << "whatever the kit says";
  looks.Face(FacePart::Base) = looks.Design(BodyPart::Skin) + 1;
  EXPECT_FALSE(looks.IsValid());
}

static bool Shows(const AvatarInfomation& looks, int digit, int x) {   // one of the number's digits, so far from the left
  AvatarInfomation alone;
  alone.uniformNumber = digit;
  const Pixels part = BodyAtlas::LoadNumberTexture(alone, true);
  const auto texture = BodyAtlas::CreateAtlasBodyTexture({}, BodyAtlas::LoadNumberTexture(looks, false), looks);
  for (int y = 0; y < part.height; ++y)
    for (int column = 0; column < part.width; ++column)
      if (const uint8_t* ink = part.At(column, y); ink[3] && !std::equal(ink, ink + 4, texture->Read().At(x + column, BodyAtlas::TEX_POS_Y[1] + y)))
        return false;
  return bool(part);
}
TEST_F(Avatars, WearTheirNumberWhereItBelongs) {
  AvatarInfomation looks;
  looks.uniformNumber = 17;
  EXPECT_TRUE(Shows(looks, 1, 57)) << "shirts lie mirrored: the first digit is on the right";
  looks.uniformNumber = 71;
  EXPECT_TRUE(Shows(looks, 7, 57));
  EXPECT_FALSE(Shows(looks, 1, 57));
  looks.playerType = PlayerType::GoalKeeper;
  EXPECT_TRUE(Shows(looks, 7, 39));

  Pixels large(400, 400);
  std::ranges::fill(large.rgba, 9);
  const auto texture = BodyAtlas::CreateAtlasBodyTexture(large, large, looks);
  EXPECT_EQ(*texture->Read().At(255, 255), 9) << "and what is too large is cut off";
}

TEST_F(Avatars, AreBuiltALittleEachFrameAndAtOnceWhenAsked) {
  auto& generator = AvatarGenerator::Instance();
  std::vector<AvatarController*> squad;
  generator.GenerateEnable(false);
  for (int id = 1; id <= 11; ++id)
    squad.push_back(&AvatarController::Create(Footballer(id, id, kHomeKit), nullptr, AvatarController::Build::Soon));
  player.Run(5);
  EXPECT_FALSE(squad[0]->IsBuiltModel());
  EXPECT_FALSE(generator.IsCompleted());
  generator.GenerateEnable(true);
  squad[1]->object().DestroyNow();
  EXPECT_TRUE(player.Until([&] { return squad[0]->IsBuiltModel(); }));
  generator.ForceGenerateAll();
  EXPECT_TRUE(squad[10]->IsBuiltModel());
  EXPECT_TRUE(generator.IsCompleted());
}

TEST_F(Avatars, ChangeTheirShirtsAlsoWhileTheyAreBuilt) {
  AvatarGenerator::Instance().GenerateEnable(false);
  const auto shirt = [](const AvatarController& of) {
    auto* body = of.object().GetBelow<engine::BodyView>();
    return body->ChangeMaterial(body->FindMaterial("body")).texture->Read().rgba;
  };
  const auto wanted = shirt(AvatarController::Create(Footballer(1, 8, kAwayKit)));
  for (int steps = 0; steps <= 4; ++steps) {
    auto& avatar = AvatarController::Create(Footballer(1, 3, kHomeKit), nullptr, AvatarController::Build::Soon);
    for (int i = 0; i < steps; ++i) avatar.GetPlayerAvatar()->Get<AvatarObject>()->BuildStep();
    const AvatarInfomation other = Footballer(1, 8, kAwayKit);
    avatar.UpdateUniform(other.GetUniformAvatarInfomation(), other.bodyTextureArray);
    avatar.UpdateUniformNumber(8);
    avatar.ForceBuiltModel();
    EXPECT_TRUE(shirt(avatar) == wanted) << "after " << steps << " steps";
  }
}

TEST_F(Avatars, ComeAlsoWhenTheirDoubleGoesMeanwhile) {
  auto& first = AvatarController::Create(Footballer(1, 1, kHomeKit));
  auto& second = AvatarController::Create(Footballer(1, 1, kHomeKit), nullptr, AvatarController::Build::Soon);
  first.object().DestroyNow();
  EXPECT_TRUE(player.Until([&] { return second.IsBuiltModel(); }));
}

TEST_F(Avatars, HaveABodyAsLongAsSomebodyNeedsIt) {
  using enum AvatarController::AccessFlag;
  auto& avatar = AvatarController::Create(Footballer(1, 1, kHomeKit), nullptr, AvatarController::Build::Later);
  avatar.PlayAnimation(AnimationId::F_Joy);   // harmless
  EXPECT_FALSE(avatar.GetPlayerAvatar());
  avatar.Generate(false, Normal);
  engine::Ref<engine::GameObject> body = avatar.GetPlayerAvatar();
  avatar.Generate(true, RenderPlayer);
  EXPECT_EQ(body.Get(), avatar.GetPlayerAvatar()) << "the same one does for a picture";
  avatar.CleanAvatar(RenderPlayer);
  EXPECT_TRUE(body);
  avatar.CleanAvatar(Normal);
  EXPECT_FALSE(body);
  EXPECT_TRUE(avatar.IsClean(Normal));
}

TEST_F(Avatars, MoveAtTheirOwnSizeForwardsAndBackwards) {
  AvatarInfomation looks = Footballer(1, 1, kHomeKit);
  looks.mBodySize = 2;
  auto& avatar = AvatarController::Create(looks);
  EXPECT_FLOAT_EQ(avatar.GetPlayerAvatar()->placement().scale.y, 1.05f);
  avatar.GetAnimation()->speed = 1.5;
  avatar.CrossFadeAnimation(AnimationId::F_Joy, true, 0.1);
  EXPECT_EQ(avatar.GetAnimation()->speed, -1.5);
  avatar.CrossFadeAnimator(AnimationId::F_Walk, false, 0.1);
  EXPECT_EQ(avatar.GetAnimation()->speed, 1.5);
  EXPECT_TRUE(avatar.IsPlayingAnimation(AnimationId::F_Walk));
  avatar.StopAnimation(AnimationId::F_Joy);
  EXPECT_TRUE(avatar.IsPlayingAnimation());
  avatar.StopAnimation();
  EXPECT_FALSE(avatar.IsPlayingAnimation());
}

TEST_F(Avatars, SmileInTimeAndEachInHisOwnWay) {
  auto& avatar = AvatarController::Create(Footballer(1, 1, kHomeKit));
  CommonFootballerData footballer;
  footballer.face_param_smile_eye = 537;
  footballer.face_param_smile_mouth = 440;
  auto* body = avatar.object().GetBelow<engine::BodyView>();
  auto bend = [&](int which) { return body->ChangeMaterial(body->FindMaterial("head")).bends[which]; };
  avatar.SetFaceLook(AvatarDefine::FaceLookType::SMILE, &footballer);
  EXPECT_EQ(bend(0).offset, engine::Vec2(1 / 64.f, -1 / 64.f));
  EXPECT_FLOAT_EQ(bend(0).strength, 0.198f);
  EXPECT_EQ(bend(1).strength, 0);
  avatar.SetFaceLook(AvatarDefine::FaceLookType::NORMAL, &footballer);
  EXPECT_EQ(bend(0).strength, 0);
  avatar.SetFaceLook(AvatarDefine::FaceLookType::SMILE, &footballer, 0.5, 1);
  player.RunSeconds(1);
  EXPECT_NEAR(bend(0).strength, 0.1f, 0.02f);
  player.RunSeconds(1);
  EXPECT_FLOAT_EQ(bend(0).strength, 0.198f);
}

TEST_F(Avatars, CanBeCopiedAndChangeTheirShirtsApart) {
  auto& avatar = AvatarController::Create(Footballer(1, 3, kHomeKit));
  auto shirt = [](const AvatarController& of) {
    auto* body = of.object().GetBelow<engine::BodyView>();
    return body->ChangeMaterial(body->FindMaterial("body")).texture;
  };
  auto* twin = AvatarController::CopyAvatar(&avatar.object())->Get<AvatarController>();
  ASSERT_TRUE(twin->IsBuiltModel());
  twin->UpdateUniformNumber(8);
  EXPECT_NE(shirt(*twin)->Read().rgba, shirt(avatar)->Read().rgba);
  EXPECT_EQ(avatar.mInfomation().uniformNumber, 3);
  EXPECT_FALSE(AvatarController::CopyAvatar(nullptr));
}

}  // namespace game
