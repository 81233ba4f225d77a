#pragma once
// The formation screen while it is open: which side stands on the pitch, what the player does to it, and how he leaves.
// It is there for one's own decks, before a match, at half time, for tournaments and to look at another club.
// Whoever wants to leave, by whichever button, goes through Leave, which asks him; whoever is led away, through LetGo.
//
// After a change of the side that is shown, call Refresh: places, bonuses and totals follow, and all panels with them.
#include <optional>

#include "engine/core/callback.h"
#include "engine/core/step.h"
#include "game/scenes/formation/drop_rules.h"
#include "game/scenes/formation/formation_menu.h"

namespace engine { class Group; class Text; }

namespace game {

class BenchManager;
class ClubHousePanel;
class DeckSwitchBtn;
class DragPanel;
class FieldPlayerManager;
class FormartionList;
class FrontBoardManager;
class PlayerPanel;
class RegulationErrorUiPresenter;
class RegulationWindow;
class ReserveManager;
class SelectRoleWindow;
class StartButton;
class TacticalManager;
class TacticsSkillChangeEffect;
class TacticsSkillWindow;
class TheGame;
class UiButton;

class FormationEditMenu : public engine::Component, public FormationMenu {
 public:
  // ---- its life, as the scene's root leads it
  void Init();
  bool GetReady();             // asked while the screen is covered; what takes longer has a picture of its own
  bool IsLoading() const { return loading_.running(); }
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
  void ShowRegulationErrorDialog(const std::vector<std::string>& errors, engine::Callback<void()> closed) override;
  void TakeInput(bool takes) override;

  // ---- buttons
  void BackToScene();
  void OnClickFormation();
  void OnClickTacticsSkillViewBtn();
  void OnClickChangeOpposeBtn();
  void OnClickSortBtn();
  void OnClickLockerRoomBtn();   // reserves can move into the club house, until the next press
  void OnClickInfo();            // the rules and the pitch of what is played; else the help

  // ---- its parts
  engine::Ref<FieldPlayerManager> e_field;
  engine::Ref<BenchManager> e_bench;
  engine::Ref<ReserveManager> e_reserve;
  engine::Ref<SelectRoleWindow> e_selectRoleWindow;
  engine::Ref<DragPanel> e_drag;
  engine::Ref<TacticalManager> e_tacticalList;
  engine::Ref<DeckSwitchBtn> e_deckSwitchBtn;
  engine::Ref<FormartionList> e_formationList;
  engine::Ref<FrontBoardManager> e_frontboard;
  engine::Ref<StartButton> e_start;
  engine::Ref<ClubHousePanel> e_clubHousePanel;
  engine::Ref<TacticsSkillChangeEffect> e_tacticsSkillChangeEffect;
  engine::Ref<engine::GameObject> e_pitch, e_tacticsButton, e_substitutionPanel, e_lockerRoom;
  engine::Ref<UiButton> e_reserveButton;     // makes the list of reserves tall
  engine::Ref<engine::Text> e_substitutionText;
  engine::Ref<engine::Group> e_fieldGroup;
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override;

  // formation_loading.cpp
  Type FindType() const;
  void FindGame();
  engine::Step<> Load();
  engine::Step<bool> LoadDecks();
  void OpenDeck();
  void SetViews();

  void ShowTeam(bool animated);              // another one, or in another formation
  void ShowReserves();
  void SetFormation(bool animated);
  engine::Step<> MakeRoomForButtons();       // once the list of formations has closed
  void UpdateSubstitutionPanel();
  void OpenClubHouse(bool open);
  void OpenProfileOf(PlayerPanelBase& panel);
  void CloseWindows();

  // formation_drops.cpp
  bool TakeDrop(PlayerPanel& dragged, PlayerPanelBase& target, Drop drop);
  bool Exchange(Player& dragged, PlayerPanelBase& target, bool is_twice);
  bool JoinBench(Player& player);
  bool TakeRole(int role, const Player* player);
  void ShowNewTactics(const Player* bringer);

  // formation_ways_out.cpp: INVALID stays
  bool CloseWindow();
  engine::Task<> Leave(SceneName where);
  void LetGo();
  bool HasKickedOff() const;                  // the half that this screen was open for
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
  engine::Step<> loading_, making_room_;
  engine::Ref<TacticsSkillWindow> e_tacticsSkillWindow;   // these from their first use until the screen is left
  engine::Ref<RegulationWindow> e_RegWindow;
  engine::Ref<RegulationErrorUiPresenter> m_regulationErrorUiPresenter;
  double load_began_ = 0;
};

}  // namespace game
