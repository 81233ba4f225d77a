#pragma once
// Plays as a player does: with fingers, the back key and eyes. For tests.
//
//   Player player;
//   player.Show("Common/GUI/MessageDialog");
//   player.Tap("Ok");
//   EXPECT_EQ(player.Read("Dialog_Text"), "Shall we start?");
//
// Things are found by name or by the end of their path ("Dialog/Ok"); only what is shown counts, and "(Clone)" may be
// left out. Whatever a player could not do throws std::runtime_error and says why.
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/object.h"
#include "engine/device/files.h"
#include "engine/ui/screen.h"

namespace engine {

inline Vec2 usual_screen{1334, 750};   // where a test names none

struct PlayerStart {
  Vec2 screen = usual_screen;
  Screen::Mode mode = Screen::Mode::None;   // Offscreen to save pictures
  std::string content;                      // the folder; none: as it is set
  bool own_data = true;                     // an empty data folder, removed with the player; off: as it is set
};

class Player {
 public:
  explicit Player(const PlayerStart& start = {});
  ~Player();   // waits for background jobs, unloads every scene and destroys every object
  Player(const Player&) = delete;

  void Restart();                                  // ends the game; what it keeps is there for the next start
  void Open(const std::string& scene);             // content/scenes/<scene>.xml, beside what is there
  GameObject& Show(std::string_view template_path);   // on a canvas of its own, unless it has one

  void Run(int frames = 1);
  void RunSeconds(double seconds);
  // Whether it came true in time. Each frame also leaves a moment to background jobs and servers.
  [[nodiscard]] bool Until(const std::function<bool()>& condition, int frames = 600);
  double frame_seconds = 1 / 30.0;

  std::function<bool()> has_to_wait;          // while it says so a finger stays away, though not for ever
  void Tap(std::string_view name);
  void Press(std::string_view name);          // and keeps the finger there
  void Slide(Vec2 way);                       // moves the finger that presses
  void Release();
  void Hold(std::string_view name, double seconds);
  // Ways are canvas units. A drag rests at its end before it lets go; a fling lets go at full speed.
  void Drag(std::string_view from, std::string_view to);
  void Drag(std::string_view from, Vec2 way);
  void Fling(std::string_view from, Vec2 way);
  void Back();
  void Type(std::string text);                // into the field tapped before

  bool Sees(std::string_view name) const;     // also beneath something else, where no finger reaches it; so does Read
  GameObject& Find(std::string_view name) const;
  std::string Read(std::string_view name) const;   // the first text of the thing or below it
  void Save(const std::string& png) const;

 private:
  std::optional<TemporaryFolder> data_;
  std::string content_before_ = ContentFolder();
  void Wait();
  Vec2 Reach(std::string_view name) const;    // a pixel where a finger meets it
  void Pull(Vec2 to, int frames);
  Vec2 Beside(Vec2 way) const;
  Vec2 finger_;
  Ref<GameObject> pressed_;
};

}  // namespace engine
