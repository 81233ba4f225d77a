#pragma once
// Places that a footballer's panel can be dropped on, and that aren't footballers themselves.
//
//   icon->SetAfterAction({this, [this](bool reset) { ... }});   // reset: the panel goes back to where it was
//   icon->IconAction(*dropped, floating_copy);
#include "engine/core/callback.h"
#include "game/ui/footballers/player_panel_base.h"

namespace game {

class IconPanel : public PlayerPanelBase {
 public:
  enum Type : int { Invalid = -1, StockYard, Reserve, Sell };
  using AfterAction = engine::Callback<void(bool reset)>;

  virtual void Init() { ChangePanel(); }
  virtual void ChangePanel() {}                       // looks again whether anybody can be dropped
  virtual void IconAction(PlayerPanelBase& dropped, engine::GameObject* drag) {}
  void SetAfterAction(AfterAction callback) { m_cb = std::move(callback); }
  void CallAfterAction(bool reset) { m_cb(reset); }
  bool mActionEnable() const { return m_actionEnable; }
  void mActionEnable(bool on) { m_actionEnable = on; }
  void SetPos(engine::Vec2 position, bool) override { PlayerPanelBase::SetPos(position, false); }

  // A copy of the panel shrinks away, from where `drag` is, or the panel itself.
  virtual engine::Step<> ObjAnim(engine::Ref<engine::GameObject> panel, engine::Ref<engine::GameObject> drag);

  Type eType = Invalid;
  float e_EraseAnimeEndScale = 0.05f, e_EraseAnimTime = 0.3f;   // the copy's last size, as a share; seconds
  void Describe(engine::Fields& fields) override;

 protected:
  void OnDisable() override;

 private:
  std::vector<engine::Ref<engine::GameObject>> m_animObjectList;
  AfterAction m_cb;
  bool m_actionEnable = false;
};

// One that slides in from below while it is needed, and leaves when it has swallowed a panel meanwhile.
class SlideIconPanel : public IconPanel {
 public:
  void SlideIn();
  void SlideOut();
  engine::Step<> ObjAnim(engine::Ref<engine::GameObject> panel, engine::Ref<engine::GameObject> drag) override;
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override;
  void Slide(bool in);
  engine::Vec3 Outside() const;
  engine::Vec3 home_;
  engine::Tween slide_;
  bool m_disp = false;
};

}  // namespace game
