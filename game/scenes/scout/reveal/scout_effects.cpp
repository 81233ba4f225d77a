/*
 * Turns what was found into how it is presented. A result leads to its footballer, his rarity to a
 * row of the effects table, and that row to a background and a weighted random effect. Things and
 * unknown footballers have no row and count as NORMAL and NON.
 */
#include "game/scenes/scout/reveal/scout_effects.h"

#include <algorithm>

#include "game/data/constants.h"
#include "game/data/tables/footballer_tables.h"
#include "game/team/game_random.h"

namespace game {

MASTER_TABLE(ScoutEffectDataManager, .name = "scout_effects")

MasterRow<ScoutEffectData> ScoutEffectDataManager::GetScoutEffectData(int rarity_id, int pc_footballers_specialty_id) {
  return First([=](auto& row) {
    return row.rarity_id == rarity_id && row.pc_footballers_specialty_id == pc_footballers_specialty_id;
  });
}

// ---- what was found

bool IsItem(const GachaResult& found) {
  return found.TargetType == GameConstantDataManager::Get("TARGET_TYPE_ITEM")->intValue;
}
MasterRow<PcFootballerData> FootballerOf(const GachaResult& found) {
  return PcFootballerDataManager::GetPcFootBaller(FootballerIn({found.TargetType, found.TargetValue}));
}

// ---- what is made of it

static MasterRow<ScoutEffectData> EffectOf(const GachaResult& found) {
  const auto footballer = FootballerOf(found);
  return footballer ? ScoutEffectDataManager::GetScoutEffectData(footballer->rarity_id, 0) : nullptr;
}
ScoutBackground SelectScoutEffectBg(const GachaResult& found) {
  const auto row = EffectOf(found);
  return row && row->bg_type == ScoutBackground::RARE ? ScoutBackground::RARE : ScoutBackground::NORMAL;
}

// Each weight is taken from the drawn number until it falls below zero. With weights 70, 20 and 10
// a draw of 75 leaves 5, then -15, which is the second: ScoutEffect::NORMAL. If all weights are 0,
// nothing falls below zero and the result is NON.
ScoutEffect testScoutEffect(const ScoutEffectData& row, GameRandom& random) {
  static constexpr ScoutEffect kEffects[] = {ScoutEffect::NON, ScoutEffect::NORMAL, ScoutEffect::SPECIAL};   // by EffectType
  const auto weights = row.EffectWeights();
  const int all = weights[0] + weights[1] + weights[2];
  int left = all > 0 ? random.RandomInt(0, all) : 0;
  for (size_t type = 0; type < weights.size(); ++type)
    if ((left -= weights[type]) < 0) return kEffects[type];
  return ScoutEffect::NON;
}
ScoutEffect selectScoutEffect(const std::vector<GachaResult>& results, GameRandom& random) {
  // max goes by the order of the enum, with NON lowest, so an empty draw stays NON.
  ScoutEffect best = ScoutEffect::NON;
  for (auto& found : results)
    if (const auto row = EffectOf(found)) best = std::max(best, testScoutEffect(*row, random));
  return best;
}

}  // namespace game
