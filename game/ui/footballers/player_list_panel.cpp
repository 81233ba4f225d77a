#include "game/ui/footballers/player_list_panel.h"

#include "engine/core/component.h"
#include "engine/ui/canvas.h"
#include "game/session/team_manager.h"
#include "game/ui/footballers/long_short_click.h"
#include "game/ui/footballers/long_short_selection_manager.h"
#include "game/ui/footballers/player_facts.h"

namespace game {

COMPONENT(PlayerListPanel, PlayerPanelBase, card, shade)

static CardFacts FactsWithMarks(const Player& player) {
  CardFacts facts = FactsOf(player);
  if (!player.mUserFootballerName.empty()) facts.name = player.mUserFootballerName;
  facts.is_in_deck = !TeamManager::CheckStartingMemberPlayer(player.mOwnedFootballerInfo).empty();
  facts.points = player.mAllocatablePt;
  facts.awake = player.mAwakeLevel;
  if (TeamManager::IsProtect(&player)) facts.pin = CardFacts::Pin::Locked;
  return facts;
}
void PlayerListPanel::SetPlayer(Player* player, int category, bool display) {
  PlayerPanelBase::SetPlayer(player, category, display);
  UpdateParam();
}
void PlayerListPanel::UpdateParam() {
  if (!player()) return;
  card->Show(FactsWithMarks(*player()));
  ShowChoice();
}
void PlayerListPanel::ShowChoice() {
  auto& selection = LongShortClick::mSelectionMgr;
  if (!selection) return;
  const int index = selection->getPanelIndex(*this);
  const bool is_chosen = index < selection->SelectedCount();
  updateIndexText(is_chosen, is_chosen ? std::to_string(index + 1) : "");
  setPanelActive(is_chosen || selection->isCannotSelectFromStart() || !selection->isFull());
}

void PlayerListPanel::updateIndexText(bool selected, const std::string&) { card->Select(selected); }
void PlayerListPanel::setPanelActive(bool active) {
  has_room_ = active;
  Shade();
}
void PlayerListPanel::Disabled(bool on) {
  m_isDisabled = on;
  Shade();
}
void PlayerListPanel::Shade() { shade->SetAlpha(has_room_ && !m_isDisabled ? 1 : 0.45f); }

}  // namespace game
