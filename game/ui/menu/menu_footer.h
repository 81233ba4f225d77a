#pragma once
// The bar below a screen. It hears of fingers on its buttons, marks the section that is open, and hands a press on to
// MenuCommon, which made it.
#include <string>

#include "engine/core/component.h"
#include "engine/core/step.h"
#include "engine/ui/touch.h"
#include "game/ui/menu/menu_define.h"

namespace game {

class MenuFooter;

// One section on the bar. What it lacks stays empty.
class MenuFooterButton : public engine::Component, public engine::PressHandler, public engine::HoverHandler {
 public:
  MenuDefine::FOOTER_MENUS menu = MenuDefine::FOOTER_MENUS::NUM;
  engine::Ref<engine::GameObject> selected, badge, tap_cursor;
  bool is_usable = true;
  void OnDown(engine::Touch& touch) override;
  void OnUp(engine::Touch& touch) override;
  void OnEnter(engine::Touch& touch) override;
  void OnExit(engine::Touch& touch) override;
  void Describe(engine::Fields& fields) override;

 private:
  MenuFooter* Bar() const;
};

class MenuFooter : public engine::Component, public MenuDefine {
 public:
  void SetFooterDisplayItem(MENU_TYPE type);
  void UpdateEnable(bool enabled);             // false: covered and closed
  void UpdateEnableLockFooter(bool enabled);   // only covered, or not
  void OpenMenu(FOOTER_MENUS selected);
  void CloseMenu();
  void ToggleMenu();                           // stays open while a tutorial leads the player
  bool IsOpen() const { return m_isOpen; }

  void OnPointerDownFooterMenu(FOOTER_MENUS menu);
  void OnPointerEnterFooterMenu(FOOTER_MENUS menu);
  void OnPointerExitFooterMenu();
  void OnPointerUpFooterMenu();
  FOOTER_MENUS mLastFooterMenu = FOOTER_MENUS::NUM;

  void SetSelectedBackgroundImage(FOOTER_MENUS menu);   // home has no button: the first one stands for it
  void ClearSelectedBackgroundImage() { SetSelectedBackgroundImage(FOOTER_MENUS::NUM); }
  void DispTapCursor(FOOTER_MENUS target, bool shown);
  void UpdateButtonEnableByDisableButtonData(FOOTER_MENUS menu);   // NUM: all can be pressed, otherwise only this one
  void DisableButtons() { UpdateButtonEnableByDisableButtonData(FOOTER_MENUS::NONE); }
  void UpdateBadge();

  MenuFooterButton* Button(FOOTER_MENUS menu) const;    // none: not on the bar
  engine::Ref<engine::GameObject> e_AnimationObjTransform, e_DisableObject;   // the bar's body, and what covers it
  engine::Ref<engine::GameObject> e_OnTapImage;         // lights up under a finger
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override;
  void Flash(const MenuFooterButton& button);
  std::vector<engine::Ref<MenuFooterButton>> buttons_;
  bool m_isOpen = false, is_tap = false;
};

// What the footer's badges say.
struct MenuFooterBadges {
  static bool IsTraining();   // a campaign that has begun since the last visit
  static bool IsGame();       // an award of a cup, a cup to enter, or the guild's cup today
  static bool IsCommunity();  // messages that have come since the player last looked at them
};

}  // namespace game
