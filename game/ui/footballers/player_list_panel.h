#pragma once
// A footballer in a list to choose from: the large card, with what speaks against choosing him. Footballers/ListPanel.
// The selection that was linked last marks those who are chosen.
#include "game/ui/footballers/player_panel_base.h"

namespace engine { class Group; }

namespace game {

class FootballerCard;

class PlayerListPanel : public PlayerPanelBase {
 public:
  void SetPlayer(Player* player, int category = kSameCategory, bool display = true) override;
  void UpdateParam() override;
  void updateIndexText(bool selected, const std::string& label) override;
  void setPanelActive(bool active) override;   // off: there is no room for him, though he can be pressed
  void Disabled(bool on);                      // can't be pressed at all, until this says otherwise
  std::optional<bool> CanBePressed() const override { return !m_isDisabled; }

  engine::Ref<FootballerCard> card;
  engine::Ref<engine::Group> shade;
  void Describe(engine::Fields& fields) override;

 private:
  void ShowChoice();
  void Shade();
  bool m_isDisabled = false, has_room_ = true;
};

}  // namespace game
