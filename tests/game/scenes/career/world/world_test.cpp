// The road as a player sees it: its globe, lists and panels. With PICTURES=/some/folder its pictures stay there.
#include "engine/motion/tween.h"
#include "game/app/career/career_data_manager.h"
#include "game/net/legacy/status_code.h"
#include "game/render/fader.h"
#include "tests/game/scenes/change_club.h"
#include "tests/game/scenes/grown_club.h"

namespace game {

struct TheWorld : GrownClub {
  void SetUp() override {
    GrownClub::SetUp();
    GoHome();
  }
  void TearDown() override { CareerDataManager::Forget(); }

  // What the server knows of the club.
  void Write(const std::vector<std::string>& changes) {
    ChangeClub(*this, [&](server::Call& call) { for (auto& change : changes) call.db.Run(change); });
  }
  static std::string StarsIn(int league_id) {
    return "REPLACE INTO progress(user_id, kind, id, record) SELECT id, 2, " + std::to_string(league_id) +
           R"(, '{"stars":7,"drops":"10000","entries":1}' FROM users)";
  }
  static std::vector<std::string> StarsInAreas(int from, int to) {
    std::vector<std::string> changes;
    for (auto& league : CareerLeaguesDataManager::MakeListAll())
      if (league->career_area_id >= from && league->career_area_id <= to) changes.push_back(StarsIn(league->id));
    return changes;
  }

