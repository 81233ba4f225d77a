#pragma once
// A match that the player has left after its first half, because his phone fell into the tea, say: his eleven plays on
// without him. So nobody loses a match to a phone call, and nobody plays one until it suits him.
#include <functional>
#include <memory>

#include "game/net/legacy/requests/user_records.h"
#include "server/matches.h"

namespace game { class Team; }
namespace team { class UserTeamDummy; }

namespace game::server {

struct Sides {
  std::shared_ptr<Team> home, away;
  int field_effects = 0;   // the group that holds where they play; 0: none
};
using MakeSides = std::function<Sides(const team::UserTeamDummy& deck)>;   // of a contest's match, with this deck of the club's
Sides MakeBoth(const std::function<Sides()>& sides);   // refuses when the tables no longer have somebody
// Plays the second half and tells of the whole match. Nothing may have been written before; `sides` may take its time, but
// can't ask the database. None: the match has gone on meanwhile.
std::optional<Told> PlayOn(Call& call, Contest contest, std::string_view key, const std::function<Sides()>& sides, const LessonOf& lesson_of);
// Once it counts: its player hears how it has ended, what it has brought, and who has risen in it.
void TellOfLeftMatch(Call& call, const FinalScore& score, const std::vector<GetItem>& finds = {});

}  // namespace game::server
