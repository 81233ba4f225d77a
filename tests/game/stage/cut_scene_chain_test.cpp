// A whole match as a player sees it, from kick-off to the result. PICTURES=/some/folder keeps what he sees, twice a second.
#include "game/stage/cut_scene_chain.h"

#include <gtest/gtest.h>
#include <malloc.h>
#if __has_feature(address_sanitizer)
#include <sanitizer/allocator_interface.h>
#endif

#include "engine/core/log.h"
#include "engine/render/camera.h"
#include "engine/scene/scenes.h"
#include "game/app/scene_base.h"
#include "game/app/scene_changer.h"
#include "game/data/tables/text_data_manager.h"
#include "game/platform/sound.h"
#include "game/render/avatar/render_player.h"
#include "game/stage/boards/ability_board.h"
#include "game/stage/cut_scene_camera.h"
#include "game/stage/player_body.h"
#include "game/stage/scene_skip_button.h"
#include "game/stage/stadium_manager.h"
#include "tests/game/stage/two_clubs.h"
#include "tests/support/pictures.h"

namespace game {

using engine::GameObject;

struct MatchSeen : testing::Test {
  void SetUp() override {
    engine::PrintFrom(engine::LogLevel::Error);
    SetUpMatchTables();
    TextDataManager::Instance().LocalSetup();
    player.frame_seconds = 0.04;
    engine::Scenes::SetNames({SCENE_NAME_TBL.begin(), SCENE_NAME_TBL.end()});
    CutSceneChain::Join();
    SceneChanger::Instance().SceneChange(SceneName::FORMATION, true);
    ASSERT_TRUE(IsAt(SceneName::FORMATION));
  }
  void TearDown() override {
    TheGame::End();
    TheGame::show_half = [](TheGame& game) { game.EndOfScenes(); };
    TheGame::prepare_half = nullptr;
    TheGame::drop_half = nullptr;
    CutScene::lead_on.Forget();
    StadiumManager::DestroyStadium();
    GameStateManager::mGameMode = GameStateManager::GameMode::None;
  }
  void Begin(uint32_t seed, int opponent = 9) {
    game = BeginMatch(seed, opponent);
    game->on_half_time = {engine::kAlways, [this](TheGame&) { ++half_times; }};
    game->on_full_time = {engine::kAlways, [this](TheGame&) { ++full_times; }};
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
      if (Shown() == SceneName::INVALID) (void)player.Until([&] { return Shown() != SceneName::INVALID; }, 1);   // it is being read
      else player.Run();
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
static bool IsResult(SceneName scene) {
  return scene == SceneName::RESULT_WIN || scene == SceneName::RESULT_DRAW || scene == SceneName::RESULT_LOSE;
}
static int JoysIn(const std::vector<SceneName>& scenes) {
  return std::ranges::count_if(scenes, [](SceneName s) { return s >= SceneName::PERFORMANCE_COLLECTBALL; });
}

// Two boards at once, and what they are over.
struct BoardFaults {
  int frames = 0, lines_cross = 0, over_somebody = 0, lines_over_faces = 0;
  void Look() {
    const auto boards = GameObject::Root().AllBelow<ShowingParameter>(false);
    const auto* eye = engine::FindComponent<CutSceneCamera>();
    if (boards.empty() || !eye) return;
    ++frames;
    auto seen = [&](const GameObject& who, float height) {
      return eye->Get<engine::Camera>()->ToScreen(who.WorldPosition() + engine::Vec3{0, height, 0});
    };
    for (auto* body : GameObject::Root().AllBelow<PlayerBody>()) {
      const engine::Vec3 head = seen(body->object(), 1.6f);
      const bool is_near = body->IsVisible() && head.z > 0 && head.z < 15;
      if (is_near && std::ranges::any_of(boards, [&](auto* board) { return board->Place().Has(head.xy()); })) ++over_somebody;
      auto crosses_his_face = [&](auto* board) {
        const auto* line = board->object().Find("Line");
        const engine::Vec2 from = line->WorldPosition().xy(), way = line->ToWorld().Direction({line->RectSize().x, 0, 0}).xy(), to_head = head.xy() - from;
        const float share = way.Length() > 0 ? (way.x * to_head.x + way.y * to_head.y) / (way.Length() * way.Length()) : -1;
        const float radius = (seen(body->object(), 1.75f) - head).Length();
        const bool is_apart = (way - to_head).Length() > 80;   // else he stands right beside the other
        return board->mPlayer.Get() != &body->object() && is_apart && share > 0 && share < 1 && (way * share - to_head).Length() < radius;
      };
      if (is_near) lines_over_faces += std::ranges::any_of(boards, crosses_his_face);
    }
    if (boards.size() != 2 || !boards[0]->mPlayer || !boards[1]->mPlayer) return;
    const engine::Vec2 a = boards[0]->Place().center(), c = boards[1]->Place().center();
    const engine::Vec2 b = seen(*boards[0]->mPlayer, 1.3f).xy(), d = seen(*boards[1]->mPlayer, 1.3f).xy();
    auto side = [](engine::Vec2 a, engine::Vec2 b, engine::Vec2 p) { return (b.x - a.x) * (p.y - a.y) - (b.y - a.y) * (p.x - a.x); };
    const engine::Rect picture{0, 0, 1334, 750};     // whoever isn't in it has no line
    const bool are_apart = (b - d).Length() > 80;   // else they are in the same tackle
    lines_cross += are_apart && picture.Has(b) && picture.Has(d) && side(a, b, c) * side(a, b, d) < 0 && side(c, d, a) * side(c, d, b) < 0;
  }
};

TEST_F(MatchSeen, PlaysFromKickOffToTheFinalWhistle) {
  Begin(11);
  const GameResult& result = game->match.mGameResult;
  Player& newcomer = *game->match.mPlayerTeam->mFieldPlayers[9];
  newcomer.mUniformNumber = 0;   // as from the reserves
  KickOff();
  EXPECT_GT(PlayerBody::Of(&newcomer)->AvatarCtrl()->mInfomation().uniformNumber, 0);
  const auto first = WatchTo(SceneName::FORMATION);
  EXPECT_EQ(half_times, 1);
  EXPECT_EQ(JoysIn(first), result.playerTeamScore + result.opposingTeamScore);
  KickOff();
  std::string last_score;
  BoardFaults boards;
  const auto second = WatchTo(SceneName::MATCH, [&] {
    if (!ScoreShown().empty()) last_score = ScoreShown();
    boards.Look();
  });
  EXPECT_EQ(full_times, 1);
  EXPECT_EQ(ChancesIn(first) + ChancesIn(second), 10);
  EXPECT_EQ(JoysIn(first) + JoysIn(second), result.playerTeamScore + result.opposingTeamScore);
  EXPECT_EQ(last_score, std::to_string(result.playerTeamScore) + " – " + std::to_string(result.opposingTeamScore));
  EXPECT_GT(boards.frames, 300);
  EXPECT_LT(boards.lines_cross, boards.frames / 25);    // until a board has found a better place
  EXPECT_LT(boards.over_somebody, boards.frames / 10);
  EXPECT_LT(boards.lines_over_faces, boards.frames / 50);
}

// What is seen of each chance: its scenes with their casts.
struct Told {
  std::vector<std::string> scenes;
  void Look() {
    const auto* scene = MatchSeen::Shown() == SceneName::INVALID ? nullptr : engine::FindComponent<CutScene>();
    if (!scene || !scene->mShooter || scene->mProgress == CutScene::Progress::Level1) return;
    std::string line = std::string(scene->type().name) + ":";
    for (int role = 1; role < static_cast<int>(FinishPattern::PlayerRole::Max); ++role) {
      const auto actor = scene->GetRoleObject(FinishPattern::PlayerRole(role));
      line += " " + (actor ? actor->name : "-");
    }
    if (scenes.empty() || scenes.back() != line) scenes.push_back(line);
  }
};

TEST_F(MatchSeen, ShowsTheSameOnceMore) {
  Begin(3);
  Team& side = *game->match.mPlayerTeam;
  side.mSubPlayers[0] = testing_match::Clubs::Make(7)->mFieldPlayers[9];
  side.mSubPlayers[0]->mHisTeam = &side;
  side.SetupPosition();
  Told first, again;
  KickOff();
  WatchTo(SceneName::FORMATION, [&] { first.Look(); });
  ASSERT_TRUE(side.ChangePlayer(side.GetFieldPlayerData(9), side.GetSubPlayerData(0), false));
  KickOff();
  bool has_replayed = false;
  int frames_of_result = 0;
  WatchTo(SceneName::MATCH, [&] {
    auto* scene = Shown() == SceneName::INVALID ? nullptr : engine::FindComponent<CutScene>();
    if (scene && scene->mIsResultStage && !has_replayed && ++frames_of_result > 40) {
      testing_support::SavePicture(player, "result");
      EXPECT_FALSE(player.Sees("Skip Buttons/Skip")) << "there is no next scene";
      player.Tap("Replay");
      has_replayed = true;
    }
    if (!game->mIsReplayingCutScenes) first.Look();
    else if (!again.scenes.empty() || (scene && !scene->mIsResultStage)) again.Look();
  });
  EXPECT_TRUE(has_replayed);
  EXPECT_EQ(half_times, 1) << "nobody changes his line-up in a match that has been played";
  EXPECT_EQ(full_times, 1);
  EXPECT_EQ(again.scenes, first.scenes);
}

// The jingle of a goal stops it, also when that was the last chance before half time.
TEST_F(MatchSeen, GoesOnWithMusicAfterAGoal) {
  const engine::Task<> sounds = Sound::GetInstance()->SetupSound([](const std::string& name) { return engine::LoadSound("sounds/" + name + ".ogg"); });
  ASSERT_TRUE(player.Until([&] { return !sounds.running(); }, 2000));
  Begin(3);
  testing_match::PlayBothHalves(game->match);
  CutSceneChain::ReplayAll();
  for (int chance : {0, Match::CHANCES_PER_HALF - 1}) {
    ASSERT_TRUE(player.Until([] { return Shown() != SceneName::INVALID; }, 2000));
    game->mPlayingChanceIndex = chance;
    Sound::StopBgm();
    CutSceneChain::LeadOn(*engine::FindComponent<CutScene>(), CutScene::Next::NextChance);
    EXPECT_TRUE(Sound::IsPlayBgm()) << chance;
  }
}

// At any moment: before the picture is there, in the middle, and when the scene ends by itself.
TEST_F(MatchSeen, CanBeSkippedAtAnyMoment) {
  Begin(5);
  KickOff();
  int skipped = 0;
  engine::Ref<CutScene> before;
  double wait = 0;
  const auto seen = WatchTo(SceneName::FORMATION, [&] {
    auto* scene = Shown() == SceneName::INVALID ? nullptr : engine::FindComponent<CutScene>();
    if (!scene || scene == before.Get() || (wait += player.frame_seconds) < skipped * 0.7) return;
    engine::FindComponent<SceneSkipButton>()->ButtonPushed();
    engine::FindComponent<SceneSkipButton>()->ButtonPushed();   // he is in a hurry
    before = scene, wait = 0, ++skipped;
  });
  EXPECT_EQ(ChancesIn(seen), 5);
  EXPECT_EQ(skipped, int(seen.size()));
  KickOff();
  player.RunSeconds(1.5);
  player.Tap("All");
  player.RunSeconds(0.15);
  testing_support::SavePicture(player, "skip");
  const auto rest = WatchTo(SceneName::MATCH);
  EXPECT_EQ(rest.size(), 2u) << "only the result";
  EXPECT_EQ(full_times, 1);
}

// A match of which the last chance is a goal at once, or after a penalty or an indirect free kick.
static uint32_t FindMatch(FinishPattern::Result result, bool is_penalty) {
  for (uint32_t seed = 1;; ++seed) {
    Match& match = BeginMatch(seed)->match;
    testing_match::PlayBothHalves(match);
    const FinishPattern& last = *match.mGameResult.SecondHalfResults.back();
    const auto second = is_penalty ? last.mPKResult : last.mIndirectFKResult;
    if (last.mResult == result && (result == FinishPattern::Result::Goaled || second == FinishPattern::Result::Goaled)) return seed;
  }
}
TEST_F(MatchSeen, EndsWithItsLastChance) {
  using enum FinishPattern::Result;
  using enum SceneName;
  struct {
    const char* last;
    FinishPattern::Result result;
    bool is_penalty;
    std::vector<SceneName> between;   // the chance and its joy
  } cases[] = {{"a goal", Goaled, false, {}}, {"a penalty", Fouled, true, {PENALTYKICK}}, {"an indirect free kick", Fouled, false, {L_INDIRECT_FREEKICK}}};
  for (auto& [last, result, is_penalty, between] : cases)
    for (bool skips_to_result : {false, true}) {
      SCOPED_TRACE(std::string(last) + (skips_to_result ? ", after the result's button" : ""));
      Begin(FindMatch(result, is_penalty));
      for (SceneName end : {FORMATION, MATCH}) {
        KickOff();
        if (end == FORMATION) {
          player.RunSeconds(1.5);
          player.Tap("All");
          WatchTo(end);
          continue;
        }
        game->mPlayingChanceIndex = Match::CHANCES_PER_HALF - 2;   // the others have been seen
        CutSceneChain::LeadOn(*engine::FindComponent<CutScene>(), CutScene::Next::NextChance);
        std::string last_score;
        const auto seen = WatchTo(end, [&] {
          if (skips_to_result && game->mPlayingChanceIndex == Match::CHANCES_PER_HALF - 1 && player.Sees("Skip Buttons/All")) CutSceneChain::SkipRemainingScenes();
          if (!ScoreShown().empty()) last_score = ScoreShown();
        });
        EXPECT_TRUE(IsResult(seen.back())) << "nothing follows the result";
        const GameResult& told = game->match.mGameResult;
        EXPECT_EQ(last_score, std::to_string(told.playerTeamScore) + " – " + std::to_string(told.opposingTeamScore));
        if (skips_to_result) continue;
        EXPECT_EQ(JoysIn(seen), 1);
        for (SceneName scene : between) EXPECT_EQ(std::ranges::count(seen, scene), 1);
      }
      EXPECT_EQ(full_times, 1);
      half_times = full_times = 0;
      SceneChanger::Instance().SceneChange(FORMATION, true);
      ASSERT_TRUE(IsAt(FORMATION));
    }
}

// The sanitizer has its own memory, and counts it itself.
static size_t MemoryInUse() {
#if __has_feature(address_sanitizer)
  return __sanitizer_get_current_allocated_bytes();
#else
  return mallinfo2().uordblks;
#endif
}

// Two matches show what one keeps; all that follow keep no more.
TEST_F(MatchSeen, LeavesNothingBehind) {
  auto play = [this](int opponent) {
    Begin(opponent, opponent);
    for (SceneName end : {SceneName::FORMATION, SceneName::MATCH}) {
      KickOff();
      player.RunSeconds(2);
      player.Tap("All");
      WatchTo(end);
    }
    TheGame::End();
    game = nullptr;
    SceneChanger::Instance().SceneChange(SceneName::FORMATION, true);
    ASSERT_TRUE(IsAt(SceneName::FORMATION));
    RenderPlayer::GetInstance().ResetTextureBackUp();   // portraits, which screens keep up to a number
  };
  size_t after_two = 0;
  for (int match = 1; match <= 10; ++match) {
    play(5 + match);
    if (match == 2) after_two = MemoryInUse();
  }
  EXPECT_LT(MemoryInUse(), after_two * 1.01);
}

}  // namespace game
