#pragma once
// A training from its start, which costs match points and brings a key, to its end, which teaches one footballer.
//
//   auto start = std::make_shared<StartDailyTrainingApiRequester>(GameStateManager::SelectedTrainingId);
//   if (co_await Ask(start)) Play(start->mTransactionKey);
//
// The end may be told again with the same key: it counts once, and the answer is the same.
#include "game/models/owned_footballer_data.h"
#include "game/models/training_records.h"
#include "game/net/api_requester.h"

namespace training {
class SaveDailyTrainingRequest;
class SaveDailyTrainingResponse;
class StartDailyTrainingRequest;
class StartDailyTrainingResponse;
}

namespace game {

class StartDailyTrainingApiRequester
    : public ApiRequesterGateway<training::StartDailyTrainingRequest, training::StartDailyTrainingResponse> {
 public:
  explicit StartDailyTrainingApiRequester(int training_id);
  const int mTrainingId;
  std::string mTransactionKey;

 private:
  void onSuccess(const training::StartDailyTrainingResponse& reply) override;
};

class SaveDailyTrainingApiRequester
    : public ApiRequesterGateway<training::SaveDailyTrainingRequest, training::SaveDailyTrainingResponse> {
 public:
  // Throws std::invalid_argument without a key: nothing has begun that could be saved.
  SaveDailyTrainingApiRequester(int training_id, const std::string& transaction_key, const OwnedFootballerInfo& footballer,
                                int score, const std::vector<DailyTrainingAction>& actions,
                                const DailyTrainingStatus& status = {});
  int mGetExp = 0;
  OwnedFootballers mOwnedFootballerData;                // him alone, as he is now. The session doesn't know yet
  std::shared_ptr<OwnedFootballerData> mUserFootballer;   // the same

 private:
  void onSuccess(const training::SaveDailyTrainingResponse& reply) override;
};

}  // namespace game
