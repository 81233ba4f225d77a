#pragma once
// One attack of a match: how it is told, and how it ends.
#include "engine/core/component.h"

namespace game {

class FinishPattern : public engine::Component {
 public:
  enum class PlayerRole {
    Dummy, Keeper, Initiator, InitiatorOpponent, LastPasser, LastPasserOpponent, Shooter, ShooterOpponent,
    SecondFreeKicker, OtherAttackerA, OtherOpponentA, OtherAttackerB, OtherOpponentB, OtherAttackerC, OtherOpponentC,
    OtherAttackerD, OtherOpponentD, Max
  };
  enum class ShotType {
    Kick, Head, DiveToCross, DivingHead, DirectShot, ControlShot, Counter, KickOrHead, FreeKick, PK, OneOnOne, ShortRangeFK
  };
  enum class Result {
    InitiateFailed, AssistFailed, KeeperCaughtLastPass, ShotFailed, ShotSaved, Goaled, Fouled, Offside
  };

  int mFinishPatternId = 0, mMinute = 0;
  bool mIsPlayerTeamOffence = true;
  ShotType mShotType = ShotType::Kick;
  Result mResult = Result::InitiateFailed;
  Result mPKResult = Result::InitiateFailed, mIndirectFKResult = Result::InitiateFailed;   // of what a foul led to
  bool mIsSecondKickersShot = false;   // of the two who stand at a free kick
  bool mIsSameFreeKicker = false;      // both are the same footballer
  bool mReverseFlag = false;           // shown the other way round
  void Describe(engine::Fields& fields) override;
};

}  // namespace game
