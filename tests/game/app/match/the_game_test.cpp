#include "game/app/match/the_game.h"

#include <grpcpp/grpcpp.h>

#include <set>

#include "game/app/match/league_reports.h"
#include "game/data/constants.h"
#include "game/session/game_state_manager.h"
#include "proto/league.grpc.pb.h"
#include "tests/game/net/peer.h"
#include "tests/game/team/sides.h"

namespace game {

// The server of a league, which may have gone away.
struct LeagueOfTests : league::LeagueService::Service {
  grpc::Status status = grpc::Status::OK;
  std::vector<league::StartLeagueMatchRequest> starts;
  std::vector<league::SaveDummyLeagueMatchRequest> saves;
  std::vector<league::SaveLeagueMatchRequest> ends;
  template <class Ask, class Reply> grpc::Status Take(std::vector<Ask>& asked, const Ask* ask, Reply* reply) {
    asked.push_back(*ask);
    asked.back().clear_common();
    reply->mutable_common()->mutable_response_data();
    return status;
  }
  grpc::Status StartLeagueMatch(grpc::ServerContext*, const league::StartLeagueMatchRequest* ask,
                                league::StartLeagueMatchResponse* reply) override { return Take(starts, ask, reply); }
  grpc::Status SaveDummyLeagueMatch(grpc::ServerContext*, const league::SaveDummyLeagueMatchRequest* ask,
                                    league::SaveDummyLeagueMatchResponse* reply) override { return Take(saves, ask, reply); }
  grpc::Status SaveLeagueMatch(grpc::ServerContext*, const league::SaveLeagueMatchRequest* ask,
                               league::SaveLeagueMatchResponse* reply) override { return Take(ends, ask, reply); }
};

struct Matches : testing_net::ClientTest {
  LeagueOfTests server;
  testing_net::Peer peer{{&server}};
  std::shared_ptr<TheGame> game;

