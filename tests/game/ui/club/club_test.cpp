// Clubs and their pages: the own one to be changed, others to be visited, and the first dressing of a new one.
#include "engine/ui/input_field.h"
#include "game/net/legacy/requests/user.h"
#include "game/net/legacy/status_code.h"
#include "game/scenes/formation/formation_edit_menu.h"
#include "game/session/team_manager.h"
#include "game/ui/club/club_information.h"
#include "game/ui/club/customization.h"
#include "game/ui/footballers/player_list_view.h"
#include "game/ui/items/wardrobe.h"
#include "game/ui/kit/club_colors.h"
#include "proto/user.pb.h"
#include "tests/game/scenes/grown_club.h"
#include "tests/server/phone.h"

namespace game {
namespace {

struct ClubPage : GrownClub {
  const UserData& Club() { return *GameStateManager::mUserData.mValue(); }
  void Press(const std::string& button) {
    if (HasFatalFailure()) return;
    ASSERT_TRUE(Comes([&] { return player.Sees(button) && !ask::waiting.is_busy(); })) << button << " / " << Told();
    player.RunSeconds(0.4);
    player.Tap(button);
    player.Run(2);
  }
  void Write(const std::string& field, const std::string& text) {
    Press(field);
    auto& input = *player.Find(field).Get<engine::InputField>();
    input.SetText("");
    player.Type(text);
    input.EndEdit();
    player.Run(2);
  }
  bool Toast(const std::string& part) {
    return player.Sees("Toasts/Toast") && player.Read("Toasts/Toast").find(part) != std::string::npos;
  }
  void OpenOwn() {
    GoHome();
    Press("Safe/Emblem/Picture");
    ASSERT_TRUE(Comes([this] { return player.Sees("ClubInformation"); })) << Told();
    player.RunSeconds(0.5);
  }
};

TEST_F(ClubPage, LendsWhomThePlayerChooses) {
  GoHome();
  UnlockContentStageManager::mAnnounced = 6;
  server->RaiseClubs(4);   // cups are open to it
  Sent(std::make_shared<MessageGetBadge>(0));
  Press("Safe/Emblem/Picture");
  Press("Basic/Helper");
  ASSERT_TRUE(Comes([this] { return player.Sees("HelperWindow"); })) << Told();
  Look("club_helper");
  Press("Squad/Sort");
  Look("club_helper_sort");
  player.Tap("SortManager/Safe/Ok");   // a finger finds it
  player.RunSeconds(0.5);
  Press("Squad/Sort");
  Press("HelperWindow/Header/Safe/Title");
  EXPECT_FALSE(player.Sees("SortManager")) << "the way back leads to the list first";
  EXPECT_TRUE(player.Sees("HelperWindow"));
  const auto helper = [this] { return player.Read("Basic/Helper/Content/Name"); };
  player.Back();
  player.RunSeconds(0.5);
  auto& shown = SaveDataManager::Data().m_PlayerSortSettingPlayerList.mLineupFilter;
  shown = PlayerSort::Define::ELineupFilter::ReservePlayer;   // he who helps isn't one
  Press("Basic/Helper");
  Press("HelperWindow/Foot/Safe/OK");
  EXPECT_TRUE(Toast("Choose"));
  player.Back();
  player.RunSeconds(0.5);
  shown = PlayerSort::Define::ELineupFilter::All;
  const std::string before = helper();
  Press("Basic/Helper");
  Press("HelperWindow/Foot/Safe/OK");
  EXPECT_TRUE(Toast("helping already"));
  const int card = Club().helper_pc_footballer_id;
  for (auto& [key, one] : GameStateManager::mOwnedFootballerData.mValue())
    if (one->footballer_id != card) engine::FindComponent<PlayerListView>()->Choose(key);
  Press("HelperWindow/Foot/Safe/OK");
  ASSERT_TRUE(Comes([&] { return Club().helper_pc_footballer_id != card; })) << Told();
  player.RunSeconds(0.5);
  EXPECT_NE(helper(), before);
  Look("club_new_helper");
}

TEST_F(ClubPage, KeepsWhatThePlayerChanges) {
  OpenOwn();
  Look("club_info");
  Write("Basic/Name", "Tea🫖 Urn City");
  ASSERT_TRUE(Comes([&] { return Club().club_name == "Tea Urn City"; })) << Told();
  Write("Basic/Short", "ab-9z");
  ASSERT_TRUE(Comes([&] { return Club().short_club_name == "AB9"; })) << Told();
  Write("Basic/Name", "___");
  WaitForText("too quiet");
  Press("MessageDialog/Frame/Buttons/Ok");

  Press("Basic/Title");
  ASSERT_TRUE(Comes([this] { return player.Sees("Titles/Frame"); })) << Told();
  Look("club_titles");
  Press("Early risers");
  ASSERT_TRUE(Comes([&] { return Club().nickname_id == 2; })) << Told();
  Press("Basic/Greeting");
  Look("club_greetings");
  player.Back();
  player.Run(2);
  EXPECT_TRUE(player.Sees("ClubInformation")) << "only the list has closed";
  Press("Basic/Greeting");
  Press("May the better socks win.");
  ASSERT_TRUE(Comes([&] { return Club().club_phrase_id == 5; })) << Told();

  const int before = *Club().emblem_item_id;
  Press("Basic/Emblem");
  ASSERT_TRUE(Comes([this] { return player.Sees("ClubDesign"); })) << Told();
  player.Back();
  ASSERT_TRUE(Comes([this] { return !player.Sees("ClubDesign"); }));
  EXPECT_EQ(Club().emblem_item_id, before);
  Press("Basic/Emblem");
  ASSERT_TRUE(Comes([this] { return player.Sees("ClubDesign"); })) << Told();
  Look("club_design_emblem");
  engine::FindComponent<EmblemPanelManager>()->Choose(6002);
  Press("ClubDesign/Safe/OK");
  ASSERT_TRUE(Comes([&] { return Club().emblem_item_id == 6002; })) << Told();

  Press("Basic/More");
  Look("club_info_kit");
  Press("Own/Shorts");
  ASSERT_TRUE(Comes([this] { return player.Sees("ClubDesign"); })) << Told();
  Look("club_design_choice");
  player.Back();
  player.RunSeconds(0.5);
  const auto scarf = [] { return engine::FindComponent<ClubInformation>()->scarf->colors().first; };
  const auto blue = scarf();
  Press("Own/Shirt");
  ASSERT_TRUE(Comes([this] { return player.Sees("ClubDesign"); })) << Told();
  engine::FindComponent<UniformPanelManager>()->Choose(51000);
  Press("ClubDesign/Safe/OK");
  ASSERT_TRUE(Comes([&] { return !(scarf() == blue); })) << "the scarf follows the shirt";
  Look("club_new_shirt");
  player.Back();
  player.RunSeconds(0.5);
  EXPECT_FALSE(ClubInformation::IsInstance());

  player.Restart();
  OpenGame();
  tour.GoToClub();
  EXPECT_EQ(Club().club_name, "Tea Urn City");
  EXPECT_EQ(Club().short_club_name, "AB9");
  EXPECT_EQ(Club().nickname_id, 2);
  EXPECT_EQ(Club().club_phrase_id, 5);
  EXPECT_EQ(Club().emblem_item_id, 6002);
}

// Whatever the server refuses, the page shows what is true and takes the next press.
TEST_F(ClubPage, GoesOnAfterEachRefusal) {
  OpenOwn();
  const auto refuse = [this](const std::string& call) { server->Behave({.only = call, .refuse = ResultCode::UnknownError}); };
  const auto hear = [this] {   // what it says, and press OK
    ASSERT_TRUE(Comes([] { return ask::dialogs.is_open(); }));
    player.RunSeconds(0.5);
    DialogManager::Instance().AllClose();
    player.RunSeconds(0.5);
  };
  refuse("SaveUser");
  Write("Basic/Name", "Tea Urn City");
  hear();
  EXPECT_EQ(player.Read("Basic/Name/View"), Club().club_name);
  Press("Basic/Greeting");
  Press("May the better socks win.");
  hear();
  EXPECT_FALSE(Club().club_phrase_id.value_or(0));
  refuse("GetUserItemStacks");
  Press("Basic/Emblem");
  hear();
  refuse("get_user_nicknames");
  Press("Basic/Title");
  hear();
  server->Behave({});
  Press("Basic/Title");
  Press("Early risers");
  ASSERT_TRUE(Comes([&] { return Club().nickname_id == 2; })) << Told();
  EXPECT_EQ(player.Read("Basic/Title/Words"), "Early risers");
}

TEST_F(ClubPage, LeadsToAnotherClubsLineUpAndBack) {
  server::Phone rival(*server, "a rival's phone");
  rival.Found();
  GoHome();
  for (int club : {rival.user, 7}) {   // and one of the tables
    SCOPED_TRACE(club);
    ask::club.open_other(club);
    ASSERT_TRUE(Comes([this] { return player.Sees("ClubInformation"); })) << Told();
    Look("club_other_" + std::to_string(club));
    EXPECT_FALSE(player.Sees("Own/Counts") || player.Sees("Basic/More"));
    if (club == 7) EXPECT_EQ(player.Read("Facts/Hometown/Value"), "–") << "clubs of the tables have none";
    const std::string line_up = "ClubInformation/Window/Frame/List/Content/Basic/LineUp";
    if (club == rival.user) {
      server->Behave({.only = "get_user_team", .refuse = ResultCode(Network::StatusCode::USER_NOT_FOUND)});
      Press(line_up);
      EXPECT_TRUE(Comes([this] { return Toast("gone"); }));
      server->Behave({});
    }
    Press(line_up);
    ASSERT_TRUE(IsAt(SceneName::FORMATION)) << Told();
    EXPECT_EQ(engine::FindComponent<FormationEditMenu>()->type(), FormationMenu::Type::SURVEY);
    Look("club_other_line_up_" + std::to_string(club));
    EXPECT_FALSE(player.Sees("ClubInformation/Window"));
    ask::club.open_other(8);
    EXPECT_TRUE(Comes([&] { return Toast("Leave this line-up"); })) << "the chat is at hand there, too";
    player.Back();
    ASSERT_TRUE(IsAt(SceneName::TOP)) << Told();
    ASSERT_TRUE(Comes([this] { return player.Sees("ClubInformation/Window"); }));
    EXPECT_FALSE(TeamManager::GetInstance().mOpposingTeam || TeamManager::mOtherClubInfo);
    player.RunSeconds(0.5);
    player.Back();
    player.RunSeconds(0.5);
    EXPECT_FALSE(player.Sees("ClubInformation"));
  }
  ask::club.open_other(99999);
  EXPECT_TRUE(Comes([this] { return Toast("gone"); }));
}

// The chat leads to clubs from everywhere, also at half time.
TEST_F(ClubPage, LeavesAnOpenLineUpAlone) {
  const char* line_up = "ClubInformation/Window/Frame/List/Content/Basic/LineUp";
  const auto open = [this] {
    ask::club.open_other(7);
    ASSERT_TRUE(Comes([this] { return player.Sees("ClubInformation/Window"); })) << Told();
  };
  GoHome();
  Enter(SceneName::FORMATION);
  open();
  Press(line_up);
  EXPECT_TRUE(Comes([&] { return Toast("Leave this line-up"); }));
  EXPECT_FALSE(TeamManager::GetInstance().mOpposingTeam || TeamManager::mOtherClubInfo);
  player.Back();
  player.RunSeconds(0.5);

  Enter(SceneName::PLAYER_LIST);
  open();
  Press(line_up);
  ASSERT_TRUE(IsAt(SceneName::FORMATION)) << Told();
  player.Back();
  ASSERT_TRUE(IsAt(SceneName::PLAYER_LIST)) << Told();
  EXPECT_TRUE(Comes([this] { return player.Sees("ClubInformation/Window"); })) << "also over the footballers";
}

TEST_F(ClubPage, DressesANewClubOnceTheServerHasItsLook) {
  GoHome();
  MenuCommon::Instance().SetActive(false);   // a registration has none
  const UserData before = Club();
  const auto choosing = ClubCustomization::Open();
  player.RunSeconds(1);
  ASSERT_TRUE(Comes([] { return !RpcCall::UnderWay(); }));   // it has the club's things
  Look("club_design");
  Press("Cards/Kit");
  ASSERT_TRUE(Comes([this] { return player.Sees("ClubDesign"); })) << Told();
  engine::FindComponent<UniformPanelManager>()->Choose(51000);
  Look("club_design_tried_on");
  Press("ClubDesign/Safe/OK");
  EXPECT_EQ(Club().field_uniform_items, before.field_uniform_items) << "nothing is saved yet";
  server->Behave({.only = "SaveUser", .refuse = ResultCode::UnknownError});
  Press("ClubCustomization/Safe/Next");
  WaitForText("didn’t reach");
  EXPECT_TRUE(choosing.running());
  server->Behave({});
  Press("MessageDialog/Frame/Buttons/Yes");
  ASSERT_TRUE(Comes([&] { return choosing.finished(); })) << Told();
  EXPECT_NE(Club().field_uniform_items, before.field_uniform_items);
}

}  // namespace
}  // namespace game
