#include "game/match/finish_pattern.h"

namespace game {

COMPONENT(FinishPattern, engine::Component, mFinishPatternId, mMinute, mIsPlayerTeamOffence, mShotType, mResult, mPKResult,
          mIndirectFKResult, mIsSecondKickersShot, mIsSameFreeKicker, mReverseFlag)

}  // namespace game
