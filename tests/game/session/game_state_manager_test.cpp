// Games begin and end, with the scenes of the game as empty rooms.
#include "game/session/game_state_manager.h"

#include "game/data/data_base_check.h"
#include "game/data/tables/tutorial_tables.h"
#include "game/features.h"
#include "game/models/cup_info.h"
#include "game/models/stockyard_data_manager.h"
#include "game/net/network_define.h"
#include "game/net/network_manager.h"
#include "game/render/fader.h"
#include "game/save/save_data.h"
#include "game/session/unlock_content_stage.h"
#include "tests/game/app/stage.h"
#include "tests/support/real_tables.h"

namespace game {

using enum SceneName;

struct Session : Stage {
  void SetUp() override {
    Stage::SetUp();
    Network::NetworkDefine::Setup();
    testing_support::SetUpTables({"tutorials", "region_groups", "game_constants"});
    BuildRooms({RETURN_TO_TITLE});
    Write("scenes/ReturnToTitle", "<Object name='Return'><ReturnToTitleScene/></Object>");
    Write("templates/Common/Game/GameStateManager", "<Object name='State'><GameStateManager/></Object>");
    Enter(TITLE);
  }
  void TearDown() override {
    GameStateManager::mTitleScene = nullptr;
    Stage::TearDown();
  }

