// The road of a new player, played by tapping. With PICTURES=/some/folder its pictures stay there.
#include "engine/ui/canvas.h"
#include "game/app/alpha_animation.h"
#include "game/data/tables/language_data_manager.h"
#include "game/ui/loading/now_loading_image.h"
#include "tests/game/scenes/title/stage.h"
#include "tests/support/changed_content.h"

namespace game {

static std::string Folder(const engine::TemporaryFolder& own) {
  const char* wanted = getenv("PICTURES");
  const std::string folder = wanted ? wanted : own.path() + "/pictures";
  engine::MakeFolder(folder);
  return folder;
}

static bool IsAtHome() {
  auto& changer = SceneChanger::Instance();
  return changer.GetNowScene() == SceneName::TOP && !changer.IsSceneChanging();
}

struct Pictures { engine::TemporaryFolder own; };
struct FirstStart : Pictures, TitleTest {
  FirstStart() : TitleTest(engine::Screen::Mode::Offscreen, Folder(own)) {}
};
struct Founded : TitleTest {};   // and at home

// The places of the way into the game, as the log tells them.
struct Road {
  std::string places;
  Road() {
    engine::ListenToLog([this](engine::LogLevel, std::string_view line) {
      constexpr std::string_view kPlace = "start: ";   // from the main thread only
      if (line.starts_with(kPlace)) places.append(line.substr(kPlace.size())).append(" ");
    });
  }
  ~Road() { engine::ListenToLog({}); }
};

TEST_F(FirstStart, LeadsFromTheLogoToAFoundedClubThatIsThereAgainNextTime) {
  OpenGame();
  tour.GoToClub();
  EXPECT_TRUE(IsAtHome());
  const int club = GameStateManager::mUserId();
  const std::string name = GameStateManager::mUserData.mValue()->club_name;
  EXPECT_GT(club, 0);
  EXPECT_EQ(name, "Saltmarsh Rovers");
  EXPECT_FALSE(GameStateManager::IsOpeningEnd);

  player.Restart();
  server->Behave({.only = "/", .fail = 500});   // whoever fetched anything now would hear of it
  const Road road;
  OpenGame();
  tour.GoToTitle();
  tour.PressStart();
  ASSERT_TRUE(Comes([] {
    EXPECT_FALSE(NowLoadingImage::IsEnable()) << "there is nothing to fetch";
    return IsAtHome() || NowLoadingImage::IsEnable();
  }));
  EXPECT_EQ(road.places,
            "CHANGE_DOWNLOAD_MODE WAIT_GET_URL_REDIRECT WAIT_GET_APPLICATION_STATUS GET_MASTER_PACKS "
            "SET_UP_MASTER_INIT ANIM_WAIT CHANGE_DOWNLOAD_MODE WAIT_GET_APPLICATION_STATUS LOGIN WAIT_LOGIN "
            "SUCCESS_LOGIN GET_MASTER_PACKS SET_UP_MASTER_INIT SET_UP_USER ADD_BENCH_INIT ASSET_DOWNLOADING "
            "INITIALIZE_TEAM NOTHING ");
  EXPECT_FALSE(SceneChanger::Instance().IsLoaded(SceneName::TITLE));
  EXPECT_EQ(GameStateManager::mUserId(), club);
  EXPECT_EQ(GameStateManager::mUserData.mValue()->club_name, name) << "the server holds it";
  for (const char* once : {"language", "download", "before_sign_in", "terms", "registration_intro"})
    EXPECT_EQ(std::ranges::count(tour.seen(), once), 1) << once;
  for (auto& picture : engine::ListFolder(Folder(own))) EXPECT_GT(picture.size, 4000u) << picture.name;
}

TEST_F(Founded, AClubIsShownNewerTermsOnce) {
  OpenGame();
  tour.GoToClub();
  player.Restart();
  server.reset();
  content = testing_support::ChangedContent(folder.path() + "/content", "regions.en.csv",
                                            {"3,United Kingdom,GB,0,1,2,8001,", "3,United Kingdom,GB,0,1,2,8001,1"});
  Serve();
  for (int start : {1, 2}) {
    OpenGame();
    tour.GoToTitle();
    tour.PressStart();
    ASSERT_TRUE(Comes(IsAtHome)) << start;
    EXPECT_EQ(std::ranges::count(tour.seen(), "terms"), 2) << start;
    player.Restart();
  }
}

TEST_F(Founded, TheWayBackToTheTitleLeadsOnAgain) {
  OpenGame();
  tour.GoToFirstScreen();
  tour.FoundClub();
  const auto waits_for_tap = [this] {
    return GameStateManager::mTitleScene && Title().object().active() && Title().state() == TitleScene::State::TITLE &&
           Title().IsTapStartButtonEnable() && !SceneChanger::Instance().IsSceneChanging();
  };
  enum Way { BeforeTheFirstScreen, Plain, InTheMiddleOfAChange, ForLanguage };
  for (Way way : {BeforeTheFirstScreen, Plain, InTheMiddleOfAChange, ForLanguage}) {
    if (way == BeforeTheFirstScreen)
      ASSERT_TRUE(Comes([] { return GameStateManager::IsOpeningEnd; }));
    if (way == InTheMiddleOfAChange) ASSERT_TRUE(SceneChanger::Instance().SceneChange(SceneName::TOP, true));
    if (way == Plain) DialogManager::Instance().CallAppliDialogBase("Sell him?", BaseDialog::ButtonType::YesNo);
    way == ForLanguage ? GameStateManager::ChangeRegion() : GameStateManager::GotoTitle(false);
    if (way == ForLanguage) {   // everything comes anew
      WaitForText("There are ");
      player.Tap("Yes");
    }
    ASSERT_TRUE(Comes(waits_for_tap)) << way;
    EXPECT_FALSE(GameStateManager::mUserData.mValue());
    player.RunSeconds(0.5);
    tour.PressStart();
    if (way == Plain) {   // once more, while the buttons are going
      player.Run();
      GameStateManager::GotoTitle(false);
      player.RunSeconds(0.5);
      EXPECT_EQ(Title().e_AnimCon->Get<engine::Group>()->alpha, 1) << "they can be seen again";
      tour.PressStart();
    }
    ASSERT_TRUE(Comes(IsAtHome)) << way;
    EXPECT_FALSE(SceneChanger::Instance().IsLoaded(SceneName::TITLE)) << way;
    EXPECT_EQ(GameStateManager::mUserData.mValue()->club_name, "Saltmarsh Rovers");
  }
}

TEST_F(Founded, AClubBringsItsLanguageAlong) {
  OpenGame();
  tour.GoToClub();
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
