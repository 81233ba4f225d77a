#pragma once
// From the press on the start button to kick-off, before a match and at half time: the side fulfils the tournament's
// rules, a changed deck is offered to be saved, and the half begins. Whatever comes between gives the screen back, or
// leads to another one.
#include "engine/core/step.h"
#include "game/scenes/formation/formation_menu.h"
#include "game/scenes/formation/start/team_calls.h"

namespace game {

class StartButton;
class TheGame;

class GameStartButton : public engine::Component {
 public:
  static constexpr double JUST_BEFORE_THE_DEADLINE_SECOND = 300;

  void Init(FormationMenu& menu, std::shared_ptr<TheGame> game);   // none: nothing can be started
  bool IsStartBtn() const { return game_ != nullptr; }
  engine::Task<bool> StartTheGame();   // true once the half has begun; else the screen can be used again, or is left
  // The player reads which rules his team breaks.
  engine::Task<> TellBrokenRules(std::vector<std::string> rules);
  void Describe(engine::Fields& fields) override;

 private:
  engine::Task<Outcome> GetReady();
  engine::Task<bool> CheckRules();
  engine::Task<Outcome> CheckAtHalfTime();
  engine::Task<Outcome> SaveTeam();
  engine::Task<Outcome> SaveDeck();
  engine::Task<Outcome> SaveTournamentTeam();
  engine::Task<Outcome> SendTournamentTeam(bool is_deck_saved);
  engine::Task<Outcome> KickOff();

  FormationMenu* menu_ = nullptr;
  std::shared_ptr<TheGame> game_;
};

}  // namespace game