  void SetUp() override {
    ClientTest::SetUp();
    ConnectTo(peer.host());
    GameStateManager::mGameMode = GameStateManager::GameMode::Arena;   // halves are played here, whatever the tables say
    TheGame::show_half = [](TheGame& game) { game.EndOfScenes(); };
    TheGame::prepare_half = nullptr;
    TheGame::drop_half = nullptr;
    game = TheGame::Begin(testing_team::MakeSide(), testing_team::MakeSide(6), 5);
    game->reports = std::make_shared<LeagueReports>("key", LeagueOpponent{3000001, 1, 16}, std::nullopt);
  }
  void TearDown() override {
    TheGame::End();
    GameStateManager::mGameMode = GameStateManager::GameMode::None;
    ClientTest::TearDown();
  }
  TheGame::Answer Wait(engine::Task<TheGame::Answer> task) {
    auto answer = std::make_shared<TheGame::Answer>();
    auto keep = [](engine::Task<TheGame::Answer> task, std::shared_ptr<TheGame::Answer> answer) -> engine::Task<> {
      *answer = co_await task;
    };
    const auto kept = keep(task, answer);
    RunFrames([&] { return !kept.running(); });
    return *answer;
  }
  TheGame::Answer Press() { return Wait(game->StartGame()); }
  void LoseServer() { server.status = grpc::Status(grpc::StatusCode::UNAVAILABLE, "gone"); }
  void FindServer() { server.status = grpc::Status::OK; }
};

TEST_F(Matches, ReportTheSecondHalfAgainJustAsItWas) {
  int at_half_time = 0, at_the_end = 0;
  game->on_half_time = {engine::kAlways, [&](TheGame&) { ++at_half_time; }};
  game->on_full_time = {engine::kAlways, [&](TheGame&) { ++at_the_end; }};
  ASSERT_TRUE(Press().success);
  EXPECT_EQ(at_half_time, 1);
  EXPECT_EQ(server.starts.at(0).scene_results_size(), 5);
  const match::MatchStatus& proofs = server.starts[0].match_status();
  EXPECT_EQ(proofs.scene_results_size(), 5);
  EXPECT_EQ(std::set({proofs.match_result(), proofs.user_footballers(), proofs.opponent_user_footballers(), proofs.pc_footballers(),
                      std::string()}).size(), 5u) << "each tells something else";
  EXPECT_EQ(server.starts[0].user_footballer_info_bench7().user_footballer_id(), game->match.mPlayerTeam->mSubPlayers[6]->mOwnedFootballerInfo.userFootballerId);

  LoseServer();
  const TheGame::Answer lost = Press();
  EXPECT_FALSE(lost.success);
  EXPECT_TRUE(lost.isSave);
  EXPECT_FALSE(lost.message.empty());
  EXPECT_TRUE(errors.empty()) << "nothing leads to the title";
  EXPECT_TRUE(game->mResendOnly());
  Team& side = *game->match.mPlayerTeam;
  const auto places = side.mFieldPlayers;
  const int formation = std::exchange(side.mFormationID, side.mFormationID % 2 + 1);
  ASSERT_TRUE(side.ChangePlayer(side.GetFieldPlayerData(3), side.GetSubPlayerData(1), true));
  ASSERT_TRUE(side.ChangePlayer(side.GetFieldPlayerData(4), side.GetFieldPlayerData(8), true));
  FindServer();
  ASSERT_TRUE(Press().success);
  EXPECT_EQ(side.mFieldPlayers, places) << "whoever has played is shown";
  EXPECT_EQ(side.mFormationID, formation);
  ASSERT_EQ(server.saves.size(), 2u);
  EXPECT_EQ(server.saves[0].SerializeAsString(), server.saves[1].SerializeAsString());
  EXPECT_EQ(server.saves[0].user_possession() + server.saves[0].opponent_possession(), 10);
  EXPECT_EQ(server.saves[0].experiences_size(), 18);
  EXPECT_EQ(at_the_end, 1);
  EXPECT_EQ(Press().message, "") << "it is over";
  EXPECT_EQ(server.saves.size(), 2u);
}

TEST_F(Matches, BeginAnewWhenTheFirstHalfCouldNotBeReported) {
  LoseServer();
  EXPECT_FALSE(Press().success);
  EXPECT_EQ(game->match.mGameResult.playerTeamScore + game->match.mGameResult.opposingTeamScore, 0);
  EXPECT_EQ(game->match.mPlayerChanceNum, 0);
  for (auto* footballer : game->match.mPlayerTeam->MatchPlayers()) EXPECT_EQ(footballer->mEnergy, 100);
  FindServer();
  ASSERT_TRUE(Press().success);
  ASSERT_EQ(server.starts.size(), 4u) << "three times the same, then another half";
  EXPECT_EQ(server.starts[0].SerializeAsString(), server.starts[2].SerializeAsString());
  EXPECT_EQ(server.starts[0].transaction_key(), server.starts[3].transaction_key());
}

TEST_F(Matches, AreGivenUpOnceTheServerKnows) {
  ASSERT_TRUE(Press().success);
  const int ours = game->match.mGameResult.playerTeamScore, theirs = game->match.mGameResult.opposingTeamScore;
  LoseServer();
  EXPECT_FALSE(Wait(game->GiveUp()).success);
  EXPECT_EQ(server.ends.size(), 3u) << "a line that breaks once is no reason to fail";
  EXPECT_EQ(game->match.mGameResult.opposingTeamScore, theirs) << "he may go on playing";
  FindServer();
  EXPECT_TRUE(Wait(game->GiveUp()).success);
  EXPECT_EQ(server.ends.back().surrender_flag(), 1);
  EXPECT_EQ(server.ends.back().surrender_opponent_score(), std::max(ours, theirs) + 1);
  EXPECT_FALSE(server.ends.back().match_status().match_result().empty());
  EXPECT_TRUE(game->IsOver());
}

// The server accepts the report, but has played nothing.
struct EmptyReplies : MatchReports {
  const std::string key = "key";
  const std::string& mTransactionKey() const override { return key; }
  engine::Task<ReportAnswer> Start(HalfReport) override { co_return ReportAnswer{.is_accepted = true}; }
  engine::Task<ReportAnswer> Save(HalfReport report) override {
    side = *report.request;
    co_return ReportAnswer{.is_accepted = true};
  }
  engine::Task<ReportAnswer> GiveUp(int, int) override { co_return ReportAnswer{.is_accepted = true}; }
  MatchRequestData side;
};
TEST_F(Matches, DoNotBeginWithAHalfThatTheServerHasNotPlayed) {
  GameStateManager::mGameMode = GameStateManager::GameMode::Cup;
  GameConstantDataManager::Instance().Setup("id,name,value\n1,MATCH_TYPE_CUP_ON_SERVER,1\n", 1);
  game->reports = std::make_shared<EmptyReplies>();
  const TheGame::Answer answer = Press();
  EXPECT_FALSE(answer.success);
  EXPECT_FALSE(answer.message.empty());
  EXPECT_FALSE(game->match.mIsSecondHalf);
  EXPECT_FALSE(Press().success) << "he may try again";
}
TEST_F(Matches, AskTheServerForASecondHalfWithWhoeverIsThereNow) {
  const auto reports = std::make_shared<EmptyReplies>();
  game->reports = reports;
  ASSERT_TRUE(Press().success);
  game->is_played_here = false;
  EXPECT_FALSE(Press().success);
  Team& side = *game->match.mPlayerTeam;
  Player* comes = side.GetSubPlayerData(1);
  ASSERT_TRUE(side.ChangePlayer(side.GetFieldPlayerData(3), comes, true));
  EXPECT_FALSE(Press().success);
  EXPECT_EQ(reports->side.m_FieldPlayerID_4, comes->mOwnedFootballerInfo);
}

// It plays the halves itself by now, as newer tables would say; but nobody sends any here.
struct NewerServer : EmptyReplies {
  engine::Task<ReportAnswer> Start(HalfReport) override { co_return ReportAnswer{.message = "its own", .is_servers = true}; }
};
TEST_F(Matches, TellThePlayerOnceThatNewerTablesDoNotCome) {
  game->reports = std::make_shared<NewerServer>();
  const TheGame::Answer answer = Press();
  EXPECT_FALSE(answer.success);
  EXPECT_EQ(errors.size(), 1u);
  EXPECT_EQ(answer.message, "");
}

TEST_F(Matches, OfWhichNobodyIsToldEndOnThePhone) {
  game->reports = nullptr;
  EXPECT_TRUE(Press().success);
  EXPECT_TRUE(Press().success);
  EXPECT_TRUE(game->IsOver());
  EXPECT_NE(game->match.mGameResult.result, GameResult::NULL_);
}

}  // namespace game
