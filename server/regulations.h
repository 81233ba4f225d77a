#pragma once
// What a cup asks of the eleven, checked by the server: its word counts.
#include "game/team/regulation_data.h"
#include "game/team/team.h"
#include "server/matches.h"

namespace game::server {

struct PlayedDeck {   // as reports of matches name it
  MatchRequestData::Slot user_footballer_id1, user_footballer_id2, user_footballer_id3, user_footballer_id4;
  MatchRequestData::Slot user_footballer_id5, user_footballer_id6, user_footballer_id7, user_footballer_id8;
  MatchRequestData::Slot user_footballer_id9, user_footballer_id10, user_footballer_id_keeper;
  FIELDS(user_footballer_id1, user_footballer_id2, user_footballer_id3, user_footballer_id4, user_footballer_id5,
         user_footballer_id6, user_footballer_id7, user_footballer_id8, user_footballer_id9, user_footballer_id10,
         user_footballer_id_keeper)
};
// A half with its deck, as the older requests tell of them.
struct PlayedHalf : Told {
  struct Deck : PlayedDeck {
    std::optional<int> main_deck_num;   // the line-up that played, unless it was the main one
    FIELDS_AFTER(PlayedDeck, main_deck_num)
  } deck;
  template <class Into> void EachField(Into& each) { Told::EachField(each), deck.EachField(each); }
};

// Each rule that it breaks; none for regulation 0. Refuses footballers whom the club hasn't got.
std::vector<RegulationCheck> BrokenRules(const Call& call, int regulation_id, const PlayedDeck& deck, int formation);
void Admit(const Call& call, int regulation_id, const PlayedDeck& deck, int formation);   // refuses one that breaks any
// The same for a whole side, with what only tournaments ask: its strength, and who is one of a kind. A club may have grown
// since it entered: then its level doesn't matter.
std::vector<RegulationCheck> BrokenRules(const Call& call, int regulation_id, const Team& side, bool with_level);

}  // namespace game::server
