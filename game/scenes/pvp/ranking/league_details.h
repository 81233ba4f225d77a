#pragma once
// A tournament that the player is in: how his group stands, how much time is left, and the way to his next match.
#include "engine/core/step.h"
#include "game/models/pvp_results.h"
#include "game/scenes/pvp/ranking/group_table.h"

namespace game {

class GetPvpMatchOpponentApiRequester;
class PvpHeaderUiPresenter;
class TimeActivationButton;
class UiButton;

class PvpLeagueDetailsPresenter : public engine::Component {
 public:
  struct Context {
    UserPvpResult own;
    PvpRankingPanelController::Clubs ranking;
  };
  void Initialize(const Context& context);   // the session knows which tournament it is
  void clickPlayButton();

  engine::Ref<PvpHeaderUiPresenter> e_headerUiPresenter;
  engine::Ref<PvpRankingPanelController> e_pvpRankingPanelController;
  engine::Ref<UiButton> e_playButton;
  engine::Ref<TimeActivationButton> e_timeActivationButton;   // the same, with its deadline
  engine::Ref<engine::GameObject> e_timeRoot;                 // the clock, for the last hundred minutes
  engine::Ref<engine::Text> e_remainingTimeMinute, e_remainingTimeSeconds;
  engine::Ref<engine::Text> days_left;                        // before that
  void Describe(engine::Fields& fields) override;

 private:
  void OnFrame() override;
  void setTimeActivateButton();
  void Close(const char* text, const char* why);
  engine::Step<> Play();
  void GoToMatch(const GetPvpMatchOpponentApiRequester& found);
  UserPvpResult m_nowPvpResult;
  int64_t shown_seconds_ = -1;
};

}  // namespace game
