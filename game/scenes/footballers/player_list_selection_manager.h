#pragma once
// Who is chosen in the squad's list, to move into the club house or out of it.
#include "game/ui/footballers/long_short_selection_manager.h"

namespace engine { class Text; }

namespace game {

class UiButton;

class PlayerListSelectionManager : public LongShortSelectionManager {
 public:
  // `leave`: those who are chosen come out of the club house. Else they go there. Whoever is chosen stays so.
  void Begin(int in_club_house, bool leave);
  void ShortPress(PlayerPanelBase& panel) override;
  void LongPress(PlayerPanelBase& panel) override;   // his profile
  void addPanel(PlayerPanelBase& panel) override;
  void delPanel(PlayerPanelBase& panel) override;
  void ClearPanels() override;
  void UpdatePanelsActiveStatus() override;
  void OnClickReset();
  const std::vector<std::shared_ptr<Player>>& Chosen() const { return m_selectedPlayers; }
  // Whoever is pressed while there is no place for anybody, or while somebody looks for him to swap places.
  engine::Callback<void(std::shared_ptr<Player>)> on_single;
  bool is_swap = false;

  engine::Ref<engine::Text> e_selectPercentText;     // how full the club house will be
  engine::Ref<UiButton> e_sendToClubBtn, e_resetBtn;
  engine::Ref<ScrollPlayerGridViewControl> e_scroll;
  void Describe(engine::Fields& fields) override;

 private:
  void ShowChoice();
  int in_club_house_ = 0;
  bool leave_ = false;
};

}  // namespace game
