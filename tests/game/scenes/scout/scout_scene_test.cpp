// The scouts from their list to the footballers whom they bring, against the real server.
#include "game/scenes/scout/scout_scene.h"

#include <random>

#include "engine/ui/canvas.h"
#include "engine/ui/text.h"
#include "game/data/date_text.h"
#include "game/models/pc_footballer_data.h"
#include "game/net/item_gacha_requester.h"
#include "game/net/legacy/requests/items.h"
#include "game/net/team_requesters.h"
#include "game/render/fader.h"
#include "game/scenes/scout/items/item_gacha_detail_presenter.h"
#include "game/scenes/scout/items/item_gacha_player_presenter.h"
#include "game/scenes/scout/scout_candidate.h"
#include "game/scenes/scout/scout_result.h"
#include "game/scenes/scout/scout_top.h"
#include "game/scenes/scout/trip_price.h"
#include "game/ui/items/item_present_scene.h"
#include "proto/footballer.pb.h"
#include "server/clubs.h"
#include "server/lots.h"
#include "server/rewards.h"
#include "tests/game/scenes/answered.h"
#include "tests/game/scenes/change_club.h"
#include "tests/game/scenes/grown_club.h"
#include "tests/server/phone.h"
#include "tests/support/real_tables.h"

namespace game {

constexpr int kMinibus = 12, kNeighbours = 13, kSecondLook = 14;   // for 270 tokens, 15 and 50

struct ScoutScreens : GrownClub {   // with 30 goal tokens
  void GoThere() {
    GoHome();
    SaveDataManager::Data().m_ReviewRequestData.m_isDisplayData.fill(true);
    Enter(SceneName::SCOUT);
    player.RunSeconds(0.6);
  }
  void GoThereWith(int tokens) {
    GoHome();
    ChangeClub(*this, [=](server::Call& call) { call.db.Run("UPDATE users SET goal_token = ? WHERE id = ?", tokens, call.user); });
    SaveDataManager::Data().m_ReviewRequestData.m_isDisplayData.fill(true);
    Enter(SceneName::SCOUT);
    player.RunSeconds(0.6);
  }
  ScoutScene& Scouts() { return *engine::FindComponent<ScoutScene>(); }
  void GoTo(int scout) {
    Scouts().ClickScoutButton(scout);
    player.RunSeconds(0.3);
  }
  bool IsThere(const char* thing) { return Comes([&] { return player.Sees(thing); }); }
  void Answer(const std::string& question, const char* button) {
    WaitForText(question);
    player.RunSeconds(0.3);
    player.Tap(button);
    player.RunSeconds(0.5);
  }
  void SeeNewcomers() {   // once the reveal is over
    const auto is_on = [] { return SceneChanger::Instance().IsLoaded(SceneName::SCOUT_DIRECTOR_CONTROLLER); };
    ASSERT_TRUE(Comes(is_on)) << Told();
    ASSERT_TRUE(Comes([&] { return player.Sees("Skip"); })) << Told();
    Look("scout_somebody_waits");
    EXPECT_FALSE(player.Sees("Scout/Room")) << "nothing lies over the stage";
    ASSERT_TRUE(Comes([&] { return !is_on() && Fader::Instance().GetState() == FaderBase::State::FADE_NONE; })) << Told();
    player.RunSeconds(0.3);
    ASSERT_TRUE(player.Sees("Result/Screen"));
  }
  // As if its table said so.
  template <class Tables> static void Change(const char* table, std::string_view row, std::string_view from, std::string_view to) {
    std::string rows = *engine::ReadFile("content/tables/" + std::string(table));
    rows.replace(rows.find(from, rows.find(row)), from.size(), to);
    ASSERT_TRUE(Tables::Instance().Setup(rows, Tables::GetMasterVersion()));
  }
  static void EndIn(int seconds, std::string_view scout = "\n13,") {
    const std::string soon = FormatDate(int64_t(GameTime::GetCurrentTime()) + seconds, "yyyy-MM-dd HH:mm:ss");
    Change<GachaSchedulesDataManager>("kwt_gacha_schedules.en.csv", scout, "2099-12-31 23:59:59", soon);
  }
  static uint64_t Tokens() { return GameStateManager::mUserData.mValue()->goal_token; }
  static OwnedFootballers& Squad() { return const_cast<OwnedFootballers&>(GameStateManager::mOwnedFootballerData.mValue()); }
};

TEST_F(ScoutScreens, TellWhoMightComeAndWhatHeCosts) {
  GoThere();
  Look("scout_top");
  player.Tap("Tabs/Tickets");
  Look("scout_tickets");
  EXPECT_EQ(player.Read("Banner/Content/Words/Title"), "Welcome to the club");
  player.Tap("Tabs/Items");
  Look("scout_items");
  player.Tap("Banner");
  Look("item_scout");
  player.Back();
  ASSERT_TRUE(IsThere("Top/Screen"));
  player.RunSeconds(0.6);
  GoTo(kMinibus);
  Look("scout_detail");
  player.Tap("Cards/Content/CardLarge");
  ASSERT_TRUE(IsThere("ProfileWindow")) << "a card shows who he is";
  Look("scout_profile");
  player.Back();
  player.RunSeconds(0.5);
  player.Tap("Safe/Candidates");
  Look("scout_odds");
  EXPECT_EQ(player.Read("Total/Number"), "670");
  player.Back();
  EXPECT_TRUE(player.Sees("Detail/Screen"));
  player.Back();
  EXPECT_TRUE(player.Sees("Top/Screen"));
}

// Some can be given away from another club's page, also over this screen.
TEST_F(ScoutScreens, CountTheTicketsThatAreLeft) {
  constexpr int kTombola = 61, kTicket = 11002;
  server::Phone neighbour(calls, "the neighbour's");
  neighbour.Found();
  GoHome();
  ChangeClub(*this, [](server::Call& call) {
    server::Give(call, AwardItem{2, kTicket, 3});
    call.db.Run("UPDATE users SET total_login_day = 9");
  });
  Enter(SceneName::SCOUT);
  player.RunSeconds(0.6);
  GoTo(kTombola);
  const auto held = [this] { return Scouts().items->detail->held->text; };
  const std::string before = held();
  Sent(std::make_shared<MessageSendGift>(neighbour.user, kTicket, 1));
  const auto& presents = ItemPresentScene::Open({.user_id = neighbour.user, .club_name = "Neighbours"});
  ASSERT_TRUE(Comes([&] { return presents.IsFree(); }));   // it has looked into the bag
  EXPECT_NE(held(), before);
  EXPECT_EQ(held(), PriceOf(*GachaSchedulesDataManager::Get(kTombola)).Held());
}

TEST_F(ScoutScreens, BringFootballersForTheirPrice) {
  GoThere();
  GoTo(kMinibus);
  player.Tap("Send");
  Answer("You need more of these: Goal tokens", "Ok");
  player.Back();

  GoTo(kNeighbours);
  player.Tap("Send");
  WaitForText("You have 30, and 15 afterwards");
  Look("scout_question");
  player.Tap("No");
  player.RunSeconds(0.5);
  player.Tap("Send");
  Answer("You have 30", "Yes");
  SeeNewcomers();
  Look("scout_result_one");
  EXPECT_EQ(Tokens(), 15u);
  player.Tap("Again");
  Answer("You have 15", "Yes");
  SeeNewcomers();
  EXPECT_EQ(Tokens(), 0u);
  player.Tap("Again");
  Answer("You need more", "Ok");
  EXPECT_TRUE(player.Sees("Result/Screen")) << "he stays with the newcomer";

  player.Tap("Safe/Ok");
  ASSERT_TRUE(IsThere("Top/Screen"));
  player.RunSeconds(0.6);
  player.Tap("History");
  ASSERT_TRUE(IsThere("Histories/Screen"));
  Look("scout_history");
  EXPECT_EQ(player.Read("Page/Number"), "1 / 1");
  EXPECT_EQ(player.Read("Page/Count"), "2");
  player.Back();
  player.RunSeconds(0.3);
  player.Back();
  EXPECT_TRUE(IsAt(SceneName::TOP));
}

TEST_F(ScoutScreens, TellOfNewThingsBeforeTheyAskForAPrice) {
  GoThere();
  GoTo(kNeighbours);
  const std::string rows = *engine::ReadFile("content/tables/kwt_gacha_schedules.en.csv");
  ASSERT_TRUE(GachaSchedulesDataManager::Instance().Setup(rows, GachaSchedulesDataManager::GetMasterVersion() - 1));   // yesterday's
  player.Tap("Send");
  Answer("The game has new things in it", "Ok");
  WaitForText("You have 30, and 15 afterwards");
}

TEST_F(ScoutScreens, SayWhoFindsNoPlaceInAFullSquad) {
  GoHome();
  constexpr size_t kPlaces = 60;
  constexpr int kFree = 3;
  ChangeClub(*this, [&](server::Call& call) {
    for (int card = 1400; server::FreePlaces(call) > kFree; ++card) server::Sign(call, card, 1);
    call.db.Run("UPDATE users SET goal_token = 300 WHERE id = ?", call.user);
  });
  SaveDataManager::Data().m_ReviewRequestData.m_isDisplayData.fill(true);
  Enter(SceneName::SCOUT);
  ASSERT_TRUE(Comes([] { return Tokens() == 300; }));
  player.RunSeconds(0.6);
  GoTo(kMinibus);
  player.Tap("Send");
  Answer("You have 300", "Yes");
  SeeNewcomers();
  Look("scout_result_full");
  EXPECT_EQ(Sent(std::make_shared<GetUserTeamApiRequester>())->mUserFootballers.size(), kPlaces);
  EXPECT_TRUE(player.Read("Buttons/Full").starts_with("Your squad is full."));
  std::map<std::string, int> places;
  for (auto& card : Scouts().result->cards->Children()) ++places[card->Find("Place")->Get<engine::Text>()->text];
  EXPECT_GE(places["Reserves"], kFree) << "who was there already takes no place";
  EXPECT_GT(places["Club house"], 0);
  EXPECT_EQ(places["Reserves"] + places["Club house"], 10);
}

TEST_F(ScoutScreens, BringBiscuitsOnTheClubsBirthday) {
  constexpr int kBirthday = 4027, kBiscuits = 2006;   // for 30 tokens
  TitleTest::GoTo("2027-05-02 12:10:00");
  GoThere();
  GoTo(kBirthday);
  player.Tap("Send");
  Answer("You have 30", "Yes");
  SeeNewcomers();
  Answer("And there’s something extra:\nMrs Penhale’s biscuits ×1", "Ok");
  EXPECT_TRUE(Comes([] { return GameStateManager::HaveItemStack(kBiscuits) == 1; }));
}

TEST_F(ScoutScreens, LookAgainWhenAskedAndSendTheNewcomerHome) {
  GoThereWith(50);
  Look("scout_top_new_year");
  const size_t before = Squad().size();
  GoTo(kSecondLook);
  Look("scout_detail_second_look");
  player.Tap("Send");
  Answer("You have 50, and 0 afterwards", "Yes");
  SeeNewcomers();
  Look("scout_result_second_look");
  const auto look_again = [&](const char* button, const std::string& left) {
    player.Tap(button);
    WaitForText("Second tries left: " + left);
    Look("scout_look_again");
    Answer("Shall the scout look again?", "Yes");
    SeeNewcomers();
    EXPECT_LE(Squad().size(), before + 1) << "nobody stays who has gone home";
  };
  look_again("Retry", "2 of 2");
  Enter(SceneName::TOP);   // also as somebody whose phone has closed the game
  Enter(SceneName::SCOUT);
  player.RunSeconds(0.6);
  GoTo(kSecondLook);
  EXPECT_TRUE(Comes([this] { return player.Read("Price/Held") == "Second tries left: 1"; }));
  Look("scout_detail_second_try");
  player.Tap("Send");
  Answer("A new trip ends them.", "No");
  Answer("You need more", "Ok");
  look_again("Send", "1 of 2");
  EXPECT_FALSE(player.Sees("Retry"));
  EXPECT_EQ(Tokens(), 0u);
  EXPECT_EQ(Sent(std::make_shared<GetUserTeamApiRequester>())->mUserFootballers.size(), Squad().size());
}

TEST_F(ScoutScreens, LookAgainOnlyOnceTheNewcomerIsntLocked) {
  GoThereWith(50);
  GoTo(kSecondLook);
  player.Tap("Send");
  Answer("You have 50", "Yes");
  SeeNewcomers();
  const auto press_lock = [this] {
    player.Tap("Middle/Alone");
    ASSERT_TRUE(IsThere("ProfileWindow"));
    player.RunSeconds(0.5);
    player.Tap("Signs/Lock");
    player.RunSeconds(0.5);
    Look("scout_newcomer_locked");
    player.Back();
    player.RunSeconds(0.5);
  };
  press_lock();
  player.Tap("Retry");
  Answer("Whoever is locked, trained or renamed stays", "Ok");
  press_lock();
  player.Tap("Retry");
  WaitForText("Second tries left: 2 of 2");
}

static engine::Task<> Travel(int scout, std::shared_ptr<GachaTrip> into) {
  *into = (co_await Messanger::PlayGacha(scout, false)).value();
}
TEST_F(ScoutScreens, CountStampsAndPutThingsIntoTheBag) {
  constexpr int kStampCard = 15, kMarket = 16;
  GoThereWith(9999);
  const auto trip = std::make_shared<GachaTrip>();
  for (int stamp = 1; stamp < 3; ++stamp) Await(Travel(kStampCard, trip));
  GoTo(kStampCard);
  player.Tap("Send");
  Answer("You have", "Yes");
  SeeNewcomers();
  Look("scout_stamp");
  Answer("That was trip 3 of 3", "Ok");
  Answer("And there’s something extra:\nScout ticket ×1", "Ok");

  do Await(Travel(kMarket, trip));   // one in four brings a thing
  while (!trip->newcomers.empty());
  Scouts().result->Show(*trip, nullptr);
  Look("scout_result_thing");
  EXPECT_TRUE(Comes([&] { return GameStateManager::HaveItemStack(trip->results.at(0).TargetValue) > 0; }));
}

// The phone doesn't know who stays there.
TEST_F(ScoutScreens, TellHowSomebodyFromTheClubHouseRises) {
  GoHome();
  ChangeClub(*this, [](server::Call& call) {
    constexpr int kGroup = 11;   // of the neighbours
    std::set<int> met;
    for (const GachaUnitsData& unit : call.state.tables.All<GachaUnitsData>("kwt_gacha_units"))
      if (unit.gacha_group == kGroup && met.insert(unit.target_value).second) server::TakeIn(call, unit.target_value);
    call.db.Run("UPDATE footballers SET level = 5, level_experience = 0");
    std::string in_decks = "0";   // all others stay there
    for (auto& [key, one] : Squad())
      if (GameStateManager::GetTeamData(1)->IsPlayerInTeam(key)) in_decks += "," + std::to_string(one->id);
    call.db.Run("UPDATE footballers SET in_club_house = id NOT IN (" + in_decks + ")");
    call.db.Run("UPDATE users SET goal_token = 15 WHERE id = ?", call.user);
  });
  SaveDataManager::Data().m_ReviewRequestData.m_isDisplayData.fill(true);
  Enter(SceneName::SCOUT);
  player.RunSeconds(0.6);
  GoTo(kNeighbours);
  player.Tap("Send");
  Answer("You have 15", "Yes");
  SeeNewcomers();
  Look("scout_result_risen");
  ASSERT_TRUE(player.Sees("Risen"));
  EXPECT_TRUE(player.Read("Risen").starts_with("Lv 5 ") && player.Read("Risen").ends_with(" 6")) << player.Read("Risen");
}

TEST_F(ScoutScreens, BringAPinWhereNobodyCanRiseAnyFurther) {
  GoHome();
  ChangeClub(*this, [](server::Call& call) {
    constexpr int kGroup = 11;   // of the neighbours
    for (const GachaUnitsData& unit : call.state.tables.All<GachaUnitsData>("kwt_gacha_units"))
      if (unit.gacha_group == kGroup) server::Sign(call, unit.target_value, 1);
    for (auto& one : call.db.Read<footballer::UserFootballer>("SELECT * FROM footballers"))
      call.db.Run("UPDATE footballers SET level = ? WHERE id = ?",
                  20 + 10 * PcFootballerDataManager::Get(one.footballer_id())->rarity_id, one.id());   // the top without pins
  });
  SaveDataManager::Data().m_ReviewRequestData.m_isDisplayData.fill(true);
  Enter(SceneName::SCOUT);
  player.RunSeconds(0.6);
  GoTo(kNeighbours);
  player.Tap("Send");
  Answer("You have 30", "Yes");
  SeeNewcomers();
  ASSERT_TRUE(IsThere("AwardDialog/Frame/Ok"));
  EXPECT_TRUE(player.Sees("AwardDialog/Frame"));
  Look("scout_brings_a_pin");
  EXPECT_FALSE(player.Sees("Risen"));
  player.Tap("AwardDialog/Frame/Ok");
  EXPECT_TRUE(IsThere("Result/Screen"));
}

TEST_F(ScoutScreens, RememberThingsUnderTheirOwnTab) {
  constexpr int kLaundryBasket = 63;   // for ten tokens
  GoThere();
  player.Tap("Tabs/Items");
  GoTo(kLaundryBasket);
  player.Tap("Buttons/Start");
  Answer("You have 30", "Yes");
  ASSERT_TRUE(IsThere("Won/Buttons/Close")) << Told();
  player.RunSeconds(1);
  player.Back();
  ASSERT_TRUE(IsThere("Top/Screen"));
  player.RunSeconds(0.6);
  player.Tap("History");
  ASSERT_TRUE(IsThere("Histories/Screen"));
  Look("item_history");
  EXPECT_TRUE(player.Sees("Row/Thing"));
  EXPECT_FALSE(player.Sees("Row/Face"));
}

TEST_F(ScoutScreens, SayHowManyTicketsThereAreOnceTheServerHasTold) {
  constexpr int kTombola = 61, kItsTicket = 11002;
  GoHome();
  ChangeClub(*this, [&](server::Call& call) {
    call.db.Run("INSERT OR REPLACE INTO items(user_id, item_id, cnt) VALUES(?, ?, 2)", call.user, kItsTicket);
  });
  server->Behave({.only = "GetPlayGachas", .delay_ms = 2000});
  Enter(SceneName::SCOUT);
  GoTo(kTombola);
  EXPECT_TRUE(Comes([this] { return player.Read("Price/Held") == "(you have 2)"; })) << player.Read("Price/Held");
}

TEST_F(ScoutScreens, KnowOfATicketThatIsGoneAlsoWhenAnOlderAnswerComes) {
  constexpr int kTombola = 61, kItsTicket = 11002;
  GoHome();
  ChangeClub(*this, [&](server::Call& call) {
    call.db.Run("INSERT OR REPLACE INTO items(user_id, item_id, cnt) VALUES(?, ?, 2)", call.user, kItsTicket);
  });
  server->Behave({.only = "GetPlayGachas", .late_ms = 300'000});
  Answered answered;
  const auto tickets = Messanger::GetPlayGachas();
  ASSERT_TRUE(Comes([&] { return answered["GetPlayGachas"] > 0; }));
  Sent(std::make_shared<PlayItemGachaRequester>(kTombola));
  ASSERT_TRUE(tickets.running());
  server->Behave({});
  Await(tickets);
  EXPECT_EQ(GameStateManager::HaveItemStack(kItsTicket), 1);
}

TEST_F(ScoutScreens, RememberMoreTripsThanAPageHolds) {
  GoHome();
  ChangeClub(*this, [](server::Call& call) {
    for (int trip = 0; trip < 23; ++trip)
      call.db.Run("INSERT INTO draws VALUES(NULL, ?, ?, 0, 0, 1, 564, 1, 2, 15, 0, 0, ?)", call.user, kNeighbours, call.now);
  });
  Enter(SceneName::SCOUT);
  player.RunSeconds(0.6);
  player.Tap("History");
  const auto shows = [this](const std::string& page, const std::string& trips) {
    return Comes([&] { return player.Sees("Histories/Screen") && player.Read("Page/Number") == page && player.Read("Page/Count") == trips; });
  };
  ASSERT_TRUE(shows("1 / 3", "10"));
  EXPECT_EQ(player.Read("Page/Words"), "On this page");
  Look("scout_history_pages");
  for (const char* page : {"2 / 3", "3 / 3"}) {
    player.Tap("Safe/On");
    ASSERT_TRUE(shows(page, page[0] == '3' ? "3" : "10"));
    player.RunSeconds(0.3);
  }
  EXPECT_FALSE(player.Sees("Safe/On"));
  player.Tap("Safe/Back");
  EXPECT_TRUE(shows("2 / 3", "10"));
}

TEST_F(ScoutScreens, LeadToTheTitleWhenTheServerKnowsOfLessMoney) {
  GoThere();
  GoTo(kNeighbours);
  server->Behave({.only = "PlayGacha", .refuse = ResultCode::NotEnoughGachaPlayCost});
  player.Tap("Send");
  Answer("You have 30", "Yes");
  Answer("You need more of these: Goal tokens", "Ok");
  EXPECT_TRUE(IsAt(SceneName::TITLE));
}

TEST_F(ScoutScreens, SayWhenTheyHaveComeAsOftenAsTheyMay) {
  GoHome();
  ChangeClub(*this, [](server::Call& call) {
    for (int trip = 0; trip < 2; ++trip)
      call.db.Run("INSERT INTO draws VALUES(NULL, ?, ?, 0, 0, 1, 564, 1, 2, 15, 0, 0, ?)", call.user, kNeighbours, call.now);
  });
  Enter(SceneName::SCOUT);
  player.RunSeconds(0.6);
  Change<GachaSchedulesDataManager>("kwt_gacha_schedules.en.csv", "\n13,", ",10,0,", ",10,2,");
  GoTo(kNeighbours);
  player.Tap("Send");
  Answer("You’ve had “New neighbours” as often as you can.", "Ok");
  EXPECT_TRUE(player.Sees("Top/Screen"));
}

TEST_F(ScoutScreens, ChangeWithTheSeasonsWhileSomebodyLooks) {
  TitleTest::GoTo("2027-02-28 23:50:00");
  GoThere();
  const auto leads = [this](const char* scout) { return player.Read("Banner/Content/Words/Title") == scout; };
  ASSERT_TRUE(leads("Winter road: behind the plough"));
  TitleTest::GoTo("2027-03-01 00:05:00");
  EXPECT_TRUE(Comes([&] { return leads("Spring road: the ferry east"); }));
}

TEST_F(ScoutScreens, FadeWhereTheyAreForSmallerClubs) {
  GoHome();
  ChangeClub(*this, [](server::Call& call) { call.db.Run("UPDATE users SET level = 12 WHERE id = ?", call.user); });
  Enter(SceneName::SCOUT);
  const auto faded = [] {
    std::string names;
    for (auto* panel : engine::GameObject::Root().AllBelow<ScoutTopContent>(false))
      if (panel->e_content->alpha < 1) names += panel->object().Find("Content/Words/Title")->Get<engine::Text>()->text;
    return names;
  };
  EXPECT_TRUE(Comes([&] { return faded() == "New neighbours"; })) << faded();
  Look("scout_top_later");
}

TEST_F(ScoutScreens, SayGoodbyeWhenTheirSeasonEnds) {
  GoThere();
  EndIn(30);
  GoTo(kNeighbours);
  Answer("This scouting trip has just ended", "Ok");
  EXPECT_TRUE(player.Sees("Top/Screen"));
}

TEST_F(ScoutScreens, LeaveTheNewcomerInSightWhenTheirSeasonEndsAndTellOnceWhatElseCame) {
  GoThere();
  Change<GachaStepsDataManager>("kwt_gacha_steps.csv", "\n4,13,", "0,0,,,0",
                                R"(0,0,"[{""target_type"":2,""target_value"":1003,""cnt"":3}]",,0)");
  EndIn(20);
  GoTo(kNeighbours);
  player.Tap("Send");
  Answer("You have 30", "Yes");
  Answer("And there’s something extra", "Ok");
  Answer("This scouting trip has just ended", "Ok");
  EXPECT_TRUE(player.Sees("Result/Screen"));
  EXPECT_FALSE(player.Sees("Buttons/Again"));
  player.Tap("Safe/Ok");
  EXPECT_TRUE(IsThere("Top/Screen")) << Told();
}

TEST_F(ScoutScreens, LeaveThePrizeInSightWhenTheirSeasonEnds) {
  constexpr int kLaundryBasket = 63;   // for ten tokens
  GoThere();
  EndIn(20, "\n63,");
  GoTo(kLaundryBasket);
  player.Tap("Buttons/Start");
  Answer("You have 30", "Yes");
  Answer("This scouting trip has just ended", "Ok");
  EXPECT_TRUE(player.Sees("Won/Scarf"));
  EXPECT_FALSE(player.Sees("Buttons/Again"));
  player.Back();
  EXPECT_TRUE(IsThere("Top/Screen")) << Told();
}

TEST_F(ScoutScreens, ShowHowFarWhoWasThereHasRisen) {
  GoThere();
  GachaTrip trip;
  for (int card : {3, 193, 18, 15, 65, 22, 216, 16, 104, 68}) {
    auto footballer = std::make_shared<OwnedFootballerData>(card, 1, OwnedFootballerType::Pc, card);
    footballer->SetupMyTeam(card % 3 ? 1 : 7);
    trip.newcomers.push_back({footballer, card % 3 ? 0 : 5});
    trip.results.push_back({.TargetType = 1, .TargetValue = card, .Cnt = 1});
  }
  Scouts().top->object().SetActive(false);
  Scouts().result->object().SetActive(true);
  Scouts().result->Show(trip, GachaSchedulesDataManager::Get(kMinibus).get());
  Look("scout_result");
  EXPECT_TRUE(player.Sees("Risen"));
  EXPECT_FALSE(player.Sees("Retry")) << "he has no second try";
  EXPECT_FALSE(player.Sees("Alone"));
}

// The first one is free, comes once, and leads home again, where the next step waits.
TEST_F(ScoutScreens, LeadANewClubThroughItsFirstErrand) {
  OpenGame();
  tour.GoToClub();
  const size_t before = Squad().size();
  const char* pictures = std::getenv("PICTURES");
  Tour(pictures ? pictures : "", player).SendFirstScout();
  EXPECT_EQ(Squad().size(), before + 5);
}

// ---- without a server

struct ScoutTables : testing::Test {
  engine::Player player{{.mode = testing_support::DrawnForPictures()}};
  void SetUp() override { testing_support::SetUpTables(); }
};

TEST_F(ScoutTables, SayWhyAClubCantSendThem) {
  auto club = std::make_shared<UserData>();
  club->level = 11;
  club->goal_token = 5'000'000'300;   // more than fits into 32 bits
  GameStateManager::mUserData.InitialData(club);
  GameStateManager::mItemStack.ClearData();
  const auto refusal = [](int scout) { return WhyNotSend(*GachaSchedulesDataManager::Get(scout)).value_or(TripRefusal()); };
  EXPECT_EQ(refusal(kMinibus).text, "");
  EXPECT_TRUE(refusal(kNeighbours).ends_visit) << "they are for clubs up to level 10";
  EXPECT_EQ(PriceOf(*GachaSchedulesDataManager::Get(kMinibus)).Held(), "(you have 5,000,000,300)");
  constexpr int kOneTicket = 42, kScoutTicket = 3001;
  EXPECT_EQ(refusal(kOneTicket).text, "You need more of these: Scout ticket");
  GameStateManager::mItemStack.UpdateData({{kScoutTicket, 1100, 1}});
  EXPECT_EQ(refusal(kOneTicket).text, "");
  GameStateManager::mItemStack.ClearData();
  GameStateManager::mUserData.ClearData();
}

TEST_F(ScoutTables, ShowNobodyWhoCannotCome) {
  for (auto& scout : GachaSchedulesDataManager::AllData()) {
    if (scout.IsItemGacha()) continue;
    EXPECT_FALSE(scout.pickup_units_data.empty()) << scout.name;
    const auto candidates = CandidatesOf(scout);
    for (const PickupUnits& hoped : scout.pickup_units_data)
      EXPECT_TRUE(std::ranges::count(candidates, hoped.target_value, &Candidate::footballer_id)) << scout.name << ": " << hoped.target_value;
  }
}

TEST_F(ScoutTables, TellTheChancesByWhichTheServerDraws) {
  const server::Tables tables("content");
  std::mt19937_64 random(1867);
  const auto chance = [&](int64_t below) { return std::uniform_int_distribution<int64_t>(0, below - 1)(random); };
  const auto yarn = [](int card) { return PcFootballerDataManager::Get(card)->rarity_id; };
  std::set<std::pair<int, int>> known;   // many travel every year
  for (auto& step : GachaStepsDataManager::AllData()) {
    const auto scout = GachaSchedulesDataManager::Get(step.gacha_schedule_id);
    if (scout->IsItemGacha() || !known.emplace(step.gacha_group, step.eleven_gacha_rare_group).second) continue;
    std::map<int, double> told, came;
    for (const Candidate& candidate : CandidatesOf(*scout)) told[yarn(candidate.footballer_id)] += candidate.share;
    const server::Lots lots(tables, step);
    constexpr int kDraws = 100'000;
    for (int i = 0; i < kDraws; i += step.continue_num) {
      std::set<std::pair<int, int>> prizes;
      for (auto* prize : lots.Draw(chance)) {
        prizes.emplace(prize->target_type, prize->target_value);
        if (const int card = FootballerIn({prize->target_type, prize->target_value})) came[yarn(card)] += 1.0 / kDraws;
      }
      ASSERT_EQ(prizes.size(), step.continue_num) << "nobody comes twice";
    }
    for (auto& [rarity, share] : told)
      EXPECT_NEAR(came[rarity], share, 0.001 + 4 * std::sqrt(share / kDraws)) << scout->name << ": " << rarity;
  }
}

TEST_F(ScoutTables, NameEachCandidateOnceWithHisShare) {
  const auto candidates = CandidatesOf(*GachaSchedulesDataManager::Get(kMinibus));
  double all = 0;
  std::set<int> known;
  for (const Candidate& candidate : candidates) all += candidate.share, known.insert(candidate.footballer_id);
  EXPECT_NEAR(all, 1, 1e-9);
  EXPECT_EQ(known.size(), candidates.size());
  const auto first = GachaUnitsDataManager::MakeList(12)[0];   // the group that one of them comes from
  EXPECT_EQ(candidates[0].footballer_id, first->target_value);
}

}  // namespace game
