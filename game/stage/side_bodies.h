#pragma once
// Bodies for a side: everybody as he looks, with his number, in his club's kit. Opponents in the same shirt as the
// player's club come in their away kit.
//
//   MakeBodies(*teams.mPlayerTeam, stage);   // again after every change: whoever has a body keeps it
//   PlayerBody::Of(captain)->ShowOrHide(true);
namespace engine { class GameObject; }

namespace game {

class Team;

// They stand below that object, hidden. Only the eleven are built by themselves; the others when somebody needs them.
void MakeBodies(const Team& team, engine::GameObject& parent);

// Out of the way, whatever a match has left them doing: all of both sides.
void RestBodies();

}  // namespace game
