#include "server/growth.h"

#include "game/models/common_footballer_data.h"
#include "proto/footballer.pb.h"
#include "server/campaigns.h"
#include "server/rewards.h"

namespace game::server {
namespace {

struct Card {
  int id = 0, rarity_id = 0, position_id = 0;
  FIELDS(id, rarity_id, position_id)
};
struct Level {
  int id = 0, rarity_id = 0, level = 0, experience = 0, bonus_point = 0, limit_break_number = 0;
  FIELDS(id, rarity_id, level, experience, bonus_point, limit_break_number)
};
struct Pin {
  int id = 0, limit_break_item_id = 0, rarity_id = 0;
  FIELDS(id, limit_break_item_id, rarity_id)
};

// How high he has come, and what he has learnt towards the next level.
void Climb(footballer::UserFootballer& footballer, const std::vector<Level>& levels) {
  for (const Level& next : levels) {
    if (next.level != footballer.level() + 1) continue;
    const int needed = levels[next.level - 2].experience;
    if (next.limit_break_number > footballer.limit_break() || footballer.level_experience() <= needed) {
      footballer.set_level_experience(std::min(footballer.level_experience(), needed));
      return;
    }
    footballer.set_level_experience(footballer.level_experience() - needed);
    footballer.set_level(next.level);
    footballer.set_ability_bonus_point(footballer.ability_bonus_point() + next.bonus_point);
  }
  footballer.set_level_experience(0);   // nothing is left to learn
}

std::vector<footballer::UserFootballer> Find(const Call& call, int64_t id) {
  return call.db.Read<footballer::UserFootballer>("SELECT * FROM footballers WHERE id = ? AND user_id = ?", id,
                                                  call.user);
}
std::vector<Level> LevelsOf(const Call& call, const footballer::UserFootballer& footballer) {   // from the first
  const int rarity = call.tables.GetOrFirst<Card>("pc_footballers", footballer.footballer_id())->rarity_id;
  std::vector<Level> levels;
  for (const Level& level : call.tables.All<Level>("footballer_levels"))
    if (level.rarity_id == rarity) levels.push_back(level);
  std::ranges::sort(levels, {}, &Level::level);
  return levels;
}

}  // namespace

bool Rise(Call& call, int64_t id) {
  for (auto& footballer : Find(call, id)) {
    for (const Level& level : LevelsOf(call, footballer))
      if (level.level == footballer.level()) Learn(call, id, level.experience + 1 - footballer.level_experience());
    return Find(call, id)[0].level() > footballer.level();
  }
  return false;
}
int PinOf(const Call& call, int card) {
  const int rarity = call.tables.GetOrFirst<Card>("pc_footballers", card)->rarity_id;
  for (const Pin& pin : call.tables.All<Pin>("limit_break_items"))
    if (pin.rarity_id == rarity) return pin.limit_break_item_id;
  return 0;
}

int InLessons(const Call& call, int64_t id, int experience) {
  for (auto& footballer : Find(call, id))
    if (call.tables.GetOrFirst<Card>("pc_footballers", footballer.footballer_id())->position_id == int(FootballerPositionType::FW))
      return experience * RateOf(call, "CAMPAIGN_TYPE_TACTICAL_CHANCE_UP_FW");
  return experience;
}

void Learn(Call& call, int64_t id, int experience) {
  auto found = Find(call, id);
  if (found.empty() || experience <= 0) return;
  auto& footballer = found[0];
  const std::vector<Level> levels = LevelsOf(call, footballer);
  footballer.set_level_experience(footballer.level_experience() + experience);
  Climb(footballer, levels);
  call.db.Run("UPDATE footballers SET level = ?, level_experience = ?, experience = experience + ?, "
              "ability_bonus_point = ? WHERE id = ?", footballer.level(), footballer.level_experience(), experience,
              footballer.ability_bonus_point(), id);
}

// ---- clubs

namespace {
struct ClubLevel {
  int id = 0, supporter_cnt = 0;   // that complete this level
  std::string levelup_award_items;
  FIELDS(id, supporter_cnt, levelup_award_items)
};
}  // namespace

void WinSupporters(Call& call, int count) {
  Rows club = call.db.Ask("SELECT level, level_supporter_cnt FROM users WHERE id = ?", call.user);
  if (count <= 0 || !club.Next()) return;
  int level = static_cast<int>(club.Int(0)), held = static_cast<int>(club.Int(1)) + count;
  for (;;) {
    const auto now = call.tables.Get<ClubLevel>("club_levels", level), next = call.tables.Get<ClubLevel>("club_levels", level + 1);
    if (!now || !next || held < now->supporter_cnt) break;
    held -= now->supporter_cnt;
    ++level;
    for (auto& award : ReadList<AwardItem>(next->levelup_award_items)) Give(call, award);
  }
  call.db.Run("UPDATE users SET level = ?, level_supporter_cnt = ?, supporter_cnt = supporter_cnt + ? WHERE id = ?", level, held,
              count, call.user);
}

}  // namespace game::server
