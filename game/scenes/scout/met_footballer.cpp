#include "game/scenes/scout/met_footballer.h"

#include "game/models/owned_footballer_data.h"
#include "game/platform/sound.h"
#include "game/scenes/scout/scout_steps.h"
#include "game/ui/kit/footballer_card.h"
#include "game/ui/profile/profile_window.h"
#include "game/ui/widgets/ui_button.h"

namespace game {

MetFootballer MeetFootballer(const GachaResult& prize) {
  auto footballer = MakeFootballerIn({prize.TargetType, prize.TargetValue, prize.Cnt});
  if (footballer) footballer->SetupUserGachaResult(&prize, false);
  return footballer;
}

void ShowProfile(const MetFootballer& footballer) {
  if (!footballer || !footballer->commonData || ScoutSteps::IsGuided()) return;
  Sound::PlayDecideSE();
  ProfileWindow::Open(*footballer, ProfileWindow::Type::SCOUT_LIST);
}
void ShowProfileOnPress(FootballerCard& card, MetFootballer footballer) {
  auto* button = card.object().Get<UiButton>();
  button->click.RemoveFunctions();
  button->click.Add(&card, [footballer = std::move(footballer)] { ShowProfile(footballer); });
}

}  // namespace game
