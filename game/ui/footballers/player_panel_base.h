#pragma once
// The base of everything that stands for a footballer and is pressed, moved and swapped: panels of line-ups and lists,
// and the icons that panels are dropped on. What a panel shows is a child named "Panel".
//
//   panel.SetPlayer(team.GetReserveData(3), PlayerPanelBase::Reserve);
//   panel.SetPos({120, 40}, true);     // he walks there
#include <optional>

#include "engine/core/callback.h"
#include "engine/motion/tween.h"
#include "game/ui/widgets/scroll/scroll_player_grid_view_control.h"

namespace game {

class Portrait;

class PlayerPanelBase : public engine::Component, public GridPlayerPanel {
 public:
  enum Category : int { Invalid = kSameCategory, Field, Bench, Reserve, ScrollList, Icon, Drag, Role };   // where it stands
  static constexpr double eMovingTime = 0.7;   // seconds

  // The panel keeps him alive. None hides it. `display`: the card follows, too.
  void SetPlayer(Player* player, int category = kSameCategory, bool display = true) override;
  Player* player() const override { return m_player.get(); }
  void Disp(bool on);

  // A copy knows whom it was made from: swapping two copies swaps the footballers of those.
  virtual PlayerPanelBase& Clone(engine::GameObject* parent = nullptr) const;   // none: beside this one
  bool IsClone() const { return static_cast<bool>(mCopyBase); }
  PlayerPanelBase& GetBase() { return mCopyBase ? *mCopyBase : *this; }
  virtual void ExchangeViewPlayer(PlayerPanelBase* other);

  virtual void SetPos(engine::Vec2 position, bool animated);   // in its parent
  void SetMoveEndCallback(engine::Callback<void()> callback) { m_moveEnd = std::move(callback); }
  void MoveEnd() { m_moveEnd(); }

  // For panels of lists.
  virtual void updateIndexText(bool selected, const std::string& label) {}
  virtual void setPanelActive(bool active) {}
  virtual std::optional<bool> CanBePressed() const { return std::nullopt; }   // none: the list decides for all

  Category ePanelCategory = Invalid;
  void Describe(engine::Fields& fields) override;

 protected:
  engine::GameObject* Card() const { return object().Find("Panel"); }   // may lack

 private:
  std::shared_ptr<Player> m_player;
  engine::Ref<PlayerPanelBase> mCopyBase;
  engine::Callback<void()> m_moveEnd;
  engine::Tween move_;
};

// One that shows his face alone.
class PlayerFacePanel : public PlayerPanelBase {
 public:
  void SetPlayer(Player* player, int category = kSameCategory, bool display = true) override;
  engine::Ref<Portrait> eFaceImage;
  void Describe(engine::Fields& fields) override;
};

}  // namespace game
