#include "game/scenes/formation/bench_manager.h"

#include "engine/core/component.h"
#include "engine/ui/layout.h"
#include "game/data/say.h"
#include "game/data/string_format.h"
#include "game/team/team.h"
#include "game/ui/footballers/player_panel.h"

namespace game {

COMPONENT(BenchManager, engine::Component, ePlayer, eGrid, eCount)

PlayerPanel& BenchManager::GetPanel(int index) const { return *ePlayer.at(index); }

void BenchManager::SetTeam(const Team& team) {
  for (size_t i = 0; i < ePlayer.size(); ++i) {
    ePlayer[i]->ePanelCategory = PlayerPanel::Bench;
    auto* player = team.GetSubPlayerData(i);
    if (player) ePlayer[i]->SetPlayer(player);
    else ePlayer[i]->SetPanelObjectActive(false, false);
    ePlayer[i]->SetHeaderStaminaEnable(player && shows_stamina_);
  }
  const std::string words = Say("MSG_COMMON_T_PLAYERNUMBER");
  eCount->SetText(Utility::StringFormat(words, GetBenchNum(), ePlayer.size()));
}
int BenchManager::GetBenchNum() const {
  return std::ranges::count_if(ePlayer, [](auto& panel) { return panel->player() != nullptr; });
}
void BenchManager::SetLarge(bool on) {
  eCount->object().SetActive(!on);
  eGrid->columns = on ? 4 : 5;
  eGrid->spacing = on ? engine::Vec2{8, 10} : engine::Vec2{8, 9};
  eGrid->object().SetScale(on ? engine::Vec3{1.25f, 1.25f, 1} : engine::Vec3{1, 1, 1});
  eGrid->object().MarkChanged();
}

}  // namespace game
