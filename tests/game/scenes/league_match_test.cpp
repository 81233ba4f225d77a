// A league match of one's own club, seen: from the line-up through both halves to the result.
#include "game/app/match/the_game.h"
#include "game/render/fader.h"
#include "game/stage/cut_scene_chain.h"
#include "game/stage/player_body.h"
#include "server/database.h"
#include "tests/game/scenes/grown_club.h"

namespace game {

struct SeenLeagueMatch : GrownClub {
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
  void WatchTo(SceneName screen) {
    int frame = 0;
    ASSERT_TRUE(player.Until([&] {
      if (Shown() && ++frame % 40 == 0) testing_support::SavePicture(player, "league" + std::to_string(1000 + pictures_++));
      return SceneChanger::Instance().GetNowScene() == screen && !SceneChanger::Instance().IsSceneChanging();
    }, 20000)) << Told();
  }
  void GoToLineUp() {
    GoToMatch();
    PressWhenThere("Before/Start");
  }
  int pictures_ = 0;
};

TEST_F(SeenLeagueMatch, IsSeenFromKickOffToItsResult) {
  GoToLineUp();
  for (SceneName after : {SceneName::FORMATION, SceneName::MATCH}) {
    PressWhenThere("Start/Button");
    ASSERT_TRUE(Comes([] { return Shown() != nullptr; })) << Told();
    EXPECT_FALSE(player.Sees("Header")) << "nothing leads out of a match";
    EXPECT_EQ(player.Read("Sides/Title"), "Allotment League");
    EXPECT_TRUE(Shown()->mShooter && PlayerBody::Of(Shown()->mShooter->Get<PlayerBody>()->GetPlayer().get()));
    WatchTo(after);
  }
  EXPECT_TRUE(TheGame::Current()->IsOver());
  Look("league_result");
}

TEST_F(SeenLeagueMatch, LeavesNothingOnTheWayToTheTitle) {
  GoToLineUp();
  PressWhenThere("Start/Button");
  ASSERT_TRUE(Comes([] { return Shown() != nullptr; })) << Told();
  player.RunSeconds(2);
  GameStateManager::GotoTitle(false);
  ASSERT_TRUE(IsAt(SceneName::TITLE)) << Told();
  player.RunSeconds(1);
  EXPECT_FALSE(TheGame::Current());
  EXPECT_TRUE(engine::GameObject::Root().AllBelow<CutScene>().empty());
  EXPECT_TRUE(engine::GameObject::Root().AllBelow<PlayerBody>().empty());
  EXPECT_EQ(FaderGame::Instance().GetState(), FaderGame::State::FADE_NONE) << "the title can be seen";
}

// An error leads there while she speaks of them.
TEST_F(SeenLeagueMatch, FramesMatchPointsNoLongerThanSheSpeaks) {
  const int has_scouted = EventFlagExtensions::ToID(TutorialData::Define::EventFlag::V260_TUTORIAL_STATUS_PLAY_GACHA);
  GoHome();
  EnterLeague();
  server.reset();
  server::Database(folder.path() + "/server.db").Run("UPDATE users SET v260_tutorial_status = ?", has_scouted);
  Serve();
  CareerRoad::GetLeagueInfo();
  ASSERT_TRUE(IsAt(SceneName::MATCH)) << Told();
  ASSERT_TRUE(Comes([this] {
    if (!player.Sees("Matches/Focus") && player.Sees("SecretaryDialog/Frame")) player.Tap("SecretaryDialog/Frame"), player.RunSeconds(0.5);
    return player.Sees("Matches/Focus");
  }));
  GameStateManager::GotoTitle(false);
  player.Run(2);
  EXPECT_FALSE(player.Sees("Matches/Focus"));
  EXPECT_TRUE(IsAt(SceneName::TITLE));
}

}  // namespace game
