#pragma once
// A list of footballers of any length: some panels, which a pooled grid fills as it scrolls.
//
//   list->SetSortList(PlayerSort::Sort::Get(team.ReservePlayers(), setting));
#include "engine/core/step.h"
#include "game/ui/footballers/player_panel_base.h"

namespace game {

class PlayerPanelManager : public engine::Component {
 public:
  void FitColumns();   // long phones have room for more panels beside each other; before the list is filled
  void ResetList() { eScroll->Reset(); }
  virtual void SetSortList(const std::vector<Player*>& players);   // in place of everybody who was there
  void Renew(const std::vector<Player*>& players);                 // the same, but an unchanged list stays where it was scrolled to
  virtual void SetPlayer(Player* player);                          // at the end
  void DeletePlayers(const std::vector<Player*>& players) { for (auto* one : players) eScroll->DeletePlayer(one); }
  virtual void DeletePlayer(engine::GameObject& panel) { eScroll->DeletePanel(&panel, false); }
  engine::Task<> ScrollTo(int place);                              // once the list has been laid out: it may still be hidden
  void UpdateParam();                                              // of all panels
  int PlayerCount() const { return eScroll->mLength(); }

  engine::Ref<engine::GameObject> ePlayerPanel;   // copied for each panel; hidden
  engine::Ref<ScrollPlayerGridViewControl> eScroll;
  PlayerPanelBase::Category category = PlayerPanelBase::ScrollList;
  void Describe(engine::Fields& fields) override;

 private:
  void OnLateFrame() override;
  std::vector<Player*> Players() const;
  engine::Vec2 room_;                             // for which the columns were chosen; none: their number is fixed
};

}  // namespace game
