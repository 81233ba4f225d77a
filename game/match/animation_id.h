#pragma once
// The motions of footballers by number. A member's label is the state that an animator plays for it:
//
//   animator.CrossFade(LabelAttributeExtensions::GetLabel(AnimationId::F_Heading), 0.2);
#include "engine/core/fields.h"
#include "game/save/enum_values.h"

namespace game {
namespace PlayerAvatar {

enum class AnimationId {
  // Field players
  F_Stand, F_Walk, F_Halfspeed, F_Fullspeed, F_SlidingRight, F_SlidingLeft, F_JumpA, F_JumpB, F_TrapARight, F_TrapALeft,
  F_TrapBRight, F_TrapBLeft, F_DirectshotRight, F_DirectshotLeft, F_VolleyshotRight, F_VolleyshotLeft, F_Heading,
  F_Divinghead, F_DribbleA, F_DribbleB, F_DribbleshotRight, F_DribbleshotLeft, F_TurnRight, F_TurnLeft, F_PathRight,
  F_PathLeft, F_CrossshotRight, F_CrossshotLeft, F_Trip, F_PlaysetRight, F_PlaysetLeft, F_StandB, F_Joy, F_Decline,
  F_Applause,
  // Goalkeepers
  G_JumpRight, G_JumpLeft, G_HighjumpRight, G_HighjumpLeft, G_Verticaljump, G_CatchFront, G_CatchRight, G_CatchLeft,
  G_Pratfall, G_Frustrated, G_Applause, G_Walk, G_Ready, G_Lie, G_Jumpout, G_Standup,
  // Ceremonies
  C_Walk, C_Select, C_TrophyA, C_TrophyB, C_TrophyHurrayA, C_TrophyHurrayB, C_TrophyJumpA, C_TrophyJumpB, C_TrophyOnehand,
  // Later ones
  F_PlaySetStandLeft, F_PlaySetStandRight, G_PratfallRight, F_DriveShotARight, F_OverHeadRight, F_OverHeadLeft,
  Kind   // how many there are
};
inline bool IsKeepers(AnimationId id) { return engine::EnumName(id).starts_with("G_"); }

}  // namespace PlayerAvatar

template <> struct Carried<LabelAttribute, PlayerAvatar::AnimationId> {
  using Id = PlayerAvatar::AnimationId;
  static const Listed<LabelAttribute, Id> list;
};

}  // namespace game
