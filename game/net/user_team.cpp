/*
 * Copies decks between TeamData and two kinds of messages. PLACES and ROLES run one small macro
 * over the eighteen places and six roles, so a new one is added to the list once and needs the
 * same field name in TeamData and the messages. A UserTeam goes both ways; a UserTeamDummy is only
 * read, and its footballers can be listed apart.
 */
#include "game/net/user_team.h"

#include "engine/core/each.h"
#include "proto/footballer.pb.h"
#include "proto/team.pb.h"

// Both directions go through the same lists.
#define PLACES(each, with)                                                                                         \
  EACH(each, with, user_footballer_id1, user_footballer_id2, user_footballer_id3, user_footballer_id4,             \
       user_footballer_id5, user_footballer_id6, user_footballer_id7, user_footballer_id8, user_footballer_id9,    \
       user_footballer_id10, user_footballer_id_keeper, user_footballer_id_bench1, user_footballer_id_bench2,      \
       user_footballer_id_bench3, user_footballer_id_bench4, user_footballer_id_bench5, user_footballer_id_bench6, \
       user_footballer_id_bench7)
#define ROLES(each, with)                                                                      \
  EACH(each, with, role_kicker_fk_short_num, role_kicker_fk_long_num, role_kicker_ck_left_num, \
       role_kicker_ck_right_num, role_kicker_pk_num, role_captain_num)

namespace game {

// A place missing from the message is left as it was in deck, so start from an empty one.
#define TAKE_PLACE(message, name) if (message.has_##name()) CopyFrom(deck.name.emplace(), message.name());
#define TAKE_ROLE(message, name) deck.name = message.name();
void CopyFrom(TeamData& deck, const team::UserTeam& message) {
  deck.deck_num = message.deck_num();
  deck.deck_name = message.deck_name();
  deck.main_deck_flag = message.main_deck_flag();
  deck.formation_id = message.formation_id();
  PLACES(TAKE_PLACE, message)
  ROLES(TAKE_ROLE, message)
}

// Here an id of 0 marks a free place, and only id, nft_type and zq_id are kept of the footballer.
#define TAKE_GUEST(message, name)                       \
  if (auto& guest = message.name(); guest.id() > 0)     \
    deck.name = OwnedFootballerInfo{guest.id(), guest.nft_type(), guest.zq_id()};
void CopyFrom(TeamData& deck, const team::UserTeamDummy& message) {
  deck.deck_name = message.deck_name();
  deck.formation_id = message.formation_id();
  PLACES(TAKE_GUEST, message)
  ROLES(TAKE_ROLE, message)
}
#define ADD_GUEST(message, name) if (message.name().id() > 0) all.push_back(&message.name());
// The pointers lead into message, which must outlive them and stay unchanged.
std::vector<const footballer::UserFootballer*> FootballersIn(const team::UserTeamDummy& message) {
  std::vector<const footballer::UserFootballer*> all;
  PLACES(ADD_GUEST, message)
  return all;
}

// Cleared first, so a message used before doesn't keep somebody in a place that is free now.
#define GIVE_PLACE(message, name) \
  message.clear_##name();         \
  if (deck.name && deck.name->userFootballerId) GetUserFootballerInfo(*deck.name, *message.mutable_##name());
// Holder 7 goes as 7; none, 0 or a negative one goes as -1.
#define GIVE_ROLE(message, name) message.set_##name(static_cast<int32_t>(deck.name.value_or(0) > 0 ? *deck.name : -1));
void CopyFrom(team::UserTeam& message, const TeamData& deck, int team_strength) {
  message.set_deck_num(deck.deck_num);
  message.set_deck_name(deck.deck_name);
  message.set_main_deck_flag(deck.main_deck_flag);
  message.set_formation_id(deck.formation_id);
  PLACES(GIVE_PLACE, message)
  ROLES(GIVE_ROLE, message)
  message.set_team_strength(team_strength);
}

}  // namespace game
