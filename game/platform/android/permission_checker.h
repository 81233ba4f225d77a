#pragma once
// The permissions that the phone's owner gives and takes.
//
//   if (!PermissionChecker::CheckSelfPermission(PermissionChecker::CAMERA)) ...
#include <string>
#include <vector>

namespace game {

struct PermissionChecker {
  static constexpr const char* PERMISSION_CKECK_TAG = "permissioncheck";   // before each of its lines in the log
  static constexpr int NEED_ANDROID_SDK = 23;   // systems before it ask when the app is installed

  static bool CheckSelfPermission(const std::string& permission);
  static bool ShouldShowRequestPermissionRationale(const std::string& permission);   // refused, and may be asked again
  // NativeUtility's OnActivityCallbackListener hears the answers: subscribe before.
  static void RequestPermissions(const std::vector<std::string>& permissions);
  static void ActionApplicationDetailSettings();   // opens the system's page for this app, and ends the app

  static int GetApiLevel();
  static int PERMISSION_GRANTED();   // the two results
  static int PERMISSION_DENIED();

  static constexpr const char* READ_CALENDAR = "android.permission.READ_CALENDAR";
  static constexpr const char* WRITE_CALENDAR = "android.permission.WRITE_CALENDAR";
  static constexpr const char* CAMERA = "android.permission.CAMERA";
  static constexpr const char* READ_CONTACTS = "android.permission.READ_CONTACTS";
  static constexpr const char* WRITE_CONTACTS = "android.permission.WRITE_CONTACTS";
  static constexpr const char* GET_ACCOUNTS = "android.permission.GET_ACCOUNTS";
  static constexpr const char* ACCESS_FINE_LOCATION = "android.permission.ACCESS_FINE_LOCATION";
  static constexpr const char* ACCESS_COARSE_LOCATION = "android.permission.ACCESS_COARSE_LOCATION";
  static constexpr const char* RECORD_AUDIO = "android.permission.RECORD_AUDIO";
  static constexpr const char* READ_PHONE_STATE = "android.permission.READ_PHONE_STATE";
  static constexpr const char* CALL_PHONE = "android.permission.CALL_PHONE";
  static constexpr const char* READ_CALL_LOG = "android.permission.READ_CALL_LOG";
  static constexpr const char* WRITE_CALL_LOG = "android.permission.WRITE_CALL_LOG";
  static constexpr const char* ADD_VOICEMAIL = "android.permission.ADD_VOICEMAIL";
  static constexpr const char* USE_SIP = "android.permission.USE_SIP";
  static constexpr const char* PROCESS_OUTGOING_CALLS = "android.permission.PROCESS_OUTGOING_CALLS";
  static constexpr const char* BODY_SENSORS = "android.permission.BODY_SENSORS";
  static constexpr const char* SEND_SMS = "android.permission.SEND_SMS";
  static constexpr const char* RECEIVE_SMS = "android.permission.RECEIVE_SMS";
  static constexpr const char* READ_SMS = "android.permission.READ_SMS";
  static constexpr const char* RECEIVE_WAP_PUSH = "android.permission.RECEIVE_WAP_PUSH";
  static constexpr const char* RECEIVE_MMS = "android.permission.RECEIVE_MMS";
  static constexpr const char* READ_EXTERNAL_STORAGE = "android.permission.READ_EXTERNAL_STORAGE";
  static constexpr const char* WRITE_EXTERNAL_STORAGE = "android.permission.WRITE_EXTERNAL_STORAGE";
};

}  // namespace game
