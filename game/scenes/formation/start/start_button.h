#pragma once
// The green button at the foot of the formation screen. It does what the screen is open for: starts a half, enters a
// tournament, or saves the deck. The screen saves and makes decks through it, too:
//
//   start->Init(menu, TheGame::Current(), type);
//   if (co_await start->SaveTeam()) ...        // it has asked and told whatever there was
//
// Presses take the global lock. Whoever calls the operations has taken it, and gives it back when they end with false.
#include <optional>

#include "engine/core/callback.h"
#include "engine/core/step.h"
#include "game/scenes/formation/formation_menu.h"
#include "game/scenes/formation/start/chosen_tournament.h"
#include "game/scenes/formation/start/team_calls.h"

namespace engine { class Button; class HorizontalGroup; class Text; }

namespace game {

class GameStartButton;
class TheGame;
class TimeActivationButton;

class StartButton : public engine::Component {
 public:
  using Type = FormationMenu::Type;
  void Init(FormationMenu& menu, std::shared_ptr<TheGame> game, Type type);
  void SetDisp(bool shown);
  void SetTouchable(bool on);
  void CancelLock();                 // the screen can be used again after a start that came to nothing
  GameStartButton* GetGameStart() const;
  void OnClick();                    // what the button calls

  engine::Callback<void()> takes_press; // a guide's, in place of all that

  engine::Task<bool> EntryAction();  // into the chosen tournament, and on to its screen
  engine::Task<bool> SaveTeam(bool tells = true);   // once it is found fit; false: the player knows why not
  engine::Task<bool> UpdateDeck();   // saves it as it is
  engine::Task<bool> CreateTeam(int deck_num, std::optional<std::string> name = {}, bool copies_main_deck = false);

  engine::Ref<engine::Button> e_button;
  engine::Ref<TimeActivationButton> e_deadline;
  engine::Ref<engine::HorizontalGroup> words;   // make room for the deadline below them
  void Describe(engine::Fields& fields) override;

 private:
  bool IsShown() const;
  void ShowDeadline();
  void MakeRoom(bool for_deadline);
  void TellItIsOver(const ChosenTournament& tournament, const std::string& end);
  engine::Task<> Start();
  engine::Task<> EnterByPress();
  engine::Task<> SaveByPress();

  engine::Task<bool> Enter(ChosenTournament tournament);
  engine::Task<Outcome> SendEntry(ChosenTournament tournament);
  engine::Task<Outcome> ChangeEntry(ChosenTournament tournament);
  engine::Task<bool> Pays(ChosenTournament tournament);
  engine::Task<> Welcome(ChosenTournament tournament);
  engine::Task<> TellPresents();
  void RememberEntry(const ChosenTournament& tournament);
  bool Follow(Outcome outcome);

  FormationMenu* menu_ = nullptr;
  Type type_ = Type::EDIT;
};

}  // namespace game
