// Home as a club finds it that has its first steps behind it. With PICTURES=/some/folder its pictures stay there.
#include <mutex>

#include "engine/ui/image.h"
#include "game/app/back_button.h"
#include "game/app/career/league_glance.h"
#include "game/net/training_requesters.h"
#include "game/render/avatar/portrait.h"
#include "game/scenes/top/star_player.h"
#include "game/scenes/top/top_body_button.h"
#include "game/scenes/top/top_scene.h"
#include "game/scenes/training/daily_training_define.h"
#include "game/team/current_rules.h"
#include "game/team/deck_power.h"
#include "game/ui/dialogs/answer.h"
#include "game/ui/items/club_look.h"
#include "game/ui/kit/club_colors.h"
#include "game/ui/menu/menu_footer.h"
#include "game/ui/news/dialog_utility.h"
#include "game/ui/profile/profile_window.h"
#include "server/database.h"
#include "tests/game/net/legacy/server_of_tests.h"
#include "tests/game/scenes/answered.h"
#include "tests/game/scenes/change_club.h"
#include "tests/game/scenes/grown_club.h"

namespace game {

struct AtHome : TitleTest {
  AtHome() : TitleTest(testing_support::DrawnForPictures()) {}
  void Look(const std::string& name) {
    player.RunSeconds(1);
    testing_support::SavePicture(player, name);
  }
  bool ComesHome() {
    return Comes([] {
      auto& changer = SceneChanger::Instance();
      return changer.GetNowScene() == SceneName::TOP && !changer.IsSceneChanging();
    });
  }
  using Step = TutorialData::Define::EventFlag;
  bool TakeSteps(Step last) {
    auto& steps = SaveDataManager::Data().m_TutorialEventData;
    steps.SetEventFlag(last);
    return Comes([save = TutorialData::SendUserSaveData(steps)] { return save.finished(); });
  }
  void ComeBackFromTitle() {
    GameStateManager::GotoTitle(false);
    ASSERT_TRUE(Comes([this] { return GameStateManager::mTitleScene && Title().IsTapStartButtonEnable(); }));
    player.RunSeconds(0.5);
    tour.PressStart();
    ASSERT_TRUE(ComesHome());
  }
};

TEST_F(AtHome, ANewClubCanPressScoutAlone) {
  OpenGame();
  tour.GoToClub();
  ASSERT_TRUE(Comes([this] { return player.Sees("SecretaryDialog/Frame"); }));
  for (int taps = 0; taps < 9 && player.Sees("SecretaryDialog/Frame"); ++taps) {
    player.Tap("SecretaryDialog/Frame");
    player.RunSeconds(0.5);
  }
  ASSERT_TRUE(Comes([this] { return player.Sees("SecretaryWindow/Frame/Ok"); }));
  Look("first_presents");
  player.Tap("SecretaryWindow/Frame/Ok");
  player.RunSeconds(0.5);
  Look("home_new");
  for (const char* button : {"Game", "Team", "Squad", "Scout", "Training", "Shop", "Community"}) {
    const bool is_usable = player.Find(std::string("Buttons/") + button).Get<MenuFooterButton>()->is_usable;
    EXPECT_EQ(is_usable, button == std::string_view("Scout") || button == std::string_view("Community")) << button;   // where the settings are
  }
  const auto tap_locked = [this](const char* locked) {
    player.Tap(locked);
    player.RunSeconds(0.3);
    ASSERT_TRUE(player.Sees("Toasts/Toast")) << locked;
    EXPECT_EQ(player.Read("Toasts/Toast"), "First comes “Scout”.") << locked;
    player.RunSeconds(4);
  };
  for (const char* locked : {"Buttons/Team", "Top/Screen/Locked", "Right/Chat"}) tap_locked(locked);
  MenuCommon::Instance().OnButtonClickOthers(MenuCommon::SUBMENU_OTHERS_PANELS::OPTION);
  ASSERT_TRUE(Comes([] { return Tour::IsAt(SceneName::OTHERS); }));
  player.RunSeconds(0.5);
  for (const char* locked : {"Status/Tokens", "Right/Chat"}) tap_locked(locked);
}

// The game was closed at half time. The server has played the rest, and tells that after the login.
TEST_F(AtHome, TheFirstStepsGoOnAfterAMatchThatHasEndedByItself) {
  OpenGame();
  tour.GoToClub();
  ASSERT_TRUE(TakeSteps(Step::V260_TUTORIAL_STATUS_MATCH_START));
  ComeBackFromTitle();
  ASSERT_TRUE(Comes([] { return GrownClub::RestsAtHome(); }));
  EXPECT_FALSE(player.Sees("SecretaryDialog"));
  UserData club = *GameStateManager::mUserData.mValue();
  club.v260_tutorial_status = EventFlagExtensions::ToID(Step::V260_TUTORIAL_STATUS_MATCH_END);
  GameStateManager::mUserData.UpdateData(GameStateManager::ToShare(club));
  EXPECT_TRUE(Comes([this] { return player.Sees("SecretaryDialog"); }));
}

TEST_F(AtHome, NobodyGoesElsewhereBeforeTheLastStepIsSaved) {
  OpenGame();
  tour.GoToClub();
  ASSERT_TRUE(TakeSteps(Step::V260_TUTORIAL_STATUS_MATCH_END));
  ComeBackFromTitle();
  server->Behave({.only = "SaveUser", .delay_ms = 1500});
  for (int taps = 0; taps < 40 && !HasReached(Step::V260_TUTORIAL_STATUS_COMPLETE); ++taps) {
    for (const char* there : {"SecretaryDialog/Frame", "TutorialDescriptionDialog/Frame/Right", "TutorialDescriptionDialog/Frame/Ok",
                              "SecretaryWindow/Frame/Ok"})
      if (player.Sees(there)) { player.Tap(there); break; }
    player.RunSeconds(0.7);
  }
  ASSERT_TRUE(HasReached(Step::V260_TUTORIAL_STATUS_COMPLETE));
  EXPECT_TRUE(ask::waiting.is_busy()) << "the day's card would miss him";
  EXPECT_TRUE(Comes([] { return LoginBonusManager::IsOpen(); }));
}

TEST_F(AtHome, TheDaysBonusComesFirstAndEachBadgeTellsHowMuchWaits) {
  OpenGame();
  tour.GoToClub();
  ASSERT_TRUE(TakeSteps(Step::V260_TUTORIAL_STATUS_COMPLETE));
  ComeBackFromTitle();
  ASSERT_TRUE(Comes([this] { return player.Sees("Frame/Ok"); }));
  for (int windows = 0; windows < 5 && player.Sees("Frame/Ok"); ++windows) {
    player.RunSeconds(3);
    player.Tap("ItemGetEffect/Mask");
    Look("login_bonus" + std::to_string(windows));
    player.Tap("Frame/Ok");
    player.RunSeconds(2);
  }
  EXPECT_FALSE(player.Sees("Frame/Ok"));
  ASSERT_TRUE(Comes([this] { return !player.Sees("WebViewDialog"); })) << "on some days a page tells what is on";
  Look("home");
  EXPECT_TRUE(player.Sees("Notices/Badge")) << "the bonus waits there";
  EXPECT_EQ(UnlockContentStageManager::mAnnounced, GameStateManager::mUserData.mValue()->content_status);
  player.Tap("Bonus");
  EXPECT_TRUE(Comes([this] { return player.Sees("Frame/Ok"); }));
}

struct GrownHome : GrownClub {};

TEST_F(GrownHome, TellsHowTheLeagueStands) {
  GoHome();
  const std::string next = "AwayDays/Content/Line", place = "AwayDays/Content/Place";
  ASSERT_TRUE(Comes([&] { return player.Read(next) == "Choose a league"; }));
  EXPECT_TRUE(player.Sees("Rivals/Content/Anybody")) << "somebody stands there without a league, too";
  const auto& scarf = *engine::FindComponent<TopBodyButton>()->e_rivalScarf;
  const engine::Color anybodys = scarf.first;
  EnterLeague();
  const std::string rival = CareerDataManager::Instance().mNextMatchUser->club_name;
  CareerDataManager::Forget();   // a fresh start knows nothing of it
  TopScene::Instance()->Refresh();
  ASSERT_TRUE(Comes([&] { return player.Read(next) == "Next: " + rival; })) << player.Read(next);
  EXPECT_EQ(player.Read(place), "") << "nobody has played yet";
  EXPECT_TRUE(Comes([&] { return player.Find("Rivals/Content/Rival").Get<Portrait>()->IsShown(); }));
  EXPECT_FALSE(player.Sees("Rivals/Content/Anybody"));
  Look("home_league");
  CareerDataManager::Instance().mUserCareerLeagueResult.emplace().win = 1;   // he comes home from a match
  engine::FindComponent<TopBodyButton>()->Show();
  EXPECT_EQ(player.Read(next), "") << "that rival may be behind him";
  EXPECT_TRUE(Comes([&] { return player.Read(next) == "Next: " + rival; }));
  Await(CareerRoad::SendRetireLeague(3000001));
  TopScene::Instance()->Refresh();
  ASSERT_TRUE(Comes([this] { return player.Sees("Rivals/Content/Anybody"); }));
  EXPECT_EQ(scarf.first.g, anybodys.g) << "with a scarf of his own";
}

TEST_F(GrownHome, OpensItsMissionsForAPageThatLeadsThere) {
  GoHome();
  ask::home.open(false, true);
  EXPECT_TRUE(Comes([this] { return player.Sees("MissionWindow"); }));
}

// It would end a match that has begun meanwhile: the server takes it for one that its player has left.
TEST_F(GrownHome, AsksNothingOfTheLeagueOnceItIsLeft) {
  Answered answered;
  GoHome();
  EnterLeague();
  Enter(SceneName::OTHERS);
  const int before = answered["get_career_stats"];
  EXPECT_GT(before, 0);
  Await(LeagueGlance::Take());
  EXPECT_EQ(answered["get_career_stats"], before);
}

TEST_F(GrownHome, AsksOnceInWhichRoomsFriendsTalk) {
  Answered answered;
  GoHome();
  for (int visit = 0; visit < 2; ++visit) {
    TopScene::Instance()->Refresh();
    ASSERT_TRUE(Comes(RestsAtHome));
  }
  EXPECT_TRUE(Comes([&] { return answered["get_friend_chat_rooms"] == 1; })) << answered["get_friend_chat_rooms"];
}

TEST_F(GrownHome, IsReadyWhileNobodySaysWhereFriendsTalk) {
  server->Behave({.only = "get_friend_chat_rooms", .silent = true});
  OpenGame();
  tour.GoToClub();
  EXPECT_TRUE(Comes([] { return RestsAtHome() && !ask::waiting.is_marked(); })) << Told();
  EXPECT_FALSE(player.Sees("Dialog_Text")) << Told();
}

TEST_F(GrownHome, HasWhatItHasToldKeptOpen) {
  Answered answered;
  GoHome();
  server->RaiseClubs(2);
  TopScene::Instance()->Refresh();
  ASSERT_TRUE(Comes([&] { return answered["save_user_content_status"] == 1; }));
  EXPECT_EQ(UnlockContentStageManager::mAnnounced, 2);
  server.reset();
  EXPECT_EQ(server::Database(folder.path() + "/server.db").Number("SELECT content_status FROM users"), 2);
}

// It stays loaded while the player is elsewhere, where his decks change.
TEST_F(GrownHome, TellsTheServerOfItsStrongestDeck) {
  GoHome();
  OwnedFootballers squad = GameStateManager::mOwnedFootballerData.mValue();
  for (auto& [key, footballer] : squad) footballer->dynamicData->stamina += 100;
  GameStateManager::UpdateTeamData({*GameStateManager::GetTeamData(GameStateManager::GetCurrentMainDeckNum())});   // as after it was saved
  const int power = GetPower(*CurrentRules(), *GameStateManager::GetAllTeamData()[0], squad, true).Total();
  testing_net::Replies older;
  older.Answer({testing_net::Replies::Reply(1000)});
  older.Begin();
  TopScene::Instance()->Refresh();
  ASSERT_TRUE(Comes([&] { return older.HasHeard(); }));
  EXPECT_NE(older.heard[0].body.find("\"max_team_power\":\"" + std::to_string(power) + "\""), std::string::npos) << power << ": " << older.heard[0].body;
}

// She speaks once home has rested for a moment.
TEST_F(GrownHome, TellsAfterAStartWhatTheLastMatchHasOpenedAndOnlyOnce) {
  GoHome();
  Enter(SceneName::OTHERS);
  server->RaiseClubs(2);
  for (bool is_new : {true, false}) {
    player.Restart();
    OpenGame();
    tour.GoToClub();
    bool speaks = false;
    ASSERT_TRUE(Comes([&, calm = 0]() mutable {
      speaks |= DialogManager::Instance().IsExist(DialogCallType::Secretary);
      LoginBonusManager::Close();
      DialogManager::Instance().AllClose();
      calm = RestsAtHome() ? calm + 1 : 0;
      return calm > 30;
    }));
    EXPECT_EQ(speaks, is_new);
  }
}

// An invitation comes with the end of the way home, and what has opened after it: not one over the other.
TEST_F(GrownHome, TellsOneThingAfterTheOther) {
  GoHome();
  const auto put_back = ask::pvp.offer_notice.Remember();
  ask::pvp.offer_notice = [] { game::Answer({.text = "Go to your matches?", .buttons = BaseDialog::ButtonType::YesNo}); };
  Enter(SceneName::OTHERS);
  player.Tap("Buttons/No");
  player.RunSeconds(0.5);
  server->RaiseClubs(2);
  constexpr double kSlowly = 4;   // the server has answered by then
  SceneChanger::Instance().SceneChange(SceneName::TOP, true, 0.25, kSlowly);
  WaitForText("Go to your matches?");
  EXPECT_FALSE(player.Sees("SecretaryDialog"));
  player.Tap("Buttons/No");
  EXPECT_TRUE(Comes([this] { return player.Sees("SecretaryDialog"); }));
  put_back();
}

TEST_F(GrownHome, DressesItsStarAsTheClubHasChosen) {
  GoHome();
  auto& club = *GameStateManager::mUserData.mValue();
  auto& star = *engine::FindComponent<StarPlayer>();
  const auto footballer = [](bool is_keeper) {
    const auto& squad = GameStateManager::mOwnedFootballerData.mValue();
    return std::ranges::find_if(squad, [=](auto& one) {
      return (one.second->commonData->position_id == FootballerPositionType::GK) == is_keeper;
    })->second->commonData;
  };
  struct Case { int shirt; bool is_keeper; std::string pattern; };   // none: a plain shirt
  for (auto& [shirt, is_keeper, pattern] : std::initializer_list<Case>{
           {51106, false, "star_player_field_1"}, {51003, false, ""}, {56203, true, "star_player_keeper_2"}}) {
    (is_keeper ? club.keeper_uniform_items : club.field_uniform_items).shirt_item_id = shirt;
    club.UpdateWorkUniform();
    GameStateManager::UpdateUserUniform();
    player.Run();   // in which he who is there puts it on
    star.ShowFace(*footballer(is_keeper));
    EXPECT_TRUE(Comes([&] {
      const bool has_pattern = star.e_pattern->object().active_self();
      return has_pattern == !pattern.empty() && (!has_pattern || star.e_pattern->sprite == pattern);
    })) << shirt;
    Look("star_" + std::to_string(shirt));
  }
}

// The club's page lies over home, and its colours change at once.
TEST_F(GrownHome, PutsTheNewKitOnItsStarWhileHeIsThere) {
  static constexpr int kStripes = 51106, kKeepersStripes = 56106;   // now and then it is the keeper who stands there
  GoHome();
  ChangeClub(*this, [](server::Call& call) {
    call.db.Run("INSERT INTO items(user_id, item_id, cnt) VALUES(?, ?, 1)", call.user, kKeepersStripes);
  });
  ClubLook look = ClubLook::Worn();
  look.field.shirt_item_id = kStripes;
  look.keeper.shirt_item_id = kKeepersStripes;
  Await(SaveLook(look));
  EXPECT_TRUE(Comes([pattern = engine::FindComponent<StarPlayer>()->e_pattern] {
    const bool has_stripes = pattern->sprite == "star_player_field_1" || pattern->sprite == "star_player_keeper_1";
    return pattern->object().active_self() && has_stripes;
  }));
}

TEST(Star, HoldsUpAsMuchOfAClubsNameAsHisScarfHasRoomFor) {
  engine::Player player;
  auto& star = *player.Show("Home/Star").GetBelow<StarPlayer>();
  for (auto& [club, word] : std::vector<std::pair<const char*, const char*>>{
           {"Saltmarshing Town", "SALTMARSHING"}, {"Saltmarshington", "SAL"}, {"Ọ̀yọ́", "OYO"}, {"Динамо", "ДИНАМО"}, {"Быстрые утки", "SAL"}}) {
    star.ShowName(club, "sal");
    EXPECT_EQ(star.e_word->text, word) << "else it lies over his hands";
  }
}

// Nobody touches the phone. It lies on a table, and in the morning the club is still open.
TEST_F(GrownHome, HasRoomForALongNameBesideGreatRiches) {
  GoHome();
  auto club = std::make_shared<UserData>(*GameStateManager::mUserData.mValue());
  club->club_name = std::string(24, 'W');
  club->match_point = 10, club->seconds_to_recover_match_point = 1190;
  club->game_point = 999'999'999, club->total_ticket_number = 9999, club->goal_token = 999'999;
  GameStateManager::mUserData.UpdateData(club);
  player.RunSeconds(1.2);
  Look("home_rich");
  const auto edge = [this](const char* part, bool right) {
    const engine::GameObject& object = player.Find(part);
    const engine::Rect rect = object.LocalRect();
    return engine::Touches::ToPixel(object, {right ? rect.right() : rect.x, 0}).x;
  };
  EXPECT_LE(edge("ClubName", true), edge("Right/Status", false));

  Enter(SceneName::PLAYER_LIST);
  MenuCommon::Instance().UpdateSceneNameDirect("Knitters’ Shield: the continent");   // as before a match
  player.RunSeconds(0.5);
  Look("long_title_of_the_rich");
  EXPECT_LE(edge("Title/Text", true), edge("Right/Status", false));
}

struct LeftOpen : GrownClub {
  const std::function<double()> clock = GameTime::device_clock;
  double passed = 0;
  ~LeftOpen() override { GameTime::device_clock = clock; }
  void Pass(int minutes) {
    passed += minutes * 60;
    server->MoveClock(minutes * 60);
    GameTime::device_clock = [this] { return clock() + passed; };
  }
  void PassTo(int hour) {   // the next one, by UTC
    constexpr int kDay = 24 * 60;
    Pass((hour * 60 + kDay - int(int64_t(clock()) / 60 % kDay)) % kDay);
  }
  static bool IsInWindow() {
    return BackButtonManager::Instance().IsCovered(TopScene::Instance()->object()) && !LoginBonusManager::IsOpen();
  }
  void CloseWindow() {   // news take no press before they are there
    for (int tries = 0; IsInWindow() && tries < 99; ++tries) player.Back(), player.RunSeconds(0.3);
  }
  void SeeCard() {
    ASSERT_TRUE(Comes([] { return LoginBonusManager::IsOpen(); }));
    LoginBonusManager::Close();
    ASSERT_TRUE(Comes([] {
      DialogManager::Instance().AllClose();   // on some days a page tells what is on
      return RestsAtHome();
    }));
    player.RunSeconds(1);
    DialogManager::Instance().AllClose();
    EXPECT_FALSE(LoginBonusManager::IsOpen()) << "once is enough";
  }
  int Points() const { return GameStateManager::mUserData.mValue()->match_point; }
};

TEST_F(LeftOpen, OverThreeNightsTellsEachMorningWhatIsSo) {
  PassTo(12);
  GoHome();
  for (auto [hours, days] : {std::pair{17, 2}, {24, 3}, {23, 4}}) {   // from noon to five; the second session has ended by itself
    Pass(hours * 60);
    ASSERT_TRUE(Comes([this] { return player.Sees("Frame/Ok"); })) << days;
    Look("morning_" + std::to_string(days));
    for (; player.Sees("Frame/Ok"); player.RunSeconds(0.5)) {
      while (player.Sees("ItemGetEffect/Mask")) player.Tap("ItemGetEffect/Mask"), player.RunSeconds(0.3);
      player.Tap("Frame/Ok");
    }
    EXPECT_TRUE(Comes([&] { return player.Read("Bonus/Content/Line").starts_with("Day " + std::to_string(days) + " of "); })) << player.Read("Bonus/Content/Line");
    ASSERT_TRUE(Comes(RestsAtHome));
    Pass(60);   // the same day: nothing new
    player.RunSeconds(1);
    ASSERT_TRUE(Comes(RestsAtHome));
    EXPECT_FALSE(player.Sees("Frame/Ok"));
  }
}

// There, four in the morning is half past ten in the evening by UTC.
TEST_F(LeftOpen, InIndiaTellsOfTheNewDayAtFour) {
  auto phone = testing_support::WantedPhone();
  phone.country = "IN";
  engine::Device::Set(phone);
  PassTo(22);
  GoHome();
  EXPECT_FALSE(player.Sees("Frame/Ok"));
  Pass(31);
  EXPECT_TRUE(Comes([this] { return player.Sees("Frame/Ok"); }));
}

TEST_F(LeftOpen, ShowsTheNewDaysCardOnceNobodyReadsInAWindow) {
  PassTo(12);
  GoHome();
  const std::pair<const char*, std::function<void()>> windows[] = {
      {"missions", [] { TopScene::Instance()->OnButtonClickMissions(); }},
      {"profile", [] { ProfileWindow::Open(*GameStateManager::mOwnedFootballerData.mValue().begin()->second, ProfileWindow::Type::DEFAULT); }},
      {"help", [] { TopScene::Instance()->OnButtonClickHelp(); }},
      {"news", [] { TopScene::Instance()->OnButtonClickNews(); }}};
  for (auto& [name, open] : windows)
    for (bool has_asked : {false, true}) {   // home, before the window came
      SCOPED_TRACE(name);
      open();
      ASSERT_TRUE(Comes(IsInWindow));
      player.RunSeconds(1);
      ASSERT_TRUE(Comes([] { return !RpcCall::UnderWay(); })) << "its answer would bring the day before back";
      Pass(24 * 60);
      if (has_asked) TopScene::Instance()->ReceiveLoginBonus();
      player.RunSeconds(3);
      ASSERT_TRUE(Comes([] { return !RpcCall::UnderWay(); }));
      player.RunSeconds(1);
      EXPECT_FALSE(LoginBonusManager::IsOpen());
      Look(std::string("reads_") + name);
      CloseWindow();
      SeeCard();
    }
}

// A page that closes has it look around anew, also while the new day's login is under way.
TEST_F(LeftOpen, LogsInOnceForANewDayHoweverOftenItLooksAround) {
  PassTo(12);
  GoHome();
  const auto logins = std::make_shared<int>();
  ask::developers.hear_of_call = [logins](const std::string& call, const std::string&) { *logins += call.ends_with(".Login"); };
  for (const char* slow : {"Login", ""}) {   // it alone, and then every call
    server->Behave({.only = slow, .delay_ms = 1000});
    *logins = 0;
    Pass(24 * 60);
    ASSERT_TRUE(Comes([&] { return *logins > 0; }));
    TopScene::Instance()->Refresh();
    SeeCard();
    EXPECT_EQ(*logins, 1) << slow;
  }
  ask::developers.hear_of_call.Forget();
}

TEST_F(LeftOpen, KeepsTheCardForWhoeverGoesElsewhereFirst) {
  PassTo(12);
  GoHome();
  TopScene::Instance()->OnButtonClickMissions();
  Pass(24 * 60);
  TopScene::Instance()->ReceiveLoginBonus();
  player.RunSeconds(3);
  Enter(SceneName::OTHERS);
  player.RunSeconds(1);
  EXPECT_FALSE(LoginBonusManager::IsOpen());
  Enter(SceneName::TOP);
  SeeCard();
}

TEST_F(LeftOpen, TellsANewClubNothingBesidesItsFirstSteps) {
  PassTo(12);
  OpenGame();
  tour.GoToClub();
  ASSERT_TRUE(Comes([this] { return player.Sees("SecretaryDialog/Frame"); }));
  while (player.Sees("SecretaryDialog/Frame")) player.Tap("SecretaryDialog/Frame"), player.RunSeconds(0.5);
  ASSERT_TRUE(Comes(RestsAtHome));
  Pass(24 * 60);
  EXPECT_FALSE(player.Until([this] { return player.Sees("WebViewDialog"); })) << "news can wait";
}

TEST_F(LeftOpen, MarksNewsThatAreNewOnThatDay) {
  PassTo(12);
  GoHome();
  auto& read = SaveDataManager::Data().mReadNewsIdList;
  for (auto& page : DialogUtility::GetNewsList(true)) read.push_back(page->id);
  Enter(SceneName::OTHERS);
  Enter(SceneName::TOP);
  EXPECT_FALSE(player.Sees("Safe/News/New"));
  read.clear();   // tomorrow's are others
  Pass(24 * 60);
  player.RunSeconds(1);
  EXPECT_TRUE(player.Sees("Safe/News/New"));
}

TEST_F(LeftOpen, TellsWhatHasOpenedOnlyOnceTheDaysCardIsClosed) {
  GoHome();
  Enter(SceneName::OTHERS);
  server->RaiseClubs(2);
  Pass(24 * 60);
  constexpr double kSlowly = 4;   // all is known by the end of the way
  SceneChanger::Instance().SceneChange(SceneName::TOP, true, 0.25, kSlowly);
  const auto speaks = [] { return DialogManager::Instance().IsExist(DialogCallType::Secretary); };
  ASSERT_TRUE(Comes([&] { return LoginBonusManager::IsOpen() || speaks(); }));
  for (int frame = 0; frame < 30; ++frame) {
    player.Run();
    EXPECT_FALSE(LoginBonusManager::IsOpen() && speaks()) << frame;
  }
  LoginBonusManager::Close();
  EXPECT_TRUE(Comes(speaks));
}

TEST_F(LeftOpen, SeesItsMatchPointsComeBack) {
  GoHome();
  const int most = Points();
  EXPECT_FALSE(player.Sees("Matches/Content/Home/Next"));
  Sent(std::make_shared<StartDailyTrainingApiRequester>(DailyTrainingDefine::FREE_KICK_SINGLE));
  const int left = Points();
  ASSERT_LT(left, most);
  player.RunSeconds(1.2);
  Look("match_points");
  EXPECT_TRUE(player.Read("Matches/Content/Home/Next").starts_with("+1 in ")) << player.Read("Matches/Content/Home/Next");
  server->Behave({.refuse = ResultCode::UnknownError});   // nobody is asked
  Pass(21);
  player.RunSeconds(1.2);
  EXPECT_EQ(Points(), left + 1);
  Pass(20 * most - 21);
  player.RunSeconds(1.2);
  EXPECT_EQ(Points(), most);
  EXPECT_FALSE(player.Sees("Matches/Content/Home/Next"));
}

}  // namespace game
