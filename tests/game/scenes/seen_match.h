#pragma once
// For tests that watch a match, from its kick-off through the scenes to the next screen.
#include "game/app/match/the_game.h"
#include "game/render/fader.h"
#include "game/stage/cut_scene_chain.h"
#include "tests/game/scenes/grown_club.h"

namespace game {

struct SeenMatch : GrownClub {
  void TearDown() override {
    CutSceneChain::EndMatch();
    GrownClub::TearDown();
  }
  static const CutScene* Shown() {
    auto& changer = SceneChanger::Instance();
    return IsCutScene(changer.GetNowScene()) && changer.IsActive(changer.GetNowScene()) ? engine::FindComponent<CutScene>() : nullptr;
  }
  void PressWhenThere(const std::string& button) {
    ASSERT_TRUE(Comes([&] { return player.Sees(button) && Fader::Instance().GetState() == Fader::State::FADE_NONE; })) << Told();
    player.RunSeconds(0.5);
    player.Tap(button);
  }
  // Saves what is seen on the way, as name1000 and so on.
  void WatchTo(SceneName screen, const std::string& name) {
    int frame = 0;
    ASSERT_TRUE(player.Until([&] {
      if (Shown() && ++frame % 40 == 0) testing_support::SavePicture(player, name + std::to_string(1000 + pictures_++));
      return SceneChanger::Instance().GetNowScene() == screen && !SceneChanger::Instance().IsSceneChanging();
    }, 20000)) << Told();
  }

 private:
  int pictures_ = 0;
};

}  // namespace game
