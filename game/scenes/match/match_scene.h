#pragma once
// The screen between choosing a match and the line-up: both clubs, what it costs, and the way on. After the match the same
// screen tells the score, and has the server settle it.
#include "engine/core/step.h"
#include "game/app/scene_base.h"
#include "game/scenes/match/match_day.h"

namespace engine { class Text; }

namespace game {

class ClubPalette;
class MatchClubPanel;
class MatchTutorial;
class Portrait;
class RemainingTime;
class StitchGauge;
class UiButton;
struct Kit;

class MatchScene : public SceneBaseInMenuCommon {
 public:
  // How many seconds a match needs: with less time, the player is asked; without any, there is none.
  static double NeedTime();

  void GoToFormationScene();   // what "Get ready" does
  void GoOn();                 // what Next does after a match
  void OnButtonClickBack();

  engine::Ref<MatchClubPanel> e_player, e_opponent;
  engine::Ref<Portrait> e_ourCaptain, e_theirCaptain;
  engine::Ref<ClubPalette> e_theirColors;
  engine::Ref<engine::GameObject> e_before, e_result, e_deadline, e_league;   // one of the first two is shown
  engine::Ref<RemainingTime> e_remainingTime;
  engine::Ref<engine::Text> e_next, e_winsToGo, e_points, e_neededPoints, e_cost, e_stamina;
  engine::Ref<StitchGauge> e_progress;
  engine::Ref<UiButton> e_start;
  engine::Ref<engine::Text> e_score, e_ourScorers, e_theirScorers;
  engine::Ref<MatchTutorial> e_matchTutorial;
  void Describe(engine::Fields& fields) override;

 private:
  void init() override;
  void EndLoadScene() override;
  void exit() override;
  void OnFrame() override;
  void ShowMatch();
  void ShowCaptains();
  void ShowDeadline();
  void ShowLeague();
  void ShowCost();
  void ShowResult();
  engine::Task<> GetReady();
  engine::Task<bool> IsThereTime();
  void Begin();
  engine::Task<> Settle();
  void LeaveMatch(SceneName next);

  MatchDay day_;
};

}  // namespace game
