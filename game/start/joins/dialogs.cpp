// Messages, and the signs of being busy.
#include "game/features.h"
#include "game/net/server_error.h"
#include "game/ui/dialogs/dialog_manager.h"
#include "game/ui/loading/loading_circle.h"
#include "game/ui/loading/now_loading_image.h"

namespace game {

using ButtonType = BaseDialog::ButtonType;

static DialogManager& Manager() { return DialogManager::Instance(); }

static void TellServerError(const ServerError& error) {
  const auto show = error.is_legacy ? &DialogManager::CallAppliDialogError : &DialogManager::CallAppliDialogGrpcError;
  (Manager().*show)(error.message, ButtonType::Ok, error.pressed, error.code,
                    {.closes = error.closes, .has_sound = error.has_sound, .ok_name = error.button});
}

// Tells exactly once: true when the button was pressed, false when the dialog was closed by others.
struct Answer {
  engine::Callback<void(bool pressed)> tell;
  ~Answer() { Tell(false); }
  void Tell(bool pressed) {
    if (auto told = std::exchange(tell, nullptr)) told(pressed);
  }
};
static void AskAgain(const std::string& text, const std::string& button, engine::Callback<void(bool)> closed) {
  auto answer = std::make_shared<Answer>(std::move(closed));
  Manager().CallAppliDialogError(text, ButtonType::Ok, {engine::kAlways, [answer] { answer->Tell(true); }}, 0,
                                 {.ok_name = button});
}

static void JoinWaiting() {
  ask::waiting.raise = [] { Manager().AddNetworkAccess(); };
  ask::waiting.lower = [] { Manager().SubNetworkAccess(); };
  ask::waiting.is_marked = [] { return DialogManager::IsExistInstance() && Manager().IsNetworkAccess(); };
  ask::waiting.is_busy = [] {
    return NowLoadingImage::IsEnable() || (DialogManager::IsExistInstance() && Manager().IsScreenBlocked());
  };
  ask::waiting.show_circle = [](bool on) { LoadingCircle::SetLoadingCircle(on); };
  ask::waiting.show_progress = [](bool on) { LoadingCircle::Instance().SetProgressActive(on); };
  ask::waiting.set_progress = [](int percent) { LoadingCircle::Instance().SetProgress(percent); };
  ask::waiting.renew_picture = [] { NowLoadingImage::Instance().SettingBgTexure(); };
}

void JoinDialogs() {
  JoinWaiting();
  ask::dialogs.is_open = [] { return Manager().IsExistDialogAll(); };
  ask::dialogs.is_error_open = [] { return Manager().IsExistErrorDialog(); };
  ask::dialogs.close_all = [] {
    if (DialogManager::IsExistInstance()) Manager().AllClose();
  };
  ask::dialogs.tell = [](const std::string& text, ask::Closed closed) {
    Manager().CallAppliDialogBase(text, ButtonType::Ok, std::move(closed));
  };
  ask::dialogs.tell_error = [](const std::string& text, ask::Closed closed) {
    Manager().CallAppliDialogError(text, ButtonType::Ok, std::move(closed), 0);
  };
  ask::dialogs.tell_server_error = TellServerError;
  ask::dialogs.ask_again = AskAgain;
}

}  // namespace game
