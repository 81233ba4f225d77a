// The road of a new player, played by tapping. With PICTURES=/some/folder its pictures stay there.
#include "game/data/tables/language_data_manager.h"
#include "game/data/tables/tutorial_tables.h"
#include "game/net/account_requesters.h"
#include "game/net/user_requesters.h"
#include "tests/game/scenes/title/stage.h"

namespace game {

static std::string Folder(const engine::TemporaryFolder& own) {
  const char* wanted = getenv("PICTURES");
  const std::string folder = wanted ? wanted : own.path() + "/pictures";
  engine::MakeFolder(folder);
  return folder;
}

struct Pictures { engine::TemporaryFolder own; };
struct FirstStart : Pictures, TitleTest {
  FirstStart() : TitleTest(engine::Screen::Mode::Offscreen, Folder(own)) {}
};

TEST_F(FirstStart, LeadsFromTheLogoToTheRegistration) {
  OpenGame();
  tour.GoToClub();
  EXPECT_EQ(SceneChanger::Instance().GetNowScene(), SceneName::INITIAL_REGISTRATION);
  EXPECT_GT(GameStateManager::mUserId(), 0);
  EXPECT_EQ(engine::ErrorsLogged(), 0) << engine::LastError();
  for (auto& picture : engine::ListFolder(Folder(own))) EXPECT_GT(picture.size, 4000u) << picture.name;
}

// What the registration does when its form has been filled in.
struct Founded : TitleTest {
  void Found() {
    TutorialsDataManager::LoadIfEmpty();
    UserData club;
    club.club_name = "Tea Urn Rovers";
    club.short_club_name = "TUR";
    club.hometown_id = 73;
    club.nationality_id = 3;
    club.v260_tutorial_status = TutorialsDataManager::GetIdFromName("V260_TUTORIAL_STATUS_SIGN_UP");
    auto founded = std::make_shared<SignUpApiRequester>(club);
    ASSERT_TRUE(Ends(Ask(founded)) && founded->mIsSuccess);
    Title().SetStartGameData(*founded);
    GameStateManager::InitializeUserDataOnSignUp(*founded);
    auto saved = std::make_shared<SaveUserApiRequester>(
        ClubChanges{.tutorialStatus = TutorialsDataManager::GetIdFromName("V260_TUTORIAL_STATUS_CLUB_CUSTOMIZED")});
    ASSERT_TRUE(Ends(Ask(saved)) && saved->mIsSuccess);
    Title().UpdateStartGameData(*saved);
    TitleScene::IsOpeningEnd = true;
    ASSERT_TRUE(SceneChanger::Instance().SceneChange(SceneName::TITLE, true));
  }
  bool Ends(engine::Task<bool> call) {
    return Comes([&] { return !call.running(); });
  }
  static bool IsAtHome() {
    auto& changer = SceneChanger::Instance();
    return changer.GetNowScene() == SceneName::TOP && !changer.IsSceneChanging();
  }
};

TEST_F(Founded, AClubComesHomeAndIsThereAgainNextTime) {
  OpenGame();
  tour.GoToClub();
  Found();
  ASSERT_TRUE(Comes(IsAtHome));
  const int club = GameStateManager::mUserId();
  EXPECT_EQ(GameStateManager::mUserData.mValue()->club_name, "Tea Urn Rovers");
  EXPECT_FALSE(TitleScene::IsOpeningEnd);

  player.Restart();
  OpenGame();
  tour.GoToTitle();
  EXPECT_EQ(tour.seen().back(), "title");
  EXPECT_EQ(std::ranges::count(tour.seen(), "download"), 1);
  tour.PressStart();
  ASSERT_TRUE(Comes(IsAtHome));
  EXPECT_EQ(GameStateManager::mUserId(), club);
  EXPECT_EQ(GameStateManager::mUserData.mValue()->club_name, "Tea Urn Rovers");
  EXPECT_EQ(engine::ErrorsLogged(), 0) << engine::LastError();
}

TEST_F(Founded, TheWayBackToTheTitleLeadsOnAgain) {
  OpenGame();
  tour.GoToClub();
  Found();
  const auto waits_for_tap = [this] {
    return GameStateManager::mTitleScene && Title().object().active() && Title().state() == TitleScene::State::TITLE &&
           Title().IsTapStartButtonEnable() && !SceneChanger::Instance().IsSceneChanging();
  };
  enum Way { BeforeTheFirstScreen, Plain, InTheMiddleOfAChange, ForLanguage };
  for (Way way : {BeforeTheFirstScreen, Plain, InTheMiddleOfAChange, ForLanguage}) {
    if (way == BeforeTheFirstScreen)
      ASSERT_TRUE(Comes([this] { return Title().state() == TitleScene::State::AFTER_START_BTN; }));
    if (way == InTheMiddleOfAChange) ASSERT_TRUE(SceneChanger::Instance().SceneChange(SceneName::TOP, true));
    way == ForLanguage ? GameStateManager::ChangeRegion() : GameStateManager::GotoTitle(false);
    if (way == ForLanguage) {   // everything comes anew
      WaitForText("There are ");
      player.Tap("Yes");
    }
    ASSERT_TRUE(Comes(waits_for_tap)) << way;
    EXPECT_FALSE(GameStateManager::mUserData.mValue());
    player.RunSeconds(0.5);
    tour.PressStart();
    ASSERT_TRUE(Comes(IsAtHome)) << way;
    EXPECT_EQ(GameStateManager::mUserData.mValue()->club_name, "Tea Urn Rovers");
  }
  EXPECT_EQ(engine::ErrorsLogged(), 0) << engine::LastError();
}

TEST_F(Founded, AClubBringsItsLanguageAlong) {
  OpenGame();
  tour.GoToClub();
  Found();
  ASSERT_TRUE(Comes(IsAtHome));
  SaveDataManager::Data().m_languageID = SaveDataManager::Data().m_oldLanguageID = DataBase::JA;
  SaveDataManager::Save();
  player.Restart();
  OpenGame();
  tour.GoToTitle();
  EXPECT_EQ(player.Read("Start"), "はじめる");
  tour.PressStart();
  ASSERT_TRUE(Comes([this] { return player.Sees("Start") && player.Read("Start") == "Start"; }));
  player.RunSeconds(0.5);
  tour.PressStart();
  EXPECT_TRUE(Comes(IsAtHome));
}

}  // namespace game
