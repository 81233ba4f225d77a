/*
 * Registers PreviewChance as a component and names the inherited members that belong to its
 * description.
 */
#include "game/stage/preview_chance.h"

namespace game {

COMPONENT(PreviewChance, engine::Component, mFinishPatternId, mMinute, mIsPlayerTeamOffence, mShotType, mResult, mPKResult,
          mIndirectFKResult, mIsSecondKickersShot, mIsSameFreeKicker, mReverseFlag)

}  // namespace game
