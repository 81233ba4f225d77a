#pragma once
// How a training went, as servers are told.
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/field_list.h"

namespace game {

struct DailyTrainingAction {   // one try of the game
  int Score = 0, ComboCount = 0;
  int Evaluation = 0;          // 1: a miss, to 5: as good as can be
  int ChanceBall = 0;          // 2: one that counts ChanceBallRate times; 1: any other
  int ChanceBallRate = 0;
  int EarnPoint = 0;           // what it was worth in the end
  FIELDS(Score, ComboCount, Evaluation, ChanceBall, ChanceBallRate, EarnPoint)
};
struct DailyTrainingStatus {   // proofs of the score and of each try
  std::string TrainingResult;
  std::vector<std::string> ActionResults;
  FIELDS(TrainingResult, ActionResults)
  // They are good for the training with this key. The server refuses tries that don't fit theirs.
  static DailyTrainingStatus Prove(std::string_view transaction_key, int score, const std::vector<DailyTrainingAction>& actions);
};

}  // namespace game
