#pragma once
// How much is made of those whom a scout has found. It shows in the light and in the boots before anybody sees a face.
//
//   ScoutEffect effect = selectScoutEffect(results, random);   // once for the whole draw
//   auto background = SelectScoutEffectBg(results.front());    // of each one
#include <array>
#include <vector>

#include "game/data/manager_base.h"
#include "game/models/pc_footballer_data.h"
#include "game/models/received_footballers.h"

namespace game {

class GameRandom;

enum class ScoutEffect { NON = -1, NORMAL, SPECIAL };   // what the town hears of it

struct ScoutEffectData : DataBasis {
  enum class BgType : int32_t { NORMAL, RARE };
  enum class EffectType { NORMAL, SILVER, GOLD };
  int id = 0, rarity_id = 0;
  int pc_footballers_specialty_id = 0;   // 0: the rows for everybody of that rarity
  BgType bg_type = BgType::NORMAL;
  int effect_weight_normal = 0, effect_weight_silver = 0, effect_weight_gold = 0;
  FIELDS(id, rarity_id, pc_footballers_specialty_id, bg_type, effect_weight_normal, effect_weight_silver,
         effect_weight_gold)
  std::array<int, 3> EffectWeights() const { return {effect_weight_normal, effect_weight_silver, effect_weight_gold}; }
};
class ScoutEffectDataManager : public ManagerBase<ScoutEffectDataManager, ScoutEffectData> {
 public:
  ScoutEffectDataManager();
  static MasterRow<ScoutEffectData> GetScoutEffectData(int rarity_id, int pc_footballers_specialty_id);
};

// ---- what was found
bool IsItem(const GachaResult& found);
MasterRow<PcFootballerData> FootballerOf(const GachaResult& found);   // none: it is something else, or nobody knows him

// ---- what is made of it
using ScoutBackground = ScoutEffectData::BgType;
ScoutBackground SelectScoutEffectBg(const GachaResult& found);        // NORMAL for things
ScoutEffect testScoutEffect(const ScoutEffectData& row, GameRandom& random);
ScoutEffect selectScoutEffect(const std::vector<GachaResult>& results, GameRandom& random);   // the best of all

}  // namespace game
