#pragma once
// The pooled grid for footballers: its cells are their panels, which it fills by itself.
//
//   grid->Reset();
//   for (Player* player : players) {
//     if (grid->IsPanelLimitOver()) grid->AddPlayer(player);
//     else grid->AddPanel(MakePanel(player));
//   }
#include "game/ui/widgets/scroll/scroll_grid_view_control_reuse_object.h"

namespace game {

class Player;

// What the grid asks of a panel, a component of its cell.
class GridPlayerPanel {
 public:
  static constexpr int kSameCategory = -1;
  virtual Player* player() const = 0;
  virtual void SetPlayer(Player* player, int category = kSameCategory, bool display = true) = 0;   // none: hides itself
  virtual void UpdateParam() {}            // he, or something about his side, has changed
 protected:
  ~GridPlayerPanel() = default;
};

class ScrollPlayerGridViewControl : public ScrollGridViewControlReuseObject {
 public:
  void AddPanel(engine::GameObject* panel);   // with its footballer in it
  void AddPlayer(Player* player);             // kept alive by the list
  void DeletePlayer(const Player* player);
  void DeletePanel(engine::GameObject* panel, bool force);

  Player* GetPlayer(int index) const;
  int GetPlayerIndex(const Player* player) const;   // by his key; -1: he is not in the list
  bool ChangePlayer(int index, Player* player);     // false without a footballer or such a place
  GridPlayerPanel* GetPlayerPanel(int index) const;
  std::vector<GridPlayerPanel*> FullList() const;   // of the panels

  void UpdateAllPlayerPanel();
  void SetSortList(const std::vector<Player*>& players);   // the same ones in another order
  void Reset();
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override { if (!mInitialized()) Start(); }   // else it was filled while it was hidden
  void Start();
};

}  // namespace game
