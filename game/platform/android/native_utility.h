#pragma once
// How the game speaks to the phone's system, in the system's own words. The engine's Device does the work.
//
//   NativeUtility::ShowAlertDialog([](auto& alert) { alert.setMessage("Kick-off!").setPositiveButton("OK", {}); });
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/stream.h"

namespace game {

struct NativeUtility {
  // Posts the action to the thread that owns the phone's interface: it runs in a later frame.
  static void RunOnUIThread(std::function<void()> action);
  // Calls a handler of an object by their names, in a later frame. From any thread.
  static void SendMessageToMainThread(std::string objectName, std::string methodName, std::string message);

  // The system's own message, which works before any screen is there. It has one button, and nothing else closes it.
  struct OnClickListener {
    std::function<void()> mHandler;
    void onClick() const { if (mHandler) mHandler(); }
  };
  struct AlertDialogBuilder {
    std::string message, button;
    OnClickListener listener;
    AlertDialogBuilder& setMessage(std::string text);
    AlertDialogBuilder& setPositiveButton(std::string text, OnClickListener pressed);
  };
  using AlertDialogBuildHandler = std::function<void(AlertDialogBuilder&)>;
  static void ShowAlertDialog(AlertDialogBuildHandler build);   // `build` runs when the message is about to be shown

  // Hears what the player answers to requests for permissions.
  class OnActivityCallbackListener {
   public:
    static OnActivityCallbackListener& Instance();
    // The request's code, the permissions, and a result for each.
    engine::Stream<int, std::vector<std::string>, std::vector<int>> OnRequestPermissionsResult;

    void onRequestPermissionsResult(int requestCode, const std::vector<std::string>& permissions,
                                    const std::vector<int>& grantResults);
    // The same with commas between them. Throws std::invalid_argument for a result that is no number.
    void onRequestPermissionsResult(int requestCode, std::string_view permissions, std::string_view grantResults);

   private:
    OnActivityCallbackListener();
  };

  // The app as the system sees it.
  struct Activity {
    void setListener(OnActivityCallbackListener& listener) { this->listener = &listener; }
    void requestPermissions(std::vector<std::string> permissions, int requestCode);   // the listener hears the answers
    void finish();
    OnActivityCallbackListener* listener = nullptr;
  };
  static Activity& GetCurrentActivity();

  // A constant of one of the system's classes. Throws std::out_of_range when the game knows none of that name.
  static int GetClassConstant(std::string_view className, std::string_view constantName);

  // For phones of the other kind. There is nothing to do on this one.
  enum UIUserNotificationType { None = 0, Badge = 1, Sound = 2, Alert = 4 };
  static std::optional<std::string> GetNSBundleIdentifier() { return {}; }
  static void NSLog(std::string_view) {}
  static void RegisterForRemoteNotificationTypes(UIUserNotificationType) {}
};

namespace Utility {
std::string GetPushNotification();      // this phone's address for push messages; empty until it has one

// The push messages of phones of the other kind. There is nothing to do on this one.
inline void StartPushNotification() {}
inline void ResetPushBadge() {}
inline bool EnablePushNotification() { return true; }
inline bool IsGetDeviceToken() { return false; }
inline std::optional<std::string> GetDeviceToken() { return {}; }
inline std::optional<std::string> GetRawDeviceToken() { return {}; }
inline std::optional<std::string> GetDeviceTokenError() { return {}; }
inline std::optional<std::string> GetRegistrationId() { return {}; }

void ApplicationForceQuitWithError();   // at once, with the log written
}  // namespace Utility

}  // namespace game
