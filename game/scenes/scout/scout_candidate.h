#pragma once
// Everybody whom a scout might bring, with the chance of each.
#include <memory>
#include <vector>

#include "game/scenes/scout/scout_rows.h"

namespace game {

struct GachaSchedulesData;

// Each footballer once, by his first row, in the tables' order. Things that he might find are left out, but not their share.
std::vector<Candidate> CandidatesOf(const GachaSchedulesData& scout);

class ScoutCandidate : public engine::Component {
 public:
  void SetGachaId(int schedule_id);

  engine::Ref<ScrollGridViewControlReuseObject> e_lineupPresenter;
  engine::Ref<CandidateFootballer> row;           // is copied
  engine::Ref<engine::GameObject> e_candidateObject;
  engine::Ref<engine::Text> e_totalNumText;
  void Describe(engine::Fields& fields) override;

 private:
  std::vector<Candidate> candidates_;
};

}  // namespace game
