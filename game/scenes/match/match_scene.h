#pragma once
// The screen between choosing a match and the line-up: both clubs, what it costs, and the way on. After the match the same
// screen has the windows with its result (result/).
#include "engine/core/step.h"
#include "game/app/scene_base.h"
#include "game/data/scene_name.h"
#include "game/scenes/match/match_day.h"

namespace engine { class Image; class Text; }

namespace game {

class ClubPalette;
class ExGauge;
class MatchClubPanel;
class MatchTutorial;
class Portrait;
class RemainingTime;
class ResultWindowManager;
class StatsWindowManager;
class UiButton;
struct Kit;

class MatchScene : public SceneBaseInMenuCommon {
 public:
  // How many seconds a match needs: with less time, the player is asked; without any, there is none.
  static double NeedTime();

  void GoToFormationScene();   // what "Get ready" does
  void OnButtonClickBack();

  // ---- after the match
  void GoToStatsWindow();
  void GoToResultScene();      // back from there
  void ReturnAnyMode();        // on, once all has been told
  void GoToTopScene() { GoTo(SceneName::TOP); }
  void GoTo(SceneName where);  // wherever he wants to be next

  engine::Ref<MatchClubPanel> e_player, e_opponent;
  engine::Ref<Portrait> e_ourCaptain, e_theirCaptain;
  engine::Ref<ClubPalette> e_theirColors;
  std::vector<engine::Ref<engine::GameObject>> e_before;   // what is shown before it alone
  engine::Ref<engine::GameObject> e_deadline, e_league, e_price;
  engine::Ref<RemainingTime> e_remainingTime;
  engine::Ref<engine::Text> e_round, e_match;                // of a cup
  engine::Ref<engine::Text> e_next, e_winsToGo, e_points, e_neededPoints, e_cost, e_stamina;
  engine::Ref<engine::Image> e_grade, e_costIcon;            // e_grade: among whom a cup is played
  engine::Ref<ExGauge> e_progress;
  engine::Ref<UiButton> e_start;
  engine::Ref<ResultWindowManager> e_result;
  engine::Ref<StatsWindowManager> e_stats;
  engine::Ref<MatchTutorial> e_matchTutorial;
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override;
  void init() override;
  void EndLoadScene() override;
  void exit() override;
  void OnFrame() override;
  void Refresh();
  void ShowMatch();
  void ShowCaptains();
  void ShowDeadline();
  void ShowLeague();
  void ShowCost();
  engine::Task<> ShowResult();
  void ShowTheirColors(const Kit& kit);
  engine::Task<> GetReady();
  engine::Task<bool> CheckTime();
  void Begin();
  void GoBack();
  engine::Task<> TellItHasClosed();
  void LeaveMatch();

  MatchDay day_;
};

}  // namespace game
