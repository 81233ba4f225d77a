// What home tells and gives: presents, missions, news. With PICTURES=/some/folder its pictures stay there.
#include "engine/device/files.h"
#include "game/data/game_time.h"
#include "game/data/tables/campaign_tables.h"
#include "game/data/tables/language_data_manager.h"
#include "game/data/tables/mission_tables.h"
#include "game/net/legacy/status_code.h"
#include "game/net/user_requesters.h"
#include "game/scenes/top/top_banner.h"
#include "game/scenes/top/top_scene.h"
#include "game/ui/items/wardrobe.h"
#include "game/ui/web/web_view.h"
#include "server/database.h"
#include "tests/game/scenes/answered.h"
#include "tests/game/scenes/change_club.h"
#include "tests/game/scenes/grown_club.h"

namespace game {

struct HomeNews : GrownClub {
  void ComeHome() {
    GoHome();
    TopScene::Instance()->e_locked->SetActive(false);   // as after the first match
  }
  // Things have happened meanwhile. The server begins anew.
  void Happens(const std::function<void(server::Database&, int club)>& change) {
    ChangeClub(*this, [&](server::Call& call) { change(call.db, call.user); });
  }
  // A day later there is a new stamp, and what it brings.
  void ComeBackTheNextDay() {
    server->MoveClock(86400);
    TopScene::Instance()->ReceiveLoginBonus();
    ASSERT_TRUE(Comes([this] { return player.Sees("Frame/Ok"); }));
    LoginBonusManager::Close();
    player.RunSeconds(1);   // on some days a page tells what is on
    ASSERT_TRUE(Comes([this] { return !player.Sees("WebViewDialog"); }));
  }
  TopBanner* InTheMiddle() const {
    const float middle = player.Find("Banners/View").WorldPosition().x;
    for (auto* banner : player.Find("Banners").AllBelow<TopBanner>(false))
      if (std::abs(banner->object().WorldPosition().x - middle) < 1) return banner;
    std::string at = "no banner at " + std::to_string(middle);
    for (auto* banner : player.Find("Banners").AllBelow<TopBanner>(false))
      at += " " + std::to_string(banner->ContentIndex()) + ":" + std::to_string(banner->object().WorldPosition().x);
    throw std::runtime_error(at);
  }
  void CloseMessage() {
    ASSERT_TRUE(Comes([this] { return player.Sees("MessageDialog/Frame"); }));
    player.RunSeconds(0.3);
    player.Tap("Buttons/Ok");
    player.RunSeconds(0.3);
  }
};

TEST_F(HomeNews, GivesOnePresentAndThenAllOfThem) {
  ComeHome();
  ComeBackTheNextDay();
  ASSERT_TRUE(Comes([this] { return player.Sees("Safe/Notices/Badge"); }));
  player.Tap("Safe/Notices");
  ASSERT_TRUE(Comes([this] { return player.Sees("Notice/Get"); }));
  Look("notices");
  player.Tap("NoticesDialog/Frame/News");
  ASSERT_TRUE(player.Until([this] { return player.Sees("WebViewDialog/Frame"); }));
  player.RunSeconds(1);
  Look("front_page");
  player.Back();
  ASSERT_TRUE(player.Until([this] { return !player.Sees("WebViewDialog/Frame"); }));
  player.Tap("Notice/Get");
  CloseMessage();
  EXPECT_TRUE(player.Sees("Notice/Content/Got"));
  Look("notices_one");
  player.Tap("Frame/All");
  ASSERT_TRUE(Comes([this] { return player.Sees("AwardDialog/Frame/Ok"); }));
  Look("notices_given");
  player.Tap("AwardDialog/Frame/Ok");
  ASSERT_TRUE(Comes([this] { return player.Sees("Notice/Content/Got") && !player.Sees("AwardDialog/Frame"); }));
  Look("notices_all");
  EXPECT_FALSE(player.Sees("Notice/Get"));
  player.Tap("Frame/Close");
  EXPECT_TRUE(Comes([this] { return !player.Sees("Safe/Notices/Badge"); }));
  EXPECT_NE(player.Read("Bubble/Words").find("Tap Scout"), std::string::npos) << "he has tickets, and nothing else waits";
  Look("home_with_tickets");
  Happens([](auto&, int) {});
  player.Tap("Safe/Notices");
  ASSERT_TRUE(Comes([this] { return player.Sees("Notice/Content/Got"); }));
  EXPECT_FALSE(player.Sees("Notice/Get")) << "nothing can be had twice";
}

TEST_F(HomeNews, SaysWhereNewcomersWaitWhenTheSquadIsFull) {
  ComeHome();
  Happens([](auto& database, int club) {
    database.Run("CREATE TEMP TABLE twin AS SELECT * FROM footballers WHERE user_id = ? LIMIT 1", club);
    database.Run("UPDATE twin SET id = NULL");
    for (int i = 0; i < 60; ++i) database.Run("INSERT INTO footballers SELECT * FROM twin");
    for (int card = 30; card < 90; ++card)
      database.Run("INSERT INTO presents(user_id, present_reason_id, target_type, target_value, cnt, created_at) "
                   "VALUES(?, 2, 1, ?, 1, ?)", club, card, std::time(nullptr));
  });
  player.Tap("Safe/Notices");
  ASSERT_TRUE(Comes([this] { return player.Sees("Notice/Get"); }));
  player.Tap("Notice/Get");
  WaitForText("waiting in the club house");
  Look("notices_guest");
  CloseMessage();
  player.Tap("Frame/All");
  ASSERT_TRUE(Comes([this] { return player.Sees("AwardDialog/Frame/Ok"); }));
  EXPECT_NE(player.Read("AwardDialog/Frame/SubTitle").find("In the club house: "), std::string::npos);
  EXPECT_TRUE(player.Read("AwardDialog/Frame/SubTitle").ends_with(", and 54 more"));
  Look("notices_guests");
  player.Tap("AwardDialog/Frame/Ok");
}

TEST_F(HomeNews, FindsPresentsAmongThoseThatHaveWaitedTooLong) {
  ComeHome();
  Happens([](auto& database, int club) {
    for (int i = 0; i < 32; ++i)   // the first has a year's time, the others had two weeks
      database.Run("INSERT INTO presents(user_id, present_reason_id, target_type, target_value, cnt, created_at) "
                   "VALUES(?, ?, 2, 105, 1, ?)", club, i == 0 ? 18 : 2, std::time(nullptr) - 20 * 86400);
  });
  player.Tap("Safe/Notices");
  EXPECT_TRUE(Comes([this] { return player.Sees("Notice/Get"); }));
  EXPECT_FALSE(player.Sees("NoticesDialog/Frame/Right")) << "there is no page of those that are gone";
  Happens([](auto& database, int club) { database.Run("UPDATE presents SET received_at = 1 WHERE user_id = ?", club); });   // meanwhile
  player.Tap("Notice/Get");
  WaitForText("you have it already");
  Look("notices_too_late");
  player.Tap("Buttons/Ok");
  EXPECT_TRUE(Comes([this] { return !player.Sees("Notice/Get") && player.Sees("NoticesDialog/Frame"); })) << "the list is read anew";
}

TEST_F(HomeNews, GivesTheRewardOfEachMissionThatIsDoneInTheirOrder) {
  ComeHome();
  Happens([](auto& database, int club) {
    for (int type : {4, 3, 2}) database.Run("INSERT INTO deeds(user_id, type, cnt) VALUES(?, ?, 1)", club, type);
    database.Run("DELETE FROM presents WHERE user_id = ?", club);
    database.Run("REPLACE INTO items(user_id, item_id, cnt) VALUES(?, 1003, 998)", club);   // room for one of the three
  });
  TopScene::Instance()->Refresh();
  ASSERT_TRUE(Comes([this] { return player.Sees("Safe/Missions/Badge"); }));
  EXPECT_EQ(player.Read("Safe/Missions/Badge"), "3");
  player.Tap("Safe/Missions");
  const auto brings = [this](const char* mission) {
    return Comes([=, this] {
      return player.Sees("MissionNotice/Text") && player.Read("MissionNotice/Text").find(mission) != std::string::npos;
    });
  };
  ASSERT_TRUE(brings("Mind the window"));
  EXPECT_TRUE(player.Read("MissionNotice/Text").ends_with("You get Orange squash ×3.\nNo room. In your present box: Orange squash ×2"))
      << player.Read("MissionNotice/Text");
  Look("missions");
  player.Tap("MissionNotice/Ok");
  ASSERT_TRUE(brings("Round the corner"));
  EXPECT_FALSE(player.Sees("Safe/Notices/Badge"));
  player.Tap("MissionWindow/Frame/Close");
  EXPECT_EQ(player.Read("Safe/Missions/Badge"), "1") << "the last one waits until he looks again";
  EXPECT_TRUE(Comes([this] { return player.Sees("Safe/Notices/Badge"); })) << "what the bag had no room for waits there";
  player.Run(2);
  player.Tap("Safe/Missions");
  ASSERT_TRUE(brings("How do you do"));
  player.Tap("MissionNotice/Ok");
  player.RunSeconds(0.5);
  EXPECT_FALSE(player.Sees("MissionNotice"));
  player.Tap("MissionWindow/Frame/Close");
  EXPECT_FALSE(player.Sees("Safe/Missions/Badge"));
  TopScene::Instance()->Refresh();
  player.RunSeconds(1);
  EXPECT_FALSE(player.Sees("Safe/Missions/Badge")) << "the server, too, knows that they were received";
}

// The line is slow, and he looks again before the answer has come.
TEST_F(HomeNews, AsksForTheRewardOfAMissionOnceHoweverOftenItsWindowIsOpened) {
  constexpr int kSquash = 1003;
  const auto squash = [] { return GameStateManager::HaveItemStack(kSquash); };
  ComeHome();
  Happens([](auto& database, int club) { database.Run("INSERT INTO deeds(user_id, type, cnt) VALUES(?, 3, 1)", club); });
  TopScene::Instance()->Refresh();
  ASSERT_TRUE(Comes([this] { return player.Sees("Safe/Missions/Badge"); }));
  ASSERT_TRUE(Comes([] { return RestsAtHome(); }));
  const int before = squash();
  server->Behave({.only = "GetUserMissionPresents", .delay_ms = 1500});
  player.Tap("Safe/Missions");
  player.RunSeconds(0.3);
  player.Tap("MissionWindow/Frame/Close");
  player.RunSeconds(0.3);
  player.Tap("Safe/Missions");
  player.RunSeconds(0.3);
  player.Tap("MissionWindow/Frame/Close");
  EXPECT_TRUE(Comes([&] { return squash() == before + 3; })) << "home has what came after the window had closed";
  EXPECT_FALSE(player.Sees("Safe/Missions/Badge"));
  EXPECT_FALSE(player.Sees("ErrorDialog")) << Told();
}

TEST_F(HomeNews, SaysWhenNoMissionIsLeftAndNoPresent) {
  ComeHome();
  EXPECT_EQ(player.Read("Safe/Missions/Content/Line"), "All under way");
  Happens([](auto& database, int club) {
    MissionDataManager::LoadIfEmpty();
    for (int type = 1; type < 5; ++type) database.Run("INSERT INTO deeds(user_id, type, cnt) VALUES(?, ?, 9999)", club, type);
    for (auto& mission : MissionDataManager::AllDataToArray())
      if (mission->id > 1) database.Run("INSERT INTO missions_received VALUES(?, ?, 1)", club, mission->id);
    database.Run("DELETE FROM presents");
  });
  TopScene::Instance()->Refresh();
  ASSERT_TRUE(Comes([this] { return player.Sees("Safe/Missions/Badge"); }));
  player.Tap("Safe/Missions");
  ASSERT_TRUE(Comes([this] { return player.Sees("MissionNotice/Ok"); }));
  player.Tap("MissionNotice/Ok");
  player.RunSeconds(0.5);
  EXPECT_EQ(player.Read("Frame/Waiting/Words"), "All done");
  Look("missions_over");
  player.Tap("MissionWindow/Frame/Close");
  EXPECT_TRUE(Comes([this] { return player.Read("Safe/Missions/Content/Line") == "All done"; }));
  player.Tap("Safe/Notices");
  EXPECT_TRUE(Comes([this] { return player.Sees("NoticesDialog/Frame/Nothing"); }));
  Look("notices_none");
}

TEST_F(HomeNews, OffersNoRewardAgainWhenAnAnswerComesThatWasMadeBefore) {
  ComeHome();
  Happens([](auto& database, int club) { database.Run("INSERT INTO deeds(user_id, type, cnt) VALUES(?, 4, 1)", club); });
  TopScene::Instance()->Refresh();
  ASSERT_TRUE(Comes([this] { return player.Sees("Safe/Missions/Badge"); }));
  server->Behave({.only = "GetUserMissions", .late_ms = 300'000});
  Answered answered;
  const auto late = Ask(std::make_shared<GetUserMissionsApiRequester>());
  ASSERT_TRUE(Comes([&] { return answered["GetUserMissions"] > 0; }));
  player.Tap("Safe/Missions");
  ASSERT_TRUE(Comes([this] { return !player.Sees("Safe/Missions/Badge"); }));
  ASSERT_TRUE(late.running());
  server->Behave({});
  Await(late);
  EXPECT_FALSE(player.Sees("Safe/Missions/Badge"));
}

TEST_F(HomeNews, LetsThePlayerChooseTheAssistantWhomAMissionHasBrought) {
  constexpr int kDede = 8002;
  ComeHome();
  Happens([](auto& database, int club) {
    database.Run("INSERT INTO deeds(user_id, type, cnt) VALUES(?, 3, 40)", club);   // trainings
    for (int earlier : {2, 6, 10, 14, 45}) database.Run("INSERT INTO missions_received VALUES(?, ?, 1)", club, earlier);
  });
  TopScene::Instance()->Refresh();
  ASSERT_TRUE(Comes([this] { return player.Sees("Safe/Missions/Badge"); }));
  EXPECT_EQ(player.Read("Safe/Missions/Badge"), "1");
  player.Tap("Safe/Missions");
  ASSERT_TRUE(Comes([this] { return player.Sees("MissionNotice/Text") && player.Read("MissionNotice/Text").find("A chair for Dede") != std::string::npos; }))
      << player.Read("MissionNotice/Text");
  Look("mission_assistant");
  player.Tap("MissionNotice/Ok");
  player.RunSeconds(0.5);
  player.Tap("MissionWindow/Frame/Close");
  player.RunSeconds(0.5);
  player.Tap("Safe/Emblem/Picture");
  ASSERT_TRUE(Comes([this] { return player.Sees("ClubInformation/Window"); }));
  player.RunSeconds(0.5);
  player.Tap("Basic/More");
  player.RunSeconds(0.5);
  player.Tap("Own/Assistant");
  ASSERT_TRUE(Comes([this] { return player.Sees("ClubDesign/Safe/Assistants"); }));
  engine::FindComponent<AssistantPanelManager>()->Choose(kDede);
  Look("club_assistants");
  player.Tap("ClubDesign/Safe/OK");
  ASSERT_TRUE(Comes([] { return GameStateManager::mUserData.mValue()->assistant_item_id == kDede; })) << Told();
  player.RunSeconds(0.5);
  player.Back();
  ASSERT_TRUE(Comes([this] { return !player.Sees("ClubInformation"); }));
  EXPECT_EQ(player.Read("Bubble/Name"), "Dede");
  Look("home_with_dede");
}

TEST_F(HomeNews, LetsBannersPassAndOpensWhatTheyPromise) {
  GoTo("2027-01-12 12:00:00");
  ComeHome();
  TopScene::Instance()->Refresh();   // as each half hour, which doesn't make them faster
  ASSERT_TRUE(Comes([] { return RestsAtHome(); }));
  ASSERT_TRUE(Comes([this] { return player.Sees("Banners/View"); }));
  player.RunSeconds(2);
  Look("banners");
  const auto now = [this] { return InTheMiddle()->ContentIndex(); };
  player.Drag("Banners/View", {-20, 0});   // the next one comes six seconds after a finger has been there
  player.RunSeconds(1);
  const int first = now();
  player.RunSeconds(7);
  EXPECT_EQ(now(), first + 1) << "by itself";
  player.Drag("Banners/View", {-120, 0});
  player.RunSeconds(1);
  EXPECT_EQ(now(), first + 2);
  player.Drag("Banners/View", {-20, 0});
  player.RunSeconds(1);
  EXPECT_EQ(now(), first + 2) << "a finger that hardly moved changes nothing";
  player.Drag("Banners/View", {300, 0});
  player.RunSeconds(1);
  Look("banners_turned");
  EXPECT_EQ(now(), first + 1);
  player.Drag("Banners/View", {300, 0});
  player.RunSeconds(1);
  EXPECT_EQ(now(), first);
  player.Tap("Banners/View");   // the first is about a scout, for new clubs
  EXPECT_TRUE(IsAt(SceneName::SCOUT));
}

TEST_F(HomeNews, PassesOnWhatTheOwnerOfTheServerHasToSay) {
  ComeHome();
  const std::string notice = folder.path() + "/notice.txt";
  engine::WriteFile(notice, "The server closes at ten.\n");
  TopScene::Instance()->Refresh();
  ASSERT_TRUE(Comes([this] { return player.Sees("Header/Notices"); }));
  engine::WriteFile(folder.path() + "/notice.ja.txt", "サーバーは十時に閉まります。\n");
  const auto changed = Ask(std::make_shared<SaveUserApiRequester>(ClubChanges{.languageId = DataBase::JA}));
  ASSERT_TRUE(Comes([&] { return !changed.running(); }));
  TopScene::Instance()->Refresh();
  EXPECT_TRUE(Comes([this] { return player.Read("Header/Notices") == "サーバーは十時に閉まります。"; }));
  engine::DeleteFile(folder.path() + "/notice.ja.txt");
  engine::DeleteFile(notice);
  TopScene::Instance()->Refresh();
  EXPECT_TRUE(Comes([this] { return !player.Sees("Header/Notices"); }));
}

TEST_F(HomeNews, ListsWhatIsOnAndMarksWhatHasBeenRead) {
  ComeHome();
  EXPECT_TRUE(Comes([this] { return player.Sees("News/View/Text") && !player.Read("News/View").empty(); }));
  SaveDataManager::Data().mReadNewsIdList.clear();
  player.Tap("Clock/Safe/News");
  ASSERT_TRUE(Comes([this] { return player.Sees("NewsListDialog/Frame"); }));
  player.RunSeconds(0.5);
  Look("news_list");
  player.Tap("Frame/Close");
  player.RunSeconds(0.5);
  EXPECT_FALSE(player.Sees("NewsListDialog"));
}

TEST_F(HomeNews, TellsOfACampaignAsLongAsItRunsAlsoWhereHomeStaysOpen) {
  ComeHome();
  const auto at = [](auto& campaign, const std::string& time) { return *GameTime::MomentOf(GameTime::TimeZoneType(campaign->time_zone_type), time); };
  CampaignSchedulesDataManager::Row next;
  for (auto& campaign : CampaignSchedulesDataManager::AllDataToArray()) {
    const double begin = at(campaign, campaign->start_at);
    if (!campaign->text.empty() && begin > GameTime::GetCurrentTime() && (!next || begin < at(next, next->start_at))) next = campaign;
  }
  ASSERT_TRUE(next) << "the tables have come to their end";
  const auto passes = [&] {   // while all of them do so
    for (int half_seconds = 0; half_seconds < 80; ++half_seconds) {
      if (player.Read("News/View/Text") == next->text) return true;
      player.RunSeconds(0.5);
    }
    return false;
  };
  const auto wait_until = [&](double time) {
    server->MoveClock(int64_t(time - GameTime::GetCurrentTime()));
    TopScene::Instance()->Refresh();
    ASSERT_TRUE(Comes([] {
      LoginBonusManager::Close();   // a new day
      DialogManager::Instance().DestroyDialog(DialogCallType::WebView);
      return RestsAtHome();
    }));
  };
  wait_until(at(next, next->start_at) + 60);
  EXPECT_TRUE(passes()) << next->text;
  wait_until(at(next, next->end_at) + 60);
  EXPECT_FALSE(passes()) << next->text;
}

TEST_F(HomeNews, FollowsALinkOfItsPagesToWhereItLeadsAlone) {
  ComeHome();
  const auto page = [] { return engine::FindComponent<WebView>(); };
  TopScene::Instance()->OpenEvent();
  player.RunSeconds(1);
  player.Tap("WebViewDialog/Frame/Upper");
  ASSERT_TRUE(Comes([this] { return player.Sees("Page/Title") && player.Read("Page/Title") == "Calendar"; })) << Told();
  page()->on_link("longscarf://training");
  player.RunSeconds(1);
  EXPECT_TRUE(player.Sees("Sheets/Training"));
  EXPECT_FALSE(page());
  player.Back();
  player.RunSeconds(0.5);
  player.Tap("Safe/Notices");
  ASSERT_TRUE(Comes([this] { return player.Sees("Notice/Get"); }));
  player.Tap("NoticesDialog/Frame/News");
  ASSERT_TRUE(Comes(page));
  player.RunSeconds(1);
  page()->on_link("longscarf://training");
  player.RunSeconds(1);
  EXPECT_TRUE(player.Sees("Sheets/Training"));
  EXPECT_FALSE(player.Sees("NoticesDialog")) << "nothing lies over what the link has opened";
}

TEST_F(HomeNews, TellsWhatOthersHaveDoneAndTurnsItsPages) {
  ComeHome();
  player.Tap("Buttons/Community");
  player.RunSeconds(0.5);
  player.Tap("Tiles/News");
  EXPECT_TRUE(Comes([this] { return player.Sees("NewsDialog/Frame/Nothing"); }));
  Look("news_none");
  player.Tap("NewsDialog/Frame/Close");
  ASSERT_TRUE(Comes([this] { return !player.Sees("NewsDialog") && RestsAtHome(); }));   // it has looked anew
  Happens([](auto& database, int club) {
    for (int i = 0; i < 31; ++i)
      database.Run("INSERT INTO notices(user_id, notice_type, notice_value1, target_club_name, target_guild_name, "
                   "created_at) VALUES(?, ?, 1, 'Galway Windbreak', 'The Long Sofa', ?)",
                   club, i == 30 ? 99 : 19 + i % 10, 1773000000 + i * 5000);
    database.Run("UPDATE presents SET received_at = 1");   // she would speak of them first
  });
  EXPECT_FALSE(player.Sees("Buttons/Community/Badge"));
  TopScene::Instance()->Refresh();
  ASSERT_TRUE(Comes([this] { return player.Sees("Buttons/Community/Badge"); }));
  EXPECT_TRUE(Comes([this] { return player.Read("Bubble/Words").starts_with("Somebody has written."); }));
  Look("home_with_messages");
  player.Tap("Buttons/Community");
  player.RunSeconds(0.5);
  EXPECT_TRUE(player.Sees("Tiles/News/New"));
  Look("community");
  player.Tap("Tiles/News");
  ASSERT_TRUE(Comes([this] { return player.Sees("NewsPanel"); }));
  EXPECT_FALSE(player.Sees("Buttons/Community/Badge")) << "he has found them";
  EXPECT_FALSE(player.Sees("NewsDialog/Frame/Nothing"));
  EXPECT_FALSE(player.Sees("NewsPanel/Content/Arrow")) << "the club has no guild to which it would lead";
  Look("news");
  EXPECT_EQ(player.Read("NewsDialog/Frame/Page"), "1 / 2");
  EXPECT_FALSE(player.Sees("Frame/Left"));
  server->Behave({.only = "get_user_notices", .refuse = static_cast<ResultCode>(Network::StatusCode::REQUEST_TIMEOUT)});
  player.Tap("Frame/Right");
  ASSERT_TRUE(Comes([this] { return player.Sees("ErrorDialog"); }));
  player.RunSeconds(1);
  player.Tap("Ok");
  player.RunSeconds(1);
  EXPECT_TRUE(player.Sees("NewsPanel")) << "the page that is there stays until the next one comes";
  server->Behave({});
  player.Tap("Frame/Right");
  ASSERT_TRUE(Comes([this] { return player.Read("NewsDialog/Frame/Page") == "2 / 2"; }));
  EXPECT_FALSE(player.Sees("Frame/Right"));
  EXPECT_EQ(player.Read("NewsPanel/Content/Title"), "Galway Windbreak has joined The Long Sofa");
  player.Tap("NewsPanel");
  EXPECT_TRUE(Comes([this] { return !player.Sees("NewsDialog"); }));
  TopScene::Instance()->Refresh();
  ASSERT_TRUE(Comes([] { return RestsAtHome(); }));
  EXPECT_FALSE(player.Sees("Buttons/Community/Badge")) << "though he hasn't read all of them";
}

}  // namespace game
