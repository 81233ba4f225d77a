#include "game/scenes/scout/met_footballer.h"

#include "game/data/tables/footballer_tables.h"
#include "game/models/owned_footballer_data.h"
#include "game/platform/sound.h"
#include "game/scenes/scout/scout_steps.h"
#include "game/ui/kit/footballer_card.h"
#include "game/ui/profile/profile_window.h"
#include "game/ui/widgets/ui_button.h"

namespace game {

MetFootballer MeetFootballer(int card, int level) {
  const int here = SubstituteFootballerDataManager::Substitute(card, true);
  auto footballer = std::make_shared<OwnedFootballerData>(0, 0, OwnedFootballerType::Pc, here);
  if (const auto row = PcFootballerDataManager::Get(here)) {   // as he plays now, and not yet what he may learn
    footballer->skill_id1 = row->skill_id1, footballer->skill_id2 = row->skill_id2, footballer->skill_id3 = row->skill_id3;
    footballer->setplay_skill_id = row->setplay_skill_id, footballer->passive_skill_id = row->passive_skill_id;
  }
  footballer->SetupMyTeam(level);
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
