// What the rooms below ask of dialogs and of the signs of being busy.
#include "game/app/features.h"
#include "game/data/table_screens.h"
#include "game/net/surroundings.h"
#include "game/ui/dialogs/dialog_manager.h"
#include "game/ui/loading/loading_circle.h"
#include "game/ui/loading/now_loading_image.h"

namespace game {

using ButtonType = BaseDialog::ButtonType;

static bool IsWaiting() {
  return NowLoadingImage::IsEnable() ||
         (DialogManager::IsExistInstance() && DialogManager::Instance().IsScreenBlocked());
}
static Dialog::Callback ThenCall(TableScreens::Closed closed) {
  return [closed = std::move(closed)](Dialog&, int) { closed(); };
}

// Tells exactly once: true when the button was pressed, false when the dialog was closed by others.
struct Answer {
  std::function<void(bool pressed)> tell;
  ~Answer() { Tell(false); }
  void Tell(bool pressed) {
    if (auto told = std::exchange(tell, nullptr)) told(pressed);
  }
};

static void ShowServerError(const ServerError& error) {
  auto then = [pressed = error.pressed](Dialog&, int) {
    if (pressed) pressed();
  };
  const auto show = error.is_legacy ? &DialogManager::CallAppliDialogError : &DialogManager::CallAppliDialogGrpcError;
  (DialogManager::Instance().*show)(error.message, ButtonType::Ok, then, error.code,
                                    {.closes = error.closes, .has_sound = error.has_sound, .ok_name = error.button});
}

static void JoinCalls() {
  auto& around = Surroundings::Instance();
  around.AddNetworkAccess = [] { DialogManager::Instance().AddNetworkAccess(); };
  around.SubNetworkAccess = [] { DialogManager::Instance().SubNetworkAccess(); };
  around.IsNetworkAccess = [] { return DialogManager::Instance().IsNetworkAccess(); };
  around.IsErrorShown = [] { return DialogManager::Instance().IsExistErrorDialog(); };
  around.ShowError = ShowServerError;
  around.CloseDialogs = [] { DialogManager::Instance().AllClose(); };
}
static void JoinTables() {
  auto& screens = TableScreens::Present();
  screens.set_progress = [](int percent) { LoadingCircle::Instance().SetProgress(percent); };
  screens.show_progress = [](bool on) { LoadingCircle::Instance().SetProgressActive(on); };
  screens.show_loading_circle = [](bool on) { LoadingCircle::SetLoadingCircle(on); };
  screens.is_dialog_open = [] { return DialogManager::Instance().IsExistDialogAll(); };
  screens.ask_again = [](const std::string& text, const std::string& button, std::function<void(bool)> closed) {
    auto answer = std::make_shared<Answer>(std::move(closed));
    DialogManager::Instance().CallAppliDialogError(text, ButtonType::Ok, [answer](Dialog&, int) { answer->Tell(true); },
                                                   0, {.ok_name = button});
  };
  screens.tell = [](const std::string& text, TableScreens::Closed closed) {
    DialogManager::Instance().CallAppliDialogBase(text, ButtonType::Ok, ThenCall(std::move(closed)));
  };
  screens.is_error_open = [] { return DialogManager::Instance().IsExistErrorDialog(); };
  screens.tell_error = [](const std::string& text, TableScreens::Closed closed) {
    DialogManager::Instance().CallAppliDialogError(text, ButtonType::Ok, ThenCall(std::move(closed)), 0);
  };
}
static const bool joined = (Features::is_busy = IsWaiting, JoinCalls(), JoinTables(), true);

}  // namespace game