  static StartGameInfo Club(const char* step = "V260_TUTORIAL_STATUS_COMPLETE") {
    auto captain = std::make_shared<OwnedFootballerData>(5, 7, OwnedFootballerType::Pc, 1);
    UserData user;
    user.user_id = 7;
    user.v260_tutorial_status = TutorialsDataManager::GetIdFromName(step);
    user.game_status = 0b101;
    user.language_id = 2;
    user.region_id = 3;
    TeamData deck;
    deck.deck_num = 1;
    return {.mUserData = user,
            .mTeamDataList = {deck},
            .mOwnedFootballers = {{captain->OwnedFootballerInfo(), captain}}};
  }
  void Play() {
    GameStateManager::StartGame(Club());
    GameStateManager::StartGame();
    ASSERT_TRUE(Ends());
    ASSERT_EQ(changer->GetNowScene(), TOP);
    NetworkManager::Instance().StartSession("open");
  }
  static bool IsEmpty() {
    return !GameStateManager::IsInGame() && !GameStateManager::mUserData.mValue() &&
           GameStateManager::GetAllTeamData().empty() && GameStateManager::mOwnedFootballerData.mValue().empty() &&
           GameStateManager::mFomationData.mValue().empty() && !GameStateManager::mItemStack.mValue() &&
           GameStateManager::mUserId() == 0 && GameStateManager::mWebsocketJwt.empty() &&
           !NetworkManager::Instance().IsSession();
  }
  bool GetsToTheTitle(int frames = 100) {
    while ((changer->GetNowScene() != TITLE || changer->IsSceneChanging()) && frames-- > 0) Run();
    return changer->IsActive(TITLE) && !changer->IsSceneChanging();
  }
};

TEST_F(Session, BeginsWhereTheTutorialHasGot) {
  for (auto [step, scene] : {std::pair{"V260_TUTORIAL_STATUS_CREATE_DUMMY_USER", INITIAL_REGISTRATION},
                             {"V260_TUTORIAL_STATUS_SIGN_UP", INITIAL_REGISTRATION},
                             {"V260_TUTORIAL_STATUS_CLUB_CUSTOMIZED", TOP},
                             {"V260_TUTORIAL_STATUS_COMPLETE", TOP}}) {
    GameStateManager::StartGame(Club(step));
    GameStateManager::StartGame();
    ASSERT_TRUE(Ends());
    EXPECT_EQ(changer->GetNowScene(), scene) << step;
    GameStateManager::ExitGame(false);
  }
}

TEST_F(Session, KeepsTheClubsPlaceAndItsGuidesOnTheDevice) {
  ASSERT_TRUE(SaveDataManager::Load());
  GameStateManager::StartGame(Club());
  const SaveData& save = SaveDataManager::Data();
  EXPECT_TRUE(save.m_MakeUserData);
  EXPECT_EQ(save.region_id, 3);
  EXPECT_EQ(save.m_TutorialEventData.m_FirstFlag[0], 0b101u) << "guides that were shown stay shown";
  EXPECT_EQ(save.m_TutorialEventData.m_EventFlag, (std::array<uint32_t, 3>{~0u, ~0u, 0xFF})) << "all 72 steps";
  EXPECT_TRUE(GameStateManager::GetTeamData(1)->m_isUser);
  EXPECT_EQ(GameStateManager::mUserId(), 7);
  SaveDataManager::SetData({});
  ASSERT_TRUE(SaveDataManager::Load());
  EXPECT_EQ(SaveDataManager::Data().region_id, 3);
}

TEST_F(Session, KnowsOnItsOwnDeviceAloneWhatItsPlayerHasNotHeardOf) {
  struct Case { ToldStage saved; int known; };
  for (auto [saved, known] : {Case{{7, 2}, 2}, {{8, 2}, 5}, {{}, 5}}) {   // this club, another one, an old save
    SaveDataManager::SetData({});
    SaveDataManager::Data().m_ToldStage = saved;
    StartGameInfo club = Club();
    club.mUserData->content_status = 5;
    GameStateManager::StartGame(club);
    EXPECT_EQ(UnlockContentStageManager::mAnnounced, known) << saved.club;
    SaveDataManager::SetData({});
    ASSERT_TRUE(SaveDataManager::Load());
    EXPECT_EQ(SaveDataManager::Data().m_ToldStage.stage, known) << "also at the next start";
  }
}

TEST_F(Session, KeepsNoMarksOfAClubThatSomebodyElseHasPlayedHere) {
  for (int before : {7, 8}) {   // this club, another one
    SaveDataManager::SetData({.mSeenPvpPlacings = {27001}, .m_ToldStage = {before, 2}});
    engine::Device::Schedule({.id = 27001, .at = std::time(nullptr) + 86400});
    Play();
    EXPECT_EQ(SaveDataManager::Data().mSeenPvpPlacings.empty(), before == 8) << "or it would never hear of its own place";
    EXPECT_EQ(engine::Device::Scheduled().empty(), before == 8) << "its tournaments are others";
    GameStateManager::GotoTitle(false);
    ASSERT_TRUE(GetsToTheTitle());
  }
}

TEST_F(Session, StartsOnceUnlessTheClubHasJustBeenFounded) {
  Play();
  StartGameInfo other = Club();
  other.mUserData->user_id = 8;
  GameStateManager::StartGame(other);
  EXPECT_EQ(GameStateManager::mUserId(), 7);
  GameStateManager::IsOpeningEnd = true;
  GameStateManager::StartGame(other);
  EXPECT_EQ(GameStateManager::mUserId(), 8);
  GameStateManager::StartGame(StartGameInfo());
  EXPECT_EQ(GameStateManager::mUserId(), 8);
}

TEST_F(Session, LeavesNothingOfOneClubForTheNext) {
  Play();
  GameStateManager::SetCurrentCupData({.current_cups = {{.cup_type = 2}}, .cup_schedule_ids = {41}});
  GameStateManager::mIsClubInformation = true;   // its window was open
  GameStateManager::mDailyTrainingTransactionKey = "half a training";
  const auto sold = GameStateManager::mOwnedFootballerData.mValue().begin()->second;
  StockyardDataManager::mInstance().Add(sold);
  GameStateManager::GotoTitle(false);
  ASSERT_TRUE(GetsToTheTitle());
  Play();
  EXPECT_TRUE(GameStateManager::GetEntryCupData().empty());
  EXPECT_TRUE(GameStateManager::mCurrentCupData.mPossibilityCup.cup_schedule_ids.empty());
  EXPECT_FALSE(GameStateManager::mIsClubInformation);
  EXPECT_EQ(GameStateManager::mDailyTrainingTransactionKey, "");
  EXPECT_FALSE(StockyardDataManager::mInstance().Get(sold->OwnedFootballerInfo()));
}

TEST_F(Session, IsEmptyOnceThePlayerIsBackAtTheTitle) {
  Play();
  GameStateManager::mWebsocketJwt = "key of the chat";
  static int cleared = 0;
  ask::match.destroy = [] { ++cleared; };
  GameStateManager::GotoTitle(true);
  EXPECT_TRUE(IsEmpty());
  ASSERT_TRUE(GetsToTheTitle());
  EXPECT_EQ(cleared, 1);
  EXPECT_TRUE(Fader::Instance().m_AllowsFade);
  EXPECT_TRUE(GameStateManager::mIsBackToTitle && GameStateManager::m_IsCashDelete);
}

TEST_F(Session, IsEmptyAlsoWhenTheTitleIsAskedForInTheMiddleOfAChange) {
  Play();
  for (SceneName scene : {PLAYER_LIST, TITLE}) {
    ASSERT_TRUE(changer->SceneChange(scene, true));
    Run(2);
    ASSERT_TRUE(changer->IsSceneChanging());
    GameStateManager::GotoTitle(false);
    GameStateManager::GotoTitle(false);
    EXPECT_TRUE(IsEmpty());
    Heard();
    ASSERT_TRUE(Ends());
    ASSERT_TRUE(GetsToTheTitle());
    EXPECT_EQ(std::ranges::count(Heard(), "PLAYER_LIST.init"), 0) << "it has no club to show";
    Run(5);
    EXPECT_EQ(changer->GetNowScene(), TITLE);
    if (scene == PLAYER_LIST) Play();
  }
}

// A screen asks the server before it is uncovered. When that fails for good, nothing else comes.
TEST_F(Session, GetsBackToTheTitleFromAScreenThatIsNeverReady) {
  for (bool fades_itself : {false, true}) {
    Play();
    Witness::is_ready = false;
    ASSERT_TRUE(changer->SceneChange(PLAYER_LIST, true, 0.25, 0.25, !fades_itself));
    Run(20);
    ASSERT_TRUE(changer->IsActive(PLAYER_LIST));
    GameStateManager::GotoTitle(false);
    Run(3);
    EXPECT_FALSE(changer->IsActive(PLAYER_LIST));
    EXPECT_EQ(Fader::Instance().GetState(), Fader::State::FADE_OUT_END) << "the way is dark";
    Witness::is_ready = true;   // the title always is
    EXPECT_TRUE(GetsToTheTitle());
    EXPECT_EQ(Fader::Instance().GetState(), Fader::State::FADE_NONE);
  }
}

TEST_F(Session, WaitsForARunningChangeBeforeItBegins) {
  ASSERT_TRUE(changer->SceneChange(PLAYER_LIST, true));
  GameStateManager::StartGame(Club());
  GameStateManager::StartGame();
  ASSERT_TRUE(Ends());
  Run(2);
  ASSERT_TRUE(Ends());
  EXPECT_EQ(changer->GetNowScene(), TOP);
}

// The changer refuses then, too. In the title, that passes by itself.
TEST_F(Session, BeginsThoughTheTablesHaveJustLackedSomething) {
  GameStateManager::StartGame(Club());
  DataBaseCheck::Failed();
  GameStateManager::StartGame();
  Run(3);
  ASSERT_TRUE(Ends());
  EXPECT_EQ(changer->GetNowScene(), TOP);
}

TEST_F(Session, LeavesTheTitleOnlyToComeBackToIt) {
  GameStateManager::StartGame(Club());
  GameStateManager::StartGame();   // the title is on its way out
  Run();
  static int forgotten = 0;
  ask::career.forget = [] { ++forgotten; };
  GameStateManager::ChangeRegion();
  EXPECT_EQ(forgotten, 1) << "from there, another club may go on";
  ASSERT_TRUE(Ends());
  Run(2);
  ASSERT_TRUE(GetsToTheTitle());
  EXPECT_TRUE(IsEmpty());
  EXPECT_TRUE(GameStateManager::mIsChangeRegion);
}

TEST_F(Session, TellsTheTitleThatIsThere) {
  static std::vector<TitleState> told;
  ask::title.reset = [](TitleState state, bool) { told.push_back(state); };
  GameStateManager::mTitleScene = changer->GetScene(TITLE);
  GameStateManager::GotoTitle(false);
  GameStateManager::ChangeRegion();
  EXPECT_EQ(told, (std::vector{TitleState::TITLE, TitleState::CHANGE_LANGUAGE}));
  EXPECT_FALSE(changer->IsSceneChanging());
}

TEST_F(Session, WaitsForFootballersButNotForEver) {
  Play();
  ask::teams.are_ready = [] { return false; };
  GameStateManager::GotoTitle(false);
  EXPECT_FALSE(GetsToTheTitle(60));   // three seconds
  EXPECT_EQ(changer->GetNowScene(), RETURN_TO_TITLE);
  EXPECT_TRUE(GetsToTheTitle(200));
}

}  // namespace game
