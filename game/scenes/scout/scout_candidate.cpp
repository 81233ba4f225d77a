#include "game/scenes/scout/scout_candidate.h"

#include <algorithm>
#include <set>

#include "engine/core/component.h"
#include "engine/ui/text.h"
#include "game/data/say.h"
#include "game/data/tables/footballer_tables.h"
#include "game/data/tables/gacha_tables.h"
#include "game/models/received_footballers.h"

namespace game {

COMPONENT(ScoutCandidate, engine::Component, e_lineupPresenter, row, e_candidateObject, e_totalNumText)

static std::vector<int> GroupsOf(const GachaSchedulesData& scout, const GachaStepsData& step) {
  if (scout.ex_gacha_type == GachaSchedulesData::SPECIFIED) return step.specified_gacha_groups_Data;
  if (scout.ex_gacha_type < 0 || scout.ex_gacha_type > GachaSchedulesData::SPECIFIED) return {};
  if (step.gacha_eleven_id) return {step.eleven_gacha_rare_group, step.gacha_group};
  return {step.gacha_group};
}

std::vector<Candidate> CandidatesOf(const GachaSchedulesData& scout) {
  const auto step = scout.GetStep(GachaStepsData::CANDIDATE_DISPLAY_STEP);
  std::vector<Candidate> candidates;
  std::set<int> groups, known;
  double all = 0;
  for (int group : step ? GroupsOf(scout, *step) : std::vector<int>()) {
    if (!groups.insert(group).second) continue;
    for (auto& unit : GachaUnitsDataManager::MakeList(group)) {
      const int footballer = FootballerIn({unit->target_type, unit->target_value});
      if (footballer && !known.insert(footballer).second) continue;
      all += unit->weight;
      if (footballer)
        candidates.push_back({SubstituteFootballerDataManager::Substitute(footballer, true), double(unit->weight)});
    }
  }
  for (Candidate& candidate : candidates) candidate.share = all > 0 ? candidate.share / all : 0;
  return candidates;
}

void ScoutCandidate::SetGachaId(int schedule_id) {
  const auto scout = GachaSchedulesDataManager::Get(schedule_id);
  candidates_ = scout ? CandidatesOf(*scout) : std::vector<Candidate>();
  e_candidateObject->SetActive(!candidates_.empty());
  e_totalNumText->SetText(Say("MSG_GACHADETAIL_T_13", candidates_.size()));
  RecycleScrollViewController<CandidateFootballer, Candidate>(*e_lineupPresenter, *row).Setup(candidates_);
  e_lineupPresenter->ResetPosition();
}

}  // namespace game
