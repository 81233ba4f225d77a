#pragma once
// Halves that the server plays, for phones whose tables leave them to it: MATCH_TYPE_CAREER_ON_SERVER and its like. Such a
// request names the side as it stands on the pitch; the half is told of as a phone tells of its own, and goes back with the
// reply.
//
//   void StartCareerMatchServer(Call& call, const NamedSide& side, WithHalf<Nothing>& reply) {
//     reply.Tell(call, PlayHalf(call, match, side, Half::First, SidesOf(call, match), lesson), StartCareerMatch);
//   }
#include "game/match/game_result_data.h"
#include "game/models/team_data.h"
#include "server/left_matches.h"

namespace game::server {

struct NamedSide : Told {
  TeamData deck_on_pitch;            // with those whom other clubs have lent
  int captain = -1, short_fk = -1, long_fk = -1, left_ck = -1, right_ck = -1, pk = -1;   // as sides on the pitch count
  template <class Into> void EachField(Into& each) {
    Told::EachField(each);
    deck_on_pitch.EachField(each);
    EACH(ONE_FIELD, each, captain, short_fk, long_fk, left_ck, right_ck, pk)
  }
};

enum class Half { First, Second };
struct PlayedHalf {
  Told told;
  GameResultData result;
};
// Nothing may have been written before. The second half goes on from the first, with the deck and the rivals of kick-off. Who
// asks for a half again gets the same; a first half only with the same side, else one could try out which does best. When the
// tables have changed since kick-off, the second half is refused: then the match is one that was left.
PlayedHalf PlayHalf(Call& call, const Fixture& match, const NamedSide& side, Half half, const MakeSides& sides, const Lesson& lesson);

template <class Reply> struct WithHalf : Reply {
  std::optional<GameResultData> match_result_data;
  FIELDS_AFTER(Reply, match_result_data)
  void Tell(Call& call, PlayedHalf half, void (*tell)(Call&, const Told&, Reply&)) {
    tell(call, half.told, *this);
    if (call.result == ResultCode::Success) match_result_data = std::move(half.result);
  }
};

}  // namespace game::server
