#pragma once
// What phones tell of a match, in requests of both kinds, and what of it nobody has to believe. All contests ask here.
#include "game/match/match_report.h"
#include "server/call.h"

namespace google::protobuf { class Message; }

namespace game::server {

struct PlayedDeck {   // as reports name it; whom another club has lent is left out
  MatchRequestData::Slot user_footballer_id1, user_footballer_id2, user_footballer_id3, user_footballer_id4;
  MatchRequestData::Slot user_footballer_id5, user_footballer_id6, user_footballer_id7, user_footballer_id8;
  MatchRequestData::Slot user_footballer_id9, user_footballer_id10, user_footballer_id_keeper;
  MatchRequestData::Slot user_footballer_id_bench1, user_footballer_id_bench2, user_footballer_id_bench3, user_footballer_id_bench4;
  MatchRequestData::Slot user_footballer_id_bench5, user_footballer_id_bench6, user_footballer_id_bench7;
  FIELDS(user_footballer_id1, user_footballer_id2, user_footballer_id3, user_footballer_id4, user_footballer_id5,
         user_footballer_id6, user_footballer_id7, user_footballer_id8, user_footballer_id9, user_footballer_id10,
         user_footballer_id_keeper, user_footballer_id_bench1, user_footballer_id_bench2, user_footballer_id_bench3,
         user_footballer_id_bench4, user_footballer_id_bench5, user_footballer_id_bench6, user_footballer_id_bench7)

  static PlayedDeck Of(const google::protobuf::Message& report);   // of the newer requests
  std::vector<int64_t> Eleven() const;
  std::vector<int64_t> Everybody() const;   // the bench as well
};

struct KeptReport : MatchFigures {   // what the server keeps of one
  std::string transaction_key;
  std::vector<Experience> experiences;
  PlayedDeck deck;
  std::vector<int> use_friend_ids;    // the clubs that have lent somebody, before the first half
  std::vector<RentedHelper> helpers;  // and who of theirs has played, at the end
  std::optional<int> main_deck_num;   // the line-up that played, unless it was the main one
  bool is_played_here = false;        // by this server: no request can say so
  template <class Into> void EachField(Into& each) {
    MatchFigures::EachField(each);
    EACH(ONE_FIELD, each, transaction_key, experiences, use_friend_ids, helpers, engine::MayLack(main_deck_num))
    deck.EachField(each);
  }
  bool HasGivenUp() const { return !user_possession && !opponent_possession; }   // there were no chances
};
struct Told : KeptReport {
  MatchStatus match_status;   // of it only the proof of the result is read, if there is one
  FIELDS_AFTER(KeptReport, engine::MayLack(match_status))
};

// Refuses a half that nobody can have played. `before`: how it stood when that began.
void CheckHalf(const MatchFigures& before, const MatchFigures& after);
// Refuses figures that aren't those of their proof.
void CheckProof(const Told& told);
// Refuses what the match doesn't teach, or not to him. `worth`: what its result is worth to each.
void CheckLessons(const Told& told, int worth);

}  // namespace game::server
