#pragma once
// Everybody who has no place in the side, as the player has sorted them. Whoever changes places with one of them stands
// where he stood.
#include "game/save/settings_of_screens.h"
#include "game/ui/footballers/player_panel_manager.h"

namespace engine { class Text; }

namespace game {

class PlayerPanel;
class Team;

class ReserveManager : public PlayerPanelManager {
 public:
  void SetTeam(const Team& team);                    // anew, from the beginning of the list
  void ExchangePlayer(const Player& gone, Player& come);
  void MovePlayer(const Player& gone);               // to the bench
  void Sort();                                       // asks how, and remembers it
  PlayerPanel* GetPanel(int index) const;            // of those that can be seen; or none

  engine::Ref<engine::Text> eMemberNumText;          // of all the club's footballers; or of those who were looked for
  engine::Ref<engine::GameObject> e_EmptyText;
  void Describe(engine::Fields& fields) override;

 private:
  void ShowCount();
  PlayerSort::SettingData setting_;
};

}  // namespace game
