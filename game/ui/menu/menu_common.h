#pragma once
// The frame that every screen hangs in: header, footer and what they open. There is one, from its first use until the way
// back to the title. Screens whose root is a SceneBaseInMenuCommon have it by themselves; each then chooses its layout:
//
//   void init() override {
//     SceneBaseInMenuCommon::init();
//     MenuCommon::Instance().ChangeMenuType(MenuCommon::MENU_TYPE::OTHER_NOFOOTER);
//   }
#include "game/ui/menu/menu_navigation.h"

namespace engine { class Animator; }

namespace game {

class AnimationControler;
class LockCanvas;

class MenuCommon : public MenuNavigation {
 public:
  static MenuCommon& Instance();   // made from its template on first use
  static bool IsInstance() { return static_cast<bool>(m_instance); }
  static void InstanceClear();

  // Called by the scenes themselves, in this order.
  void StartMenu();               // in the layout OTHER, until the screen says otherwise
  void StartMenuAfterInit();
  void ExitMenu();

  void ChangeMenuType(MENU_TYPE type);
  MENU_TYPE GetMenuType() const { return m_menuType; }
  void SetActive(bool active);         // at once
  void SetActiveMenu(bool active);     // sliding in or out; ignored while it moves
  void SetRayCasterEnable(bool on);    // false: no finger meets any of it

  // ---- the first steps of a new club
  static bool IsTutorial();                                  // some buttons can't be pressed yet
  static bool IsCareerEvent();                               // there is something special on the road
  void SetHeaderButtonDisable(bool dark);                    // as the step wants it
  void SetFooterBtnDisable(bool force, FOOTER_MENUS menu);   // only this one can be pressed, and a finger points at it
  void DisableFooterMenu();
  static std::string WhatComesFirst();                       // "First comes “Scout”."; empty once all is open
  static void SayWhatComesFirst();                           // to a finger on anything else
  void DispFooterTapCursor(bool shown) override;
  bool IsDispFooterTapCursor() const { return m_footerTapCursor != FOOTER_MENUS::NUM; }
  void ResetFooterTapCursor();

  void UpdateBadgeInfo();
  void OnButtonClickChat();

  engine::Ref<engine::GameObject> e_Header;
  engine::Ref<AnimationControler> e_headerAnimCtrl;
  engine::Ref<engine::Animator> e_headerAnim;
  engine::Ref<LockCanvas> e_graphicRaycaster;
  std::vector<engine::Ref<engine::GameObject>> e_HeaderTutorial;   // by HeaderTutorialParts: what a guide may point at
  engine::Ref<engine::GameObject> e_frontSafeArea;
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override;
  void OnFrame() override;
  void ApplyLocks();
  static inline engine::Ref<MenuCommon> m_instance;
  MENU_STATE m_state = MENU_STATE::ENABLE;
  MENU_TYPE m_menuType = MENU_TYPE::TOP;
  FOOTER_MENUS m_footerTapCursor = FOOTER_MENUS::NUM;
};

}  // namespace game
