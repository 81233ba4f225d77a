#pragma once
// The formation screen while it is open: which side stands on the pitch, what the player does to it, and how he leaves.
// The same screen is there for one's own decks, before a match, at half time, for tournaments and to look at another club.
//
// After a change of the side that is shown, call Refresh: places, bonuses and totals follow, and all panels with them.
#include "engine/core/step.h"
#include "game/scenes/formation/formation_menu.h"

namespace game {

class FieldPlayerManager;
class StartButton;
class TheGame;

class FormationEditMenu : public engine::Component, public FormationMenu {
 public:
  // ---- its life, as the scene's root leads it
  void Init();
  bool IsReady();              // asked while the screen is covered; what takes longer has a picture of its own
  void ShowTitle();
  void Exit();
  State TakeNextState() { return std::exchange(m_nextState, State::INVALID); }
  static inline SceneName sSuspendNextScene = SceneName::TOP;   // where GIVEUPEND leads

  Type type() const { return m_type; }
  const std::shared_ptr<TheGame>& game() const { return m_game; }
  bool IsHalf() const { return m_isHalf; }
  bool IsOwnSide() const;      // not the opponents

  // ---- changes of the side
  void Refresh();
  void ChangeFormation(int formation_index, bool animated);   // ignored for one that the club doesn't know
  void DeckChange(int deck_num);                              // ignored while there are unsaved changes

  // ---- what others ask of it
  void ForceEnd(State state) override;
  void UpdateScene(bool leaves, SceneName next) override;
  bool CheckDuplicateFootballer() const override;
  void ShowRegulationErrorDialog(const std::vector<std::string>& errors, std::function<void()> closed) override;
  void TakeInput(bool takes) override;

  // ---- buttons
  void BackToScene();
  void GoHome();

  engine::Ref<FieldPlayerManager> e_field;
  engine::Ref<StartButton> e_start;
  void Describe(engine::Fields& fields) override;

 private:
  // formation_loading.cpp
  Type FindType() const;
  void FindGame();
  engine::Step<> Load();
  engine::Step<bool> LoadDecks();
  void OpenDeck();
  void ShowTeam(bool animated);
  void SetFormation(bool animated);

  // formation_ways_out.cpp: INVALID stays
  engine::Task<> Leave(State where);
  engine::Task<State> FindWayOut();
  engine::Task<State> GiveUp();
  engine::Task<State> GiveUpRematch();
  engine::Task<State> LeaveEntry();
  engine::Task<State> LeaveEdited();
  engine::Task<State> Discard();
  State End();
  void SetSceneAfterMatch();
  void DestroyGameInfo();

  State m_nextState = State::INVALID;
  Type m_type = Type::EDIT;
  std::shared_ptr<TheGame> m_game;
  bool m_isHalf = false, m_hadGaps = false, m_isPanelMove = false;
  engine::Step<> loading_;
  double load_began_ = 0;
};

}  // namespace game
