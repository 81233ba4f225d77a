#include "server/bonus_points.h"

#include "proto/footballer.pb.h"

namespace game::server {
namespace {

struct Card {
  int id = 0, rarity_id = 0, position_id = 0;
  FIELDS(id, rarity_id, position_id)
};
struct Rarity {
  int id = 0, ability_cap = 0;
  FIELDS(id, ability_cap)
};

const std::array<std::string, kAbilities> kColumns{
    "ability_finish",  "ability_heading",    "ability_control",       "ability_assist", "ability_vision",
    "ability_deffense", "ability_tackle",    "ability_kick_power",    "ability_kick_accuracy", "ability_speed",
    "ability_toughness", "ability_stamina",  "ability_saving",        "ability_jump",   "ability_positioning",
    "ability_reaction", "ability_coaching"};
constexpr int kToughness = 10, kFirstOfKeepers = 12;

bool Uses(int ability, const Card& card) {
  return card.position_id == 4 ? ability == kToughness || ability >= kFirstOfKeepers : ability < kFirstOfKeepers;
}

}  // namespace

ResultCode AddPoints(Call& call, const footballer::UserFootballer& footballer, const AbilityArray& added) {
  const auto card = call.tables.GetOrFirst<Card>("pc_footballers", footballer.footballer_id());
  const int most = call.tables.Get<Rarity>("rarities", card->rarity_id)->ability_cap;
  int64_t sum = 0;
  for (int i = 0; i < kAbilities; ++i) {
    if (added[i] == 0) continue;
    const int64_t now = call.db.Number("SELECT " + kColumns[i] + " FROM footballers WHERE id = ?", footballer.id());
    if (added[i] < 0 || !Uses(i, *card) || now + added[i] > most) return ResultCode::InvalidBonusPointOver;
    sum += added[i];
  }
  if (sum == 0) return ResultCode::InvalidBonusPointZero;
  if (sum > footballer.ability_bonus_point()) return ResultCode::InvalidBonusPointOver;
  for (int i = 0; i < kAbilities; ++i)
    if (added[i])
      call.db.Run("UPDATE footballers SET " + kColumns[i] + " = " + kColumns[i] +
                      " + ?1, ability_bonus_point = ability_bonus_point - ?1 WHERE id = ?2", added[i], footballer.id());
  return ResultCode::Success;
}

int64_t TakeBackPoints(Call& call, int64_t footballer) {
  std::string points, zeros;
  for (auto& column : kColumns) points += " + " + column, zeros += ", " + column + " = 0";
  const int64_t allocated = call.db.Number("SELECT 0" + points + " FROM footballers WHERE id = ?", footballer);
  call.db.Run("UPDATE footballers SET ability_bonus_point = ability_bonus_point + ?" + zeros + " WHERE id = ?",
              allocated, footballer);
  return allocated;
}

}  // namespace game::server
