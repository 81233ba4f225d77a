#pragma once
// Decks that bring their footballers along, as sides on the pitch: what they are worth, and how they play each other.
#include "game/team/team.h"

namespace team { class UserTeamDummy; }

namespace game::server {

// As it is before a match where this group of field effects holds; 0: none.
std::shared_ptr<Team> MakeSide(const RulesPtr& rules, const team::UserTeamDummy& deck, int field_effects);

struct Score { int home = 0, away = 0; };
// Afterwards both are fresh again.
Score PlayMatch(const std::shared_ptr<Team>& home, const std::shared_ptr<Team>& away);
Score PlaySecondHalf(const std::shared_ptr<Team>& home, const std::shared_ptr<Team>& away);   // its goals alone

}  // namespace game::server
