#pragma once
// The one stadium that stands on the stage, also from scene to scene, until another is asked for.
//
//   StadiumManager::InstantiateStadium(match.stadium);   // 0 is replaced by whichever was drawn
//   StadiumManager::SetActive(false);
#include <array>

#include "engine/core/object.h"

namespace game {

class StadiumManager {
 public:
  static constexpr int STADIUM_ID_MAX = 18;   // they count from 1
  using Flags = std::array<bool, STADIUM_ID_MAX>;
  static const Flags IS_AUDIENCE_STADIUM;
  static const Flags STADIUM_RANDOM_SELECT_PVE, STADIUM_RANDOM_SELECT_PVP;   // which of them a career or a tournament draws

  static void InstantiateStadium(int& id);    // any of them, for a number that there isn't
  static void SetActive(bool active);
  static void DestroyStadium();
  static int GetRandomStadiumId(bool needAudience);
  static int GetRandomStadiumId(const Flags& flags);   // 0 when none is allowed
  static engine::GameObject* GetStadiumObj() { return s_stadiumObj.Get(); }   // or none

 private:
  static inline int s_stadiumID = 0;
  static inline engine::Ref<engine::GameObject> s_stadiumObj;
};

}  // namespace game
