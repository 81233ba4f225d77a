// What the older requests do with footballers: the club house, and items used on one of them.
#include "game/net/owned_footballer.h"
#include "proto/footballer.pb.h"
#include "server/bonus_points.h"
#include "server/clubs.h"
#include "server/command.h"
#include "server/decks.h"
#include "server/finds.h"
#include "server/growth.h"
#include "server/json_records.h"
#include "server/names.h"
#include "server/progress.h"
#include "server/rewards.h"

namespace game::server {
namespace {

using footballer::UserFootballer;

UserFootballer Find(Call& call, int64_t id) {   // wherever he stays
  return FindFootballer(call, id, static_cast<ResultCode>(StatusCode::USER_FOOTBALLER_NOT_FOUND));
}
UserFootballer FindInSquad(Call& call, int64_t id, StatusCode otherwise) {
  UserFootballer footballer = Find(call, id);
  Require(!IsInClubHouse(call, id), otherwise, "he is in the club house");
  return footballer;
}
void Set(Call& call, int64_t footballer, const std::string& column, int value) {   // columns are ours, never the caller's
  call.db.Run("UPDATE footballers SET " + column + " = ? WHERE id = ?", value, footballer);
}

// ---- decks

struct TeamAsk {
  int user_id = 0, deck_type = 0;
  FIELDS(user_id, deck_type)
};
struct KnownFormation {
  int formation_id = 0;
  FIELDS(formation_id)
};
struct TeamReply : ClubRecords {
  int cup_type = 0;
  std::optional<int> target_schedule_value;
  std::vector<KnownFormation> formation_ids;
  FIELDS_AFTER(ClubRecords, cup_type, target_schedule_value, formation_ids)
};
void GetUserTeam(Call& call, const TeamAsk& ask, TeamReply& reply) {
  Call club{call.state};   // of which everybody may see the decks
  club.user = ask.user_id ? ask.user_id : call.user;
  Require(call.db.Number("SELECT 1 FROM users WHERE id = ?", club.user), StatusCode::USER_NOT_FOUND, "no such club");
  reply.Fill(club);
  if (ask.deck_type == call.tables.Constant("DECK_TYPE_MAIN"))
    std::erase_if(reply.user_teams, [](auto& deck) { return !deck.main_deck_flag; });
  if (club.user != call.user) return;
  for (int formation : ReadFormations(call)) reply.formation_ids.push_back({formation});
}

// Enough for the first bench, once for each club: whoever the first scout meets on his way.
struct FirstBench {
  int is_full = 0;
  FIELDS(is_full)
};
void AddUserFootballer(Call& call, const Nothing&, ClubRecords& reply) {
  constexpr size_t kEnough = 18;
  const size_t squad = ReadSquad(call).size();
  if (squad && squad < kEnough && !Load<FirstBench>(call, Progress::Bench, 0).is_full) {
    for (size_t i = squad; i < kEnough; ++i)
      if (const auto stranger = DrawStranger(call, call.tables.Constant("TUTORIAL_FIVE_GACHA_SCHEDULE_ID")))
        Sign(call, stranger->target_value, call.tables.Constant("NON_NFT_FOOTBALLER"));
    Store(call, Progress::Bench, 0, FirstBench{1});
  }
  reply.Fill(call);
}

// ---- what an owner decides about one

struct Wishes {   // none: as it was
  int64_t user_footballer_id = 0;
  std::optional<std::string> other_user_footballer_name;
  std::optional<int> other_uniform_number, other_protect;
  FIELDS(user_footballer_id, other_user_footballer_name, other_uniform_number, other_protect)
};
void SaveUserFootballer(Call& call, const Wishes& ask, ClubRecords& reply) {
  const int64_t id = Find(call, ask.user_footballer_id).id();
  const int number = ask.other_uniform_number.value_or(0);
  Require(number >= 0 && number <= 99, StatusCode::INVALID_REQUEST_PARAMETER, "no number for a shirt");
  if (ask.other_user_footballer_name) {
    const std::string& name = *ask.other_user_footballer_name;
    Require(MayBeFootballersName(call, name), StatusCode::INVALID_REQUEST_PARAMETER, "no name for a footballer");
    call.db.Run("UPDATE footballers SET own_name = ? WHERE id = ?", name, id);
  }
  if (ask.other_uniform_number) Set(call, id, "other_uniform_number", number);
  if (ask.other_protect) Set(call, id, "other_protect", *ask.other_protect != 0);
  reply.Fill(call);
  for (auto& guest : ClubHouseRecords(call)) if (guest.id == id) reply.user_footballers.push_back(guest);
}

// ---- the club house

using Ids = std::vector<int64_t>;

// Whoever goes makes room for whoever comes: so a full squad and a full club house can still swap. There may be more of them
// than there are places, since newcomers always find a bed; then as many must go as come.
void Move(Call& call, const Ids& into_house, const Ids& into_squad) {
  const int more = static_cast<int>(into_house.size()) - static_cast<int>(into_squad.size());   // in the house
  const auto guests = call.db.Number("SELECT count(*) FROM footballers WHERE user_id = ? AND in_club_house", call.user);
  const int beds = call.tables.Constant("MAX_FOOTBALLER_STOCK") - static_cast<int>(guests);
  Require(more <= std::max(beds, 0), StatusCode::TOO_MANY_USER_STOCKS, "the club house is full");
  Require(-more <= std::max(FreePlaces(call), 0), StatusCode::TOO_MANY_USER_FOOTBALLERS, "the squad is full");
  for (int64_t id : into_house) {
    FindInSquad(call, id, StatusCode::USER_FOOTBALLER_NOT_FOUND);
    Require(!IsInDeck(call, static_cast<int>(id)), StatusCode::CANNOT_SEND_STOCK_ON_DECK, "he is in a deck");
    Set(call, id, "in_club_house", 1);
  }
  for (int64_t id : into_squad) {
    Find(call, id);
    Require(IsInClubHouse(call, id), StatusCode::USER_FOOTBALLER_NOT_FOUND, "he is in the squad");
    Set(call, id, "in_club_house", 0);
  }
}

struct Leaving {
  Ids user_footballer_ids;
  FIELDS(user_footballer_ids)
};
void SendUserFootballerStocks(Call& call, const Leaving& ask, ClubRecords& reply) {
  Move(call, ask.user_footballer_ids, {});
  reply.Fill(call);
}

struct Page {
  int limit = 0, offset = 0;
  FIELDS(limit, offset)
};
struct Recall : Page {
  Ids user_footballer_ids;
  Ids sent_user_footballer_ids;   // who goes there for them
  FIELDS_AFTER(Page, user_footballer_ids, engine::MayLack(sent_user_footballer_ids))
};
struct Stocks {
  std::vector<OwnedFootballerData> user_footballer_stocks;
  int total_count = 0, filter_count = 0;
  FIELDS(user_footballer_stocks, total_count, filter_count)
};
void GetUserFootballerStocks(Call& call, const Page& ask, Stocks& reply) {
  auto all = ClubHouseRecords(call);
  reply.total_count = reply.filter_count = static_cast<int>(all.size());
  const int from = std::clamp(ask.offset, 0, reply.total_count);
  const int to = std::clamp(from + std::clamp(ask.limit, 0, reply.total_count), from, reply.total_count);
  reply.user_footballer_stocks.assign(all.begin() + from, all.begin() + to);
}

void ReceiveUserFootballerStocks(Call& call, const Recall& ask, Stocks& reply) {
  Move(call, ask.sent_user_footballer_ids, ask.user_footballer_ids);
  GetUserFootballerStocks(call, ask, reply);
}

// ---- whom it lends to others' cups

struct Helper {
  int64_t cup_helper_user_footballer_id = 0;
  FIELDS(cup_helper_user_footballer_id)
};
void SaveUserCupHelperFootballer(Call& call, const Helper& ask, Nothing&) {
  const int64_t id = FindInSquad(call, ask.cup_helper_user_footballer_id, StatusCode::USER_FOOTBALLER_NOT_FOUND).id();
  call.db.Run("UPDATE footballers SET other_is_cup_helper = (id = ?) WHERE user_id = ?", id, call.user);
}

// ---- items used on one of them: skills and points are for the squad, all else also for the club house

struct ItemUse {
  int64_t user_footballer_id = 0;
  int item_id = 0, normal_skill_slot_number = 0, skill_ball_type = 0;
  FIELDS(user_footballer_id, item_id, normal_skill_slot_number, skill_ball_type)
};
struct Item {
  int id = 0, category = 0;
  FIELDS(id, category)
};
enum Category { Eraser = 10, SkillBall, Spoit, Reset = 20, LastReset = 23, Pin = 30 };

void Use(Call& call, int item_id, int first_category, int last_category) {
  auto item = call.tables.Get<Item>("items", item_id);
  const bool is_fit = item && item->category >= first_category && item->category <= last_category;
  Require(is_fit && TakeItem(call, item_id, 1), StatusCode::USER_ITEM_NOT_FOUND, "item " + std::to_string(item_id));
}

void ResetStatus(Call& call, const ItemUse& ask, ClubRecords& reply) {
  FindInSquad(call, ask.user_footballer_id, StatusCode::ITEM_CANNOT_USE_ON_CLUBHOUSE);
  Require(TakeBackPoints(call, ask.user_footballer_id) > 0, StatusCode::USE_ITEM_FOOTBALLER_NO_STATUS_BONUS,
          "nothing is allocated");
  Use(call, ask.item_id, Reset, LastReset);
  reply.Fill(call);
}

struct Ball {
  int id = 0, item_id = 0, skill_primary_id = 0, footballer_id = 0, skill_ball_type = 0;
  FIELDS(id, item_id, skill_primary_id, footballer_id, skill_ball_type)
};
struct Skill {
  int id = 0, skill_id = 0, level = 0;
  FIELDS(id, skill_id, level)
};
const char* const kSlots[] = {"skill_id1", "skill_id2", "skill_id3", "setplay_skill_id", "passive_skill_id"};
const char* const kBalls[] = {"skill_ball_item_id1", "skill_ball_item_id2", "skill_ball_item_id3",
                              "setplay_skill_ball_item_id", "passive_skill_ball_item_id"};
std::array<int, 5> SkillsOf(const UserFootballer& footballer) {
  return {footballer.skill_id1(), footballer.skill_id2(), footballer.skill_id3(), footballer.setplay_skill_id(),
          footballer.passive_skill_id()};
}
int SlotFor(int type, int number) {   // -1: there is no such
  if (type == 2 || type == 3) return type + 1;
  return number >= 1 && number <= 3 ? number - 1 : -1;
}

void RequireNews(Call& call, const UserFootballer& footballer, int skill_id, int slot) {
  auto taught = call.tables.Get<Skill>("skills", skill_id);
  for (int i = 0; taught && i < 4; ++i) {
    auto known = call.tables.Get<Skill>("skills", SkillsOf(footballer)[i]);
    if (!known || known->skill_id != taught->skill_id) continue;
    Require(i == slot, StatusCode::SAME_LOGIC_SKILL_ID, "he has it in another place");
    Require(known->level < taught->level, StatusCode::LOWER_THAN_SKILL_LEVEL, "he is as good already");
  }
}
void GiveSkill(Call& call, const ItemUse& ask, ClubRecords& reply) {
  const UserFootballer footballer = FindInSquad(call, ask.user_footballer_id, StatusCode::ITEM_CANNOT_USE_ON_CLUBHOUSE);
  const Ball* ball = nullptr;
  const auto balls = call.tables.All<Ball>("skill_balls");
  for (const Ball& row : balls) if (row.item_id == ask.item_id) ball = &row;
  const bool is_for_him = ball && ball->footballer_id == footballer.footballer_id();
  Require(is_for_him, StatusCode::SKILL_POSITION_NOT_MATCH, "a ball for somebody else");
  const int slot = SlotFor(ball->skill_ball_type, ask.normal_skill_slot_number);
  Require(slot >= 0, StatusCode::INVALID_SKILL_SLOT_STATE, "no such place");
  RequireNews(call, footballer, ball->skill_primary_id, slot);
  Use(call, ask.item_id, SkillBall, SkillBall);
  Set(call, footballer.id(), kSlots[slot], ball->skill_primary_id);
  Set(call, footballer.id(), kBalls[slot], ask.item_id);
  reply.Fill(call);
}

// An eraser takes all that was taught, the other tool one skill, and gives back its ball.
void DeleteSkill(Call& call, const ItemUse& ask, ClubRecords& reply) {
  const UserFootballer footballer = FindInSquad(call, ask.user_footballer_id, StatusCode::ITEM_CANNOT_USE_ON_CLUBHOUSE);
  const std::array<int, 5> balls{footballer.skill_ball_item_id1(), footballer.skill_ball_item_id2(),
                                 footballer.skill_ball_item_id3(), footballer.setplay_skill_ball_item_id(),
                                 footballer.passive_skill_ball_item_id()};
  const bool is_one = ask.skill_ball_type != 0;
  const int only = is_one ? SlotFor(ask.skill_ball_type, ask.normal_skill_slot_number) : -1;
  Require(!is_one || only >= 0, StatusCode::INVALID_SKILL_SLOT_STATE, "no such place");
  int taken = 0;
  for (int slot = 0; slot < 5; ++slot) {
    if (!balls[slot] || (is_one && slot != only)) continue;
    Set(call, footballer.id(), kSlots[slot], 0);
    Set(call, footballer.id(), kBalls[slot], 0);
    ++taken;
  }
  Require(taken > 0, StatusCode::INVALID_SKILL_SLOT_STATE, "nothing was taught there");
  Use(call, ask.item_id, is_one ? Spoit : Eraser, is_one ? Spoit : Eraser);
  if (is_one) Give(call, AwardItem{call.tables.Constant("TARGET_TYPE_ITEM"), balls[only], 1});
  reply.Fill(call);
}

struct OneFootballer {
  OwnedFootballerData user_footballer;
  FIELDS(user_footballer)
};
void BreakLimit(Call& call, const ItemUse& ask, OneFootballer& reply) {
  UserFootballer footballer = Find(call, ask.user_footballer_id);
  Require(ask.item_id == PinOf(call, footballer.footballer_id()), StatusCode::NOT_MATCH_RARITY, "a pin of another rarity");
  const bool has_room = footballer.limit_break() < call.tables.Constant("LIMIT_BREAK_LIMIT_NUMBER");
  Require(has_room, StatusCode::NOT_ENOUGH_LIMIT_BREAK, "he wears all pins");
  Use(call, ask.item_id, Pin, Pin);
  footballer.set_limit_break(footballer.limit_break() + 1);
  Set(call, footballer.id(), "limit_break", footballer.limit_break());
  CopyFrom(reply.user_footballer, footballer);
}

// Whatever wakes him up, until it is enough for his next level. What was too much is gone.
struct Awaken {
  int64_t user_footballer_id = 0;
  std::vector<std::array<int, 2>> consumed_items;   // of each item its id and how many
  FIELDS(user_footballer_id, consumed_items)
};
struct Awakened : OneFootballer {
  std::vector<ItemStack> items;   // that are left
  FIELDS_AFTER(OneFootballer, items)
};
struct Alarm {
  int id = 0, category = 0, awake_point = 0;
  FIELDS(id, category, awake_point)
};
struct Speciality {
  int id = 0, awake_limit = 0;
  FIELDS(id, awake_limit)
};
int64_t WakeWith(Call& call, const Awaken& ask, std::vector<ItemStack>& left) {
  int64_t points = 0;
  for (auto& [id, count] : ask.consumed_items) {
    auto item = call.tables.Get<Alarm>("items", id);
    Require(item && item->awake_point > 0 && TakeItem(call, id, count), StatusCode::NOT_ENOUGH_ITEM,
            "item " + std::to_string(id));
    points += int64_t(item->awake_point) * count;
    left.push_back({id, item->category, static_cast<int>(CountOf(call, id))});
  }
  return points;
}
void Awakening(Call& call, const Awaken& ask, Awakened& reply) {
  const int next = Find(call, ask.user_footballer_id).awake_level() + 1;
  Require(next <= call.tables.Get<Speciality>("pc_footballer_specialties", 0)->awake_limit,
          StatusCode::LIMIT_OVER_AWAKE_LEVEL, "wide awake");
  const int needed = call.tables.Constant("AWAKE_REQUIRED_POINT_" + std::to_string(next));
  Require(WakeWith(call, ask, reply.items) >= needed, StatusCode::NOT_ENOUGH_AWAKE_POINT, "he turns over");
  call.db.Run("UPDATE footballers SET awake_level = ?, ability_bonus_point = ability_bonus_point + ? WHERE id = ?", next,
              call.tables.Constant("AWAKE_ABILITY_BONUS_POINT"), ask.user_footballer_id);
  CopyFrom(reply.user_footballer, Find(call, ask.user_footballer_id));
}

const Commands commands{
    {Command::GetUserTeam, GetUserTeam},
    {Command::AddUserFootballer, AddUserFootballer},
    {Command::SaveUserFootballer, SaveUserFootballer},
    {Command::SendUserFootballerStocks, SendUserFootballerStocks},
    {Command::GetUserFootballerStocks, GetUserFootballerStocks},
    {Command::ReceiveUserFootballerStocks, ReceiveUserFootballerStocks},
    {Command::SaveUserCupHelperFootballer, SaveUserCupHelperFootballer},
    {Command::UseItemFootballerStatusReset, ResetStatus},
    {Command::GetUseItemFootballerGiveSkill, GiveSkill},
    {Command::UseItemFootballerDelSkill, DeleteSkill},
    {Command::UseItemLimitBreak, BreakLimit},
    {Command::Awakening, Awakening},
};

}  // namespace
}  // namespace game::server
