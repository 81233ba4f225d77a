// The frame around the screens: what others ask of header and footer.
#include "game/features.h"
#include "game/session/game_state_manager.h"
#include "game/ui/dialogs/dialog_manager.h"
#include "game/ui/menu/menu_common.h"

namespace game {

using Frame = MenuCommon;

static void PressReturn() {
  auto& menu = Frame::Instance();
  menu.IsFooterMenuOpen() ? menu.CloseCurrentFooterSubMenu() : menu.OnButtonClickReturn();
}
static void Refresh() {
  if (!Frame::IsInstance()) return;
  Frame::Instance().UpdateUserParam();
  Frame::Instance().UpdateBadgeInfo();
  Frame::Instance().SetNoticesTelopMessage(GameStateManager::mCompulsoryNotice);
}
static void ShowHome() {
  Frame::Instance().SetFooterLastScene(Frame::FOOTER_MENUS::TOP);
  Frame::Instance().ChangeMenuType(Frame::MENU_TYPE::TOP);
}
static bool CloseSheet() {
  bool is_open = Frame::Instance().IsFooterMenuOpen();
  if (is_open) Frame::Instance().CloseCurrentFooterSubMenu();
  return is_open;
}

void JoinMenu() {
  ask::menu.start = [] { Frame::Instance().StartMenu(); };
  ask::menu.started = [] { Frame::Instance().StartMenuAfterInit(); };
  ask::menu.exit = [] {
    DialogManager::Instance().DestroyDialog(DialogCallType::Secretary);   // her words are about the screen that goes
    Frame::Instance().ExitMenu();
  };
  ask::menu.set_title = [](const std::string& key) { Frame::Instance().UpdateSceneName(key); };
  ask::menu.press_return = PressReturn;
  ask::menu.refresh = Refresh;
  ask::menu.hide = Frame::InstanceClear;
  ask::menu.show_home = ShowHome;
  ask::menu.lead_to = [](ask::FooterMenu menu) {
    Frame::Instance().SetHeaderButtonDisable(false);   // after the last step they are open, too
    Frame::Instance().SetFooterBtnDisable(true, menu);
  };
  ask::menu.take_touches = [](bool on) { Frame::Instance().SetRayCasterEnable(on); };
  ask::menu.front = [] { return Frame::Instance().e_frontSafeArea.Get(); };
  ask::menu.press = [](ask::FooterMenu menu) { Frame::Instance().OnButtonClickFooterMenu(menu); };
  ask::menu.press_pvp = [] { Frame::Instance().OnButtonClickGame(Frame::SUBMENU_GAME_PANELS::PVP); };
  ask::menu.close_sub_menu = CloseSheet;
  ask::menu.press_career = [] { Frame::Instance().OnButtonClickGame(Frame::SUBMENU_GAME_PANELS::CAREER); };
  ask::menu.press_daily_training = [] { Frame::Instance().OnButtonClickTraining(Frame::SUBMENU_TRAINING_PANELS::DAILY); };
}

}  // namespace game
