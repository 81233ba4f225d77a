#pragma once
// What the tables ask of the screens, which lie above them. Whoever has a dialog, an indicator or a scene to offer sets
// it here once, at the start. What nobody has set does nothing, and a message that can't be shown counts as closed.
#include <functional>
#include <string>

namespace game {

enum class TablePhase { PreDownload, PostDownload };   // check points of a first start

struct TableScreens {
  using Closed = std::function<void()>;

  std::function<void(int percent)> set_progress = [](int) {};
  std::function<void(bool on)> show_progress = [](bool) {};
  std::function<void(bool on)> show_loading_circle = [](bool) {};

  std::function<bool()> is_dialog_open = [] { return false; };   // any at all
  // A time-out: an error with one button, whose text comes along.
  std::function<void(const std::string& text, const std::string& button, std::function<void(bool pressed)> closed)>
      ask_again = [](auto&, auto&, auto closed) { closed(true); };
  // A message with OK.
  std::function<void(const std::string& text, Closed closed)> tell = [](auto&, Closed closed) { closed(); };
  // The same as an error of the application, of which one is open at a time.
  std::function<bool()> is_error_open = [] { return false; };
  std::function<void(const std::string& text, Closed closed)> tell_error = [](auto&, Closed closed) { closed(); };

  std::function<bool()> is_title = [] { return true; };          // the title scene is the present one
  std::function<bool()> may_interrupt = [] { return true; };     // no title, match scene or registration runs
  std::function<void()> go_to_title = [] {};
  std::function<void()> go_to_top = [] {};
  std::function<void(TablePhase)> report = [](TablePhase) {};

  std::function<double()> stall_seconds = [] { return 30.0; };   // without a byte until a download has timed out

  static TableScreens& Present() {
    static TableScreens screens;
    return screens;
  }
};

}  // namespace game
