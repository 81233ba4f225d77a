#include "game/net/pvp_requesters.h"

#include <grpcpp/grpcpp.h>

#include "game/net/server_user.h"
#include "proto/common.pb.h"
#include "proto/pvp.grpc.pb.h"
#include "tests/game/net/peer.h"

namespace game {

struct TournamentRequests : testing_net::ClientTest {
  struct Tournaments : pvp::PvPService::Service {
    pvp::GetPvpInfoResponse info;
    pvp::SavePvpEntryRequest entered;
    pvp::CheckPvpRegulationRequest checked;
    int result = 0;
    template <class Reply> grpc::Status End(Reply* reply) {
      reply->mutable_common()->mutable_response_data()->set_result_code(result);
      return grpc::Status::OK;
    }
    grpc::Status GetPvpInfo(grpc::ServerContext*, const pvp::GetPvpInfoRequest*, pvp::GetPvpInfoResponse* reply) override {
      *reply = info;
      return End(reply);
    }
    grpc::Status SavePvpEntry(grpc::ServerContext*, const pvp::SavePvpEntryRequest* request,
                              pvp::SavePvpEntryResponse* reply) override {
      entered = *request;
      reply->set_current_token(5'000'000'000);
      reply->add_regulation_check()->set_regulation_check_type(3);
      return End(reply);
    }
    grpc::Status CheckPvpRegulation(grpc::ServerContext*, const pvp::CheckPvpRegulationRequest* request,
                                    pvp::CheckPvpRegulationResponse* reply) override {
      checked = *request;
      return End(reply);
    }
  } tournaments;
  testing_net::Peer peer{{&tournaments}};
  TeamData deck{.deck_num = 2, .deck_name = "Away", .main_deck_flag = 1, .formation_id = 7};
  void SetUp() override {
    ClientTest::SetUp();
    ConnectTo(peer.host());
    common::UserData club;
    club.set_goal_token(7);
    ServerUser::Set(club);
  }
};

TEST_F(TournamentRequests, EnterADeckAndPayForIt) {
  SetClub({.user_id = 7, .medal = 3, .goal_token = 7});
  auto entry = std::make_shared<SavePvpEntryApiRequester>(26002, deck, 5600);
  RunFrames(Ask(entry));
  ASSERT_TRUE(entry->mIsSuccess);
  ASSERT_EQ(tournaments.entered.user_teams_size(), 1);
  EXPECT_EQ(tournaments.entered.user_teams(0).deck_num(), 2);
  EXPECT_EQ(tournaments.entered.user_teams(0).team_strength(), 5600);
  EXPECT_EQ(ServerUser::s_User()->goal_token(), 5'000'000'000u);
  EXPECT_EQ(club()->goal_token, 5'000'000'000u) << "the reply has told of no club, but of its tokens";
  EXPECT_EQ(club()->medal, 3);

  ServerUser::s_User()->set_goal_token(7);
  tournaments.result = 310;
  auto refused = std::make_shared<SavePvpEntryApiRequester>(26002, deck, 5600);
  RunFrames(Ask(refused));
  ASSERT_EQ(refused->mRegulationChecks.size(), 1u);
  EXPECT_EQ(refused->mRegulationChecks[0].regulationCheckType, 3);
  EXPECT_EQ(ServerUser::s_User()->goal_token(), 7u) << "nothing was paid";
}

TEST_F(TournamentRequests, CheckTheSideThatPlays) {
  RunFrames(Ask(std::make_shared<CheckPvpRegulationApiRequester>(26002, deck, 5600)));
  const team::UserTeam& side = tournaments.checked.user_teams(0);
  EXPECT_EQ(side.formation_id(), 7);
  EXPECT_EQ(side.deck_num(), 0);
  EXPECT_EQ(side.deck_name(), "");
}

TEST_F(TournamentRequests, TellHowTheClubStands) {
  auto& over = *tournaments.info.add_finished_user_pvp_results();
  over.set_ranking(3);
  over.set_award_token(40);
  tournaments.info.add_current_user_pvp_results()->set_goal_diff(-2);
  tournaments.info.add_next_pvp_schedule_ids(26003);
  auto info = std::make_shared<GetPvPInfoApiRequester>();
  RunFrames(Ask(info));
  EXPECT_EQ(info->mFinishedUserPvpResults.at(0).pvp_ranking, 3);
  EXPECT_EQ(info->mFinishedUserPvpResults.at(0).award_tokens, 40);
  EXPECT_EQ(info->mCurrentUserPvpResult.at(0).goal_diff, -2);
  EXPECT_EQ(info->mNextPvpScheduleId, std::vector{26003});
}

}  // namespace game
