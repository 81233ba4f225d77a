#pragma once
// The squad, to pick one footballer from: Footballers/Pick. A tap chooses him, a longer press opens his profile.
//
//   view->Setup();
//   view->OnSelectPlayer().Subscribe(this, [this](const std::shared_ptr<Player>& player) { Train(*player); });
#include "engine/core/stream.h"
#include "game/models/owned_footballer_info.h"
#include "game/save/settings_of_screens.h"
#include "game/ui/footballers/long_short_selection_manager.h"

namespace engine { class Text; class Toggle; }

namespace game {

class PlayerPanelManager;

// One at a time: exactly he is framed. Whoever hears of a press still finds the one before in SelectPlayer.
class PlayerPanelSelectionManager : public LongShortSelectionManager {
 public:
  using Chosen = std::shared_ptr<Player>;
  void ShortPress(PlayerPanelBase& panel) override;
  void Choose(const Chosen& player);   // or none
  void LongPress(PlayerPanelBase& panel) override;
  bool isFull() const override { return false; }
  Chosen SelectPlayer() const { return m_selectedPlayers.empty() ? nullptr : m_selectedPlayers.front(); }   // or none
  engine::Stream<Chosen>& OnSelectPlayerPanel() { return pressed_; }
  engine::Ref<ScrollPlayerGridViewControl> e_scroll;
  void Describe(engine::Fields& fields) override;

 private:
  void ShowFrame();
  engine::Stream<Chosen> pressed_;
};

class PlayerListView : public engine::Component {
 public:
  void Setup();                        // the squad as it is now, by the setting that it shares with the squad's own screen
  engine::Stream<std::shared_ptr<Player>>& OnSelectPlayer() { return e_selectionManager->OnSelectPlayerPanel(); }
  bool Choose(const OwnedFootballerInfo& footballer);   // false: the list leaves him out
  void OnLineup(int filter);           // an ELineupFilter
  void OnClickSortButton();

  engine::Ref<PlayerPanelManager> e_panelManager;
  engine::Ref<PlayerPanelSelectionManager> e_selectionManager;
  std::vector<engine::Ref<engine::Toggle>> e_lineupToggles;
  engine::Ref<engine::Text> e_textSearchNotFind, e_totalPlayer;
  engine::Ref<engine::GameObject> e_filtering;   // marks the number: it isn't everybody
  void Describe(engine::Fields& fields) override;

 private:
  void OnDisable() override;
  void ShowPlayers();
  PlayerSort::SettingData m_sortSetting;
  bool is_set_up_ = false;
};

}  // namespace game
