#pragma once
// Switches and numbers for developers who try something out.
//
//   if (DebugMenu::IsDebugEnable(DebugMenu::ParamName::DebugStadiumID)) game->mStadiumId = DebugMenu::carrer_stadium_id;
#include <string_view>

#include "engine/core/fields.h"

namespace game {

struct DebugMenu {
  enum class ParamName {
    DebugStadiumID,   // every match is played in `carrer_stadium_id`
    UseShadowParam,   // footballers in cut scenes have shadows as dark as `shadow_strength`
  };
  // Each has a mark among the preferences, "debug_DebugStadiumID". Always off where the build is not for developers.
  static bool IsDebugEnable(std::string_view name);
  static bool IsDebugEnable(ParamName name) { return IsDebugEnable(engine::EnumName(name)); }
  static void SetDebugEnable(ParamName name, bool on);

  static inline int carrer_stadium_id = 4, cup_trophy_ranking = 0;
  static inline float shadow_strength = 1, shadow_bias = 0, shadow_normal_bias = 0, shadow_distance = 15;
};

}  // namespace game
