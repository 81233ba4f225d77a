#include "engine/render/body.h"
#include "engine/ui/canvas.h"
#include "game/render/fader.h"
#include "game/scenes/scout/reveal/scout_director_2d.h"
#include "game/scenes/scout/reveal/scout_director_controller.h"
#include "game/scenes/scout/reveal/timeline_event.h"
#include "game/team/game_random.h"
#include "tests/game/scenes/grown_club.h"
#include "tests/support/real_tables.h"

namespace game {

static GachaResult Drawn(int footballer) { return {.TargetType = 1, .TargetValue = footballer, .Cnt = 1}; }
static GachaResult Thing(int item) { return {.TargetType = 2, .TargetValue = item, .Cnt = 1}; }
constexpr int kFloodlight = 7, kGold = 113, kCotton = 52, kCoach = 9001, kBracelet = 7104, kRooster = 7301;

struct Reveal : GrownClub {
  using State = ScoutDirectorController::State;

  // As the scout's screen does it: behind the cover.
  void Draw(const std::vector<GachaResult>& found) {
    ended = 0;
    Fader::Instance().FadeStart(Fader::Type::FADE_OUT, 0, true);
    ScoutDirectorController::Load();
    ASSERT_TRUE(Comes([&] {
      director = ScoutDirectorController::Begin(found, {engine::kAlways, [this] { ++ended; }});
      return bool(director);
    }));
    SceneChanger::Instance().SceneSetActive(SceneName::TOP, false);
    ASSERT_TRUE(Comes([&] { return director->IsInitEnd() && director->m_state == State::A_PART; }));
  }
  static std::vector<SceneName> Loaded() {
    std::vector<SceneName> loaded;
    for (int scene = int(SceneName::SCOUT_DIRECTOR_CONTROLLER); scene <= int(SceneName::SCOUT_DIRECTOR_2D); ++scene)
      if (SceneChanger::Instance().GetScene(SceneName(scene))) loaded.push_back(SceneName(scene));
    return loaded;
  }
  void Watch(const std::string& name, double seconds) {
    player.RunSeconds(seconds);
    testing_support::SavePicture(player, "scout_" + name);
  }