  void OpenCareer() {
    ask::menu.press_career();
    ASSERT_TRUE(IsAt(SceneName::CAREER)) << Told();
    ASSERT_TRUE(Stands());
  }
  bool Stands() {
    return Comes([this] {
      return player.Sees("Words/Name") && !player.Sees("Lists/Mask") && !engine::HasTweens(player.Find("Lists/Place"), engine::Reach::Subtree);
    });
  }
  bool Opens(const std::string& panel) { return Comes([&] { return player.Sees(panel + "/Body/Head/ChooseOpen"); }); }
  std::vector<std::string> Names() {
    std::vector<std::string> names;
    for (auto* text : player.Find("Lists/Place").AllBelow<engine::Text>(false))
      if (text->object().name == "Name") names.push_back(text->text);
    return names;
  }
  void MoveClock(int64_t seconds) {   // the phone hears of it with the next reply
    server->MoveClock(seconds);
    auto& steps = SaveDataManager::Data().m_TutorialEventData;
    ASSERT_TRUE(Comes([save = TutorialData::SendUserSaveData(steps)] { return save.finished(); }));
  }
  // In January 2027, for a club that special areas are open to: one is on until the tenth.
  void OpenCareerInFrost(std::vector<std::string> changes) {
    changes.push_back("UPDATE users SET level = 3");
    Write(changes);
    GameStateManager::mUserData.mValue()->content_status = 2;
    server->MoveClock(kFrost - now);
    OpenCareer();
  }
  static constexpr int64_t kFrost = 1799107200;   // the fifth
  const int64_t now = std::time(nullptr);
  // Where the middle of the globe's picture lies: what the camera sees there.
  engine::Vec3 Front() {
    auto* earth = engine::FindObject("Globe/Earth");
    return earth->placement().rotation.Inverse() * engine::Vec3(0, 0, -1);
  }
};

TEST_F(TheWorld, FollowsWhoeverChangesHisMindBeforeAListStands) {
  OpenCareer();
  for (int frames = 1; frames < 16; frames += 2) {
    player.Tap("Head/ChooseOpen");
    ASSERT_TRUE(Comes([this] { return player.Sees("Lists/Mask"); }));
    player.Run(frames);
    player.Back();
    player.Run(frames);
    ASSERT_TRUE(Stands()) << frames;
    EXPECT_TRUE(player.Sees("Entry1")) << "the areas, after " << frames;
  }
}

TEST_F(TheWorld, TellsANewClubHowStarsAreWon) {
  constexpr int kHasScouted = 70;
  Write({"UPDATE users SET v260_tutorial_status = " + std::to_string(kHasScouted)});
  GameStateManager::mUserData.mValue()->v260_tutorial_status = kHasScouted;
  OpenCareer();
  EXPECT_EQ(player.Read("Left/Said"), "Our first trip. Tap the league to enter it.");
  player.Tap("Head/Details");
  EXPECT_TRUE(Comes([this] { return player.Read("Left/Said") == "Every league has three stars. This is how we win them."; }));
  Look("world_first_stars");
}

TEST_F(TheWorld, TurnsToTheAreaWhoseDetailsOpen) {
  Write(StarsInAreas(1, 4));
  ask::menu.press_career();
  ASSERT_TRUE(Comes([this] { return player.Sees("Entry1") && !player.Sees("Entry4/Body"); })) << "one by one";
  EXPECT_EQ(Fader::Instance().GetState(), Fader::State::FADE_IN) << "as the screen appears";
  player.Run(3);
  testing_support::SavePicture(player, "world_sliding_in");
  ASSERT_TRUE(Stands());
  EXPECT_EQ(Names(), (std::vector<std::string>{"Home Steps", "The Rain Road", "The Lantern Road", "The Bicycle Road"}));
  EXPECT_EQ(player.Read("Left/Area/Name"), "Home Steps");

  player.Tap("Entry3/Body/Head/Details");
  ASSERT_TRUE(Opens("Entry3"));
  player.RunSeconds(2);
  Look("world_details");
  EXPECT_FALSE(player.Sees("Entry1/Body/Details/AreaDetail")) << "one at a time";
  EXPECT_EQ(player.Read("Left/Area/Name"), "The Lantern Road");
  EXPECT_GT(Front().x, 0.4f) << "Japan lies in the east";
  EXPECT_GT(Front().y, 0.5f) << "and in the north";
  EXPECT_EQ(player.Read("Entry3/Body/Details/AreaDetail/1/Words"), "One star in every league");
  EXPECT_EQ(player.Read("Entry3/Body/Details/AreaDetail/1/Awards/Text1"), "4-2-2-2");
  EXPECT_NE(player.Read("Entry3/Body/Details/AreaDetail/Pitch/Text").find("With a playmaker: Power +5%"), std::string::npos);
  const engine::GameObject &last = player.Find("Entry3/Body/Details/AreaDetail/Pitch/Text"), &arrow = player.Find("Lists/Down");
  EXPECT_GT((last.ToWorld() * engine::Vec3(0, last.LocalRect().y)).y, (arrow.ToWorld() * engine::Vec3(0, arrow.LocalRect().top())).y)
      << "the arrow below covers none of it";

  player.Tap("AreaDetail/Prizes");
  ASSERT_TRUE(Comes([this] { return player.Sees("MissionAwardDialog/Frame"); }));
  Look("world_prizes");
  const auto prizes = player.Find("MissionAwardDialog/Frame").AllBelow<engine::Text>(false);
  EXPECT_TRUE(std::ranges::any_of(prizes, [](auto* text) { return text->text.starts_with("Lantern carriers"); })) << "the title";
  player.Tap("MissionAwardDialog/Frame/Ok");
  player.RunSeconds(0.5);

  player.Tap("Difficulty/Harder");
  ASSERT_TRUE(Comes([this] { return player.Sees("Entry5") && !player.Sees("Lists/Mask"); }));
  EXPECT_EQ(player.Read("Difficulty/Now/Content/Name"), "Boots");
  Look("world_harder");
  player.Tap("Difficulty/Now");
  WaitForText("Difficulty: Boots\n\nProper football.\n");
  Look("world_difficulty");
  player.Tap("Ok");
  player.RunSeconds(0.5);
  player.Tap("Difficulty/Easier");
  ASSERT_TRUE(Comes([this] { return player.Sees("Entry1") && !player.Sees("Lists/Mask"); }));

  player.Tap("Entry1/Body/Head/ChooseOpen");   // twelve leagues, the newest first
  ASSERT_TRUE(Comes([this] { return player.Sees("Entry3000012") && !player.Sees("Lists/Mask"); }));
  player.Tap("Entry3000012/Body/Head/Details");
  ASSERT_TRUE(Comes([this] { return player.Sees("LeagueDetail") && !player.Sees("Lists/Mask"); }));
  player.Drag("Entry3000011/Body/Ground", engine::Vec2(0, 400));
  ASSERT_TRUE(player.Sees("LeagueDetail")) << "a part of it is still in view";
  const float before = player.Find("Entry3000009").WorldPosition().y;
  player.Drag("Entry3000009/Body/Ground", engine::Vec2(0, 120));
  EXPECT_FALSE(player.Sees("LeagueDetail"));
  EXPECT_NEAR(player.Find("Entry3000009").WorldPosition().y - before, 120, 15) << "what is seen doesn't jump";
}

TEST_F(TheWorld, RevealsWhatHasOpened) {
  OpenCareer();
  EXPECT_EQ(Names().size(), 4u) << "also those behind a padlock";
  EXPECT_TRUE(player.Sees("Entry3/Body/Head/Locked"));
  EXPECT_EQ(player.Read("Entry3/Body/Head/Words/Opens"), "One star all along The Rain Road");
  player.Tap("Entry3/Body/Head/Locked");
  WaitForText("This area isn’t open yet");
  player.Tap("Ok");
  Enter(SceneName::TOP);
  Write(StarsInAreas(1, 2));
  ask::menu.press_career();
  ASSERT_TRUE(Comes([this] { return player.Sees("SecretaryDialog/Frame"); })) << "the assistant tells of it";
  player.RunSeconds(2);
  Look("world_newcomer");
  EXPECT_TRUE(player.Sees("Entry3/Body/Details/AreaDetail"));
  DialogManager::Instance().AllClose();
  ASSERT_TRUE(Stands());
  Enter(SceneName::TOP);
  OpenCareer();
  EXPECT_EQ(Told(), "") << "it is no longer news";

  Enter(SceneName::TOP);
  Write(StarsInAreas(3, 4));
  ask::menu.press_career();
  const auto hears = [this](const char* words) {
    return Comes([=, this] { return player.Sees("SecretaryDialog/Frame") && player.Read("SecretaryDialog/Frame/Text").find(words) != std::string::npos; });
  };
  ASSERT_TRUE(hears("The Bell Road"));
  DialogManager::Instance().AllClose();
  ASSERT_TRUE(hears("The rivals have read your post."));
  EXPECT_EQ(player.Read("SecretaryDialog/Frame/Title"), "Difficulty: Boots");
  Look("world_new_difficulty");
}

TEST_F(TheWorld, HasRoomForAllDetailsThatItComesWith) {
  OpenCareer();
  const auto height = [this](const char* name) { return player.Find(name).RectSize().y; };
  EXPECT_GE(height("Entry1"), height("Entry1/Body/Head") + height("Entry1/Body/Details/AreaDetail"));
}

// The first area comes with its details, and can be chosen while others still slide in.
TEST_F(TheWorld, CanBeTouchedWhileItsPanelsSlideIn) {
  ask::menu.press_career();
  ASSERT_TRUE(Comes([this] { return player.Sees("Entry1/Body/Head/ChooseOpen"); }));
  player.RunSeconds(0.3);
  ASSERT_TRUE(engine::HasTweens(player.Find("Lists/Place"), engine::Reach::Subtree));
  player.Tap("Entry1/Body/Head/ChooseOpen");
  EXPECT_TRUE(Comes([this] { return player.Sees("Entry3000001"); })) << "its leagues";
}

TEST_F(TheWorld, CanBeLeftWhileItMoves) {
  OpenCareer();
  player.Tap("Head/ChooseOpen");
  ASSERT_TRUE(Comes([this] { return player.Sees("Lists/Mask"); }));
  Enter(SceneName::TOP);
  player.RunSeconds(0.5);
  player.Tap("Buttons/Game");   // nothing covers the other screens
  player.RunSeconds(1);
  player.Tap("Tiles/Away");
  ASSERT_TRUE(IsAt(SceneName::CAREER));
  ASSERT_TRUE(Stands());
  player.Tap("Entry2/Body/Head/Details");
  EXPECT_TRUE(Opens("Entry2"));
}

TEST_F(TheWorld, HasADoorOutOfEachLeague) {
  OpenCareer();
  player.Tap("Entry1/Body/Head/ChooseOpen");
  ASSERT_TRUE(Comes([this] { return player.Sees("Entry3000001") && !player.Sees("Lists/Mask"); }));
  EXPECT_FALSE(player.Sees("Entry3000001/Body/Head/Leave"));
  player.Tap("Entry3000001/Body/Head/ChooseOpen");   // there is no other: it is the one
  WaitForText("Enter Allotment League?");
  player.Tap("Yes");
  ASSERT_TRUE(IsAt(SceneName::MATCH));
  Enter(SceneName::TOP);
  ask::menu.press_career();
  WaitForText("You’re still playing in Allotment League");
  player.Tap("No");
  ASSERT_TRUE(Opens("Entry3000001"));
  ASSERT_TRUE(Stands());
  Look("world_league");
  EXPECT_EQ(player.Read("LeagueDetail/Standing").substr(0, 13), "0 of 7 played");
  EXPECT_NE(player.Read("LeagueDetail/Pitch/Text").find("With four at the back: Power +3%"), std::string::npos);
  player.Tap("Entry3000001/Body/Head/Leave");
  WaitForText("Leave Allotment League, Home Steps?");
  player.Tap("Yes");
  EXPECT_TRUE(Comes([this] { return !player.Sees("Entry3000001/Body/Head/Leave") && !player.Sees("LeagueDetail"); }));
  EXPECT_EQ(CareerDataManager::Instance().EntriedAreaId(CareerDataManager::NORMAL), std::nullopt);
}

TEST_F(TheWorld, BeginsWhereALeagueIsUnderWay) {
  Write({"UPDATE users SET level = 3"});
  GameStateManager::mUserData.mValue()->content_status = 2;
  OpenCareer();
  player.Tap("Entry1/Body/Head/ChooseOpen");
  ASSERT_TRUE(Comes([this] { return player.Sees("Entry3000001") && !player.Sees("Lists/Mask"); }));
  player.Tap("Entry3000001/Body/Head/ChooseOpen");
  WaitForText("Enter Allotment League?");
  player.Tap("Yes");
  ASSERT_TRUE(IsAt(SceneName::MATCH));
  SaveDataManager::Data().career_select_type = CareerDataManager::EVENT;   // a league of the fair has begun and ended since
  Enter(SceneName::TOP);
  ask::menu.press_career();
  WaitForText("You’re still playing in Allotment League");
}

// The club plays on the tour and at the fair, and the game has been started anew since.
TEST_F(TheWorld, NamesTheLeagueThatIsGivenUpForOneInAnAreaThatHasJustOpened) {
  static constexpr int64_t kBeforeFrost = 1796083200, kMonth = 30 * 86400;   // 1 December 2026
  Write({"UPDATE users SET level = 3"});
  GameStateManager::mUserData.mValue()->content_status = 2;
  server->MoveClock(kBeforeFrost - now);
  for (int league : {3000049, 3000001}) EnterLeague(league);
  CareerDataManager::Forget();
  ask::menu.press_career();
  WaitForText("You’re still playing in Allotment League");
  player.Tap("No");
  ASSERT_TRUE(Stands());
  MoveClock(kMonth);
  player.Tap("Tabs/Special");
  ASSERT_TRUE(Comes([this] { return player.Sees("SecretaryDialog/Frame"); })) << "the assistant tells of it";
  DialogManager::Instance().AllClose();
  ASSERT_TRUE(Stands());
  player.Tap("Entry20264/Body/Head/ChooseOpen");
  ASSERT_TRUE(Comes([this] { return !player.Sees("Entry20264") && !player.Sees("Lists/Mask"); }));
  player.Tap("Head/ChooseOpen");
  WaitForText("Cotton Tent");
  server->MoveClock(now - kBeforeFrost - kMonth);
}

TEST_F(TheWorld, TellsALeaguesRuleToWhoeverMakesHisLineUpForIt) {
  Write({"UPDATE users SET level = 3"});
  GameStateManager::mUserData.mValue()->content_status = 2;
  EnterLeague(3000049);
  ask::menu.press_career();
  WaitForText("You’re still playing in Cotton Tent");
  player.Tap("No");
  ASSERT_TRUE(Stands());
  player.Tap("Finds/Look");
  ASSERT_TRUE(Comes([this] { return player.Sees("Situation"); }));
  player.Tap("Situation/LineUp");
  ASSERT_TRUE(IsAt(SceneName::FORMATION)) << Told();
  player.RunSeconds(0.5);
  player.Tap("Right/Info");
  ASSERT_TRUE(Comes([this] { return player.Sees("RegulationWindow/Frame"); }));
  Look("world_rule_of_a_league");
  player.Tap("RegulationWindow/Frame/Ok");
  Enter(SceneName::TOP);
  Enter(SceneName::FORMATION);
  player.RunSeconds(0.5);
  player.Tap("Right/Info");
  player.RunSeconds(0.5);
  EXPECT_FALSE(player.Sees("RegulationWindow/Frame")) << "it is nobody's line-up but his own";
}

TEST_F(TheWorld, StaysOnTheRoadOfTheLeagueAfterALookAtAnother) {
  Write(StarsInAreas(1, 4));
  OpenCareer();
  player.Tap("Entry1/Body/Head/ChooseOpen");
  ASSERT_TRUE(Comes([this] { return player.Sees("Entry3000012") && !player.Sees("Lists/Mask"); }));
  player.Tap("Entry3000012/Body/Head/Choose");
  WaitForText("Enter Floodlight League?");
  player.Tap("Yes");
  ASSERT_TRUE(IsAt(SceneName::MATCH));
  Enter(SceneName::TOP);
  SaveDataManager::Data().career_select_normal_area = 5;   // he has looked at leagues of a harder road since
  ask::menu.press_career();
  WaitForText("You’re still playing in Floodlight League");
  player.Tap("No");
  ASSERT_TRUE(Opens("Entry3000012"));
  ASSERT_TRUE(Stands());
  EXPECT_EQ(player.Read("Difficulty/Now/Content/Name"), "Slippers");

  player.Tap("Finds/Look");
  ASSERT_TRUE(Comes([this] { return player.Sees("Situation"); }));
  player.Back();
  EXPECT_TRUE(Comes([this] { return player.Sees("Entry3000012"); })) << "the leagues of its area";
  ASSERT_TRUE(Stands());
  player.Back();
  EXPECT_TRUE(Comes([this] { return player.Sees("Entry1"); })) << "and the areas beside that";
}

TEST_F(TheWorld, KeepsItsDifficultyDuringALookAtSpecialAreas) {
  OpenCareerInFrost(StarsInAreas(1, 4));
  player.Tap("Difficulty/Harder");
  ASSERT_TRUE(Comes([this] { return player.Sees("Entry5") && !player.Sees("Lists/Mask"); }));
  player.Tap("Tabs/Special");
  ASSERT_TRUE(Comes([this] { return player.Sees("Entry20264") && !player.Sees("Lists/Mask"); }));
  player.RunSeconds(0.5);
  DialogManager::Instance().AllClose();   // how they work
  player.RunSeconds(0.5);
  player.Tap("Tabs/Tour");
  EXPECT_TRUE(Comes([this] { return player.Sees("Entry5"); }));
  EXPECT_EQ(player.Read("Difficulty/Now/Content/Name"), "Boots");
  server->MoveClock(now - kFrost);
}

TEST_F(TheWorld, OffersAnotherTryUntilThePlayerLooksElsewhere) {
  OpenCareerInFrost({});
  server->Behave({.only = "get_area_stats", .refuse = ResultCode(Network::StatusCode::CAREER_EVENT_AREA_EXPIRED)});
  player.Tap("Entry1/Body/Head/ChooseOpen");
  WaitForText("This special area has closed");
  player.Tap("Ok");
  ASSERT_TRUE(Comes([this] { return player.Sees("Areas/Again"); }));
  server->Behave({});
  player.Tap("Tabs/Special");
  ASSERT_TRUE(Comes([this] { return player.Sees("Entry20264") && !player.Sees("Lists/Mask"); }));
  player.RunSeconds(1);
  Look("world_after_a_refusal");
  EXPECT_FALSE(player.Sees("Areas/Again"));
  server->MoveClock(now - kFrost);
}

TEST_F(TheWorld, LeadsBackFromASpecialAreaThatCloses) {
  static constexpr int64_t kWeek = 7 * 86400;
  OpenCareerInFrost({});
  const auto open_frost = [this] {
    player.Tap("Tabs/Special");
    ASSERT_TRUE(Comes([this] { return player.Sees("Entry20264") && !player.Sees("Lists/Mask"); }));
    player.RunSeconds(1);
    Look("world_special");
    player.Tap("Entry20264/Body/Head/Details");
    ASSERT_TRUE(Opens("Entry20264"));
    Look("world_special_frost");
  };
  const auto hear_that_it_has_closed = [this] {
    WaitForText("This special area has closed");
    player.Tap("Ok");
    ASSERT_TRUE(Comes([this] { return player.Sees("Entry1") && !player.Sees("Lists/Mask"); }));
  };
  open_frost();
  MoveClock(kWeek);
  player.Tap("Entry20264/Body/Head/ChooseOpen");
  hear_that_it_has_closed();

  MoveClock(-kWeek);
  open_frost();
  player.Tap("Entry20264/Body/Head/ChooseOpen");
  ASSERT_TRUE(Comes([this] { return !player.Sees("Entry20264") && !player.Sees("Lists/Mask"); })) << "its leagues";
  MoveClock(kWeek);
  player.Back();
  hear_that_it_has_closed();
  server->MoveClock(now - kFrost - kWeek);
}

TEST_F(TheWorld, TellsWhoeverTurnsBackFromAMatchThatItsSpecialAreaHasClosed) {
  static constexpr int64_t kWeek = 7 * 86400;
  Write({"UPDATE users SET level = 3"});
  GameStateManager::mUserData.mValue()->content_status = 2;
  server->MoveClock(kFrost - now);
  EnterLeague(3000055);
  CareerRoad::GetLeagueInfo();
  ASSERT_TRUE(IsAt(SceneName::MATCH)) << Told();
  MoveClock(kWeek);
  player.Back();
  WaitForText("This special area has closed");
  EXPECT_EQ(SceneChanger::Instance().GetNowScene(), SceneName::MATCH);
  player.Tap("Ok");
  EXPECT_TRUE(IsAt(SceneName::CAREER));
  server->MoveClock(now - kFrost - kWeek);
}

TEST_F(TheWorld, PlaysInTheFairgroundWithoutADeadlineOrALeagueAbove) {
  Write({"UPDATE users SET level = 3"});
  GameStateManager::mUserData.mValue()->content_status = 2;
  EnterLeague(3000049);
  CareerRoad::GetLeagueInfo();
  ASSERT_TRUE(IsAt(SceneName::MATCH)) << Told();
  Look("world_fairground_match");
  EXPECT_FALSE(player.Sees("Safe/Deadline")) << "it stays for years";
  EXPECT_EQ(player.Read("Before/Next"), "");
}

TEST_F(TheWorld, HeadsTheTableOfASpecialAreaThatHasClosedWithItsName) {
  static constexpr int64_t kWeek = 7 * 86400;
  Write({"UPDATE users SET level = 3"});
  GameStateManager::mUserData.mValue()->content_status = 2;
  server->MoveClock(kFrost - now);
  EnterLeague(3000055);
  ask::menu.press_career();
  WaitForText("You’re still playing in Flask League");
  player.Tap("No");
  ASSERT_TRUE(Stands());
  Look("world_special_league");
  player.Tap("Finds/Look");
  ASSERT_TRUE(Comes([this] { return player.Sees("Situation"); }));
  MoveClock(kWeek);
  player.Tap("Left/Ways/Table");
  ASSERT_TRUE(Comes([this] { return player.Sees("Table/List"); }));
  EXPECT_EQ(player.Read("Table/Title"), "Frosted Windows, Flask League: match 1 of 5");
  server->MoveClock(now - kFrost - kWeek);
}

TEST_F(TheWorld, GivesNoLeagueUpForOneThatClosesDuringTheQuestion) {
  static constexpr int64_t kLater = 7 * 86400;
  Write({"UPDATE users SET level = 3"});
  GameStateManager::mUserData.mValue()->content_status = 2;
  server->MoveClock(kFrost - now);
  EnterLeague(3000049);
  ask::menu.press_career();
  WaitForText("You’re still playing in Cotton Tent");
  player.Tap("No");
  ASSERT_TRUE(Stands());
  player.Back();
  ASSERT_TRUE(Comes([this] { return player.Sees("Entry20264") && !player.Sees("Lists/Mask"); }));
  ASSERT_TRUE(Stands());
  player.Tap("Entry20264/Body/Head/Choose");
  ASSERT_TRUE(Comes([this] { return !player.Sees("Entry20264") && !player.Sees("Lists/Mask"); }));
  player.Tap("Head/ChooseOpen");
  WaitForText("Enter Flask League?");
  MoveClock(kLater);
  player.Tap("Yes");
  WaitForText("This special area has closed");
  player.Tap("Ok");
  WaitForText("You’re still playing in Cotton Tent");
  server->MoveClock(now - kFrost - kLater);
}

}  // namespace game
