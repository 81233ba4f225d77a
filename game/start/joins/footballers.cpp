#include "game/features.h"
#include "game/ui/club/club_information.h"
#include "game/ui/profile/parameters.h"
#include "game/ui/profile/profile_window.h"

namespace game {

void JoinFootballers() {
  ask::footballers.close_windows = [] {
    ProfileWindow::DeleteAll();
    ClubInformation::Close();
    ClubInfoDesignSelectWindow::Close();
  };
  ask::footballers.parameter_label = PlayerInformationText::GetText;
}

}  // namespace game
