// The directors of all cut scenes: what each does otherwise than the rest.
#include "engine/core/component.h"
#include "game/match/chance_skills.h"
#include "game/stage/player_body.h"
#include "game/stage/cut_scene.h"
#include "game/team/rules.h"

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

struct LtoL_ShortPass : CutScene {
  void Describe(engine::Fields& fields) override;
  engine::Step<> PlayTheScene() override {   // a passer whose skill scores by itself passes to nobody
    const auto* skill = mChance ? mChance->mEmittedSkills[static_cast<int>(FinishPattern::OffenseEmitStep(3))] : nullptr;
    if (skill && ChanceSkills::GetBasePropType(*skill) == ChanceSkills::Shot) mShotType = FinishPattern::ShotType::ControlShot;
    return CutScene::PlayTheScene();
  }
};
COMPONENT(LtoL_ShortPass, CutScene)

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

struct L_FreeKick : CutScene {
  void Describe(engine::Fields& fields) override;
  CutSceneType Kind() const override { return CutSceneType::FK; }
};
COMPONENT(L_FreeKick, CutScene)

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
  CutSceneType Kind() const override { return CutSceneType::FK; }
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
  bool GetReverseFlag() override {   // its own: whatever led to it may have been the other way round
    auto* row = mChance->mRules ? mChance->mRules->finish_patterns.Find(PatternID()) : nullptr;
    return row && row->reverser_flag;
  }
  engine::Step<> PlayTheScene() override {
    PutInShooterSlot(mPenaltyKicker);
    if (mChance) mResult = mChance->mPKResult;
    return CutScene::PlayTheScene();
  }
};
COMPONENT(CS_PenaltyKick, CutScene)

// ---- after a goal: whoever has scored runs to the same side, from wherever he comes

using Role = FinishPattern::PlayerRole;

struct Joy : CutScene {
  void Describe(engine::Fields& fields) override;
  virtual FaceLook Mood() const { return FaceLook::SMILE; }
  virtual void Celebrate() {}
  engine::Step<> PlayTheScene() override {
    Celebrate();
    SetFaceLooks(Mood(), FaceLook::SAD);
    FillOtherRoles(CutSceneType::Goal);
    PlaceCast(false);
    co_return;
  }
  void OnDestroy() override { SetFaceLooks(FaceLook::NORMAL, FaceLook::NORMAL); }
};
COMPONENT(Joy, CutScene)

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

struct CS_PerformanceCollectBalls : Joy {   // there is no time for joy
  void Describe(engine::Fields& fields) override;
  FaceLook Mood() const override { return FaceLook::NORMAL; }
  bool GetReverseFlag() override { return false; }
  void Celebrate() override {
    CelebrateGoal({{Role::Shooter, Role::Shooter}, {Role::Initiator, Role::Initiator}, {Role::LastPasser, Role::LastPasser},
                   {Role::ShooterOpponent, Role::OtherOpponentA}, {Role::LastPasserOpponent, Role::OtherOpponentB}}, false);
  }
};
COMPONENT(CS_PerformanceCollectBalls, Joy)

struct CS_PerformanceHeadSliding : SlidingPerformance {
  void Describe(engine::Fields& fields) override;
  void Celebrate() override {
    CelebrateGoal({{Role::Shooter, Role::Shooter}, {Role::Initiator, Role::Initiator}, {Role::LastPasser, Role::OtherAttackerA},
                   {Role::ShooterOpponent, Role::OtherOpponentA}, {Role::LastPasserOpponent, Role::OtherOpponentB}}, false);
  }
};
COMPONENT(CS_PerformanceHeadSliding, SlidingPerformance)

struct CS_PerformanceKneeSliding : SlidingPerformance {
  void Describe(engine::Fields& fields) override;
  void Celebrate() override {
    CelebrateGoal({{Role::Shooter, Role::Shooter}, {Role::Initiator, Role::Initiator}, {Role::LastPasser, Role::LastPasser},
                   {Role::ShooterOpponent, Role::OtherOpponentA}, {Role::LastPasserOpponent, Role::OtherOpponentB}}, true);
  }
};
COMPONENT(CS_PerformanceKneeSliding, SlidingPerformance)

struct CS_PerformanceOverlap : Performance {
  void Describe(engine::Fields& fields) override;
  void Celebrate() override {
    CelebrateGoal({{Role::Shooter, Role::Shooter}, {Role::Initiator, Role::Initiator}, {Role::LastPasser, Role::LastPasser},
                   {Role::InitiatorOpponent, Role::InitiatorOpponent}, {Role::ShooterOpponent, Role::ShooterOpponent}}, true);
  }
};
COMPONENT(CS_PerformanceOverlap, Performance)

struct CS_PerformanceVictoryPose : Performance {
  void Describe(engine::Fields& fields) override;
  void Celebrate() override {
    CelebrateGoal({{Role::Shooter, Role::Shooter}, {Role::Initiator, Role::Initiator}, {Role::LastPasser, Role::LastPasser},
                   {Role::ShooterOpponent, Role::ShooterOpponent}, {Role::LastPasserOpponent, Role::OtherOpponentC}}, true);
  }
};
COMPONENT(CS_PerformanceVictoryPose, Performance)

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
  // `ours`, `theirs`: what both sides make of it.
  void TakeTheResult(bool with_own_keeper, FaceLook ours, FaceLook theirs) {
    SetUpResultCast(with_own_keeper);
    PlaceCast(false);
    SetFaceLooks(ours, theirs);
  }
  void OnDestroy() override { SetFaceLooks(FaceLook::NORMAL, FaceLook::NORMAL); }
};
COMPONENT(ResultScene, CutScene)

struct Result_Win : ResultScene {
  void Describe(engine::Fields& fields) override;
  engine::Step<> PlayTheScene() override {
    ChangeFlag();
    TakeTheResult(true, FaceLook::SMILE, FaceLook::SAD);
    co_return;
  }
};
COMPONENT(Result_Win, ResultScene)

struct Result_Draw : ResultScene {
  void Describe(engine::Fields& fields) override;
  engine::Step<> PlayTheScene() override {
    ChangeFlag();
    TakeTheResult(true, FaceLook::SAD, FaceLook::SAD);
    co_return;
  }
};
COMPONENT(Result_Draw, ResultScene)

struct Result_Lose : ResultScene {
  void Describe(engine::Fields& fields) override;
  engine::Step<> PlayTheScene() override {
    co_await ChangeFlag();
    TakeTheResult(false, FaceLook::SAD, FaceLook::SMILE);
  }
};
COMPONENT(Result_Lose, ResultScene)

}  // namespace game
