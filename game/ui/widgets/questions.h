#pragma once
// What controls ask of the features that stand above them. Each feature gives its answer from its source file:
//
//   static const bool joined = (Questions::is_arena_locked = TilkUtility::IsLockedArena, true);
//
// Until then, the one given here is the truth.
#include <functional>
#include <optional>
#include <string>

namespace game {

struct Questions {
  // Footballers
  using Label = std::string(int label, bool narrow);
  static inline std::function<Label> parameter_label = [](int, bool) { return std::string(); };
  static inline std::function<std::string(int entry)> parameter_text = [](int) { return std::string(); };

  // Guilds
  struct Achievement {
    int type = 0, trophy = 0;
  };
  static inline std::function<std::optional<std::string>(int cup)> guild_cup_name = [](int) { return std::nullopt; };
  static inline std::function<std::optional<Achievement>(int id)> guild_achievement = [](int) { return std::nullopt; };

  // The home screen and what it leads to. Without a club, nothing is open.
  static inline std::function<bool()> is_event_area_locked = [] { return true; };
  static inline std::function<bool()> is_arena_locked = [] { return true; };
  static inline std::function<std::string()> how_to_unlock_event_area = [] { return std::string(); };
  static inline std::function<void()> open_news = [] {}, open_notices = [] {}, open_information = [] {};
  static inline std::function<void()> enter_career = [] {};               // through the menu, which may refuse
  enum class CareerArea { NONE, NORMAL, EVENT };
  static inline std::function<void(CareerArea)> begin_career_in = [](CareerArea) {};
};

}  // namespace game
