// The tactics board as a player uses it. With PICTURES=/some/folder its pictures stay there.
#include "engine/ui/canvas.h"
#include "engine/ui/text.h"
#include "game/app/match/the_game.h"
#include "game/data/constants.h"
#include "game/models/cup_helper.h"
#include "game/models/opponent_data.h"
#include "game/models/pvp_tables.h"
#include "game/net/legacy/requests/user.h"
#include "game/net/team_requesters.h"
#include "game/render/fader.h"
#include "game/scenes/formation/bench_manager.h"
#include "game/scenes/formation/field_player_manager.h"
#include "game/scenes/formation/formartion_list.h"
#include "game/scenes/formation/formation_edit_menu.h"
#include "game/scenes/formation/formation_pivots.h"
#include "game/scenes/formation/reserve_manager.h"
#include "game/scenes/formation/start/start_button.h"
#include "game/scenes/formation/tactics/tactics_skill_window.h"
#include "game/scenes/formation/tutorial/guiding_finger.h"
#include "game/session/team_manager.h"
#include "game/ui/footballers/club_house_panel.h"
#include "game/ui/footballers/drag_and_drop.h"
#include "game/ui/footballers/player_panel.h"
#include "game/ui/loading/now_loading_image.h"
#include "game/ui/regulation/regulation_window.h"
#include "game/ui/teams/team_strength.h"
#include "tests/game/scenes/grown_club.h"

namespace game {

using Mode = GameStateManager::GameMode;

struct FormationBoard : GrownClub {
  void GoThere(Mode mode = Mode::Top) {
    GoHome();
    GameStateManager::mGameMode = mode;
    EnterLineUp();
  }
  void EnterLineUp() {
    Enter(SceneName::FORMATION);
    ASSERT_TRUE(Comes([this] { return !Menu().IsLoading() && !NowLoadingImage::IsEnable(); })) << Told();
    player.RunSeconds(0.5);
  }
  FormationEditMenu& Menu() { return *engine::FindComponent<FormationEditMenu>(); }
  Team& Side() { return *TeamManager::GetInstance().mPlayerTeam; }
  EditTeamData& Edit() { return TeamManager::GetInstance().mEditTeam; }

  // Against a club that is as good as its own. Nothing of it has been played.
  std::shared_ptr<TheGame> BeginMatch() {
    auto& teams = TeamManager::GetInstance();
    UserData others = *GameStateManager::mUserData.mValue();
    others.club_name = "Copperfield";
    others.emblem_item_id = 6003;
    teams.InstantiateOpposingTeam(std::make_shared<OpponentData>(others, *GameStateManager::GetTeamData(1),
                                                                 GameStateManager::mOwnedFootballerData.mValue()),
                                  OpponentType::UserTeam);
    GameStateManager::mGameMode = Mode::FriendlyMatch;
    return TheGame::Begin(teams.mPlayerTeam, teams.mOpposingTeam, 3);
  }
  static int OneThatAsksForMore() {
    constexpr int kOldHands = 22;
    for (auto& schedule : PvpScheduleDataManager::AllData()) if (schedule.regulation_id == kOldHands) return schedule.id;
    return 0;
  }
  void LeaveWithoutSaving() {
    WaitForText("Save your changes");
    Press("No");
    WaitForText("Leave without saving");
    Press("Yes");
  }

