#pragma once
// The club goes up: from which league into which, and what that brings. Career goes on from here.
#include "game/app/scene_base.h"

namespace engine { class Text; }

namespace game {

class LeaguePromotionResult : public SceneBaseInMenuCommon {
 public:
  void OnClickOKButton();
  void GoToPvpPveSelectScene();   // home, with the menu of games open

  engine::Ref<engine::Text> e_beforeLeagueNameText, e_afterLeagueNameText;
  int e_showReviewMinLeagueId = 2;   // who leaves a lower one isn't asked whether the game is fun
  void Describe(engine::Fields& fields) override;

 private:
  void init() override;
  void OnFrame() override;
  void ShowResult();
  engine::Task<> GoOn();
};

}  // namespace game
