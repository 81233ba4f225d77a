#include "game/stage/variants.h"

namespace game {

COMPONENT(Suicide, engine::Component)
COMPONENT(GameObjectSuicide_2ndAndNonRev, Suicide, isReverse)
COMPONENT(GameObjectSuicide_complicateSwitchCam, Suicide, isRevrese)
COMPONENT(GameObjectSuicide_byReverseFlag, Suicide, ReverseFlagBeToLive)
COMPONENT(GameObjectSuicide_byShot, Suicide, shotTypeToLive, excludeSelectedShotType)
COMPONENT(GameObjectSuicide_bySuccess, Suicide, successToDie, ReverseTheFlag)

void Suicide::OnStart() {
  const auto* scene = object().GetAbove<CutScene>();
  if (scene && scene->mChance && IsStrange(*scene)) object().Destroy();
}
bool Suicide::IsMirroredInAll(const CutScene& scene) { return scene.IsSeenFromTheOtherSide() != scene.mChance->mReverseFlag; }

}  // namespace game
