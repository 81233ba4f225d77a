// A whole match as a player sees it, from kick-off to the result. PICTURES=/some/folder keeps what he sees, twice a second.
#include "game/stage/cut_scene_chain.h"

#include <gtest/gtest.h>

#include "engine/core/log.h"
#include "engine/scene/scenes.h"
#include "game/app/match/the_game.h"
#include "game/app/scene_base.h"
#include "game/app/scene_changer.h"
#include "game/app/session/game_state_manager.h"
#include "game/data/tables/text_data_manager.h"
#include "game/stage/player_body.h"
#include "game/stage/scene_skip_button.h"
#include "game/stage/stadium_manager.h"
#include "game/team/opponent_data.h"
#include "tests/game/match/clubs.h"
#include "tests/game/render/avatar/cast.h"
#include "tests/support/pictures.h"

namespace game {

using engine::GameObject;

struct MatchSeen : testing::Test {
  void SetUp() override {
    engine::PrintFrom(engine::LogLevel::Error);
    engine::ForgetErrors();
    SetUpCast();
    testing_support::SetUpTables({"skill_emit_positions", "game_constants", "match_constants"});
    TextDataManager::Instance().LocalSetup();
    player.frame_seconds = 0.04;
    engine::Scenes::SetNames({SCENE_NAME_TBL.begin(), SCENE_NAME_TBL.end()});
    GameStateManager::mGameMode = GameStateManager::GameMode::Arena;   // halves are played here
    CutSceneChain::Join();
    SceneChanger::Instance().SceneChange(SceneName::FORMATION, true);
    ASSERT_TRUE(IsAt(SceneName::FORMATION));
  }
  void TearDown() override {
    EXPECT_EQ(engine::ErrorsLogged(), 0) << engine::LastError();
    TheGame::End();
    TheGame::show_half = [](TheGame& game) { game.EndOfScenes(); };
    TheGame::prepare_half = nullptr;
    TheGame::drop_half = nullptr;
    CutScene::lead_on.Forget();
    StadiumManager::DestroyStadium();
    GameStateManager::mGameMode = GameStateManager::GameMode::None;
  }
  void Begin(uint32_t seed) {
    game = TheGame::Begin(testing_match::Clubs::Make(5), testing_match::Clubs::Make(9), seed);
    game->mStadiumId = 8;
    const UniformItemSet* kit = &kHomeKit;
    for (auto& side : {game->match.mPlayerTeam, game->match.mOpposingTeam}) {
      side->mTeamType = TeamDefine::OPPOSE;   // neither is the session's club
      OpponentData source;
      source.user.field_uniform_items = *std::exchange(kit, &kAwayKit);
      source.user.keeper_uniform_items = kKeeperKit;
      side->UpdateFieldAndSubUniformNumber();
      side->mEmblermID = side == game->match.mPlayerTeam ? 6001 : 6005;
      side->mTeamSource = std::make_shared<OpponentData>(source);
    }
    game->on_half_time = [this](TheGame&) { ++half_times; };
    game->on_full_time = [this](TheGame&) { ++full_times; };
  }
  bool IsAt(SceneName scene) {
    auto& changer = SceneChanger::Instance();
    return player.Until([&] { return changer.GetNowScene() == scene && !changer.IsSceneChanging(); }, 2000);
  }
  static SceneName Shown() {
    const SceneName now = SceneChanger::Instance().GetNowScene();
    return IsCutScene(now) && SceneChanger::Instance().IsActive(now) ? now : SceneName::INVALID;
  }
  // Plays on to the next screen that is no scene of the match. The scenes on the way, in their order.
  std::vector<SceneName> WatchTo(SceneName screen, const std::function<void()>& each_frame = [] {}) {
    std::vector<SceneName> seen;
    engine::Ref<CutScene> before;
    for (int frame = 0; frame < 12000 && SceneChanger::Instance().GetNowScene() != screen; ++frame) {
      player.Run();
      each_frame();
      auto* scene = Shown() == SceneName::INVALID ? nullptr : engine::FindComponent<CutScene>();
      if (scene && scene != before.Get()) seen.push_back(Shown()), before = scene;
      if (frame % 12 == 0 && std::getenv("PICTURES")) testing_support::SavePicture(player, "frame" + std::to_string(10000 + pictures++));
    }
    EXPECT_TRUE(IsAt(screen));
    return seen;
  }
  void KickOff() {
    game->StartGame();
    ASSERT_TRUE(player.Until([] { return Shown() != SceneName::INVALID; }, 2000));
  }
  std::string ScoreShown() const { return player.Sees("Box/Score") ? player.Read("Box/Score") : ""; }

  engine::Player player{{.mode = testing_support::DrawnForPictures()}};
  std::shared_ptr<TheGame> game;
  int half_times = 0, full_times = 0, pictures = 0;
};

static int ChancesIn(const std::vector<SceneName>& scenes) {
  using enum SceneName;
  return std::ranges::count_if(scenes, [](SceneName s) {
    return s < L_FREEKICK || s == FOUL || s == FOULNEARPENALTYAREA || s == L_INDIRECT_FREEKICK;
  });
}
static int JoysIn(const std::vector<SceneName>& scenes) {
  return std::ranges::count_if(scenes, [](SceneName s) { return s >= SceneName::PERFORMANCE_COLLECTBALL; });
}

TEST_F(MatchSeen, PlaysFromKickOffToTheFinalWhistle) {
  Begin(11);
  const GameResult& result = game->match.mGameResult;
  KickOff();
  const auto first = WatchTo(SceneName::FORMATION);
  EXPECT_EQ(half_times, 1);
  EXPECT_EQ(JoysIn(first), result.playerTeamScore + result.opposingTeamScore);
  KickOff();
  std::string last_score;
  const auto second = WatchTo(SceneName::MATCH, [&] { if (!ScoreShown().empty()) last_score = ScoreShown(); });
  EXPECT_EQ(full_times, 1);
  EXPECT_EQ(ChancesIn(first) + ChancesIn(second), 10);
  EXPECT_EQ(JoysIn(first) + JoysIn(second), result.playerTeamScore + result.opposingTeamScore);
  EXPECT_EQ(last_score, std::to_string(result.playerTeamScore) + " – " + std::to_string(result.opposingTeamScore));
}

}  // namespace game