  int AnotherFormation() {
    auto& known = Side().mFormationList;
    return *std::ranges::find_if(known, [this](int id) { return id != Side().mFormationID; }) - 1;
  }
  static bool IsNow(SceneName scene) { return SceneChanger::Instance().GetNowScene() == scene; }
  void Press(const std::string& button) {
    player.RunSeconds(0.3);
    player.Tap(button);
    player.RunSeconds(0.4);
  }
  void Drop(PlayerPanel& dragged, PlayerPanelBase& target) {
    const auto place = [](PlayerPanelBase& panel) {
      return engine::Touches::ToPixel(panel.object(), panel.object().LocalRect().center());
    };
    const engine::Vec2 from = place(dragged), to = place(target);
    engine::Touches::Down(0, from);
    player.Run();
    for (int step = 1; step <= 8; ++step) {   // a reserve is picked up sideways: upwards, the list scrolls
      engine::Touches::Move(0, from + engine::Vec2{-40.f * step / 8, 0});
      player.Run();
    }
    engine::Touches::Move(0, to);
    player.RunSeconds(0.4);
    Look("dragging_" + std::to_string(++drags_));
    engine::Touches::Up(0, to);
    player.RunSeconds(0.4);
  }
  // Beside its strength stands a change only when he has made one.
  bool TellsChange() {
    for (auto* figure : Menu().object().AllBelow<TeamStrengthNumView>()) if (figure->changed && figure->changed->alpha > 0) return true;
    return false;
  }
  int drags_ = 0;
};

TEST_F(FormationBoard, ExplainsItselfOnce) {
  GoHome();
  auto& seen = SaveDataManager::Data().m_TutorialEventData;
  seen.ResetFirstFlag("member_edit_guide_end");
  EnterLineUp();
  EXPECT_TRUE(Comes([&] { return seen.GetFirstFlag("member_edit_guide_end"); })) << "its pages have been turned";
}

TEST_F(FormationBoard, AReserveComesInAndTheStrengthCountsUp) {
  GoThere();
  Look("formation");
  for (int slot = 0; slot < 10; ++slot)
    EXPECT_EQ(Menu().e_field->GetPanel(slot).player(), Side().GetFieldPlayerData(slot));
  const std::string strength = player.Read("Power/Total/Number");

  const int captain = Side().mRolePositions[Team::Captain];
  ASSERT_LT(captain, 10);
  Player *comes = Menu().e_reserve->GetPanel(0)->player(), *goes = Side().GetFieldPlayerData(captain);
  Drop(*Menu().e_reserve->GetPanel(0), Menu().e_field->GetPanel(captain));
  Look("after_drop");
  EXPECT_EQ(Side().GetFieldPlayerData(captain), comes);
  EXPECT_EQ(Menu().e_reserve->GetPanel(0)->player(), goes) << "he stands where the other one stood";
  EXPECT_EQ(Side().GetRolePlayerData(Team::Captain), comes) << "the armband is passed on";
  EXPECT_NE(player.Read("Power/Total/Number"), strength);
  EXPECT_TRUE(Edit().m_isEditing);

  // Keepers and field players never change places, whoever tries it.
  Player* keeper = Side().GetGoalKeeperData();
  Drop(Menu().e_field->GetPanel(0), Menu().e_field->GetPanel(FieldPlayerManager::KEEPER));
  EXPECT_EQ(Side().GetGoalKeeperData(), keeper);
}

TEST_F(FormationBoard, NobodyPlaysTwice) {
  GoThere();
  PlayerPanel& reserve = *Menu().e_reserve->GetPanel(0);
  Player *twin = reserve.player(), *other = Side().GetFieldPlayerData(6);
  twin->m_PcFootballerID = Side().GetFieldPlayerData(5)->m_PcFootballerID;   // himself, in another season
  Drop(reserve, Menu().e_field->GetPanel(6));
  WaitForText("The same footballer");
  Press("Ok");
  EXPECT_EQ(Side().GetFieldPlayerData(6), other);
  Drop(reserve, Menu().e_field->GetPanel(5));
  EXPECT_EQ(Side().GetFieldPlayerData(5), twin) << "he may take his own place";

  player.Tap("Everybody/Sort");
  player.RunSeconds(0.5);
  Look("sort_reserves");
  player.Back();
  player.RunSeconds(0.5);
  EXPECT_TRUE(IsNow(SceneName::FORMATION));
}

TEST_F(FormationBoard, WhoeverJoinsTheBenchTakesItsFirstFreePlace) {
  GoThere();
  for (int place : {2, 5}) Side().ChangePlayer(Side().GetSubPlayerData(place), nullptr, true);
  Menu().Refresh();
  Player* comes = Menu().e_reserve->GetPanel(1)->player();
  Drop(*Menu().e_reserve->GetPanel(1), Menu().e_bench->GetPanel(5));
  EXPECT_EQ(Side().GetSubPlayerData(2), comes);
  EXPECT_EQ(Menu().e_bench->GetPanel(2).player(), comes);
  EXPECT_NE(Menu().e_reserve->GetPanel(1)->player(), comes);
}

TEST_F(FormationBoard, ACardInTheAirIsPutDownWhenTheScreenIsLeft) {
  GoThere();
  player.Press("Field/P3");
  player.Slide({90, 0});
  EXPECT_TRUE(player.Sees("Drag/Card"));
  Enter(SceneName::TOP);
  player.Release();
  EnterLineUp();
  EXPECT_FALSE(player.Sees("Drag/Card"));
  EXPECT_EQ(engine::Group::Of(Menu().e_field->GetPanel(2).object()).alpha, 1);
}

TEST_F(FormationBoard, ElevenCardsGlideIntoAnotherFormation) {
  GoThere();
  player.Tap("Left/Formation");
  player.RunSeconds(0.5);
  Look("formation_list");
  const engine::Vec3 stood = Menu().e_field->GetPanel(9).object().placement().position;
  const int other = AnotherFormation();
  Menu().e_formationList->OnClickItem(other);
  player.RunSeconds(0.3);
  Menu().ChangeFormation(0, true);   // another wish on the way
  Menu().ChangeFormation(other, true);
  player.RunSeconds(0.5);
  EXPECT_FALSE(DragAndDrop::mClickable()) << "nobody is touched while they walk";
  player.RunSeconds(0.5);
  Look("formation_tried");
  EXPECT_TRUE(DragAndDrop::mClickable());
  const std::string name = Side().rules().formations.Find(other + 1)->name;
  EXPECT_NE(player.Read("FormationWindow/Title").find(name), std::string::npos);
  EXPECT_NE(Menu().e_field->GetPanel(9).object().placement().position.x, stood.x);
  EXPECT_EQ(Side().SelectedFormationIndex(), other);
  player.Back();
  player.RunSeconds(0.4);
  EXPECT_FALSE(player.Sees("FormationWindow"));
  player.Tap("Left/Tactics");
  player.RunSeconds(0.5);
  Look("tactics");
  player.Back();
  player.RunSeconds(0.4);
  player.Tap("Field/P1");
  player.RunSeconds(1);
  Look("profile");
  player.Back();
  player.RunSeconds(0.6);
  EXPECT_TRUE(IsNow(SceneName::FORMATION));
  Menu().ChangeFormation(38, true);
  EXPECT_EQ(Side().SelectedFormationIndex(), other) << "there is no such formation";
  player.Tap("Left/SetPieces");
  Look("roles");
  player.Tap("Roles/Penalties/Remove");
  EXPECT_EQ(Side().mRolePositions[Team::PK], TeamDefine::ROLE_NONE);
}

TEST_F(FormationBoard, MarksNoTacticsThatWereGivenUpOrSeenInAnEarlierVisit) {
  GoThere();
  Await(Menu().e_start->CreateTeam(2));
  bool& are_new = TeamManager::GetInstance().IsPlayingTacticsSkillEffect;
  Menu().ChangeFormation(AnotherFormation(), false);
  are_new = true;   // somebody has brought them
  player.Tap("Left/Deck");
  player.Tap("Decks/Deck2");
  WaitForText("Save your changes");
  Press("No");
  WaitForText("Change line-ups without saving");
  Press("Yes");
  ASSERT_TRUE(Comes([this] { return Edit().GetCurrentEditDeckNum() == 2; })) << Told();
  Menu().DeckChange(1);
  EXPECT_FALSE(are_new);

  are_new = true;
  Enter(SceneName::TOP);
  EnterLineUp();
  EXPECT_FALSE(are_new);
}

TEST_F(FormationBoard, ALineUpThatIsNotRenamedAfterAllKeepsItsName) {
  GoThere();
  player.Tap("Left/Deck");
  for (const std::string name : {"אבגדהוזח", "<3 tea"}) {
    Edit().SetDeckName(name);
    player.Tap("Decks/Rename");
    Press("Ok");
    EXPECT_EQ(Edit().m_CurrentTeamData()->deck_name, name);
  }
}

TEST_F(FormationBoard, ChangesAreOfferedToBeSavedAndOtherLineUpsAreMade) {
  GoHome();
  Edit().mEntryCupType = CUP_TYPE::PVP_CUP;   // a tournament for others asks nothing of the line-ups at home
  Edit().mEntryScheduleValue = OneThatAsksForMore();
  GameStateManager::mGameMode = Mode::Top;
  EnterLineUp();
  player.Tap("Left/Deck");
  Look("decks");
  player.Tap("Decks/Rename");
  player.RunSeconds(0.4);
  player.Tap("InputField");
  player.Type("Away");
  Press("Ok");
  EXPECT_NE(player.Read("Left/Deck/Content/Value").find("Away"), std::string::npos);
  const std::string name = Edit().m_CurrentTeamData()->deck_name;

  // Another line-up: the changes first, then it is made.
  player.Tap("Decks/Deck2");
  WaitForText("Save your changes");
  Press("Yes");
  WaitForText("doesn’t exist yet");
  Look("create_deck");
  Press("Ok");
  WaitForText("Copy your main line-up");
  Press("Yes");
  ASSERT_TRUE(Comes([this] { return Edit().GetCurrentEditDeckNum() == 2; })) << Told();
  EXPECT_EQ(GameStateManager::GetTeamData(1)->deck_name, name);
  player.RunSeconds(1);
  Look("second_deck");
  EXPECT_TRUE(player.Sees("Deck1/Content/Main"));    // only a match with the other one makes that the main one
  EXPECT_FALSE(player.Sees("Deck2/Content/Main"));

  // Whoever leaves a changed one is asked, and the server then has it.
  Menu().ChangeFormation(AnotherFormation(), false);
  const int formation = Side().mFormationID;
  player.Back();
  WaitForText("Save your changes");
  Press("Yes");
  if (Comes([this] { return player.Sees("Ok") || IsNow(SceneName::TOP); }) && player.Sees("Ok")) Press("Ok");
  ASSERT_TRUE(IsAt(SceneName::TOP)) << Told();
  EXPECT_EQ(Edit().GetCurrentEditDeckNum(), 1) << "a cup asks the main one whether it may play";
  EXPECT_NE(Side().mFormationID, formation);
  auto reply = std::make_shared<GetUserTeamApiRequester>();
  bool is_there = false;
  Send<GetUserTeamApiRequester>(nullptr, reply, {.finallyAction = [&] { is_there = true; }});
  ASSERT_TRUE(Comes([&] { return is_there; }));
  ASSERT_EQ(reply->mUserTeams.size(), 2u);
  EXPECT_EQ(reply->mUserTeams[0].deck_name, name);
  EXPECT_EQ(reply->mUserTeams[1].formation_id, formation);
}

TEST_F(FormationBoard, ChangesCanBeGivenUpOnTheWayHome) {
  GoThere();
  const int formation = Side().mFormationID;
  Menu().ChangeFormation(AnotherFormation(), false);
  player.Tap("Right/Home");
  WaitForText("Save your changes");
  Press("Close/OnPanel");
  EXPECT_TRUE(IsNow(SceneName::FORMATION)) << "he stays";
  player.Tap("Right/Home");
  LeaveWithoutSaving();
  ASSERT_TRUE(IsAt(SceneName::TOP)) << Told();
  EXPECT_EQ(Side().mFormationID, formation);
  EXPECT_FALSE(Edit().m_isEditing);
}

TEST_F(FormationBoard, BeforeAMatchAndAtHalfTimeTheOpponentsCanBeSeen) {
  GoHome();
  auto game = BeginMatch();
  EnterLineUp();
  EXPECT_EQ(Menu().type(), FormationMenu::Type::SELECT);
  Look("before_match");
  EXPECT_FALSE(TellsChange());
  player.Tap("Left/Oppose");
  player.RunSeconds(1);
  EXPECT_FALSE(TellsChange()) << "it is another side";
  Look("opponent_view");
  EXPECT_FALSE(DragAndDrop::mDraggable());
  player.Tap("OwnTeam");
  player.RunSeconds(1);
  EXPECT_TRUE(DragAndDrop::mDraggable());
  player.Back();
  ASSERT_TRUE(IsAt(SceneName::TOP)) << Told();
  EXPECT_FALSE(TheGame::Current()) << "nobody plays any more";

  game = BeginMatch();
  game->match.PlayHalf();
  game->match.mIsSecondHalf = true;
  EnterLineUp();
  EXPECT_EQ(Menu().type(), FormationMenu::Type::SCORE);
  EXPECT_EQ(player.Read("Bench/Changes"), "Changes 0/5");
  EXPECT_FALSE(player.Sees("Bench/Count")) << "one count at a time";
  Drop(Menu().e_bench->GetPanel(0), Menu().e_field->GetPanel(1));
  Look("half_time");
  EXPECT_EQ(player.Read("Bench/Changes"), "Changes 1/5");
  player.Back();
  WaitForText("Give up");
  Press("Yes");
  ASSERT_TRUE(IsAt(SceneName::TOP)) << Told();
  EXPECT_FALSE(TheGame::Current());

  // Another club's line-up is only looked at.
  BeginMatch();
  TheGame::End();
  TeamManager::mOtherClubInfo = true;
  EnterLineUp();
  EXPECT_EQ(Menu().type(), FormationMenu::Type::SURVEY);
  Look("other_club");
  EXPECT_FALSE(player.Sees("Start/Button") || player.Sees("OwnTeam") || player.Sees("Bench"));
  player.Back();
  ASSERT_TRUE(IsAt(SceneName::TOP)) << Told();
  EXPECT_FALSE(TeamManager::GetInstance().mOpposingTeam);
}

TEST_F(FormationBoard, WhoComesInBeforeAMatchIsRestedToo) {
  GoHome();
  BeginMatch()->match.PlayHalf();
  TheGame::End();   // he gave it up
  GameStateManager::mGameMode = Mode::Top;
  EnterLineUp();
  Player* tired = Side().GetFieldPlayerData(1);
  ASSERT_LT(tired->mEnergy, tired->mMaxEnergy);
  Drop(*Menu().e_reserve->GetPanel(0), Menu().e_field->GetPanel(1));
  ASSERT_NE(Side().GetFieldPlayerData(1), tired);
  player.Tap("Right/Home");
  WaitForText("Save your changes");
  Press("Yes");
  if (Comes([this] { return player.Sees("Ok") || IsNow(SceneName::TOP); }) && player.Sees("Ok")) Press("Ok");
  ASSERT_TRUE(IsAt(SceneName::TOP)) << Told();
  BeginMatch();
  EnterLineUp();
  EXPECT_EQ(tired->mEnergy, tired->mMaxEnergy);
}

// The chat leads to the own club's page from here, too.
TEST_F(FormationBoard, StaysAsItIsWhateverIsPressedOnTheClubsPage) {
  GoHome();
  UnlockContentStageManager::mAnnounced = 6;
  server->RaiseClubs(4);   // it may help in cups
  Sent(std::make_shared<MessageGetBadge>(0));
  auto game = BeginMatch();
  game->match.PlayHalf();
  game->match.mIsSecondHalf = true;
  EnterLineUp();
  Drop(Menu().e_bench->GetPanel(0), Menu().e_field->GetPanel(1));
  const Player* comes = Side().GetFieldPlayerData(1);
  ask::club.open_own();
  Press("Basic/Helper");
  Look("half_time_helper");
  EXPECT_EQ(Side().GetFieldPlayerData(1), comes);
  EXPECT_FALSE(player.Sees("HelperWindow"));
}

TEST_F(FormationBoard, IsSeenWhileItAsksWhetherToSave) {
  GoThere();
  Menu().ChangeFormation(AnotherFormation(), false);
  ask::menu.press_career();
  EXPECT_TRUE(Comes([this] {
    EXPECT_EQ(Fader::Instance().GetState(), Fader::State::FADE_NONE);
    return !Told().empty();
  }));
}

// With a changed line-up, from home in the middle of moving reserves, and before a match.
TEST_F(FormationBoard, LeavesNothingBehindWhicheverWayItIsLeft) {
  GoHome();
  struct Way {
    const char* name;
    std::function<void()> take;
    SceneName leads_to = SceneName::TOP;
    bool asks = true;
  };
  const Way ways[] = {
      {"the back key", [&] { player.Back(); }},
      {"its title", [&] { player.Tap("Safe/Title"); }},
      {"the header's house", [&] { player.Tap("Right/Home"); }},
      {"the header's plus", [&] { player.Tap("Status/Tokens"); }, SceneName::ITEM_SHOP},
      {"a link in a page", [] { ask::menu.press_career(); }, SceneName::CAREER},
      {"a link to home", [] { MenuCommon::Instance().SceneChange(SceneName::TOP); }},
      {"whoever leads him away", [] { ask::scenes.enter(SceneName::TOP); }, SceneName::TOP, false},
  };
  for (const Way& way : ways)
    for (bool is_before_match : {false, true}) {
      SCOPED_TRACE(std::string(way.name) + (is_before_match ? " before a match" : " from home"));
      if (is_before_match) BeginMatch();
      else GameStateManager::mGameMode = Mode::Top;
      EnterLineUp();
      const int formation = Side().mFormationID;
      Menu().ChangeFormation(AnotherFormation(), false);
      if (!is_before_match) Press("ClubHouse/Open");
      ASSERT_TRUE(Comes([] { return !DialogManager::Instance().IsNetworkAccess(); }));   // it has asked for room
      way.take();
      if (way.asks) LeaveWithoutSaving();
      ASSERT_TRUE(IsAt(way.leads_to)) << Told();
      EXPECT_FALSE(TheGame::Current());
      EXPECT_FALSE(TeamManager::GetInstance().mMatch);
      EXPECT_FALSE(Edit().m_isEditing);
      EXPECT_EQ(Side().mFormationID, formation);
      if (way.leads_to != SceneName::TOP) Enter(SceneName::TOP);
    }
  GameStateManager::mGameMode = Mode::Top;
  EnterLineUp();
  EXPECT_EQ(Menu().type(), FormationMenu::Type::EDIT);
  EXPECT_FALSE(player.Sees("ClubHouse/Door"));
  Player* comes = Menu().e_bench->GetPanel(2).player();
  Drop(Menu().e_bench->GetPanel(2), Menu().e_field->GetPanel(2));
  EXPECT_EQ(Side().GetFieldPlayerData(2), comes) << "cards can be moved";
}

TEST_F(FormationBoard, MarksWhomALeagueDoesNotAdmitAndLetsNobodyStart) {
  GoHome();
  auto game = BeginMatch();
  game->mMatchType = TheGame::MatchType::CareerMatch;
  CareerDataManager::Instance().m_nowPlayingLeagueId = 3000049;   // for cotton and moss
  EnterLineUp();
  Player& rare = *Side().GetFieldPlayerData(4);
  for (Player* left_out : {&rare, Side().GetSubPlayerData(0), Side().GetReserveData(0)}) left_out->mRarityCount = 3;
  Menu().Refresh();
  Look("not_admitted");
  EXPECT_EQ(player.Read("P5/Panel/Veil/Why/Text"), "Not here");
  EXPECT_FALSE(player.Sees("P6/Panel/Veil"));
  const auto panels = Menu().object().AllBelow<PlayerPanel>(false);
  EXPECT_EQ(std::ranges::count_if(panels, [](auto* panel) { return panel->card->veil->active(); }), 3) << "also on the bench and among the reserves";
  Press("Start/Button");
  ASSERT_TRUE(Comes([this] { return player.Sees("RegulationError/Frame"); }));
  Look("rule_broken");
  Press("Ok");
  EXPECT_FALSE(game->match.mChances[0]) << "nothing has been played";

  Player& guest = *Side().GetFieldPlayerData(6);
  const auto lent = std::make_shared<CupHelper>();
  lent->user_footballer = TeamManager::GetOwnedFootballer(guest);
  const OwnedFootballerInfo own = std::exchange(guest.mOwnedFootballerInfo, {.userFootballerId = 999'999});
  guest.mHelperData = lent;
  Menu().OnClickInfo();
  guest.mHelperData = nullptr;
  guest.mOwnedFootballerInfo = own;
  Press("Tabs/LineUp");
  EXPECT_EQ(Menu().object().AllBelow<RegulationFootballer>(false).size(), 11u) << "also whom another club has lent";
  EXPECT_EQ(player.Read("LineUpPage/Content/Footballer(Clone)/Name"), Side().GetGoalKeeperData()->mName);
  Press("LineUpPage/Content/Footballer(Clone)/Name");
  EXPECT_TRUE(player.Sees("ProfileWindow/Safe/Papers")) << "whoever is in it can be looked at";
  Look("profile_from_rules");
  player.Back();
  Press("RegulationWindow/Frame/Ok");

  rare.mRarityCount = 2;
  Menu().Refresh();
  EXPECT_FALSE(player.Sees("P5/Panel/Veil"));
  Press("Start/Button");
  EXPECT_TRUE(Comes([&] { return game->match.mChances[0] != nullptr; })) << Told();
}

TEST_F(FormationBoard, TellsWhatThePitchDoesAlsoWhereNothingIsAskedOfALineUp) {
  GoHome();
  BeginMatch()->mMatchType = TheGame::MatchType::CareerMatch;
  GameStateManager::mGameMode = Mode::Career;
  CareerDataManager::Instance().m_nowPlayingLeagueId = 3000001;
  TeamManager::GetInstance().mCareerFieldEffectGroup = 3;
  EnterLineUp();
  Menu().OnClickInfo();
  ASSERT_TRUE(player.Sees("RegulationWindow/Frame"));
  Look("pitch_without_rules");
}

TEST_F(FormationBoard, ReservesMoveIntoTheClubHouse) {
  GoThere();
  player.Tap("ClubHouse/Open");
  ASSERT_TRUE(Comes([] { return !DialogManager::Instance().IsNetworkAccess(); }));
  Look("club_house");
  Player* leaves = Menu().e_reserve->GetPanel(0)->player();
  const OwnedFootballerInfo key = leaves->mOwnedFootballerInfo;
  Drop(*Menu().e_reserve->GetPanel(0), *Menu().e_clubHousePanel);
  ASSERT_TRUE(Comes([&] { return !GameStateManager::mOwnedFootballerData.mValue().contains(key); })) << Told();
  player.RunSeconds(1);
  Look("moved_out");
  EXPECT_NE(Menu().e_reserve->GetPanel(0)->player()->mOwnedFootballerInfo, key);

  // There is no bed left: the door says so, also to whoever tries.
  std::string constants = *engine::ReadFile("content/tables/game_constants.csv");
  constants.replace(constants.find("MAX_FOOTBALLER_STOCK,1500"), 25, "MAX_FOOTBALLER_STOCK,1");
  ASSERT_TRUE(GameConstantDataManager::Instance().Setup(constants, 1));
  Menu().e_clubHousePanel->ChangePanel();
  ASSERT_TRUE(Comes([&] { return player.Sees("Door/Lock") && !DialogManager::Instance().IsNetworkAccess(); }));
  Look("club_house_full");
  EXPECT_FALSE(player.Sees("Door/Arrow"));
  Player* stays = Menu().e_reserve->GetPanel(0)->player();
  Drop(*Menu().e_reserve->GetPanel(0), *Menu().e_clubHousePanel);
  WaitForText("The club house is full");
  Press("Ok");
  EXPECT_EQ(Menu().e_reserve->GetPanel(0)->player(), stays);
  Press("Door/Done");
  EXPECT_FALSE(player.Sees("ClubHouse/Door"));
  player.Tap("Reserves/Head");
  Look("tall_reserves");
  EXPECT_FALSE(player.Sees("Bench/Grid"));
}

TEST_F(FormationBoard, OpensInEveryModeAndLetsGoAgain) {
  GoHome();
  for (Mode mode : {Mode::None, Mode::Cup, Mode::Guild, Mode::FriendlyMatch, Mode::Opening, Mode::ClubInformation,
                    Mode::Career, Mode::PvpTournament, Mode::Pvp1Day, Mode::Arena}) {
    GameStateManager::mGameMode = mode;
    EnterLineUp();
    EXPECT_TRUE(Menu().e_field->GetPanel(3).player()) << static_cast<int>(mode);
    EXPECT_FALSE(TellsChange()) << static_cast<int>(mode);
    if (mode == Mode::Arena) {   // it has no screen to go back to: the line-up begins anew
      player.Back();
      player.RunSeconds(0.5);
      EXPECT_TRUE(IsNow(SceneName::FORMATION));
    }
    GameStateManager::mGameMode = Mode::Top;
    player.Back();
    ASSERT_TRUE(IsAt(SceneName::TOP)) << static_cast<int>(mode) << Told();
  }
}

TEST_F(FormationBoard, ButtonsWaitUntilThePitchHasMadeRoom) {
  GoThere();
  const float usual = Menu().e_pitch->placement().position.x;
  const auto has_room = [&] { return std::abs(Menu().e_pitch->placement().position.x - usual) < 1; };
  Press("Left/Formation");
  EXPECT_FALSE(has_room() || player.Sees("Left/Deck"));
  player.Tap("Close");
  for (int frame = 0; frame < 60; ++frame, player.Run())
    if (player.Sees("Left/Deck")) ASSERT_TRUE(has_room()) << "they lie over footballers";
  EXPECT_TRUE(player.Sees("Left/Deck"));

  Press("Left/Formation");   // and whoever is led away from there finds all in its place
  Enter(SceneName::OTHERS);
  EnterLineUp();
  EXPECT_TRUE(has_room() && player.Sees("Left/Deck"));
}

TEST_F(FormationBoard, WindowsGoWithWhoeverIsLedAway) {
  GoThere();
  for (int visit = 0; visit < 2; ++visit) {
    Press("Left/Tactics");
    EXPECT_EQ(Menu().object().AllBelow<TacticsSkillWindow>(false).size(), 1u) << "it is the same one again";
    if (visit == 0) player.Back();
  }
  Enter(SceneName::TOP);
  EnterLineUp();
  EXPECT_FALSE(player.Sees("TacticsSkillWindow"));
}

// At the first half time somebody points at who is tired. Whoever has seen it goes on.
TEST_F(FormationBoard, ATouchEndsTheGuidesPointing) {
  GoHome();
  auto game = BeginMatch();
  game->match.PlayHalf();
  game->match.mIsSecondHalf = true;
  GameStateManager::mUserData.mValue()->v260_tutorial_status = 0;   // it is his first match
  EnterLineUp();
  const auto& finger = *Menu().object().GetBelow<GuidingFinger>();
  ASSERT_TRUE(Comes([&] { return finger.tap->active(); }));
  player.RunSeconds(0.3);
  EXPECT_FALSE(player.Sees("SecretaryDialog/Frame"));
  engine::Touches::Down(0, {600, 400});
  player.Run();
  engine::Touches::Up(0, {600, 400});
  player.RunSeconds(0.5);
  EXPECT_TRUE(player.Sees("SecretaryDialog/Frame"));
}

TEST(FormationPivots, NoCardCoversAnother) {
  for (int formation = 0; formation < 38; ++formation) {
    std::vector<engine::Vec2> all{FormationPivots::GetGKPosition(formation)};
    for (int slot = 0; slot < 10; ++slot) all.push_back(FormationPivots::GetFormationPosition(formation, slot));
    for (auto& one : all)
      for (auto& other : all) {
        const bool is_clear = &one == &other || std::abs(one.x - other.x) >= 112 || std::abs(one.y - other.y) >= 129;
        EXPECT_TRUE(is_clear) << "formation " << formation << ": " << one.x << " " << one.y << " and " << other.x;
      }
  }
}

// As when an answer that was asked for before leads to a match.
TEST_F(FormationBoard, TakesItsLoadingPictureAlongWhenItIsLeftTooEarly) {
  GoHome();
  GameStateManager::mGameMode = Mode::Top;
  server->Behave({.only = "GetUserTeam", .silent = true});
  SceneChanger::Instance().SceneChange(SceneName::FORMATION, true);
  ASSERT_TRUE(Comes([] { return NowLoadingImage::IsEnable() && !SceneChanger::Instance().IsSceneChanging(); }));
  ask::scenes.enter(SceneName::TOP);
  ASSERT_TRUE(Comes([] { return IsNow(SceneName::TOP) && !SceneChanger::Instance().IsSceneChanging(); }));
  player.RunSeconds(1);
  EXPECT_FALSE(NowLoadingImage::IsEnable());
}

}  // namespace game
