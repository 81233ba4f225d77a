#include "game/models/training_records.h"

#include "engine/core/json.h"
#include "game/save/cipher.h"

namespace game {

DailyTrainingStatus DailyTrainingStatus::Prove(std::string_view transaction_key, int score, const std::vector<DailyTrainingAction>& actions) {
  const std::string key(transaction_key);
  DailyTrainingStatus proofs{.TrainingResult = Utility::Prove(key + " score " + std::to_string(score))};
  for (auto& action : actions)
    proofs.ActionResults.push_back(Utility::Prove(key + " try " + std::to_string(proofs.ActionResults.size()) + engine::ToJson(action)));
  return proofs;
}

}  // namespace game
