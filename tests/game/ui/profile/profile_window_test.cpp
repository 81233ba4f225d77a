// A footballer's profile and all the ways in which he grows, against a server.
#include "game/ui/profile/profile_window.h"

#include "engine/testing/reading.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/input_field.h"
#include "game/data/constants.h"
#include "game/data/tables/item_tables.h"
#include "game/models/skill_balls.h"
#include "game/models/stockyard_data_manager.h"
#include "game/net/legacy/requests/footballers.h"
#include "game/net/team_requesters.h"
#include "game/render/avatar/avatar_controller.h"
#include "game/session/footballer_names.h"
#include "game/session/game_state_manager.h"
#include "game/session/team_manager.h"
#include "game/ui/footballers/club_house.h"
#include "game/ui/profile/member_comparison.h"
#include "game/ui/profile/preview_footballer.h"
#include "game/ui/profile/skill_ball_dialog.h"
#include "game/ui/profile/spilit_effect.h"
#include "game/ui/rewards/award_dialog.h"
#include "game/ui/rewards/award_icon.h"
#include "tests/game/scenes/change_club.h"
#include "tests/game/scenes/grown_club.h"

namespace game {
namespace {

struct Profiles : GrownClub {
  std::shared_ptr<Player> him;

  virtual std::shared_ptr<Player> Choose() { return TeamManager::GetInstance().mPlayerTeam->mFieldPlayers[9]; }
  void GoHomeWith(const std::string& column_values, const std::vector<std::pair<int, int>>& items = {}) {
    GoHome();
    him = Choose();
    Give(column_values, items);
  }
  // Behind the club's back.
  void Give(const std::string& column_values, const std::vector<std::pair<int, int>>& items) {
    ChangeClub(*this, [&](server::Call& call) {
      if (!column_values.empty())
        call.db.Run("UPDATE footballers SET " + column_values + " WHERE id = ?", Key().userFootballerId);
      const char* put = "INSERT OR REPLACE INTO items(user_id, item_id, cnt) VALUES(?, ?, ?)";
      for (auto& [item, count] : items) call.db.Run(put, call.user, item, count);
    });
    *Owned() = *AtServer().at(Key());
    him->SetParameter(*Owned());
    std::vector<ItemStack> stacks;
    for (auto& [item, count] : items) stacks.push_back({item, int(ItemDataManager::Get(item)->category), count});
    GameStateManager::mItemStack.Refresh(stacks);
  }
  const OwnedFootballerInfo& Key() const { return him->mOwnedFootballerInfo; }
  std::shared_ptr<OwnedFootballerData> Owned() const { return TeamManager::GetOwnedFootballer(*him); }
  OwnedFootballers AtServer() { return Sent(std::make_shared<GetUserTeamApiRequester>())->mUserFootballers; }
  void ExpectServerToAgree() {
    const auto known = AtServer().at(Key());
    EXPECT_EQ(known->GetAbilityArray(), Owned()->GetAbilityArray());
    EXPECT_EQ(known->ability_bonus_point, Owned()->ability_bonus_point);
    EXPECT_EQ(known->level, Owned()->level);
    EXPECT_EQ(known->limit_break, Owned()->limit_break);
    EXPECT_EQ(known->awake_level, Owned()->awake_level);
    EXPECT_EQ(known->SkillIds(), Owned()->SkillIds());
  }
  void Press(const std::string& button) {
    if (HasFatalFailure()) return;   // one is enough, and each waits a while
    ASSERT_TRUE(Comes([&] { return player.Sees(button) && !DialogManager::Instance().IsScreenBlocked(); })) << button;
    player.RunSeconds(0.4);
    player.Tap(button);
    player.Run(2);
  }
  void Answer(const std::string& part, const std::string& button) {
    WaitForText(part);
    Press("MessageDialog/Frame/Buttons/" + button);
  }
};

TEST_F(Profiles, SpendAndTakeBackBonusPointsAsTheServerCountsThem) {
  GoHomeWith("ability_bonus_point = 12, level = 20", {{7401, 1}});
  Player* changed = nullptr;
  ProfileWindow::Open(him, ProfileWindow::Type::DEFAULT, {engine::kAlways, [&](Player* who) { changed = who; }});
  Look("profile");
  EXPECT_EQ(player.Read("Growth/Safe/Points/Count"), "12");

  Press("Growth/Safe/Points");
  Press("AllocateWindow/Foot/Safe/OK");
  EXPECT_EQ(player.Read("Toast/Text"), "Nothing has changed yet.");
  const std::string row = "Rows/Ability0";
  for (int i = 0; i < 3; ++i) Press(row + "/Plus");
  Press(row + "/Minus");
  EXPECT_EQ(player.Read("Left/Count"), "10");
  Look("growth");
  Press("AllocateWindow/Foot/Safe/Advice");
  ASSERT_TRUE(Comes([this] { return player.Sees("SecretaryDialog/Frame"); })) << "what is worth learning, before he decides";
  for (int page = 0; page < 2; ++page) {
    player.RunSeconds(1);
    Look("growth_advice" + std::to_string(page));
    player.Tap("SecretaryDialog/Frame");
  }
  Press("AllocateWindow/Foot/Safe/OK");
  Answer("Add these bonus points", "Yes");
  ASSERT_TRUE(Comes([&] { return Owned()->ability_bonus_point == 10; }));
  EXPECT_EQ(Owned()->ability_finish, 2);
  ExpectServerToAgree();

  Press("AllocateWindow/Foot/Safe/Share");
  EXPECT_EQ(player.Read("Left/Count"), "0");
  Press("Rows/Ability1/Plus");
  EXPECT_EQ(player.Read("Toast/Text"), "There are no bonus points left.");
  Press("AllocateWindow/Foot/Safe/OK");
  Answer("Add these bonus points", "Yes");
  ASSERT_TRUE(Comes([&] { return Owned()->ability_bonus_point == 0; }));
  ExpectServerToAgree();

  Press("AllocateWindow/Foot/Safe/TakeBack");
  Answer("You have 1, and 0 afterwards", "Yes");
  WaitForText("All the bonus points are back");
  EXPECT_EQ(Owned()->ability_bonus_point, 12);
  EXPECT_EQ(GameStateManager::HaveItemStack(7401), 0);
  ExpectServerToAgree();
  Press("MessageDialog/Frame/Buttons/Ok");
  player.Back();
  Press("ProfileWindow/Header/Safe/Title");
  EXPECT_EQ(changed, him.get());
}

TEST_F(Profiles, DrinkToTheLevelThatThePreviewPromises) {
  GoHomeWith("", {{1010, 3}, {1006, 16}, {1011, 1}, {1001, 9}});
  him->mUserFootballerName = "Maximilian Hohenfels";   // as long as names may be
  GameStateManager::mItemStack.Refresh(std::vector<ItemStack>());   // no reply has told yet what a match has brought
  ProfileWindow::Open(him);
  Press("Growth/Safe/Drinks");
  EXPECT_EQ(engine::WhatReadsBadly(), "");
  for (int i = 0; i < 2; ++i) Press("Drink1/Plus");
  Look("growth_drinks");
  const std::string promised = player.Read("Levels/Rises/Next");
  EXPECT_EQ(Owned()->level, him->mCurrentLevel) << "nothing has changed yet";
  Press("DrinksWindow/Foot/Safe/OK");
  Answer("Use these drinks", "Yes");
  ASSERT_TRUE(Comes([&] { return std::to_string(Owned()->level) == promised; })) << Owned()->level << " " << promised;
  ExpectServerToAgree();

  player.Back();
  GameStateManager::mItemStack.Refresh(std::vector<ItemStack>{{1002, 4, 1}});   // which only this phone believes
  Press("Growth/Safe/Drinks");
  Press("Drink1/Plus");
  Press("DrinksWindow/Foot/Safe/OK");
  Answer("Use these drinks", "Yes");
  EXPECT_TRUE(Comes([this] { return !player.Sees("DrinksWindow"); })) << "refused: all is read anew";
  EXPECT_EQ(std::to_string(Owned()->level), promised);
}

TEST_F(Profiles, WarnOfExperienceThatWouldBeLostWhileDrinksAreChosen) {
  GoHomeWith("level = 49, level_experience = 5600, limit_break = 4", {{1011, 1}});   // a sip away from his last level
  ProfileWindow::Open(him);
  Press("Growth/Safe/Drinks");
  ASSERT_TRUE(Comes([this] { return player.Sees("DrinksWindow/Safe/Who/What"); }));
  EXPECT_EQ(player.Read("DrinksWindow/Safe/Who/What"), "Experience");
  Press("Drink1/Plus");
  Look("growth_drinks_lost");
  EXPECT_EQ(player.Read("DrinksWindow/Safe/Who/What"), "Some of it will be lost");
}

TEST_F(Profiles, SayWhereARowOfBallsGoesOn) {
  GoHomeWith("", {{4001, 1}, {4002, 1}, {4003, 1}, {4004, 1}, {4005, 1}, {4006, 1}});
  std::string all_his = "id,item_id,skill_primary_id,footballer_id,skill_ball_type,normal_slot_no\n";
  for (int i = 1; i <= 6; ++i)
    all_his += std::to_string(i) + "," + std::to_string(4000 + i) + ",10101," + std::to_string(him->m_PcFootballerID) + ",1,2\n";
  SkillBallDataManager::Instance().Setup(all_his, 1);
  ProfileWindow::Open(him);
  Press("Growth/Safe/Balls");
  EXPECT_TRUE(Comes([this] { return player.Sees("BallsWindow/Frame/Right"); }));
  SkillBallDataManager::Instance().Setup(*engine::ReadContent("tables/skill_balls.csv"), 1);
  EXPECT_FALSE(player.Sees("BallsWindow/Frame/Left"));
  Look("balls");
  player.Drag("BallsWindow/Frame/List", engine::Vec2{-400, 0});
  player.RunSeconds(1);
  Look("balls_end");
  EXPECT_TRUE(player.Sees("BallsWindow/Frame/Left"));
  EXPECT_FALSE(player.Sees("BallsWindow/Frame/Right")) << "the last one is seen";
}

TEST_F(Profiles, RefuseNamesThatNobodyShouldRead) {
  GoHomeWith("");
  ProfileWindow::Open(him);
  Press("Signs/Edit");
  Look("profile_edit");
  Press("Name/Free/Input");
  const std::string old = him->mName;
  auto write = [&](const std::string& name) {
    player.Find("Name/Free/Input").Get<engine::InputField>()->SetText(name);
    Press("EditWindow/Foot/Safe/OK");
  };
  write("Fuck");
  Answer("a word in it", "Ok");
  write("___");
  Answer("too quiet", "Ok");
  player.Find("Shirt/Input").Get<engine::InputField>()->SetText("150");
  write("Stormy");
  ASSERT_TRUE(Comes([&] { return him->mUserFootballerName == "Stormy"; }));
  EXPECT_EQ(him->mOtherUniformNumber, 99);
  EXPECT_EQ(AtServer().at(Key())->other_uniform_number, 99);
  EXPECT_EQ(player.Read("ProfileWindow/Header/Safe/Title"), "Stormy");

  FootballerNames::Forget();   // as after a restart
  Owned()->other_user_footballer_name.clear();
  auto fetch = Ask(std::make_shared<MessageGetUserTeam>(std::nullopt, std::nullopt));
  EXPECT_TRUE(Comes([&] { return Owned()->other_user_footballer_name == "Stormy"; }));
  EXPECT_EQ(AtServer().at(Key())->other_user_footballer_name, "Stormy") << "also in replies that don't tell";

  const OwnedFootballerInfo key = Key();
  him.reset();
  player.Restart();
  OpenGame();
  tour.GoToClub();
  EXPECT_EQ(GameStateManager::mOwnedFootballerData.mValue().at(key)->other_user_footballer_name, "Stormy");
}

TEST_F(Profiles, StayBehindWhenTheServerSendsThePlayerHome) {
  GoHome();
  Enter(SceneName::PLAYER_LIST);
  ProfileWindow::Open(Choose());
  server->Behave({.only = "save_user_footballer", .refuse = ResultCode(Network::StatusCode::LOGIN_BONUS)});
  Press("Signs/Lock");
  ASSERT_TRUE(Comes([] { return ask::dialogs.is_open(); }));
  server->Behave({});
  Press("Buttons/Ok");
  ASSERT_TRUE(IsAt(SceneName::TOP)) << Told();
  EXPECT_FALSE(player.Sees("ProfileWindow"));
}

TEST_F(Profiles, LieOverTheDialogThatTheyAreOpenedFrom) {
  GoHome();
  const int who = GameConstantDataManager::Get("TARGET_TYPE_PC_FOOTBALLER")->intValue;
  AwardDialog::Awards awards(1);
  awards[0].target_type = who, awards[0].target_value = 14, awards[0].cnt = 1;
  AwardDialog::Open("Well played", "He would like to come along.", awards, {});
  player.RunSeconds(0.5);
  player.Tap("AwardDialog/Frame/List/Content/Panel");
  player.RunSeconds(0.5);
  Look("profile_over_awards");
  player.Tap("ProfileWindow/Safe/Skills/Skill1");
  player.RunSeconds(0.5);
  ASSERT_TRUE(player.Sees("SkillDialog/Frame"));
  player.Tap("SkillDialog/Frame/All");
  player.RunSeconds(0.5);
  Look("skills_over_awards");
  for (int i = 0; i < 2; ++i) {
    player.Tap("SkillDialog/Frame/Close");
    player.RunSeconds(0.5);
  }
  player.Tap("ProfileWindow/Header/Safe/Signs/Help");
  player.RunSeconds(0.5);
  player.Tap("HelpWindow/Frame/Close");
  player.RunSeconds(0.5);
  player.Tap("ProfileWindow/Header/Safe/Title");
  player.RunSeconds(0.5);
  EXPECT_FALSE(player.Sees("ProfileWindow"));
  player.Tap("AwardDialog/Frame/Ok");
  player.RunSeconds(0.5);
  EXPECT_FALSE(player.Sees("AwardDialog"));

  std::vector<OwnedFootballer> all;
  for (auto& [key, one] : GameStateManager::mOwnedFootballerData.mValue()) all.push_back(one);
  SkillBallDialog::UseFootballer(all, 1006, {});
  player.RunSeconds(0.5);
  player.Tap("SkillBallList/Safe/List/Content/Row");
  player.RunSeconds(0.5);
  player.Tap("ProfileWindow/Header/Safe/Title");
  player.RunSeconds(0.5);
  EXPECT_FALSE(player.Sees("ProfileWindow"));
  EXPECT_TRUE(player.Sees("SkillBallList"));
}

TEST_F(Profiles, TellHowOftenSkillsWorkAndWhoLeads) {
  GoHomeWith("skill_id1 = 10104");
  const Player& keeper = *TeamManager::GetInstance().mPlayerTeam->mGoalKeeper;
  ProfileWindow::Open(him);
  Look("profile_talents");
  EXPECT_EQ(player.Read("Abilities/Values/Field/Param12/Value"), std::to_string(him->mMental));
  EXPECT_EQ(player.Read("Abilities/Names/Field/Content13"), "Captaincy");
  EXPECT_EQ(player.Read("Abilities/Values/Field/Param13/Value"), std::to_string(him->mCaptaincy));
  EXPECT_EQ(player.Read("Safe/Skills/Skill1/Content/Name"), "Harbour Curler IV (28%)");
  Press("ProfileWindow/Header/Safe/Title");
  ProfileWindow::Open(*TeamManager::GetOwnedFootballer(keeper), ProfileWindow::Type::DEFAULT);
  Look("profile_keeper_talents");
  EXPECT_EQ(player.Read("Abilities/Values/Keeper/Param07/Value"), std::to_string(keeper.mCaptaincy));
}

TEST_F(Profiles, ExplainSkillsOneRowAtATime) {
  GoHomeWith("");
  ProfileWindow::Open(him);
  Press("Skills/Skill1");
  Look("skills");
  Press("SkillDialog/Frame/All");
  player.RunSeconds(0.4);
  auto& rows = *player.Find("SkillDialog/Frame/List/Content").parent()->Find("Content");
  auto open = [&] {
    int count = 0;
    for (auto* row : rows.Children()) count += row->Find("Fold")->active_self();
    return count;
  };
  EXPECT_GT(rows.ChildCount(), 100);
  for (int row : {0, 2, 1}) {
    rows.Children()[row]->Find("Head")->Get<engine::Button>()->click.Fire();
    EXPECT_EQ(open(), 1);
  }
  Look("skills_all");
  rows.Children()[1]->Find("Head")->Get<engine::Button>()->click.Fire();
  EXPECT_EQ(open(), 0);
  Press("SkillDialog/Frame/Close");
  EXPECT_TRUE(Comes([&] { return player.Sees("SkillDialog/Frame/All"); })) << "his own again";
}

TEST_F(Profiles, SayThatSomebodyHasNoSkillYet) {   // as the rivals of a first match
  GoHomeWith("skill_id1 = 0, skill_id2 = 0, skill_id3 = 0, setplay_skill_id = 0, passive_skill_id = 0");
  ProfileWindow::Open(him);
  Press("Skills/Skill1");
  Look("skills_none");
  EXPECT_EQ(player.Read("SkillDialog/Frame/None"), "This footballer has yet to learn a skill.");
  Press("SkillDialog/Frame/All");
  EXPECT_FALSE(player.Sees("SkillDialog/Frame/None"));
}

TEST_F(Profiles, HaveRoomForTheLongestName) {
  GoHomeWith("", {{7303, 1}});
  him->mUserFootballerName = std::string(20, 'W');
  ProfileWindow::Open(him);
  for (auto* way : {"Points", "Wake", "Drinks"}) {
    Press(std::string("Growth/Safe/") + way);
    player.RunSeconds(0.5);
    EXPECT_EQ(engine::WhatReadsBadly(), "") << way;
    Look(std::string("growth_long_name_") + way);
    player.Back();
    player.RunSeconds(0.5);
  }
}

TEST_F(Profiles, GetPinsInTheClubHouseToo) {
  GoHome();
  him = Choose();
  OwnedFootballerInfo guest;
  for (auto& [key, one] : GameStateManager::mOwnedFootballerData.mValue())
    if (TeamManager::CheckStartingMemberPlayer(key).empty()) guest = key;
  Await(ClubHouse::Send({guest}));
  Give("", {{7001, 1}, {7002, 1}, {7003, 1}, {7004, 1}, {7005, 1}, {7006, 1}, {7007, 1}});
  auto& stock = StockyardDataManager::mInstance();
  stock.Add(Sent(std::make_shared<MessageGetUserFootballerStocks>(StockFilter{.limit = 1}))->mUserFootballerStocks.at(0));
  ProfileWindow::Open(*stock.Get(guest), ProfileWindow::Type::CLUBHOUSE);
  Press("Growth/Safe/Pin");
  Press("LimitBreakDialog/Frame/OK");
  Press("LimitBreakEffect/Screen/Skip");
  Answer("The top level has gone up", "Ok");
  EXPECT_EQ(stock.Get(guest)->limit_break, 1);
  EXPECT_FALSE(GameStateManager::mOwnedFootballerData.mValue().contains(guest)) << "he stays where he is";
  Press("Growth/Safe/Balls");
  EXPECT_TRUE(player.Read("Toasts/Toast").starts_with("This footballer is in the club house"));
  StockyardDataManager::Release();
}

// What the bag has for somebody.
struct GrowthFromTheBag : Profiles {
  MasterRow<SkillBallData> ball;
  ProfileWindow* window = nullptr;
  int pin = 0;

