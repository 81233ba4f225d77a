#pragma once
// The phone: what it is, what it lets us do and what its owner answers. Belongs to the main thread.
//
// On a desktop, "device.json" in the data folder holds the answers (a DeviceSettings; what it lacks has the value given
// here), and Device::Asked() tells what was asked of the phone. Nothing outside the game opens without `on_desktop`.
#include <cstdint>
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <system_error>
#include <vector>

#include "engine/core/event.h"

namespace engine {

enum class Reachability { None, Mobile, Wifi };
enum class Permission { Granted, Denied, DeniedForEver };

struct Insets {
  int left = 0, top = 0, right = 0, bottom = 0;
  FIELDS(left, top, right, bottom)
};

struct NotificationChannel {
  std::string id, name, description;
  int importance = 3;   // 0 none, 2 low, 3 default, 4 high
  FIELDS(id, name, description, importance)
};
struct Notification {
  int id = 0;   // a second one with the same id replaces the first
  std::string channel, title, text, data;
  int badge = 0;
  int64_t at = 0;   // seconds since 1970, UTC; what lies in the past is shown at once
  int64_t meant_for = 0;   // where whoever schedules it had to choose another time; 0: none
  FIELDS(id, channel, title, text, data, badge, at, MayLack(meant_for))
};

struct DeviceInfo {
  std::vector<std::string> languages{"en"};   // "ja", "en-GB": the owner's favourite first
  std::string country = "GB", time_zone = "Europe/London";
  std::string model = "Desktop", system = "Linux", system_version;
  int api_level = 34;
  std::string app_id = "longscarf", app_version = "1.0.0";
  int build = 1;
  Insets safe_area;   // pixels at each edge that a notch or rounded corners take
  Reachability reachability = Reachability::Wifi;
  int signal = 4;   // how well it reaches: 0 to 4
  int battery = -1;   // percent; -1: as full as the desktop's own, if it has one
  FIELDS(languages, country, time_zone, model, system, system_version, api_level, app_id, app_version, build, safe_area,
         reachability, signal, battery)
};

struct DeviceSettings : DeviceInfo {
  // What the owner says to each request for a permission, in turn; the last answer stands. None: Granted.
  std::map<std::string, std::vector<Permission>> answers;
  std::string push_token;      // none: there is no push service
  std::string launch_url;      // the link that started the app
  Notification opened_by{.id = -1};   // the notification that started the app
  std::string store_page;      // the game's page in the store
  bool on_desktop = false;     // really opens the browser, and shows alerts where there is a window
  FIELDS_AFTER(DeviceInfo, answers, push_token, launch_url, opened_by, store_page, on_desktop)
};

struct Device {
  // Once at the start, after the data folder is set: reads the settings file, or writes one with this desktop's own
  // languages, country and time zone. Without it, as in most tests, the defaults above hold.
  static void Start();
  static void Set(DeviceSettings settings);   // instead of the file; also changes them while the game runs
  static const DeviceSettings& Settings();
  static const DeviceInfo& Info() { return Settings(); }

  static std::optional<int> Battery();   // percent; none: it hangs on a wire alone

  static void KeepAwake(bool on);   // the screen stays on
  static bool IsKeptAwake();
  static void CopyText(const std::string& text);   // to the clipboard

  // Permissions go by the names that the system gives them.
  static bool IsGranted(const std::string& permission);
  static bool ShouldExplain(const std::string& permission);   // refused before, and may be asked for again
  // Asks for all of them; the answers come in the same order, in a later frame. `then` should hold objects as Ref.
  static void RequestPermissions(std::vector<std::string> permissions,
                                 std::function<void(const std::vector<Permission>&)> then);
  static bool OpenAppSettings();   // the system's page for this app: false on a desktop, which has none
  // The system's own message with one button, which works before any screen is there.
  static void ShowAlert(const std::string& text, const std::string& button, std::function<void()> pressed);

  // Notifications that the phone shows at a time, also when the game is closed.
  static void AddChannel(const NotificationChannel& channel);
  static void Schedule(const Notification& notification);
  static void Cancel(int id);         // scheduled or shown
  static void CancelAll();
  static void ClearShown();
  static std::vector<Notification> Scheduled();   // not yet shown, the next one first
  static std::vector<Notification> Shown();
  static std::optional<Notification> OpenedBy();  // the one that the game was last opened from
  static void OpenFrom(int id);       // what the system calls when the owner taps one
  static inline Event notification_came;          // while the game runs, with its id

  // Web addresses only (http, https): false for anything else, or when there is no browser.
  static bool OpenBrowser(const std::string& address);
  static bool OpenStorePage();

  // Links that open the game. `link_opened` fires for those that come while it runs, with the link.
  static const std::string& LaunchUrl();   // empty when the owner started it
  static void OpenLink(const std::string& link);   // what the system calls
  static inline Event link_opened;

  // Gives the token for messages from the server, and gives it again whenever the service replaces it.
  static void RegisterForPush(std::function<void(const std::string& token)> on_token);

  // What the phone was asked to do, "OpenBrowser https://...", the newest last. Only the last thousand are kept.
  static std::vector<std::string> Asked();
};

// Small values that outlive the game's end, in "preferences.json". Each change is written at once, as a whole.
struct Preferences {
  static int64_t GetInt(const std::string& key, int64_t otherwise = 0);
  static double GetFloat(const std::string& key, double otherwise = 0);
  static std::string GetText(const std::string& key, const std::string& otherwise = "");
  static std::error_code SetInt(const std::string& key, int64_t value);
  static std::error_code SetFloat(const std::string& key, double value);
  static std::error_code SetText(const std::string& key, const std::string& value);
  static bool Has(const std::string& key);
  static std::error_code Delete(const std::string& key);
};

}  // namespace engine
