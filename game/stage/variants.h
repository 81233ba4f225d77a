#pragma once
// One scene shows an attack in every way that it can be seen and end. What belongs to some of them only carries one of
// these, which takes its whole object away in the first frame when the chance isn't such a one:
//
//   <Object name="Trophy"><GameObjectSuicide_bySuccess successToDie="Goaled"/> ... </Object>
#include "game/stage/cut_scene.h"

namespace game {

class Suicide : public engine::Component {
 public:
  void Describe(engine::Fields& fields) override;

 protected:
  virtual bool IsStrange(const CutScene&) const { return false; }   // to what is shown
  static bool IsMirroredInAll(const CutScene& scene);               // by who attacks, in which half, and on which side

 private:
  void OnStart() override;
};

struct GameObjectSuicide_2ndAndNonRev : Suicide {
  bool isReverse = false;
  bool IsStrange(const CutScene& scene) const override { return IsMirroredInAll(scene) == isReverse; }
  void Describe(engine::Fields& fields) override;
};
struct GameObjectSuicide_complicateSwitchCam : Suicide {
  bool isRevrese = false;
  bool IsStrange(const CutScene& scene) const override { return IsMirroredInAll(scene) != isRevrese; }
  void Describe(engine::Fields& fields) override;
};
struct GameObjectSuicide_byReverseFlag : Suicide {
  bool ReverseFlagBeToLive = false;
  bool IsStrange(const CutScene& scene) const override { return scene.mChance->mReverseFlag != ReverseFlagBeToLive; }
  void Describe(engine::Fields& fields) override;
};
struct GameObjectSuicide_byShot : Suicide {
  FinishPattern::ShotType shotTypeToLive = FinishPattern::ShotType::Kick;
  bool excludeSelectedShotType = false;   // it lives with any other
  bool IsStrange(const CutScene& scene) const override { return (scene.mShotType == shotTypeToLive) == excludeSelectedShotType; }
  void Describe(engine::Fields& fields) override;
};
struct GameObjectSuicide_bySuccess : Suicide {
  FinishPattern::Result successToDie = FinishPattern::Result::InitiateFailed;
  bool ReverseTheFlag = false;            // it dies with any other
  bool IsStrange(const CutScene& scene) const override { return (scene.mResult == successToDie) != ReverseTheFlag; }
  void Describe(engine::Fields& fields) override;
};

}  // namespace game
