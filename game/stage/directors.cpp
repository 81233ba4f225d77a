// The directors of all cut scenes: what each does otherwise than the rest.
#include "engine/core/component.h"
#include "game/stage/player_body.h"
#include "game/stage/cut_scene.h"

namespace game {

#define DIRECTOR_LIKE(Base, Class)                  \
  struct Class : Base {                             \
    void Describe(engine::Fields& fields) override; \
  };                                                \
  COMPONENT(Class, Base)
#define DIRECTOR(Class) DIRECTOR_LIKE(CutScene, Class)

// ---- attacks

DIRECTOR(CS_CtoC_Counter)
DIRECTOR(CS_CtoC_Through)
DIRECTOR(CS_CtoC_Dribble)
DIRECTOR(CS_CtoC_Middle)
DIRECTOR(CS_CtoC_PostPlay)
DIRECTOR(CS_LtoC_Cross_backpass)
DIRECTOR(CS_LtoC_EarlyCross)
DIRECTOR(LtoL_ShortPass)
DIRECTOR(CS_CtoL_OneTwo)
DIRECTOR(CtoL_PostPlay)
DIRECTOR(CS_LtoC_CutInDribble)
DIRECTOR(CS_LtoC_CutInShot)
DIRECTOR(CS_LtoL_SideBackAttack)
DIRECTOR(CS_R_CornerKick)
DIRECTOR(CS_R_ShortCorner)
DIRECTOR(CS_LtoR_FarSideVolley)
DIRECTOR(CS_LtoC_GrounderCross)
DIRECTOR(CS_LtoC_Volley)
DIRECTOR(CS_LtoL_OneTwoThree)
DIRECTOR(CS_CtoL_TwoTopCounter)
DIRECTOR(CS_LtoC_TikiTaka)
DIRECTOR(CS_LtoC_Decoy)
DIRECTOR(CS_RtoC_FourPlayersCounter)
DIRECTOR(CS_LtoR_SideChangeAttack)

struct CS_LtoC_Cross : CutScene {
  void Describe(engine::Fields& fields) override;
  engine::Step<> PlayTheScene() override {
    FillOtherRoles(CutSceneType::Normal);
    PlaceCast(false);
    if (mShotType != FinishPattern::ShotType::DirectShot) co_return;
    Swap(mShooter, mOtherAttackerC);   // he waits where another would
    Swap(mShooterOpponent, mOtherOpponentC);
  }
};
COMPONENT(CS_LtoC_Cross, CutScene)

// ---- fouls, and what they lead to

#define FOUL(Class, pattern)                              \
  struct Class : CutScene {                               \
    void Describe(engine::Fields& fields) override;       \
    int PatternID() const override { return pattern; }    \
  };                                                      \
  COMPONENT(Class, CutScene)
FOUL(Foul, 201)
FOUL(FoulNearPenaltyArea, 202)
DIRECTOR(L_FreeKick)

struct ShortRange_FreeKick : CutScene {
  void Describe(engine::Fields& fields) override;
  engine::Step<> PlayTheScene() override {
    FillOtherRoles(CutSceneType::FK);
    PlaceCast(false);
    Place(mSecondFreeKicker, mSecondFreeKickerStart, "(Cut Scene) Shooter", false);
    if (mChance && mChance->mIsSameFreeKicker)
      HideButTouch(mShotType == FinishPattern::ShotType::FreeKick ? mShooter : mSecondFreeKicker);
    co_return;
  }

 private:
  // Two takers stand there, and both are the same footballer: only the one who shoots is seen.
  static void HideButTouch(const Actor& footballer) {
    auto* player = footballer ? footballer->Get<PlayerBody>() : nullptr;
    if (!player) return;
    player->ShowOrHide(false);
    player->ColliderOnOff(true);
  }
};
COMPONENT(ShortRange_FreeKick, CutScene)

struct CS_L_IndirectFreeKick : CutScene {
  void Describe(engine::Fields& fields) override;
  int PatternID() const override { return 104; }
  engine::Step<> PlayTheScene() override {
    if (mChance) mResult = mChance->mIndirectFKResult;
    return CutScene::PlayTheScene();
  }
};
COMPONENT(CS_L_IndirectFreeKick, CutScene)

struct CS_PenaltyKick : CutScene {
  void Describe(engine::Fields& fields) override;
  int PatternID() const override { return 103; }
  bool GetReverseFlag() override { return false; }
  engine::Step<> PlayTheScene() override {
    mShooter = mPenaltyKicker;
    if (mChance) mResult = mChance->mPKResult;
    return CutScene::PlayTheScene();
  }
};
COMPONENT(CS_PenaltyKick, CutScene)

// ---- after a goal: whoever has scored runs to the same side, from wherever he comes

struct Joy : CutScene {
  void Describe(engine::Fields& fields) override;
  virtual FaceLook Mood() const { return FaceLook::SMILE; }
  engine::Step<> PlayTheScene() override {
    CelebrateGoal();
    SetFaceLooks(Mood(), FaceLook::SAD);
    FillOtherRoles(CutSceneType::Goal);
    PlaceCast(false);
    co_return;
  }
  void OnDestroy() override { SetFaceLooks(FaceLook::NORMAL, FaceLook::NORMAL); }
};
COMPONENT(Joy, CutScene)

struct CS_PerformanceCollectBalls : Joy {   // there is no time for joy
  void Describe(engine::Fields& fields) override;
  FaceLook Mood() const override { return FaceLook::NORMAL; }
};
COMPONENT(CS_PerformanceCollectBalls, Joy)

struct Performance : Joy {
  void Describe(engine::Fields& fields) override;
  bool GetReverseFlag() override { return IsSeenFromTheOtherSide(); }
};
COMPONENT(Performance, Joy)

struct SlidingPerformance : Performance {
  void Describe(engine::Fields& fields) override;
  bool GetReverseFlag() override {
    if (auto* stadium = FindStadium())
      stadium->SetRotation(stadium->placement().rotation * engine::Quat::FromAngles({0, 180, 0}));
    return Performance::GetReverseFlag();
  }
};
COMPONENT(SlidingPerformance, Performance)

DIRECTOR_LIKE(SlidingPerformance, CS_PerformanceHeadSliding)
DIRECTOR_LIKE(SlidingPerformance, CS_PerformanceKneeSliding)
DIRECTOR_LIKE(Performance, CS_PerformanceOverlap)
DIRECTOR_LIKE(Performance, CS_PerformanceVictoryPose)

// ---- after the match

struct ResultScene : CutScene {
  void Describe(engine::Fields& fields) override;
  bool GetReverseFlag() override { return false; }

 protected:
  engine::Step<> ChangeFlag() {
    mIsBusy = true;
    if (mProgress == Progress::Level2) co_return;
    mProgress = Progress::Level2;
    co_await engine::Seconds(0.05);
    mIsBusy = false;
  }
  engine::Step<> PlayTheScene() override {
    ChangeFlag();
    return CutScene::PlayTheScene();
  }
};
COMPONENT(ResultScene, CutScene)

DIRECTOR_LIKE(ResultScene, Result_Win)
DIRECTOR_LIKE(ResultScene, Result_Draw)
struct Result_Lose : ResultScene {
  void Describe(engine::Fields& fields) override;
  engine::Step<> PlayTheScene() override {
    co_await ChangeFlag();
    co_await CutScene::PlayTheScene();
  }
};
COMPONENT(Result_Lose, ResultScene)

}  // namespace game
