/*
 * Remembers names apart from the squad, so that they outlast a squad that is replaced.
 */
#include "game/session/footballer_names.h"

#include "game/session/session_state.h"

namespace game {

static std::map<OwnedFootballerInfo, std::string> names;

void FootballerNames::Learn(const OwnedFootballers& told) {
  auto& squad = SessionState::mOwnedFootballerData.mValue();
  for (auto& [key, footballer] : told) {
    names[key] = footballer->other_user_footballer_name;
    // Footballers outside the squad are skipped here, but their names stay in the map for when
    // they are asked for.
    if (auto known = squad.find(key); known != squad.end()) known->second->other_user_footballer_name = names[key];
  }
}
std::string FootballerNames::Of(const OwnedFootballerInfo& who) {
  auto known = names.find(who);
  return known == names.end() ? "" : known->second;
}
void FootballerNames::Forget() { names.clear(); }

}  // namespace game
