/*
 * Starts a training and reports how it went. The transaction key from the first reply has to be
 * handed to the second request, together with the footballer, the score and one record for each
 * action. The reply to that brings the experience gained and the footballer as he is now, who goes
 * through the same conversion as a whole list of owned ones.
 */
#include "game/net/training_requesters.h"

#include <stdexcept>

#include "game/net/owned_footballer.h"
#include "proto/footballer.pb.h"
#include "proto/training.pb.h"

namespace game {

StartDailyTrainingApiRequester::StartDailyTrainingApiRequester(int training_id)
    : ApiRequesterGateway(Network::Command::StartDailyTraining, "training.TrainingService.StartDailyTraining"),
      mTrainingId(training_id) {
  request.set_training_id(training_id);
}
void StartDailyTrainingApiRequester::onSuccess(const training::StartDailyTrainingResponse& reply) {
  mTransactionKey = reply.transaction_key();
}

static void Fill(training::TrainingResult& result, const DailyTrainingAction& action) {
  result.set_score(action.Score);
  result.set_combo_count(action.ComboCount);
  result.set_evaluation(action.Evaluation);
  result.set_chance_ball(action.ChanceBall);
  result.set_chance_ball_rate(action.ChanceBallRate);
  result.set_earn_point(action.EarnPoint);
}
SaveDailyTrainingApiRequester::SaveDailyTrainingApiRequester(int training_id, const std::string& transaction_key,
                                                             const OwnedFootballerInfo& footballer, int score,
                                                             const std::vector<DailyTrainingAction>& actions,
                                                             const DailyTrainingStatus& status)
    : ApiRequesterGateway(Network::Command::SaveDailyTraining, "training.TrainingService.SaveDailyTraining") {
  if (transaction_key.empty()) throw std::invalid_argument("a training without a key");
  request.set_training_id(training_id);
  request.set_training_exp_id(training_id);
  request.set_transaction_key(transaction_key);
  // Without a record for him the field stays unset.
  if (auto record = GetGrpcUserFootballer(footballer)) *request.mutable_user_footballer() = *record;
  request.set_score(score);
  for (auto& action : actions) Fill(*request.add_training_results(), action);
  // mutable_training_status creates the message, so it is sent even when status is the default.
  request.mutable_training_status()->set_training_result(status.TrainingResult);
  for (auto& text : status.ActionResults) request.mutable_training_status()->add_action_results(text);
}
void SaveDailyTrainingApiRequester::onSuccess(const training::SaveDailyTrainingResponse& reply) {
  // GetOwnedFootballerData takes a repeated field, so the single footballer is wrapped in a list
  // of one.
  google::protobuf::RepeatedPtrField<footballer::UserFootballer> one;
  *one.Add() = reply.user_footballer();
  mOwnedFootballerData = GetOwnedFootballerData(one);
  // The next line dereferences begin(), which an empty map doesn't allow.
  if (mOwnedFootballerData.empty()) throw std::runtime_error("a reply without the footballer");
  mUserFootballer = mOwnedFootballerData.begin()->second;
  mGetExp = reply.get_exp();
}

}  // namespace game
