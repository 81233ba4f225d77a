/*
 * Answers calls shaped like Android's own classes with the engine's device and loop. Work for the
 * UI thread goes through engine::OnMainThread. A permission request passes from the Activity to
 * the device, and the answers return as Android's integers to the Listener, which logs them and
 * emits OnRequestPermissionsResult. The Listener registers itself when first asked for, so
 * Instance() has to be called before answers come in, or they are dropped.
 */
#include "game/platform/android/native_utility.h"

#include <cstdio>
#include <stdexcept>

#include "engine/core/background.h"
#include "engine/device/device.h"
#include "engine/loop.h"
#include "game/platform/push_client.h"

namespace game {

using engine::Device;
using engine::Permission;
using Texts = std::vector<std::string>;

static constexpr int kGranted = 0, kDenied = -1;

void NativeUtility::RunOnUIThread(std::function<void()> action) { engine::OnMainThread(std::move(action)); }
void NativeUtility::SendMessageToMainThread(std::string objectName, std::string methodName, std::string message) {
  // Copies the three texts, since this may run after the function has returned.
  engine::OnMainThread([=] {
    if (!engine::CallHandler(objectName, methodName, {0, message}))
      engine::LogWarning("nobody hears " + methodName + " of " + objectName);
  });
}

// Alerts

using Builder = NativeUtility::AlertDialogBuilder;

Builder& Builder::setMessage(std::string text) {
  message = std::move(text);
  return *this;
}
Builder& Builder::setPositiveButton(std::string text, OnClickListener pressed) {
  button = std::move(text);
  listener = std::move(pressed);
  return *this;
}
void NativeUtility::ShowAlertDialog(AlertDialogBuildHandler build) {
  // build runs on the main thread, perhaps after this returns, so what it refers to must live
  // until then.
  RunOnUIThread([build = std::move(build)] {
    Builder alert;
    build(alert);
    // The listener is copied because alert ends with this lambda, while the button may be pressed
    // later.
    Device::ShowAlert(alert.message, alert.button, [listener = alert.listener] { listener.onClick(); });
  });
}

// The activity and its listener

using Listener = NativeUtility::OnActivityCallbackListener;

Listener::OnActivityCallbackListener() { GetCurrentActivity().setListener(*this); }
Listener& Listener::Instance() {
  static Listener instance;
  return instance;
}

static Texts Split(std::string_view text) {
  // Starts with one part, so "a,,b" gives three and an empty text gives one empty part.
  Texts parts{""};
  for (char c : text) {
    if (c == ',') parts.emplace_back();
    else parts.back() += c;
  }
  return parts;
}
static std::string Join(const auto& parts, const auto& text_of) {
  std::string joined;
  for (auto& part : parts) joined += (joined.empty() ? "" : ",") + text_of(part);
  return joined;
}

void Listener::onRequestPermissionsResult(int requestCode, const Texts& permissions,
                                          const std::vector<int>& grantResults) {
  engine::LogInfo("OnActivityCallbackListener.onRequestPermissionsResult: " + std::to_string(requestCode) + ", " +
                  Join(permissions, [](auto& name) { return name; }) + ", " +
                  Join(grantResults, [](int result) { return std::to_string(result); }));
  OnRequestPermissionsResult.Emit(requestCode, permissions, grantResults);
}
void Listener::onRequestPermissionsResult(int requestCode, std::string_view permissions,
                                          std::string_view grantResults) {
  std::vector<int> results;
  // A text that isn't a number throws here, before anyone hears of the result.
  for (auto& text : Split(grantResults))
    if (!engine::ReadText(results.emplace_back(), text)) throw std::invalid_argument("no permission result: " + text);
  onRequestPermissionsResult(requestCode, Split(permissions), results);
}

NativeUtility::Activity& NativeUtility::GetCurrentActivity() {
  static Activity activity;
  return activity;
}
void NativeUtility::Activity::requestPermissions(Texts permissions, int requestCode) {
  // permissions is captured by value to be handed back with the answers, which keep their order.
  Device::RequestPermissions(permissions, [=, this](const std::vector<Permission>& answers) {
    std::vector<int> results;
    // Whatever isn't Granted counts as denied.
    for (Permission answer : answers) results.push_back(answer == Permission::Granted ? kGranted : kDenied);
    if (listener) listener->onRequestPermissionsResult(requestCode, permissions, results);
  });
}
void NativeUtility::Activity::finish() { engine::Loop::Quit(); }

// Knows three constants: PERMISSION_DENIED gives -1, for example, and SDK_INT the device's API
// level. Other names throw rather than return a made-up value.
int NativeUtility::GetClassConstant(std::string_view className, std::string_view constantName) {
  if (className == "android.content.pm.PackageManager") {
    if (constantName == "PERMISSION_GRANTED") return kGranted;
    if (constantName == "PERMISSION_DENIED") return kDenied;
  }
  if (className == "android.os.Build$VERSION" && constantName == "SDK_INT") return Device::Info().api_level;
  throw std::out_of_range("no constant " + std::string(className) + "." + std::string(constantName));
}

std::string Utility::GetPushNotification() { return PushClient::sPushToken(); }
void Utility::ApplicationForceQuitWithError() {
  // With nullptr, fflush writes out what all open output streams still hold, before the loop is
  // told to end.
  std::fflush(nullptr);
  engine::Loop::Quit();
}

}  // namespace game
