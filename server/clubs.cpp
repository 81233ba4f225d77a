#include "server/clubs.h"

#include "engine/core/json.h"
#include "game/data/tables/item_tables.h"
#include "proto/common.pb.h"
#include "proto/footballer.pb.h"
#include "proto/team.pb.h"
#include "server/decks.h"
#include "server/guilds.h"
#include "server/progress.h"
#include "server/rewards.h"

namespace game::server {
namespace {

constexpr int kFirstFormations[] = {1, 6, 32};   // the others are won on the road
constexpr int kFirstSquad = 301;                 // the condition that lists every club's first footballers
constexpr int kEmblems = 6;                      // an item category

struct ClubLevel {
  int id = 0, level = 0, match_point_max = 0, footballer_cnt_max = 0;
  FIELDS(id, level, match_point_max, footballer_cnt_max)
};
struct Region {
  int id = 0, assistant_item_id = 0, use_agreement_version = 0;
  std::string country_code;
  FIELDS(id, assistant_item_id, use_agreement_version, country_code)
};
struct Item {
  int id = 0, category = 0;
  FIELDS(id, category)
};
struct Condition {
  int id = 0;
  std::string target_values;
  FIELDS(id, target_values)
};
struct Numbers {
  std::vector<int> values;
  FIELDS(values)
};

// `who` is "FIELD" or "KEEPER". The constants name the kit that dressing begins with; the one worn has the next number.
std::string FirstKit(const Call& call, const std::string& who) {
  auto item = [&](const char* part, int next) {
    return std::to_string(call.tables.Constant("INIT_" + who + "_" + part + "_ITEM_ID") + next);
  };
  return "{\"shirt_item_id\":" + item("SHIRT", 1) + ",\"pants_item_id\":" + item("PANTS", 1) + ",\"socks_item_id\":" +
         item("SOCKS", 1) + ",\"shoes_item_id\":" + item("SHOES", 0) + ",\"gloves_item_id\":" + item("GLOVES", 0) + "}";
}

ClubLevel LevelOf(const Call& call, int64_t level) {
  for (const ClubLevel& row : call.tables.All<ClubLevel>("club_levels")) if (row.level == level) return row;
  return {};
}
int MostMatchPoints(const Call& call, int64_t level) { return LevelOf(call, level).match_point_max; }
int SecondsEach(const Call& call) { return call.tables.Constant("MATCH_POINT_SECONDS"); }   // for one to come back
struct MatchEnergy { int points = 0, most = 0, seconds_to_next = 0; };   // 0: nothing is missing
MatchEnergy ReadEnergy(const Call& call) {
  Rows rows = call.db.Ask("SELECT match_point, match_point_at, level FROM users WHERE id = ?", call.user);
  if (!rows.Next()) return {};
  const int had = static_cast<int>(rows.Int(0)), most = MostMatchPoints(call, rows.Int(2));
  const int64_t since = std::max<int64_t>(0, call.now - rows.Int(1)), each = SecondsEach(call);
  if (had + since / each >= most) return {std::max(had, most), most};
  return {static_cast<int>(had + since / each), most, static_cast<int>(each - since % each)};
}

// A phone that nobody has told its country belongs to the region of all others.
const Region& RegionOf(const MasterRows<Region>& regions, int id) {
  const Region* found = &regions[0];
  for (const Region& region : regions) {
    if (region.id == id) return region;
    if (region.country_code == "OT") found = &region;
  }
  return *found;
}

int FirstEmblem(const Call& call) {
  Rows rows = call.db.Ask("SELECT item_id FROM items WHERE user_id = ? ORDER BY item_id", call.user);
  while (rows.Next()) {
    auto item = call.tables.Get<Item>("items", static_cast<int>(rows.Int()));
    if (item && item->category == kEmblems) return item->id;
  }
  return 0;
}

// Its guild, its teacher, and whom it lends to others.
void ReadPeople(const Call& call, common::UserData& record) {
  if (const int id = MembershipOf(call, call.user).guild) {
    const Guild guild = ReadGuild(call, id);
    record.set_guild_name(guild.guild_name);
    record.set_guild_emblem_guild_item_id(guild.guild_emblem_guild_item_id);
    record.set_guild_nationality_id(guild.nationality_id);
  }
  record.set_teacher_user_id(TeacherOf(call));
  record.set_helper_pc_footballer_id(static_cast<int>(
      call.db.Number("SELECT footballer_id FROM footballers WHERE id = ?", HelperOf(call))));
}
// Matches against all touring clubs so far.
void ReadRaids(const Call& call, common::UserData& record) {
  Rows sums = call.db.Ask("SELECT sum(json_extract(record, '$.win')), sum(json_extract(record, '$.lose')), "
                          "sum(json_extract(record, '$.draw')) FROM progress WHERE user_id = ? AND kind = ?",
                          call.user, int(Progress::Raid));
  sums.Next();
  record.set_total_raid_win(static_cast<int>(sums.Int(0)));
  record.set_total_raid_lose(static_cast<int>(sums.Int(1)));
  record.set_total_raid_draw(static_cast<int>(sums.Int(2)));
}

struct Stage {
  int id = 0, club_level = 0, total_team_power = 0;
  FIELDS(id, club_level, total_team_power)
};

}  // namespace

int TeacherOf(const Call& call) {
  return static_cast<int>(call.db.Number("SELECT users.id FROM progress JOIN users ON users.id = json_extract(record, '$.teacher') "
                                         "WHERE user_id = ? AND kind = ?", call.user, int(Progress::Teacher)));
}
int OpenStage(const Call& call) {
  Rows club = call.db.Ask("SELECT level, team_power FROM users WHERE id = ?", call.user);
  int open = 0;
  if (club.Next())
    for (const Stage& stage : call.tables.All<Stage>("unlock_contents")) {
      if (club.Int(0) < stage.club_level || club.Int(1) < stage.total_team_power) break;
      open = stage.id;
    }
  return open;
}

std::string LanguageOf(const Call& call) {
  constexpr int kJapanese = 1;
  return call.db.Number("SELECT language_id FROM users WHERE id = ?", call.user) == kJapanese ? "ja" : "en";
}

// Whoever has agreed to older ones is asked again.
static int NewestTerms(const Call& call, int region) {
  const auto regions = call.tables.All<Region>("regions");
  return RegionOf(regions, region).use_agreement_version;
}
void AgreeToTerms(Call& call) {
  const auto region = call.db.Number("SELECT region_id FROM users WHERE id = ?", call.user);
  call.db.Run("UPDATE users SET use_agreement = ? WHERE id = ?", NewestTerms(call, static_cast<int>(region)), call.user);
}
void ReadUser(const Call& call, common::UserData& record) {
  Rows rows = call.db.Ask("SELECT * FROM users WHERE id = ?", call.user);
  if (!rows.Next()) throw std::logic_error("a session without a user");
  rows.To(record);
  record.set_tutorial_status(record.v260_tutorial_status());
  if (record.use_agreement() < NewestTerms(call, record.region_id())) record.set_use_agreement(0);
  record.set_content_status(std::max(record.content_status(), OpenStage(call)));
  const MatchEnergy energy = ReadEnergy(call);
  record.set_match_point(energy.points);
  record.set_seconds_to_recover_match_point(energy.seconds_to_next);
  record.set_total_ticket_number(static_cast<int>(CountOf(call, ItemDataManager::GachaTicketItemId)));
  record.set_guild_point(static_cast<int>(CountOf(call, call.tables.Constant("GUILD_POINT_ITEM_ID"))));
  ReadPeople(call, record);
  ReadRaids(call, record);
}

static std::vector<footballer::UserFootballer> ReadFootballers(const Call& call, bool in_club_house) {
  return call.db.Read<footballer::UserFootballer>(
      "/* all */ SELECT * FROM footballers WHERE user_id = ? AND in_club_house = ? ORDER BY id", call.user, in_club_house);
}
std::vector<footballer::UserFootballer> ReadSquad(const Call& call) { return ReadFootballers(call, false); }
std::vector<footballer::UserFootballer> ReadClubHouse(const Call& call) { return ReadFootballers(call, true); }
footballer::UserFootballer FindFootballer(const Call& call, int64_t id, ResultCode otherwise) {
  auto found = call.db.Read<footballer::UserFootballer>("SELECT * FROM footballers WHERE id = ? AND user_id = ?", id, call.user);
  Require(!found.empty(), otherwise, "footballer " + std::to_string(id));
  return found[0];
}
bool IsInClubHouse(const Call& call, int64_t footballer) {
  return call.db.Number("SELECT in_club_house FROM footballers WHERE id = ?", footballer) != 0;
}
int FreePlaces(const Call& call) {
  const int64_t level = call.db.Number("SELECT level FROM users WHERE id = ?", call.user);
  return LevelOf(call, level).footballer_cnt_max -
         static_cast<int>(call.db.Number("SELECT count(*) FROM footballers WHERE user_id = ? AND NOT in_club_house", call.user));
}
int64_t HelperOf(const Call& call) {
  return call.db.Number("SELECT id FROM footballers WHERE user_id = ? AND NOT in_club_house "
                        "ORDER BY other_is_cup_helper DESC, experience DESC, id LIMIT 1", call.user);
}

void MakeUser(Call& call, int64_t owner, int region, int language) {
  auto regions = call.tables.All<Region>("regions");
  const Region& home = RegionOf(regions, region);
  Require(call.tables.Has("languages", language), ResultCode::UnknownError, "no such language");
  call.db.Run("INSERT INTO users(owner_id, region_id, language_id, assistant_item_id, field_uniform_items, "
              "keeper_uniform_items, match_point, created_at, division_id, level) VALUES(?, ?, ?, ?, ?, ?, ?, ?, 1, 1)",
              owner, home.id, language, home.assistant_item_id, FirstKit(call, "FIELD"), FirstKit(call, "KEEPER"),
              MostMatchPoints(call, 1), call.now);
  call.user = static_cast<int>(call.db.Number("SELECT id FROM users WHERE owner_id = ?", owner));
  call.db.Run("UPDATE users SET invitation_id = 100000000 + id * 7919 WHERE id = ?", call.user);
  ReachStep(call, StepId(call, "V260_TUTORIAL_STATUS_CREATE_DUMMY_USER"));
  call.db.Run("UPDATE users SET emblem_item_id = ? WHERE id = ?", FirstEmblem(call), call.user);
}

int MatchPoints(const Call& call) { return ReadEnergy(call).points; }
int MostMatchPoints(const Call& call) { return ReadEnergy(call).most; }
void SetMatchPoints(Call& call, int points) {
  const int left = ReadEnergy(call).seconds_to_next;
  const int64_t since = left ? call.now - (SecondsEach(call) - left) : call.now;   // what has begun to come back goes on
  call.db.Run("UPDATE users SET match_point = ?, match_point_at = ? WHERE id = ?", points, since, call.user);
}
bool IsGuided(const Call& call) {
  return call.db.Number("SELECT v260_tutorial_status FROM users WHERE id = ?", call.user) <
         StepId(call, "V260_TUTORIAL_STATUS_COMPLETE");
}
bool TakeMatchPoints(Call& call, int cost) {
  if (IsGuided(call)) return true;   // a club's first match is on the house
  const int left = MatchPoints(call) - cost;
  if (left >= 0 && cost > 0) SetMatchPoints(call, left);
  return left >= 0;
}

std::vector<int> FirstSquad(const Tables& tables) {
  Numbers cards;
  engine::FromJson(tables.Get<Condition>("field_effect_conditions", kFirstSquad)->target_values, cards);
  return cards.values;
}
void FoundClub(Call& call) {
  for (int formation : kFirstFormations)
    call.db.Run("INSERT INTO formations(user_id, formation_id) VALUES(?, ?)", call.user, formation);
  int kind = call.tables.Constant("INITIAL_NON_NFT_FOOTBALLER");
  for (int card : FirstSquad(call.tables)) Sign(call, card, kind);
  WriteDeck(call, LineUp(call, ReadSquad(call), kFirstFormations[0]));
}

}  // namespace game::server
