// Every cut scene, played alone.
#include <gtest/gtest.h>

#include "engine/core/log.h"
#include "game/data/scene_name.h"
#include "game/stage/cut_scene_chain.h"
#include "game/stage/player_body.h"
#include "tests/game/match/clubs.h"
#include "tests/game/stage/rehearsal.h"

namespace game {

struct PlayedScenes : testing::Test {
  void SetUp() override {
    engine::PrintFrom(engine::LogLevel::Error);
  }
};

// In both halves and to both sides; with the left foot where it matters. A part of the scenes each, since that takes long.
constexpr int kParts = 6;
struct PartOfScenes : PlayedScenes, testing::WithParamInterface<int> {};
INSTANTIATE_TEST_SUITE_P(, PartOfScenes, testing::Range(0, kParts));

TEST_P(PartOfScenes, EndByThemselvesHoweverTheAttackEnds) {
  const auto scenes = AllSceneWays();
  for (size_t i = GetParam(); i < scenes.size(); i += kParts)
    for (auto way : scenes[i].ways)
      for (int run = 0; run < (scenes[i].has_feet ? 6 : 4); ++run) {
        way.foot = run < 4 ? PlayerBody::FOOT_RIGHT : PlayerBody::FOOT_LEFT;
        way.mirrored = run % 2, way.second_half = run / 2 % 2;
        Rehearsal played(scenes[i].scene, way);
        played.player.frame_seconds = 0.1;   // a slow phone
        played.PlayTo(20);
        EXPECT_TRUE(played.ended()) << scenes[i].scene << ": " << way.ToText();
      }
}

static void ExpectTouches(const Rehearsal& played, bool is_saved) {
  constexpr float kReach = 0.65f;   // a ball that somebody dribbles runs ahead of him
  const Rehearsal::Touch* shot = nullptr;
  float keeper = 9;
  const auto touches = played.Touches();
  for (auto& touch : touches) {
    if (touch.who == "DebugKeeper") keeper = std::min(keeper, touch.miss);
    else EXPECT_LT(touch.miss, kReach) << touch.who << " at " << touch.at;
    if (touch.who != "DebugKeeper") shot = &touch;
  }
  EXPECT_TRUE(!shot || shot->is_seen) << "nobody sees the shot at " << shot->at;
  if (is_saved) EXPECT_LT(keeper, kReach);
}
// A goal is what people came for: from each side, with either foot, the ball is seen behind the line.
TEST_P(PartOfScenes, LetFeetHeadsAndGlovesMeetTheBallAndShowEachGoal) {
  using enum FinishPattern::Result;
  constexpr double kGoalIsSeen = 0.3;
  const auto scenes = AllSceneWays();
  for (size_t i = GetParam(); i < scenes.size(); i += kParts)
    for (auto way : scenes[i].ways)
      for (int run = 0; run < (way.result != Goaled ? 2 : scenes[i].has_feet ? 8 : 4); ++run) {
        way.mirrored = run % 2, way.second_half = run / 2 % 2, way.foot = run < 4 ? PlayerBody::FOOT_RIGHT : PlayerBody::FOOT_LEFT;
        SCOPED_TRACE(scenes[i].scene + ", " + way.ToText());
        Rehearsal played(scenes[i].scene, way);
        played.PlayTo(20);
        EXPECT_EQ(played.WhoWentThroughSomebody(), "");
        EXPECT_EQ(played.WhatBoardsHid(), "");
        if (way.result == Goaled || way.result == ShotSaved) ExpectTouches(played, way.result == ShotSaved);   // else somebody kicks the air
        const bool is_attack = !scenes[i].scene.starts_with("Performance") && !scenes[i].scene.starts_with("Result");
        if (is_attack && way.result == Goaled) EXPECT_GE(played.SecondsOfGoal(), kGoalIsSeen);
      }
}

// Of three ways to end, two have a shot.
TEST_F(PlayedScenes, LetSparksFlyWhereTheBallIsStruckAtGoal) {
  using enum FinishPattern::Result;
  for (auto result : {ShotFailed, ShotSaved, Goaled}) {
    Rehearsal played("CtoC_Through", {.result = result});
    const auto* sparks = played.director->mBall->Find("Sparks");
    played.PlayTo(4.9);
    EXPECT_FALSE(sparks->active());
    played.PlayTo(5.2);
    EXPECT_EQ(sparks->active(), result != ShotFailed);
  }
}

// Two takers stand at the ball, and both are the same footballer: one is never seen, and still starts his triggers.
TEST_F(PlayedScenes, HideATakerWhoIsThereTwice) {
  using enum FinishPattern::ShotType;
  for (auto shot : {FreeKick, ShortRangeFK}) {
    Rehearsal played("ShortRange_FreeKick", {.shot = shot});
    played.director->mChance->mIsSameFreeKicker = true;
    played.PlayTo(1);
    auto seen = [](const CutScene::Actor& taker) { return taker->Get<PlayerBody>()->IsVisible(); };
    EXPECT_EQ(seen(played.director->mShooter), shot == ShortRangeFK);
    EXPECT_EQ(seen(played.director->mSecondFreeKicker), shot == FreeKick);
    played.PlayTo(20);
    EXPECT_TRUE(played.ended());
  }
}

// Whatever a match decides is one of the ways above.
TEST(SceneWaysOfMatches, AreAllPlayed) {
  std::map<std::string, std::set<std::string>> known;
  for (auto& [scene, ways, has_feet] : AllSceneWays())
    for (auto& way : ways) known[scene].insert(way.ToText());
  auto expect = [&](SceneName scene, FinishPattern::Result result, FinishPattern::ShotType shot) {
    const std::string file(SCENE_NAME_TBL[static_cast<int>(scene)]), text = Rehearsal::Way{.result = result, .shot = shot}.ToText();
    const std::string kick = Rehearsal::Way{.result = result}.ToText();   // where the shot makes no difference
    const bool has_shots = std::ranges::none_of(known[file], [](auto& way) { return way.find(" Kick ") != way.npos; });
    EXPECT_TRUE(known[file].contains(text) || (!has_shots && known[file].contains(kick))) << file << ": " << text;
  };
  int interceptions_told = 0;   // by the commentator
  for (int seed = 0; seed < 400; ++seed) {
    Match match = testing_match::Clubs::Meet(1 + seed % 12, 13 + seed % 11, {.seed = uint32_t(seed)});
    testing_match::PlayBothHalves(match);
    for (auto* half : {&match.mGameResult.FirstHalfResults, &match.mGameResult.SecondHalfResults})
      for (auto& chance : *half) {
        const SceneName scene = CutSceneChain::GetCutSceneName(chance->mFinishPatternId);
        interceptions_told += chance->mIsIntercepted && (scene == SceneName::LTOC_CROSS || scene == SceneName::LTOC_CROSS_BACKPASS);
        if (scene == SceneName::FOUL) expect(SceneName::L_FREEKICK, chance->mResult, chance->mShotType);
        else if (scene == SceneName::FOULNEARPENALTYAREA) expect(SceneName::SHORTRANGE_FREEKICK, chance->mResult, chance->mShotType);
        else expect(scene, chance->mResult, chance->mShotType);
        if (chance->mResult != FinishPattern::Result::Fouled) continue;
        const bool is_penalty = chance->mShooterPKId;
        expect(is_penalty ? SceneName::PENALTYKICK : SceneName::L_INDIRECT_FREEKICK,
               is_penalty ? chance->mPKResult : chance->mIndirectFKResult, chance->mShotType);
      }
  }
  EXPECT_GT(interceptions_told, 0);
}

}  // namespace game
