#pragma once
// The director of a cut scene, which shows one attack of a match. Its scene file has one beside the root, places for the
// cast, ways, and triggers (triggers.h) that make everything happen.
//
// A scene that is opened without a match shows the attack of an object "DebugResult", played by footballers that are
// called "DebugShooter" and so on: content/templates/CutScene/Preview.xml brings them. Whoever has been given a part before
// it is shown plays that instead.
//
//   director.mResult; director.GetRoleObject(FinishPattern::PlayerRole::Shooter);
#include <array>
#include <string>

#include "engine/core/component.h"
#include "engine/core/hook.h"
#include "game/match/finish_pattern.h"
#include "game/models/avatar_define.h"
#include "game/stage/boards/chance_boards.h"
#include "game/team/team.h"

namespace engine {
class Camera;
class Text;
}  // namespace engine

namespace game {

class PlayerBody;
class ScreenFadeInOut;

class CutScene : public engine::Component {
 public:
  using Actor = engine::Ref<engine::GameObject>;
  enum class CutSceneType { Normal, FK, Goal, Result };
  enum class Progress { Level1, Level2, Level3, Level4, Level5, Level6, Level7, Level8, Level9, Level10 };
  enum class Commentary {
    Initiate, Intercept, Receive1stPass, LastPass, LastPassCut, ReceiveLastPass, Shot, ShotFailed, Fauled, ShotSaved,
    ShotCleared, Get2ndBall, Goaled
  };
  enum class SE {
    BALL_KICK_HIGH, BALL_KICK_MIDDLE, BALL_KICK_LOW, PUNCHING, SAVE, WHISTLE, BOOING_OR_CHEERING_FOR_GOAL,
    BOOING_OR_CHEERING_FOR_SAVING, CHEERING_FOR_PROMOTION
  };

  // The cast: nobody may stand in any of these.
  Actor mKeeper, mInitiator, mInitiatorOpponent, mLastPasser, mLastPasserOpponent, mShooter, mShooterOpponent;
  Actor mSecondFreeKicker, mPenaltyKicker;
  Actor mOtherAttackerA, mOtherAttackerB, mOtherAttackerC, mOtherAttackerD;
  Actor mOtherOpponentA, mOtherOpponentB, mOtherOpponentC, mOtherOpponentD;
  Actor mBall;
  void SetRoleObject(FinishPattern::PlayerRole role, Actor footballer);
  Actor GetRoleObject(FinishPattern::PlayerRole role) const;
  bool HasPlaceFor(FinishPattern::PlayerRole role) const;

  // Where they begin; whoever has no place in the scene stays away.
  Actor mKeeperStart, mInitiatorStart, mInitiatorOpponentStart, mLastPasserStart, mLastPasserOpponentStart;
  Actor mShooterStart, mShooterOpponentStart, mSecondFreeKickerStart;
  Actor mOtherAttackerAStart, mOtherAttackerBStart, mOtherAttackerCStart, mOtherAttackerDStart;
  Actor mOtherOpponentAStart, mOtherOpponentBStart, mOtherOpponentCStart, mOtherOpponentDStart;
  Actor mBallStart;

  // Further footballers, besides those of the chance: from which part of the formation, and in which order (0 any, 1 the
  // first, 2 the last); `rev`: in a mirrored scene.
  struct OutherPlayerSelection {
    FinishPattern::PlayerRole playerRole = FinishPattern::PlayerRole::Dummy;
    Team::Roles positionRole = Team::All, revPositionRole = Team::All;
    int order = 0, revOrder = 0;
    bool isOffenceTeam = true;
    FIELDS(playerRole, positionRole, revPositionRole, order, revOrder, isOffenceTeam)
  };
  std::vector<OutherPlayerSelection> mOtherPlayerSelections;

  // What can be said; where a line is there twice, the one for such a chance.
  enum class When { Always, Intercepted, Reversed, DirectShot, DivingHead };
  struct Line {
    Commentary line = Commentary::Initiate;
    std::string key;
    When when = When::Always;
    FIELDS(line, key, when)
  };
  std::vector<Line> lines;

