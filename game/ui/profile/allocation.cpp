#include "game/ui/profile/allocation.h"

#include <climits>
#include <numeric>

#include "game/models/player_ability_allocator.h"
#include "game/ui/profile/parameters.h"

namespace game {

const std::vector<int>& Allocation::abilities() const {
  using enum PcFootballerData::AbilityData::AbilityIndex;
  static const std::vector<int> field{FINISH, HEADING,    CONTROL,       ASSIST, VISION,    DEFFENSE,
                                      TACKLE, KICK_POWER, KICK_ACCURACY, SPEED,  TOUGHNESS, STAMINA};
  static const std::vector<int> keeper{TOUGHNESS, SAVING, JUMP, POSITIONING, REACTION, COACHING};
  return keeps_ ? keeper : field;
}
int Allocation::LabelOf(int ability) {
  using Label = PlayerInformationText;
  static constexpr std::array<int, kAbilities> LABEL_LIST{
      Label::FP_AGILTY,   Label::FP_HEADER,     Label::FP_CONTROL,       Label::FP_ASSIST, Label::FP_VISION,
      Label::DEFENSE,     Label::FP_TACKLE,     Label::FP_KICK_POWER,    Label::FP_KICK_ACCURACY, Label::FP_SPEED,
      Label::TOUGHNESS,   Label::STAMINA,       Label::GK_SAVING,        Label::GK_JUMP,   Label::GK_POSITIONING,
      Label::GK_REACTION, Label::GK_COARCHING};
  return LABEL_LIST.at(ability);
}

Allocation::Allocation(const OwnedFootballerData& footballer)
    : base(footballer.GetLeveledAbilities()), before(footballer.GetAbilityArray()), now(before),
      free(footballer.ability_bonus_point), cap(INT_MAX),
      keeps_(footballer.commonData && footballer.commonData->IsGoalKeeper()),
      most_(footballer.GetMaxAllocatableAbility()) {
  if (auto rarity = footballer.commonData ? footballer.commonData->GetRarityData() : nullptr) cap = rarity->ability_cap;
}

bool Allocation::CanAddAny() const {
  int sum = 0;
  bool has_room = false;
  for (int ability : abilities()) sum += now[ability], has_room |= now[ability] < cap;
  return free > 0 && has_room && sum < most_;
}
bool Allocation::ShareOut(const OwnedFootballerData& footballer) {
  const auto more = PlayerAbilityAllocator::CalcAbilityAllocation(&footballer, false);
  if (!more) return false;
  free += std::accumulate(now.begin(), now.end(), 0) - std::accumulate(before.begin(), before.end(), 0);
  for (int i = 0; i < kAbilities; ++i) now[i] = before[i] + (*more)[i];
  free = std::max(free - std::accumulate(more->begin(), more->end(), 0), 0);
  return true;
}
int Allocation::Total() const {
  int total = 0;
  for (int ability : abilities()) total += base[ability] + now[ability];
  return total;
}

}  // namespace game
