// The squad's screen, from home and back. With PICTURES=/some/folder its pictures stay there.
#include "engine/ui/button.h"
#include "engine/ui/touch.h"
#include "game/data/constants.h"
#include "game/models/owned_footballer_data.h"
#include "game/net/legacy/requests/user.h"
#include "game/net/team_requesters.h"
#include "game/session/team_manager.h"
#include "game/ui/footballers/player_panel_base.h"
#include "proto/footballer.pb.h"
#include "server/clubs.h"
#include "server/decks.h"
#include "server/rewards.h"
#include "tests/game/scenes/change_club.h"
#include "tests/game/scenes/grown_club.h"

namespace game {

struct Squad : GrownClub {
  // The squad is asked for, and its answer comes when the server behaves again.
  void HoldBackAnswer() { server->Behave({.only = "GetUserTeam", .late_ms = 300'000}); }
  size_t SquadSize() { return GameStateManager::mOwnedFootballerData.mValue().size(); }
  std::string Count() { return player.Read("Count/Row/Number"); }
  void Open() {
    Enter(SceneName::PLAYER_LIST);
    ASSERT_TRUE(Comes([this] { return player.Sees("Content/Panel"); }));
    player.RunSeconds(0.5);   // until one can touch it
  }
  void Choose(const std::string& button) {
    ASSERT_TRUE(Comes([] { return !ask::waiting.is_busy(); }));
    player.Tap(button);
    player.RunSeconds(0.3);
  }
};

TEST_F(Squad, KeepsHowItWasSorted) {
  GoHome();
  Open();
  EXPECT_EQ(Count(), std::to_string(SquadSize()));
  Look("footballers");
  player.Hold("Content/Panel", 0.8);
  Look("profile_of_the_squad");
  player.Back();
  player.RunSeconds(1);
  Choose("Safe/Sort");
  Look("sort_filter_start");
  Choose("Pitch/CF");
  Choose("FilterPage/Rarity");
  Look("sort_filter");
  Choose("Tabs/Sort");
  Choose("SortPage/Down");
  Look("sort_keys");
  Choose("Ok");
  EXPECT_LT(std::stoi(Count()), int(SquadSize()));
  Look("footballers_sorted");
  player.Back();
  ASSERT_TRUE(IsAt(SceneName::TOP));
  SaveDataManager::Load();
  Open();
  EXPECT_LT(std::stoi(Count()), int(SquadSize())) << "also after a restart";
}

TEST_F(Squad, FillsALongPhoneFromTheFirst) {
  engine::Screen::Resize(2400, 1080);
  GoHome();
  Open();
  const auto& list = player.Find("Safe/List");
  float rightmost = 0, wide = 0;
  for (auto* panel : list.AllBelow<PlayerPanelBase>(false)) {
    const float left = engine::Touches::ToLocal(list, engine::Touches::ToPixel(panel->object(), {})).x;
    rightmost = std::max(rightmost, left + panel->object().LocalRect().right());
    wide = panel->object().RectSize().x;
  }
  EXPECT_GT(rightmost + wide, list.LocalRect().right()) << "there is room for another one";
  Look("squad_on_a_long_phone");
}

TEST_F(Squad, SaysWhyAListIsEmpty) {
  GoHome();
  ChangeClub(*this, [](server::Call& call) {   // everybody else has a place in the line-up
    for (auto& one : server::ReadSquad(call))
      if (!server::IsInDeck(call, one.id())) call.db.Run("DELETE FROM footballers WHERE id = ?", one.id());
  });
  Open();
  const auto words = [this] { return player.Sees("List/Nobody") ? player.Read("List/Nobody") : ""; };
  Choose("Right/Reserves");
  EXPECT_EQ(words(), "Nobody here at the moment.");
  Look("no_reserves");
  Choose("Right/ClubHouse");
  EXPECT_TRUE(Comes([&] { return words().starts_with("Nobody is staying here."); }));
  Choose("Right/Reserves");
  Choose("Safe/Sort");
  Choose("Pitch/CF");
  Choose("Ok");
  EXPECT_EQ(words(), "Nobody fits. Try fewer filters.");
}

TEST_F(Squad, TellsWhoHasWokenUp) {
  GoHome();
  ChangeClub(*this, [](server::Call& call) {
    call.db.Run("UPDATE footballers SET awake_level = 2, ability_bonus_point = 9, limit_break = 4 WHERE user_id = ? AND id % 2 = 0", call.user);
  });
  Open();
  ASSERT_TRUE(Comes([this] { return player.Sees("Content/Panel/Marks/Awake"); }));
  Look("footballers_awake");
  EXPECT_EQ(player.Read("Content/Panel/Marks/Awake"), "+2");
}

TEST_F(Squad, SendsReservesIntoTheClubHouseAndCallsThemBack) {
  GoHome();
  Open();
  const size_t all = SquadSize();
  Choose("Right/Reserves");
  Look("footballers_reserves");
  ASSERT_TRUE(player.Sees("Content/Panel"));
  Choose("Content/Panel");
  Look("footballers_chosen");
  Choose("Right/Move");
  ASSERT_TRUE(Comes([&] { return SquadSize() == all - 1; }));
  player.Back();
  ASSERT_TRUE(IsAt(SceneName::TOP));
  GameStateManager::mOwnedFootballerData.ClearData();   // only the server knows
  Open();
  Choose("Right/All");
  EXPECT_EQ(Count(), std::to_string(all - 1));
  SaveDataManager::Data().m_TutorialEventData.ResetFirstFlag("clubhouse_guide_end");
  Choose("Right/ClubHouse");
  ASSERT_TRUE(Comes([this] { return player.Sees("SimpleTutorialDialog/Frame/Next"); })) << "it explains itself once";
  ASSERT_TRUE(Comes([this] { return !player.Sees("SimpleTutorialDialog") && Count() == "1" && !ask::waiting.is_busy(); }));
  player.RunSeconds(0.3);
  Look("club_house");
  player.Hold("Content/Panel", 0.8);
  EXPECT_TRUE(player.Sees("ProfileWindow/Growth")) << "he grows there, too";
  Choose("Signs/Lock");
  ASSERT_TRUE(Comes([] { return !ask::waiting.is_busy(); }));
  player.Back();
  player.RunSeconds(0.5);
  Choose("Content/Panel");
  Choose("Right/Move");
  ASSERT_TRUE(Comes([&] { return SquadSize() == all; }));
  const auto& squad = GameStateManager::mOwnedFootballerData.mValue();
  EXPECT_EQ(std::ranges::count_if(squad, [](auto& one) { return one.second->IsProtect(); }), 1) << "he comes as he is now";
  ASSERT_TRUE(Comes([this] { return player.Sees("Nobody"); }));
  Look("club_house_empty");
}

TEST_F(Squad, StaysWhereItWasScrolledToWhenTheServerAnswers) {
  GoHome();
  HoldBackAnswer();
  Open();
  player.Drag("Content/Panel", engine::Vec2{0, 300});
  player.RunSeconds(1);
  const auto place = [this] { return player.Find("List/View/Content").placement().position.y; };
  const float before = place();
  ASSERT_GT(before, 100);
  ASSERT_TRUE(RpcCall::UnderWay());
  server->Behave({});
  ASSERT_TRUE(Comes([] { return !RpcCall::UnderWay(); }));
  player.RunSeconds(0.5);
  EXPECT_EQ(place(), before);
}

TEST_F(Squad, BelievesItsPlayerRatherThanAnOlderAnswer) {
  GoHome();
  const size_t all = SquadSize();
  HoldBackAnswer();
  Open();
  Choose("Right/Reserves");
  Choose("Content/Panel");
  Choose("Right/Move");
  ASSERT_TRUE(Comes([&] { return SquadSize() == all - 1; }));
  ASSERT_TRUE(RpcCall::UnderWay()) << "it was made before he left";
  server->Behave({});
  ASSERT_TRUE(Comes([] { return !RpcCall::UnderWay(); }));
  player.RunSeconds(0.5);
  EXPECT_EQ(SquadSize(), all - 1);
  EXPECT_EQ(Count(), "5");
}

TEST_F(Squad, ShowsWhatAProfileHasChangedAlsoWhenItsListCameMeanwhile) {
  GoHome();
  HoldBackAnswer();
  Open();
  player.Hold("Content/Panel", 0.8);
  ASSERT_TRUE(player.Sees("ProfileWindow"));
  ASSERT_TRUE(RpcCall::UnderWay());
  server->Behave({});
  ASSERT_TRUE(Comes([] { return !RpcCall::UnderWay(); }));
  Choose("Signs/Lock");
  ASSERT_TRUE(Comes([] { return !ask::waiting.is_busy(); }));
  player.Back();
  player.RunSeconds(0.5);
  EXPECT_TRUE(player.Sees("Content/Panel/Pin"));
}

// Another list of the squad, over this one.
struct SquadBelowHelpers : Squad {
  void OpenBoth(const std::function<void()>& between) {
    GoHome();
    UnlockContentStageManager::mAnnounced = 6;
    server->RaiseClubs(4);   // it may help in cups
    Sent(std::make_shared<MessageGetBadge>(0));
    Open();
    between();
    ask::club.open_own();   // as from the chat
    player.RunSeconds(0.5);
    Choose("Basic/Helper");
    ASSERT_TRUE(player.Sees("HelperWindow"));
  }
  void Close(int windows) {
    for (; windows > 0; --windows) player.Back(), player.RunSeconds(0.5);
  }
};

TEST_F(SquadBelowHelpers, ShowsWhatAProfileHasChangedThere) {
  OpenBoth([] {});
  player.Hold("HelperWindow/Safe/Squad/List/View/Content/Panel", 0.8);
  Choose("Signs/Lock");
  ASSERT_TRUE(Comes([] { return !ask::waiting.is_busy(); }));
  Close(3);
  ASSERT_FALSE(player.Sees("ClubInformation"));
  EXPECT_TRUE(player.Sees("Content/Panel/Pin"));
}

TEST_F(SquadBelowHelpers, HearsOfItsOwnCardsAgain) {
  OpenBoth([this] {
    Choose("Right/Reserves");
    Choose("Safe/Sort");    // which lies below all that follows
  });
  Close(2);
  Choose("Content/Panel");
  EXPECT_TRUE(player.Find("Right/Move").Get<engine::Button>()->interactable);
}

// A club that has been played for years has no free bed and no free place, but can still part with anybody.
TEST_F(Squad, SwapsWhereAllPlacesAreTaken) {
  GoHome();
  constexpr int kBeds = 2;
  ChangeClub(*this, [&](server::Call& call) {
    for (int card = 1400; server::FreePlaces(call) > 0; ++card) server::Sign(call, card, 1);
    for (int guest = 0; guest < kBeds; ++guest) server::Sign(call, 1300 + guest, 1);
  });
  std::string constants = *engine::ReadFile("content/tables/game_constants.csv");
  const std::string beds = "MAX_FOOTBALLER_STOCK,";
  constants.replace(constants.find(beds) + beds.size(), 4, std::to_string(kBeds));   // of 1500
  ASSERT_TRUE(GameConstantDataManager::Instance().Setup(constants, 1));
  Open();
  const auto names = [this] { return player.Read("Content/Panel/Name"); };
  const size_t all = SquadSize();
  Choose("Right/Reserves");
  const std::string goes = names();
  Choose("Content/Panel");
  WaitForText("The club house is full.");
  Look("swap_question");
  player.Tap("No");
  player.RunSeconds(0.5);
  Choose("Content/Panel");
  WaitForText("Swap " + goes);
  player.Tap("Yes");
  ASSERT_TRUE(Comes([&] { return player.Sees("List/Swap") && player.Sees("Content/Panel") && !ask::waiting.is_busy(); }));
  player.RunSeconds(0.5);
  Look("swap_choice");
  EXPECT_EQ(player.Read("List/Swap"), "Who comes back for " + goes + "?");
  const std::string comes = names();
  Choose("Content/Panel");
  ASSERT_TRUE(Comes([&] { return !player.Sees("List/Swap") && !ask::waiting.is_busy(); }));
  Look("swapped");
  EXPECT_EQ(player.Read("Toasts/Toast"), "Back: " + comes + ". Off to the club house: " + goes + ".");
  EXPECT_EQ(SquadSize(), all);
  EXPECT_EQ(Sent(std::make_shared<GetUserTeamApiRequester>())->mUserFootballers.size(), all);

  Choose("Content/Panel");   // and from there
  WaitForText("Your squad is full.");
  player.Tap("Yes");
  ASSERT_TRUE(Comes([&] { return player.Sees("List/Swap"); }));
  player.RunSeconds(0.5);
  Look("swap_back");
  player.Back();
  player.RunSeconds(0.5);
  EXPECT_FALSE(player.Sees("List/Swap")) << "he thinks better of it";
  EXPECT_EQ(SceneChanger::Instance().GetNowScene(), SceneName::PLAYER_LIST);
}

}  // namespace game
