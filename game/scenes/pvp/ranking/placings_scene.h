#pragma once
// PVP_LEAGUE_FIRST_PLACE_RESULT: how the player's tournaments have ended, one after the other. He hears of each once; whoever
// has won sees a cup first. The session has the list; afterwards it goes on to the tournaments.
#include "game/scenes/pvp/pvp_scene_base.h"

namespace engine { class Text; }

namespace game {

struct FinishedUserPvpResult;

class PvpLeagueFirstPlaceResultPresenter : public engine::Component {
 public:
  void SetTournamentNameText(const std::string& text);
  void SetFirstRankObjVisible(bool visible);
  std::vector<engine::Ref<engine::GameObject>> e_firstRankDisplayObj;   // for winners alone
  engine::Ref<engine::Text> e_tournamentNameText;
  void Describe(engine::Fields& fields) override;
};

class PvpLeagueFirstPlaceResultScene : public PvPSceneBase {
 public:
  void ClickNextButton();
  engine::Ref<PvpLeagueFirstPlaceResultPresenter> e_firstPlaceResultPresenter;
  void Describe(engine::Fields& fields) override;

 private:
  void init() override;
  void EndLoadScene() override;
  void OnFrame() override;
  void ShowResult(const FinishedUserPvpResult& result);
  void Tell(const FinishedUserPvpResult& result);
  void GoOn();
};

}  // namespace game
