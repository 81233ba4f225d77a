#pragma once
// The one host of all modal dialogs: one slot for each kind, masks behind them, and the mark of requests under way in
// front of everything but a message. It lives as long as the app.
//
//   if (co_await Answer({.text = question, .buttons = BaseDialog::ButtonType::YesNo}) == BaseDialog::Result::Yes) Start();
//
// `Answer` is in answer.h. Who can't wait gives a callback instead, which is dropped once its owner is gone:
//
//   DialogManager::Instance().CallWarningDialog(words, {this, [this] { GoOn(); }});
#include <functional>

#include "engine/core/callback.h"
#include "engine/scene/templates.h"
#include "game/data/string_format.h"
#include "game/data/tables/text_data_manager.h"
#include "game/ui/dialogs/base_dialog.h"
#include "game/ui/dialogs/dialog_slots.h"
#include "game/ui/dialogs/select_window_dialog.h"
#include "game/ui/web/web_view_dialog.h"

namespace game {

struct MessageOptions {
  std::optional<std::string> title, ok_name, no_name;   // none: no title, and the usual words
  bool is_rich = true, is_tap_here = false;
  bool is_for_good = false;   // its Yes is red: what follows can't be undone
  engine::Align align = engine::Align::Center;
  engine::VerticalAlign vertical = engine::VerticalAlign::Top;
};
struct ErrorOptions {
  bool closes = true;      // off: stays open when its button is pressed
  bool has_sound = true;   // where the code calls for one
  bool is_for_good = false;
  std::optional<std::string> ok_name;
};

class DialogManager : public engine::Component, public DialogSlots {
 public:
  using ButtonType = BaseDialog::ButtonType;

  static DialogManager& Instance();   // made on first use
  static bool IsExistInstance() { return static_cast<bool>(m_instance); }

  // ---- Dialogs. All of these throw std::logic_error, and show nothing, while a dialog of the same kind is open.

  engine::GameObject& CallAppliDialogBase(const std::string& message, ButtonType type, Dialog::Callback callback = {},
                                          const MessageOptions& options = {});
  engine::GameObject& CallAppliDialogChangeButtonBase(const std::string& message, const std::string& left,
                                                      const std::string& right, Dialog::Callback callback,
                                                      ButtonType type = ButtonType::LeftRight);
  engine::GameObject& CallAppliDialogBaseInput(const std::string& message, const std::string& text,
                                               const std::string& placeholder, ButtonType type, int length,
                                               Dialog::Callback callback);
  // In front of all others. The code is that of the older requests, or that of the server's answer.
  engine::GameObject& CallAppliDialogError(const std::string& message, ButtonType type, Dialog::Callback callback,
                                           int status_code, const ErrorOptions& options = {});
  engine::GameObject& CallAppliDialogGrpcError(const std::string& message, ButtonType type, Dialog::Callback callback,
                                               int result_code, const ErrorOptions& options = {});
  engine::GameObject& CallWarningDialog(const std::string& message, Dialog::Callback callback);
  engine::GameObject& CallSelectDialog(const std::vector<SelectWindowDialog::DataParam>& entries, int selected,
                                       SelectWindowDialog::TitleType title_type,
                                       SelectWindowDialog::ButtonType button_type, Dialog::Callback callback,
                                       bool is_priority_up = false, const std::optional<std::string>& title = {},
                                       const std::optional<std::string>& sub_title = {});
  // The assistant speaks; SecretaryManager::CODE_NEW_PAGE parts her pages. `is_clear`: the screen behind isn't dimmed.
  engine::GameObject& CallSecretaryDialog(const std::string& title, const std::string& message,
                                          Dialog::Callback callback = {}, bool is_clear = false,
                                          bool is_down_enable = false);
  engine::GameObject& CallSecretaryDialogClear(const std::string& title, const std::string& message,
                                               Dialog::Callback callback = {}, bool is_down_enable = false) {
    return CallSecretaryDialog(title, message, std::move(callback), true, is_down_enable);
  }
  // A page of our server; `button` is the name of the upper one. None, and nothing happens, without an address.
  WebViewDialog* CallWebViewDialog(WebViewDialog::ButtonType type, const std::string& title, const std::string& button,
                                   const std::string& url, bool is_secretary, Dialog::Callback callback = {},
                                   bool is_news = false, bool has_check_box = false);
  void CallAppliDialog(Dialog& dialog, Dialog::Callback callback);   // one that the caller has made

