#include "game/net/team_requesters.h"

#include <grpcpp/grpcpp.h>

#include "proto/team.grpc.pb.h"
#include "tests/game/net/peer.h"

namespace game {

struct DeckRequests : testing_net::ClientTest {
  struct Teams : team::TeamService::Service {
    team::GetUserTeamRequest asked;
    team::GetUserTeamResponse squad;
    team::SaveUserTeamRequest saved;
    int result = 0;
    grpc::Status GetUserTeam(grpc::ServerContext*, const team::GetUserTeamRequest* request,
                             team::GetUserTeamResponse* reply) override {
      asked = *request;
      *reply = squad;
      reply->mutable_common()->mutable_response_data();
      return grpc::Status::OK;
    }
    grpc::Status SaveUserTeam(grpc::ServerContext*, const team::SaveUserTeamRequest* request,
                              team::SaveUserTeamResponse* reply) override {
      saved = *request;
      *reply->add_user_teams() = saved.user_team();
      reply->mutable_common()->mutable_response_data()->set_result_code(result);
      return grpc::Status::OK;
    }
  } teams;
  testing_net::Peer peer{{&teams}};
  void SetUp() override {
    ClientTest::SetUp();
    ConnectTo(peer.host());
  }
};

TEST_F(DeckRequests, ReadDecksWithWhoeverStandsInThem) {
  auto& footballer = *teams.squad.add_user_footballers();
  footballer.set_id(900);
  footballer.set_footballer_type(1);
  footballer.set_nft_type(3);
  footballer.set_zq_id("zq");
  auto& deck = *teams.squad.add_user_teams();
  deck.set_main_deck_flag(1);
  deck.set_team_strength(4000);
  deck.mutable_user_footballer_id_bench1()->set_user_footballer_id(900);
  deck.mutable_user_footballer_id_bench1()->set_nft_type(3);
  teams.squad.add_formation_ids(32);

  auto read = std::make_shared<GetUserTeamApiRequester>();
  RunFrames(Ask(read));
  ASSERT_TRUE(read->mIsSuccess);
  EXPECT_EQ(teams.asked.user_id(), 7) << "the player's own";
  EXPECT_EQ(teams.asked.deck_type(), 0);
  ASSERT_EQ(read->mUserTeams.size(), 1u);
  EXPECT_TRUE(read->mUserTeams[0].IsMainDeck());
  EXPECT_FALSE(read->mUserTeams[0].user_footballer_id1);
  EXPECT_EQ(read->mUserTeams[0].user_footballer_id_bench1->UserFootballerZqId, "zq");
  EXPECT_EQ(read->mUserTeams[0].role_captain_num, 0);
  EXPECT_EQ(read->mUserFootballers.size(), 1u);
  EXPECT_EQ(read->mFormationIds, std::vector{32});

  RunFrames(Ask(std::make_shared<GetUserTeamApiRequester>(0, 12)));
  EXPECT_EQ(teams.asked.user_id(), 0);
  EXPECT_EQ(teams.asked.deck_type(), 12);
}

TEST_F(DeckRequests, SaveWhatBelongsToTheDeck) {
  TeamData deck{.deck_num = 1, .deck_name = "Away", .main_deck_flag = 1, .formation_id = 7};
  deck.AfterSetup();
  deck.fieldPlayers[9] = {5, 3, "zq"};
  deck.WorkToParam();
  deck.role_kicker_pk_num = -1;
  auto save = std::make_shared<SaveUserTeamApiRequester>(3, deck);
  RunFrames(Ask(save));
  ASSERT_TRUE(save->mIsSuccess);
  const team::UserTeam& sent = teams.saved.user_team();
  EXPECT_EQ(sent.deck_num(), 3);
  EXPECT_EQ(sent.main_deck_flag(), 0);
  EXPECT_FALSE(sent.has_user_footballer_id1()) << "a free place";
  EXPECT_EQ(sent.role_kicker_pk_num(), -1);
  ASSERT_EQ(save->mUserTeams.size(), 1u);
  EXPECT_EQ(save->mUserTeams[0].deck_name, "Away");
  EXPECT_EQ(save->mUserTeams[0].user_footballer_id10->UserFootballerZqId, "zq");

  deck.user_footballer_id10 = {(1ll << 32) + 5};
  EXPECT_THROW(SaveUserTeamApiRequester(3, deck), std::out_of_range) << "the server would take him for number 5";
}

TEST_F(DeckRequests, BringTheServersDecksWhenSomebodyHasLeft) {
  for (auto [result, decks] : {std::pair{130, 1u}, {1, 0u}}) {
    teams.result = result;
    auto save = std::make_shared<SaveUserTeamApiRequester>(1, TeamData());
    RunFrames(Ask(save));
    EXPECT_FALSE(save->mIsSuccess);
    EXPECT_EQ(save->mUserTeams.size(), decks) << result;
  }
}

}  // namespace game
