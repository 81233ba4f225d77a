#include "server/opponents.h"

#include "engine/core/json.h"
#include "proto/common.pb.h"
#include "proto/user.pb.h"
#include "server/clubs.h"
#include "server/guilds.h"
#include "server/json_records.h"

namespace game::server {
namespace {

struct Rival {
  int id = 0;
  std::string club_name, short_club_name;
  int nationality_id = 0, club_phrase_id = 0, nickname_id = 0, emblem_item_id = 0;
  std::string field_uniform_items, keeper_uniform_items;
  int formation_id = 0;
  int pc_footballer_id1 = 0, pc_footballer_id2 = 0, pc_footballer_id3 = 0, pc_footballer_id4 = 0, pc_footballer_id5 = 0;
  int pc_footballer_id6 = 0, pc_footballer_id7 = 0, pc_footballer_id8 = 0, pc_footballer_id9 = 0, pc_footballer_id10 = 0;
  int pc_footballer_id_keeper = 0;
  int role_kicker_fk_short_num = 0, role_kicker_fk_long_num = 0, role_kicker_ck_left_num = 0;
  int role_kicker_ck_right_num = 0, role_kicker_pk_num = 0, role_captain_num = 0;
  FIELDS(id, club_name, short_club_name, nationality_id, club_phrase_id, nickname_id, emblem_item_id,
         field_uniform_items, keeper_uniform_items, formation_id, pc_footballer_id1, pc_footballer_id2,
         pc_footballer_id3, pc_footballer_id4, pc_footballer_id5, pc_footballer_id6, pc_footballer_id7,
         pc_footballer_id8, pc_footballer_id9, pc_footballer_id10, pc_footballer_id_keeper, role_kicker_fk_short_num,
         role_kicker_fk_long_num, role_kicker_ck_left_num, role_kicker_ck_right_num, role_kicker_pk_num,
         role_captain_num)
};
MasterRow<Rival> FindRival(const Call& call, int npc_club) {
  return call.tables.GetOrFirst<Rival>("npc_clubs", npc_club, LanguageOf(call));
}
template <class Kit> Kit ReadKit(const std::string& json) {
  Kit kit;
  engine::FromJson(json, kit);
  return kit;
}

}  // namespace

OtherUser ReadOtherUser(const Call& call, int user) {
  Rows kits = call.db.Ask("SELECT field_uniform_items, keeper_uniform_items, invitation_id, played_at FROM users "
                          "WHERE id = ?", user);
  if (!kits.Next()) return {.user_id = user};
  Call club{call.state};
  club.user = user;
  common::UserData record;
  ReadUser(club, record);
  OtherUser other;
  other.user_id = user;
  other.division_id = record.division_id(), other.emblem_item_id = record.emblem_item_id();
  other.club_name = record.club_name(), other.short_club_name = record.short_club_name();
  other.level = record.level(), other.nationality_id = record.nationality_id(), other.hometown_id = record.hometown_id();
  other.club_phrase_id = record.club_phrase_id(), other.nickname_id = record.nickname_id();
  other.language_id = record.language_id();
  other.level_supporter_cnt = record.level_supporter_cnt(), other.total_login_day = record.total_login_day();
  other.helper_pc_footballer_id = record.helper_pc_footballer_id();
  other.guild_id = MembershipOf(call, user).guild, other.guild_name = record.guild_name();
  other.guild_emblem_guild_item_id = record.guild_emblem_guild_item_id();
  other.guild_nationality_id = record.guild_nationality_id();
  other.tutorial_status = record.v260_tutorial_status();
  other.field_uniform_items = ReadKit<FieldUniformItems>(kits.Text(0));
  other.keeper_uniform_items = ReadKit<KeeperUniformItems>(kits.Text(1));
  other.played_at = TimeText(kits.Int(3));
  return other;
}
Opponent OpponentOfPlayer(const Call& call, int user) {
  Call club{call.state};
  club.user = user;
  Opponent opponent{.other_user = ReadOtherUser(call, user), .user_footballers = SquadRecords(club)};
  for (TeamData& deck : DeckRecords(club)) if (deck.main_deck_flag) opponent.user_team = deck;
  const auto helper = std::ranges::find(opponent.user_footballers, HelperOf(club), &OwnedFootballerData::id);
  if (helper != opponent.user_footballers.end()) opponent.other_user->helper_user_footballer = *helper;
  return opponent;
}
std::optional<LentFootballer> LentBy(const Call& call, int user) {
  const Opponent friendly = OpponentOfPlayer(call, user);
  const auto& helper = friendly.other_user->helper_user_footballer;
  if (!helper) return std::nullopt;
  return LentFootballer{.other_user = friendly.other_user, .user_footballer = *helper};
}

OtherUser ReadRival(const Call& call, int npc_club) {
  auto rival = FindRival(call, npc_club);
  OtherUser other;
  other.user_id = rival->id;
  other.emblem_item_id = rival->emblem_item_id, other.nationality_id = rival->nationality_id;
  other.club_phrase_id = rival->club_phrase_id, other.nickname_id = rival->nickname_id;
  other.club_name = rival->club_name, other.short_club_name = rival->short_club_name;
  other.field_uniform_items = ReadKit<FieldUniformItems>(rival->field_uniform_items);
  other.keeper_uniform_items = ReadKit<KeeperUniformItems>(rival->keeper_uniform_items);
  return other;
}
Opponent OpponentOfTables(const Call& call, int npc_club) {
  auto rival = FindRival(call, npc_club);
  TeamData deck;
  const int eleven[] = {rival->pc_footballer_id1, rival->pc_footballer_id2, rival->pc_footballer_id3,
                        rival->pc_footballer_id4, rival->pc_footballer_id5, rival->pc_footballer_id6,
                        rival->pc_footballer_id7, rival->pc_footballer_id8, rival->pc_footballer_id9,
                        rival->pc_footballer_id10, rival->pc_footballer_id_keeper};
  for (size_t place = 0; place < std::size(eleven); ++place) deck.*kDeckSlots[place] = OwnedFootballerInfo{eleven[place]};
  deck.formation_id = rival->formation_id;
  deck.role_kicker_fk_short_num = rival->role_kicker_fk_short_num;
  deck.role_kicker_fk_long_num = rival->role_kicker_fk_long_num;
  deck.role_kicker_ck_left_num = rival->role_kicker_ck_left_num;
  deck.role_kicker_ck_right_num = rival->role_kicker_ck_right_num;
  deck.role_kicker_pk_num = rival->role_kicker_pk_num;
  deck.role_captain_num = rival->role_captain_num;
  return {.other_user = ReadRival(call, npc_club), .user_team = deck};
}

template <class Kit> static void FillKit(Kit& kit, const UniformItemSet& worn) {
  kit.set_shirt_item_id(worn.shirt_item_id), kit.set_pants_item_id(worn.pants_item_id);
  kit.set_socks_item_id(worn.socks_item_id), kit.set_shoes_item_id(worn.shoes_item_id);
  kit.set_gloves_item_id(worn.gloves_item_id);
}
void CopyFrom(user::OtherUser& message, const OtherUser& club) {
  message.set_user_id(club.user_id);
  message.set_club_name(club.club_name);
  message.set_short_club_name(club.short_club_name);
  message.set_emblem_item_id(club.emblem_item_id);
  message.set_level(club.level);
  message.set_nationality_id(club.nationality_id);
  message.set_hometown_id(club.hometown_id);
  message.set_played_at(club.played_at);
  if (club.field_uniform_items) FillKit(*message.mutable_field_uniform_items(), *club.field_uniform_items);
  if (club.keeper_uniform_items) FillKit(*message.mutable_keeper_uniform_items(), *club.keeper_uniform_items);
}

}  // namespace game::server