  engine::Ref<ScoutDirectorController> director;
  int ended = 0;
};

TEST_F(Reveal, PlaysThreePartsAndLeavesNothing) {
  GoHome();
  Draw({Drawn(kFloodlight), Drawn(kGold), Drawn(kCotton), Thing(kRooster)});
  Watch("a_dark", 1.4);
  Watch("a_boots", 1.2);
  Watch("a_town", 2.4);
  ASSERT_TRUE(player.Until([&] { return director->m_state == State::B_PART; }));
  Watch("b_tunnel", 0.6);
  Watch("b_line", 0.5);
  Watch("b_turns", 0.9);
  Watch("b_face", 2.4);
  EXPECT_TRUE(player.Sees("PlayerText"));
  ASSERT_TRUE(player.Until([&] { return director->m_state == State::C_PART; }));
  auto* others = RevealScene::Find<ScoutDirectorPartCScene>(SceneName::SCOUT_DIRECTOR_C_02_01);
  ASSERT_TRUE(others) << "a rare one brings a larger crowd";
  for (size_t i = 0; i < 3; ++i) {
    ASSERT_TRUE(player.Until([&] { return others->m_loopCount == i; })) << i;
    Watch("c_hidden" + std::to_string(i), 0.6);
    Watch("c_card" + std::to_string(i), 1.3);
  }
  ASSERT_TRUE(player.Until([&] { return ended > 0; }));
  EXPECT_EQ(Fader::Instance().GetState(), Fader::State::FADE_OUT_END);
  ScoutDirectorController::Unload();
  player.Run(3);
  EXPECT_EQ(Loaded(), std::vector<SceneName>());
  EXPECT_EQ(ended, 1);
}

TEST_F(Reveal, SkipsToTheFaceAndThenAway) {
  GoHome();
  Draw({Drawn(kGold), Drawn(kCotton)});
  player.RunSeconds(0.4);
  player.Tap("Skip");
  player.RunSeconds(0.2);
  EXPECT_EQ(director->m_state, State::A_PART) << "nobody skips what he hasn't seen";
  player.RunSeconds(1);
  player.Back();
  ASSERT_TRUE(player.Until([&] { return director->m_state == State::B_PART; }, 5));
  Watch("skipped", 1.2);
  EXPECT_TRUE(player.Sees("Camera3"));
  EXPECT_FALSE(player.Sees("Skip"));
  player.Tap("Anywhere");
  ASSERT_TRUE(player.Until([&] { return ended > 0; }, 30));
  EXPECT_EQ(Loaded(), std::vector{SceneName::SCOUT_DIRECTOR_CONTROLLER});
  Draw({Drawn(kCotton)});   // the same director once more
  ScoutDirectorController::Unload();
  player.Run(3);
  EXPECT_EQ(Loaded(), std::vector<SceneName>());
  EXPECT_EQ(ended, 0) << "whoever gives up hears nothing more";
}

TEST_F(Reveal, EndsAtOnceForWhoeverSkipsTheOthers) {
  GoHome();
  Draw({Drawn(kGold), Drawn(kCotton), Drawn(kCotton), Drawn(kFloodlight)});
  ASSERT_TRUE(player.Until([&] { return director->m_state == State::C_PART; }));
  player.RunSeconds(1.2);
  player.Tap("Anywhere");
  EXPECT_TRUE(player.Until([&] { return ended > 0; }, 30));
  ScoutDirectorController::Unload();
}

TEST_F(Reveal, ShowsEachOnHisOwnStage) {
  GoHome();
  using enum SceneName;
  const std::pair<GachaResult, SceneName> kStages[] = {{Drawn(kCotton), SCOUT_DIRECTOR_B_01_01}, {Thing(kRooster), SCOUT_DIRECTOR_B_01_02},
                                                       {Thing(kCoach), SCOUT_DIRECTOR_B_01_03}, {Thing(kBracelet), SCOUT_DIRECTOR_B_01_04},
                                                       {Drawn(kGold), SCOUT_DIRECTOR_B_02_01}};
  for (auto& [found, stage] : kStages) {
    Draw({found});
    auto* face = RevealScene::Find<ScoutDirectorPartBScene>(stage);
    ASSERT_TRUE(face) << SceneChanger::GetSceneString(stage);
    EXPECT_EQ(Loaded().size(), 4u);
    director->End();
    Watch("face_of_" + std::to_string(found.TargetValue), 2.6);
    EXPECT_TRUE(face->object().GetBelow<engine::BodyView>(false)) << "somebody is there";
    ScoutDirectorController::Unload();
    player.Run(3);
  }
}

// ---- what is made of it

struct ScoutEffects : testing::Test {
  void SetUp() override { testing_support::SetUpTables({"pc_footballers", "max_footballers", "scout_effects", "game_constants"}); }
  engine::Player player;
  GameRandom random{1};
};

TEST_F(ScoutEffects, AreDrawnByTheirWeights) {
  for (auto [normal, silver, gold, effect] : {std::tuple(0, 0, 0, ScoutEffect::NON), {3, 0, 0, ScoutEffect::NON},
                                              {0, 4, 0, ScoutEffect::NORMAL}, {0, 0, 5, ScoutEffect::SPECIAL}}) {
    const ScoutEffectData row{.effect_weight_normal = normal, .effect_weight_silver = silver, .effect_weight_gold = gold};
    for (int i = 0; i < 20; ++i) EXPECT_EQ(testScoutEffect(row, random), effect);
  }
  const ScoutEffectData row{.effect_weight_normal = 60, .effect_weight_silver = 30, .effect_weight_gold = 10};
  std::map<ScoutEffect, int> drawn;
  for (int i = 0; i < 10000; ++i) ++drawn[testScoutEffect(row, random)];
  EXPECT_NEAR(drawn[ScoutEffect::NORMAL], 3000, 200);
  EXPECT_NEAR(drawn[ScoutEffect::SPECIAL], 1000, 150);
}

TEST_F(ScoutEffects, ShowTheBestOfAllAndNothingForThings) {
  EXPECT_EQ(selectScoutEffect({Thing(kRooster), Thing(kCoach)}, random), ScoutEffect::NON);
  EXPECT_EQ(selectScoutEffect({Drawn(kCotton), Drawn(-1)}, random), ScoutEffect::NON);
  int heard = 0;
  for (int i = 0; i < 200; ++i) heard += selectScoutEffect({Drawn(kCotton), Drawn(kFloodlight)}, random) != ScoutEffect::NON;
  EXPECT_EQ(heard, 200) << "nobody overhears a Floodlight";
  EXPECT_EQ(SelectScoutEffectBg(Drawn(kFloodlight)), ScoutBackground::RARE);
  EXPECT_EQ(SelectScoutEffectBg(Drawn(kCotton)), ScoutBackground::NORMAL);
  EXPECT_EQ(SelectScoutEffectBg(Thing(kCoach)), ScoutBackground::NORMAL);
}

TEST(RevealedCards, GrowWithTheStageBehindThem) {
  for (const engine::Vec2 screen : {engine::Vec2{1334, 750}, {2400, 1080}, {1334, 1000}}) {
    engine::Player player({.screen = screen});
    player.Open("ScoutDirector2D");
    const auto* cards = engine::FindComponent<ScoutDirector2DScene>(true)->ePlayer.Get();
    EXPECT_FLOAT_EQ(engine::Canvas::Of(cards->object())->ScaleFactor(), screen.y / 750);
  }
}

TEST(Timeline, ShowsOneCameraAndTellsBefore) {
  engine::Player player;
  auto& timeline = engine::GameObject::Root().AddChild("Timeline").Add<AnimatorTimelineEditorEvent>();
  for (int i = 0; i < 3; ++i) timeline.e_Camera.push_back(&timeline.object().AddChild("Camera"));
  int told = 0;
  timeline.SetSwitchCameraEvent(2, {engine::kAlways, [&] {
    ++told;
    for (auto& camera : timeline.e_Camera) EXPECT_FALSE(camera->active_self());
  }});
  timeline.SwitchCamera(1);
  timeline.SwitchCamera(3);   // there is none
  EXPECT_TRUE(timeline.e_Camera[1]->active_self());
  EXPECT_EQ(told, 0);
  timeline.SwitchCamera(2);
  EXPECT_FALSE(timeline.e_Camera[1]->active_self());
  EXPECT_TRUE(timeline.e_Camera[2]->active_self());
  EXPECT_EQ(told, 1);
  EXPECT_FALSE(timeline.ChangeScene("Nowhere"));
}

}  // namespace game
