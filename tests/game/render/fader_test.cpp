/*
 * Steps the faders frame by frame and reads their state and the alpha, activity and touchability
 * of their cover image. A fade is begun by FadeStart or FadeChange and moves on in World::Frame; a
 * start during a running fade counts only when it is forced. The general fader and the one of a
 * match are separate instances, both reached through Instance().
 */
#include "game/render/fader.h"

#include <gtest/gtest.h>

#include "engine/ui/canvas.h"
#include "engine/ui/image.h"

namespace game {

using Type = Fader::Type;
using State = Fader::State;

struct Faders : testing::Test {
  Fader& fader = Fader::Instance();
  engine::Image* cover = fader.object().GetBelow<engine::Image>();

  void TearDown() override {
    // The time scale is global and one test sets it to 0, so it is put back before the next test.
    engine::Clock::time_scale = 1;
    engine::World::Clear();
  }
  void Frames(int frames = 1) {
    // With frames of 0.05 seconds a fade of 0.2 seconds has four steps. The first frame after a
    // start only shows the starting picture, so three frames give 2 * 0.05 / 0.2 = 0.5.
    for (; frames > 0; --frames) engine::World::Frame(0.05), engine::World::EndFrame();
  }
  bool IsCovered() const { return cover->object().active() && cover->color.a == 1; }
  bool IsHidden() const { return !cover->object().active(); }
};

TEST_F(Faders, CoverAndUncoverOnRealTimeWhileTheGameIsPaused) {
  engine::Clock::time_scale = 0;
  fader.FadeStart(Type::FADE_OUT, 0.2, false);
  Frames(3);
  EXPECT_NEAR(cover->color.a, 0.5, 0.01);
  fader.FadeStart(Type::FADE_IN, 0.2, false);
  EXPECT_EQ(fader.GetState(), State::FADE_OUT) << "ignored while one runs";
  Frames(3);
  EXPECT_TRUE(IsCovered());
  EXPECT_EQ(fader.GetState(), State::FADE_OUT_END);
  Frames(5);
  EXPECT_TRUE(IsCovered());
  fader.FadeStart(Type::FADE_IN, 0.2, false);
  Frames(3);
  EXPECT_NEAR(cover->color.a, 0.5, 0.01);
  fader.FadeStart(Type::FADE_OUT, 0.2, true);
  Frames();
  EXPECT_EQ(cover->color.a, 0) << "forced: from its own start";
}

TEST_F(Faders, LetFingersThroughWhileTheyUncover) {
  fader.FadeStart(Type::FADE_OUT, 0.2, false);
  EXPECT_TRUE(cover->touchable);
  Frames(5);
  fader.FadeStart(Type::FADE_IN, 0.2, false);
  EXPECT_FALSE(cover->touchable);
  FaderGame::Instance().FadeStart(Type::FADE_IN, 0.2, true);
  FaderGame::Instance().FadeChange(State::FADE_HOLD);
  EXPECT_TRUE(FaderGame::Instance().object().GetBelow<engine::Image>()->touchable);
}

TEST_F(Faders, EndAfterOneFrameWithoutADuration) {
  for (Type type : {Type::FADE_OUT, Type::FADE_IN, Type::FADE_IN_ALPHA_MAX}) {
    fader.FadeStart(type, 0, true);
    Frames();
    EXPECT_FALSE(fader.IsFade());
    EXPECT_EQ(IsCovered(), type == Type::FADE_OUT);
  }
}

TEST_F(Faders, NeverShowTheLastPictureOfAFadeThatStaysOpaque) {
  fader.FadeStart(Type::FADE_IN_ALPHA_MAX, 0.2, false);
  while (fader.IsFade()) {
    EXPECT_FALSE(cover->color.a == 0);
    Frames();
  }
  EXPECT_TRUE(IsHidden());
  EXPECT_EQ(cover->color.a, 1);
  fader.FadeStart(Type::FADE_OUT, 0.2, false);
  // The alpha was left at 1, and IsCovered needs just that and an active cover, so FadeStart
  // itself has to lower it before a frame is drawn.
  EXPECT_FALSE(IsCovered()) << "the next one would begin with a black flash";
}

TEST_F(Faders, DoNothingWhereTheyAreNotAllowed) {
  fader.m_AllowsFade = false;
  EXPECT_TRUE(fader.FadeOutAsync().finished());
  EXPECT_TRUE(IsHidden());
}

TEST_F(Faders, OfAMatchLieBelowAndHoldTheirCover) {
  auto& match = FaderGame::Instance();
  match.FadeChange(State::FADE_HOLD);
  Frames();
  EXPECT_EQ(match.GetState(), State::FADE_OUT_END);
  EXPECT_LT(match.object().GetBelow<engine::Canvas>()->order, fader.object().GetBelow<engine::Canvas>()->order);
  engine::Ref<FaderGame> old = &match;
  FaderGame::ForceDestroy();
  // Asked before Instance() is called again, because that call makes a new fader.
  EXPECT_FALSE(old || FaderGame::IsInstance());
  EXPECT_EQ(FaderGame::Instance().GetState(), State::FADE_NONE);
}

}  // namespace game
