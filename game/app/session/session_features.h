#pragma once
// Where features join the session, which stands below them. Each sets its own function from its source file, as with
// game/app/features.h; until then, the one given here is the truth.
#include <functional>
#include <string>

namespace game {

enum class TitleState { CHANGE_LANGUAGE = 1, TITLE = 5 };   // where the title may begin anew

struct SessionFeatures {
  // The title
  static inline std::function<bool()> is_opening_end = [] { return false; };   // a new club comes from its foundation
  static inline std::function<void(TitleState, bool delete_caches)> reset_title = [](TitleState, bool) {};
  static inline std::function<void()> release_bundle = [] {};                  // the one that was opened last
  static inline std::function<void()> download_for_tutorial = [] {};           // in the background

  // Teams and matches
  static inline std::function<bool()> is_team_ready = [] { return true; };     // all its footballers have their models
  static inline std::function<void()> destroy_match = [] {};                   // patterns, motions, the match itself
  static inline std::function<void()> destroy_teams = [] {};
  static inline std::function<void()> destroy_stadium = [] {};

  // Screens
  static inline std::function<void()> close_footballer_windows = [] {};        // profiles, line-ups, allocated points
  static inline std::function<void()> forget_career = [] {};
  static inline std::function<int()> chosen_assistant = [] { return -1; };     // the item; -1: none yet
};

}  // namespace game
