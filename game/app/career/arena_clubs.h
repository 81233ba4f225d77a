#pragma once
// The clubs that the computer leads in the arena, as strong as a class wants them.
//
//   using enum ArenaClubs::ArenaNpcType;
//   auto opponent = ArenaClubs::GetOpponent(*own_class, Promotion, own_class->promotion_opponent_id);
#include <memory>

#include "game/models/arena_tables.h"
#include "game/team/npc_clubs.h"

namespace game {

struct OpponentData;
struct TeamData;

struct ArenaNpcClubData : NpcClubData {
  int max_rarity = 0, total_rarity = 0, total_weight = 0;   // of its eleven
  FIELDS_AFTER(NpcClubData, max_rarity, total_rarity, total_weight)
  TeamData GetConvertTeamData() const;
};
class ArenaNpcClubDataManager : public ManagerBase<ArenaNpcClubDataManager, ArenaNpcClubData> {
 public:
  ArenaNpcClubDataManager();
};

struct ArenaClubs {
  enum class ArenaNpcType { Npc, Promotion };
  // None: there is no such club, or the class doesn't say how strong it is.
  static std::shared_ptr<OpponentData> GetOpponent(const ArenaClassData& arena_class, ArenaNpcType type, int club_id);
};

}  // namespace game
