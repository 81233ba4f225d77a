#pragma once
// Guides in pictures that features show once, when they are first opened.
//
//   if (!SimpleTutorialManager::CheckShow(SimpleTutorialManager::Mode::Cup, {this, [this] { Begin(); }})) Begin();
#include <string_view>

#include "engine/core/callback.h"
#include "game/data/tables/tutorial_define.h"

namespace game {

struct SimpleTutorialManager {
  enum class Mode {
    StartingMember, StudyingAbroad, Guild, GuildCup, ClubHouse, Cup, UseCoach, CoachDescription, SpecialArea, MAX
  };
  using Callback = engine::Callback<void(Mode)>;

  static void Show(Mode mode, Callback callback = {});        // also one that was seen; MAX shows nothing
  // Whether it is shown: not when it was before. It counts as seen once it is closed, after the callback.
  static bool CheckShow(Mode mode, Callback callback = {});
  static bool IsEnable(Mode mode);                            // it was seen
  static bool IsDisable(Mode mode) { return !IsEnable(mode); }
  static SimpleTutorial::Define::SimpleTutorialGroup ToGroupID(Mode mode);
  static std::string_view ToFlagName(Mode mode);
};

}  // namespace game
