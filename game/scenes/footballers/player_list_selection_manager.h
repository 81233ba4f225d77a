#pragma once
// Who is chosen in the squad's list, to move into the club house or out of it.
#include "game/ui/footballers/long_short_selection_manager.h"

namespace engine { class Text; }

namespace game {

class UiButton;

class PlayerListSelectionManager : public LongShortSelectionManager {
 public:
  void InitLink(int total_limit, int already_there, int at_once) override;
  void ShortPress(PlayerPanelBase& panel) override;
  void addPanel(PlayerPanelBase& panel) override;
  void delPanel(PlayerPanelBase& panel) override;
  void ClearPanels() override;
  void UpdatePanelsActiveStatus() override;
  void OnClickReset();
  const std::vector<std::shared_ptr<Player>>& Chosen() const { return m_selectedPlayers; }

  engine::Ref<engine::Text> e_selectPercentText;     // how full it will be there
  engine::Ref<UiButton> e_sendToClubBtn, e_resetBtn;
  engine::Ref<ScrollPlayerGridViewControl> e_scroll;
  void Describe(engine::Fields& fields) override;

 private:
  void ShowChoice();
};

}  // namespace game
