#pragma once
// Where features join the app's frame, which stands below them. Each sets its own function from its source file:
//
//   static const bool joined = (Features::is_busy = [] { return DialogManager::IsNetworkAccess(); }, true);
//
// Until then, the one given here is the truth.
#include <functional>
#include <string>

namespace game {

struct Features {
  // The boot
  static inline std::function<void()> start_services = [] {};      // that count how the first start goes

  // The scene changer
  static inline std::function<void()> reset_footballers = [] {};   // from a match's poses to those of menus
  static inline std::function<void()> offer_pvp_notice = [] {};    // shows itself only when it is due

  // The roots of scenes
  static inline std::function<void()> unlock_buttons = [] {};      // that a transition has locked
  static inline std::function<void()> start_menu = [] {};
  static inline std::function<void()> menu_started = [] {};
  static inline std::function<void()> exit_menu = [] {};
  static inline std::function<void(const std::string& text_key)> title_menu = [](const std::string&) {};

  // The back key
  static inline std::function<bool()> is_busy = [] { return false; };   // with a request or a loading picture
  static inline std::function<void()> press_return = [] {};             // the menu's return button
};

}  // namespace game
