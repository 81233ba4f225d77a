#pragma once
// The pooled grid for footballers: its cells are their panels, which it fills by itself.
//
//   grid->Reset();
//   for (GridPlayer* player : players) {
//     if (grid->IsPanelLimitOver()) grid->AddPlayer(player);
//     else grid->AddPanel(MakePanel(player));
//   }
#include "game/ui/widgets/scroll/scroll_grid_view_control_reuse_object.h"

namespace game {

struct OwnedFootballerData;

// What the grid asks of a footballer. He must outlive the list.
class GridPlayer {
 public:
  virtual const OwnedFootballerData* mOwnedFootballerInfo() const = 0;   // the same record: the same man
 protected:
  ~GridPlayer() = default;
};

// And of a panel, a component of its cell.
class GridPlayerPanel {
 public:
  static constexpr int kSameCategory = -1;
  virtual GridPlayer* player() const = 0;
  virtual void SetPlayer(GridPlayer* player, int category, bool display) = 0;   // none: hides itself
  virtual void UpdateParam() {}            // panels with parameters
  virtual bool IsFacePanel() const { return false; }
  virtual void ClearExchange() {}          // face panels: no exchange is going on any more
 protected:
  ~GridPlayerPanel() = default;
};

class ScrollPlayerGridViewControl : public ScrollGridViewControlReuseObject {
 public:
  void AddPanel(engine::GameObject* panel);   // with its footballer in it
  void AddPlayer(GridPlayer* player) { if (player) AddDataObject(player); }
  void DeletePlayer(const GridPlayer* player);
  void DeletePanel(engine::GameObject* panel, bool force);

  GridPlayer* GetPlayer(int index) const;
  int GetPlayerIndex(const GridPlayer* player) const;   // -1: he is not in the list
  bool ChangePlayer(int index, GridPlayer* player);     // false without a footballer or such a place
  GridPlayerPanel* GetPlayerPanel(int index) const;
  std::vector<GridPlayerPanel*> FullList() const;       // of the panels

  void UpdateAllPlayerPanel();
  void UpdateAllPlayerFacePanel();
  void SetSortList(const std::vector<GridPlayer*>& players);   // the same ones in another order
  void Reset();
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override { if (!mInitialized()) Start(); }   // else it was filled while it was hidden
  void Start();
};

}  // namespace game
