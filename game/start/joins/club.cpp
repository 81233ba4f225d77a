// The club's page, and how a new club is dressed.
#include "game/features.h"
#include "game/ui/club/club_information.h"
#include "game/ui/club/customization.h"

namespace game {

void JoinClub() {
  ask::club.open_own = ClubInformation::SetMyClubInfo;
  ask::club.open_other = [](int user) { ClubInformation::Visit(user); };
  ask::customization.start = ClubCustomization::Open;
}

}  // namespace game