  // What is shown
  std::shared_ptr<FinishPattern> mChance;
  FinishPattern::Result mResult = FinishPattern::Result::InitiateFailed;
  FinishPattern::ShotType mShotType = FinishPattern::ShotType::Kick;
  bool mIsStandalone = false;          // without a match
  bool mIsSecondHalf = false;
  bool mIsResultStage = false;         // after the last chance: how both sides take the result
  bool mIsSameLanguage = false;        // names that the other club's player gave can be read
  bool mIsReversed = false;            // the other way round: right for left
  bool mIsSecondKickersShot = false;
  bool mIsBusy = true;                 // until the picture fades in
  Progress mProgress = Progress::Level1;
  static inline bool mIsInPerformance = false;   // the joy after a goal
  bool IsOpponentAttacking() const { return mChance && !mIsResultStage && !mChance->mIsPlayerTeamOffence; }
  bool IsSeenFromTheOtherSide() const { return IsOpponentAttacking() != mIsSecondHalf; }   // as the cameras do

  // With what
  Actor mCameraObject;
  engine::Ref<ScreenFadeInOut> mScreenFade;
  engine::Ref<engine::Text> mCommentaryText, mTimeText, mScoreText, mPlayerTeamNameText, mOpposingTeamNameText;
  std::array<std::string, 13> mCommentaries;   // by Commentary
  ChanceBoards boards;                         // abilities, and the attack's edge
  engine::Ref<engine::GameObject> mBoards, mSides;   // where boards stand on the canvas, and what tells the score
  engine::Ref<SuccessRateController> mPlayerSuccessRate, mOpposingSuccessRate;
  Actor mSkillEffectObject;                    // what lights the ball
  void DestroySkillEffectObject();
  int GetCutSceneID() const;                   // of the table of skills' places; -1: none

  // Covers the picture, and takes away what is written over it.
  engine::Step<> Close(double seconds = 0.25);
  engine::Event on_close, on_closed;                   // when that begins, and once nothing is seen any more
  void ArrangeBoards(bool is_cut);                     // when one has come, or the camera has jumped
  void Say(Commentary line);
  void MakeRoom(double seconds);                       // the commentary does, for a scarf

  // What follows, in a match. Whoever plays that leads on to it; a scene alone just ends.
  enum class Next { ShortRangeFreeKick, FreeKick, PenaltyKick, IndirectFreeKick, Performance, NextChance };
  Next WhatFollows() const;
  static inline engine::Hook<void(CutScene&, Next)> lead_on{"cut_scenes.lead_on"};
  bool IsFoul() const;                         // it ends with one, and a free kick follows
  bool IsPenaltyKickPattern() const;
  bool IsIndirectFreeKickPattern() const;

  static void ResetFootballerObject(PlayerBody& player);   // out of whatever he was doing
  void Describe(engine::Fields& fields) override;

 protected:
  virtual int PatternID() const { return mChance->mFinishPatternId; }   // whose scene this is
  virtual CutSceneType Kind() const { return CutSceneType::Normal; }
  virtual bool GetReverseFlag();
  virtual engine::Step<> PlayTheScene();               // once everything is there: the cast takes its places
  void FillOtherRoles(CutSceneType kind);              // with whoever is free
  using FaceLook = PlayerAvatar::AvatarDefine::FaceLookType;
  static void SetTeamFaceLook(const Team* team, FaceLook look);
  void SetFaceLooks(FaceLook attackers, FaceLook defenders);
  void PutInShooterSlot(const Actor& footballer);      // whoever shot until now takes his part
  struct Change {
    FinishPattern::PlayerRole from, to;
  };
  void KeepCast(std::initializer_list<Change> parts);  // all others leave
  void CelebrateGoal(std::initializer_list<Change> parts, bool with_own_keeper);   // led by whoever has scored
  void SetUpResultCast(bool with_own_keeper);          // the same when the match is seen again
  void PlaceCast(bool with_rotation);
  void Place(Actor footballer, const Actor& start, std::string_view layer, bool with_rotation);
  static void Swap(const Actor& one, const Actor& other);   // their places
  static engine::GameObject* FindStadium();

 private:
  void OnEnable() override;
  void OnStart() override;
  bool SetUpFromMatch();                               // false: there is none
  void SetUpStandalone();
  void SetUpStadium(int& id);
  void TurnStadium(engine::GameObject* stadium) const; // the sides change ends
  void ReadyBodies();
  void CastFromChance();
  void ShowGoalBoard();
  void ShowResultBoard();
  Actor ActorOf(int member_id) const;
  Actor Pick(bool is_attacker, Team::Roles part, int order);
  bool IsCast(const Actor& footballer) const;
  void Mirror();
  BoardPlaces LookAtPicture(const engine::Camera& camera) const;
  engine::Step<> TendBoards();
  engine::Step<> tending_;
  bool has_jumped_ = false;                            // the camera, since the boards were arranged
  bool Is(When when) const;
  void FillCommentaries();
  bool is_set_up_ = false;
};

}  // namespace game
