#include "engine/core/fields.h"
#include "tests/game/app/stage.h"

#include "game/app/back_button.h"
#include "game/app/scene_pre_loader.h"
#include "game/data/data_base_check.h"
#include "game/features.h"
#include "game/render/fader.h"
#include "game/session/game_state_manager.h"
#include "engine/ui/keys.h"
#include "engine/ui/touch.h"
#include "tests/support/errors.h"

namespace game {

COMPONENT(Witness, SceneBaseInMenuCommon)

struct StartsOver : SceneBase {
  void init() override { SceneChanger::Instance().SceneReset(); }
  void Describe(engine::Fields& fields) override;
};
COMPONENT(StartsOver, SceneBase)

struct Stubborn : SceneBase {
  void SetActive(bool active) override { throw std::runtime_error(active ? "won't come" : "won't go"); }
  void Describe(engine::Fields& fields) override;
};
COMPONENT(Stubborn, SceneBase)

using enum SceneName;
using Words = std::vector<std::string>;

struct SceneChanges : Stage {
  void SetUp() override {
    Stage::SetUp();
    BuildRooms({CAREER});
  }
};

TEST_F(SceneChanges, TellEachRootInOrder) {
  Enter(TOP, false);
  EXPECT_EQ(Heard(), (Words{"TOP.init", "TOP.shown", "TOP.afterInit", "TOP.EndLoadScene"}));
  EXPECT_EQ(changer->PrevSceneName(), INVALID);

  EXPECT_TRUE(changer->SceneChange(PLAYER_LIST, true));
  EXPECT_FALSE(changer->SceneChange(SCOUT, true)) << "one at a time";
  EXPECT_TRUE(Ends());
  EXPECT_EQ(Heard(), (Words{"TOP.exit", "TOP.hidden", "PLAYER_LIST.init", "PLAYER_LIST.shown", "PLAYER_LIST.afterInit",
                            "PLAYER_LIST.EndLoadScene"}));
  EXPECT_EQ(changer->PrevSceneName(), TOP);
  EXPECT_TRUE(changer->IsLoaded(TOP));

  changer->GotoPrevScene(true);
  EXPECT_TRUE(Ends());
  EXPECT_EQ(Heard(), (Words{"PLAYER_LIST.exit", "PLAYER_LIST.hidden", "TOP.init", "TOP.shown", "TOP.afterInit",
                            "PLAYER_LIST.terminate", "TOP.EndLoadScene"}));
  EXPECT_EQ(changer->PrevSceneName(), PLAYER_LIST);
  EXPECT_FALSE(changer->IsLoaded(PLAYER_LIST) || engine::Scenes::IsLoaded(static_cast<int>(PLAYER_LIST)));
}

TEST_F(SceneChanges, AreOverAtOnceWithoutFadeToALoadedScene) {
  Enter(TOP);
  changer->SceneLoad(FORMATION);
  Run(4);
  ASSERT_TRUE(changer->IsLoaded(FORMATION));
  EXPECT_TRUE(changer->SceneChangeSelfFade(FORMATION, true));
  EXPECT_FALSE(changer->IsSceneChanging());
  EXPECT_TRUE(changer->IsActive(FORMATION) && !changer->IsActive(TOP));
}

// Whoever knows his way presses while the screen still brightens, and that may lead to the next one.
TEST_F(SceneChanges, EndWithTheFirstPressOnTheNewScreen) {
  auto& fader = Fader::Instance();
  changer->SceneChange(TOP, false, 0, 10);
  for (int frames = 0; fader.GetState() != Fader::State::FADE_IN && frames < 60; ++frames) Run();
  Run(3);
  EXPECT_TRUE(changer->IsSceneChanging());
  engine::Touches::Down(0, {5, 5});
  Run();
  EXPECT_FALSE(changer->IsSceneChanging());
  engine::Touches::Up(0, {5, 5});
  EXPECT_TRUE(changer->SceneChange(SCOUT, true));
  EXPECT_EQ(fader.GetState(), Fader::State::FADE_OUT) << "behind a cover, as ever";
  EXPECT_TRUE(Ends());
  EXPECT_EQ(changer->GetNowScene(), SCOUT);
}

TEST_F(SceneChanges, LeaveTheBackKeyToTheNewScreen) {
  engine::GameObject& screen = engine::GameObject::Make("screen");
  auto& back = BackButtonManager::Instance();
  changer->SceneChange(TOP, false, 0, 10);
  for (int frames = 0; Fader::Instance().GetState() != Fader::State::FADE_IN && frames < 60; ++frames) Run();
  back.AddList(&screen, false);
  engine::Keys::Back();
  int pressed = 0;
  for (int frames = 0; frames < 10; ++frames) {
    Run();
    back.BackButtonProc(&screen, [&] { pressed += !changer->IsSceneChanging(); });
  }
  EXPECT_EQ(pressed, 1);
}

TEST_F(SceneChanges, WaitBehindTheCoverUntilTheSceneIsReady) {
  Witness::is_ready = false;
  changer->SceneChange(TOP, false);
  Run(20);
  EXPECT_EQ(Fader::Instance().GetState(), Fader::State::FADE_OUT_END);
  Witness::is_ready = true;
  Run();
  EXPECT_TRUE(Fader::Instance().IsFade());
  EXPECT_TRUE(Ends());
  EXPECT_EQ(Fader::Instance().GetState(), Fader::State::FADE_NONE);
}

TEST_F(SceneChanges, UnloadWhatIsLeftByItsRules) {
  struct Case {
    SceneName from, to;
    bool unloads, club_page = false;
  };
  for (auto [from, to, unloads, club_page] : std::initializer_list<Case>{
           {PLAYER_LIST, TOP, true},     {PLAYER_LIST, FORMATION, true}, {PLAYER_LIST, FORMATION, false, true},
           {PLAYER_LIST, PLAYER_LIST, false}, {SCOUT, TOP, true},        {SCOUT, FORMATION, false},
           {MATCH, CTOC_COUNTER, false}, {MATCH, ITEM_SHOP, true},       {CUP, SCOUT, true},
           {TITLE, TOP, true},           {TITLE, SCOUT, true},           {TITLE, INITIAL_REGISTRATION, false},
           {TOP, FORMATION, false}}) {
    changer->SceneReset();
    GameStateManager::mIsClubInformation = false;
    Enter(from, false);
    GameStateManager::mIsClubInformation = club_page;
    Enter(to);
    EXPECT_EQ(changer->IsLoaded(from), !unloads) << engine::EnumName(from) << " to " << engine::EnumName(to);
  }
  GameStateManager::mIsClubInformation = false;
}

TEST_F(SceneChanges, KeepTheLastFourThatWereLeftLoaded) {
  Enter(FORMATION);
  GameStateManager::mIsClubInformation = true;   // nothing is unloaded on the way to the formation
  for (SceneName scene : {CUP, SCOUT, MATCH, DAILY_TRAINING, CUP, OTHERS}) {
    Enter(scene);
    Enter(FORMATION);
  }
  GameStateManager::mIsClubInformation = false;
  EXPECT_FALSE(changer->IsLoaded(SCOUT)) << "the cup was entered again, so the scout is the oldest";
  for (SceneName scene : {CUP, MATCH, DAILY_TRAINING, OTHERS})
    EXPECT_TRUE(changer->IsLoaded(scene)) << engine::EnumName(scene);
  changer->KeepSceneClear();
  EXPECT_FALSE(changer->IsLoaded(CUP) || changer->IsLoaded(OTHERS));
}

TEST_F(SceneChanges, RememberTenScenesOnTheWayBack) {
  for (int i = 0; i < 6; ++i) Enter(TOP), Enter(FORMATION);
  int steps = 0;
  for (; changer->PrevSceneName() != INVALID; ++steps) {
    changer->GotoPrevScene(false);
    ASSERT_TRUE(Ends());
  }
  EXPECT_EQ(steps, 10);
}

TEST_F(SceneChanges, GoBackToASceneThatFadesItself) {
  Enter(PVP_1DAY_MATCH, false);
  GameStateManager::mIsClubInformation = true;   // it stays loaded, so that the way back is over at once
  Enter(FORMATION);
  GameStateManager::mIsClubInformation = false;
  changer->GotoPrevScene(true);
  EXPECT_FALSE(changer->IsSceneChanging()) << "the cover comes first";
  Run(10);
  EXPECT_EQ(changer->GetNowScene(), PVP_1DAY_MATCH);
  EXPECT_EQ(changer->PrevSceneName(), FORMATION);
  EXPECT_EQ(Fader::Instance().GetState(), Fader::State::FADE_OUT_END);
}

TEST_F(SceneChanges, StayCoveredWhenThePlayerWantsToGoBackMeanwhile) {
  Enter(PVP_1DAY_MATCH, false);
  Enter(FORMATION);
  Witness::is_ready = false;
  changer->SceneChange(TOP, true);
  Run(10);
  changer->GotoPrevScene(true);
  Run(2);
  EXPECT_EQ(Fader::Instance().GetState(), Fader::State::FADE_OUT_END);
}

TEST_F(SceneChanges, CancelALoadUnlessItIsAskedForAgain) {
  Enter(TOP);
  EXPECT_FALSE(changer->LoadingCancel(FOUL));
  changer->SceneLoad(FOUL);
  EXPECT_TRUE(changer->LoadingCancel(FOUL));
  Run(4);
  EXPECT_FALSE(changer->IsLoaded(FOUL) || changer->IsLoading(FOUL) || engine::Scenes::IsLoaded(static_cast<int>(FOUL)));

  changer->SceneLoad(FOUL);
  changer->LoadingCancel(FOUL);
  Enter(FOUL);
  EXPECT_TRUE(changer->IsActive(FOUL));
}

TEST_F(SceneChanges, ComeBackWhenASceneCantBeLoaded) {
  Enter(TOP, false);
  Heard();
  engine::PrintFrom(static_cast<engine::LogLevel>(3));
  EXPECT_TRUE(changer->SceneChange(CAREER, true));
  EXPECT_TRUE(Ends());
  EXPECT_FALSE(testing_support::TakeErrors().empty());
  EXPECT_EQ(changer->GetNowScene(), TOP);
  EXPECT_TRUE(changer->IsActive(TOP));
  EXPECT_EQ(changer->PrevSceneName(), INVALID);
  EXPECT_EQ(Fader::Instance().GetState(), Fader::State::FADE_NONE);
  Enter(SCOUT);
}

TEST_F(SceneChanges, UncoverTheScreenAgainForASceneThatCantFadeItselfIn) {
  Enter(TOP, false);
  engine::PrintFrom(static_cast<engine::LogLevel>(3));
  Fader::Instance().FadeStart(Fader::Type::FADE_OUT, 0, false);
  Run();
  EXPECT_TRUE(changer->SceneChangeSelfFade(CAREER, true));
  EXPECT_TRUE(Ends());
  EXPECT_TRUE(changer->IsActive(TOP));
  EXPECT_EQ(Fader::Instance().GetState(), Fader::State::FADE_NONE);
  EXPECT_THAT(testing_support::TakeErrors(), testing::Contains(testing::HasSubstr("could not be loaded")));
}

TEST_F(SceneChanges, LeaveNoWayBackFromATitleThatStartsOver) {
  Write("scenes/Title", "<Object name='TITLE'><StartsOver/></Object>");
  Enter(TOP);
  Enter(SCOUT);
  Enter(TITLE);
  EXPECT_FALSE(changer->IsLoaded(TOP) || changer->IsLoaded(SCOUT));
  EXPECT_EQ(changer->PrevSceneName(), INVALID);
}

TEST_F(SceneChanges, PassAScreenThatFailsToShowOrHideItself) {
  Write("scenes/Scout", "<Object name='SCOUT'><Stubborn/></Object>");
  for (SceneName scene : {SCOUT, PLAYER_LIST}) {
    ASSERT_TRUE(changer->SceneChange(scene, true));
    ASSERT_TRUE(Ends());
    EXPECT_TRUE(changer->IsActive(scene));
    EXPECT_EQ(Fader::Instance().GetState(), Fader::State::FADE_NONE);
  }
  EXPECT_FALSE(changer->IsActive(SCOUT));
  EXPECT_THAT(testing_support::TakeErrors(), testing::AllOf(testing::SizeIs(3), testing::Each(testing::HasSubstr("a scene's SetActive"))));
}

TEST_F(SceneChanges, OnlyLeadToTheTitleWhileTheDataAreBroken) {
  ask::scenes.may_interrupt = [] { return true; };
  ask::dialogs.is_error_open = [] { return true; };
  ask::waiting.show_circle = [](bool) {};
  DataBaseCheck::Failed();
  EXPECT_FALSE(changer->SceneChange(TOP, false));
  EXPECT_TRUE(changer->SceneChange(RETURN_TO_TITLE, false));
  EXPECT_TRUE(Ends());
  engine::World::Clear();
  EXPECT_FALSE(DataBaseCheck::IsFailed()) << "the next start knows nothing of it";
}

TEST_F(SceneChanges, AddEachMenuScreenToTheBackKeyOnce) {
  auto& back = BackButtonManager::Instance();
  engine::GameObject& dialog = engine::GameObject::Make("dialog");
  Enter(TOP);
  EXPECT_TRUE(back.IsRegisterObject(changer->GetScene(TOP)));
  back.AddList(&dialog, false);
  Enter(TOP);
  EXPECT_TRUE(back.IsCovered(*changer->GetScene(TOP))) << "entered again below an open dialog";
  Enter(SCOUT);
  EXPECT_TRUE(back.IsRegisterObject(changer->GetScene(SCOUT)));

  Write("scenes/Match", "<Object name='MATCH'><SceneBase/></Object>");
  Enter(MATCH);
  Enter(MATCH);   // has no menu, and adds itself to nothing
  Enter(TOP);
  EXPECT_TRUE(back.IsRegisterObject(changer->GetScene(TOP)));
}

TEST_F(SceneChanges, GiveTheBackKeyToAScreenAgainOnceTheWindowOverItHasGone) {
  int returns = 0;
  ask::menu.press_return = [&returns] { ++returns; };
  for (SceneName next : {TOP, SCOUT}) {   // home again, as after a refusal
    Enter(TOP);
    engine::GameObject& window = engine::GameObject::Make("window");
    BackButtonManager::Instance().AddList(&window, false);
    returns = 0;
    Enter(next);
    engine::Keys::Back();
    Run(3);
    EXPECT_EQ(returns, 0) << engine::EnumName(next);
    window.Destroy();
    Run();
    engine::Keys::Back();
    Run(3);
    EXPECT_EQ(returns, 1) << engine::EnumName(next);
  }
}

TEST_F(SceneChanges, UseThePlayersFrameRateWhereTheGameMovesFast) {
  struct Case {
    SceneName scene;
    int rate;
  };
  for (auto [scene, rate] : std::initializer_list<Case>{
           {MATCH, 20}, {CTOC_COUNTER, 60}, {PERFORMANCE_OVERLAP, 60}, {PERFORMANCE_VICTORY_POSE, 20}, {FREE_KICK, 60},
           {TOP, 20}}) {
    Enter(scene);
    EXPECT_EQ(engine::Loop::FrameRate(), rate) << engine::EnumName(scene);
  }
}

TEST_F(SceneChanges, FindScenesByTheNamesOfTheirFiles) {
  EXPECT_FALSE(changer->SceneChange(static_cast<SceneName>(SceneChanger::SceneNameIndexOf("Nowhere")), true));
  EXPECT_FALSE(changer->IsSceneChanging());
  EXPECT_EQ(SceneChanger::SceneNameIndexOf("Scout"), static_cast<int>(SCOUT));
  EXPECT_EQ(SceneChanger::SceneNameIndexOf("scout"), -1);
  EXPECT_EQ(SceneChanger::GetSceneString(PVP_1DAY_MATCH), "Pvp1DayMatch");
}

TEST_F(SceneChanges, FindWhatWasLoadedBefore) {
  Enter(TOP);
  auto* home = changer->GetScene(TOP)->Get<Witness>();
  const auto one = ScenePreLoader::ScenePreLoad(*home, FORMATION);
  EXPECT_TRUE(one.running());
  Run(4);
  EXPECT_TRUE(one.finished());
  EXPECT_TRUE(changer->IsLoaded(FORMATION) && !changer->IsActive(FORMATION) && !changer->IsLoaded(CUP));
  ScenePreLoader::Instance().Request();
  const auto all = ScenePreLoader::Start(*home);
  Run(40);
  EXPECT_TRUE(changer->IsLoaded(CUP) && changer->IsLoaded(MATCH) && all.finished());
}

struct CutScenes : Stage {};
TEST_F(CutScenes, AreUnloadedOnceWhenTheMatchLeavesThem) {
  BuildRooms({});
  Write("scenes/Foul", "<Object name='FOUL'><SceneBaseForCut/></Object>");
  Enter(FOUL);
  CutSceneState::current = FOUL;
  changer->SceneSetActive(FOUL, false);
  EXPECT_TRUE(changer->IsLoaded(FOUL));
  changer->SceneSetActive(FOUL, true);
  CutSceneState::is_leaving = true;
  Enter(MATCH);
  CutSceneState::is_leaving = false;
  EXPECT_FALSE(changer->IsLoaded(FOUL));
}

}  // namespace game
