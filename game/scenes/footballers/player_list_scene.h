#pragma once
// The squad: everybody whom the club has, to look at, to sort, and to send into the club house or call back.
#include "game/app/scene_base.h"
#include "game/save/settings_of_screens.h"
#include "game/ui/footballers/club_house.h"

namespace engine { class Image; class Text; class Toggle; }

namespace game {

class PlayerListSelectionManager;
class PlayerPanelManager;
class UiButton;

class PlayerListScene : public SceneBaseInMenuCommon {
 public:
  void OnLineup(int filter);            // an ELineupFilter
  void OnClubHouse();                   // who stays there
  void OnClickTab(int tab);
  void OnClickSortBtn();
  void OnClickFormationBtn();
  void OnClickWebInventoryButton();
  void OnClickMove();                   // those who are chosen: into the club house, or back into the squad
  void OnClickReset();                  // nobody is chosen, and nobody looks for somebody to swap with
  void BackToScene();

  engine::Ref<PlayerPanelManager> e_panelManager;
  engine::Ref<PlayerListSelectionManager> e_selManager;
  engine::Ref<engine::Text> e_totalPlayer, e_sortLabel, e_textSearchNotFind;
  engine::Ref<engine::GameObject> e_filtering;                     // marks the number: it isn't everybody
  engine::Ref<engine::Image> e_moveIcon;
  std::vector<engine::Ref<engine::Toggle>> e_lineupToggles, e_tabs;
  engine::Ref<engine::Toggle> e_clubHouseToggle;
  engine::Ref<engine::GameObject> e_swap;                          // whom the list is shown for, while two are to swap
  engine::Ref<engine::Text> e_swapText;
  void Describe(engine::Fields& fields) override;

 private:
  void init() override;
  void EndLoadScene() override;
  void exit() override;
  void ShowTitle() const;
  void ShowPlayers();
  std::vector<Player*> Players() const;
  engine::Task<> Renew();               // from the server: the squad, the bag, and how many stay in the club house
  engine::Task<> ShowClubHouse();
  engine::Task<> Move();
  void LinkSelection();
  void ChooseAnew();                    // nobody is chosen any more
  engine::Task<> LookForPartner(std::shared_ptr<Player> one);
  engine::Task<> Swap(std::shared_ptr<Player> one, std::shared_ptr<Player> other);
  void ShowSwap(std::shared_ptr<Player> partner);

  PlayerSort::SettingData m_sortSetting;
  std::vector<std::shared_ptr<Player>> guests_;   // of the club house, while the list shows them
  std::shared_ptr<Player> partner_;               // waits for somebody from the other list
  int in_club_house_ = 0;                         // how many
  bool shows_club_house_ = false, listens_ = false, leaves_for_line_up_ = false;
};

}  // namespace game
