#pragma once
// Who is chosen in a list of footballers, in the order of choosing, and how many more there may be. Screens derive from
// it; the one that was linked last hears of all panels. Once it is gone, the one before does again.
//
//   void ShortPress(PlayerPanelBase& panel) override { containsPlayer(*panel.player()) ? delPanel(panel) : addPanel(panel); }
//   void LongPress(PlayerPanelBase& panel) override { ask::profile.open(*panel.player()); }
#include <memory>
#include <vector>

#include "game/ui/footballers/player_panel_base.h"

namespace game {

class LongShortSelectionManager : public engine::Component {
 public:
  virtual void InitLink(int total_limit, int already_there, int at_once);   // whoever is chosen stays so
  virtual void ShortPress(PlayerPanelBase& panel) {}
  virtual void LongPress(PlayerPanelBase& panel) {}
  virtual void addPanel(PlayerPanelBase& panel);
  virtual void delPanel(PlayerPanelBase& panel);
  virtual void ClearPanels() { m_selectedPlayers.clear(); }
  virtual void UpdatePanelsActiveStatus() {}

  virtual bool isFull() const;
  bool isCannotSelectFromStart() const { return m_selectedPlayers.empty() && isFull(); }
  bool containsPlayer(const Player& player) const { return IndexOf(player) < SelectedCount(); }
  int getPanelIndex(const PlayerPanelBase& panel) const;   // how many there are: he isn't among them
  int SelectedCount() const { return m_selectedPlayers.size(); }
  void Describe(engine::Fields& fields) override;

 protected:
  void OnDestroy() override;
  int IndexOf(const Player& player) const;
  std::vector<std::shared_ptr<Player>> m_selectedPlayers;
  int m_maxCount = 0, m_baseCount = 0, m_selectMaxCountOneTime = 0;

 private:
  engine::Ref<LongShortSelectionManager> before_;   // that was linked
};

}  // namespace game
