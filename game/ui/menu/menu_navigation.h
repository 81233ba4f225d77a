#pragma once
// Where the footer, its sheets and the header's buttons lead, and the way back. Whatever needs tables fetches the newest
// first; while that goes on, or after it has failed, the player stays where he is.
#include <array>
#include <string>

#include "engine/core/callback.h"
#include "game/ui/menu/menu_header.h"

namespace engine { class Group; }

namespace game {

class FooterSubMenu;
class MenuFooter;
enum class SceneName : int;

class MenuNavigation : public MenuHeader {
 public:
  using CallbackFunc = engine::Callback<void()>;

  // ---- the footer
  void OnButtonClickFooterMenu(FOOTER_MENUS menu);   // opens its sheet, or leads to its screen
  bool IsClickEnable(FOOTER_MENUS menu) const;
  void CloseCurrentFooterSubMenu();
  bool IsFooterSubMenuAnimation() const;
  bool IsFooterMenuOpen() const { return m_isFooterMenuOpen; }
  FOOTER_MENUS CurrentFooterMenu() const { return m_currentFooterMenu; }
  void SetCurrentFooterMenu(FOOTER_MENUS menu) { m_currentFooterMenu = m_currentScene = menu; }
  void SetFooterLastScene(FOOTER_MENUS menu);        // screens mark their own section

  // ---- its sheets
  void OnButtonClickGame(SUBMENU_GAME_PANELS panel);
  void OnButtonClickTraining(SUBMENU_TRAINING_PANELS panel);
  void OnButtonClickTeam(SUBMENU_TEAM_PANELS panel);
  void OnButtonClickScout(SUBMENU_SCOUT_PANELS panel);
  void OnButtonClickCommunity(SUBMENU_COMMUNITY_PANELS panel);
  void OnButtonClickOthers(SUBMENU_OTHERS_PANELS panel);
  void OnButtonClickUnion();

  // ---- the header
  void OnButtonClickReturn();                        // does what the screen has set, or goes home
  void SetOnButtonClickReturnCallback(CallbackFunc callback) { m_callback = std::move(callback); }
  // A screen that has something to ask before; none: straight there. And what it has to tell; none: no such button.
  void SetOnButtonClickHomeCallback(CallbackFunc callback) { m_homeCallback = std::move(callback); }
  void SetOnButtonClickInfoCallback(CallbackFunc callback);
  // For a screen that can't just be left: it hears where its player wants to go, and leads there itself, or stays.
  void SetOnLeaveCallback(engine::Callback<void(SceneName)> callback) { m_leaveCallback = std::move(callback); }
  void DefaultOnButtonClickReturn();
  void OnButtonClickEmblem();
  void OnButtonClickGachaTicket();
  void OnButtonClickHome();
  void OnButtonClickInfo() { m_infoCallback(); }
  void goShop();

  // True when the change has begun; false also while the present screen asks its player. For screens whose tables are fresh.
  bool SceneChange(SceneName scene);
  engine::Task<bool> FetchAndChange(SceneName scene, std::vector<std::string> tables);   // for all others
  void openUrl(std::string_view type_constant);      // in the browser; the constant holds a kind of page
  void SetButtonLock(bool enabled);                  // false: neither header nor footer can be pressed
  bool IapButtonLock() const { return iapButtonLock; }

  std::vector<engine::Ref<FooterSubMenu>> sub_menus;   // each in the place of its section
  std::vector<std::string> sub_menu_sections;          // their names, side by side with them
  engine::Ref<engine::Group> e_FooterSubMenuBackGround;   // dims the screen behind a sheet
  engine::Ref<engine::GameObject> e_buttonLocker;         // over all, from the press until the next screen is there
  engine::Ref<MenuFooter> m_menuFooter;
  engine::Ref<engine::GameObject> info_button;
  void Describe(engine::Fields& fields) override;

 protected:
  void InitNavigation();
  void LeaveScreen();                                // closes all, and prepares what the home screen reopens
  FooterSubMenu* SubMenu(FOOTER_MENUS menu) const;   // none: it leads to a screen at once
  virtual void DispFooterTapCursor(bool) {}          // a guide's finger on the footer rests while a sheet is open

 private:
  engine::Task<> EnterWithTables(SceneName scene);
  engine::Task<> OpenClubInformation();
  engine::Step<> Swap(FOOTER_MENUS next);
  engine::Step<> FadeBackground();
  void OpenSheet(FOOTER_MENUS menu);
  void OnCloseSubMenu();
  void ReopenSheet();
  static void TellLock(int stage);
  void EnterCups();

  FOOTER_MENUS m_currentFooterMenu = FOOTER_MENUS::TOP;   // whose sheet is open, or where the player is
  FOOTER_MENUS m_currentScene = FOOTER_MENUS::TOP;        // where the player is
  FOOTER_MENUS m_oldFooterMenu = FOOTER_MENUS::TOP;       // whose sheet is open again when he comes back
  bool m_isFooterMenuOpen = false, m_isBackToTopScene = false, m_isBackToScene = false, is_entering_ = false;
  bool iapButtonLock = true;
  CallbackFunc m_callback, m_homeCallback, m_infoCallback;
  engine::Callback<void(SceneName)> m_leaveCallback;
};

}  // namespace game
