#include "game/features.h"
#include "game/scenes/career/ceremony/championship_controller.h"
#include "game/ui/club/club_information.h"
#include "game/ui/help/help_window_manager.h"
#include "game/ui/profile/parameters.h"
#include "game/ui/profile/profile_window.h"
#include "game/ui/web/web_contact_manager.h"

namespace game {

void JoinFootballers() {
  ask::footballers.close_windows = [] {
    ProfileWindow::DeleteAll();
    ClubInformation::Close();
    ClubInfoDesignSelectWindow::Close();
    HelpWindowManager::CloseOpen();
    WebContactManager::CloseOpen();
    ChampionshipController::CloseOpen();
  };
  ask::footballers.parameter_label = PlayerInformationText::GetText;
}

}  // namespace game
