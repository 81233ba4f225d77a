#include "game/net/training_requesters.h"

#include <grpcpp/grpcpp.h>

#include "proto/training.grpc.pb.h"
#include "tests/game/net/peer.h"
#include "tests/support/errors.h"

namespace game {

struct TrainingRequests : testing_net::ClientTest {
  struct Trainings : training::TrainingService::Service {
    training::SaveDailyTrainingRequest saved;
    training::SaveDailyTrainingResponse reply;
    grpc::Status SaveDailyTraining(grpc::ServerContext*, const training::SaveDailyTrainingRequest* request,
                                   training::SaveDailyTrainingResponse* answer) override {
      saved = *request;
      *answer = reply;
      answer->mutable_common()->mutable_response_data();
      return grpc::Status::OK;
    }
  } trainings;
  testing_net::Peer peer{{&trainings}};
  void SetUp() override {
    ClientTest::SetUp();
    ConnectTo(peer.host());
    auto owned = std::make_shared<OwnedFootballerData>();
    owned->id = 900, owned->footballer_type = OwnedFootballerType::Pc;
    GameStateManager::mOwnedFootballerData.InitialData({{owned->OwnedFootballerInfo(), owned}});
    him = owned->OwnedFootballerInfo();
  }
  OwnedFootballerInfo him;
};

TEST_F(TrainingRequests, TellHowEachTryWent) {
  trainings.reply.set_get_exp(120);
  trainings.reply.mutable_user_footballer()->set_id(900);
  trainings.reply.mutable_user_footballer()->set_footballer_type(1);
  trainings.reply.mutable_user_footballer()->set_level(4);
  auto save = std::make_shared<SaveDailyTrainingApiRequester>(
      2, "key", him, 45, std::vector<DailyTrainingAction>{{5, 1, 3, 1, 2, 5}, {20, 2, 5, 2, 2, 42}},
      DailyTrainingStatus{"", {"one", "two", "three"}});
  RunFrames(Ask(save));
  ASSERT_TRUE(save->mIsSuccess);
  EXPECT_EQ(save->mGetExp, 120);
  EXPECT_EQ(save->mOwnedFootballerData.at(him)->level, 4);
  trainings.saved.clear_common();
  EXPECT_EQ(trainings.saved.user_footballer().id(), 900);
  trainings.saved.clear_user_footballer();
  EXPECT_EQ(trainings.saved.ShortDebugString(),
            "transaction_key: \"key\" score: 45 "
            "training_results { score: 5 combo_count: 1 evaluation: 3 chance_ball: 1 chance_ball_rate: 2 earn_point: 5 } "
            "training_results { score: 20 combo_count: 2 evaluation: 5 chance_ball: 2 chance_ball_rate: 2 earn_point: 42 } "
            "training_status { action_results: \"one\" action_results: \"two\" action_results: \"three\" } "
            "training_id: 2 training_exp_id: 2");
}

TEST_F(TrainingRequests, NeedAKeyAndAFootballer) {
  using Actions = std::vector<DailyTrainingAction>;
  EXPECT_THROW(SaveDailyTrainingApiRequester(1, "", him, 0, Actions{}), std::invalid_argument);
  auto save = std::make_shared<SaveDailyTrainingApiRequester>(1, "key", OwnedFootballerInfo{5}, 0, Actions{});
  RunFrames(Ask(save));
  EXPECT_FALSE(trainings.saved.has_user_footballer()) << "the club hasn't got him";
  EXPECT_TRUE(trainings.saved.has_training_status());
  EXPECT_FALSE(save->mIsSuccess) << "the reply names nobody";
  EXPECT_THAT(testing_support::TakeErrors(), testing::ElementsAre(testing::HasSubstr("wrong footballer_type")));
}

}  // namespace game
