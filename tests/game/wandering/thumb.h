#pragma once
// A thumb that doesn't know the game: it taps whatever it meets, rather what is new to it, holds, drags, types, presses
// back, and leaves the game for a moment. The same seed makes the same choices.
//
//   Thumb thumb(player, 7);
//   thumb.Act();
//   if (thumb.StuckFor() > 60) puts(thumb.Diary().c_str());
#include <deque>
#include <map>
#include <optional>
#include <random>
#include <set>
#include <string>

#include "engine/testing/player.h"

namespace game {

enum class SceneName : int;

class Thumb {
 public:
  Thumb(engine::Player& player, unsigned seed) : player_(player), random_(seed) {}
  void Act();                  // one thing, and a moment of waiting
  void LeaveFor(double seconds);   // the home screen of the phone, and back
  // Something that leads on or back: a way out is looked for, rather than an adventure.
  void SeekWayOut();
  // Seconds of real time and many acts that changed nothing on the screen; 0 while it still may.
  double StuckFor() const;
  std::string Diary() const;   // the newest acts, a line each, and what lies on top
  bool tells = false;          // prints them at once
  // The classes of all that it has had before it, as ScoutScene and SelectWindowDialog.
  const std::set<std::string_view>& met() const { return met_; }
  const std::set<SceneName>& been_at() const { return been_at_; }
  unsigned Draw(unsigned below) { return random_() % below; }

 private:
  using Things = std::vector<engine::Ref<engine::GameObject>>;
  Things Controls();           // all that hears of a tap, whether or not something covers it
  static Things Green(Things controls);   // the buttons that screens want to be pressed
  engine::GameObject& Choose(const Things& among);
  bool TapOne(Things among, double hold_seconds);   // of those that nothing covers
  bool IsBored();              // by a screen that it has been at for long
  void MoveOn();
  void Drag();
  std::optional<engine::Vec2> Ring() const;   // round a ball that wants to be flicked
  void Flick(engine::Vec2 from);              // somewhere up
  void Pull(engine::Vec2 from, engine::Vec2 to, int frames);
  void Wait(double seconds);
  void Note(const std::string& act);
  void LookAround();
  engine::Vec2 AnyPixel();

  engine::Player& player_;
  std::minstd_rand random_;
  std::deque<std::string> diary_;
  std::map<std::string, int> tapped_;   // by path: how often
  std::set<std::string_view> met_;
  std::set<SceneName> been_at_;
  SceneName scene_{};
  int stays_ = 0;              // acts at that scene
  size_t view_ = 0;
  int in_vain_ = 0;
  double changed_at_ = 0;
};

}  // namespace game
