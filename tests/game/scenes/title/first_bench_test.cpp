// A club whose footballers have nearly all gone to the club house.
#include "game/net/team_requesters.h"
#include "proto/footballer.pb.h"
#include "proto/team.pb.h"
#include "server/decks.h"
#include "tests/game/scenes/change_club.h"
#include "tests/game/scenes/grown_club.h"

namespace game {

struct FirstBench : GrownClub {
  static size_t Sitting() {
    const auto deck = GameStateManager::GetTeamData(1);
    return deck ? std::ranges::count_if(deck->subPlayers, [](auto& one) { return one.userFootballerId != 0; }) : 0;
  }
  void LeaveTheElevenAlone() {
    ChangeClub(*this, [](server::Call& call) {
      team::UserTeam deck = server::ReadDecks(call)[0];
      deck.clear_user_footballer_id_bench1(), deck.clear_user_footballer_id_bench2(), deck.clear_user_footballer_id_bench3();
      deck.clear_user_footballer_id_bench4(), deck.clear_user_footballer_id_bench5(), deck.clear_user_footballer_id_bench6();
      deck.clear_user_footballer_id_bench7();
      server::WriteDeck(call, deck);
      std::string eleven = "0";
      for (auto& one : GameStateManager::GetTeamData(1)->PlayersOnThePitch())
        eleven += "," + std::to_string(one.userFootballerId);
      call.db.Run("UPDATE footballers SET in_club_house = id NOT IN (" + eleven + ")");
    });
  }
  void Start() {
    GameStateManager::GotoTitle(false);
    ASSERT_TRUE(Comes([this] { return GameStateManager::mTitleScene && Title().IsTapStartButtonEnable(); }));
    player.RunSeconds(0.5);
    tour.PressStart();
    ASSERT_TRUE(IsAt(SceneName::TOP)) << Told();
  }
};

TEST_F(FirstBench, IsFilledWhereAClubHasTooFew) {
  GoHome();
  LeaveTheElevenAlone();
  Start();
  ASSERT_TRUE(Comes([] { return Sitting() == 7; })) << Sitting();
  ASSERT_TRUE(Comes([this] {   // and the server knows
    const auto told = Sent(std::make_shared<GetUserTeamApiRequester>());
    return told->mUserFootballers.size() == 18 && told->mUserTeams.at(0).user_footballer_id_bench7;
  }));
}

TEST_F(FirstBench, KeepsNobodyWaitingWhereTheServerSaysNothing) {
  GoHome();
  LeaveTheElevenAlone();
  server->Behave({.only = "add_user_footballer", .refuse = ResultCode::UnknownError});
  Start();
  EXPECT_EQ(Told(), "");
  ASSERT_TRUE(Comes([] { return LoginBonusManager::Close(), RestsAtHome(); })) << Told();   // its first card may be there
  EXPECT_EQ(Sitting(), 0u);
}

}  // namespace game