  std::shared_ptr<Player> Choose() override {   // for whom there is a ball
    auto& team = *TeamManager::GetInstance().mPlayerTeam;
    for (auto& one : team.mFieldPlayers)
      for (auto& row : SkillBallDataManager::AllDataToArray())
        if (one && row->footballer_id == one->m_PcFootballerID && row->IsNormalSkillBall()) ball = row;
    for (auto& one : team.mFieldPlayers) if (one && ball && one->m_PcFootballerID == ball->footballer_id) return one;
    return nullptr;
  }
  void Open() {
    GoHome();
    ASSERT_TRUE(him = Choose());
    pin = LimitBreakItemDataManager::GetItem(him->mRarityCount, 0)->limit_break_item_id;
    Give("experience = 1234", {{pin, 3}, {7303, 1}, {7301, 2}, {ball->item_id, 1}});
    window = &ProfileWindow::Open(him);
  }
};

TEST_F(GrowthFromTheBag, BreaksLimitsAndAlwaysBringsTheScreenBack) {
  Open();
  const int top = Owned()->LimitedLevelMax();
  for (int breaks : {1, 2, 3}) {
    EXPECT_EQ(player.Read("Growth/Safe/Pin/Count"), std::to_string(4 - breaks));
    Press("Growth/Safe/Pin");
    ASSERT_TRUE(Comes([&] { return player.Sees("LimitBreakDialog/Frame/OK"); }));
    if (breaks == 1) Look("limit_break");
    const std::string promise = player.Read("LimitBreakDialog/Frame/Words");
    Press("LimitBreakDialog/Frame/OK");
    ASSERT_TRUE(Comes([&] { return player.Sees("LimitBreakEffect/Screen/Skip"); }));
    EXPECT_FALSE(window->Get<engine::Canvas>()->enabled()) << "nothing else is seen";
    if (breaks == 1) {
      player.RunSeconds(4.4);
      Look("limit_break_effect");
      Press("LimitBreakEffect/Screen/Skip");
      Answer("experience 1234", "Ok");
    } else if (breaks == 2) {
      player.Back();
      Answer("The top level has gone up", "Ok");
      EXPECT_TRUE(player.Sees("ProfileWindow")) << "the key was meant for what was seen";
    } else {
      engine::FindComponent<SpilitEffect>()->object().Destroy();
    }
    ASSERT_TRUE(Comes([&] { return window->Get<engine::Canvas>()->enabled(); }));
    EXPECT_EQ(Owned()->limit_break, breaks);
    EXPECT_TRUE(promise.ends_with("to " + std::to_string(Owned()->GetTotal()) + ".")) << promise;
  }
  EXPECT_GT(Owned()->LimitedLevelMax(), top);
  EXPECT_EQ(GameStateManager::HaveItemStack(pin), 0);
  ExpectServerToAgree();
  Press("Growth/Safe/Pin");
  ASSERT_TRUE(Comes([&] { return player.Sees("LimitBreakDialog/Frame/OK"); }));
  EXPECT_TRUE(player.Read("LimitBreakDialog/Frame/Words").starts_with("There is none in your bag"));
  EXPECT_FALSE(player.Find("LimitBreakDialog/Frame/OK").Get<engine::Button>()->interactable);
  Look("limit_break_no_pin");
}

TEST_F(GrowthFromTheBag, WakesWhoGetsEnoughOfIt) {
  Open();
  const int points = Owned()->ability_bonus_point;
  Press("Growth/Safe/Wake");
  ASSERT_TRUE(Comes([&] { return player.Sees("AwakeDialog/Foot/Safe/OK"); }));
  auto& wake = *player.Find("AwakeDialog/Foot/Safe/OK").Get<engine::Button>();
  EXPECT_FALSE(wake.interactable);
  const std::string row = "Items/Item0";
  Press(row + "/Plus");
  Look("awakening");
  EXPECT_TRUE(wake.interactable) << "200 of 30";
  EXPECT_FALSE(player.Find(row + "/Plus").Get<engine::Button>()->interactable) << "enough is enough";
  Press("AwakeDialog/Foot/Safe/OK");
  ASSERT_TRUE(Comes([&] { return Owned()->awake_level == 1; }));
  EXPECT_EQ(Owned()->ability_bonus_point, points + 10);
  EXPECT_EQ(GameStateManager::HaveItemStack(7303), 0);
  ExpectServerToAgree();
}

TEST_F(GrowthFromTheBag, TeachesOnlyWhereTheBallFits) {
  Open();
  Press("Growth/Safe/Balls");
  Press("BallsWindow/Frame/List/Content/Cell");
  ASSERT_TRUE(Comes([&] { return player.Sees("SkillBallPlaces/Safe/Place1"); }));
  Look("skill_ball");
  for (int place = 1; place <= 5; ++place)
    EXPECT_EQ(player.Find("Safe/Place" + std::to_string(place) + "/Choose").Get<engine::Button>()->interactable,
              place == ball->normal_slot_no) << place;
  const int before = Owned()->SkillIds()[ball->normal_slot_no - 1];
  Press("Safe/Place" + std::to_string(ball->normal_slot_no) + "/Choose");
  if (before) Answer("already a skill in this place", "Yes");
  Answer("Learned", "Ok");
  EXPECT_EQ(Owned()->SkillIds()[ball->normal_slot_no - 1], ball->skill_primary_id);
  ExpectServerToAgree();
  Press("Growth/Safe/Balls");
  EXPECT_TRUE(player.Read("BallsWindow/Frame/None").starts_with("There is no ball")) << "that was the only one";
}

// ---- who is only looked at

TEST_F(Profiles, SayOfAPrizeThatItHasBeenFound) {
  GoHome();
  auto& prize = *player.Show("Rewards/AwardIcon").Get<AwardIcon>();
  const AwardItem footballer{GameConstantDataManager::Get("TARGET_TYPE_PC_FOOTBALLER")->intValue, 14, 1};
  for (const bool is_found : {false, true}) {
    prize.SetParam(footballer);
    prize.SetTaken(is_found);
    prize.OnButtonClick();
    player.RunSeconds(0.5);
    EXPECT_EQ(player.Sees("ProfileWindow/Safe/Award/Row/Tick"), is_found);
    if (is_found) Look("profile_found");
    player.Tap("ProfileWindow/Header/Safe/Title");
    player.RunSeconds(0.3);
  }
}

TEST_F(Profiles, HideWhatAnOpponentCanDo) {
  GoHome();
  auto constants = *engine::ReadFile("content/tables/game_constants.csv");
  const std::string shown = "DRAW_OPPPSING_STATUS,1";
  constants.replace(constants.find(shown), shown.size(), "DRAW_OPPPSING_STATUS,0");
  ASSERT_TRUE(GameConstantDataManager::Instance().Setup(constants, 1));
  for (Player* one : {static_cast<Player*>(TeamManager::GetInstance().mPlayerTeam->mFieldPlayers[3].get()),
                      static_cast<Player*>(TeamManager::GetInstance().mPlayerTeam->mGoalKeeper.get())}) {
    auto& window = ProfileWindow::Open(one->Clone(), ProfileWindow::Type::OPPOSING_TEAM);
    Look(one->IsKeeper() ? "profile_opposing_keeper" : "profile_opponent");
    EXPECT_EQ(player.Read(one->IsKeeper() ? "Values/Keeper/Param00/Value" : "Values/Field/Param00/Value"), "??");
    EXPECT_EQ(player.Read("Papers/Level"), "Lv ??");
    for (auto* hidden : {"ProfileWindow/Growth", "Signs/Edit", "Signs/Lock", "Skill1/Edit"})
      EXPECT_FALSE(player.Sees(hidden)) << hidden;
    window.OnClickClose();
    player.Run(2);
  }

  Team& team = *TeamManager::GetInstance().mPlayerTeam;
  team.mTeamType = TeamDefine::OTHER;   // as if it wrote in another language
  auto stranger = team.mFieldPlayers[3]->Clone();
  stranger->mUserFootballerName = "Stormy";
  auto& window = ProfileWindow::Open(stranger, ProfileWindow::Type::OPPOSING_TEAM);
  EXPECT_EQ(window.title->text, stranger->mName);
  EXPECT_EQ(window.eBaseFootballerName->text, "") << "he is called so already";
  team.mTeamType = TeamDefine::PLAYER;
}

TEST_F(Profiles, CompareTwoWithoutChangingEither) {
  GoHome();
  auto& team = *TeamManager::GetInstance().mPlayerTeam;
  Player &on_pitch = *team.mFieldPlayers[4], &on_bench = *std::ranges::find_if(team.mSubPlayers, [](auto& one) {
    return one && !one->IsKeeper();
  })->get();
  auto state = [&] {
    std::vector<int> all;
    for (Player* one : {&on_pitch, &on_bench})
      for (auto& parameter : one->mParameters) all.insert(all.end(), {parameter.value, parameter.bonus});
    return all;
  };
  const auto before = state();
  auto& comparison = *player.Show("Profile/Comparison").Get<MemberComparisonUiPresenter>();
  player.Run();
  EXPECT_FALSE(player.Sees("Comparison/Dragged"));
  comparison.OpenBaseWindow(on_bench);
  player.Run();
  EXPECT_FALSE(player.Sees("Comparison/Target"));
  comparison.OpendNextWindow(*team.mGoalKeeper, false);
  player.Run();
  EXPECT_FALSE(player.Sees("Comparison/Target")) << "a keeper is no match";
  comparison.OpendNextWindow(on_pitch, false);
  player.Run();
  Look("comparison");
  const int difference = comparison.eOldPlayerWindow->Total() - comparison.eNextPlayerWindow->Total();
  EXPECT_TRUE(player.Sees(difference > 0 ? "Arrows/Up" : difference < 0 ? "Arrows/Down" : "Arrows/Equal"));
  EXPECT_EQ(state(), before);
  comparison.CloseWindow();
  player.Run();
  EXPECT_FALSE(player.Sees("Comparison/Dragged"));
}

TEST_F(Profiles, WearInThePreviewWhatIsTriedOn) {
  GoHome();
  const int field = FootballerUtility::GetPreviewFootballerId(true);
  const int keeper = FootballerUtility::GetPreviewFootballerId(false);
  EXPECT_FALSE(PcFootballerDataManager::Get(field)->IsGoalKeeper());
  EXPECT_TRUE(PcFootballerDataManager::Get(keeper)->IsGoalKeeper());
  auto& figure = engine::GameObject::Make("Figure").Add<ClubInfoClient::Footballer>();
  auto& club = *GameStateManager::mUserData.mValue();
  FieldUniformItems tried;
  static_cast<UniformItemSet&>(tried) = club.field_uniform_items;
  figure.Init(tried, {}, field, true);
  const auto own = figure.avatar()->mInfomation();
  EXPECT_EQ(own.Design(PlayerAvatar::BodyPart::Shirt), club.field_uniform.shirt_id);
  EXPECT_EQ(figure.GetPlayer()->m_PcFootballerID, field);
  tried.shirt_item_id = 51103;
  figure.Init(tried, {}, -1, true);
  EXPECT_NE(figure.avatar()->mInfomation(), own);
  EXPECT_EQ(figure.GetPlayer()->m_PcFootballerID, field) << "still him";
  figure.Init(tried, {}, 999999, true);
  EXPECT_FALSE(figure.GetPlayer()) << "a dummy";
}

}  // namespace
}  // namespace game
