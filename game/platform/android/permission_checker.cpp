#include "game/platform/android/permission_checker.h"

#include "engine/core/log.h"
#include "engine/device/device.h"
#include "game/platform/android/native_utility.h"

namespace game {

using engine::Device;

static void Log(const std::string& text) {
  engine::LogInfo(std::string(PermissionChecker::PERMISSION_CKECK_TAG) + ": " + text);
}
template <class T> static T Logged(const std::string& operation, T result) {
  Log("PermissionChecker#" + operation);
  Log("retVal : " + std::to_string(result));
  return result;
}

static int Constant(const char* name) {
  return NativeUtility::GetClassConstant("android.content.pm.PackageManager", name);
}
int PermissionChecker::PERMISSION_GRANTED() { return Constant("PERMISSION_GRANTED"); }
int PermissionChecker::PERMISSION_DENIED() { return Constant("PERMISSION_DENIED"); }

int PermissionChecker::GetApiLevel() {
  return Logged("GetApiLevel", NativeUtility::GetClassConstant("android.os.Build$VERSION", "SDK_INT"));
}
bool PermissionChecker::CheckSelfPermission(const std::string& permission) {
  return Logged("CheckSelfPermission", Device::IsGranted(permission));
}
bool PermissionChecker::ShouldShowRequestPermissionRationale(const std::string& permission) {
  return Logged("ShouldShowRequestPermissionRationale", Device::ShouldExplain(permission));
}
void PermissionChecker::RequestPermissions(const std::vector<std::string>& permissions) {
  Log("PermissionChecker#RequestPermissions");
  NativeUtility::GetCurrentActivity().requestPermissions(permissions, 0);
}
void PermissionChecker::ActionApplicationDetailSettings() {
  Log("PermissionChecker#ActionApplicationDetailSettings");
  Device::OpenAppSettings();
  NativeUtility::GetCurrentActivity().finish();
}

}  // namespace game
