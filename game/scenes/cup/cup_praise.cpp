#include "game/scenes/cup/cup_praise.h"

#include "game/data/string_format.h"
#include "game/models/cup_schedules.h"
#include "game/session/game_state_manager.h"

namespace game {

MASTER_TABLE(CupPraiseTextsDataManager, .name = "cup_praise_texts")
MASTER_TABLE(BeginnerCupPraiseTextsDataManager, .name = "beginner_cup_praise_texts")
MASTER_TABLE(ChallengeCupPraiseTextsDataManager, .name = "challenge_cup_praise_texts")

template <class Row> static std::optional<std::string> Say(const MasterRow<Row>& praise) {
  return praise ? std::optional(GameStateManager::GetAssistantMessage(praise->text_key)) : std::nullopt;
}

std::optional<std::string> CupPraiseTextsDataManager::GetPraiseText(int step, int phase_number, int rank, int upper_line,
                                                                    int lower_line) {
  const auto bound = [=](int value) { return value == UPPER_VALUE ? upper_line : value == LOWER_VALUE ? lower_line : value; };
  return Say(First([&](auto& praise) {
    return praise.world_cup_type == step && praise.phase_number == phase_number && bound(praise.rank_min) <= rank &&
           rank <= bound(praise.rank_max);
  }));
}
// Some name the round, and the one that follows it.
std::optional<std::string> BeginnerCupPraiseTextsDataManager::GetPraiseText(int phase_number, int rank, int upper_line) {
  const auto bound = [=](int value) { return value == UPPER_VALUE ? upper_line : value; };
  const auto words = Say(First([&](auto& praise) {
    return praise.phase_number == phase_number && bound(praise.rank_min) <= rank && rank <= bound(praise.rank_max);
  }));
  return words ? std::optional(Utility::StringFormat(*words, phase_number, phase_number + 1)) : std::nullopt;
}
std::optional<std::string> ChallengeCupPraiseTextsDataManager::GetPraiseText(int rank) {
  return Say(First([=](auto& praise) { return praise.rank_min <= rank && rank <= praise.rank_max; }));
}

std::optional<std::string> PraiseFor(const CupOffer& cup, int phase_number, int ranking) {
  if (cup.type == CUP_TYPE::CHALLENGE_CUP) return ChallengeCupPraiseTextsDataManager::GetPraiseText(ranking);
  const int upper_line = cup.rounds.at(phase_number - 1).upper_user_count;
  if (cup.type == CUP_TYPE::BEGINNER_CUP) return BeginnerCupPraiseTextsDataManager::GetPraiseText(phase_number, ranking, upper_line);
  const auto row = CupScheduleDataManager::Get(cup.id);
  const auto phase = CupPhaseDataManager::GetData(cup.id, phase_number);
  return row && phase ? CupPraiseTextsDataManager::GetPraiseText(row->world_cup_type, phase_number, ranking, upper_line, phase->lower_user_count)
                      : std::nullopt;
}

}  // namespace game
