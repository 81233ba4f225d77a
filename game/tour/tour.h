#pragma once
// Plays the game as a person does, and saves what there is to see on the way: for `long-scarf --tour`, and for tests.
//
//   engine::Player player({.mode = engine::Screen::Mode::Offscreen});
//   Tour tour("pictures", player);
//   tour.OpenGame();
//   tour.GoToClub();
//
// Throws std::runtime_error when the road ends early, and says where.
#include <functional>
#include <string>
#include <vector>

#include "engine/testing/player.h"

namespace game {

enum class SceneName : int;

class Tour {
 public:
  Tour(std::string pictures, engine::Player& player);   // "": none

  void OpenGame();   // until the logo is there
  // On to the home screen. Whoever has no club yet signs in and founds one.
  void GoToClub();
  // A new club's first errand, from the assistant's greeting to home again. One that has sent him before stays where
  // it is.
  void SendFirstScout();
  // Its first match, from there to home again. One that has played stays where it is.
  void PlayFirstMatch();
  // The same, and all else that a first day may hold.
  void SpendFirstDay();

  // What there is to do between matches. Each begins and ends at home.
  void TakeGifts();              // what waits in notices and missions
  void Scout();
  void LineUp();                 // somebody who waited gets his place on the bench
  void Train();                  // free kicks, with somebody from the squad
  void Chat(const std::string& line);
  void UseBag();                 // uses one thing and sells another
  void Shop();                   // buys something
  void ShowClub();               // looks at its page, and gives it another greeting and emblem
  void MeetFootballer();
  void LookAtSettings();
  void ReadHelp();
  void GoHome();                 // from anywhere behind the title
  const std::vector<std::string>& seen() const { return seen_; }   // "logo", "download", "title", ...
  std::function<void(const std::string& name)> on_look;            // tests look, too

  // The pieces, for tests that leave the road.
  void GoToTitle();              // and says yes to the download
  void PressStart();
  // What the player does there, up to the link back into the game. Accounts with a second code ask for that, too.
  void SignInWithBrowser(const std::string& second_code = "");
  // Sends one form of the sign-in's page, and gives the link that it answers with; empty when that isn't accepted.
  std::string FillIn(const std::string& page, const std::string& form, const std::string& second_code);
  void GoToFirstScreen();        // behind the title: the home screen, or the registration
  void FoundClub();              // from the assistant's greeting to its first kit, or only that
  // Does what every new player says yes to, if it is asked for now: the marked language, a page to read, the terms.
  void GoAlong();
  void WaitFor(const std::string& what, const std::function<bool()>& is_there);   // and goes along meanwhile
  void Look(const std::string& name);
  static bool IsFree();                    // nothing moves or waits
  static bool IsAt(SceneName scene);       // and there is nothing on its way
  // Presses whatever explains, tells or gives something, until he is there and nothing covers it.
  void PressOn(const std::function<bool()>& is_there);
  bool CanPress(const std::string& button) const;   // it is shown, and open to him
  void Press(const std::string& button);   // as soon as it can be pressed
  // The same, and on until the thing is there, whose picture is taken.
  void Press(const std::string& button, const std::string& thing, const std::string& picture);

 private:
  void SignUp();
  void Choose(const std::string& question);
  void HearOut(const std::string& place);   // all that the assistant has to say
  void GoToKickOff();
  void Exchange();                          // as the finger shows
  void WatchMatch();
  void WatchHalf(SceneName next);           // from the press that begins it
  void Reach(const std::string& button);   // and press it; whatever still slides away has gone by then
  void Pull(engine::Vec2 from, engine::Vec2 to);
  void Carry(const engine::GameObject& footballer, const engine::GameObject& place);
  void FlickAtTarget();
  void TouchThing(int item);
  void Touch(const engine::GameObject& thing);
  int Percent(const char* text) const;   // 0 while it isn't shown
  std::string pictures_;
  engine::Player& player_;
  std::vector<std::string> seen_;
};

}  // namespace game
