#pragma once
// A tournament's matches, from the opponent to the report of the whole: the requests of both kinds carry the same messages.
#include "server/tournaments.h"

namespace match { class PvPOpponent; class RegulationCheck; }
namespace pvp { class SavePvpMatchRequest; class StartPvpMatchRequest; }
namespace user { class OtherUser; }
namespace google::protobuf { template <class T> class RepeatedPtrField; }

namespace game::server {

using RegulationChecks = google::protobuf::RepeatedPtrField<match::RegulationCheck>;

// The tournament as it stands now, with the call's club in it. Refuses one that isn't being played, or that it isn't in.
struct Playing {
  Tournament tournament;
  Entrant club;
};
Playing FindPlaying(Call& call, Contest contest, int id);

void Describe(const Call& call, const Entrant& entrant, user::OtherUser& club);
// Whom the club meets next, and under which key; nobody once it has played all of its matches.
std::optional<Entrant> MeetNext(Call& call, const Tournament& tournament, match::PvPOpponent& opponent, std::string& key);
// A match that the club has left after its first half is played to its end. Nothing may have been written before.
void EndLeftMatch(Call& call, Contest contest);
// The same for all players in the group, who hear of it later.
void EndLeftMatches(Call& call, const Tournament& tournament, int group);

// False, and the reply tells why, when the regulation refuses the deck.
bool CheckRules(Call& call, const Tournament& tournament, const Candidate& candidate, RegulationChecks& checks);
void TellFirstHalf(Call& call, Contest contest, const pvp::StartPvpMatchRequest& ask, RegulationChecks& checks);
// A report without the chances of a second half: the club has given up. The same match told again changes nothing.
Told TellWholeMatch(Call& call, Contest contest, const pvp::SavePvpMatchRequest& ask);

}  // namespace game::server
