#include "game/app/match/tournament_reports.h"

#include <grpcpp/grpcpp.h>

#include "game/app/match/the_game.h"
#include "game/save/save_data.h"
#include "proto/big_pvp.grpc.pb.h"
#include "proto/pvp.grpc.pb.h"
#include "server/rival_decks.h"
#include "tests/game/net/peer.h"
#include "tests/game/team/sides.h"
#include "tests/support/errors.h"
#include "tests/support/real_tables.h"

namespace game {

static grpc::Status Done(auto* reply) {
  reply->mutable_common()->mutable_response_data();
  return grpc::Status::OK;
}
struct WeekOfTests : pvp::PvPService::Service {
  pvp::GetPvpMatchOpponentResponse opponent;
  pvp::StartPvpMatchRequest started;
  pvp::SavePvpMatchRequest saved;
  grpc::Status GetPvpMatchOpponent(grpc::ServerContext*, const pvp::GetPvpMatchOpponentRequest*,
                                   pvp::GetPvpMatchOpponentResponse* reply) override {
    *reply = opponent;
    return Done(reply);
  }
  grpc::Status StartPvpMatch(grpc::ServerContext*, const pvp::StartPvpMatchRequest* ask, pvp::StartPvpMatchResponse* reply) override {
    started = *ask;
    return Done(reply);
  }
  grpc::Status SavePvpMatch(grpc::ServerContext*, const pvp::SavePvpMatchRequest* ask, pvp::SavePvpMatchResponse* reply) override {
    saved = *ask;
    reply->mutable_current_pvp_result()->set_win(4);
    return Done(reply);
  }
};
struct DayOfTests : big_pvp::BigPvPService::Service {
  pvp::SavePvpMatchRequest saved;
  grpc::Status StartBigPvpMatch(grpc::ServerContext*, const pvp::StartPvpMatchRequest*, pvp::StartPvpMatchResponse* reply) override {
    return Done(reply);
  }
  grpc::Status SaveBigPvpMatch(grpc::ServerContext*, const pvp::SavePvpMatchRequest* ask, big_pvp::SaveBigPvpMatchResponse* reply) override {
    saved = *ask;
    return Done(reply);
  }
};

struct TournamentMatches : testing_net::ClientTest {
  WeekOfTests week;
  DayOfTests day;
  testing_net::Peer peer{{&week, &day}};
  std::shared_ptr<TheGame> game;

  void SetUp() override {
    ClientTest::SetUp();
    ConnectTo(peer.host());
    testing_support::SetUpTables({"game_constants", "pvp_exp", "pc_footballers", "footballer_levels", "limit_breaks", "items"});
    TheGame::show_half = [](TheGame& game) { game.EndOfScenes(); };
    TheGame::prepare_half = nullptr;
    TheGame::drop_half = nullptr;
  }
  void TearDown() override {
    TheGame::End();
    GameStateManager::mGameMode = GameStateManager::GameMode::None;
    ClientTest::TearDown();
  }
  void Begin(GameStateManager::GameMode mode) {
    GameStateManager::mGameMode = mode;
    GameStateManager::mCurrentPvpTournamentData.mTransactionKey = "key";
    GameStateManager::mCurrentPvpTournamentData.mSelectCupScheId = 27001;
    game = TheGame::Begin(testing_team::MakeSide(), testing_team::MakeSide(6), 5);
    TournamentReports::Prepare(*game);
  }
  void Play() {
    const auto half = game->StartGame();
    RunFrames([&] { return !half.running(); });
  }
};

TEST_F(TournamentMatches, AreToldHalfByHalfAndTeachEverybodyTheSame) {
  Begin(GameStateManager::GameMode::PvpTournament);
  Play();
  EXPECT_EQ(week.started.transaction_key(), "key");
  EXPECT_EQ(week.started.target_schedule_value(), 27001);
  EXPECT_GT(week.started.team_strength(), 0);
  EXPECT_TRUE(week.started.has_user_footballer_id_keeper());
  Play();
  ASSERT_TRUE(game->IsOver());
  EXPECT_EQ(week.saved.scene_results_size(), 5);
  EXPECT_EQ(week.saved.user_rating_footballers_size(), 19);
  EXPECT_EQ(week.saved.opponent_rating_footballers_size(), 11);
  ASSERT_EQ(week.saved.experiences_size(), 18);
  for (auto& gained : week.saved.experiences()) EXPECT_EQ(gained.experience(), week.saved.experiences(0).experience());
  EXPECT_GE(week.saved.experiences(0).experience(), 100);
  EXPECT_EQ(GameStateManager::mCurrentPvpTournamentData.GetCurrentMyWin(), 4);
}

TEST_F(TournamentMatches, OfASingleDayAreRememberedAndGivenUpWithoutASecondHalf) {
  SaveDataManager::Data().mPlayedPvp1DayIds.clear();
  Begin(GameStateManager::GameMode::Pvp1Day);
  Play();
  EXPECT_EQ(SaveDataManager::Data().mPlayedPvp1DayIds, std::vector{27001});
  const auto end = game->GiveUp();
  RunFrames([&] { return !end.running(); });
  EXPECT_TRUE(game->IsOver());
  EXPECT_EQ(day.saved.transaction_key(), "key");
  EXPECT_GT(day.saved.opponent_score(), day.saved.user_score());
  EXPECT_EQ(day.saved.scene_results_size() + day.saved.experiences_size(), 0);
}

TEST_F(TournamentMatches, HaveNoOpponentWhoCannotPlay) {
  const auto club = server::Tables("content").Get<NpcClubData>("npc_clubs", 1);
  const auto deck = server::MakeRivalDeck(testing_team::RealRules(), *club, {.strength = 7000});
  const auto ask = [&](const auto& change) {
    week.opponent.Clear();
    *week.opponent.mutable_pvp_opponent()->mutable_user_team_dummy() = deck;
    change(week.opponent);
    auto call = std::make_shared<GetPvpMatchOpponentApiRequester>(27001);
    RunFrames(AskQuietly(call));
    return call;
  };
  const auto sound = ask([](auto&) {});
  ASSERT_TRUE(sound->mIsSuccess);
  EXPECT_EQ(sound->mOpponent->userFootballers.size(), 11u);
  EXPECT_FALSE(sound->mOpponent->GetSubPlayerData(0));
  EXPECT_FALSE(ask([](auto& reply) { reply.mutable_pvp_opponent()->mutable_user_team_dummy()->clear_user_footballer_id_keeper(); })->mIsSuccess);
  EXPECT_FALSE(ask([&](auto& reply) {
    *reply.mutable_pvp_opponent()->mutable_user_team_dummy()->mutable_user_footballer_id2() = deck.user_footballer_id1();
  })->mIsSuccess) << "somebody stands there twice";
  const auto nobody = ask([](auto& reply) { reply.clear_pvp_opponent(); });
  EXPECT_TRUE(nobody->mIsSuccess && !nobody->mOpponent) << "all matches are over";
  EXPECT_EQ(testing_support::TakeErrors().size(), 2) << "both say why";
}

}  // namespace game
