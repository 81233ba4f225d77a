#include "server/rewards.h"

#include <algorithm>
#include <array>

#include "game/data/tables/item_tables.h"
#include "proto/footballer.pb.h"
#include "server/campaigns.h"
#include "server/clubs.h"
#include "server/growth.h"

namespace game::server {
namespace {

struct Card {
  int id = 0, rarity_id = 0, skill_id1 = 0, skill_id2 = 0, skill_id3 = 0, setplay_skill_id = 0, passive_skill_id = 0;
  FIELDS(id, rarity_id, skill_id1, skill_id2, skill_id3, setplay_skill_id, passive_skill_id)
};
struct FootballerLevel {
  int id = 0, rarity_id = 0, level = 0, bonus_point = 0;
  FIELDS(id, rarity_id, level, bonus_point)
};
struct Item {
  int id = 0, max_stack = 0;
  FIELDS(id, max_stack)
};
struct Tutorial {
  int id = 0;
  std::string parameter_name, get_items;
  FIELDS(id, parameter_name, get_items)
};

// Money of every kind is a number of the club's record; none for any other item.
const char* MoneyColumn(const Call& call, int item_id) {
  static constexpr std::pair<const char*, const char*> kMoney[] = {
      {"GAME_POINT_ITEM_ID", "game_point"}, {"MEDAL_ITEM_ID", "medal"},           {"FREE_MONEY_ITEM_ID", "free_money"},
      {"TOLL_MONEY_ITEM_ID", "toll_money"}, {"GOAL_TOKEN_ITEM_ID", "goal_token"},
  };
  for (auto& [constant, column] : kMoney)
    if (call.tables.Constant(constant) == item_id) return column;
  return nullptr;
}

void PutInBox(Call& call, const Reward& reward) {
  call.db.Run("INSERT INTO presents(user_id, present_reason_id, target_type, target_value, cnt, created_at, notice_value1, "
              "notice_value2) VALUES(?, ?, ?, ?, ?, ?, ?, ?)",
              call.user, reward.present_reason_id, reward.target_type, reward.target_value, reward.cnt, call.now,
              reward.tournament, reward.place);
}

// Each thing has one letter there, however often it finds the bag full.
void KeepInBox(Call& call, const Reward& rest) {
  call.kept_in_box.push_back({rest.target_type, rest.target_value, rest.cnt});
  const int64_t letter = call.db.Number(
      "SELECT id FROM presents WHERE user_id = ? AND (received_at > 0) = 0 AND present_reason_id = ? AND target_type = ? AND "
      "target_value = ? ORDER BY id DESC LIMIT 1", call.user, rest.present_reason_id, rest.target_type, rest.target_value);
  if (letter) call.db.Run("UPDATE presents SET cnt = cnt + ?, created_at = ? WHERE id = ?", rest.cnt, call.now, letter);
  else PutInBox(call, rest);
}

void Hold(Call& call, int item_id, int count) {
  if (const char* column = MoneyColumn(call, item_id)) {
    const std::string money = column;
    call.db.Run("UPDATE users SET " + money + " = " + money + " + ? WHERE id = ?", count, call.user);
    return;
  }
  call.db.Run("INSERT INTO items(user_id, item_id, cnt) VALUES(?1, ?2, ?3) ON CONFLICT DO UPDATE SET cnt = cnt + ?3", call.user,
              item_id, count);
}
// Where a thing isn't at home its neighbour takes its place: phones have announced that one.
int AtHome(const Call& call, int item_id) {
  const auto neighbours = call.tables.All<SubstituteItemData>("substitute_items");
  const auto row = std::ranges::find(neighbours, item_id, &SubstituteItemData::item_id);
  return row == neighbours.end() || IsMeant(call, 0, row->public_region_group) ? item_id : row->substitute_item_id;
}
// As much as the club can hold; the rest waits until there is room. Of what exists only once, a second one is nothing.
Whereabouts GiveItem(Call& call, const Reward& reward) {
  constexpr int kBagWasFull = 24;   // the reason that the present box tells
  auto item = call.tables.Get<Item>("items", AtHome(call, reward.target_value));
  if (!item || reward.cnt <= 0) throw std::runtime_error("a reward of no item " + std::to_string(reward.target_value));
  const int held = std::min(RoomFor(call, item->id), reward.cnt);
  if (held > 0) Hold(call, item->id, held);
  if (held == reward.cnt || item->max_stack == 1) return Whereabouts::Held;
  Reward rest = reward;
  rest.cnt -= held;
  rest.present_reason_id = kBagWasFull;
  KeepInBox(call, rest);
  return Whereabouts::PresentBox;
}

// The lowest that nobody wears. A large club has more footballers than numbers: then the lowest of those that fewest wear.
int NextShirt(const Call& call) {
  std::array<int64_t, 99> wearers{};
  Rows rows = call.db.Ask("SELECT other_uniform_number, count(*) FROM footballers WHERE user_id = ? AND "
                          "other_uniform_number BETWEEN 1 AND 99 GROUP BY other_uniform_number", call.user);
  while (rows.Next()) wearers.at(static_cast<size_t>(rows.Int(0)) - 1) = rows.Int(1);
  return static_cast<int>(std::ranges::min_element(wearers) - wearers.begin()) + 1;
}

}  // namespace

int RoomFor(const Call& call, int item_id) {
  auto item = call.tables.Get<Item>("items", AtHome(call, item_id));
  return item ? static_cast<int>(std::max<int64_t>(0, item->max_stack - HeldOf(call, item->id))) : 0;
}

Whereabouts Give(Call& call, const Reward& reward) {
  auto is = [&](const char* kind) { return reward.target_type == call.tables.Constant(kind); };
  if (reward.send_to == 1) {
    PutInBox(call, reward);
    return Whereabouts::PresentBox;
  }
  if (is("TARGET_TYPE_ITEM")) return GiveItem(call, reward);
  if (is("TARGET_TYPE_PC_FOOTBALLER")) {
    const Guest guest = TakeIn(call, reward.target_value);
    if (guest.is_at_top) Give(call, AwardItem{call.tables.Constant("TARGET_TYPE_ITEM"), PinOf(call, reward.target_value), 1});
    return IsInClubHouse(call, guest.id) ? Whereabouts::ClubHouse : Whereabouts::Held;
  } else if (is("TARGET_TYPE_FORMATION")) {
    call.db.Run("INSERT OR IGNORE INTO formations(user_id, formation_id) VALUES(?, ?)", call.user, reward.target_value);
  } else if (is("TARGET_TYPE_TITLE")) {
    call.db.Run("INSERT OR IGNORE INTO titles(user_id, nickname_id, created_at) VALUES(?, ?, ?)", call.user,
                reward.target_value, call.now);
  } else {
    throw std::runtime_error("nobody can give a reward of kind " + std::to_string(reward.target_type));
  }
  return Whereabouts::Held;
}

Whereabouts Give(Call& call, const AwardItem& award) {
  return Give(call, Reward{.target_type = award.target_type, .target_value = award.target_value, .cnt = award.cnt});
}

footballer::UserFootballer Sign(Call& call, int card_id, int nft_type) {
  auto card = call.tables.Get<Card>("pc_footballers", card_id);
  if (!card) throw std::runtime_error("there is no footballer " + std::to_string(card_id));
  footballer::UserFootballer footballer;
  footballer.set_user_id(call.user);
  footballer.set_footballer_type(1);
  footballer.set_footballer_id(card_id);
  footballer.set_level(1);
  for (const FootballerLevel& level : call.tables.All<FootballerLevel>("footballer_levels"))
    if (level.rarity_id == card->rarity_id && level.level == 1) footballer.set_ability_bonus_point(level.bonus_point);
  footballer.set_skill_id1(card->skill_id1);
  footballer.set_skill_id2(card->skill_id2);
  footballer.set_skill_id3(card->skill_id3);
  footballer.set_setplay_skill_id(card->setplay_skill_id);
  footballer.set_passive_skill_id(card->passive_skill_id);
  footballer.set_nft_type(nft_type);
  footballer.set_other_uniform_number(NextShirt(call));
  const bool has_place = FreePlaces(call) > 0;
  footballer.set_id(static_cast<int>(call.db.Add("footballers", footballer)));
  if (!has_place) call.db.Run("UPDATE footballers SET in_club_house = 1 WHERE id = ?", footballer.id());
  return footballer;
}
Guest TakeIn(Call& call, int card) {
  const int64_t known = call.db.Number(
      "SELECT id FROM footballers WHERE user_id = ? AND footballer_id = ? ORDER BY in_club_house, id", call.user, card);
  if (!known) return {Sign(call, card, call.tables.Constant("NON_NFT_FOOTBALLER")).id()};
  if (FreePlaces(call) > 0) call.db.Run("UPDATE footballers SET in_club_house = 0 WHERE id = ?", known);
  const bool has_risen = Rise(call, known);
  return {known, has_risen, !has_risen};
}

bool HasTitle(const Call& call, int title) {
  if (title < kFirstWonTitle) return call.tables.Has("nicknames", title);
  return call.db.Number("SELECT 1 FROM titles WHERE user_id = ? AND nickname_id = ?", call.user, title);
}

int64_t CountOf(const Call& call, int item_id) {
  return call.db.Number("SELECT cnt FROM items WHERE user_id = ? AND item_id = ?", call.user, item_id);
}
bool IsMoney(const Call& call, int item_id) { return MoneyColumn(call, item_id) != nullptr; }
int64_t HeldOf(const Call& call, int item_id) {
  const char* column = MoneyColumn(call, item_id);
  return column ? call.db.Number(std::string("SELECT ") + column + " FROM users WHERE id = ?", call.user) : CountOf(call, item_id);
}

bool TakeItem(Call& call, int item_id, int count) {
  const int64_t left = CountOf(call, item_id) - count;
  if (count <= 0 || left < 0) return false;
  if (left) call.db.Run("UPDATE items SET cnt = ? WHERE user_id = ? AND item_id = ?", left, call.user, item_id);
  else call.db.Run("DELETE FROM items WHERE user_id = ? AND item_id = ?", call.user, item_id);
  return true;
}

bool Pay(Call& call, int item_id, int count) {
  if (count <= 0) return count == 0;
  const char* column = MoneyColumn(call, item_id);
  if (!column) return TakeItem(call, item_id, count);
  const std::string money = column;
  return call.db.Run("UPDATE users SET " + money + " = " + money + " - ?1 WHERE id = ?2 AND " + money + " >= ?1", count,
                     call.user) == 1;
}

void ReachStep(Call& call, int tutorial_id) {
  Require(call.tables.Has("tutorials", tutorial_id), ResultCode::UnknownError, "no such tutorial step");
  int64_t reached = call.db.Number("SELECT v260_tutorial_status FROM users WHERE id = ?", call.user);
  for (const Tutorial& step : call.tables.All<Tutorial>("tutorials")) {
    if (step.id <= reached || step.id > tutorial_id) continue;
    for (auto& reward : ReadList<Reward>(step.get_items)) Give(call, reward);
  }
  if (tutorial_id <= reached) return;
  call.db.Run("UPDATE users SET v260_tutorial_status = ? WHERE id = ?", tutorial_id, call.user);
}

void ReachStepAfter(Call& call, std::string_view before, std::string_view step) {
  const int64_t reached = call.db.Number("SELECT v260_tutorial_status FROM users WHERE id = ?", call.user);
  if (reached >= StepId(call, before)) ReachStep(call, StepId(call, step));
}

int StepId(const Call& call, std::string_view name) {
  for (const Tutorial& step : call.tables.All<Tutorial>("tutorials"))
    if (step.parameter_name == name) return step.id;
  throw std::runtime_error("tutorials lacks " + std::string(name));
}

}  // namespace game::server
