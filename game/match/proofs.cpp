#include "game/match/proofs.h"

#include <algorithm>

#include "engine/core/json.h"
#include "game/save/cipher.h"
#include "game/team/team.h"

namespace game {

using Numbers = std::vector<int64_t>;

// `about` keeps a proof from standing in another one's place.
static std::string Prove(std::string_view transaction_key, const std::string& about, const Numbers& numbers) {
  return Utility::Prove(std::string(transaction_key) + " " + about + engine::ToJson(numbers));
}

static Numbers FootballersOf(const Team& team) {   // as they are today
  Numbers numbers;
  for (auto* footballer : team.MatchPlayers()) {
    const int64_t own = footballer->mOwnedFootballerInfo.userFootballerId;
    numbers.insert(numbers.end(), {own, footballer->FootballerID(), footballer->mCurrentLevel});
    for (auto& ability : footballer->mParameters) numbers.push_back(ability.value);
  }
  return numbers;
}
static Numbers RowsOf(const Team& ours, const Team& theirs) {   // the same footballers as the table has them
  Numbers numbers;
  for (auto* team : {&ours, &theirs})
    for (auto* footballer : team->MatchPlayers())
      if (auto* row = team->rules().pc_footballers.Find(footballer->FootballerID())) {
        numbers.push_back(row->id);
        std::ranges::copy(row->GetAbilityArray(), std::back_inserter(numbers));
      }
  return numbers;
}

std::string ProveResult(std::string_view transaction_key, const MatchFigures& result) {
  return Prove(transaction_key, "result",
               {result.user_score, result.opponent_score, result.user_formation, result.opponent_formation,
                result.user_possession, result.opponent_possession, result.user_skill, result.opponent_skill,
                result.user_shoot, result.opponent_shoot, result.user_set_play, result.opponent_set_play});
}
std::vector<std::string> ProveChances(const HalfReport& report) {
  std::vector<std::string> proofs;
  for (auto& chance : report.scene_results)
    proofs.push_back(Prove(report.transaction_key.value_or(""), "chance " + std::to_string(proofs.size()),
                           {chance.user_score, chance.opponent_score, chance.user_possession, chance.opponent_possession,
                            chance.user_skill, chance.opponent_skill, chance.user_shoot, chance.opponent_shoot,
                            chance.user_set_play, chance.opponent_set_play}));
  return proofs;
}
MatchStatus ProveMatch(const HalfReport& report, const Team& ours, const Team& theirs) {
  const std::string key = report.transaction_key.value_or("");
  MatchStatus proofs;
  proofs.user_footballers = Prove(key, "ours", FootballersOf(ours));
  proofs.opponent_user_footballers = Prove(key, "theirs", FootballersOf(theirs));
  proofs.pc_footballers = Prove(key, "rows", RowsOf(ours, theirs));
  proofs.match_result = ProveResult(key, report);
  return proofs;
}

}  // namespace game