  // A feature's dialog has an opener of its own, which calls this: makes a T from its template, fills it in by
  // `prepare`, and starts it. GrpcInitLoginDialog::Open shows how.
  template <class T, class Prepare>
  T& Open(CallType type, DialogCanvas canvas, std::string_view path, Dialog::Callback callback,
          const Prepare& prepare) {
    RequireFree(type);
    T* dialog = engine::Create<T>(path, &GetCanvas(canvas));
    if (!dialog) throw std::runtime_error("no dialog in the template " + std::string(path));
    prepare(*dialog);
    StartDialog(type, *dialog, std::move(callback));
    return *dialog;
  }
  void StartDialog(CallType type, Dialog& dialog, Dialog::Callback callback);   // a refused dialog is destroyed

  void DestroyDialog(CallType type);   // without a word to its callback
  void AllClose();
  void Forget(Dialog& dialog);         // each one that is destroyed calls it

  engine::GameObject& GetCanvas(DialogCanvas canvas) const;
  engine::Vec3 ForceOffset;   // moves every dialog that starts

  // ---- Requests under way. Meanwhile the screen takes no touches, and the back key does nothing; but a message in front
  // of all others can be answered.

  void AddNetworkAccess();
  void SubNetworkAccess();   // throws when there is none
  bool IsNetworkAccess() const { return countNetworkAccess > 0; }
  bool IsScreenBlocked() const { return IsNetworkAccess() && !IsMessageInFront(); }
  void SetLoadingCircleActive(bool active);             // the mark
  void SetObjectMarkNetworkAccessActive(bool active);   // the same, but never over the loading picture
  bool IsEnable() const;                                // whether it is shown

  void AddModal();
  void SubModal();           // throws when there is none
  bool IsModal() const { return countModal > 0; }

  // ---- The navigator's dialog, which every touch leads on

  void SetClearSecretary(bool clear);   // whether its mask can't be seen
  void CloseSecretary();
  bool IsThisFrameInExistedSecretary() const { return mIsThisFrameInExistedSecretary; }
  static bool IsTouchBegan();           // the first finger came down in this frame

  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override;
  void OnFrame() override;
  engine::GameObject& CallMessage(std::string_view path, CallType type, DialogCanvas canvas, Dialog::Callback callback,
                                  const std::function<void(BaseDialog&)>& prepare);
  engine::GameObject& CallError(const std::string& message, ButtonType type, Dialog::Callback callback,
                                bool calls_for_sound, const ErrorOptions& options);
  void RequireFree(CallType type) const;
  void CallbackDialog(Dialog& dialog, int result);
  void PutBack(Dialog& dialog, Dialog::Callback callback);
  void Fill(CallType type, Dialog& dialog, Dialog::Callback callback);
  void Empty(CallType type);
  void UpdateModal();
  void PartDialogs();
  void HoldDark();
  void UpdateNetworkAccess();
  engine::GameObject* FrontDialog() const;
  bool IsMessageInFront() const;

  static inline engine::Ref<DialogManager> m_instance;
  engine::Ref<engine::GameObject> objectScreenMaskBack, objectScreenMaskBack2, objectScreenMaskSystem,
      objectScreenMaskAppli, objectScreenMaskDisable, objectScreenMaskSecretary, objectScreenMaskError,
      objectScreenMaskBetween, objectScreenMaskLeaving, objectMarkNetworkAccess;
  std::array<Dialog::Callback, kKinds> callbackDialog;
  int countModal = 0, countNetworkAccess = 0;
  bool mIsThisFrameInExistedSecretary = false, m_isClearSecretary = false, is_dark_ = false;
};

}  // namespace game
